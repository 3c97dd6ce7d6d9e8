#include "start.h"

#include "gallery/gallery.h"
#include "runtime/host/options.h"
#include "runtime/storage/settings.h"

namespace rillex {

void start(Stage& stage, const Options& options)
{
    for (auto setting = options.settings.cbegin(); setting != options.settings.cend(); ++setting)
        overrideSetting(setting.key(), setting.value());

    // The application has no screens yet: the gallery's first page stands for them.
    gallery::show(stage, options.page.isEmpty() ? gallery::pages().first().name : options.page);
}

} // namespace rillex
