/*
 * Draws slices as pieces of a ring and keeps a placeholder in the hole. createItemsComplete makes
 * the placeholder, fills it from what center() returns and hides it where the data has none;
 * drawBG gives it a square box. Later changes of content go straight to showInCenter.
 * removeAllItems drops the reference, so the next createItemsComplete starts with a new
 * placeholder.
 */
#include "charts/types/pie/doughnut_chart.h"

#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

namespace {

constexpr double centerShare = 0.7; // of the hole

} // namespace

QPainterPath RingSlice::outline() const
{
    // The hole is a share of intRadius, not of the stepped outer radius, so stepping down thins
    // the ring from outside: with 200 and an offset of 0.5 the hole is 100, even for a slice that
    // reaches out to only 170.
    return ringOutline(centerPoint(), toInteger(intRadius * _doughnutOffset), outerRadius(), _numStartAngle, _numEndAngle);
}

int RingSlice::stepPerRow() const
{
    const int rows = _voData ? _voData->intSeriesLength : 0;
    return rows > 0 ? toInteger(ChartsUtil::getStepdownPercentage(intRadius, rows, shareThatStays(), layout().itemStepDownValue)) : 0;
}

void RingSeries::placeItems()
{
    fitValuesAcross();
    placeSlices();
}

void RingChart::createItemsComplete()
{
    // Repeated calls reuse the placeholder; without this check each would add another.
    if (!spPlaceHolder) {
        spPlaceHolder = make<PlaceHolder>();
        spPlaceHolder->setOutLine(false);
        addInitiated(spPlaceHolder);
    }
    const Center wanted = center();
    spPlaceHolder->setVisible(wanted.isShown);
    spPlaceHolder->setVoData(_voData);
    spPlaceHolder->setAllowList(wanted.kinds);
    showInCenter(wanted.type, wanted.picture);
    if (wanted.isShown)
        _voData->chartCommonIconAsset = spPlaceHolder;
    BaseChart::createItemsComplete();
}

void RingChart::showInCenter(const QString& type, const std::optional<PlaceholderDescription>& picture)
{
    if (!_voData || !spPlaceHolder || !center().isShown)
        return;
    spPlaceHolder->setType(type);
    // Without a description, the clip and scale type set earlier stay.
    if (picture) {
        spPlaceHolder->setImageClip(picture->imageClip);
        spPlaceHolder->setImageScaleType(picture->scaleTypeIndex);
    }
    const bool isPicture = type == ChartConstants::STR_IMAGE;
    const auto color = isPicture ? std::nullopt : std::optional(_voThemes->outerColorValueLabels.value(0));
    spPlaceHolder->updateDisplay(center().slot, {}, center().content, color);
}

void RingChart::drawBG()
{
    BaseChart::drawBG();
    // The small addend keeps a product that lands just under a whole number from losing a pixel. A
    // 300 by 400 chart with an offset of 0.5 gives a side of 105, placed at 97.5 and 147.5.
    const double side = std::trunc(std::min(width(), height()) * layout().drawOffset() * centerShare + 1e-6);
    if (spPlaceHolder)
        spPlaceHolder->place({ (width() - side) / 2, (height() - side) / 2, side, side });
}

void RingChart::applyChartPlaceholderFontSize(int size)
{
    if (spPlaceHolder)
        spPlaceHolder->setFontSize(size);
}

void RingChart::removeAllItems()
{
    BaseChart::removeAllItems();
    spPlaceHolder = nullptr;
}

RingChart::Center DoughnutChartTavro::center() const
{
    PlaceholderDescription picture;
    picture.imageClip = _voData->identityPlaceholderImageClip;
    picture.scaleTypeIndex = _voData->identityPlaceholderImageScaleIndex;
    return { PlaceholderIndex::Identity, _voData->hasIdentityPlaceholder, _voData->identityPlaceholderType, _voData->identityPlaceholder,
        { u"Icon"_s, u"Image"_s, u"Text"_s }, picture };
}

void DoughnutChartTavro::createItemsComplete()
{
    RingChart::createItemsComplete();
    // Attached after the base call, because before the first one there is no placeholder.
    if (PlaceHolder* placeholder = centerPlaceholder())
        placeholder->addEventListener(PlaceHolder::UPDATED, { this, &BaseChart::drawCompleted });
}

} // namespace rillex::charts
