#pragma once

#include "runtime/storage/settings.h"

#include <QCoreApplication>
#include <QProcess>
#include <QTemporaryDir>

#include <csignal>
#include <sys/prctl.h>

// The stand-in for the suite's server, as a process of its own. It keeps its data and its address from one start to the next.
class SuiteServer {
public:
    ~SuiteServer()
    {
        stop();
        rillex::overrideSetting(u"suite-service"_s, {});
    }

    void start(const QStringList& faults = {})
    {
        stop();
        const QString port = address.isEmpty() ? u"0"_s : address.section(u':', -1);
        _process.setChildProcessModifier([] { prctl(PR_SET_PDEATHSIG, SIGKILL); }); // a test that crashes leaves no server behind
        _process.start(
            QCoreApplication::applicationDirPath() + u"/suiteservice"_s, QStringList { u"--data"_s, data.path(), u"--port"_s, port } + faults);
        _process.waitForReadyRead(60'000);
        address = QString::fromUtf8(_process.readLine().trimmed());
        rillex::overrideSetting(u"suite-service"_s, address);
    }

    void stop()
    {
        _process.kill();
        _process.waitForFinished();
    }

    void hold() { ::kill(pid_t(_process.processId()), SIGSTOP); }
    void goOn() { ::kill(pid_t(_process.processId()), SIGCONT); }

    QTemporaryDir data;
    QString address;

private:
    QProcess _process;
};
