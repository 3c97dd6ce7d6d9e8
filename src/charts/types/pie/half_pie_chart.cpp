/*
 * Lays slices out over half a turn and finds a box beside the pie for each value. bandOf gives the
 * area they lie in, both for sliceArea and for the boxes, so the two count from the same kind of
 * corner. calculateLayoutData then hands each box to the slice of the same row.
 */
#include "charts/types/pie/half_pie_chart.h"

#include "charts/placement/spots.h"
#include "charts/types/shapes/round_outlines.h"

#include <numeric>

namespace rillex::charts {

namespace {

constexpr int highestRow = 50;
constexpr int lineHeight = 34; // of a name, with air around it

struct Member {
    qsizetype slice;
    double sweep;
    double middle;
};

QRectF bandOf(QSizeF series, double heightAboveCenter)
{
    // A series 400 high with 200 above the centre gives a band from 100 to 300. With 260 above it,
    // 60 are beyond the half: the band starts at 70 and is 260 high.
    const double beyond = std::max(0.0, heightAboveCenter - std::trunc(series.height() / 2));
    return { 0, std::trunc(series.height() / 4) - std::trunc(beyond / 2), series.width(), series.height() / 2 + beyond };
}

} // namespace

QList<IdentityData> halfPieBoxesOf(const QList<double>& values, int startAngle, int radius, QSizeF series, QSizeF chart)
{
    const double total = std::accumulate(values.cbegin(), values.cend(), 0.0);
    const QRectF band = bandOf(series, radius);
    const auto rimY = [&](double angle) { return pointOnCircle({ 0, std::trunc(band.bottom()) }, radius, std::trunc(angle)).y(); };
    QList<Member> left, right;
    double start = startAngle;
    for (qsizetype i = 0; i < values.size(); ++i) {
        const double sweep = total > 0 ? values[i] / total * 180 : 0;
        // The side follows from the middle of the slice. From 180 degrees, the values 1, 1 and 2
        // sweep 45, 45 and 90, with middles at 202.5, 247.5 and 315: two go left, one right. A
        // middle of exactly 270 goes right.
        const double middle = start + sweep / 2;
        (middle < 270 ? left : right).append({ i, sweep, middle });
        start += sweep;
    }

    // One row height serves both sides: it starts at 50 and can only fall as the rows are checked.
    int height = highestRow;
    for (const QList<Member>* side : { &right, &left }) {
        for (qsizetype row = 0; row < side->size(); ++row)
            height = std::min(height, toInteger(rimY(side->at(row).sweep) / (row + 1)));
    }

    const IdentityColumns columns(series, chart);
    QList<IdentityData> boxes(values.size());
    std::ranges::reverse(left); // from the top down, as the right side is
    for (const QList<Member>* side : { &right, &left }) {
        QList<double> tops;
        for (qsizetype row = 0; row < side->size(); ++row)
            tops.append(side->size() > intItemLimit ? columns.top + row * height : rimY(side->at(row).middle) - height);
        tops = placesInColumn(tops, std::min(height, lineHeight), rimY(0));
        for (qsizetype row = 0; row < side->size(); ++row) {
            const Member& member = side->at(row);
            // The tops count from the series' corner, the boxes from the band's, so the band's top
            // comes off here.
            const double y = tops[row] - band.top();
            boxes[member.slice] = side == &right ? columns.right(y, height) : columns.left(y, height);
        }
    }
    return boxes;
}

void HalfPieSeries::placeItems()
{
    fitValuesAcross();
    placeSlices(intSemiMaxAngle);
}

QRectF HalfPieSeries::sliceArea() const
{
    return bandOf({ width(), height() }, pntCenterChart.y()); // the radius may shrink
}

void HalfPieSeries::calculateLayoutData()
{
    const QList<IdentityData> boxes = halfPieBoxesOf(_dataValues, intStartAngle, intRadius, rectViewDimensions.size(), rectLabelDimensions.size());
    // There is one box for each value, in the order of the values whatever their side, so a slice
    // must exist for every value.
    for (int row = 0; row < boxes.size(); ++row)
        sliceAt(row)->identityData = boxes[row];
}

} // namespace rillex::charts
