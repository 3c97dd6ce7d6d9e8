/*
 * Puts one exchangeable content behind a fixed front: setType() picks the content, and later calls
 * are forwarded to it while it exists. The content's ITEM_UPDATED comes back through
 * contentDrawn() and goes out as UPDATED. Picking runs beside that: a roll over arms the click,
 * the click hands the slot to ChartSelector, and selectedIn() marks it selected and tells the
 * chart.
 */
#include "charts/view/placeholders/place_holder.h"

#include "charts/model/tavro_event.h"
#include "charts/view/core/tavro_chart.h"
#include "charts/view/editing/chart_selector.h"
#include "charts/view/placeholders/icon_place_holder.h"
#include "charts/view/placeholders/image_place_holder.h"
#include "charts/view/placeholders/text_place_holder.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

Ref<BasePlaceHolder> contentOf(const QString& type)
{
    if (type == STR_ICON)
        return make<IconPlaceHolder>();
    if (type == STR_IMAGE)
        return make<ImagePlaceHolder>();
    if (type == STR_TEXT)
        return make<TextPlaceHolder>();
    return nullptr;
}

} // namespace

void PlaceHolder::createChildren()
{
    if (!restrictEvent)
        addEventListener(PointerEvent::RollOver, { this, &PlaceHolder::rolledOver });
}

// An unknown type is still stored in _type but leaves no content, so the forwarding setters then
// have nothing to reach.
void PlaceHolder::setType(const QString& type)
{
    if (type.isEmpty() || type == _type)
        return;
    clearPlaceholder();
    _type = type;
    _content = contentOf(type);
    if (!_content)
        return;
    _content->setHasFrame(_hasFrame);
    _content->setAllowList(_allowList);
    // Listen before addInitiated(), so that a report sent while the content is being set up is
    // heard.
    _content->addEventListener(ITEM_UPDATED, { this, &PlaceHolder::contentDrawn });
    addInitiated(_content)->setVoData(_voData);
    _content->setSize(unscaledWidth, unscaledHeight);
}

void PlaceHolder::clearPlaceholder()
{
    // The listener goes first, so that a content on its way out can't set off contentDrawn().
    if (_content)
        _content->removeEventListenersOf(this);
    dispose(_content);
}

void PlaceHolder::updateDisplay(int index, const PlaceholderData& data, const QString& path, std::optional<quint32> color)
{
    _index = index;
    // The local Ref holds the content through the call: a listener to UPDATED may call setType()
    // or clearPlaceholder() in the middle of it.
    if (const Ref<BasePlaceHolder> content = _content)
        content->updateDisplay(index, data, path, color);
}

void PlaceHolder::resize()
{
    BasePlaceHolder::resize();
    drawHitArea();
    if (const Ref<BasePlaceHolder> content = _content)
        content->setSize(unscaledWidth, unscaledHeight, Force::Yes);
}

void PlaceHolder::contentDrawn()
{
    // Set before the dispatch, so that a listener finds the slot already drawn.
    _drawn = true;
    dispatch<TavroEvent>(UPDATED);
}

void PlaceHolder::setVoData(VOChartData* data)
{
    BasePlaceHolder::setVoData(data);
    if (_content)
        _content->setVoData(data);
}

void PlaceHolder::setColor(quint32 color)
{
    if (_content)
        _content->setColor(color);
}

void PlaceHolder::setFontSize(int size)
{
    if (_content)
        _content->setFontSize(size);
}

void PlaceHolder::setAllowList(const QStringList& kinds)
{
    // setType() copies _allowList into a later content, so the slot has to take the list as well
    // as the present content.
    BasePlaceHolder::setAllowList(kinds);
    if (_content)
        _content->setAllowList(kinds);
}

void PlaceHolder::setPadPercentage(double share)
{
    if (_content)
        _content->setPadPercentage(share);
}

void PlaceHolder::setOutLine(bool outLine)
{
    if (_content)
        _content->setOutLine(outLine);
}

void PlaceHolder::setSingleIconType(bool single)
{
    BasePlaceHolder::setSingleIconType(single);
    if (_content)
        _content->setSingleIconType(single);
}

void PlaceHolder::setForceDraw(bool force)
{
    BasePlaceHolder::setForceDraw(force);
    if (_content)
        _content->setForceDraw(force);
}

void PlaceHolder::setImageClip(const QString& clip)
{
    if (_content)
        _content->setImageClip(clip);
}

void PlaceHolder::setImageScaleType(int type)
{
    if (_content)
        _content->setImageScaleType(type);
}

QRectF PlaceHolder::rectPosition() const
{
    const DisplayObject* space = parent() ? static_cast<const DisplayObject*>(parent()) : this;
    const QPointF first = space->toStage(rectBounds().topLeft());
    const QPointF second = space->toStage(rectBounds().bottomRight());
    // Corners (10, 20) and (110, 70) give QRectF(10, 20, 110, 70), whose right() says 120: read
    // the far corner from width() and height().
    return { first.x(), first.y(), second.x(), second.y() };
}

// A text is picked by itself.
void PlaceHolder::rolledOver()
{
    if (_type == STR_TEXT)
        return;
    // These two are needed just while the pointer is over the slot; rolledOut() has to drop the
    // same pair.
    addEventListener(PointerEvent::Click, { this, &PlaceHolder::clicked });
    addEventListener(PointerEvent::RollOut, { this, &PlaceHolder::rolledOut });
    ChartSelector::instance().setWatchingItem(this);
}

void PlaceHolder::rolledOut()
{
    removeEventListener(PointerEvent::Click, { this, &PlaceHolder::clicked });
    removeEventListener(PointerEvent::RollOut, { this, &PlaceHolder::rolledOut });
    ChartSelector::instance().setWatchingItem(nullptr);
}

void PlaceHolder::clicked(Event& event)
{
    event.stopImmediatePropagation();
    ChartSelector::instance().setSelectedItem(this);
}

void PlaceHolder::setSelected(bool selected)
{
    // The new state is stored before the test. The chart hears of a change from false to true; a
    // change to false stays silent, which deselect() relies on.
    if (std::exchange(_selected, selected) == selected || !selected)
        return;
    if (auto* chart = ancestor<TavroChart>())
        chart->setIconChanger(this);
}

void PlaceHolder::clearSelection()
{
    _selected = false;
    if (auto* chart = ancestor<TavroChart>())
        chart->clearIconSelection();
}

std::optional<QRectF> PlaceHolder::watchedIn(const DisplayObject& space)
{
    return frameIn(space).adjusted(-2, -2, 2, 2);
}

std::optional<QRectF> PlaceHolder::selectedIn(const DisplayObject& space)
{
    // Asking for the frame also selects the slot. A frame of 100 x 50 at (10, 10) becomes 102 x 52
    // at (8, 8), as the right and bottom edges stay.
    setSelected(true);
    return frameIn(space).adjusted(-2, -2, 0, 0);
}

// From one icon to the next, the host's panel stays open.
void PlaceHolder::deselect(const Selectable* successor)
{
    // Without a successor, or with one that is no PlaceHolder, the cast gives null and the chart's
    // selection is cleared too.
    const auto* next = dynamic_cast<const PlaceHolder*>(successor);
    if (next && next->type() != STR_IMAGE)
        setSelected(false);
    else
        clearSelection();
}

QRectF PlaceHolder::frameIn(const DisplayObject& space) const
{
    // Two opposite corners are mapped. In a mirrored space they may come out as (100, 0) and (0,
    // 50), a width of -100, which normalized() turns into 100 x 50 at (0, 0).
    return QRectF(mapTo(&space, {}), mapTo(&space, { unscaledWidth, unscaledHeight })).normalized();
}

} // namespace rillex::charts
