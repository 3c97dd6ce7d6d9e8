#include "charts/types/percentage/percentage_pie_chart.h"

#include "charts/animation/poses.h"
#include "charts/model/chart_asset_manager.h"
#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

namespace {

constexpr int INT_LINE_THICKNESS = 2;
constexpr double hiddenGroundScale = 0.75;

} // namespace

void PercentageSeries::updateData()
{
    SliceSeries::updateData();
    showPartsOfWhole();
    _numTotalSeriesValue = 100;
}

void PercentageSeries::placeItems()
{
    calculateLayoutData();
    for (const Ref<BaseSeriesItem>& item : QList(arrItems))
        placeSlice(*item, intStartAngle, intStartAngle + item->numValue() / 100 * intMaxAngle);
}

// --- The pie

void PiePercentageSeriesItemTavro::createChildren()
{
    Slice::createChildren();
    spBackShape = addChildAt(make<Sprite>(), 0);
}

void PiePercentageSeriesItemTavro::drawChartItem()
{
    Slice::drawChartItem();
    spBackShape->move(centerPoint().x(), centerPoint().y());
    spBackShape->graphics().redraw([this](Graphics& graphics) {
        if (BaseSeriesItem::isValidValue() && _voThemes)
            drawGround(graphics);
    });
}

void PiePercentageSeriesItemTavro::drawGround(Graphics& graphics) const
{
    drawDashes(graphics, intRadius);
}

void PiePercentageSeriesItemTavro::drawDashes(Graphics& graphics, int radius) const
{
    graphics.setLine(INT_LINE_THICKNESS, _voThemes->fontColorLegends, 0.5);
    graphics.addPath(dashedCircle({}, radius - INT_LINE_THICKNESS));
}

Moves PiePercentageSeriesItemTavro::moves(const Pace& pace)
{
    return groundThenSweep(numMaxTweenDuration() * pace.seconds, pace.ease, pace.ease);
}

Moves PiePercentageSeriesItemTavro::groundThenSweep(double groundSeconds, const Ease& groundEase, const Ease& sweepEase)
{
    const double seconds = 2 * numMaxTweenDuration();
    const Pose sweep = [this, end = _numEndAngle](double part) { setEndAngle(std::lerp(_numStartAngle, end, part)); };
    return {
        { arriving(spBackShape, centerPoint(), hiddenGroundScale), groundSeconds, 0, groundEase },
        { sweep, seconds, groundSeconds, sweepEase },
        { countingLegendIfAsked(*this), seconds, groundSeconds, sweepEase },
    };
}

// --- The doughnut

QPainterPath DoughnutPercentageSeriesItemTavro::outline() const
{
    return ringOutline(centerPoint(), innerRadius(), intRadius, _numStartAngle, _numEndAngle);
}

void DoughnutPercentageSeriesItemTavro::drawGround(Graphics& graphics) const
{
    drawDashes(graphics, intRadius);
    drawDashes(graphics, innerRadius() + 2 * INT_LINE_THICKNESS);
}

// --- The patterned pie

void PiePercentagePatternSeriesItemTavro::createChildren()
{
    PiePercentageSeriesItemTavro::createChildren();
    spShapeBackground = addChildAt(make<Sprite>(), childIndex(spChartItem) + 1);
}

ShapeLook PiePercentagePatternSeriesItemTavro::look() const
{
    return { .color = _voThemes ? _voThemes->voHighlight.highlightItemColor : 0, .alpha = 0.3 };
}

void PiePercentagePatternSeriesItemTavro::drawGround(Graphics& graphics) const
{
    graphics.beginFill(_color);
    graphics.drawCircle(0, 0, intRadius);
    graphics.endFill();
}

void PiePercentagePatternSeriesItemTavro::drawChartItem()
{
    PiePercentageSeriesItemTavro::drawChartItem();
    const QImage stripes = ChartAssetManager::instance().imageStorage.value(u"highlightStripesPattern"_s);
    const double alpha = spShapeBackground->alpha();
    spShapeBackground->setColorTransform(ColorTransform::solid(look().color));
    spShapeBackground->setAlpha(alpha);
    spShapeBackground->graphics().redraw([&](Graphics& graphics) {
        if (stripes.isNull() || !isValidValue())
            return;
        graphics.beginFill(ImagePaint { .image = stripes, .smooth = true });
        drawGraphic(graphics);
        graphics.endFill();
    });
}

Moves PiePercentagePatternSeriesItemTavro::moves(const Pace& pace)
{
    const double unit = numMaxTweenDuration();
    return groundThenSweep(unit / 2, ease::quadOut, pace.ease) << Move { fading(spShapeBackground), unit, unit / 2, pace.ease };
}

} // namespace rillex::charts
