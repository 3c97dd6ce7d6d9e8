/*
 * Plays groups of cases in new processes of this same program and judges each by its output and
 * its end. run() keeps up to _jobs children going; its event loop passes their marked lines to
 * read(), while a timer has watch() check time and memory. When a child is over, ended() accepts
 * it, blames one case or puts cases back in _waiting for startChildren(). playHere() is the
 * child's side and writes the marks that read() understands. finish() belongs after run(), since
 * its figures cover only children that have ended.
 */
#include "runner.h"

#include "runtime/object/error.h"
#include "runtime/storage/storage.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QFile>
#include <QProcess>
#include <QTemporaryDir>
#include <QThreadPool>
#include <QTimer>

#include <sys/prctl.h>
#include <sys/resource.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>

// A child that is stopped by SIGABRT tells where it stood. Freed memory is held back, and would count against the limit.
extern "C" const char* __asan_default_options()
{
    return "handle_abort=1:quarantine_size_mb=32:malloc_context_size=16";
}

extern "C" const char* __ubsan_default_options()
{
    return "print_stacktrace=1";
}

namespace rillex::strain {

namespace {

constexpr qint64 mostMemory = qint64(1) << 30;
constexpr int patience = 20; // a case that only waits may take so many times its processor time
constexpr int shownLines = 24;

// What a child writes to its standard output begins with one of these.
constexpr char begins = '>';
constexpr char fails = '!';
constexpr char tells = ':';
constexpr char isThrough = '.';

void say(char mark, QString line = {})
{
    std::printf("%c%s\n", mark, qUtf8Printable(line.replace(u'\n', u' ')));
    // Output to a pipe is buffered; without the flush a crash would lose the mark that tells which
    // case was in play.
    std::fflush(stdout);
}

struct Usage {
    double seconds = 0;
    qint64 memory = 0;
};

Usage usageOf(qint64 process)
{
    QFile file(u"/proc/%1/stat"_s.arg(process));
    const QByteArray line = file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    // The process name in the second field may hold blanks and brackets, so counting starts behind
    // the last bracket. Index 11 and 12 are then user and system time in ticks, 21 the resident
    // pages. An unreadable file gives zeros.
    const QByteArrayList fields = line.mid(line.lastIndexOf(')') + 2).split(' '); // from the third on
    return { (fields.value(11).toDouble() + fields.value(12).toDouble()) / double(sysconf(_SC_CLK_TCK)),
        fields.value(21).toLongLong() * sysconf(_SC_PAGESIZE) };
}

} // namespace

void tell(const QString& line)
{
    say(tells, line);
}

struct Runner::Child {
    QStringList cases;
    QTemporaryDir scratch; // its TMPDIR, which goes also after a crash
    QProcess process;
    int current = -1;
    bool hasPlayedAll = false;
    QString stopReason;
    double secondsBefore = 0;
    QElapsedTimer since;
};

Runner::Runner(const Trial& trial, int jobs) : _trial(trial), _jobs(jobs) {}

Runner::~Runner() = default;

QStringList Runner::run(const QStringList& cases)
{
    _caseCount += cases.size();
    // 10 cases for 4 jobs make shares of 2, so five groups, if casesPerProcess allows it. Fewer
    // cases than jobs would give 0, hence the lower bound.
    const qsizetype share = std::clamp<qsizetype>(cases.size() / _jobs, 1, _trial.casesPerProcess);
    for (qsizetype first = 0; first < cases.size(); first += share)
        _waiting.append(cases.mid(first, share));

    QTimer watchdog;
    watchdog.callOnTimeout([this] {
        for (const auto& child : _children)
            watch(*child);
    });
    watchdog.start(50);
    for (startChildren(); !_children.empty(); startChildren()) {
        _loop.exec();
        // Children are destroyed here, outside their own signal handlers. ended() may add to
        // _waiting, but must leave _children alone while it is being erased from.
        std::erase_if(_children, [this](const auto& child) {
            const bool hasEnded = child->process.state() == QProcess::NotRunning;
            if (hasEnded)
                ended(*child);
            return hasEnded;
        });
    }
    return std::exchange(_told, {});
}

bool Runner::finish() const
{
    rusage usage {};
    getrusage(RUSAGE_CHILDREN, &usage);
    std::printf("%s: %lld cases, %lld failed; %ld s of processor time, at most %ld MB\n", _trial.name, qint64(_caseCount), qint64(_failed.size()),
        usage.ru_utime.tv_sec + usage.ru_stime.tv_sec, usage.ru_maxrss / 1024);
    return _failed.isEmpty() && _caseCount > 0;
}

int Runner::playHere(const Trial& trial, const QStringList& cases)
{
    QThreadPool::globalInstance()->setMaxThreadCount(1); // the jobs fill the processor
    int status = 0;
    for (const QString& name : cases) {
        const QTemporaryDir storage;
        Storage::setCurrent(Storage::below(Folder(storage.path())));
        say(begins, name);
        try {
            trial.play(name);
        } catch (const std::exception& error) {
            say(fails, QString::fromUtf8(error.what()));
            status = cases.size() == 1 ? 3 : 0; // for people; among several it would look like a leak
        }
    }
    say(isThrough);
    return status;
}

void Runner::startChildren()
{
    while (std::ssize(_children) < _jobs && !_waiting.isEmpty()) {
        Child& child = *_children.emplace_back(std::make_unique<Child>());
        child.cases = _waiting.takeFirst();
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        environment.insert(u"TMPDIR"_s, child.scratch.path());
        child.process.setProcessEnvironment(environment);
        // The kernel kills the child when its parent dies, so a hanging case does not outlive the
        // runner.
        child.process.setChildProcessModifier([] { prctl(PR_SET_PDEATHSIG, SIGKILL); });
        QObject::connect(&child.process, &QProcess::readyReadStandardOutput, [this, &child] { read(child); });
        // Queued, because a quit() that comes while the loop is not running would be lost, and
        // run() could wait for a child that has already ended.
        QObject::connect(&child.process, &QProcess::finished, &_loop, &QEventLoop::quit, Qt::QueuedConnection);
        child.process.start(QCoreApplication::applicationFilePath(), QStringList { QString::fromUtf8(_trial.name), u"--case"_s } + child.cases);
        if (!child.process.waitForStarted(-1))
            throw Error(u"can't start a child process: "_s + child.process.errorString());
        child.since.start();
    }
}

void Runner::read(Child& child)
{
    while (child.process.canReadLine()) {
        const QByteArray line = child.process.readLine();
        const QString text = QString::fromUtf8(line.mid(1).chopped(line.size() > 1 ? 1 : 0));
        if (line.startsWith(tells)) {
            _told.append(text);
        } else if (line.startsWith(fails)) {
            fail(child.cases.value(child.current), text);
        } else if (line.startsWith(begins) || line.startsWith(isThrough)) {
            child.hasPlayedAll = line.startsWith(isThrough);
            // The closing mark leaves current on the last case but restarts the clocks as well, so
            // the exit has a time allowance of its own.
            child.current += child.hasPlayedAll ? 0 : 1;
            child.secondsBefore = usageOf(child.process.processId()).seconds;
            child.since.start();
        }
    }
}

void Runner::watch(Child& child)
{
    constexpr int lastWordsMilliseconds = 60000;
    const auto process = pid_t(child.process.processId());
    // The id is 0 when no process is running, and kill() with 0 would signal our own process
    // group.
    if (process <= 0)
        return;
    const Usage usage = usageOf(process);
    if (!child.stopReason.isEmpty()) {
        if (child.since.elapsed() > lastWordsMilliseconds || usage.memory > 2 * mostMemory)
            kill(process, SIGKILL);
        return;
    }
    if (usage.memory > mostMemory)
        child.stopReason = u"it takes more than 1 GB"_s;
    else if (usage.seconds - child.secondsBefore > _trial.secondsPerCase || child.since.elapsed() / 1000 > _trial.secondsPerCase * patience)
        child.stopReason = u"it hangs"_s;
    else
        return;
    // From here the clock measures the last words. Left running, it could already stand past 60 s,
    // and the next look would kill the child in the middle of its report.
    child.since.start();
    kill(process, SIGABRT);
}

void Runner::ended(Child& child)
{
    // The last marks may still be unread, and the judgement below rests on them.
    read(child);
    const QString errors = QString::fromUtf8(child.process.readAllStandardError());
    const bool hasLeaked = errors.contains(u"LeakSanitizer: detected");
    // The exit code is not asked: a case that threw has already been reported through its own
    // mark.
    if (child.hasPlayedAll && child.process.exitStatus() == QProcess::NormalExit && !errors.contains(u"Sanitizer"))
        return;

    const qsizetype count = child.cases.size();
    if (child.hasPlayedAll && count > 1) { // it shows only at the end, so any of them may be the cause
        // Prepended in reverse, so the first half plays first: 5 cases become 2 and 3. Halving
        // goes on until a case is alone and can be blamed.
        _waiting.prepend(child.cases.mid(count / 2));
        _waiting.prepend(child.cases.first(count / 2));
        return;
    }
    // A child that dies before its first mark has current at -1, and its first case takes the
    // blame. If index 2 of 5 cases crashes, 0 to 1 and 3 to 4 go back; without the culprit each
    // retry is smaller, so this ends.
    const int culprit = std::max(child.current, 0);
    fail(child.cases[culprit], !child.stopReason.isEmpty() ? child.stopReason : hasLeaked ? u"it leaks"_s : u"it crashes"_s, errors);
    if (culprit + 1 < count)
        _waiting.prepend(child.cases.mid(culprit + 1));
    if (culprit > 0) // their leaks have not been looked for
        _waiting.prepend(child.cases.first(culprit));
}

void Runner::fail(const QString& name, const QString& reason, const QString& details)
{
    if (_failed.contains(name)) // it has been played again
        return;
    _failed.insert(name);
    std::printf("FAILED strain %s --case %s: %s\n", _trial.name, qUtf8Printable(name), qUtf8Printable(reason));
    const QStringList lines = details.split(u'\n', Qt::SkipEmptyParts);
    // The excerpt starts at the first line that names an error; without one, the last 24 lines are
    // shown.
    const auto report = std::ranges::find_if(lines, [](const QString& line) { return line.contains(u"ERROR: ") || line.contains(u"runtime error"); });
    for (const QString& line :
        lines.mid(report != lines.end() ? report - lines.begin() : std::max<qsizetype>(0, lines.size() - shownLines), shownLines))
        std::printf("    %s\n", qUtf8Printable(line.left(300)));
    std::fflush(stdout);
}

} // namespace rillex::strain
