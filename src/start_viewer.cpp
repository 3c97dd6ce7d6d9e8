#include "start_viewer.h"

#include "gallery/gallery.h"
#include "runtime/asset/resource_set.h"
#include "runtime/display/stage.h"
#include "runtime/host/options.h"

namespace rillex {

using viewer::Viewer;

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
    return Viewer::open(stage, make<viewer::PackageStore>(options.document), { options.edit ? Viewer::Use::Edit : Viewer::Use::Present, audience });
}

} // namespace rillex
