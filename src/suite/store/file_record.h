#pragma once

#include "runtime/storage/folder.h"
#include "runtime/xml/xml.h"

namespace rillex::suite {

// A file of a document that has changed: its content, or where it lies among the resources that documents share.
struct FileRecord {
    QString fileName; // inside the package
    std::variant<std::monostate, QByteArray, QImage, Xml> data {};
    QString copyPath {};

    std::optional<QByteArray> content() const; // of its data; a picture is encoded as its name says
};
using FileRecords = QList<FileRecord>;

// Throws an Error when one can't be written, or would lead out of the folder.
void writeFileRecords(const FileRecords& records, const Folder& folder);

// What the server gets of a save. Any of it may be absent.
struct ChangedData {
    Xml changes {};
    std::optional<FileRecords> files {};
    Xml resourcesCopy {}; // shared resources that the server copies into the document
    QImage picture {};    // for the outside service that the document came from
};

} // namespace rillex::suite
