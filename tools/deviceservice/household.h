#pragma once

#include "standin/database.h"

#include "runtime/object/value.h"

#include <QDateTime>

// The service's people and devices, and what it answers to each command.
//
// Tanks drain and fill by themselves; a motor's command is carried out some seconds after it was given; meters have read
// every hour of the last weeks.
class Household {
public:
    explicit Household(const QString& folder);

    // The reply to a command, or none for one that the service does not know.
    std::optional<rillex::Value> answer(const QString& command, const QHash<QString, QString>& parameters);

    inline static const QString sampleUser = u"5550100"_s;
    inline static const QString sampleCommunity = u"5550200"_s;
    inline static const QString samplePassword = u"water"_s;

private:
    using Parameters = QHash<QString, QString>;
    using Answer = rillex::Value (Household::*)(const Parameters&);

    void createTables();
    void addSamples();
    qlonglong addUser(
        const QString& name, const QString& mobile, const QString& email, const QString& password, qlonglong community, bool isCommunity);
    void addDevice(const QString& id, qlonglong owner, const QString& type, const QString& alias, int volume, int height);

    rillex::Value login(const Parameters& parameters);
    rillex::Value createUser(const Parameters& parameters);
    rillex::Value addDeviceToUser(const Parameters& parameters);
    rillex::Value userDetails(const Parameters& parameters);
    rillex::Value devices(const Parameters& parameters);
    rillex::Value deviceCommand(const Parameters& parameters);
    rillex::Value pushCommand(const Parameters& parameters);
    rillex::Value usage(const Parameters& parameters);
    rillex::Value bill(const Parameters& parameters);

    QList<Database::Row> devicesOf(const Parameters& parameters, const QStringList& types);

    Database _database;
};
