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
// The pictures that a joined file has got since this device tied it, or noted that all of them are on the server, or wait for that.
QStringList newsIn(const LocalFile& file, const QString& documentId);
void noteSent(const LocalFile& file);
void noteUnsent(const LocalFile& file, const QStringList& pictures);
void noteText(const LocalFile& file, const QString& textMark); // the server has it, or gets it
bool holdsText(const LocalFile& file, const QString& textMark); // that was noted last
void noteSaved(const LocalFile& file, const QString& textMark); // the save that waits for the server has been written there too
// What the server's document became by the save of that text. Nothing where the file never got it.
void noteRevision(const LocalFile& file, const QString& documentId, const QString& revision, const QString& textMark);
QString revisionOf(const LocalFile& file, const QString& documentId, const QString& written); // in place of the one that the file names
// The pictures, by name and size, that were found to be the same in that revision of the server
QStringList comparedWith(const LocalFile& file, const QString& revision);
void noteCompared(const LocalFile& file, const QString& revision, const QStringList& pictures);
void follow(const LocalFile& file, const LocalFile& renamed);
void learnFrom(const Folder& storage); // what another program knows, before anything else is asked here

} // namespace rillex::suite::ownFiles
