#include "commands.h"
#include "runtime/host/heap.h"

#include "runtime/host/invocations.h"
#include "runtime/host/options.h"
#include "runtime/object/error.h"
#include "runtime/object/json.h"
#include "start.h"
#include "start_viewer.h"

#include <QGuiApplication>
#include <QTemporaryDir>

#include <cstdio>
#include <iostream>

using namespace rillex;

// Reads one command a line and answers each with one line of JSON, until "quit" or the end of the input.
int main(int argc, char** argv)
{
    Options options = Options::ofCommandLine(argc, argv, Program::Drive);
    qputenv("QT_QPA_PLATFORM", "offscreen");
    tuneHeap();
    QGuiApplication application(argc, argv);

    const QTemporaryDir scratch; // each run begins afresh unless it is told where to go on
    if (options.storage.isEmpty())
        options.storage = scratch.path();
    Storage::setCurrent(options.places());

    const Device device = options.appliedTo({});
    HeadlessStage headless({ .size = device.screen, .device = device, .now = options.now, .seed = options.seed });
    Session session { headless };
    try {
        if (options.document.isEmpty() && options.page.isEmpty()) {
            invocations::add({});
            start(headless.stage(), options);
        } else if (viewer::Viewer* viewer = startViewer(headless.stage(), options, viewer::Viewer::Audience::Script)) {
            session.rehearsal = make<viewer::Rehearsal>(headless, *viewer);
        }
        if (session.rehearsal && !options.screen)
            session.rehearsal->fitStage();
    } catch (const Error& error) {
        std::fprintf(stderr, "drive: %s\n", error.what());
        return 2;
    }
    for (std::string line; std::getline(std::cin, line);) {
        QString command = QString::fromStdString(line);
        if (command.endsWith(u'\r')) // as other systems end their lines
            command.chop(1);
        std::cout << toJson(carryOut(session, command)).toStdString() << std::endl;
        if (command == u"quit")
            break;
    }
    return 0;
}
