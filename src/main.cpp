/*
 * Runs the program as a single instance. The first start claims the application's storage, opens
 * the window and enters the event loop; a later one passes on its invocation and ends, and the
 * first brings its window forward.
 */
#include "runtime/host/invocations.h"
#include "runtime/host/window.h"
#include "runtime/host/windowed_program.h"
#include "start.h"

#include <QDir>
#include <QGuiApplication>

#include <cstdio>

using namespace rillex;

static int run(const Options& options, const QStringList& arguments)
{
    Window window(Device::current().screen);
    // The folder goes along because arguments may name files relative to it, and another process
    // may have to read them.
    const Invocation invocation { arguments, QDir::currentPath() };
    const Callback<const Invocation&> startedAgain(&window.stage(), [&window](const Invocation& later) {
        invocations::add(later);
        if (!window.isActive() && QGuiApplication::platformName().startsWith(u"wayland"))
            window.setVisible(false); // GNOME lets only a new window come to the front
        window.setVisible(true); // it may be closed, and the program about to end
        window.comeToFront();
    });
    const Ref<RunningInstance> instance = RunningInstance::claim(Storage::current().application, invocation, startedAgain);
    if (!instance) {
        std::puts("Rillex is running already, and comes to the front.");
        return 0;
    }
    invocations::add(invocation);

    start(window.stage(), options);
    if (options.screen) {
        window.keepSize();
        window.show();
    } else {
        window.showMaximized();
    }
    return QGuiApplication::exec();
}

int main(int argc, char** argv)
{
    // Copied before runWindowed() gets argc and argv, since QGuiApplication removes the options
    // that it knows from them.
    const QStringList arguments(argv + 1, argv + argc);
    return runWindowed(argc, argv, Program::Application, u"Rillex"_s, [&](const Options& options) { return run(options, arguments); });
}
