/*
 * Holds the suite's documents in four tables and carries out the commands on them. Nearly every
 * handler begins with document(), which finds the row and checks the current user's right to it,
 * and then works with the id from that row. Files go in through put(), which checks the name and
 * raises the document's revision; only a clone copies its rows directly. The handlers do not undo
 * anything themselves: when one throws, the transaction around the request is rolled back, so
 * files stored earlier in the same command vanish too.
 */
#include "suite_service.h"

#include "runtime/storage/zip_archive.h"
#include "suite/store/air_web_utils.h"

using namespace rillex;

static const QString docId = u"docId"_s;

// A document with the rights of one user.
static const QString withRights = u"SELECT documents.*, owner = ?1 AS own, owner = ?1 OR shares.account IS NOT NULL AS read, "
                                  "owner = ?1 OR ifnull(mayEdit, 0) AS edit, owner = ?1 OR ifnull(mayClone, 0) AS clone "
                                  "FROM documents LEFT JOIN shares ON shares.document = id AND shares.account = ?1"_s;

static QString idOf(const Database::Row& document)
{
    return document[u"id"_s].toString();
}

// --- The store

void SuiteService::addSamples()
{
    // The tables and samples are made in the constructor's single transaction, so if this table
    // exists, the samples were completed as well.
    if (!_database.select(u"SELECT 1 FROM sqlite_master WHERE name = 'documents'"_s).isEmpty())
        return;
    _database.execute(u"CREATE TABLE documents (id TEXT PRIMARY KEY, name TEXT, owner TEXT, service TEXT, revision INTEGER DEFAULT 1)"_s);
    _database.execute(u"CREATE TABLE shares (document TEXT, account TEXT, mayEdit INTEGER, mayClone INTEGER)"_s);
    _database.execute(u"CREATE TABLE files (document TEXT, path TEXT, content BLOB, PRIMARY KEY (document, path))"_s);
    _database.execute(u"CREATE TABLE notes (document TEXT, what TEXT, content BLOB)"_s);
    const Folder plan(u":/plan"_s);
    // The row has to exist before the files are put, because put() raises the revision of that
    // row.
    create(u"Our water plan"_s, u"asha"_s, u"plan"_s);
    for (const QString& name : plan.files())
        put(u"plan"_s, name, suite::AIRWebUtils::readBytes(plan, name));
    createFromTemplate(u"Rules of the pump house"_s, u"bob"_s, u"rules"_s);
    createFromTemplate(u"Notes of the treasurer"_s, u"bob"_s, u"notes"_s);
    createFromTemplate(u"Report for the town"_s, u"asha"_s, u"report"_s);
    // The row itself gives the right to read. The two zeros withhold editing and cloning.
    _database.execute(u"INSERT INTO shares VALUES ('rules', 'asha', 0, 0)"_s);
    _database.execute(u"UPDATE documents SET service = 'Town archive' WHERE id = 'report'"_s);
}

// Finds a document and makes sure that the current user has the needed right. A missing document
// and a missing right are refused with different messages, which works because the LEFT JOIN also
// returns documents that are not shared with the user.
SuiteService::Row SuiteService::document(const QString& id, Right needed)
{
    // Indexed by Right, so the order must stay the same as in that enum: Read, Edit, Clone, Own.
    static const QString columns[] { u"read"_s, u"edit"_s, u"clone"_s, u"own"_s };
    const Row found = _database.select(withRights + u" WHERE id = ?2"_s, { _user, id }).value(0);
    if (found.isEmpty())
        throw Refusal { {}, u"There is no such document"_s };
    if (!found[columns[int(needed)]].toBool())
        throw Refusal { u"IGN028"_s, u"You may not do this"_s };
    return found;
}

// Only the row is made, with no files. The revision starts at its default of 1, and the service
// stays null.
QString SuiteService::create(const QString& name, const QString& owner, const QString& id)
{
    _database.execute(u"INSERT INTO documents (id, name, owner) VALUES (?, ?, ?)"_s, { id, name, owner });
    return id;
}

QString SuiteService::createFromTemplate(const QString& name, const QString& owner, const QString& id)
{
    putAll(create(name, owner, id), suite::AIRWebUtils::readBytes(Folder(u":/assets/templates"_s), u"NewTemplate.zip"_s));
    const QString content = u"content.xml"_s;
    // The template's title is replaced in the stored XML as bytes, so the name has to be escaped
    // first: "Wells & pumps" goes in as "Wells &amp; pumps".
    put(id, content, fileOf(id, content).value_or(QByteArray()).replace("A new talk", name.toHtmlEscaped().toUtf8()));
    return id;
}

void SuiteService::put(const QString& id, const QString& path, const QByteArray& content)
{
    // nameBelow() gives nothing for a path that it does not accept. The row below is stored under
    // the name it answers, not under the path as it was sent.
    if (nameBelow(path).isEmpty())
        throw Refusal { {}, u"A file's name leads out of its document"_s };
    // A document has one row for each path, so putting a file again replaces it.
    _database.execute(u"INSERT OR REPLACE INTO files VALUES (?, ?, ?)"_s, { id, nameBelow(path), content });
    // Counted for each file, not for each save: a document at revision 4 is at 7 after a save of
    // three files, even if their bytes are the same as before.
    _database.execute(u"UPDATE documents SET revision = revision + 1 WHERE id = ?"_s, { id });
}

// Puts each file of a zip archive into the document, replacing those of the same name and leaving
// the others. Names that end in a slash are folders and have no content to store; a docInfo.xml at
// the top is left out.
void SuiteService::putAll(const QString& id, const QByteArray& archive)
{
    suite::AIRWebUtils::forEachEntry(archive, [&](const QString& name, const QByteArray& content) {
        if (!name.endsWith(u'/') && name != u"docInfo.xml"_s)
            put(id, name, content);
    });
}

// An empty file and a missing one are different answers: empty bytes for the first, nullopt for
// the second. The path must match the stored name exactly.
std::optional<QByteArray> SuiteService::fileOf(const QString& id, const QString& path)
{
    const auto found = _database.select(u"SELECT content FROM files WHERE document = ? AND path = ?"_s, { id, path });
    return found.isEmpty() ? std::nullopt : std::optional(found[0][u"content"_s].toByteArray());
}

// What would go to somebody else stays here, and shows in the document's details.
void SuiteService::note(const Row& document, const QString& what, const QByteArray& content)
{
    _database.execute(u"INSERT INTO notes VALUES (?, ?, ?)"_s, { idOf(document), what, content });
}

// --- Reading

static void describe(Xml element, const Database::Row& document)
{
    // The element comes by value, yet its attributes show up in the answer: callers count on a
    // copy of an Xml referring to the same node.
    for (const QString& column : { u"id"_s, u"name"_s, u"owner"_s, u"service"_s })
        element.setAttribute(column, document[column].toString());
}

Response SuiteService::documents(const Request& request)
{
    // A column can't be bound as a parameter, so the requested order is looked up here and its
    // text never becomes part of the statement. Without a known column the order is that of
    // insertion, and anything but "ASC" sorts downwards, so the newest come first.
    static const QHash<QString, QString> orders { { u"doc.owner"_s, u"owner"_s }, { u"doc.name"_s, u"name"_s } };
    const QString order = orders.value(request[u"sortBy"_s], u"documents.rowid"_s) + (request[u"sortOrder"_s] == u"ASC"_s ? u" ASC"_s : u" DESC"_s);
    // All are presentations, in no folder or workspace, and nobody's favourite.
    bool isFilteredOut = false;
    // The filters are numbered from 0 and read up to the first gap. A single one that asks for
    // something other than doc.type "ppt", in upper or lower case, empties the list.
    for (int i = 0; request.parameters.contains(u"filterName[%1]"_s.arg(i)); ++i)
        isFilteredOut |= request[u"filterName[%1]"_s.arg(i)] != u"doc.type"_s || request[u"filterValue[%1]"_s.arg(i)].toLower() != u"ppt"_s;
    return reply([&](Xml& root) {
        Xml list = root.append(u"documents"_s);
        // SQLite lets WHERE use the alias "read" from withRights, so documents without that right
        // are left out by the query.
        for (const Row& found : isFilteredOut ? QList<Row>() : _database.select(withRights + u" WHERE read ORDER BY "_s + order, { _user }))
            describe(list.append(u"document"_s), found);
    });
}

Response SuiteService::details(const Request& request)
{
    const Row found = document(request[docId], Right::Read);
    return reply([&](Xml& root) {
        describe(root.append(u"document"_s), found);
        // The revision serves as the time stamp, here and in tsRef. It grows with each stored
        // file, so a client can tell that the files have changed; a new name alone does not raise
        // it.
        root.append(u"timestamp"_s).setText(found[u"revision"_s].toString());
        root.append(u"docinfo"_s).append(u"revision"_s).append(u"tsRef"_s).setText(found[u"revision"_s].toString());
        Xml permissions = root.append(u"permissions"_s);
        for (const QString& right : { u"read"_s, u"edit"_s, u"clone"_s })
            permissions.setAttribute(right, found[right].toBool());
        permissions.setAttribute(u"public"_s, false);
        permissions.setAttribute(u"owner"_s, found[u"own"_s].toBool());
        for (const Row& entry : _database.select(u"SELECT what FROM notes WHERE document = ? ORDER BY rowid"_s, { idOf(found) }))
            root.append(u"note"_s).setText(entry[u"what"_s].toString());
    });
}

Response SuiteService::download(const Request& request)
{
    const QString id = idOf(document(request[docId], Right::Read));
    ZipWriter archive;
    // The paths are numbered from 0, each with a filter of the same number. A path that is not
    // "include", or that the document lacks, is left out of the archive without an error.
    for (int i = 0; request.parameters.contains(u"resourcePath[%1]"_s.arg(i)); ++i) {
        const QString path = request[u"resourcePath[%1]"_s.arg(i)];
        if (const auto content = fileOf(id, path); content && request[u"filter[%1]"_s.arg(i)] == u"include"_s)
            archive.add(u'/' + path, *content);
    }
    return { archive.archive(), "application/zip" };
}

Response SuiteService::resource(const Request& request)
{
    const auto content = fileOf(idOf(document(request[docId], Right::Read)), request[u"fileName"_s]);
    // For this command answer() sends the refusal with HTTP status 404.
    if (!content)
        throw Refusal { {}, u"There is no such file"_s };
    return { *content, "application/octet-stream" };
}

// --- Saving

static QByteArray bytesOf(const QString& base64)
{
    return QByteArray::fromBase64(base64.toLatin1());
}

Response SuiteService::saveChanges(const Request& request)
{
    const QString id = idOf(document(request[docId], Right::Edit));
    // Each file element holds the complete new text, so no merging is needed. Files that are not
    // named stay as they are.
    for (const Xml& file : parseXml(request[u"resourceInfo"_s]).elements(u"file"_s))
        put(id, file.attribute(u"path"_s), file.text().toUtf8());
    return reply();
}

Response SuiteService::saveCopies(const Request& request)
{
    const QString id = idOf(document(request[docId], Right::Edit));
    for (const Xml& resource : parseXml(request[u"xmlContent"_s]).elements(u"resource"_s)) {
        // Only names are sent: "from" is read from the resources built into the program, and the
        // copy is stored under "to" in the document.
        const auto content = Folder(u":/resources/common"_s).read(resource.attribute(u"from"_s));
        if (!content)
            throw Refusal { {}, u"There is no such shared resource"_s };
        put(id, resource.attribute(u"to"_s), *content);
    }
    return reply();
}

Response SuiteService::saveFiles(const Request& request)
{
    putAll(idOf(document(request[docId], Right::Edit)), bytesOf(request[u"fileContent"_s]));
    return reply();
}

Response SuiteService::writeBack(const Request& request)
{
    const Row found = document(request[docId], Right::Edit);
    // Only a document with a service can be written back. Among the samples that is "report";
    // created, uploaded and cloned documents have none.
    if (found[u"service"_s].toString().isEmpty())
        throw Refusal { {}, u"The document came from no other service"_s };
    note(found, u"written back"_s, bytesOf(request[u"fileContent"_s]));
    return reply();
}

Response SuiteService::exportFile(const Request& request)
{
    // Nothing is sent anywhere: the file is kept as a note. Notes do not go through put(), so the
    // revision stays as it was.
    note(document(request[docId], Right::Edit), u"%1 to %2"_s.arg(request[u"exportFileName"_s], request[u"sourceName"_s]),
        bytesOf(request[u"exportFile"_s]));
    return reply();
}

Response SuiteService::alert(const Request& request)
{
    note(document(request[docId], Right::Read), u"%1 via %2"_s.arg(request[u"action"_s], request[u"via"_s]));
    return reply();
}

// --- Whole documents

Response SuiteService::rename(const Request& request)
{
    const QString id = idOf(document(request[docId], Right::Edit));
    if (request[u"newName"_s].isEmpty())
        throw Refusal { {}, u"A document needs a name"_s };
    _database.execute(u"UPDATE documents SET name = ? WHERE id = ?"_s, { request[u"newName"_s], id });
    return reply();
}

Response SuiteService::remove(const Request& request)
{
    // Each id is checked for ownership in its turn. If one is refused, the whole command is
    // undone, including the documents before it; this also happens when an id is listed twice,
    // since it is no longer found the second time.
    for (const QString& id : request[u"docIds"_s].split(u',')) {
        _database.execute(u"DELETE FROM documents WHERE id = ?"_s, { idOf(document(id, Right::Own)) });
        // The tables have no foreign keys, so the rows that belong to the document must be deleted
        // here. A new table with a document column has to be added to this list.
        for (const QString& table : { u"shares"_s, u"files"_s, u"notes"_s })
            _database.execute(u"DELETE FROM %1 WHERE document = ?"_s.arg(table), { id });
    }
    return reply();
}

Response SuiteService::created(const QString& id)
{
    return reply([&id](Xml& root) { root.append(u"doc"_s).setAttribute(u"id"_s, id); });
}

Response SuiteService::clone(const Request& request)
{
    // This command spells its parameter docID, unlike the docId of the others.
    const QString original = idOf(document(request[u"docID"_s], Right::Clone));
    const QString id = create(u"Copy of "_s + request[u"docName"_s], _user);
    // The names passed put() when they were first stored, so the rows are copied as they are and
    // the copy stays at revision 1. Shares and notes are not copied, and the copy belongs to the
    // user who asked for it.
    _database.execute(u"INSERT INTO files SELECT ?, path, content FROM files WHERE document = ?"_s, { id, original });
    return created(id);
}

Response SuiteService::upload(const Request& request)
{
    // Drops the last extension only: "town.plan.pptl" becomes "town.plan".
    const QString id = create(request[u"docName"_s].section(u'.', 0, -2), _user);
    putAll(id, request.files.value(u"PPTLFile"_s));
    return created(id);
}

// It converts a text: the first line becomes the title of a new document.
Response SuiteService::import(const Request& request)
{
    // The ending is compared exactly, so "notes.TXT" is refused.
    if (!request[u"docName"_s].endsWith(u".txt"_s) || !request.files.contains(u"theFile"_s))
        throw Refusal { {}, u"Only a text can be converted"_s };
    // trimmed() also removes the carriage return of a Windows line end: "Wells\r\nMore" gives the
    // title "Wells".
    return created(createFromTemplate(QString::fromUtf8(request.files[u"theFile"_s]).section(u'\n', 0, 0).trimmed(), _user));
}
