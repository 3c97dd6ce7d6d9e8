#pragma once

#include "runtime/object/join.h"
#include "runtime/storage/folder_lock.h"
#include "runtime/time/timer.h"
#include "suite/store/air_web_controller.h"
#include "viewer/package_store.h"

namespace rillex::suite {
struct Reply;
}

namespace rillex::viewer {

// The viewer as an application of the document suite: it starts the suite's controller in a storage of its own, keeps the
// user signed in, and is the store of whatever document the controller has open.
//
// A save is on the device, and for a server's document in the queue, before it returns; the server gets it from there.
class SuiteSession : public DocumentStore {
public:
    using Answer = Callback<const QString& /*fault*/>; // empty when all went well

    SuiteSession();
    ~SuiteSession() override;

    suite::AIRWebController& controller() const { return *_controller; }
    void start(const Callback<>& started);

    // "opened" hears of every open of the controller, once the document's pictures are there too.
    Answer opened;
    void openPath(const QString& path); // a zipped package, its folder or a bare content.xml
    bool isServersDocument(const QString& path) const; // and not just a copy of one

    QString name() const override;
    Folder storage() const override { return Storage::current().application; }
    DocumentParts open(const Folder& working) override;
    void save(const DocumentParts& parts, const QList<presentation::ImageRecord>& newPictures) override;
    bool isReadOnly() const override;
    bool mayEdit() const override;
    bool isChangedElsewhere() const override { return _apart || _controller->isFileChangedElsewhere(); }
    bool isSaved() const override;
    bool isSetApart() const override { return bool(_apart); }
    void goOnApart() override;
    Delivery delivery() const override;
    void deliver() override;
    std::optional<Word> takeWord() override;
    std::optional<Word> takeWordOfOpening() override;

private:
    bool signInAgain(); // false when there is nobody to sign in
    void replayEnded(Event& event);
    void deliveryFailed(const suite::Reply& failure);
    void retry();
    void writeBackEnded(const Event& event);
    void savesSetApart(const Event& event);
    void noteService();
    void askAboutOriginal();
    void decideAboutOriginal(bool replacesIt);
    void readContent(const Value& xmlData);
    void documentLoaded(Event& event);
    void takeQueuedSaves();
    void fetchMissingFiles();
    void fetch(const QString& name, const QString& nameThere, const Callback<>& fetched);
    void finishOpening();
    void keepOnDevice();
    QString shownText() const; // its mark

    const Storage _outerStorage = Storage::current();
    std::unique_ptr<FolderLock> _firstViewer; // only that one keeps a queue
    Ref<suite::AIRWebController> _controller;
    bool _isStarted = false;
    bool _knowsServer = false; // it has said by which address it goes: a session holds only there
    bool _hasRenewedSession = false; // for the saves that wait
    Timer _retry;
    bool _isRetrying = false; // nobody has asked for it
    QString _savedBy; // the account
    bool _awaitsWriteBack = false;
    bool _isWritingBack = false; // from the question whether to, until it is done
    bool _isSaving = false;
    QString _refusal; // of the open document's latest save
    struct News {
        QString documentId;
        QString text;
    };
    QList<News> _news; // that people have yet to read
    bool _looksForOriginal = false;
    Xml _original; // that the open copy may take the place of: people are asked
    suite::LocalFile _apart; // where the open document's saves were set apart, since somebody else has changed it
    FileMark _apartMark;

    QString _path; // while it is being opened
    Ref<PackageStore> _package; // of a document that came by its path
    DocumentParts _inFile; // while it is being opened
    QString _textInFile;
    bool _isFileUnseen = false; // the server or the queue had another version, also of a picture, which is shown
    bool _isTextSaved = false; // else another program has written what the file holds, and the server has never had it
    DocumentParts _parts;
    QList<presentation::ImageRecord> _unpackaged; // pictures that the document's file has yet to take
    QStringList _exchanged; // those for which it may hold others
    QStringList _compared; // the pictures of an outdated file that the server still has, with their sizes
    Join _fetching;
};

} // namespace rillex::viewer
