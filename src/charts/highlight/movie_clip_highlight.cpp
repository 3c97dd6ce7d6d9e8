/*
 * Recolours the parts of the current row's items and emphasises their texts. With a linked slide,
 * show() grows the row instead and hide() calls the inherited counterpart. The static form treats
 * the rows of all steps at once, with a time of 0.
 */
#include "charts/highlight/movie_clip_highlight.h"

#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

void MovieClipHighlight::show()
{
    if (linksSlide())
        growCurrentRow();
    else
        emphasiseRow(currentRow(), Emphasis::On, Emphasis::On, emphasisDuration());
}

void MovieClipHighlight::hide()
{
    // In highlight view mode the texts go back but the clips keep their colour, so earlier steps
    // stay marked.
    if (linksSlide())
        slideHighlightItemHideAniamtion();
    else
        emphasiseRow(currentRow(), Emphasis::Off, _highlightViewMode ? Emphasis::On : Emphasis::Off, emphasisDuration());
}

void MovieClipHighlight::showStatic()
{
    for (int step = 0; step < sequenceLength(); ++step)
        emphasiseRow(rowOfStep(step), Emphasis::On, Emphasis::On, 0);
}

void MovieClipHighlight::emphasiseRow(int row, Emphasis texts, Emphasis clips, double seconds)
{
    for (BaseSeriesItem* item : itemsOf(row)) {
        emphasiseTexts(*item, texts, seconds);
        for (DisplayObject* part : item->highlightElement())
            tint(part, clips, ColorTransform::solid(_voData->voThemes.voHighlight.highlightItemColor), seconds);
    }
}

} // namespace rillex::charts
