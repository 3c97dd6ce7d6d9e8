/*
 * Counts paths and reports when enough are drawn.
 */
#include "fxg/artwork_progress.h"

namespace rillex::fxg {

bool ArtworkProgress::addPath()
{
    if (_groups == 1)
        ++_awaited;
    return _groups > 0;
}

void ArtworkProgress::pathDrawn()
{
    if (++_pathsDrawn == _awaited)
        finish();
}

void ArtworkProgress::finish()
{
    // Emptied before the call, so the callback can't run twice.
    std::exchange(_drawn, nullptr)();
}

} // namespace rillex::fxg
