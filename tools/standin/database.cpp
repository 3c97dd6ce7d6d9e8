/*
 * Runs SQL on one SQLite file and returns rows as maps from column name to value. execute() is
 * select() with the rows dropped, so both prepare, bind, step to the end and throw unless the
 * statement finished. Smart pointers own the connection and each statement, so they are released
 * after an exception too.
 */
#include "database.h"

#include "runtime/object/error.h"

#include <sqlite3.h>

static constexpr int longestWait = 10'000; // milliseconds, for another program that writes

void Database::Close::operator()(sqlite3* database) const
{
    sqlite3_close(database);
}

Database::Database(const QString& file)
{
    sqlite3* opened = nullptr;
    const int status = sqlite3_open(file.toUtf8().constData(), &opened);
    // Taken over before the check, because SQLite usually hands out a connection even when opening
    // fails, and that one must be closed as well.
    _database.reset(opened);
    if (status != SQLITE_OK)
        throw rillex::Error(u"The data in %1 can't be opened"_s.arg(file));
    sqlite3_busy_timeout(opened, longestWait);
}

void Database::execute(const QString& sql, const QVariantList& values)
{
    select(sql, values);
}

// Places count from 1. Types not listed go in as their text. SQLITE_TRANSIENT makes SQLite copy
// the bytes at once, which is needed because the temporaries they come from are gone after the
// call.
static void bind(sqlite3_stmt* statement, int place, const QVariant& value)
{
    if (value.typeId() == QMetaType::Int || value.typeId() == QMetaType::LongLong || value.typeId() == QMetaType::Bool)
        sqlite3_bind_int64(statement, place, value.toLongLong());
    else if (value.typeId() == QMetaType::Double)
        sqlite3_bind_double(statement, place, value.toDouble());
    else if (value.typeId() == QMetaType::QByteArray)
        sqlite3_bind_blob64(statement, place, value.toByteArray().constData(), sqlite3_uint64(value.toByteArray().size()), SQLITE_TRANSIENT);
    else
        sqlite3_bind_text(statement, place, value.toString().toUtf8().constData(), -1, SQLITE_TRANSIENT);
}

static QVariant column(sqlite3_stmt* statement, int place)
{
    switch (sqlite3_column_type(statement, place)) {
    case SQLITE_INTEGER:
        return qlonglong(sqlite3_column_int64(statement, place));
    case SQLITE_FLOAT:
        return sqlite3_column_double(statement, place);
    case SQLITE_BLOB: {
        // The pointer is only good until the next step, so the bytes are copied into the
        // QByteArray.
        const auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement, place));
        return QByteArray(bytes, sqlite3_column_bytes(statement, place));
    }
    // An SQL NULL also comes here: SQLite gives a null pointer for it, which becomes a null
    // QString.
    default:
        return QString::fromUtf8(reinterpret_cast<const char*>(sqlite3_column_text(statement, place)));
    }
}

QList<Database::Row> Database::select(const QString& sql, const QVariantList& values)
{
    sqlite3_stmt* prepared = nullptr;
    sqlite3_prepare_v2(_database.get(), sql.toUtf8().constData(), -1, &prepared, nullptr);
    const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(prepared, &sqlite3_finalize);
    for (int i = 0; i < values.size(); ++i)
        bind(prepared, i + 1, values.at(i));

    QList<Row> rows;
    // If the SQL could not be prepared, the statement is null and stepping it gives an error
    // status, so the check after the loop reports that case too.
    int status = sqlite3_step(prepared);
    for (; status == SQLITE_ROW; status = sqlite3_step(prepared)) {
        Row row;
        for (int i = 0; i < sqlite3_column_count(prepared); ++i)
            row.insert(QString::fromUtf8(sqlite3_column_name(prepared, i)), column(prepared, i));
        rows.append(row);
    }
    if (status != SQLITE_DONE)
        throw rillex::Error(
            u"%1: %2"_s.arg(QString::fromUtf8(sqlite3_db_filename(_database.get(), "main")), QString::fromUtf8(sqlite3_errmsg(_database.get()))));
    return rows;
}
