/*
 * Cuts a picture along the sector of a value and animates the cut. The first item lays two clips
 * over each other, the piece and the rest, and cutAt() redraws their masks so that they share one
 * edge while the pictures stay whole. pullOut() then moves the piece, and its mask has to follow
 * by the same distance. The second item has a single clip, whose mask sweeps open. In both,
 * drawing sets the state at rest and the moves end in it.
 */
#include "charts/types/percentage/object_sector_chart.h"

#include "charts/animation/poses.h"
#include "charts/types/shapes/painting.h"
#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr int pieceInset = 20, restInset = 50; // of the pictures' widths
constexpr int pulledOut = 20, loosened = 5;

} // namespace

// --- The piece and the rest

void RealObjectPercentagePieSeriesItemTavro::createChildren()
{
    ObjectItem::createChildren();
    spBackShape = addChildAt(make<Sprite>(), childIndex(spHighlightGraphics) + 1);
}

QPointF RealObjectPercentagePieSeriesItemTavro::movePoints(double distance) const
{
    // The centre is the origin, so this is an offset and not a place; it points along the middle
    // of the sector, at 45 degrees for one from 0 to 90.
    return pointOnCircle({}, distance * appScaleFactor, (_numStartAngle + _numEndAngle) / 2);
}

void RealObjectPercentagePieSeriesItemTavro::drawChartItem()
{
    if (_numValue > 0 && isValidCircleValue())
        addMcChartItem();
    if (!mcChartItem)
        return;
    mcChartItem->setScale(scaleForWidth(*mcChartItem, 2 * intRadius - pieceInset));
    mcChartItem->setMask(spChartItem);
    pullOut(*mcChartItem, pulledOut);
    pullOut(*spChartItem, pulledOut);
    addMcObject();
    if (mcObj)
        placeArtwork(*mcObj, centerPoint(), scaleForWidth(*mcObj, 2 * intRadius - restInset));
    // Comes last, because the mask of the rest is drawn only if mcObj exists by then.
    cutAt(_numEndAngle);
}

void RealObjectPercentagePieSeriesItemTavro::addMcObject()
{
    if (mcObj || !(mcObj = chartClipNamed(_voData, _assetName)))
        return;
    addChildAt(mcObj, 0)->setMask(spBackShape);
    // If only the coloured child is asked for and the clip has none, nothing is tinted.
    DisplayObject* tinted = _assetColorApply == STR_COLOR_OBJ ? mcObj->childNamed(STR_COLOR_OBJ) : nullptr;
    if (tinted || _assetColorApply == STR_ALL)
        (tinted ? tinted : mcObj.get())->setColorTransform(ColorTransform::solid(_color));
}

void RealObjectPercentagePieSeriesItemTavro::cutAt(double angle)
{
    const int radius = intRadius - rimInset;
    // Whole degrees, and at most one turn: from a start of 270, an angle of 400.7 cuts at 400, and
    // the rest runs from there to 630.
    const double cut = std::clamp(std::trunc(angle), _numStartAngle, _numStartAngle + 360);
    showShape(*spChartItem, sectorOutline(centerPoint(), radius, _numStartAngle, cut));
    // Until a whole degree is cut the rest has an empty mask, which keeps the object out of sight
    // at the start of the entrance.
    showShape(*spBackShape, mcObj && cut > _numStartAngle ? sectorOutline(centerPoint(), radius, cut, _numStartAngle + 360) : QPainterPath());
}

void RealObjectPercentagePieSeriesItemTavro::pullOut(DisplayObject& part, double distance) const
{
    // The outline is already drawn about the centre, so the mask moves by the offset alone, while
    // the clip needs the centre added: around (100, 100), an offset of (14, 14) puts the clip at
    // (114, 114) and the mask at (14, 14).
    const QPointF place = movePoints(distance) + (&part == spChartItem.get() ? QPointF() : centerPoint());
    part.move(place.x(), place.y());
}

// The object appears with one degree cut; the piece comes loose, opens to its value, and moves out.
Moves RealObjectPercentagePieSeriesItemTavro::moves(const Pace& pace)
{
    if (!mcChartItem)
        return { { countingLegend(*this) } };
    // The poses run after this function has returned, so they hold copies of their limits.
    const auto cutting = [this](double from, double to) -> Pose { return [=, this](double part) { cutAt(std::lerp(from, to, part)); }; };
    const auto pulling = [this](DisplayObject* moved, double from, double to) -> Pose {
        return [=, this](double part) { pullOut(*moved, std::lerp(from, to, part)); };
    };
    const Ease elastic = ease::named(u"Elastic.easeOut"_s);
    const double d = pace.seconds, firstCut = _numStartAngle + 1;
    // A sector of one degree or less has nothing to open, and its piece goes straight from 0 to
    // its full distance.
    const bool opens = _numEndAngle > firstCut;

    // With a pace of 1 second the first cut ends at 0.1, the piece is loose at 1.1 and open at
    // 2.1, and the clip is out at 3.1.
    double time = 0.1 * d;
    Moves all { { countingLegend(*this), time, 0, pace.ease }, { cutting(_numStartAngle, firstCut), time, 0, pace.ease } };
    if (opens) {
        all += { { pulling(mcChartItem, 0, loosened), d, time, elastic }, { pulling(spChartItem, 0, loosened), d, time, elastic },
            { cutting(firstCut, _numEndAngle), d, time + d, pace.ease } };
        time += 2 * d;
    }
    // The last pull starts where the loosening ended, or the piece would jump back.
    const int from = opens ? loosened : 0;
    return all
        + Moves { { pulling(mcChartItem, from, pulledOut), d, time, elastic },
              { pulling(spChartItem, from, pulledOut), numMaxTweenDuration(), time, elastic } };
}

// --- The sector alone

void RealObjectSinglePieSeriesItemTavro::drawChartItem()
{
    if (isValidCircleValue())
        addMcChartItem();
    // Without a clip the sector runs from the start angle to itself, so no coloured shape is left
    // standing.
    drawSector(mcChartItem ? _numEndAngle : _numStartAngle);
    if (!mcChartItem)
        return;
    placeArtwork(*mcChartItem, centerPoint(), scaleForWidth(*mcChartItem, intRadius));
    mcChartItem->setMask(spChartItem);
}

void RealObjectSinglePieSeriesItemTavro::drawSector(double endAngle)
{
    showShape(*spChartItem, sectorOutline(centerPoint(), intRadius, _numStartAngle, endAngle), { _color });
}

Moves RealObjectSinglePieSeriesItemTavro::moves(const Pace&)
{
    // Each step redraws the mask, and the last one gives the outline that drawChartItem() leaves.
    // The pace is not used: the sweep takes twice numMaxTweenDuration().
    const Pose sweep = [this](double part) { drawSector(std::lerp(_numStartAngle, _numEndAngle, part)); };
    return { slidingLegend(*this, 0.25), { sweep, 2 * numMaxTweenDuration(), 0, ease::named(u"Strong.easeOut"_s) } };
}

} // namespace rillex::charts
