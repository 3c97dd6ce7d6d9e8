#pragma once

#include <QRectF>

namespace rillex::presentation {

class Slide;
struct LayoutVO;

// What the texts of a slide and the bands of its master take of it.

// What they leave of a place. It gives way to the side where it keeps most.
QRectF freeRoom(const Slide& slide, const QRectF& place);

// Some layouts lay the texts over the graphic. Where that fills the slide, a picture stays under them, and a design that the layout is
// made for; what has to be read gives way.
bool liesUnderTexts(const Slide& slide, const LayoutVO& item);
bool fillsSlide(const LayoutVO& item);
// Texts in the middle would leave a graphic that gives way a strip above or below them. They begin at the top instead.
bool makeRoomAtTop(const Slide& slide);

double footerReach(const Slide& slide); // of the footer's texts, from the slide's lower edge; 0 without a footer
std::pair<double, double> logoMargins(const Slide& slide); // what the logo takes at the left and at the right edge, one of them 0

} // namespace rillex::presentation
