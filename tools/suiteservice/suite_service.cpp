/*
 * Receives each request, runs the command it names inside a database transaction and turns the
 * result into a response. answer() opens the transaction and carryOut() checks the session and the
 * method before it calls the command's handler; a Refusal or an Error thrown on the way undoes the
 * database changes and becomes a response with a status other than 0. Signing in hands out the
 * session by which carryOut() recognises the user later, and the document handlers rely on that
 * user for their rights. Update packages are served from a folder, outside any transaction.
 */
#include "suite_service.h"

#include "runtime/object/json.h"

using namespace rillex;

SuiteService::SuiteService(const QString& folder, const QString& address)
    : _updates(folder + u"/updates"_s), _address(address), _database(folder + u"/suite.sqlite"_s), _accounts(_database)
{
    // The journal mode can't be changed to WAL within a transaction, so this comes before BEGIN.
    _database.execute(u"PRAGMA journal_mode = WAL"_s);
    // addSamples() takes an existing documents table as a sign that its work is done. In one
    // transaction the table and its contents appear together, so a start that was broken off is
    // repeated in full.
    _database.execute(u"BEGIN"_s);
    addSamples();
    _database.execute(u"COMMIT"_s);
}

// Builds the XML answer with status 0, which stands for success. fill runs afterwards and may
// replace the status, as refused() does.
Response SuiteService::reply(const std::function<void(Xml&)>& fill)
{
    Xml root = Xml::element(u"response"_s);
    root.setAttribute(u"status"_s, 0);
    if (fill)
        fill(root);
    return { root.toString().toUtf8() };
}

Response SuiteService::refused(const Refusal& refusal)
{
    return reply([&refusal](Xml& root) {
        root.setAttribute(u"status"_s, refusal.status);
        root.setAttribute(u"code"_s, refusal.code);
        root.setAttribute(u"msg"_s, refusal.message);
    });
}

Response SuiteService::refusal(const QString& reason) const
{
    // The reason is STATUS:CODE. "3:IGN019" gives status 3 and code IGN019, and "5" gives status 5
    // with an empty code. An empty reason becomes 1, since toInt() would make it 0, which means
    // success.
    return refused({ reason.section(u':', 1), u"Refused for a test"_s, reason.isEmpty() ? 1 : reason.section(u':', 0, 0).toInt() });
}

Response SuiteService::answer(const Request& request)
{
    if (request.command.isEmpty())
        return reply();
    // Needs neither the database nor a session, so it is answered before the transaction begins.
    if (request.path.startsWith(u"/static/flex/orvane/"_s))
        return package(request);
    _database.execute(u"BEGIN"_s);
    try {
        const Response response = carryOut(request);
        _database.execute(u"COMMIT"_s);
        return response;
    } catch (const Refusal& refusal) {
        // This takes back changes in the database only. What Accounts keeps in memory stays as it
        // is, so a sign-in key that was used in a refused attempt is gone.
        _database.execute(u"ROLLBACK"_s);
        Response response = refused(refusal);
        if (request.command == u"getDocResource.do"_s) // else it would pass for the file
            response.status = 404;
        return response;
    } catch (const Error& error) {
        // Errors of the runtime, not only deliberate refusals, end the transaction here; otherwise
        // it would still be open when the next request comes.
        _database.execute(u"ROLLBACK"_s);
        return refused({ {}, error.message() });
    }
}

Response SuiteService::carryOut(const Request& request)
{
    using Commands = QHash<QString, Response (SuiteService::*)(const Request&)>;
    static const Commands open {
        { u"getAuthKeyX.do"_s, &SuiteService::authKey },
        { u"loginX.do"_s, &SuiteService::login },
        { u"authUser.do"_s, &SuiteService::loginByToken },
        { u"logoutX.do"_s, &SuiteService::logout },
        { u"token"_s, &SuiteService::token },
        { u"getAppsInfoX.do"_s, &SuiteService::appsInfo },
    };
    // These need a session. A new command that touches documents belongs here, as the handlers
    // look up rights for _user, which may be empty for the commands above.
    static const Commands guarded {
        { u"getDocumentsX.do"_s, &SuiteService::documents },
        { u"getDocumentUnifiedDetailsX.do"_s, &SuiteService::details },
        { u"downloadDocumentResourceZip.do"_s, &SuiteService::download },
        { u"getDocResource.do"_s, &SuiteService::resource },
        { u"updateDocXMLResources.do"_s, &SuiteService::saveChanges },
        { u"copyCommonDocResources.do"_s, &SuiteService::saveCopies },
        { u"saveDocResourceZip.do"_s, &SuiteService::saveFiles },
        { u"updateServiceDocX.do"_s, &SuiteService::writeBack },
        { u"exportDocument.do"_s, &SuiteService::exportFile },
        { u"docAlertX.do"_s, &SuiteService::alert },
        { u"renameX.do"_s, &SuiteService::rename },
        { u"deleteDocsX.do"_s, &SuiteService::remove },
        { u"secureDocumentCloneDocX.do"_s, &SuiteService::clone },
        { u"secureDocumentNewDocAIRX.do"_s, &SuiteService::upload },
        { u"secureDocumentUploadX.do"_s, &SuiteService::import },
    };
    // Set for every request, also for the open commands, so that no user remains from the request
    // before.
    _user = _accounts.ownerOfSession(request.session);
    if (guarded.contains(request.command) && _user.isEmpty())
        throw Refusal { u"IGN019"_s, u"Please sign in"_s };
    // The pointer is null if neither table has the command. Unknown commands and wrong methods are
    // answered with a plain HTTP status and not thrown, so their empty transaction is committed.
    const auto command = open.value(request.command, guarded.value(request.command));
    if (!command)
        return { "Unknown command", "text/plain", 404 };
    // A link or a picture's address must not carry out a command, so only a file is got.
    if (request.method != (request.command == u"getDocResource.do"_s ? u"GET"_s : u"POST"_s))
        return { "This command takes another method", "text/plain", 405 };
    return (this->*command)(request);
}

// --- Signing in

Response SuiteService::authKey(const Request&)
{
    return reply([key = _accounts.newKey()](Xml& root) {
        root.append(u"n"_s).setText(key.reference);
        root.append(u"pm"_s).setText(key.modulus);
        root.append(u"pe"_s).setText(key.exponent);
    });
}

Response SuiteService::login(const Request& request)
{
    // check() answers "" for a bad key, name or password alike, so signedIn() can't say which of
    // them was wrong.
    return signedIn(_accounts.check(request[u"n"_s], request[u"pass"_s]));
}

Response SuiteService::loginByToken(const Request& request)
{
    return signedIn(_accounts.ownerOfToken(request[u"n"_s]));
}

// Shared by both ways to sign in. It takes a name that has already been checked and opens a
// session for it; an empty name is refused.
Response SuiteService::signedIn(const QString& name)
{
    if (name.isEmpty())
        throw Refusal { {}, u"The name or the password is wrong"_s };
    const QString session = _accounts.openSession(name);
    Response response = reply([&](Xml& root) {
        Xml user = root.append(u"user"_s);
        user.setAttribute(u"userid"_s, name);
        user.setAttribute(u"id"_s, u"id-"_s + name);
        user.setAttribute(u"corporateid"_s, u"lakeside"_s);
        root.append(u"authKey"_s).setText(session);
    });
    // The session goes out twice: as authKey in the XML, and here for the server to pass on with
    // the response.
    response.session = session;
    return response;
}

Response SuiteService::logout(const Request& request)
{
    _accounts.closeSession(request.session);
    return reply();
}

Response SuiteService::token(const Request& request)
{
    // Any other grant type is treated like a wrong code: both end in the OAuth error invalid_grant
    // with status 400.
    const QString token = request[u"grant_type"_s] == u"authorization_code"_s ? _accounts.tokenFor(request[u"code"_s]) : QString();
    if (token.isEmpty())
        return { R"({"error":"invalid_grant"})", "application/json", 400 };
    return { toJson(record({ { u"access_token"_s, token } })).toUtf8(), "application/json" };
}

// --- The installation

Response SuiteService::appsInfo(const Request&)
{
    Xml info = parseXml(uR"(<appsinfo>
        <apps><app name="PRESENTATION" imports="*.txt" exports="*.pptl" max-doc-size-kb="102400" support="TRUE"/></apps>
        <general-info>
            <max-profile-image-size-kb>512</max-profile-image-size-kb>
            <doc-upload-wait-time-seconds>60</doc-upload-wait-time-seconds>
            <third-party-logins enabled="true"/>
        </general-info>
        <messaging><channels supported="chat|/chat,news|/news"/></messaging>
        <serverinfo><base-server url="%1"/><static-file-server url="%1/static"/></serverinfo>
        <partnerid>lakeside</partnerid>
        <versions><files/></versions>
    </appsinfo>)"_s.arg(_address));
    for (const QString& name : _updates.files()) {
        // Only files with a version beside them are listed. For "a.zip" there is "a.zip.version";
        // that file itself is skipped, as there is no "a.zip.version.version".
        if (const auto version = _updates.read(name + u".version"_s)) {
            Xml entry = info.descendant(u"files"_s).append(u"file"_s);
            entry.setAttribute(u"filePath"_s, _address + u"/static/flex/orvane/"_s + name);
            entry.setAttribute(u"v"_s, QString::fromUtf8(version->trimmed()));
        }
    }
    return reply([&info](Xml& root) { root.append(info); });
}

Response SuiteService::package(const Request& request) const
{
    const auto version = _updates.read(request.command + u".version"_s);
    // The version asked for must be the present one. After an update an old address gets 404 and
    // not the bytes of a different version.
    const auto bytes = version && QString::fromUtf8(version->trimmed()) == request[u"v"_s] ? _updates.read(request.command) : std::nullopt;
    return bytes ? Response { *bytes, "application/octet-stream" } : Response { "No such package", "text/plain", 404 };
}
