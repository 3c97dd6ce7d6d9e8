#pragma once

#include "presentation/layouts/layout_vo.h"
#include "presentation/slide/slide_element.h"

namespace rillex::presentation {

// A length of a layout's record; what is no number counts as 0.
inline double pixels(const QString& length)
{
    const double number = toNumber(length);
    return std::isfinite(number) ? number : 0;
}

// A title or a subtitle as layouts reckon with it: one that the slide lacks is hidden and 0 high.
struct PlacedText {
    SlideElement* host;

    bool isVisible() const { return host && host->isVisible(); }
    double height() const { return host ? host->elementHeight() : 0; }
    double visibleHeight() const { return isVisible() ? height() : 0; }
    double top() const { return host ? host->y() : 0; }
    double bottom() const { return top() + height(); }
};

} // namespace rillex::presentation
