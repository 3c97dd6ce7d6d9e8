/*
 * Answers HTTP requests on the local machine through a Service, and can spoil replies on purpose
 * so that a client's handling of failures can be tried. run() reads the options, listens, opens
 * the service and enters the event loop. From there accept() gives each connection a buffer,
 * read() cuts complete requests out of it, and serve() counts the call, applies the chosen faults
 * and writes the reply. Delays are timers on that loop, so a slow reply doesn't block other
 * connections.
 */
#include "standin/server.h"

#include "runtime/object/error.h"
#include "runtime/object/log.h"
#include "runtime/storage/folder.h"

#include <QCoreApplication>
#include <QRegularExpression>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QTimer>

#include <cstdio>

using rillex::Error;

// 256 MiB, measured on all that a connection has waiting in its buffer, headers included.
static constexpr qsizetype largestRequest = 256 << 20;

// Needs an existing QCoreApplication, whose arguments it reads and whose exit code it returns; an
// Error while starting gives 1. The callback opens the service once the port is taken and the data
// folder has been asked for.
int Server::run(const QString& description, const std::function<std::unique_ptr<Service>(const QString&, const Server&)>& open)
{
    Server server;
    QCommandLineParser& options = server._options;
    options.setApplicationDescription(description + u" A fault names a command, COMMAND#N for its nth call, or all."_s);
    options.addHelpOption();
    options.addOptions({
        { u"port"_s, u"The port to listen on; 0 takes a free one."_s, u"number"_s, u"0"_s },
        { u"data"_s, u"Keeps its data in this folder; without it, only until it ends."_s, u"folder"_s },
        { u"slow"_s, u"Waits before each reply."_s, u"milliseconds"_s, u"0"_s },
        { u"refuse"_s, u"Refuses a command; the suite's also as COMMAND=STATUS:CODE."_s, u"command"_s },
        { u"break"_s, u"Breaks off in the middle of the reply."_s, u"command"_s },
        { u"garble"_s, u"Answers with a proxy's page."_s, u"command"_s },
        { u"empty"_s, u"Answers with nothing."_s, u"command"_s },
        { u"silent"_s, u"Never answers."_s, u"command"_s },
        { u"lose-reply"_s, u"Carries the command out, and hangs up."_s, u"command"_s },
    });
    options.process(*QCoreApplication::instance());
    try {
        // Stays in scope until exec() returns, since its destructor deletes the folder that holds
        // the data when none is given.
        const QTemporaryDir temporary;
        if (!server._listener.listen(QHostAddress::LocalHost, quint16(options.value(u"port"_s).toUInt())))
            throw Error(u"Port %1 is taken"_s.arg(options.value(u"port"_s)));
        const rillex::Folder data(options.isSet(u"data"_s) ? options.value(u"data"_s) : temporary.path());
        data.create();
        server._service = open(data.path(), server);
        QObject::connect(&server._listener, &QTcpServer::newConnection, [&server] { server.accept(); });
        // Tells whoever started the server where it listens, which matters when port 0 let the
        // system choose. Without the flush the line could sit in the buffer of a pipe while exec()
        // runs.
        std::printf("%s\n", qPrintable(server.address()));
        std::fflush(stdout);
        return QCoreApplication::exec();
    } catch (const Error& error) {
        std::fprintf(stderr, "%s: %s\n", qPrintable(QCoreApplication::applicationName()), error.what());
        return 1;
    }
}

// --- Requests

void Server::accept()
{
    while (QTcpSocket* connection = _listener.nextPendingConnection()) {
        QObject::connect(connection, &QTcpSocket::disconnected, connection, &QObject::deleteLater);
        // The lambda owns received and is mutable, so half a request is kept from one signal to
        // the next, separately for each connection.
        QObject::connect(
            connection, &QTcpSocket::readyRead, connection, [this, connection, received = QByteArray()]() mutable { read(connection, received); });
    }
}

static QString find(const QByteArray& text, const QString& pattern)
{
    return QRegularExpression(pattern, QRegularExpression::CaseInsensitiveOption).match(QString::fromUtf8(text)).captured(1);
}

static void readForm(const QByteArray& form, Request& request)
{
    // The plus signs go first, so that an encoded one survives: "a+b%2Bc" becomes "a b+c".
    const auto decoded = [](QByteArray text) { return QString::fromUtf8(QByteArray::fromPercentEncoding(text.replace('+', ' '))); };
    for (const QByteArray& field : form.split('&')) {
        // Skips a field without "=" or without a name: of "a=1&=2&b" only a is kept.
        if (const qsizetype equals = field.indexOf('='); equals > 0)
            request.parameters.insert(decoded(field.first(equals)), decoded(field.sliced(equals + 1)));
    }
}

static void readFiles(const QByteArray& body, const QByteArray& boundary, Request& request)
{
    // Each round takes one part: its head ends at the blank line, its content before the line
    // break and the next boundary. The search goes on from there. After the closing boundary no
    // blank line follows, so end becomes -1 and the loop stops.
    for (qsizetype at = body.indexOf("--" + boundary); at >= 0;) {
        const qsizetype headEnd = body.indexOf("\r\n\r\n", at);
        const qsizetype end = headEnd < 0 ? -1 : body.indexOf("\r\n--" + boundary, headEnd + 4);
        // The \b keeps the pattern from matching inside filename="...".
        if (end >= 0)
            request.files.insert(find(body.sliced(at, headEnd - at), uR"x(\bname="([^"]*)")x"_s), body.sliced(headEnd + 4, end - headEnd - 4));
        at = end;
    }
}

static Request requestOf(const QByteArray& head, const QByteArray& body)
{
    // For "/app/save;jsessionid=A1?x=2" the path is /app/save, the command save, the session A1
    // and the parameter x is 2. The session is searched in the whole head regardless of case, so
    // the cookie that serve() sets is found as well.
    const QByteArray target = head.split(' ').value(1);
    const QByteArray path = target.split('?').first();
    Request request;
    request.method = QString::fromLatin1(head.split(' ').first());
    request.path = QString::fromUtf8(QByteArray::fromPercentEncoding(path.split(';').first()));
    request.command = request.path.section(u'/', -1);
    request.session = find(head, uR"(jsessionid=(\w+))"_s);
    readForm(target.mid(path.size() + 1), request);
    if (const QString boundary = find(head, uR"(boundary=(\S+))"_s); boundary.isEmpty())
        readForm(body, request);
    else
        readFiles(body, boundary.toUtf8(), request);
    return request;
}

void Server::read(QTcpSocket* connection, QByteArray& received)
{
    received += connection->readAll();
    if (received.size() > largestRequest)
        return connection->abort();
    // One signal may bring part of a request or several at once. What is incomplete stays in
    // received until more arrives.
    for (qsizetype headEnd; (headEnd = received.indexOf("\r\n\r\n")) >= 0;) {
        const QByteArray head = received.first(headEnd);
        // Without this header the search gives an empty string and so a length of 0. Ten digits at
        // most can't overflow the number.
        const qsizetype length = find(head, uR"(\ncontent-length:\s*(\d{1,10}))"_s).toLongLong();
        if (received.size() < headEnd + 4 + length)
            return;
        const Request request = requestOf(head, received.sliced(headEnd + 4, length));
        received.remove(0, headEnd + 4 + length);
        // With the connection as its context, the timer is dropped if the connection is deleted
        // first, so serve() never gets a dangling pointer.
        QTimer::singleShot(_options.value(u"slow"_s).toInt(), connection, [this, connection, request] { serve(connection, request); });
    }
}

// --- Replies

std::optional<QString> Server::fault(const QString& option, const Request& request) const
{
    // Returns the text after "=", which may be empty, or nullopt if no fault applies:
    // "save=503:busy" gives "503:busy" and "save" gives "". "save#2" fits only the second call,
    // and "all" leaves out requests whose path ends in a slash.
    for (const QString& given : _options.values(option)) {
        const QString call = given.section(u'=', 0, 0);
        const bool isAll = call == u"all"_s && !request.command.isEmpty();
        if (isAll || call == request.command || call == request.command + u'#' + QString::number(_calls.value(request.command)))
            return given.section(u'=', 1);
    }
    return std::nullopt;
}

void Server::serve(QTcpSocket* connection, const Request& request)
{
    // Has to come before the first fault(), which compares with this count: the first call is #1.
    ++_calls[request.command];
    if (fault(u"silent"_s, request))
        return;
    Response response;
    try {
        if (const auto reason = fault(u"refuse"_s, request))
            response = _service->refusal(*reason);
        else if (fault(u"garble"_s, request))
            response = { "<html>Something went wrong</html>", "text/html" };
        else if (!fault(u"empty"_s, request))
            response = _service->answer(request);
    } catch (const Error& error) {
        rillex::log(request.command + u": "_s + error.message());
        response = { error.what(), "text/plain", 500 };
    }
    // Asked only after the service has answered, so the command has taken effect although the
    // client hears nothing.
    if (fault(u"lose-reply"_s, request))
        return connection->abort();

    QByteArray head = "HTTP/1.1 " + QByteArray::number(response.status) + (response.status == 200 ? " OK" : " Failed")
        + "\r\nContent-Type: " + response.type + "\r\nContent-Length: " + QByteArray::number(response.body.size()) + "\r\n";
    if (!response.session.isEmpty())
        head += "Set-Cookie: JSESSIONID=" + response.session.toLatin1() + "; Path=/; HttpOnly\r\n";
    // The head already promises the full length, so a client can tell that the reply was cut: of a
    // body of 9 bytes, 4 are sent before the connection closes.
    const bool breaks = fault(u"break"_s, request).has_value();
    connection->write(head + "\r\n" + (breaks ? response.body.left(response.body.size() / 2) : response.body));
    if (breaks)
        connection->disconnectFromHost();
}
