#pragma once

#include "runtime/display/sprite.h"

namespace rillex {

// A sprite whose children can fade as one picture. Elsewhere each fades by itself, and shines through where they overlap.
class FadeGroup : public Sprite {
public:
    bool fadesAsOne() const { return _fadesAsOne; }
    void setFadesAsOne(bool asOne)
    {
        if (asOne == _fadesAsOne)
            return;
        contentWillChange();
        _fadesAsOne = asOne;
    }

private:
    bool _fadesAsOne = false;
};

} // namespace rillex
