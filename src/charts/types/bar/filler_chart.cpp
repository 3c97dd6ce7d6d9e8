/*
 * Draws the tracks behind filler columns and bars, each as long as the given part of the item, and
 * the stripes that highlight their values. A column's track grows from the lower edge and a bar's
 * from the left.
 */
#include "charts/types/bar/filler_chart.h"

namespace rillex::charts {

Sprite* FillerVerticalSeriesItemTavro::chartHighlightGraphics(const QImage& pattern)
{
    return drawStripes(shapeOutline(), pattern, Stripes::AlsoOnOutline);
}

void FillerVerticalSeriesItemTavro::drawTrack(Graphics& graphics, double part) const
{
    // A part of 0.25 at a height of 200 starts at 150 and reaches down to 200.
    const double top = toInteger(height() * (1 - part));
    if (blnOuterLine)
        graphics.setLine({ .width = 3, .paint = SolidPaint { trackColor() }, .pixelSnapping = true });
    // As an outline the fill is fully transparent, so only the line shows.
    graphics.beginFill(trackColor(), blnOuterLine ? 0 : trackAlpha);
    graphics.drawRect(0, top, width(), height() - top);
    graphics.endFill();
}

void FillerVerticalSeriesItemTavro::drawChartItem()
{
    drawSolidShape();
}

Sprite* FillerHorizontalSeriesItemTavro::chartHighlightGraphics(const QImage& pattern)
{
    return drawStripes(shapeOutline(), pattern, Stripes::AlsoOnOutline);
}

void FillerHorizontalSeriesItemTavro::drawTrack(Graphics& graphics, double part) const
{
    graphics.beginFill(trackColor(), trackAlpha);
    graphics.drawRect(0, 0, toInteger(width() * part), height());
    graphics.endFill();
}

} // namespace rillex::charts
