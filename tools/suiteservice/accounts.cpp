/*
 * Signs accounts in by password or token and keeps track of their sessions. For a password,
 * newKey() makes an RSA key and hands out its public half with a reference; check() finds the
 * private half by that reference, decrypts the lines and compares a salted digest with the one in
 * the database. Keys, tokens and sessions are held in memory under random names.
 */
#include "accounts.h"

#include "runtime/object/error.h"

#include <QMessageAuthenticationCode>
#include <QRandomGenerator>

#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/rsa.h>

static constexpr int keyBits = 1024;

// Two 64-bit numbers are 16 bytes, which give 32 hex digits.
QString randomName()
{
    const quint64 numbers[] { QRandomGenerator::system()->generate64(), QRandomGenerator::system()->generate64() };
    return QString::fromLatin1(QByteArray(reinterpret_cast<const char*>(numbers), sizeof numbers).toHex());
}

static QString digestOf(const QString& password, const QString& salt)
{
    return QString::fromLatin1(QMessageAuthenticationCode::hash(password.toUtf8(), salt.toUtf8(), QCryptographicHash::Sha256).toHex());
}

Accounts::Accounts(Database& database) : _database(database)
{
    database.execute(u"CREATE TABLE IF NOT EXISTS accounts (name TEXT PRIMARY KEY, salt TEXT, digest TEXT)"_s);
    for (const QString& name : { u"asha"_s, u"bob"_s }) {
        const QString salt = randomName();
        // On a later start the row exists and is kept, and the new salt is dropped together with
        // the digest made from it, so the stored pair still matches.
        database.execute(u"INSERT OR IGNORE INTO accounts VALUES (?, ?, ?)"_s, { name, salt, digestOf(u"water"_s, salt) });
    }
}

static QString numberOf(const EVP_PKEY* key, const char* name)
{
    // It has to be null: the call below then allocates the number, and BN_free() releases it. An
    // exponent of 65537 comes out as "010001".
    BIGNUM* number = nullptr;
    EVP_PKEY_get_bn_param(key, name, &number);
    QByteArray bytes(BN_num_bytes(number), 0);
    BN_bn2bin(number, reinterpret_cast<unsigned char*>(bytes.data()));
    BN_free(number);
    return QString::fromLatin1(bytes.toHex());
}

Accounts::Key Accounts::newKey()
{
    const std::shared_ptr<EVP_PKEY> key(EVP_RSA_gen(keyBits), &EVP_PKEY_free);
    if (!key)
        throw rillex::Error(u"No key can be made"_s);
    const QString reference = randomName().left(8);
    _keys.insert(reference, key);
    return { reference, numberOf(key.get(), OSSL_PKEY_PARAM_RSA_N), numberOf(key.get(), OSSL_PKEY_PARAM_RSA_E) };
}

static QByteArray decrypted(EVP_PKEY* key, const QByteArray& blocks)
{
    constexpr qsizetype blockSize = keyBits / 8;
    const std::unique_ptr<EVP_PKEY_CTX, decltype(&EVP_PKEY_CTX_free)> context(EVP_PKEY_CTX_new(key, nullptr), &EVP_PKEY_CTX_free);
    if (!context || EVP_PKEY_decrypt_init(context.get()) != 1)
        return {};
    QByteArray text;
    // A block is 128 bytes, and an incomplete one at the end is ignored. The size is set anew in
    // each round, because the call replaces it with the length of the decrypted text.
    for (qsizetype at = 0; at + blockSize <= blocks.size(); at += blockSize) {
        unsigned char block[blockSize];
        size_t size = blockSize;
        if (EVP_PKEY_decrypt(context.get(), block, &size, reinterpret_cast<const unsigned char*>(blocks.constData() + at), blockSize) != 1)
            return {};
        text.append(reinterpret_cast<const char*>(block), qsizetype(size));
    }
    return text;
}

// The lines are: the key's reference, the password, two empty ones, the time, an empty one, the name.
QString Accounts::check(const QString& keyReference, const QString& encrypted)
{
    // take() removes the key, so a reference serves for one attempt, whether it succeeds or not.
    // An unknown reference or a failed decryption does not yield seven lines and is refused below.
    const auto key = _keys.take(keyReference);
    const QStringList lines = key ? QString::fromUtf8(decrypted(key.get(), QByteArray::fromHex(encrypted.toLatin1()))).split(u'\n') : QStringList();
    if (lines.size() != 7 || lines[0] != keyReference)
        return {};
    const Database::Row account = _database.select(u"SELECT * FROM accounts WHERE name = ?"_s, { lines[6] }).value(0);
    // For an unknown name the row is empty, and its missing digest can't equal the 64 hex digits
    // that digestOf() gives.
    return digestOf(lines[1], account[u"salt"_s].toString()) == account[u"digest"_s].toString() ? lines[6] : QString();
}

QString Accounts::tokenFor(const QString& code)
{
    const auto found = _database.select(u"SELECT name FROM accounts WHERE 'code-' || name = ?"_s, { code });
    // insert() answers the place of the new entry, whose key is the token just made.
    return found.isEmpty() ? QString() : _tokens.insert(randomName(), found[0][u"name"_s].toString()).key();
}

QString Accounts::openSession(const QString& name)
{
    return _sessions.insert(randomName(), name).key();
}
