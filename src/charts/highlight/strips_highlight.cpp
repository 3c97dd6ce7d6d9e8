/*
 * Stripes the current row, or grows it when a slide is linked, and in highlight view mode leaves
 * the stripes standing.
 */
#include "charts/highlight/strips_highlight.h"

namespace rillex::charts {

void StripsHighlight::show()
{
    if (linksSlide())
        growCurrentRow();
    else
        stripeRow(currentRow(), Emphasis::On, emphasisDuration());
}

void StripsHighlight::hide()
{
    if (linksSlide())
        slideHighlightItemHideAniamtion();
    else if (!_highlightViewMode)
        stripeRow(currentRow(), Emphasis::Off, emphasisDuration());
}

} // namespace rillex::charts
