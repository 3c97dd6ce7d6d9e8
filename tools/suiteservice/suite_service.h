#pragma once

#include "accounts.h"

#include "runtime/storage/folder.h"
#include "runtime/xml/xml.h"
#include "standin/server.h"

// The document suite's commands. Each is carried out whole or not at all, and is on the disk before it is answered.
//
// A save's changes are <changes><file path="content.xml">its whole text</file></changes>, and its shared resources
// <resources><resource from="logo.png" to="Pictures/logo.png"/></resources>. Update packages lie in "updates" in the data
// folder, each beside a file with its version, NAME.version.
class SuiteService : public Service {
public:
    SuiteService(const QString& folder, const QString& address);

    Response answer(const Request& request) override;
    Response refusal(const QString& reason) const override;

private:
    struct Refusal {
        QString code;
        QString message;
        int status = 1;
    };
    enum class Right { Read, Edit, Clone, Own };
    using Row = Database::Row;
    using Xml = rillex::Xml;

    static Response reply(const std::function<void(Xml& root)>& fill = {});
    static Response refused(const Refusal& refusal);
    Response carryOut(const Request& request);

    // For everybody
    Response authKey(const Request&);
    Response login(const Request& request);
    Response loginByToken(const Request& request);
    Response signedIn(const QString& name);
    Response logout(const Request& request);
    Response token(const Request& request);
    Response appsInfo(const Request&);
    Response package(const Request& request) const;

    // For those who are signed in
    Response documents(const Request& request);
    Response details(const Request& request);
    Response download(const Request& request);
    Response resource(const Request& request);
    Response saveChanges(const Request& request);
    Response saveCopies(const Request& request);
    Response saveFiles(const Request& request);
    Response writeBack(const Request& request);
    Response exportFile(const Request& request);
    Response alert(const Request& request);
    Response rename(const Request& request);
    Response remove(const Request& request);
    Response clone(const Request& request);
    Response upload(const Request& request);
    Response import(const Request& request);

    // The store. What is not allowed throws a Refusal.
    void addSamples();
    Row document(const QString& id, Right needed);
    QString create(const QString& name, const QString& owner, const QString& id = randomName());
    QString createFromTemplate(const QString& name, const QString& owner, const QString& id = randomName());
    void put(const QString& id, const QString& path, const QByteArray& content);
    void putAll(const QString& id, const QByteArray& archive);
    std::optional<QByteArray> fileOf(const QString& id, const QString& path);
    void note(const Row& document, const QString& what, const QByteArray& content = {});
    static Response created(const QString& id);

    rillex::Folder _updates;
    QString _address;
    Database _database;
    Accounts _accounts;
    QString _user; // of the request at hand
};
