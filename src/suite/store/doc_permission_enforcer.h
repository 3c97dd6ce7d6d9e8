#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/object/callback.h"
#include "runtime/xml/xml.h"
#include "suite/store/local_file.h"

namespace rillex::suite {

struct Reply;

// What somebody may do with a document.
struct Permissions {
    bool isRead = false;
    bool isEdit = false;
    bool isClone = false;
    bool isPublic = false;
    bool isOwner = false;
};

// Finds out what the user may do with the document that is being opened, and whether the server has a newer revision of it.
// The server's answer stays in the working folder, so that a document's file brings its identity along.
class DocPermissionEnforcer : public EventDispatcher, public Permissions {
public:
    static DocPermissionEnforcer& instance();

    Xml xmlDocInfo;
    QString timestamp; // of the revision
    double serversWordAt = 0; // when the server itself has named that revision, by TimeStamp; 0 where only the device's file has

    // Without an identifier the document is nobody's but the user's. The answer is AIRWebConstants::EVENT_PERMISSION_LOADED with
    // { result, docId, serverUpdate }, and after a fault also { serverresult, xmlResult }. The file is the one that is being opened.
    void getDocumentPermissions(const QString& documentId, const LocalFile& file = {});
    static void ask(const QString& documentId, const Callback<const Reply&>& answered); // the server, about any document
    void take(const Xml& info); // the server's word on a document, which counts from now on
    void applyPermissions(const Xml& permissions);
    void clear();

    static std::optional<QString> identityIn(const Xml& docInfo); // nothing where it says none
    static QString revisionIn(const Xml& docInfo);
    inline static const QString fileName = u"docInfo.xml"_s;

    class SingletonLock;
    explicit DocPermissionEnforcer(const SingletonLock* lock);

private:
    enum class Source { Server, Device };
    void answered(const Reply& reply, Source source);
    void tell(const Reply& reply, bool hasServerUpdate);

    QString _documentId;
    Xml _stored; // in the working folder when this load began
};

} // namespace rillex::suite
