#pragma once

#include "presentation/layouts/i_slide_layout.h"

namespace rillex::presentation {

class LayoutManager {
public:
    // A new layout for a slide. A retired name gives its successor, an unknown one "empty"; suffixes stay.
    static Ref<ISlideLayout> getLayout(const QString& name);
};

} // namespace rillex::presentation
