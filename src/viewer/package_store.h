#pragma once

#include "runtime/storage/file_mark.h"
#include "runtime/storage/zip_archive.h"
#include "runtime/xml/document_parts.h"
#include "viewer/document_store.h"

namespace rillex::viewer {

// A document on this machine: a zipped package, its folder or a bare content.xml. Only saving writes to it, and a save that
// breaks off leaves the old document.
class PackageStore : public DocumentStore {
public:
    explicit PackageStore(const QString& path);

    QString name() const override;
    DocumentParts open(const Folder& working) override;
    void save(const DocumentParts& parts, const QList<presentation::ImageRecord>& newPictures) override;
    bool isChangedElsewhere() const override;
    bool isReadOnly() const override;

private:
    enum class Form { Archive, Folder, BareContent };

    using TakePiece = std::function<bool(QByteArrayView)>;

    void mark(const QString& name);
    QByteArray beginning() const;
    DocumentParts openArchive();
    DocumentParts openFolder();
    DocumentParts openBareContent();
    bool bringAlong(const QString& name, const std::function<bool(const TakePiece&)>& readPieces);
    void bringNamedFiles(DocumentParts& parts);
    void bringFilmsToTheirFolder(const Xml& content) const;
    void saveFiles(const QList<ZipEntry>& files);
    QString excessWith(const QList<ZipEntry>& files) const; // why the archive could not be opened again
    void saveArchive(const QList<ZipEntry>& files);
    Xml parse(const QByteArray& bytes, const QString& part, Budget& parts) const;
    [[noreturn]] void fail(const QString& reason) const;
    [[noreturn]] void failToRead(const QString& name, const QString& reasonIfAbsent) const;

    QString _path; // as it was given
    Folder _folder; // the package's own, or the one that its file lies in
    QString _file;
    Form _form = Form::Folder;
    Folder _working;
    QHash<QString, FileMark> _marks; // of the files that every save writes anew
    QStringList _otherFiles; // that the document needs; they wait in the working folder
};

} // namespace rillex::viewer
