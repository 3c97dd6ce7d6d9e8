#pragma once

#include "suite/store/local_file.h"

// A document's file names the server's document that it was made from, and takes that along wherever it is copied or sent. So it
// stands for the original only where this device itself has said so.
namespace rillex::suite::ownFiles {

QString originalOf(const LocalFile& file); // the identifier that a package names, zipped or a folder; "" when it names none

enum class Tie {
    Unknown,
    Alone, // people want to save it without its original
    Joined // it is what this device keeps for the original
};
Tie tieOf(const LocalFile& file, const QString& documentId);
void tie(const LocalFile& file, const QString& documentId, Tie tie);
bool wasJoinedIn(const Folder& folder, const QString& documentId); // a file there, which may have gone since
// The pictures of a joined file that have yet to go to the server: all but those noted when it was tied, or since as sent or waiting.
QStringList newsIn(const LocalFile& file, const QString& documentId);
void noteSent(const LocalFile& file);
void noteUnsent(const LocalFile& file, const QStringList& pictures);
void noteText(const LocalFile& file, const QString& textMark); // the server has it, or gets it
bool holdsText(const LocalFile& file, const QString& textMark); // that was noted last
void noteSaved(const LocalFile& file, const QString& textMark); // the save that waits for the server has been written there too
// The server's document has that revision since it took that text. It is noted only for a file that holds the text too.
void noteRevision(const LocalFile& file, const QString& documentId, const QString& revision, const QString& textMark);
QString revisionOf(const LocalFile& file, const QString& documentId, const QString& written); // "written", or a later one that was noted
// The pictures, by name and size, that were found to be the same in that revision of the server
QStringList comparedWith(const LocalFile& file, const QString& revision);
void noteCompared(const LocalFile& file, const QString& revision, const QStringList& pictures);
void follow(const LocalFile& file, const LocalFile& renamed);
void learnFrom(const Folder& storage); // what another program knows, before anything else is asked here

} // namespace rillex::suite::ownFiles
