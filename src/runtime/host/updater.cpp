#include "runtime/host/updater.h"

#include "runtime/object/numbers.h"
#include "runtime/storage/signature.h"

#include <QCoreApplication>
#include <QFile>
#include <QSaveFile>

namespace rillex::updater {

static QString otherProgram;

void setProgram(const QString& path)
{
    otherProgram = path;
}

// Only what is signed tells what a package is: whoever offers it may call it anything.
static QByteArray newerProgram(const QByteArray& package, const QString& name)
{
    constexpr int longestTitle = 200;
    const QByteArray content = package.left(package.size() - signatureSize);
    const qsizetype titleEnd = content.left(longestTitle).indexOf('\n');
    if (titleEnd < 0 || !isSignedByPublisher(content, package.last(signatureSize)))
        return {};
    const QString title = QString::fromUtf8(content.first(titleEnd));
    const bool isNewer = toNumber(QCoreApplication::applicationVersion()) < toNumber(title.section(u' ', -1));
    return isNewer && title.section(u' ', 0, -2) == name ? content.sliced(titleEnd + 1) : QByteArray();
}

bool install(const QByteArray& package, const QString& name)
{
    const QByteArray program = newerProgram(package, name);
    if (program.isEmpty())
        return false;
    const QString path = otherProgram.isEmpty() ? QCoreApplication::applicationFilePath() : otherProgram;
    if (QFile installed(path); installed.size() == program.size() && installed.open(QIODevice::ReadOnly) && installed.readAll() == program)
        return false; // signed with a higher version than its own, it would be written at each start
    QSaveFile file(path); // keeps its permissions
    return file.open(QIODevice::WriteOnly) && file.write(program) == program.size() && file.flush() && file.commit();
}

} // namespace rillex::updater
