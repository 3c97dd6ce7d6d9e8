#include "start.h"

#include "app/base_application.h"
#include "app/device_service.h"
#include "app/vx_mobile_preloader.h"
#include "runtime/display/stage.h"
#include "runtime/host/options.h"

namespace rillex {

void start(Stage& stage, const Options& options)
{
    options.overrideSettings();
    app::deviceServiceAddress(); // says at once when it is missing
    launch(stage, make<app::VXMobilePreloader>(), [&stage] { return make<app::Rillex>(stage.size()); });
}

} // namespace rillex
