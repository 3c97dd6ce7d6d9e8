#include "runtime/host/updater.h"

#include "runtime/storage/signature.h"

#include <QCoreApplication>
#include <QFile>
#include <QProcess>
#include <QSaveFile>

namespace rillex::updater {

static QString otherProgram;
static Callback<> otherRestart;
static bool isRestarting = false;

void setProgram(const QString& path, const Callback<>& restart)
{
    otherProgram = path;
    otherRestart = restart;
}

// The new one starts when this one has let go of its storage.
static void restart()
{
    static const QString program = QCoreApplication::applicationFilePath();
    static const QStringList arguments = QCoreApplication::arguments().mid(1);
    qAddPostRoutine([] { QProcess::startDetached(program, arguments); });
    isRestarting = true;
    QCoreApplication::exit();
}

bool hasInstalled()
{
    return isRestarting;
}

bool install(const QByteArray& package)
{
    const QByteArray program = package.left(package.size() - signatureSize);
    if (package.size() <= signatureSize || !isSignedByPublisher(program, package.last(signatureSize)))
        return false;
    const QString path = otherProgram.isEmpty() ? QCoreApplication::applicationFilePath() : otherProgram;
    if (QFile installed(path); installed.size() == program.size() && installed.open(QIODevice::ReadOnly) && installed.readAll() == program)
        return false; // offered under a higher version than its own, it would start again without end
    QSaveFile file(path); // keeps its permissions
    if (!file.open(QIODevice::WriteOnly) || file.write(program) != program.size() || !file.flush() || !file.commit())
        return false;
    otherProgram.isEmpty() ? restart() : otherRestart();
    return true;
}

} // namespace rillex::updater
