#pragma once

#include "suite/store/file_record.h"
#include "suite/store/local_file.h"

// Saves that wait on the device for the server: "OfflineData/DOCUMENT/updateN/". A save appears there by one rename and
// goes by another, so that half of one is never sent. A note elsewhere says whose it is, and what it began from. All that is asked here
// is answered for the signed-in account and its server alone, unless it says otherwise; what was saved without an account is everybody's.
namespace rillex::suite::offlineQueue {

// What a save began from, to notice that somebody else has changed the document since.
struct Origin {
    QString revision {}; // of the server; "" where it isn't known
    QString textBefore {}; // marks of the document's main text
    QString textAfter {};
    QString file {}; // that holds the save too
};

QString markOf(const QByteArray& text); // the same for the same XML, however that is written

bool takes(const QString& documentId); // one that can name a folder
void add(const QString& documentId, const ChangedData& save, const Origin& origin = {}); // throws an Error, and then nothing is queued
Folder nextFolder(const QString& documentId); // it is not there yet; nowhere for an identifier that can't name a folder

QStringList documents(); // that have saves, by their names
bool holds(const QString& documentId);
QList<Folder> savesOf(const QString& documentId); // the oldest first
Folder oldest(const QString& documentId); // nowhere when there is none
ChangedData read(const Folder& save);     // throws an Error
FileRecords filesOf(const ChangedData& save); // all that it changes in the document
QMultiHash<QString, QByteArray> picturesFor(const QString& documentId); // that its saves bring, each by its name
bool remove(const Folder& save);

Origin originOf(const Folder& save);
void setRevision(const QString& documentId, const QString& revision); // what its saves began from is now this one
void follow(const QString& file, const QString& renamed); // all saves that it holds, whoever's they are

// --- Saves of others
enum class Holder { Nobody, OtherAccount, OtherAddress };
Holder holderOf(const QString& documentId, const LocalFile& file); // whose save the file holds, if not one's own
QStringList otherAddresses(); // of servers for which saves of this account wait
void bringHere(); // those now wait for the server of today

} // namespace rillex::suite::offlineQueue
