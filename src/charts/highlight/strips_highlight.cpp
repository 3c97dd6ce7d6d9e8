#include "charts/highlight/strips_highlight.h"

namespace rillex::charts {

namespace {

constexpr double partOfStep = 0.4;

} // namespace

void StripsHighlight::show()
{
    if (linksSlide())
        growCurrentRow();
    else
        stripeRow(currentRow(), Emphasis::On, partOfStep * _duration);
}

void StripsHighlight::hide()
{
    if (linksSlide())
        slideHighlightItemHideAniamtion();
    else if (!_highlightViewMode)
        stripeRow(currentRow(), Emphasis::Off, partOfStep * _duration);
}

} // namespace rillex::charts
