/*
 * Starts helper programs from the application's own folder and ties their lives to this process.
 * StandIn builds on startBeside(): it starts a server and reads its address from the first line
 * that the server prints.
 */
#include "stand_in.h"

#include "runtime/object/error.h"
#include "runtime/storage/storage.h"

#include <QCoreApplication>

#include <sys/prctl.h>

#include <csignal>

namespace rillex::strain {

void startBeside(QProcess& process, const QString& program, const QStringList& arguments)
{
    // Runs in the child before the program is loaded. The kernel then kills the child when its
    // parent dies, even if no destructor runs.
    process.setChildProcessModifier([] { prctl(PR_SET_PDEATHSIG, SIGKILL); });
    process.start(QCoreApplication::applicationDirPath() + u'/' + program, arguments);
    if (!process.waitForStarted(-1))
        throw Error(u"can't start %1: %2"_s.arg(program, process.errorString()));
}

StandIn::StandIn(const QString& program)
{
    const Folder data = Storage::current().user.folder(program);
    data.create();
    startBeside(_process, program, { u"--data"_s, data.path() });
    // Also false if the program ends without printing anything.
    if (!_process.waitForReadyRead(120'000))
        throw Error(program + u" names no address"_s);
    _address = QString::fromUtf8(_process.readLine().trimmed());
}

StandIn::~StandIn()
{
    _process.kill();
    _process.waitForFinished();
}

} // namespace rillex::strain
