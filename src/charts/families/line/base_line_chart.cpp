/*
 * Lays out lines over rows that stand side by side, then moves texts that would collide anywhere
 * in the chart. In a series resize() runs its steps from the outside in, and later ones read what
 * earlier ones left: the value height feeds the top pad, that the plot's height, that the factor
 * for the points. The chart can look for collisions only after the layout, in resizeComplete().
 * Names move before values there, because values have to avoid the names where they finally stand.
 */
#include "charts/families/line/base_line_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

// --- Series

BaseLineSeriesTavro::BaseLineSeriesTavro()
{
    percentageItemSize = 0.6;
    blnMultiLineAnimation = true;
}

ItemData BaseLineSeriesTavro::itemDataAt(int position) const
{
    ItemData item = BaseMultiSeries::itemDataAt(position);
    // With several series the position is the line and picks its icon; with a single one the icon
    // belongs to the row.
    item.iconPath = _seriesPlaceholders.value(_isMultiSeriesData ? position : _index);
    return item;
}

void BaseLineSeriesTavro::resize()
{
    BaseMultiSeries::resize();
    // Nothing is measured without a size and items, and resizeComplete() is skipped as well.
    if (!isValidSize() || !hasValidItems())
        return;
    intItemW = toInteger(width());
    intPlaceholderW = intPlaceholderH = intPlaceHolderSize();
    fitValues();
    measurePlot();
    drawGridArea();
    placeItems();
    resizeComplete();
}

void BaseLineSeriesTavro::fitValues()
{
    constexpr int inset = 2, leastHeight = 30;
    constexpr double mostOfChart = 0.15; // a low one is there for its lines
    constexpr int largestSizes[] { 60, 40, 20 }; // of one line, two and more: each value has to stand by its own
    // At a width of 200, a share of 0.6 and a gap percentage of 0.5 this is 160: the gap hands
    // back half of the 0.4 left over.
    intSeriesSize = toInteger(width() * (percentageItemSize + (1 - percentageItemSize) * layout().gapPercentage()));
    if (_boolLimitItemSize)
        intSeriesSize = std::min(intSeriesSize, intMaxSeriesItemSize);
    const int valueHeight = std::max(leastHeight, toInteger(std::min(intSeriesSize * _valueShare, mostOfChart * height())));
    // The clamp keeps the index within the table for an empty row and for four lines or more.
    calculateChartItemValuesFontSize(
        widthForValue() - inset, valueHeight - inset, smallestReadable, largestSizes[std::clamp(int(arrItems.size()), 1, 3) - 1]);
    intValueH = toInteger(intItemValueLabelH + intSeriesSize * 0.065);
}

int BaseLineSeriesTavro::widthForValue() const
{
    return intItemW - (layout().valueInCallout ? scaled(BaseLineSeriesItemTavro::calloutRims) : 0);
}

int BaseLineSeriesTavro::topPad() const
{
    constexpr int bare = 15, ofColumns = 10;
    const VOChartLayout& places = layout();
    // The first case that fits decides, so the room for an icon and for a value is never added up.
    if (_voData->isCombinationChart)
        return scaled(ofColumns);
    if (_showPlaceHolders && (places.strPlaceHolderVPosition == positionTop || places.graphicPlaceholderOuterTop))
        return toInteger(intPlaceHolderSize() + intItemW * 0.11);
    if (_showValue && (places.strValueVPosition == positionTop || places.valueOuterTop))
        return toInteger(intValueH * 1.35 + intLineHighlightSpace);
    return bare;
}

void BaseLineSeriesTavro::measurePlot()
{
    const int axisBand = layout().showAxisLine() ? 2 : 0;
    intPlotTop = topPad();
    intAvailH = toInteger(height() - labelBand()) - intPlotTop - axisBand;
    // If the largest value is not above zero the factor is zero, which avoids a division by it and
    // puts the points on the base.
    setNumItemMultiplyFactor(_numMaxSeriesValue > 0 ? intAvailH / _numMaxSeriesValue : 0);
}

// Only over columns has a line the scale that is cut.
void BaseLineSeriesTavro::drawGridArea()
{
    if (_voData->limitCut && !_voData->isCombinationChart)
        setGridMaxLimitValue(_voData->maxRange);
    drawChartGridArea(QRectF(baseChartDrawGlobleMove().x(), toStage(QPoint(0, intPlotTop)).y(), baseChartDrawSize().width(), intAvailH));
}

int BaseLineSeriesTavro::positionOf(double value) const
{
    // In a plot 300 high with a largest value of 150 the factor is 2, so a value of 100 lies 100
    // below the top; a value beyond the scale stops at the top.
    const double length = _voData->isCombinationChart ? intAvailH * _voData->partOfRange(value) : value * _numItemMultiplyFactor;
    return std::max(0, wholePixels(intAvailH - length));
}

void BaseLineSeriesTavro::placeItems()
{
    // Runs over a copy of the list, so that a change to arrItems during the layout can't upset the
    // loop.
    for (const Ref<BaseSeriesItem>& item : QList(arrItems)) {
        item->setVoData(_voData);
        item->setTotalMaxSeriesValues(_numMaxSeriesValue, _numTotalSeriesValue);
        item->setNumItemMultiplyFactor(_numItemMultiplyFactor);
        item->setNumNextValue(_dataValuesNext.value(item->index()));
        item->setLinePoints(positionOf(item->numValue()), positionOf(item->numNextValue()));
        item->setPlaceholderProperty({ intPlaceholderW, intPlaceholderH });
        item->place(QRectF(0, intPlotTop, intItemW, intAvailH), Force::Yes);
    }
}

int BaseLineSeriesTavro::intPlaceHolderSize() const
{
    return std::min(intDefaultPlaceHolderSize, toInteger(height() * percentagePlaceHolderSize));
}

// --- Chart

BaseLineChartTavro::BaseLineChartTavro()
{
    blnMultiLineAnimation = true;
}

void BaseLineChartTavro::createItems()
{
    // The layer outlives the items drawn into it, so it is emptied before the new ones are made.
    _topLayer->removeAllItems();
    addChild(_topLayer);
    BaseChart::createItems();
}

// Each row lies above the one before it, whose drawing reaches up to its dot and its value.
void BaseLineChartTavro::createItemsComplete()
{
    for (BaseSeries* series : arrItems)
        setChildIndex(series, childCount() - 1);
    BaseChart::createItemsComplete();
    // The rows were just moved to the end one by one, which would leave this layer under them.
    setChildIndex(_topLayer, childCount() - 1);
}

void BaseLineChartTavro::resizeComplete()
{
    moveNamesBelowPoints();
    moveValuesApart();
    BaseChart::resizeComplete(); // the base line leaves the values free
}

// Points on the axis would lie on their names. All move, so that they stay in one line.
void BaseLineChartTavro::moveNamesBelowPoints()
{
    double covered = 0;
    for (const BaseSeries* row : arrItems) {
        const Weak<TextFieldSprite> name = _voData->serialLabelTxtFld.value(row->index());
        if (!name || !name->textField())
            continue;
        const QRectF text = name->textField()->boundsIn(this);
        for (const BaseSeriesItem* item : row->arrItems) {
            const auto* point = as<BaseLineSeriesItemTavro>(item);
            const QRectF dot = point ? point->dot().translated(point->mapTo(this, {})) : QRectF();
            // Only dots whose centre is above the text's count, and the deepest overlap wins: a
            // dot that ends at 212 over text from 205 asks for 7.
            if (dot.intersects(text) && dot.center().y() < text.center().y())
                covered = std::max(covered, dot.bottom() - text.top());
        }
    }
    for (const auto& name : _voData->serialLabelTxtFld) {
        if (name && covered > 0)
            name->setY(name->y() + std::ceil(covered));
    }
}

// By the points, the rows' names and the grid's values. A callout stands on its point.
QList<QRectF> BaseLineChartTavro::placesTaken() const
{
    QList<QRectF> taken;
    for (const BaseSeries* row : arrItems) {
        for (const BaseSeriesItem* item : row->arrItems) {
            if (const auto* point = as<BaseLineSeriesItemTavro>(item); point && point->mcPointObject() && !layout().valueInCallout)
                taken.append(point->dot().translated(point->mapTo(this, {})));
        }
    }
    const auto takeText = [&](const DisplayObject* shown) {
        if (const auto* text = as<TextFieldSprite>(shown); text && text->textField())
            taken.append(text->textField()->boundsIn(this));
    };
    for (const auto& name : _voData->serialLabelTxtFld)
        takeText(name.get());
    for (const auto& value : _voData->arrHGridValue)
        takeText(value.get());
    return taken;
}

// Then it would be taken for that one's value. Points that nearly touch share their spots.
bool BaseLineChartTavro::isNearerToAnother(const BaseLineSeriesItemTavro& point, const QRectF& spot) const
{
    const auto levelOf = [this](const BaseLineSeriesItemTavro& item) { return item.mapTo(this, item.point()).y(); };
    const double own = levelOf(point), distance = std::abs(spot.center().y() - own);
    return std::ranges::any_of(arrItems[point.indexSeries()]->arrItems, [&](const BaseSeriesItem* item) {
        const auto* other = as<BaseLineSeriesItemTavro>(item);
        const double level = other ? levelOf(*other) : own;
        // With a spot 10 high, centred at 130, and its own point at 100, another at 135 is more
        // than 20 away from that and nearer to the spot, so the spot misleads.
        return std::abs(level - own) > 2 * spot.height() && std::abs(spot.center().y() - level) < distance;
    });
}

void BaseLineChartTavro::moveValuesApart()
{
    constexpr int aboveBase = 6;
    QList<QLineF> lines;
    QList<BaseLineSeriesItemTavro*> points;
    QList<Label> values;
    for (const BaseSeries* row : arrItems) {
        QList<Ref<BaseSeriesItem>> fromTheTop = row->arrItems; // of two that are near, the upper one keeps its place
        std::ranges::stable_sort(fromTheTop, std::greater(), &BaseSeriesItem::numValue);
        for (BaseSeriesItem* item : fromTheTop) {
            auto* point = as<BaseLineSeriesItemTavro>(item);
            if (!point || !point->chartValue())
                continue;
            const QPointF corner = point->mapTo(this, {});
            if (!point->isLastSeries && !layout().valueInCallout) // a callout covers what lies behind it
                lines.append(point->segment().translated(corner));
            points.append(point);
            // Covers the chart's width from its top to just above the item's base; later spots
            // that stick out are dropped.
            const QRectF room(0, 0, width(), corner.y() + point->height() - aboveBase);
            Spots own, misleading;
            for (QRectF spot : point->valueSpots()) {
                spot.translate(corner);
                // The first spot is where the value stands now. It is taken even outside the room,
                // because the shift below is measured from it. Misleading spots go behind the good
                // ones, and own.size() tells where they begin.
                if (own.isEmpty() || room.contains(spot))
                    (own.isEmpty() || !isNearerToAnother(*point, spot) ? own : misleading).append(spot);
            }
            values.append({ own + misleading, own.size(), point->indexSeries() });
        }
    }
    const QList<QRectF> places = spotsApart(values, placesTaken(), lines);
    // Both lists were filled in step, so an index means the same point in each.
    for (qsizetype i = 0; i < points.size(); ++i)
        points[i]->shiftValue(places[i].center() - values[i].spots[0].center());
}

} // namespace rillex::charts
