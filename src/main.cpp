#include "runtime/host/invocations.h"
#include "runtime/host/options.h"
#include "runtime/host/window.h"
#include "runtime/object/error.h"
#include "start.h"

#include <QDir>
#include <QGuiApplication>

#include <cstdio>
#include <cstdlib>

using namespace rillex;

static int fail(const char* reason)
{
    std::fprintf(stderr, "rillex: %s\n", reason);
    return 1;
}

// Qt ends the program with a page of advice when there is no display.
static void followWindowSystem(QtMsgType type, const QMessageLogContext&, const QString&)
{
    if (type == QtFatalMsg)
        std::_Exit(fail("no window can be opened, because there is no display"));
}

int main(int argc, char** argv)
{
    const Options options = Options::ofCommandLine(argc, argv, Program::Application);
    const QtMessageHandler usual = qInstallMessageHandler(followWindowSystem);
    QGuiApplication application(argc, argv);
    qInstallMessageHandler(usual);
    application.setApplicationName(u"Rillex"_s);

    try {
        Storage::setCurrent(options.places());
        const Device device = options.appliedTo(Device::ofThisMachine());
        Device::setCurrent(device);
        Window window(device.screen);

        Ref<RunningInstance> instance;
        if (options.page.isEmpty()) { // the gallery stores nothing
            const Invocation invocation { QStringList(argv + 1, argv + argc), QDir::currentPath() };
            instance = RunningInstance::claim(Storage::current().application, invocation, { &window.stage(), [&window](const Invocation& later) {
                invocations::add(later);
                window.raise();
                window.requestActivate();
            } });
            if (!instance) {
                std::puts("Rillex is running already, and comes to the front.");
                return 0;
            }
            invocations::add(invocation);
        }

        start(window.stage(), options);
        if (options.screen || !options.page.isEmpty())
            window.show();
        else
            window.showMaximized();
        return application.exec();
    } catch (const Error& error) {
        return fail(error.what());
    }
}
