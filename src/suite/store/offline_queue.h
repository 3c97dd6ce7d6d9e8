#pragma once

#include "suite/store/file_record.h"

// Saves that wait on the device for the server: "OfflineData/DOCUMENT/updateN/". A save appears there by one rename and
// goes by another, so that half of one is never sent. A note elsewhere says whose it is: all that is asked here is answered for the
// signed-in account and its server alone. A save without a note is everybody's.
namespace rillex::suite::offlineQueue {

bool takes(const QString& documentId); // one that can name a folder
void add(const QString& documentId, const ChangedData& save); // throws an Error, and then nothing is queued
Folder nextFolder(const QString& documentId); // it is not there yet; nowhere for an identifier that can't name a folder

QStringList documents(); // that have saves, by their names
bool holds(const QString& documentId);
QList<Folder> savesOf(const QString& documentId); // the oldest first
Folder oldest(const QString& documentId); // nowhere when there is none
ChangedData read(const Folder& save);     // throws an Error
bool remove(const Folder& save);

} // namespace rillex::suite::offlineQueue
