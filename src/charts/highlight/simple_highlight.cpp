/*
 * Singles out rows by fading the others. In highlight view mode the rows of earlier steps stay
 * clear as well, and hide() leaves them alone.
 */
#include "charts/highlight/simple_highlight.h"

namespace rillex::charts {

void SimpleHighlight::show()
{
    fadeAllBut(_highlightViewMode ? rowsUpTo(currentSequenceIndex()) : QList<int> { currentRow() }, _duration);
}

void SimpleHighlight::hide()
{
    if (_highlightViewMode)
        return;
    // Without a linked slide, rows stay faded between steps and regain full alpha only when the
    // run ends.
    for (int row = 0; row < rowCount(); ++row) {
        if (linksSlide())
            fadeRow(row, 1, _duration, _duration);
        else
            fadeRow(row, isRunEnding() ? 1 : fadedAlpha, _duration / 2);
    }
}

void SimpleHighlight::showStatic()
{
    fadeAllBut(rowsUpTo(sequenceLength() - 1), 0);
}

QList<int> SimpleHighlight::rowsUpTo(int step) const
{
    QList<int> rows;
    for (int earlier = 0; earlier <= step; ++earlier)
        rows.append(rowOfStep(earlier));
    return rows;
}

} // namespace rillex::charts
