/*
 * Mirrors the left-to-right bars inside the drawing area, so that they grow from its right edge.
 * The item leaves the layout to its base class and corrects the results: the tip keeps its x from
 * the left, so a smaller position means a longer bar. The series adapts the rows reserved for
 * value and placeholder.
 */
#include "charts/families/bar/base_bar_inverse_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

// --- Item

int BaseBarInverseSeriesItemTavro::intDrawWidth() const
{
    return std::max(0, toInteger(std::min(intSeriesItemPosition - rectViewDimensions.x(), rectViewDimensions.width())));
}

void BaseBarInverseSeriesItemTavro::updateDrawArea()
{
    BaseBarSeriesItemTavro::updateDrawArea();
    _numAnimationPosition = rectViewDimensions.width() - intSeriesItemPosition;
}

void BaseBarInverseSeriesItemTavro::updateVOLayoutFrameData()
{
    BaseBarSeriesItemTavro::updateVOLayoutFrameData();
    voLayoutFrameData.inverse = true;
}

QRectF BaseBarInverseSeriesItemTavro::shapeArea() const
{
    const QRectF& area = rectViewDimensions;
    // A tip past the right edge gives an empty bar, not a negative width.
    return { area.x() + intSeriesItemPosition, area.y(), std::max(0.0, area.width() - intSeriesItemPosition), area.height() };
}

double BaseBarInverseSeriesItemTavro::travelOf(const DisplayObject& element) const
{
    return rectViewDimensions.width() - (element.x() + element.width());
}

std::array<QRectF, 2> BaseBarInverseSeriesItemTavro::piecesAroundBreak(int gap) const
{
    auto pieces = BaseBarSeriesItemTavro::piecesAroundBreak(gap);
    // A piece from 30 to 50 in an area 200 wide lands at 150 to 170, with its size kept.
    for (QRectF& piece : pieces)
        piece.moveLeft(rectViewDimensions.width() - piece.right());
    return pieces;
}

// --- Series

bool BaseBarInverseSeriesTavro::hasValueRow() const
{
    const QString& position = layout().strValueVPosition;
    // At the top a value gets a row only while valueItemBaseVPos is unset.
    return position == positionBottom || (position == positionTop && !layout().valueItemBaseVPos);
}

// Frames play no part here.
void BaseBarInverseSeriesTavro::sizePlaceholder()
{
    const QString& position = layout().strPlaceHolderVPosition;
    intPlaceholderW = intPlaceholderH = position == positionTop || position == positionBottom ? reserveRow(position) : intPlaceHolderSize();
    if (!layout().graphicPlaceholderInset)
        reserveBeside(layout().strPlaceHolderHPosition, intPlaceholderW);
}

} // namespace rillex::charts
