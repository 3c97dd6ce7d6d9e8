/*
 * Draws a share of a whole as a level, an arc or a sector, with its number in the middle.
 * setThemeStyle chooses the colours, and setData takes the item and the form; both end in
 * readItem, which turns the item's text into _drawValue, lays out the number and redraws. The form
 * decides whether _drawValue is a height or an angle, so chartName has to be settled before it is
 * worked out. The intro draws parts of that same value from 0 to 1 and leaves the stored values as
 * they are.
 */
#include "diagrams/elements/percentage_micro_chart.h"

#include "diagrams/data/items.h"
#include "diagrams/data/texts.h"
#include "diagrams/model/micro_chart_constants.h"
#include "diagrams/theme/theme_colors.h"
#include "runtime/display/filter_description.h"
#include "runtime/display/shape.h"
#include "runtime/display/text_field.h"
#include "runtime/object/written_number.h"
#include "runtime/paint/contrast.h"
#include "runtime/time/tween.h"

#include <QtMath>

namespace rillex::diagrams {

static constexpr double diameter = MicroChartConstants::DEFAULT_MICRO_CHART_WIDTH;
static constexpr double radius = diameter / 2;
static constexpr double strokeSize = 10;
static constexpr double outlineSize = 3;
static constexpr double fullLevel = diameter - 2 * strokeSize;
static constexpr double fullTurn = 360;
static constexpr double numberSize = 36;
static constexpr double smallestSize = 12;
static const QString intro = u"intro"_s;

// What of the inner circle lies below the level, which has a rim of its own above it.
static QPainterPath levelOf(double height)
{
    const double inner = radius - strokeSize + 1; // it reaches under the ring, or a seam would show
    const double top = diameter - strokeSize - height - strokeSize / 2;
    // The height at which the level cuts the circle becomes an angle. A height of 65 gives a top
    // of 70 and asin(5 / 66), about 4 degrees. At 0 the top is 135 and a low segment remains; at
    // 130 the clamp holds 70 / 66 to 1, where asin would give no number.
    const double angle = qRadiansToDegrees(std::asin(std::clamp((radius - top) / inner, -1.0, 1.0)));
    const QRectF circle(radius - inner, radius - inner, 2 * inner, 2 * inner);
    QPainterPath level;
    level.arcMoveTo(circle, angle);
    level.arcTo(circle, angle, -180 - 2 * angle);
    return level;
}

// From the top, clockwise.
static QPainterPath arcOf(double degrees)
{
    constexpr double least = 0.01; // the cap of a line shows even at 0
    QPainterPath arc({ radius, 0 });
    // Qt counts angles from three o'clock and counterclockwise, so 90 is the top and a negative
    // sweep runs clockwise. Only whole degrees are drawn: 120.9 becomes 120.
    arc.arcTo({ 0, 0, diameter, diameter }, 90, -std::max(std::trunc(degrees), least));
    return arc;
}

// Members are initialised in the order of their declaration, so that order in the header also
// decides the order of the children. Control's own setData is called, past the one of this class,
// so the default item is stored without being read or drawn yet.
PercentageMicroChart::PercentageMicroChart() : _ground(addChild(make<Shape>())), _value(addChild(make<Shape>())), _number(addChild(make<TextField>()))
{
    Control::setData(MicroChartConstants::DEFAULT_MICRO_CHART_DATA());
    Control::setWidth(diameter);
    Control::setHeight(diameter);
    setScale(1);
    _number->setName(u"mainText"_s);
    setAcceptsDoubleClick(true);
    addEventListener(PointerEvent::DoubleClick, { this, [this](Event& event) {
                                                     event.preventDefault();
                                                     askEditor(EVENT_MICROCHART_EDIT);
                                                 } });
}

bool PercentageMicroChart::maskFill() const
{
    return chartName == u"Microchart1";
}

bool PercentageMicroChart::zeroFill() const
{
    return chartName == u"Microchart2";
}

static constexpr double faintestAlpha = 0.5;

// How opaque the faint part of a chart has to be.
static double faintestFor(quint32 color, quint32 behind, const std::function<bool(quint32 shown)>& isLegible)
{
    constexpr double strongest = 0.85;

    double alpha = faintestAlpha;
    // It climbs from 0.5 in steps of 0.05 and gives up at about 0.85, legible or not, so that the
    // faint part stays weaker than the value.
    while (alpha < strongest && !isLegible(seenThrough(color, alpha, behind)))
        alpha += 0.05;
    return alpha;
}

// The form must be known by now, since the contrasts asked for depend on it and setData doesn't
// choose the colours again.
void PercentageMicroChart::setThemeStyle(const Xml& theme, const Xml& fontStyles, int index, bool isOnHolder)
{
    constexpr double forValuesOfThinLines = 2;

    _textColorOnFaint.reset();
    const quint32 own = ThemeLists::items.color(theme, index + 1);
    const quint32 inner = ThemeLists::onHolder.color(theme, index + 1);
    const quint32 behind = isOnHolder ? own : ThemeLists::background.color(theme, 1);
    _font = fontStyles.child(u"titletext"_s).attribute(u"fontFamily"_s);
    _color = shadeThatStandsOut(isOnHolder ? inner : own, behind, zeroFill() ? forValuesOfThinLines : contrastForShapes);
    const quint32 ink = ThemeLists::body.color(theme, 1);
    const bool isBetween = contrastOf(_color, ink) > contrastOf(behind, ink); // a dark chart on a coloured ground with white texts
    _lineColor = isBetween ? ink : _color;
    if (zeroFill()) { // inside an arc the number stands on the same ground as the chart
        _textColor = contrastOf(_color, behind) >= contrastForTexts ? _color : ink;
        _lineAlpha = faintestFor(_lineColor, behind, [behind](quint32 line) { return contrastOf(line, behind) >= contrastForShapes; });
    } else { // of a low share, it stands on the faint part
        _textColor = isOnHolder ? own : inner;
        _groundAlpha = faintestFor(_color, behind, [this](quint32 ground) { return contrastOf(_textColor, ground) >= contrastForLargeTexts; });
        const quint32 faint = seenThrough(_color, _groundAlpha, behind);
        const bool isLost = contrastOf(faint, behind) < contrastForShapes;
        // An alpha of 0 tells drawGround to leave the outline out.
        _lineAlpha = isBetween ? faintestAlpha : isLost ? 1 : 0;
        const bool isLighter = contrastOf(ink, 0) > contrastOf(_textColor, 0); // dark digits are lost on a dark tone
        if (isLighter && contrastOf(ink, faint) > contrastOf(_textColor, faint))
            _textColorOnFaint = ink;
    }
    _value->setFilters(themeFilters(u"shapes"_s, _color == 0xFFFFFF));
    _number->setFilters(themeFilters(u"shapes"_s, _textColor == 0xFFFFFF));
    // This comes last, because the number's format and both shapes use the colours chosen above.
    readItem();
}

void PercentageMicroChart::setData(const Xml& item)
{
    Control::setData(item);
    // The name is taken before readItem, which needs it for the unit of the drawn value.
    chartName = attributeOr(item, PROP_NAME, chartName);
    readItem();
}

void PercentageMicroChart::readItem()
{
    const QString text = data().attribute(u"data"_s);
    const QChar divider = text.contains(u':') ? u':' : u'/';
    const bool isRatio = text.contains(divider);
    const QString unit = data().attribute(PROP_SUFFIX);
    _suffix = isRatio && unit == u"%" ? QString() : unit; // it is the design's, and "1/3%" would be another share
    const auto read = [](const QString& written) { return toNumber(readWrittenNumber(written).number); };
    const double value = read(isRatio ? text.section(divider, 0, 0) : text);
    const double whole = isRatio ? read(text.section(divider, 1, 1)) : 100;
    const double full = maskFill() ? fullLevel : fullTurn;
    // "1/3" makes 120 degrees, and "45" a level of 58.5. A whole of 0 gives infinity or no number,
    // which is drawn as 0, and "5/4" stops at the full form.
    const double drawn = full * value / whole;
    _drawValue = std::isfinite(drawn) ? std::min(drawn, full) : 0;
    _numberText = text.isEmpty() ? u"0"_s : text;
    _countsTo = isRatio || !std::isfinite(value) ? std::nullopt : std::optional(value);

    const double belowNumber = maskFill() ? 0.4 : 0.05; // of the whole
    // The number counts as standing on the faint part below a level of 52, or below 18 degrees.
    const quint32 color = _drawValue < belowNumber * full ? _textColorOnFaint.value_or(_textColor) : _textColor;
    TextFormat format = TextFormat::standard().with({ .family = _font, .size = numberSize, .color = color, .align = TextAlign::Center });
    format.size = fitFontSize(labelOf(_numberText), format, fullLevel - strokeSize, numberSize, smallestSize);
    _number->setDefaultFormat(format);
    // The text has to be set before the field is measured, and the field sized before it is
    // centred. The intro doesn't measure again, so the box keeps the size of the final number.
    showNumber(_numberText);
    _number->setWidth(_number->textWidth() + 2 * TextField::margin);
    _number->setHeight(_number->textHeight() + TextField::margin);
    _number->move((diameter - _number->width()) / 2, (diameter - _number->height()) / 2);
    reDrawChart();
}

QString PercentageMicroChart::labelOf(const QString& number) const
{
    // An item without data gets no label at all, not even its prefix, although _numberText is "0"
    // then.
    const bool isEmpty = data().attribute(u"data"_s).isEmpty();
    return isEmpty ? QString() : data().attribute(PROP_PREFIX) + number + _suffix;
}

void PercentageMicroChart::showNumber(const QString& number)
{
    _number->setText(labelOf(number));
}

// --- Drawing

void PercentageMicroChart::reDrawChart()
{
    drawGround();
    drawValue(_drawValue);
    setFilters(filtersFrom(xmlTextFilters.child(DiagramUtils::getTextType(data()))));
}

void PercentageMicroChart::drawGround()
{
    Graphics& ground = _ground->graphics();
    ground.clear();
    constexpr double nearlyNothing = fullTurn / 20;
    const bool isOutlined = !maskFill() && !zeroFill() && _lineAlpha > 0 && _drawValue < nearlyNothing;
    if (maskFill()) {
        ground.setLine(strokeSize, _color);
        // A line lies half on each side of its path: at a radius of 70 the ring covers 65 to 75,
        // and the ground fills the 65 inside it.
        ground.drawCircle(radius, radius, radius - strokeSize / 2);
        ground.setNoLine();
    } else if (zeroFill() || isOutlined) {
        ground.setLine(zeroFill() ? strokeSize / 2 : outlineSize, _lineColor, _lineAlpha);
    }
    const double edge = maskFill() ? strokeSize : isOutlined ? outlineSize / 2 : 0;
    ground.beginFill(_color, zeroFill() ? 0 : _groundAlpha); // the middle of a ring takes the pointer too
    ground.drawCircle(radius, radius, radius - edge);
    ground.endFill();
}

void PercentageMicroChart::drawValue(double value)
{
    Graphics& shape = _value->graphics();
    shape.clear();
    if (zeroFill()) {
        shape.setLine(strokeSize, _color);
        shape.addPath(arcOf(value));
        return;
    }
    if (value < (maskFill() ? 0 : 1))
        return;
    QPainterPath filled = maskFill() ? levelOf(value) : arcOf(value);
    // The line to the centre makes a sector; without it the fill would close along the chord.
    if (!maskFill() && value < fullTurn)
        filled.lineTo(radius, radius);
    shape.beginFill(_color);
    shape.addPath(filled);
    shape.endFill();
}

// --- The intro

void PercentageMicroChart::playAnimation()
{
    constexpr double wait = 1.4; // seconds, at any speed of the diagram
    constexpr double rise = 1.6;

    finishAnimation();
    count(0);
    // Even at 0 drawValue leaves the foot of a level or the cap of an arc, so the shape is emptied
    // for the wait.
    _value->graphics().clear();
    tweenSteps(this, intro, rise, { this, &PercentageMicroChart::count },
        { .delay = wait, .ease = ease::named(u"Sine.easeInOut"_s), .onComplete = { this, [this] { dispatch(EVENT_END_MOTION_ANIMATION); } } });
}

void PercentageMicroChart::finishAnimation()
{
    stopTweens(this, intro);
    count(1);
}

void PercentageMicroChart::count(double part)
{
    drawValue(_drawValue * part);
    // While counting, the number keeps as many decimals as the item has: "37.5" shows 7.5 at a
    // part of 0.2. The last step shows the text exactly as it was written.
    showNumber(_countsTo && part < 1 ? QString::number(*_countsTo * part, 'f', int(_numberText.section(u'.', 1).size())) : _numberText);
}

} // namespace rillex::diagrams
