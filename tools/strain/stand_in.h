#pragma once

#include <QProcess>

namespace rillex::strain {

// One of the stand-ins for the servers, with data of its own, for as long as this lives.
class StandIn {
public:
    explicit StandIn(const QString& program); // throws an Error
    ~StandIn();

    const QString& address() const { return _address; }

private:
    QProcess _process;
    QString _address;
};

// Starts a program that lies beside this one, and that ends with it at the latest.
void startBeside(QProcess& process, const QString& program, const QStringList& arguments);

} // namespace rillex::strain
