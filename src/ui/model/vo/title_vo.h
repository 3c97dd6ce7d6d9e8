#pragma once

#include "runtime/object/object.h"

namespace rillex::ui {

// The space beside a popup's title.
class TitleVO : public Object {
public:
    int contentPaddingLeft = 0;
    int contentPaddingRight = 0;
};

} // namespace rillex::ui
