#pragma once

#include "runtime/net/form.h"
#include "runtime/object/callback.h"

namespace rillex {

enum class HttpMethod { Get, Post };
enum class Cookies { No, Yes };

// A request that changes something at the server (switches a motor, sends a bill) goes out at once, and no more than once.
// One that only reads may have to wait for others, takes a connection that stands already, and is repeated when the server has
// just closed it.
enum class Effect { Changes, Reads };

// Only https is spoken, and http to this machine itself.
bool isSafeAddress(const QString& address);

// Whose server an address leads to: its scheme, host and port, without a name and password. All ports of this machine are one site.
// "" for what names no server.
QString siteOf(const QString& address);

struct HttpFile {
    QString field;
    QString name;
    QByteArray content;
};

// What to ask of a server. Its address must be safe.
struct HttpRequest {
    QString address {};
    Form variables {}; // part of the address for a GET, the body for a POST
    HttpMethod method = HttpMethod::Get;
    QList<HttpFile> files {}; // always posted
    Effect effect = Effect::Changes;
    bool isPatient = false; // a read that lets the others at its host go first
    Cookies cookies = Cookies::No; // kept for all requests that ask for them, until the application ends
    int connectSeconds = 15;
    int idleSeconds = 30; // without a byte in either direction
    int longestSeconds = 0; // in all; 0: as long as bytes come
    int keptSeconds = 10; // a connection that has rested for longer may lead nowhere: the device has come into another network
    qint64 largestReply = 256 << 20;
    // Takes the body of a successful answer piece by piece, in the place of the reply. The total is 0 where it is not known.
    Callback<const QByteArray&, qint64 /*total*/> received {};
};

// In bytes; what is not known yet is 0.
struct HttpProgress {
    qint64 sent = 0;
    qint64 toSend = 0;
    qint64 received = 0;
    qint64 toReceive = 0;

    bool operator==(const HttpProgress&) const = default;
};

// What the server answered, whatever its status, or why no whole answer came.
struct HttpReply {
    int status = 0;
    QByteArray body {};
    QString fault {};

    bool isFault() const { return !fault.isEmpty(); }
    QString text() const { return QString::fromUtf8(body); }
};

// A request on its way. It keeps itself alive until it has reported; hold it only to cancel it.
class HttpTransfer : public Object {
public:
    virtual void cancel() = 0; // nothing is reported from here on
    virtual bool isUnderWay() const = 0;
};

// Reports once, always after the call has returned. A request goes on when the one who waits for it is gone.
//
//     sendRequest({ .address = base + u"loginUser.php"_s, .variables = form }, { this, &LoginCommand::answered });
Ref<HttpTransfer> sendRequest(
    const HttpRequest& request, const Callback<const HttpReply&>& finished, const Callback<const HttpProgress&>& progressed = {});

void forgetCookies();

} // namespace rillex
