/*
 * Answers the commands of a device service from an SQLite database. The command's name selects a
 * method, which reads its text parameters and returns a record, mostly built by success or
 * refusal. The constructor creates the tables and adds samples as long as there are no users.
 * Users, devices, last commands and bills are stored, whereas tank levels and meter readings are
 * computed on request from the clock and the device's id.
 */
#include "household.h"

#include "runtime/object/json.h"

#include <QCryptographicHash>
#include <QPasswordDigestor>
#include <QRandomGenerator>
#include <QtMath>

using namespace rillex;

static constexpr int sampleHouseholds = 200;
// For this long after it was pushed, a command is reported as under way.
static constexpr int carryOutSeconds = 8;
// How far back readings go; at one an hour, 21 days make about 504 for each meter.
static constexpr int usageDays = 21;
// Used both to read the dates asked for and to write those of the readings.
static const QString timeFormat = u"yyyy-MM-dd HH:mm:ss"_s;

static qlonglong now()
{
    return QDateTime::currentSecsSinceEpoch();
}

// Derives 32 bytes, written as 64 hex digits. The hash, the 20000 rounds and the length have to
// stay as they are: digests already stored would no longer match, and their users could not sign
// in.
static QString digest(const QString& password, const QString& salt)
{
    return QString::fromLatin1(QPasswordDigestor::deriveKeyPbkdf2(QCryptographicHash::Sha256, password.toUtf8(), salt.toUtf8(), 20000, 32).toHex());
}

Household::Household(const QString& folder) : _database(folder + u"/service.sqlite"_s)
{
    _database.execute(u"BEGIN IMMEDIATE"_s); // a start at the same moment waits here
    createTables();
    // Asked inside the transaction: of two first starts at once, the second finds the users of the
    // first and adds none.
    if (_database.select(u"SELECT id FROM users LIMIT 1"_s).isEmpty())
        addSamples();
    _database.execute(u"COMMIT"_s);
}

// Runs at every start and leaves existing tables alone, so a column added here doesn't reach a
// database that was made earlier.
void Household::createTables()
{
    _database.execute(u"CREATE TABLE IF NOT EXISTS users (id INTEGER PRIMARY KEY, name TEXT, mobile TEXT UNIQUE, email TEXT, "
                      "salt TEXT, digest TEXT, community INTEGER, isCommunity INTEGER)"_s);
    _database.execute(u"CREATE TABLE IF NOT EXISTS devices (id TEXT PRIMARY KEY, owner INTEGER, type TEXT, alias TEXT, "
                      "volume INTEGER, height INTEGER, command TEXT DEFAULT '0', commandedAt INTEGER DEFAULT 0)"_s);
    _database.execute(u"CREATE TABLE IF NOT EXISTS bills (user INTEGER, content TEXT, sentAt INTEGER)"_s);
}

void Household::addSamples()
{
    const qlonglong household = addUser(u"Asha Rao"_s, sampleUser, u"asha@example.org"_s, samplePassword, 0, false);
    addDevice(u"TF-1"_s, household, u"tank"_s, u"Roof"_s, 1000, 200);
    addDevice(u"TF-2"_s, household, u"tank"_s, u"Garden"_s, 500, 120);
    addDevice(u"TG-3"_s, household, u"sump"_s, u"Cellar sump"_s, 5000, 250);
    addDevice(u"MO-4"_s, household, u"motor"_s, u"Roof pump"_s, 0, 0);
    addDevice(u"MO-5"_s, household, u"motor"_s, u"Garden pump"_s, 0, 0);
    addDevice(u"UM-6"_s, household, u"usage"_s, u"Kitchen"_s, 0, 0);
    addDevice(u"UM-7"_s, household, u"usage"_s, u"Bathroom"_s, 0, 0);
    // Sets the command but not its time, which stays 0, so this motor is on from the start and not
    // under way.
    _database.execute(u"UPDATE devices SET command = '1' WHERE id = 'MO-4'"_s);

    static const QStringList names { u"Asha"_s, u"Ravi"_s, u"Meera"_s, u"Kiran"_s, u"Lakshmi"_s, u"Arjun"_s, u"Divya"_s, u"Nikhil"_s };
    const qlonglong community = addUser(u"Lake View"_s, sampleCommunity, u"office@example.org"_s, samplePassword, 0, true);
    // Each household brings three devices, 600 in all. The mobile column is unique, so "flat-1"
    // and the like stand in for numbers. The seventh tank gets a volume of 500 + 250 * 3 = 1250
    // and a height of 120 + 20 * 2 = 160.
    for (int i = 1; i <= sampleHouseholds; ++i) {
        // Nobody signs in as these: they have no password.
        const qlonglong member = addUser(u"%1, flat %2"_s.arg(names.at(i % names.size())).arg(i), u"flat-%1"_s.arg(i), {}, {}, community, false);
        addDevice(u"TF-C%1"_s.arg(i), member, u"tank"_s, u"Roof"_s, 500 + 250 * (i % 4), 120 + 20 * (i % 5));
        addDevice(u"MO-C%1"_s.arg(i), member, u"motor"_s, u"Pump of flat %1"_s.arg(i), 0, 0); // the list of motors names no owners
        addDevice(u"UM-C%1"_s.arg(i), member, u"usage"_s, u"Flat meter"_s, 0, 0);
    }
}

qlonglong Household::addUser(
    const QString& name, const QString& mobile, const QString& email, const QString& password, qlonglong community, bool isCommunity)
{
    // A new salt for each user, so that equal passwords have different digests.
    const QString salt = QString::number(QRandomGenerator::system()->generate64(), 16);
    // Without a password the digest stays empty, which no computed digest equals.
    _database.execute(u"INSERT INTO users (name, mobile, email, salt, digest, community, isCommunity) VALUES (?, ?, ?, ?, ?, ?, ?)"_s,
        { name, mobile, email, salt, password.isEmpty() ? QString() : digest(password, salt), community, isCommunity });
    // SQLite keeps this id for each connection, so it has to be read before anything else is
    // inserted on this one.
    return _database.select(u"SELECT last_insert_rowid() AS id"_s).first().value(u"id"_s).toLongLong();
}

// The id is the primary key, so inserting one twice fails; addDeviceToUser looks for it first. The
// command starts as '0', given at time 0.
void Household::addDevice(const QString& id, qlonglong owner, const QString& type, const QString& alias, int volume, int height)
{
    _database.execute(
        u"INSERT INTO devices (id, owner, type, alias, volume, height) VALUES (?, ?, ?, ?, ?, ?)"_s, { id, owner, type, alias, volume, height });
}

// --- Commands

std::optional<Value> Household::answer(const QString& command, const Parameters& parameters)
{
    // Built at the first call and then kept. Two names may lead to the same method, as with the
    // details of users and communities.
    static const QHash<QString, Answer> answers {
        { u"loginUser.php"_s, &Household::login },
        { u"createUser.php"_s, &Household::createUser },
        { u"addDeviceToUser.php"_s, &Household::addDeviceToUser },
        { u"getLoggedInUserDetails.php"_s, &Household::userDetails },
        { u"getLoggedCommunityDetails.php"_s, &Household::userDetails },
        { u"getDevices.php"_s, &Household::devices },
        { u"getDeviceCommand.php"_s, &Household::deviceCommand },
        { u"pushDeviceCommand.php"_s, &Household::pushCommand },
        { u"getDeviceUsage.php"_s, &Household::usage },
        { u"getDeviceUsage2.php"_s, &Household::usage },
        { u"generateCommunityBill.php"_s, &Household::bill },
    };
    // An unknown name yields a null member pointer, which becomes an empty reply instead of a
    // call.
    const Answer found = answers.value(command);
    return found ? std::optional((this->*found)(parameters)) : std::nullopt;
}

// The default argument is evaluated at each call, so replies without results don't share one list.
static Value success(const Ref<List>& results = make<List>())
{
    return record({ { u"status"_s, 0 }, { u"results"_s, results } });
}

static Value refusal(const QString& message)
{
    return record({ { u"status"_s, 1 }, { u"message"_s, message } });
}

// Reports in a form of its own: success is 1 here, whereas in the other replies a status of 0
// means that all went well.
Value Household::login(const Parameters& parameters)
{
    const auto users = _database.select(u"SELECT * FROM users WHERE mobile = ?"_s, { parameters.value(u"phonenumber"_s) });
    const QString password = parameters.value(u"password"_s);
    // An empty row if there is no such user. The checks below go from left to right, so the costly
    // digest is computed only for a known user and a given password.
    const Database::Row user = users.value(0);
    const bool known
        = !users.isEmpty() && !password.isEmpty() && digest(password, user.value(u"salt"_s).toString()) == user.value(u"digest"_s).toString();
    // One message for both cases, so the reply doesn't tell whether the number is registered.
    if (!known)
        return record({ { u"success"_s, 0 }, { u"message"_s, u"Wrong user id or password"_s } });
    const bool isCommunity = user.value(u"isCommunity"_s).toBool();
    return record({ { u"success"_s, 1 }, { u"userId"_s, user.value(u"id"_s).toString() }, { u"community"_s, isCommunity ? u"true"_s : u"false"_s } });
}

Value Household::createUser(const Parameters& parameters)
{
    const QString mobile = parameters.value(u"mobilePhone"_s);
    // A missing number gets the same refusal as one in use.
    if (mobile.isEmpty() || !_database.select(u"SELECT id FROM users WHERE mobile = ?"_s, { mobile }).isEmpty())
        return refusal(u"This number is registered already"_s);
    addUser(parameters.value(u"userName"_s), mobile, parameters.value(u"email"_s), parameters.value(u"password"_s), 0, false);
    return success();
}

Value Household::addDeviceToUser(const Parameters& parameters)
{
    const QString id = parameters.value(u"deviceID"_s);
    // The dimension arrives as JSON text, such as {"volume": 500, "height": 120}; text that can't
    // be parsed leads to the refusal.
    const auto size = parseJson(parameters.value(u"dimension"_s));
    if (id.isEmpty() || !size || !_database.select(u"SELECT id FROM devices WHERE id = ?"_s, { id }).isEmpty())
        return refusal(u"This device can't be added"_s);
    // A missing type and the literal text "null" both count as a tank.
    const QString asked = parameters.value(u"deviceType"_s);
    const QString type = asked.isEmpty() || asked == u"null"_s ? u"tank"_s : asked;
    addDevice(id, parameters.value(u"userID"_s).toLongLong(), type, parameters.value(u"alias"_s), (*size)[u"volume"_s].toInteger(),
        (*size)[u"height"_s].toInteger());
    return success();
}

Value Household::userDetails(const Parameters& parameters)
{
    const auto users = _database.select(u"SELECT * FROM users WHERE id = ?"_s, { parameters.value(u"userID"_s).toLongLong() });
    if (users.isEmpty())
        return refusal(u"Unknown user"_s);
    const Database::Row& user = users.first();
    return success(
        list({ record({ { u"USER_NAME"_s, user.value(u"name"_s).toString() }, { u"MOBILE_PHONE"_s, user.value(u"mobile"_s).toString() } }) }));
}

// A user's own devices and, for a community, those of its members.
QList<Database::Row> Household::devicesOf(const Parameters& parameters, const QStringList& types)
{
    QList<Database::Row> found;
    // The one bound id serves both places of ?1. The join leaves out devices whose owner isn't in
    // users, and the row order keeps them as they were added.
    const auto all = _database.select(u"SELECT devices.*, users.name AS ownerName FROM devices JOIN users ON users.id = devices.owner "
                                      "WHERE users.id = ?1 OR users.community = ?1 ORDER BY devices.rowid"_s,
        { parameters.value(u"userID"_s).toLongLong() });
    for (const Database::Row& device : all) {
        if (types.contains(device.value(u"type"_s).toString()))
            found.append(device);
    }
    return found;
}

// How full a tank is, 0 to 1: it drains for some minutes and is filled again, each in its own rhythm.
static double fillOf(const Database::Row& device)
{
    // The id's checksum shifts each device by a fixed 0 to 599 seconds within a cycle of ten
    // minutes.
    const uint phase = qChecksum(device.value(u"id"_s).toString().toUtf8()) % 600;
    const double part = double((now() + phase) % 600) / 600;
    // Falls from 0.95 to 0.25 in the first 420 seconds, then rises in the remaining 180 by 0.3 * 7
    // / 3 = 0.7, back to 0.95. Both ends meet, so the level never jumps.
    return part < 0.7 ? 0.95 - part : 0.25 + (part - 0.7) * 7 / 3;
}

Value Household::devices(const Parameters& parameters)
{
    // If deviceClass is given, it wins over deviceType. Asking for tanks also brings the sumps.
    const QString wanted = parameters.contains(u"deviceClass"_s) ? parameters.value(u"deviceClass"_s) : parameters.value(u"deviceType"_s);
    const auto results = make<List>();
    for (const Database::Row& device : devicesOf(parameters, wanted == u"tank"_s ? QStringList { u"tank"_s, u"sump"_s } : QStringList { wanted })) {
        const int height = device.value(u"height"_s).toInt();
        // The level is the distance from the top down to the water: a tank of height 200 that is
        // 0.95 full gives 10, and at 0.25 it gives 150. DIM is JSON text within the reply, not a
        // nested record.
        results->append(record({
            { u"ID"_s, device.value(u"id"_s).toString() },
            { u"ALIAS"_s, device.value(u"alias"_s).toString() },
            { u"TYPE"_s, device.value(u"type"_s).toString() },
            { u"DIM"_s, toJson(record({ { u"volume"_s, device.value(u"volume"_s).toInt() }, { u"height"_s, height } })) },
            { u"currentlevel"_s, QString::number(qRound(height * (1 - fillOf(device)))) }, // counted from the top
            { u"USER_DETAILS"_s, record({ { u"USER_NAME"_s, device.value(u"ownerName"_s).toString() } }) },
        }));
    }
    return success(results);
}

Value Household::deviceCommand(const Parameters& parameters)
{
    const auto devices = _database.select(u"SELECT * FROM devices WHERE id = ?"_s, { parameters.value(u"deviceID"_s) });
    // An unknown device is no refusal but a success with an empty list.
    if (devices.isEmpty())
        return success();
    const Database::Row& device = devices.first();
    const QString command = device.value(u"command"_s).toString();
    // A command given at second 100 is under way up to 107 and carried out from 108. Without abs,
    // a clock set back by an hour would keep it under way for that hour.
    const bool isUnderWay = std::abs(now() - device.value(u"commandedAt"_s).toLongLong()) < carryOutSeconds; // the clock may have been set back
    const bool isMeter = device.value(u"type"_s).toString() == u"usage"_s; // its "P" says that it is on
    return success(list({ record({ { u"STATUS"_s, (isMeter ? command == u"1"_s : isUnderWay) ? u"P"_s : u"C"_s }, { u"COMMAND"_s, command } }) }));
}

Value Household::pushCommand(const Parameters& parameters)
{
    const QString command = parameters.value(u"command"_s);
    // Everything but "1" and "ON" switches off, a missing command included.
    const QString stored = command == u"1"_s || command == u"ON"_s ? u"1"_s : u"0"_s;
    // The time is renewed even if the command stays the same, so it counts as under way again.
    _database.execute(u"UPDATE devices SET command = ?, commandedAt = ? WHERE id = ?"_s, { stored, now(), parameters.value(u"deviceID"_s) });
    return success();
}

// What a meter counted in an hour: little at night, most in the morning and the evening.
static int litresIn(const QString& meter, const QDateTime& hour)
{
    const int time = hour.time().hour();
    // Peaks around 7:30 and 20:00 on a base of 20. At 20:00 day is about 65, and the factor of 0.6
    // to 1.392 makes that 39 to 90 litres.
    const double day = 20 + 60 * std::exp(-qPow(time - 7.5, 2) / 5) + 45 * std::exp(-qPow(time - 20, 2) / 8);
    // Taken from the meter and the hour instead of a random number, so that asking again gives the
    // same reading.
    const uint chance = qChecksum((meter + hour.toString(Qt::ISODate)).toUtf8()) % 100;
    return int(day * (0.6 + chance / 125.0));
}

Value Household::usage(const Parameters& parameters)
{
    const QDateTime latest = QDateTime::currentDateTime();
    const QDateTime from = QDateTime::fromString(parameters.value(u"startDate"_s), timeFormat);
    const QDateTime to = QDateTime::fromString(parameters.value(u"endDate"_s), timeFormat);
    // A missing, unreadable or too early start becomes the earliest one allowed, 21 days ago.
    const QDateTime first = std::max(from.isValid() ? from : latest.addDays(-usageDays), latest.addDays(-usageDays));
    // Nothing is reported for the future: a later or missing end becomes the present moment.
    const QDateTime last = to.isValid() ? std::min(to, latest) : latest;

    const auto results = make<List>();
    for (const Database::Row& meter : devicesOf(parameters, { u"usage"_s })) {
        const QString id = meter.value(u"id"_s).toString();
        const auto samples = make<List>();
        // Steps through full hours. A start at 10:20 begins with 10:00, which the check inside
        // drops, so 11:00 is the first reading. If the start lies after the end, the list of
        // samples is empty or nearly so, but the meter is still listed.
        for (QDateTime hour(first.date(), QTime(first.time().hour(), 0)); hour <= last; hour = hour.addSecs(3600)) {
            if (hour >= first)
                samples->append(
                    record({ { u"lastpingedon"_s, hour.toString(timeFormat) }, { u"currentlevel"_s, QString::number(litresIn(id, hour)) } }));
        }
        results->append(record({
            { u"ID"_s, id },
            { u"ALIAS"_s, meter.value(u"alias"_s).toString() },
            { u"USER_ID"_s, meter.value(u"owner"_s).toString() },
            { u"USER_DETAILS"_s, record({ { u"USER_NAME"_s, meter.value(u"ownerName"_s).toString() } }) },
            { u"deviceusage"_s, samples },
        }));
    }
    return success(results);
}

Value Household::bill(const Parameters& parameters)
{
    const auto content = make<Record>();
    // Just these names are kept; one that was not sent is stored as an empty text.
    for (const QString& name :
        { u"motorBill"_s, u"tankerBill"_s, u"govtBill"_s, u"miscBill"_s, u"fixedBill"_s, u"comments"_s, u"startDate"_s, u"endDate"_s })
        content->set(name, parameters.value(name));
    // The bill's user is read from the parameter deviceID, and the content is stored as one JSON
    // text.
    _database.execute(
        u"INSERT INTO bills (user, content, sentAt) VALUES (?, ?, ?)"_s, { parameters.value(u"deviceID"_s).toLongLong(), toJson(content), now() });
    return success();
}
