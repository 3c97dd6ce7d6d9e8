#pragma once

#include <QCommandLineParser>
#include <QTcpServer>

// What the stand-ins have in common: they speak HTTP on this machine only, and go wrong on request.

struct Request {
    QString method;
    QString path;    // without what follows a ";"
    QString command; // its last level
    QString session; // of a cookie, or of ";jsessionid="
    QHash<QString, QString> parameters; // of the query and of the form
    QHash<QString, QByteArray> files;   // by their fields

    QString operator[](const QString& name) const { return parameters.value(name); }
};

struct Response {
    QByteArray body {};
    QByteArray type = "text/xml; charset=utf-8";
    int status = 200;
    QString session {}; // a new one, for a cookie
};

class Service {
public:
    virtual ~Service() = default;
    virtual Response answer(const Request& request) = 0;
    virtual Response refusal(const QString& reason) const = 0; // what "--refuse" has behind its "="
};

class Server {
public:
    // Reads the options, opens the service in its data folder, prints the address, and serves until it is ended.
    static int run(const QString& description, const std::function<std::unique_ptr<Service>(const QString& folder, const Server&)>& open);

    QString address() const { return u"http://127.0.0.1:%1"_s.arg(_listener.serverPort()); }

private:
    void accept();
    void read(QTcpSocket* connection, QByteArray& received);
    void serve(QTcpSocket* connection, const Request& request);
    std::optional<QString> fault(const QString& option, const Request& request) const; // its reason, where it applies

    QCommandLineParser _options;
    QTcpServer _listener;
    std::unique_ptr<Service> _service;
    QHash<QString, int> _calls; // by command
};
