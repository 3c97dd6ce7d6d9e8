#pragma once

#include "presentation/slide/image_record.h"
#include "runtime/object/callback.h"
#include "runtime/storage/folder.h"
#include "runtime/xml/xml.h"

namespace rillex::viewer {

// XML is packed when people send it.
constexpr qint64 sizeAsSent(qint64 xmlBytes)
{
    constexpr int usualPacking = 10;
    return xmlBytes / usualPacking;
}

// The parts of a document that the engine holds while it is open.
struct DocumentParts {
    Xml content;
    Xml manifest {}; // empty where the package has none
    qint64 fileSize = 0; // of all of it, as people send it
};

// How far saves have come on their way to a server. Without one they have arrived when they return.
struct Delivery {
    bool isWaiting = false; // some are only on this device
    bool isServerAway = false; // and nothing is on its way
    bool isAsking = false; // people are being asked about one
    bool mayAsk = false; // the server is being asked whether they must be
    QString refusal {}; // why the server would not take the latest
};

// What people must hear or decide. The last answer is what Return gives.
struct Word {
    QString text;
    struct Answer {
        QString label;
        Callback<> chosen {};
        bool isFinal = false; // it can't be taken back
    };
    QList<Answer> answers;
};

// Where a document comes from and goes back to. Both calls throw an Error that says what is wrong, and where.
class DocumentStore : public Object {
public:
    virtual QString name() const = 0; // for people
    virtual Folder storage() const { return {}; } // that holds the working folder, where the store has one of its own
    virtual DocumentParts open(const Folder& working) = 0; // its pictures and videos go into that folder
    virtual void save(const DocumentParts& parts, const QList<presentation::ImageRecord>& newPictures) = 0;
    virtual bool isChangedElsewhere() const { return false; } // since it was opened or saved: a save would undo that
    virtual bool isSaved() const { return false; } // as it was opened or saved: without an edit there is nothing to write
    virtual bool isReadOnly() const { return false; } // no save will get through
    virtual bool mayEdit() const { return true; } // else it is only shown
    // Somebody else has changed this document, so what was saved here lies in one of its own. goOnApart() goes on in that one.
    virtual bool isSetApart() const { return false; }
    virtual void goOnApart() {}

    virtual Delivery delivery() const { return {}; }
    virtual void deliver() {} // sends once more what waits
    virtual std::optional<Word> takeWord() { return {}; } // the next one
    virtual std::optional<Word> takeWordOfOpening() { return {}; } // about this document, before a talk shows it
    Callback<> deliveryChanged; // or there is a word
};

} // namespace rillex::viewer
