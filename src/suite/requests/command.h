#pragma once

#include "runtime/net/http.h"
#include "runtime/xml/xml.h"

namespace rillex {
struct Asset;
}

namespace rillex::suite {

// What the server answered to a command: the record of ValidateResponse, and what it comes to.
struct Reply {
    Value record;

    // Only a reply that says so is a success: an empty one or a proxy's page is none.
    static Reply of(const Asset& answer);
    static Reply fault(const QString& type, const QString& message = {});

    bool isSuccess() const;
    bool isConnectionLost() const;
    bool isRefusal() const; // the server itself said no
    QString outcome() const { return record[u"result"_s].toText(); } // "Success" or "Fault"
    Xml xml() const { return record[u"xmlResult"_s].toXml(); }
};

QString commandAddress(const QString& command, const Form& query = {});

// Posts a command to the suite's server. It is answered once, after the call has returned.
void sendCommand(const QString& command, const Form& query, const Form& body, const Callback<const Reply&>& answered = {});
// The same for one of several that belong together: it is refused at once unless the user who began them is still signed in, and waits
// while somebody else signs in.
void sendCommandOf(const QString& userId, const QString& command, const Form& query, const Form& body, const Callback<const Reply&>& answered);

QString base64Lines(const QByteArray& bytes); // as the server takes files: a line feed after every 76 characters

} // namespace rillex::suite
