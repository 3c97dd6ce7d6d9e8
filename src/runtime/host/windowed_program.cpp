#include "runtime/host/windowed_program.h"

#include "runtime/host/heap.h"
#include "runtime/object/error.h"

#include <QFileInfo>
#include <QGuiApplication>

#include <cstdio>
#include <cstdlib>
#include <filesystem>

namespace rillex {

static QByteArray programName;

static int fail(const char* reason)
{
    std::fprintf(stderr, "%s: %s\n", programName.constData(), reason);
    return 1;
}

// Qt ends the program with a page of advice when there is no display.
static void followWindowSystem(QtMsgType type, const QMessageLogContext&, const QString&)
{
    if (type == QtFatalMsg)
        std::_Exit(fail("no window can be opened, because there is no display"));
}

// The documents that people have open, or that wait, lie there, and some systems let everybody look into a home.
static void closeToOthers(const Folder& folder)
{
    using std::filesystem::perms;
    std::error_code notOurs;
    if (folder.create())
        std::filesystem::permissions(
            QFileInfo(folder.path()).filesystemFilePath(), perms::group_all | perms::others_all, std::filesystem::perm_options::remove, notOurs);
}

int runWindowed(
    int argc, char** argv, Program program, const QString& storageName, const std::function<int(const Options&)>& run, ApplicationMaker make)
{
    tuneHeap();
    programName = Options::programName(program).toUtf8();
    const Options options = Options::ofCommandLine(argc, argv, program);
    const QtMessageHandler usual = qInstallMessageHandler(followWindowSystem);
    const auto application = make(argc, argv);
    qInstallMessageHandler(usual);
    application->setApplicationName(storageName);

    try {
        Storage::setCurrent(options.places());
        if (options.storage.isEmpty()) // else people may share it
            closeToOthers(Storage::current().application);
        Device::setCurrent(options.appliedTo(Device::ofThisMachine()));
        return run(options);
    } catch (const Error& error) {
        return fail(error.what());
    }
}

} // namespace rillex
