/*
 * Draws half-ring dials with a needle per row. DialSeries::resize() works out column, centre,
 * radius and font sizes and hands them to the items before it places them; an item then draws its
 * ring, labels, name and needle from those fields. For the entrance, a subclass supplies the
 * dial's own moves through appearing(), and Dial::moves() times needle and value from the end of
 * the last of them.
 */
#include "charts/types/gauge/dial_chart.h"

#include "charts/animation/poses.h"
#include "charts/types/shapes/painting.h"
#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr int intPartsCount = 4;
constexpr int intTextW = 200, intTextH = 30; // of an end label
constexpr int endLabelDrop = 30, valueDrop = 50; // below the centre
constexpr int nameHeight = 60;
constexpr int pleasantSize = 12, valueHeight = 22;
constexpr double dialHole = 0.4, needleShare = 0.86; // of the radius

} // namespace

// A value of 25 gives 45 degrees and 50 gives 90. Values below 0 or above 100 stay at the ends of
// the dial.
int Dial::meterAngle() const
{
    return toInteger(std::clamp(_numValue * 180 / 100, 0.0, 180.0));
}

void Dial::resizeValueLabel()
{
    BaseSeriesItem::resizeValueLabel();
    if (!textValue)
        return;
    const QSize size(textValue->textWidth() + 2 * intPad2, textValue->textHeight() + 2 * intPad2);
    const QPoint corner(toInteger(centerPoint().x() - size.width() / 2.0), toInteger(centerPoint().y() + textValue->textHeight() + valueDrop));
    textValue->place(QRect(corner, size));
}

void Dial::drawChartItem()
{
    if (!isValidValue() || !_voData)
        return spChartItem->graphics().clear();
    placeEndLabels();
    placeName();
    placeNeedle();
    spChartItem->graphics().redraw([this](Graphics& graphics) {
        constexpr int sweep = 180 / intPartsCount;
        for (int part = 0; part < intPartsCount; ++part) {
            // Four parts of 45 degrees run from 180 to 360: the second, for example, from 225 to
            // 270. A part without a colour in the list gets 0.
            const QPainterPath outline = ringOutline(centerPoint(), dialHole * intRadius, intRadius, 180 + part * sweep, 180 + (part + 1) * sweep);
            paintShape(graphics, outline, { _voData->seriesColors.value(part, 0) });
        }
    });
}

Ref<TextFieldSprite> Dial::addLabel(const QString& text)
{
    const auto label = ChartsUtil::createSpriteTextField(text, fontSizeChartDefault, _voThemes->fontFamilyValueLabels, 0, positionCenter);
    label->metadata();
    return addInitiated(label);
}

// On a narrow dial each gets half of the width, and two lines, so that they don't run into each other.
void Dial::placeEndLabels()
{
    if (!textLeftLabel) {
        textLeftLabel = addLabel(u"Minimum Level"_s);
        textRightLabel = addLabel(u"Maximum Level"_s);
    }
    const int w = std::min(intTextW, toInteger(width() / 2));
    const QString& family = _voThemes->fontFamilyValueLabels;
    // The right text is measured for both labels, so that they share a size. If it fits 0.8 of the
    // width only in a font below the scaled pleasantSize, both texts wrap and are fitted again, to
    // the full width and two lines.
    const int onOneLine = ChartsUtil::adjustFontSizeToFit(textRightLabel->text(), toInteger(0.8 * w), intTextH, family, {}, 8, 22).size;
    const bool wraps = onOneLine < scaled(pleasantSize);
    const int size
        = !wraps ? onOneLine : ChartsUtil::getFixedTextFontSizeToFit(textRightLabel->text(), w, intTextH, family, {}, 8, pleasantSize, 2).size;
    for (const auto& [label, x] : { std::pair(textLeftLabel, 0.0), std::pair(textRightLabel, width() - w) }) {
        label->setTextFormat(size, _fontColorValueLabel, family, {});
        label->setWordWrap(wraps);
        label->setMultiLine(wraps);
        label->place(QRectF(x, centerPoint().y() + endLabelDrop, w, intTextH));
    }
}

// A legend can't tell dials apart, since they all have the same colours.
void Dial::placeName()
{
    if (!layout().showLabel)
        return;
    if (!_name) {
        const QString name = _voData->seriesNames.value(_indexSeries);
        _name = ChartsUtil::createSpriteTextField(name, fontSizeChartDefault, _voThemes->fontFamilyAxisLabels, 0, positionCenter);
        _name->metadata(STR_NAME, _indexSeries);
        _name->setPrompt(STR_LABEL_DEFULT_TXT);
        _name->setWordWrap(true);
        _name->setMultiLine(true);
        addInitiated(_name)->setItemValue(name);
        _name->setVAlign(positionBottom);
    }
    _name->setTextFormat(_voThemes->fontSizeAxisLabels(), _voThemes->fontColorLegends, _voThemes->fontFamilyAxisLabels, _voThemes->styleAxisLabels);
    // The box ends int10 above the top of the ring, and its text is aligned to the bottom, so a
    // name of one line stays near the dial.
    _name->place(QRectF(0, centerPoint().y() - intRadius - int10 - nameHeight, width(), nameHeight));
}

// It points to the left, and is as long as the dial allows.
void Dial::placeNeedle()
{
    if (!mcMeterBar && (mcMeterBar = chartClipNamed(_voData, u"mcGaugeNeedle"_s)))
        addChild(mcMeterBar);
    if (!mcMeterBar)
        return;
    // The needle reaches to the left of its origin, so its length is the negated left edge. With a
    // radius of 100 and a left edge at -43 the scale is 86 / 43 = 2. A negative radius, possible
    // in a very small chart, counts as 0.
    const double length = -mcMeterBar->bounds().left();
    placeArtwork(*mcMeterBar, centerPoint(), length > 0 ? needleShare * std::max(intRadius, 0) / length : 1);
    mcMeterBar->setRotation(meterAngle());
}

// The dial, then needle and value, and then both rise together.
Moves Dial::moves(const Pace&)
{
    const Ease ease = ease::named(u"Sine.easeOut"_s);
    const double unit = numMaxTweenDuration();
    const Moves dial = appearing(ease);
    // With a unit of 1 and a radial dial of index 2, the last dial move ends at 0.4 + 1 = 1.4.
    // Needle and value fade in until 1.65, then turn and count until 3.65.
    const double shown = dial.last().delay + dial.last().seconds, ready = shown + unit / 4;
    const Pose turn = [this](double part) {
        if (mcMeterBar)
            mcMeterBar->setRotation(part * meterAngle());
    };
    return dial
        + Moves {
              { fading(textValue), unit / 4, shown, ease },
              { fading(mcMeterBar), unit / 4, shown, ease },
              { counting(textValue, textValue ? textValue->value() : 0), 2 * unit, ready, ease },
              { turn, 2 * unit, ready, ease },
          };
}

Moves GaugeRadialSeriesItemTavro::appearing(const Ease& ease)
{
    const double unit = numMaxTweenDuration();
    // The rings fade in together, while the items arrive 0.2 of a unit apart. The move that ends
    // later stands last, since moves() takes the end of the dial from it.
    return { { fading(spChartItem), unit, 0, ease }, { arriving(this, rectBounds().center(), 0), unit, 0.2 * unit * _indexSeries, ease } };
}

Moves GaugeComparisonSeriesItemTavro::appearing(const Ease& ease)
{
    const double unit = numMaxTweenDuration();
    // A dial starts when the one before it has finished.
    return { { fading(spChartItem), unit, unit * _indexSeries, ease }, { fading(this), unit, unit * _indexSeries, ease } };
}

void DialSeries::resize()
{
    BaseSingleSeries::resize();
    if (!isValidSize() || !hasValidItems())
        return;
    const double column = width() / columns();
    const QPointF center(columns() > 1 ? column / 2 : std::trunc(column / 2), std::trunc(height() / 2));
    const int radius = toInteger(std::min(center.x(), center.y())) - 3 * intPadding;
    calculateChartItemValuesFontSize(toInteger(0.8 * radius), std::max(toInteger(0.2 * radius), valueHeight));
    calculateAlternateAxisLabelsFontSize(toInteger(column), nameHeight, 2);
    for (int row = 0; const Ref<BaseSeriesItem>& dial : QList(arrItems)) {
        dial->setVoData(_voData);
        dial->setTotalMaxSeriesValues(_numMaxSeriesValue, _numTotalSeriesValue);
        dial->setCircleValues(center, radius, 180, 360, 0, 1 - dialHole);
        // With three columns in a width of 900 the dials go to x = 0, 300 and 600. With one column
        // the remainder is always 0, so they share one place.
        dial->place({ row++ % columns() * column, 0, column, height() }, Force::Yes);
    }
}

} // namespace rillex::charts
