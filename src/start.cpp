#include "start.h"

#include "app/base_application.h"
#include "app/device_service.h"
#include "app/vx_mobile_preloader.h"
#include "gallery/gallery.h"
#include "runtime/display/stage.h"
#include "runtime/host/options.h"
#include "runtime/storage/settings.h"

namespace rillex {

void start(Stage& stage, const Options& options)
{
    for (auto setting = options.settings.cbegin(); setting != options.settings.cend(); ++setting)
        overrideSetting(setting.key(), setting.value());

    if (!options.page.isEmpty()) {
        gallery::show(stage, options.page);
        return;
    }
    app::deviceServiceAddress(); // says at once when it is missing
    launch(stage, make<app::VXMobilePreloader>(), [&stage] { return make<app::Rillex>(stage.size()); });
}

} // namespace rillex
