#include "start_viewer.h"

#include "gallery/gallery.h"
#include "runtime/asset/resource_set.h"
#include "runtime/display/stage.h"
#include "runtime/host/options.h"
#include "runtime/object/log.h"
#include "suite/requests/suite_request.h"
#include "viewer/suite/suite_session.h"

#include <QCoreApplication>
#include <QDeadlineTimer>

namespace rillex {

using viewer::Viewer;

// A document of the suite's server opens when its user is signed in, and any other at once. A server that hardly answers holds up
// neither for long: then the device's own file opens as without a server.
static Ref<viewer::SuiteSession> openAndWait(const QString& path)
{
    constexpr int patience = 10; // seconds
    const QDeadlineTimer end(patience * 1000);
    const auto session = make<viewer::SuiteSession>();
    std::optional<QString> fault;
    session->opened = [&fault](const QString& answer) { fault = answer; };
    const Callback<> open(session.get(), [opener = session.get(), path] { opener->openPath(path); });
    suite::limitSuiteRequests(patience);
    const bool isServers = session->isServersDocument(path);
    session->start(isServers ? open : Callback<>());
    if (!isServers)
        open();
    while (!fault)
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    suite::limitSuiteRequests(0);
    session->opened = {};
    if (!fault->isEmpty())
        throw Error(*fault);
    if (isServers && end.hasExpired())
        session->controller().replayOfflineSaves(); // a large one may only need more time
    return session;
}

Viewer* startViewer(Stage& stage, const Options& options, Viewer::Audience audience)
{
    options.overrideSettings();
    layOverResources(options.resources);
    if (!options.page.isEmpty()) {
        gallery::show(stage, options.page);
        return nullptr;
    }
    if (options.document.isEmpty())
        throw Error(u"There is nothing to show: --open takes a presentation, --page a page of the gallery"_s);
    const Ref<viewer::SuiteSession> session = openAndWait(options.document);
    if (options.edit && !session->mayEdit())
        log(u"This document can only be shown here"_s);
    Viewer* viewer = Viewer::open(stage, session, { options.edit ? Viewer::Use::Edit : Viewer::Use::Present, audience });
    session->controller().setAlertStage(viewer);
    return viewer;
}

} // namespace rillex
