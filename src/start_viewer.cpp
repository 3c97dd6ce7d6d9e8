#include "start_viewer.h"

#include "gallery/gallery.h"
#include "runtime/asset/resource_set.h"
#include "runtime/display/stage.h"
#include "runtime/host/options.h"
#include "runtime/host/updater.h"
#include "runtime/object/log.h"
#include "viewer/suite/suite_session.h"

#include <QCoreApplication>

namespace rillex {

using viewer::Viewer;

// The suite's controller starts first, since it knows whose document it is.
static Ref<viewer::SuiteSession> openAndWait(const QString& path)
{
    const auto session = make<viewer::SuiteSession>();
    std::optional<QString> fault;
    session->opened = [&fault](const QString& answer) { fault = answer; };
    session->start({ session.get(), [opener = session.get(), path] { opener->openPath(path); } });
    while (!fault && !updater::hasInstalled())
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    session->opened = {};
    if (!fault || !fault->isEmpty())
        throw Error(fault.value_or(u"A newer version takes over"_s));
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
    Viewer* viewer = Viewer::open(stage, session, { options.edit && session->mayEdit() ? Viewer::Use::Edit : Viewer::Use::Present, audience });
    session->controller().setAlertStage(viewer);
    return viewer;
}

} // namespace rillex
