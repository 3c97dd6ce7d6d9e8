#pragma once

#include <QString>
#include <QVariant>

#include <memory>

struct sqlite3;

// A small face for SQLite: statements with bound values, and rows by column names. A failure throws an Error.
class Database {
public:
    using Row = QHash<QString, QVariant>;

    explicit Database(const QString& file);

    void execute(const QString& sql, const QVariantList& values = {});
    QList<Row> select(const QString& sql, const QVariantList& values = {});

private:
    struct Close {
        void operator()(sqlite3* database) const;
    };
    std::unique_ptr<sqlite3, Close> _database;
};
