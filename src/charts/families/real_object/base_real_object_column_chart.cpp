/*
 * Shows values as pictures in cells, with a badge for the value where the layout asks for one. The
 * series first sets aside height for labels, values and placeholders, then shrinks the cell to the
 * proportions of its picture, and finally hands the cells to its items. An item sizes its value
 * and badge together and offers the badge to the layout in place of the bare text. It also finds a
 * place for the highlight callout near that value.
 */
#include "charts/families/real_object/base_real_object_column_chart.h"

#include "charts/families/anchored_callout.h"
#include "charts/families/value_callout.h"
#include "charts/model/chart_asset_manager.h"
#include "charts/placement/vertical_layout_manager.h"

namespace rillex::charts {

using namespace ChartConstants;

// --- Item

BaseRealObjectColumnSeriesItemTavro::BaseRealObjectColumnSeriesItemTavro()
{
    layoutManager = make<VerticalLayoutManager>();
}

void BaseRealObjectColumnSeriesItemTavro::createChildren()
{
    BaseSeriesItem::createChildren();
    addMcChartItem();
}

void BaseRealObjectColumnSeriesItemTavro::removeAllItems()
{
    BaseSeriesItem::removeAllItems();
    removeMcChartItem();
    dispose(_chartCallout);
}

void BaseRealObjectColumnSeriesItemTavro::updateDrawArea()
{
    BaseSeriesItem::updateDrawArea();
    // removeAllItems() takes the clip away, so an item that is drawn again after it needs a new
    // one.
    if (!mcChartItem)
        addMcChartItem();
}

void BaseRealObjectColumnSeriesItemTavro::resizeValueLabel()
{
    BaseSeriesItem::resizeValueLabel();
    if (!textValue)
        return;
    // The badge has to exist before the margins are chosen, since they are narrowed only for a
    // badge.
    if (layout().valueInCallout)
        createLabelCallout();
    int margins = scaled(40);
    // With a scale of 1 and a series 100 wide, a text of 70 gets 100 - 4 - 70 = 26. A text of 20
    // stays at 40, and one of 95 still gets 8.
    if (_chartCallout && series()) // neighbours' must not cover its first digits
        margins = std::clamp(toInteger(series()->width()) - scaled(4) - textValue->textWidth(), scaled(8), margins);
    const QSize box = fitValueToCallout(*textValue, _chartCallout, { margins, scaled(4) });
    intCW = box.width();
    intCH = box.height();
}

void BaseRealObjectColumnSeriesItemTavro::createLabelCallout()
{
    // Made once and kept until removeAllItems(), so a later change of the position does not turn
    // its pointer. Positions other than the bottom count as the top.
    if (!_chartCallout)
        _chartCallout = makeValueCallout(*this, *this, layout().strValueVPosition == positionBottom ? positionBottom : positionTop);
}

void BaseRealObjectColumnSeriesItemTavro::updateVOLayoutFrameData()
{
    BaseSeriesItem::updateVOLayoutFrameData();
    voLayoutFrameData.elementLabel = chartLabel();
    // This replaces what the base class has entered, so that the layout moves the badge and the
    // text goes with it.
    if (_chartCallout)
        voLayoutFrameData.elementValue = _chartCallout;
}

// It points at the value from the side that is away from the picture, or from beside the cell; without a value, at the top of the picture.
CalloutPlace BaseRealObjectColumnSeriesItemTavro::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    constexpr int spareRoom = 20; // that a callout asks for above its bubble
    const QSize size(calloutWidth, calloutHeight);
    if (!textValue)
        return calloutPlaceAt(*this, QPointF(rectViewDimensions.center().x(), rectViewDimensions.top()), size);
    const QRectF value = _chartCallout ? _chartCallout->rectBounds() : textValue->rectBounds();
    const bool isAbove = layout().strValueVPosition == positionTop;
    // The chart's top is brought into the item's coordinates. If it is at -40, a callout 124 high
    // over a value at 50 would begin at -74, which is above -60, so it goes beside the cell; over
    // a value at 70 it begins at -54 and stays above.
    if (isAbove && chart() && value.top() - calloutHeight < chart()->mapTo(this, {}).y() - spareRoom)
        return calloutPlaceBeside(*this, { 0, value.y(), width(), value.height() }, size);
    CalloutPlace place = calloutPlaceAt(*this, value, size);
    // Only the height and the pointer are replaced: the callout ends at the top of the value or
    // begins at its bottom.
    place.y = toStage({ 0, isAbove ? value.top() - calloutHeight : value.bottom() }).y();
    place.pointerSide = isAbove ? positionTop : positionBottom;
    return place;
}

// --- Series

BaseRealObjectColumnSeriesTavro::BaseRealObjectColumnSeriesTavro()
{
    intTextHPad = intTextVPad = scaled(4);
}

// Rows beyond the list of colours are black.
ItemData BaseRealObjectColumnSeriesTavro::itemDataAt(int position) const
{
    ItemData item = BaseMultiSeries::itemDataAt(position);
    if (hasValidColorData())
        item.color = _seriesColors.value(_index);
    // With several series the icon goes by the item's place in the row, otherwise by the row.
    item.iconPath = _seriesPlaceholders.value(_isMultiSeriesData ? position : _index);
    return item;
}

void BaseRealObjectColumnSeriesTavro::resize()
{
    constexpr int valueHeight = 35;
    BaseMultiSeries::resize();
    if (!isValidSize() || !hasValidItems())
        return;
    intSeriesSize = toInteger(width());
    // The order matters: setElementSize() leaves the largest cell in intItemW and intItemH,
    // setAssetBasedSize() shrinks it, and the font and the places go by the result.
    setElementSize();
    setAssetBasedSize();
    calculateChartItemValuesFontSize(intItemW, valueHeight);
    placeItems();
    resizeComplete();
}

void BaseRealObjectColumnSeriesTavro::setElementSize()
{
    const VOChartLayout& places = layout();
    int reserved = 0;
    // Only parts outside the cell, above or below it, cost height; inset ones and those at the
    // sides cost none.
    const auto reserve = [&](bool isInset, const QString& position, int height) {
        if (!isInset && (position == positionTop || position == positionBottom))
            reserved += height + intTextVPad;
    };

    intItemW = (intSeriesSize - intTextHPad) / seriesItemsCount();
    if (_showLabel) {
        // A rotated label takes up its width as height.
        reserve(places.labelInset, places.strLabelVPosition, places.axisLabelRotation ? intLabelW : intLabelH);
    }
    if (_showValue) {
        intValueW = intItemW;
        // A cell 100 wide gives a value height of 40, one of 60 would give 24 and gets 30.
        intValueH = std::max(30, toInteger(intItemW * 0.4));
        reserve(places.valueInset, places.strValueVPosition, intValueH);
    }
    if (_showPlaceHolders) {
        intPlaceholderW = intPlaceholderH = intPlaceHolderSize();
        reserve(places.graphicPlaceholderInset, places.strPlaceHolderVPosition, intPlaceholderH);
    }
    intItemH = toInteger(height() - reserved);
}

// Without a picture the cell is square.
void BaseRealObjectColumnSeriesTavro::setAssetBasedSize()
{
    const VOMcAssetsProperties& artwork = _voData->voMcAssetsProperties;
    const Ref<ArtworkLibrary> package = _voData->assetsValied ? ChartAssetManager::instance().assetStorage.value(artwork.assetSource) : nullptr;
    const Ref<DisplayObject> picture = package ? package->create(artwork.mcItems.value(_index)) : nullptr;
    const QSizeF designed = picture ? QSizeF(picture->width(), picture->height()) : QSizeF();
    // A picture of 50 by 100 in a room of 80 by 120 gives a cell of 60 by 120; without one the
    // cell is 80 by 80.
    const QSizeF cell = (designed.isEmpty() ? QSizeF(1, 1) : designed).scaled(intItemW, intItemH, Qt::KeepAspectRatio);
    intItemW = toInteger(cell.width());
    intItemH = toInteger(cell.height());
}

void BaseRealObjectColumnSeriesTavro::placeItems()
{
    QRect cell(toInteger((width() - intItemW) / 2), toInteger((height() - intItemH) / 2), intItemW, intItemH);
    // The loop runs over a copy of the list, so a change to arrItems while an item is placed does
    // not disturb it.
    for (const Ref<BaseSeriesItem>& item : QList(arrItems)) {
        item->setVoData(_voData);
        item->setTotalMaxSeriesValues(_numMaxSeriesValue, _numTotalSeriesValue);
        item->place(cell, Force::Yes);
        cell.translate(intItemW, 0);
    }
}

// --- Chart

void BaseRealObjectColumnChartTavro::createItems()
{
    // The switch is in the shared styles, so it has to be off before the base class creates the
    // items.
    if (_intSeriesLength > 0 && _voData->voStyles)
        _voData->voStyles->voLayout.showPlaceHolder = false;
    BaseChart::createItems();
}

} // namespace rillex::charts
