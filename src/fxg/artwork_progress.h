#pragma once

#include "runtime/object/callback.h"

namespace rillex::fxg {

// How far the drawing of one artwork is. It says once that the artwork is drawn: as soon as as many paths have drawn their
// fill as the first group holds or, where these never come, once everything has had its turn.
class ArtworkProgress : public Object {
public:
    explicit ArtworkProgress(const Callback<>& drawn) : _drawn(drawn) {}

    // While it is built
    void beginGraphic() { _groups = _awaited = 0; }
    void beginGroup() { ++_groups; }
    bool addPath(); // whether the path counts

    void pathDrawn();
    void finish();

private:
    Callback<> _drawn;
    int _groups = 0;
    int _awaited = 0; // paths of the first group
    int _pathsDrawn = 0;
};

} // namespace rillex::fxg
