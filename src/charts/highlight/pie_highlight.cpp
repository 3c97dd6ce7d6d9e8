/*
 * Pulls the current row's slice out and emphasises its texts, then undoes this when the step ends.
 * With a linked slide, show() fades the other rows instead. In highlight view mode hide() resets
 * just the texts, so slices of earlier steps stay pulled out.
 */
#include "charts/highlight/pie_highlight.h"

#include "charts/families/pie/base_pie_series_item.h"

namespace rillex::charts {

void PieHighlight::show()
{
    if (linksSlide())
        fadeAllBut({ currentRow() }, _duration);
    else
        emphasiseSlice(currentRow(), Emphasis::On, Emphasis::On, emphasisDuration());
}

void PieHighlight::hide()
{
    if (linksSlide())
        slideHighlightItemHideAniamtion();
    else
        emphasiseSlice(currentRow(), Emphasis::Off, _highlightViewMode ? Emphasis::On : Emphasis::Off, emphasisDuration());
}

void PieHighlight::showStatic()
{
    for (int step = 0; step < sequenceLength(); ++step)
        emphasiseSlice(rowOfStep(step), Emphasis::On, Emphasis::On, 0);
}

void PieHighlight::emphasiseSlice(int index, Emphasis texts, Emphasis place, double seconds)
{
    // A row whose item is no BasePieSeriesItemTavro is skipped.
    if (auto* slice = as<BasePieSeriesItemTavro>(row(index))) {
        emphasiseTexts(*slice, texts, seconds);
        shift(slice, place, slice->highlightMovePoints(), seconds);
    }
}

} // namespace rillex::charts
