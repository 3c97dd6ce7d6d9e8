#include "charts/parts/label_value_arrangement.h"
#include "charts/types/picture/currency_item.h"
#include "charts/view/core/base_chart.h"

namespace rillex::charts {

using namespace ChartConstants;
using enum LabelValueArrangement;

namespace {

constexpr int dividerThickness = 3;
constexpr int lineGap = 5;

bool isSideBySide(LabelValueArrangement arrangement)
{
    return arrangement == ValueFirst || arrangement == LabelFirst;
}

} // namespace

// A row without a value has no label either.
void CurrencyPercentageSeriesItemTavro::resizeLayout()
{
    if (!textValue || !chart() || !isValidSize())
        return;
    const bool isInColumn = isStacked(arrangementNamed(layout().elmentsPosType));
    constexpr int wellRead = 16;
    const double valueShare = std::clamp(chart()->valueExtent(wellRead).width() / std::max(rectTextBoundary.width() - 30, 1.0), 0.2, 0.5);
    formatValue(isInColumn ? QSizeF(1, 0.5) : QSizeF(valueShare, 1));
    formatLabel(isInColumn ? QSizeF(1, 0.5) : QSizeF(1 - valueShare, 1));
    frame(_value, layout().valueCallout, { scaled(30), scaled(4) });
    frame(_label, layout().labelCallout, { scaled(20), scaled(10) });
    placeTexts();
    drawPointLine();
}

void CurrencyPercentageSeriesItemTavro::formatValue(QSizeF share)
{
    const QSizeF box = rectTextBoundary.size();
    chart()->calculateChartItemValuesFontSize(
        toInteger((box.width() - 30) * share.width()), toInteger(box.height() * share.height()), smallestReadable, 30);
    const quint32 color = layout().valueCallout ? innerColor() : ChartsUtil::cyclic(_voThemes->fontColorValueLabels, _indexSeries);
    _value.text = textValue;
    textValue->setSize(box.width(), box.height());
    textValue->setTextFormat(_voThemes->fontSizeChartItemValues(), color, _voThemes->fontFamilyValueLabels, _voThemes->styleValueLabels);
}

void CurrencyPercentageSeriesItemTavro::formatLabel(QSizeF share)
{
    const QSizeF box = rectTextBoundary.size();
    chart()->calculateAlternateLabelsFontSize(toInteger((box.width() - 40) * share.width()), toInteger(box.height() * share.height()));
    if (!textLabel)
        _label.text = textLabel = addInitiated(makeRowLabel(*_voData, _indexSeries));
    const QSizeF room(box.width() * share.width(), box.width() * share.height());
    textLabel->setMaxSize(room.width(), room.height());
    textLabel->setSize(room.width(), room.height());
    textLabel->setWordWrap(_voThemes->labelTextMultiLine);
    textLabel->setMultiLine(_voThemes->labelTextMultiLine);
    applyLabelFontSize(_voThemes->fontSizeAxisLabels());
}

void CurrencyPercentageSeriesItemTavro::applyLabelFontSize(int size)
{
    if (!textLabel || !_voThemes)
        return;
    const bool takesOwn = layout().connectorOption && _voData->isLegibleOnGround(_color);
    const quint32 color = layout().labelCallout ? innerColor() : takesOwn ? _color : _voThemes->fontColorLegends;
    textLabel->setTextFormat(size, color, _voThemes->fontFamilyAxisLabels, _voThemes->styleAxisLabels);
}

void CurrencyPercentageSeriesItemTavro::frame(Caption& caption, bool hasCallout, QSize room)
{
    const QSize box = QSize(caption.text->textWidth(), caption.text->textHeight()) + room;
    caption.text->setSize(box.width(), box.height());
    if (hasCallout && !caption.callout) {
        caption.callout = make<BaseSimpleCallout>();
        addInitiated(caption.callout)->setColor(_color);
        caption.callout->setPadVertical(2);
        caption.callout->setPadHorizantal(2);
    }
    if (!caption.callout)
        return;
    caption.callout->setTextValue(caption.text.get());
    caption.callout->setSize(box.width(), box.height());
    caption.text->move(0, 0);
}

void CurrencyPercentageSeriesItemTavro::placeTexts()
{
    const LabelValueArrangement arrangement = arrangementNamed(layout().elmentsPosType);
    const QRectF& box = rectTextBoundary;
    QRectF value(QPointF(), _value.element()->rectBounds().size()), label(QPointF(), _label.element()->rectBounds().size());
    value.moveCenter(box.center());
    label.moveCenter(box.center());

    QRectF divider;
    if (isSideBySide(arrangement)) {
        QRectF& first = arrangement == ValueFirst ? value : label;
        QRectF& second = arrangement == ValueFirst ? label : value;
        first.moveLeft(box.x() + (box.width() - label.width() - value.width()) / 2);
        second.moveLeft(first.right());
        divider = { second.left(), label.top(), dividerThickness, label.height() };
    } else {
        if (!isAbove()) {
            label.moveTop(box.top());
            value.moveTop(label.bottom() + lineGap);
        } else if (arrangement == ValueAbove) {
            label.moveBottom(std::min(box.bottom(), pointerEnd().y())); // the pointer would run through it
            value.moveBottom(label.top() + lineGap);
        } else {
            value.moveTop(box.top());
            label.moveTop(value.bottom() + lineGap);
        }
        divider = { label.left(), isAbove() ? label.top() : label.bottom(), label.width(), dividerThickness };
    }

    _value.element()->move(value.x(), value.y());
    _label.element()->move(label.x(), label.y());
    spDivider->graphics().clear();
    if (!layout().connectorOption)
        return;
    spDivider->graphics().beginFill(_color);
    spDivider->graphics().drawRect(divider.x(), divider.y(), divider.width(), divider.height());
    spDivider->graphics().endFill();
}

} // namespace rillex::charts
