#pragma once

#include "runtime/object/callback.h"
#include "runtime/storage/folder.h"
#include "suite/store/document_xml_loader.h"
#include "suite/store/file_record.h"
#include "suite/store/local_file.h"

namespace rillex::suite {

class UpdateDocumentXML;
struct Reply;

// Sends the saves that wait in the queue, those of one document in their order, until none is left or one fails. What has waited
// replaces nothing that somebody else has saved meanwhile.
class OfflineUpdateController : public Object {
public:
    OfflineUpdateController();
    ~OfflineUpdateController() override;

    QString saveServiceName; // where it is not the usual one
    QList<DocumentFile> documentFiles; // the main text first

    std::function<bool(const Folder& save)> isFresh; // it never had to wait
    std::function<void(const QString& documentId, const Xml& docInfo)> setApart; // takes the document's saves from the queue; may throw an Error
    Callback<const Folder& /*save*/> accepted; // hears of each that the server has taken, and that is no longer there
    // The revision that the server gave to such a save, the file that was saved, and the mark of its text
    Callback<const QString& /*documentId*/, const QString&, const LocalFile&, const QString&> revisionCame;

    Callback<const QString& /*documentId*/, const QString&> alteredTextCame; // the server has another text than was just sent to it

    // Begins with the saves of "first". "ended" is called once: with the record of what failed and its "docId", or with none.
    void initOfflineUpdate(const Callback<const Value&>& ended, const QString& first = {});

private:
    void sendNext();
    bool isNext() const; // not once people have signed out or deleted its document: then nothing more is asked or sent for the save
    void compareWithServer(const QString& known); // the server's revision that the save may replace
    void download(const QString& revision, const QList<DocumentFile>& files, const std::function<void(const Asset& archive)>& compare);
    void compareTexts(const Xml& docInfo, const Asset& archive);
    void comparePictures(const Xml& docInfo);
    void putApart(const Xml& docInfo);
    void send();
    void saved();
    void failed(const Value& failure);

    Callback<const Value&> _ended;
    QString _documentId;
    Folder _save;
    QString _sentTextKey; // of the account that sends it
    ChangedData _data;
    Ref<UpdateDocumentXML> _saver;
};

} // namespace rillex::suite
