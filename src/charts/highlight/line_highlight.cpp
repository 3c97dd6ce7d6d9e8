/*
 * Raises the point of the highlighted row and returns it afterwards; in the static view it stays
 * raised unless a slide is linked.
 */
#include "charts/highlight/line_highlight.h"

namespace rillex::charts {

void LineHighlight::show()
{
    raisePoint(currentRow(), 0.3 * _duration, 0.05 * _duration);
}

void LineHighlight::hide()
{
    if (linksSlide() || !_highlightViewMode)
        returnPoint(currentRow(), 0.3 * _duration, 0.5 * _duration);
}

void LineHighlight::showStatic()
{
    for (int step = 0; step < sequenceLength(); ++step)
        raisePoint(rowOfStep(step), 0, 0);
}

} // namespace rillex::charts
