#include "start.h"

#include "gallery/gallery.h"
#include "runtime/host/options.h"

namespace rillex {

void start(Stage& stage, const Options& options)
{
    // The application has no screens yet: the gallery's first page stands for them.
    gallery::show(stage, options.page.isEmpty() ? gallery::pages().first().name : options.page);
}

} // namespace rillex
