/*
 * Takes the first value that isn't empty from a table in memory, the environment and
 * settings.conf. The file is read afresh at each lookup that gets that far, while overrideSetting
 * changes only the table.
 */
#include "runtime/storage/settings.h"

#include "runtime/storage/storage.h"

#include <QHash>

namespace rillex {

static QHash<QString, QString>& options()
{
    static QHash<QString, QString> given;
    return given;
}

static QString environment(const QString& name)
{
    return qEnvironmentVariable((u"RILLEX_"_s + name.toUpper().replace(u'-', u'_')).toLatin1().constData());
}

static QString fromFile(const QString& name)
{
    const Storage& storage = Storage::current();
    const Folder& home = storage.settings.path().isEmpty() ? storage.application : storage.settings;
    const QByteArray content = home.read(u"settings.conf"_s).value_or(QByteArray());
    for (const QString& line : QString::fromUtf8(content).split(u'\n')) {
        // Only the first "=" divides a line: "a = b=c" gives "b=c" for "a". A line "#a = b" has
        // the name "#a".
        if (line.section(u'=', 0, 0).trimmed() == name)
            return line.section(u'=', 1).trimmed();
    }
    return {};
}

QString setting(const QString& name)
{
    for (const QString& value : { options().value(name), environment(name) }) {
        if (!value.isEmpty())
            return value;
    }
    return fromFile(name);
}

void overrideSetting(const QString& name, const QString& value)
{
    options().insert(name, value);
}

} // namespace rillex
