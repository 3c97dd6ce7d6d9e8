/*
 * Lets one process own a storage folder and has later ones pass their invocation on to it. The
 * folder's lock decides who runs: claim() either gets it and builds the object, or leaves a letter
 * and waits for it to vanish. The owner watches the folder of letters, and in takeLetters()
 * removes each before it reports it. That removal is the only answer the sender gets.
 */
#include "runtime/storage/running_instance.h"

#include "runtime/object/attempt.h"
#include "runtime/object/error.h"
#include "runtime/object/json.h"

#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QThread>

namespace rillex {

// Invocations travel as files in a folder that the running instance watches. A socket would need a path of at most 108
// characters, which storage folders exceed, and other code on each system.
static const QString letterEnding = u".invocation"_s;
static constexpr int patience = 5000; // milliseconds

static Folder lettersOf(const Folder& storage)
{
    return storage.folder(u"invocations"_s);
}

static QByteArray letterFrom(const Invocation& invocation)
{
    const auto arguments = make<List>();
    for (const QString& argument : invocation.arguments)
        arguments->append(argument);
    return toJson(record({ { u"arguments"_s, arguments }, { u"folder"_s, invocation.folder } })).toUtf8();
}

// Reads the keys that letterFrom() writes. A letter that cannot be parsed gives an empty
// invocation.
static Invocation invocationIn(const QByteArray& letter)
{
    Invocation invocation;
    if (const auto content = parseJson(QString::fromUtf8(letter))) {
        invocation.folder = (*content)[u"folder"_s].toText();
        const Value arguments = (*content)[u"arguments"_s];
        for (qsizetype index = 0; index < arguments.size(); ++index)
            invocation.arguments.append(arguments.at(index).toText());
    }
    return invocation;
}

Ref<RunningInstance> RunningInstance::claim(const Folder& storage, const Invocation& invocation, const Callback<const Invocation&>& invoked)
{
    const Folder letters = lettersOf(storage);
    // Time and process number keep the letters of several starters apart.
    const QString letter = u"%1-%2"_s.arg(QDateTime::currentMSecsSinceEpoch()).arg(QCoreApplication::applicationPid()) + letterEnding;
    const QDeadlineTimer deadline(patience);
    bool isSent = false;
    std::unique_ptr<FolderLock> lock;
    // The lock is tried again in each round, so that this process takes over when the owner ends
    // without having taken the letter.
    while (!(lock = FolderLock::take(storage))) {
        if (isSent && !letters.has(letter))
            return nullptr;
        if (!isSent && !(isSent = letters.write(letter, letterFrom(invocation))))
            throw Error(u"Nothing can be written to the folder %1"_s.arg(storage.path()));
        if (deadline.hasExpired()) {
            // Withdrawn, or the owner could still act on a start that was reported as failed.
            letters.remove(letter);
            throw Error(u"Rillex is running already, but does not answer"_s);
        }
        QThread::msleep(10);
    }
    // Otherwise the new object would find this letter and report its own start as another's.
    letters.remove(letter); // the other one ended meanwhile
    return Ref<RunningInstance>::adopt(new RunningInstance(storage, std::move(lock), invoked));
}

RunningInstance::RunningInstance(const Folder& storage, std::unique_ptr<FolderLock> lock, const Callback<const Invocation&>& invoked)
    : _lock(std::move(lock)), _letters(lettersOf(storage)), _invoked(invoked)
{
    // Must come before addPath(), which cannot watch a folder that does not exist.
    _letters.create();
    _watcher.addPath(_letters.path());
    QObject::connect(&_watcher, &QFileSystemWatcher::directoryChanged, &_watcher, [this] { takeLetters(); });
    // Queued, so that the callback does not run inside the constructor. With the watcher as
    // context, the call is dropped when the object goes first.
    QMetaObject::invokeMethod(&_watcher, [this] { takeLetters(); }, Qt::QueuedConnection); // those that came before the watch
}

void RunningInstance::takeLetters()
{
    // The callback may let go of the last other reference while the loop still needs the members.
    const Ref<RunningInstance> alive = this;
    for (const QString& name : _letters.files()) {
        // A letter being written has a longer name with another ending, and gets this one when it
        // is complete.
        if (!name.endsWith(letterEnding))
            continue;
        const auto letter = _letters.read(name);
        // Removed first, so that a further change of the folder during the callback does not
        // deliver it twice.
        if (letter && _letters.remove(name))
            attempt(u"an invocation"_s, [&] { _invoked(invocationIn(*letter)); });
    }
}

} // namespace rillex
