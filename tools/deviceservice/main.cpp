// A stand-in for the device service, on this machine only: it speaks the application's commands over HTTP and invents the
// devices behind them.

#include "household.h"

#include "runtime/object/error.h"
#include "runtime/object/json.h"

#include <QCommandLineParser>
#include <QCoreApplication>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QTimer>
#include <QUrl>
#include <QUrlQuery>

#include <cstdio>

using namespace rillex;

namespace {

// Faults on request, for trying out what the application makes of them. "all" stands for every command.
struct Faults {
    int delay = 0; // milliseconds before each reply
    QStringList refused;   // status 1
    QStringList broken;    // the connection ends in the middle
    QStringList malformed; // no JSON

    static bool concerns(const QStringList& commands, const QString& command) { return commands.contains(command) || commands.contains(u"all"_s); }
};

class Service {
public:
    Service(Household& household, const Faults& faults) : _household(household), _faults(faults) {}

    bool listen(quint16 port)
    {
        QObject::connect(&_server, &QTcpServer::newConnection, [this] {
            while (QTcpSocket* connection = _server.nextPendingConnection()) {
                QObject::connect(connection, &QTcpSocket::disconnected, connection, &QObject::deleteLater);
                QObject::connect(connection, &QTcpSocket::readyRead, connection, [this, connection] { read(connection); });
            }
        });
        return _server.listen(QHostAddress::LocalHost, port);
    }

    QString address() const { return u"http://127.0.0.1:%1"_s.arg(_server.serverPort()); }

private:
    // Commands are GET requests without a body.
    void read(QTcpSocket* connection)
    {
        while (connection->peek(64 * 1024).contains("\r\n\r\n")) {
            const QList<QByteArray> request = connection->readLine().trimmed().split(' ');
            while (!connection->readLine().trimmed().isEmpty()) { }
            const QUrl target = request.size() > 1 ? QUrl::fromEncoded(request.at(1)) : QUrl();
            QTimer::singleShot(_faults.delay, connection, [this, connection, target] { answer(connection, target); });
        }
    }

    void answer(QTcpSocket* connection, const QUrl& target)
    {
        const QString command = target.path().section(u'/', -1);
        QHash<QString, QString> parameters;
        for (const auto& [name, value] : QUrlQuery(QString(target.query(QUrl::FullyEncoded)).replace(u'+', u' ')).queryItems(QUrl::FullyDecoded))
            parameters.insert(name, value);

        const bool known = target.path() == u"/rilldynamic/"_s + command;
        std::optional<Value> reply = known ? _household.answer(command, parameters) : std::nullopt;
        if (reply && Faults::concerns(_faults.refused, command))
            reply = Value(record({ { u"status"_s, 1 }, { u"success"_s, 0 }, { u"message"_s, u"Refused for a test"_s } }));
        QByteArray body = reply ? toJson(*reply).toUtf8() : QByteArray("Unknown command");
        if (Faults::concerns(_faults.malformed, command))
            body = "<html>Something went wrong</html>";

        connection->write("HTTP/1.1 " + QByteArray(reply ? "200 OK" : "404 Not Found") + "\r\nContent-Type: application/json\r\n"
            "Content-Length: " + QByteArray::number(body.size()) + "\r\n\r\n");
        if (Faults::concerns(_faults.broken, command)) {
            connection->write(body.left(body.size() / 2));
            connection->disconnectFromHost();
            return;
        }
        connection->write(body);
    }

    Household& _household;
    Faults _faults;
    QTcpServer _server;
};

} // namespace

int main(int argc, char** argv)
{
    QCoreApplication application(argc, argv);
    QCommandLineParser options;
    options.setApplicationDescription(u"Stands in for the device service, on this machine only."_s);
    options.addHelpOption();
    options.addOptions({
        { u"port"_s, u"The port to listen on; 0 takes a free one."_s, u"number"_s, u"0"_s },
        { u"data"_s, u"Keeps its data in this folder; without it, only until it ends."_s, u"folder"_s },
        { u"slow"_s, u"Waits before each reply."_s, u"milliseconds"_s, u"0"_s },
        { u"refuse"_s, u"Refuses a command, such as loginUser.php, or all."_s, u"command"_s },
        { u"break"_s, u"Breaks off in the middle of the reply to a command."_s, u"command"_s },
        { u"garble"_s, u"Answers a command with something that is no JSON."_s, u"command"_s },
    });
    options.process(application);

    try {
        const QTemporaryDir temporary;
        Household household(options.isSet(u"data"_s) ? options.value(u"data"_s) : temporary.path());
        Service service(household, { options.value(u"slow"_s).toInt(), options.values(u"refuse"_s), options.values(u"break"_s), options.values(u"garble"_s) });
        if (!service.listen(quint16(options.value(u"port"_s).toUInt())))
            throw Error(u"Port %1 is taken"_s.arg(options.value(u"port"_s)));
        std::printf("%s\n", qPrintable(service.address()));
        std::fflush(stdout);
        return application.exec();
    } catch (const Error& error) {
        std::fprintf(stderr, "deviceservice: %s\n", error.what());
        return 1;
    }
}
