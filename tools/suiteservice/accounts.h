#pragma once

#include "standin/database.h"

#include <openssl/types.h>

// Who may sign in, and who has. Keys, tokens and sessions last only as long as the service runs.
class Accounts {
public:
    explicit Accounts(Database& database);

    struct Key {
        QString reference;
        QString modulus;
        QString exponent;
    };
    Key newKey(); // for one sign-in

    // These answer the account's name, or "".
    QString check(const QString& keyReference, const QString& encrypted);
    QString ownerOfToken(const QString& token) const { return _tokens.value(token); }
    QString ownerOfSession(const QString& session) const { return _sessions.value(session); }

    QString tokenFor(const QString& code); // "code-NAME" is the one that an account gets; "" for any other
    QString openSession(const QString& name);
    void closeSession(const QString& session) { _sessions.remove(session); }

private:
    Database& _database;
    QHash<QString, std::shared_ptr<EVP_PKEY>> _keys;
    QHash<QString, QString> _tokens;
    QHash<QString, QString> _sessions;
};

QString randomName();
