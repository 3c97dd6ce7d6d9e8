#pragma once

#include "runtime/object/callback.h"
#include "runtime/storage/folder.h"

namespace rillex::suite {

class UpdateDocumentXML;
struct Reply;

// Sends the saves that wait in the queue, those of one document in their order, until none is left or one fails.
class OfflineUpdateController : public Object {
public:
    OfflineUpdateController();
    ~OfflineUpdateController() override;

    QString saveServiceName; // where it is not the usual one

    Callback<> accepted; // hears of each save that the server has taken

    // Begins with the saves of "first". "ended" is called once: with the record of what failed and its "docId", or with none.
    void initOfflineUpdate(const Callback<const Value&>& ended, const QString& first = {});

private:
    void sendNext();
    void saved();
    void failed(const Value& failure);

    Callback<const Value&> _ended;
    QString _documentId;
    Folder _save;
    Ref<UpdateDocumentXML> _saver;
};

} // namespace rillex::suite
