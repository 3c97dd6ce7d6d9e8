#pragma once

#include "presentation/layouts/layout_vo.h"
#include "presentation/slide/slide.h"

namespace rillex::presentation {

// Of a layout's record: pixels, or a percentage of the slide's height
inline double lengthOn(const Slide& slide, const QString& text)
{
    return text.contains(u'%') ? slide.height() * toNumber(text.section(u'%', 0, 0)) / 100 : toNumber(text) * slide.growth();
}

// What is no number counts as 0.
inline double paddingOn(const Slide& slide, const QString& padding)
{
    const double length = lengthOn(slide, padding);
    return std::isfinite(length) ? length : 0;
}

inline constexpr double paddingOfTexts = 20; // on each side, within their boxes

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
