/*
 * Draws the axis lines, the grid and the values written along it around a chart's plot. A drawing
 * first derives the distance and number of steps from the plot's size and the layout's line
 * counts; lines and labels then both work from these steps, so that a value stands at its line.
 * The new items are also listed in the chart's data for use elsewhere. Setting the data does not
 * draw: a resize or a new zero position does, and the plot's rectangle must be set by then.
 */
#include "charts/parts/measurement_desk.h"

#include "charts/utils/charts_util.h"
#include "charts/view/controls/text_field_sprite.h"
#include "runtime/paint/contrast.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

// Distance in pixels between the lines of a checked grid, independent of the steps of its values.
constexpr int checkedGap = 10;
constexpr int valueMargin = 4; // between a value and the plot beside it
constexpr int smallestValueFont = 10;
// Used to judge whether neighbouring labels have room, not as the size they are shown in.
constexpr int wellReadValueFont = 12;
constexpr int largestValueFont = 16;
// Labels below the plot get at least this height, even if the desk ends sooner.
constexpr int leastLabelHeight = 22;

// Absorbs floating-point error: 2.9999999 steps count as 3, and a place of 20.0000001 is not
// pushed up to 21.
constexpr double rounding = 1e-6;

// Whole steps in a room.
int stepsIn(double room, double step)
{
    // Bounds the number of items drawn. A step of zero or less gives none, as does a negative
    // room.
    constexpr int most = 2000;
    return step > 0 ? std::clamp(toInteger(room / step + rounding), 0, most) : 0;
}

// The items' lengths are cut to whole pixels. So those that grow from the left end before a fraction, and the others behind it.
double wholePixel(double place, bool growsRightward = false)
{
    // A place of 20.4 becomes 20 for an item growing rightward and 21 for the others.
    return growsRightward ? std::floor(place + rounding) : std::ceil(place - rounding);
}

// Pale, unless the ground is too strong for that.
double alphaOfValues(quint32 color, const QList<quint32>& ground)
{
    // The pale colour must keep enough contrast on each of the ground's colours; one failure makes
    // all values opaque. An empty ground counts as pale enough.
    constexpr double pale = 0.8;
    const bool canBePale
        = std::ranges::all_of(ground, [color](quint32 behind) { return contrastOf(seenThrough(color, pale, behind), behind) >= contrastForTexts; });
    return canBePale ? pale : 1;
}

} // namespace

void MeasurementDesk::setVoData(VOChartData* data)
{
    _data = data;
    // The layout and the sign flag are read here once, so later changes to the data show after
    // another call. Null data or styles give a default layout.
    _layout = data && data->voStyles ? data->voStyles->voLayout : VOChartLayout();
    _hasNegativeValue = data && data->hasNegativeValue;
}

void MeasurementDesk::setAxisLinePos(QPointF onStage)
{
    // Kept in the desk's own coordinates and reused by later drawings until it is set again.
    _zero = fromStage(onStage);
    draw();
}

void MeasurementDesk::resize()
{
    CustomSprite::resize();
    draw();
}

void MeasurementDesk::draw()
{
    // Without data, a valid size or a plot, the former drawing and its lists stay as they are.
    if (!_data || !isValidSize() || gridPlot.isEmpty())
        return;
    // Items and lists are emptied together, before the axis check, so that a chart without axes
    // keeps no entries of removed lines.
    removeAllItems();
    for (auto* list : { &_data->arrAxisLine, &_data->arrVGridLine, &_data->arrHGridLine, &_data->arrVGridValue, &_data->arrHGridValue })
        list->clear();
    if (!_data->voProperties.hasAxisLines)
        return;

    // Steps are counted in the direction of the values, and in the other one just for a grid that
    // runs both ways. Empty steps make the drawing loops below do nothing.
    const Steps vertical = isLying() || countsBothWays() ? verticalSteps() : Steps();
    const Steps horizontal = isUpright() || countsBothWays() ? horizontalSteps() : Steps();
    if (_layout.showAxisLine())
        drawAxisLines();
    if (_layout.showGridLine()) {
        drawVerticalLines(vertical.lines);
        drawHorizontalLines(horizontal.lines);
    }
    // Labels follow the direction of the values alone, even if the grid has lines both ways.
    if (_layout.showGridValue() && isLying())
        _data->arrVGridValue = addLabels(labelsBelow(vertical), positionCenter, 1);
    if (_layout.showGridValue() && isUpright())
        _data->arrHGridValue = addLabels(labelsBeside(horizontal), positionRight, 2);
}

// --- Steps

// Dashes and dots run in the direction of the values only.
bool MeasurementDesk::countsBothWays() const
{
    return (isChecked() || _layout.gridType == both) && _layout.gridVisualType.isEmpty();
}

MeasurementDesk::Steps MeasurementDesk::verticalSteps() const
{
    const double base = _zero ? _zero->x() : isUpright() ? 0 : gridPlot.x();
    const double room = gridPlot.width() - base;
    // A plot 410 wide with a base gap of 10 and 4 lines has steps of 100. No lines, or steps under
    // one pixel, mean no grid.
    const double step = _layout.gridVLineCount > 0 ? (gridPlot.width() - vBaseGap) / _layout.gridVLineCount : 0;
    if (step < 1)
        return {};
    const double before = base - gridPlot.x() - 1;
    const Count values { step, stepsIn(room - vBaseGap, step), stepsIn(before, step) };
    // A checked grid has its own dense lines, while the labels keep the steps of the values.
    return { isChecked() ? Count { checkedGap, stepsIn(room + checkedGap, checkedGap), 0 } : values, values };
}

MeasurementDesk::Steps MeasurementDesk::horizontalSteps() const
{
    // For a plot 310 high from 0, with a base gap of 10 and 3 lines, the step is 100. A zero line
    // at 210 has 201 pixels above it after gap and slack, so 2 steps, and 101 below it, so 1.
    const double base = _zero && isUpright() ? _zero->y() : gridPlot.bottom();
    const double above = base - gridPlot.y();
    const double below = _zero ? gridPlot.height() - base : 0;
    const double step = _layout.gridHLineCount > 0 ? (gridPlot.height() - hBaseGap) / _layout.gridHLineCount : 0;
    if (step < 1)
        return {};
    const double slack = 1; // pixels by which the zero line may stand off its place
    const Count values { step, stepsIn(above - hBaseGap + slack, step), stepsIn(below + slack, step) };
    return { isChecked() ? Count { checkedGap, stepsIn(above + checkedGap, checkedGap), stepsIn(below, checkedGap) } : values, values };
}

double MeasurementDesk::baseY() const
{
    // With negative values, steps are measured from the zero line; otherwise from the plot's
    // bottom, raised by the base gap.
    return hasNegativeSide() ? _zero->y() : gridPlot.bottom() - hBaseGap;
}

// Upward from the base. The last one lies on the plot's top, also of a checked grid.
QList<double> MeasurementDesk::heightsOf(const Count& count, bool beginsOnBase) const
{
    QList<double> heights;
    for (int i = 0; i < count.positive; ++i) {
        // The top line takes the plot's edge itself instead of a rounded sum. From a base of 300
        // with steps of 100, three lines lie at 200, 100 and the top; beginning on the base shifts
        // the others down by one step.
        const bool isTop = i == count.positive - 1 && count.negative == 0 && !_hasNegativeValue;
        heights.append(isTop ? gridPlot.y() : wholePixel(baseY() - (beginsOnBase ? i : i + 1) * count.step));
    }
    return heights;
}

// --- Lines

void MeasurementDesk::drawAxisLines()
{
    const QRectF& plot = gridPlot;
    const MeasurementLine::Looks looks = looksOf(_layout.axisVisualType, _layout.axisThickness, _layout.axisAlpha);
    const auto addUpright = [&](double x) {
        _data->arrAxisLine.append(addLine(Qt::Vertical, QRectF(toInteger(x), toInteger(plot.y()), _layout.axisThickness, plot.height()), looks));
    };
    const auto addLying = [&](double y) {
        _data->arrAxisLine.append(addLine(Qt::Horizontal, QRectF(toInteger(plot.x()), toInteger(y), plot.width(), _layout.axisThickness), looks));
    };

    // A chart with negative values gets no closed frame: "four" then draws just the one axis that
    // its direction calls for.
    const bool hasFour = _layout.axisSide == u"four" && !_hasNegativeValue;
    const bool hasTwo = hasFour || _layout.axisSide == u"double";
    // The upright axis stands on the zero line if the values run sideways and have a negative
    // side; otherwise at the plot's edge, which is the right one in an inverse chart.
    if (hasTwo || isLying())
        addUpright(hasNegativeSide() && isLying() ? _zero->x() : isInverseChart ? plot.right() : plot.x());
    if (hasTwo || isUpright())
        addLying(hasNegativeSide() && isUpright() ? _zero->y() : plot.bottom());
    if (hasFour) {
        addLying(plot.y());
        addUpright(plot.right());
    }
}

void MeasurementDesk::drawVerticalLines(const Count& count)
{
    const MeasurementLine::Looks looks = looksOf(_layout.gridVisualType, _layout.gridThickness, _layout.gridAlpha);
    // A checked grid has its first line here, any other one step further. The last line is not
    // computed from the steps but put on the far edge, which is 0 in an inverse chart.
    const double begin = (hasNegativeSide() && isUpright() ? _zero->x() : gridPlot.x()) + vBaseGap;
    for (int i = 0; i < count.positive; ++i) {
        const bool isLast = i == count.positive - 1;
        const double x = isLast ? (isInverseChart ? 0 : gridPlot.right()) : begin + (isChecked() ? i : i + 1) * count.step;
        _data->arrVGridLine.append(
            addLine(Qt::Vertical, QRectF(wholePixel(x, !isInverseChart), gridPlot.y(), _layout.gridThickness, gridPlot.height()), looks));
    }
}

void MeasurementDesk::drawHorizontalLines(const Count& count)
{
    const MeasurementLine::Looks looks = looksOf(_layout.gridVisualType, _layout.gridThickness, _layout.gridAlpha);
    // Lines run upward from the base first, then downward from the zero line. In a grid that is
    // not checked, labelsBeside keeps the same order.
    QList<double> heights = heightsOf(count, isChecked());
    for (int i = 0; i < count.negative; ++i)
        heights.append(wholePixel(_zero->y() + (i + 1) * count.step));
    for (const double y : std::as_const(heights))
        _data->arrHGridLine.append(addLine(Qt::Horizontal, QRectF(gridPlot.x(), std::ceil(y), gridPlot.width(), _layout.gridThickness), looks));
}

MeasurementLine::Looks MeasurementDesk::looksOf(const QString& visualType, int thickness, double alpha) const
{
    const bool isDashed = visualType == u"dash";
    // A dashed line of thickness 2 has dashes of 8 and gaps of 4, other kinds 2 and 2. In a
    // checked grid the gap is checkedGap for all of them.
    const int gap = isChecked() ? checkedGap : isDashed ? 2 * thickness : thickness;
    return { _data->voThemes.gridColor, alpha, visualType, isDashed ? 4 * thickness : thickness, gap };
}

DisplayObject* MeasurementDesk::addLine(Qt::Orientation orientation, const QRectF& place, const MeasurementLine::Looks& looks)
{
    MeasurementLine* line = addInitiated(make<MeasurementLine>(orientation, looks));
    line->place(place);
    return line;
}

// --- Values

QList<MeasurementDesk::Label> MeasurementDesk::labelsBelow(const Steps& steps) const
{
    const Count& count = steps.values;
    const GridScale scale(*_data, Qt::Horizontal, _layout.gridVLineCount, maxLimitValue);
    if (scale.isEmpty())
        return {};
    const QSize box(toInteger(count.step), std::max(toInteger(height() - gridPlot.bottom()), leastLabelHeight)); // below a low chart there is room
    // Where a step is narrower than the longest value with its margins, every second label is left
    // out and the remaining boxes become two steps wide.
    const int every = box.width() < widthOfLongest(scale, count.positive) + 2 * int5 ? 2 : 1; // what is left can be read
    QList<Label> labels;
    for (int i = 0; i < count.positive; ++i) {
        const bool isLast = i == count.positive - 1;
        const double x = wholePixel(
            isLast ? gridPlot.right() - (isInverseChart ? count.step : 0) : vBaseGap + (isInverseChart ? i : i + 1) * count.step, !isInverseChart);
        // An inverse chart counts from right to left: of 4 steps the leftmost is number 4 and the
        // last one number 1.
        const int step = isInverseChart ? count.positive - i : i + 1;
        // Counted back from the greatest step, so that one keeps its label: of 5 steps 5, 3 and 1
        // remain, of 4 steps 4 and 2.
        if ((count.positive - step) % every == 0)
            labels.append(
                { scale.textAt(step), { QPointF(x - every * box.width() / 2.0, gridPlot.bottom()), QSize(every * box.width(), box.height()) } });
    }
    return labels;
}

double MeasurementDesk::widthOfLongest(const GridScale& scale, int steps) const
{
    const VOChartTheme& theme = _data->voThemes;
    // The bold style is included, as it widens the text. Step 0 is not measured because it has no
    // label below the plot.
    const TextFormat format = ChartsUtil::getTextDisplayFormat(theme.fontFamilyAxisLabels, 0, scaled(wellReadValueFont), theme.styleAxisLabels.bold);
    double longest = 0;
    for (int step = 1; step <= steps; ++step)
        longest = std::max(longest, measureText(scale.textAt(step), format).width());
    return longest;
}

QList<MeasurementDesk::Label> MeasurementDesk::labelsBeside(const Steps& steps) const
{
    const Count& count = steps.values;
    const GridScale scale(*_data, Qt::Vertical, _layout.gridHLineCount, maxLimitValue);
    if (scale.isEmpty())
        return {};
    // One is added to the steps, so the height can be divided even without any: a plot ending at
    // 320 with 3 steps gives boxes 80 high.
    const QSize box(toInteger(width() - gridPlot.width() - valueMargin), toInteger(gridPlot.bottom() / (count.positive + count.negative + 1)));
    QList<Label> labels;
    // Centres the box on the middle of its line: for a line at 100 with thickness 2, a box 80 high
    // starts at 61.
    const auto add
        = [&](int step, double y) { labels.append({ scale.textAt(step), { QPointF(0, y + (_layout.gridThickness - box.height()) / 2.0), box } }); };
    // Never begins on the base, unlike a checked grid's lines, since the first label belongs to
    // step 1.
    const QList<double> heights = heightsOf(count, false);
    for (int i = 0; i < count.positive; ++i)
        add(i + 1, heights[i]);
    // Steps below zero are numbered -1, -2 and so on, with places counted from the zero line as
    // drawHorizontalLines does.
    for (int i = 0; i < count.negative; ++i)
        add(-i - 1, wholePixel(_zero->y() + (i + 1) * count.step));
    return labels;
}

// All take the size at which the longest fits, and none the largest that names have.
QList<Weak<DisplayObject>> MeasurementDesk::addLabels(const QList<Label>& labels, const QString& align, int sizeDrop)
{
    // The search for the longest label below needs at least one.
    if (labels.isEmpty())
        return {};
    const VOChartTheme& theme = _data->voThemes;
    // Longest by number of characters. Searching backwards lets the last of equally long labels
    // win.
    const Label& longest = *std::max_element(
        labels.crbegin(), labels.crend(), [](const Label& one, const Label& other) { return one.text.size() < other.text.size(); });
    const FittedText fit = ChartsUtil::getFixedTextFontSizeToFit(longest.text, toInteger(longest.box.width()) - int5,
        toInteger(longest.box.height()) - int5, theme.fontFamilyAxisLabels, theme.styleAxisLabels, smallestValueFont, largestValueFont);

    // The cap follows the scale: 15 before scaling for labels below the plot, 14 for those beside
    // it.
    const int size = std::min(fit.size, scaled(largestValueFont - sizeDrop));
    const double alpha = alphaOfValues(theme.gridColor, _data->ground);
    QList<Weak<DisplayObject>> texts;
    for (const Label& label : labels) {
        const auto text = ChartsUtil::createSpriteTextField(label.text, size, theme.fontFamilyAxisLabels, theme.gridColor, align);
        text->setTextFormat(size, theme.gridColor, theme.fontFamilyAxisLabels, theme.styleAxisLabels);
        text->metadata();
        text->setAlpha(alpha);
        addInitiated(text)->place(label.box);
        texts.append(text);
    }
    return texts;
}

} // namespace rillex::charts
