/*
 * Draws one straight line as a filled rectangle, cut into pieces when it is dashed, and leaves out
 * the pieces that would touch a text. A new size or new texts redraw the whole line, while growth
 * only moves a clip rectangle over what is already drawn.
 */
#include "charts/parts/measurement_line.h"

#include "runtime/object/properties.h"

#include <algorithm>

namespace rillex::charts {

void MeasurementLine::setGrow(double grow)
{
    _grow = grow;
    clipToGrowth();
}

void MeasurementLine::spare(const QList<QRectF>& texts)
{
    _texts = texts;
    draw();
}

void MeasurementLine::resize()
{
    CustomSprite::resize();
    draw();
}

void MeasurementLine::draw()
{
    const double length = isVertical() ? height() : width();
    // A dash size of zero or less, or a negative gap, falls back to one solid piece. That keeps
    // the period above zero, without which the loop would not end.
    const bool isBroken = (_looks.visualType == u"dash" || _looks.visualType == u"dot") && _looks.dashLineSize > 0 && _looks.gapSize >= 0;
    const double dash = isBroken ? _looks.dashLineSize : length;
    const double period = isBroken ? dash + _looks.gapSize : length;

    Graphics& surface = graphics();
    surface.clear();
    surface.beginFill(_looks.color, _looks.colorAlpha);
    // With length 30, dash 8 and gap 4 the pieces begin at 0, 12 and 24, and the last one is cut
    // to 6.
    for (double begin = 0; begin < length; begin += period) {
        const double extent = std::min(dash, length - begin);
        const QRectF piece = isVertical() ? QRectF(0, begin, width(), extent) : QRectF(begin, 0, extent, height());
        if (std::ranges::none_of(_texts, [&piece](const QRectF& text) { return text.intersects(piece); }))
            surface.drawRect(piece.x(), piece.y(), piece.width(), piece.height());
    }
    surface.endFill();
    clipToGrowth();
}

void MeasurementLine::clipToGrowth()
{
    if (_grow >= 1)
        return setClipRect({});
    // Across the line the clip is generous, so that it cuts only the end.
    const double part = std::max(0.0, _grow);
    // With height 100 and a growth of 0.25 the clip of a vertical line begins at 75 and is 25
    // high.
    const QRectF shown = isVertical() ? QRectF(-1, height() * (1 - part), width() + 2, height() * part) : QRectF(0, -1, width() * part, height() + 2);
    setClipRect(shown);
}

const PropertyTable& MeasurementLine::properties() const
{
    static const PropertyTable table(CustomSprite::properties(),
        {
            accessor<&MeasurementLine::grow, &MeasurementLine::setGrow>(u"grow"_s),
        });
    return table;
}

} // namespace rillex::charts
