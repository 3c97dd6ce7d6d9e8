/*
 * Turns the layout's settings into slots, keyed by column, row, inset or outside, and index, which
 * the derived classes look up and place. updateAlignment() keeps a fixed order: prepare the
 * elements, find the pads, file the elements with their sizes, place them, and drop the slots. The
 * run methods lay a row along the shape, keep elements inside while they fit and push the others
 * beyond its end. Positions are worked out in the base element's coordinates and mapped into each
 * element's parent at the last moment.
 */
#include "charts/placement/rect_layout_manager.h"

#include "charts/view/controls/text_field_sprite.h"
#include "charts/view/placeholders/place_holder.h"
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

using namespace ChartConstants;
using Element = VOChartLayout::Element;

void RectLayoutManager::updateAlignment(const QRectF& shape)
{
    // The later steps use the layout and the base element without asking again, so both are
    // checked here.
    if (!layout() || !_frame.baseElement)
        return;
    _shape = shape;
    // Has to come before the filing, which copies the sizes: an element resized afterwards would
    // be placed by its old size.
    prepareElements();
    findPads();
    fileElements();
    placeElements();
    _slots.clear();
}

// An artwork's pads are in its own units, and grow with the item's thickness.
void RectLayoutManager::findPads()
{
    // At a scale factor of 2 each pad is 14, unless the artwork brings its own.
    const int plain = toInteger(7 * appScaleFactor);
    _horizontalPads = _verticalPads = { plain, plain };

    const auto* item = as<BaseSeriesItem>(_frame.baseElement.get());
    const bool isUpright = _voChartData->chartAlignment == alignVertical;
    const int designed = !item ? 0 : isUpright ? item->viewWidth : item->viewHeight;
    // An upright item designed 40 wide and shown 60 wide has the ratio 1.5, so a begin pad of 10
    // becomes 15. Without a designed size the ratio is 0, and so is any pad that the artwork sets.
    const double ratio = designed > 0 ? double(isUpright ? _frame.unscaleWidth : _frame.unscaleHeight) / designed : 0;
    const VOMcAssetsProperties& artwork = _voChartData->voMcAssetsProperties;
    Pads& along = isUpright ? _verticalPads : _horizontalPads;
    // The pads lie along the item's growth, although the ratio comes from its thickness. An
    // artwork pad of 0 means none is set, and the plain one stays.
    if (artwork.beginPad != 0)
        along.begin = toInteger(artwork.beginPad * ratio);
    if (artwork.endPad != 0)
        along.end = toInteger(artwork.endPad * ratio);
}

void RectLayoutManager::fileElements()
{
    // Both lists must keep the order of the Column and Row enumerators, because the index found is
    // cast to them.
    static const QStringList columns { positionLeft, positionCenter, positionRight };
    static const QStringList rows { positionTop, positionMiddle, positionBottom };
    _slots.clear();
    for (const Element kind : { Element::Label, Element::Value, Element::Placeholder }) {
        DisplayObject* shown = element(kind);
        const VOChartLayout::Placement placement = layout()->placementOf(kind);
        const qsizetype column = columns.indexOf(placement.hPosition);
        const qsizetype row = rows.indexOf(placement.vPosition);
        // An unknown position has the index -1, and its element stays where it is.
        if (!shown || column < 0 || row < 0)
            continue;
        const bool isLabel = kind == Element::Label;
        QSize size(toInteger(shown->width()), toInteger(shown->height()));
        // Any rotation of a label counts as a quarter turn: 80 by 20 is filed as 20 by 80.
        if (isLabel && shown->rotation() != 0)
            size.transpose();
        const Key key { Column(column), Row(row), placement.inset ? Inset : Outside, placement.posIndex };
        // A slot holds one element. If two kinds want the same one, the later in the loop wins:
        // the value over the label, the placeholder over both.
        _slots.removeIf([&](const Slot& other) { return other.key == key; });
        _slots.append({ key, shown, placement.itemBaseHPos, placement.itemBaseVPos, placement.outerTop, size.width(), size.height(), gap(),
            isLabel ? 0 : gap() });
    }
}

// Null means either that the layout hides this kind or that the frame has no such element; callers
// treat both alike.
DisplayObject* RectLayoutManager::element(Element kind) const
{
    if (!layout()->placementOf(kind).show)
        return nullptr;
    if (kind == Element::Placeholder)
        return _frame.elementPlaceholder.get();
    return kind == Element::Label ? _frame.elementLabel.get() : _frame.elementValue.get();
}

// The pointer leads into _slots, so it holds only until that list changes, at the latest until
// updateAlignment() clears it.
const RectLayoutManager::Slot* RectLayoutManager::slot(Column column, Row row, Where where, int index) const
{
    const Key key { column, row, where, index };
    const auto found = std::find_if(_slots.cbegin(), _slots.cend(), [&](const Slot& slot) { return slot.key == key; });
    return found == _slots.cend() ? nullptr : &*found;
}

// --- Runs

void RectLayoutManager::placeInsetRun(Row row, Run& run, std::optional<int> firstPushedGap) const
{
    // In a run of 100 with a begin pad of 7, an element 60 wide fits and uses the run up to 67. A
    // second one of 40 would reach 107, so with hPad 4 it is pushed out to 104.
    if (const Slot* first = slot(Left, row, Inset, 0)) {
        if (_horizontalPads.begin + first->width < run.length)
            placeInside(*first, run, _horizontalPads.begin, positionLeft);
        else
            pushBeyondRun(*first, run, firstPushedGap.value_or(first->hPad));
    }
    if (const Slot* second = slot(Left, row, Inset, 1)) {
        if (run.innerExtent + second->width < run.length)
            placeInside(*second, run, run.innerExtent + second->hPad, positionLeft);
        else
            pushBeyondRun(*second, run, second->hPad);
    }

    // At the far end the second element is the outer one.
    if (const Slot* last = slot(Right, row, Inset, 1))
        run.reservedRoom = last->width + last->hPad;
    for (const int index : { 0, 1 }) {
        const Slot* atEnd = slot(Right, row, Inset, index);
        if (!atEnd)
            continue;
        // Index 0 leaves room for index 1. In a run of 100 with an end pad of 7, let index 1 be 20
        // wide with hPad 4, which reserves 24. Index 0 with width 30 then needs 61 and begins at
        // 39; index 1 needs 27 and begins at 73, 4 behind it.
        const int room = atEnd->width + _horizontalPads.end + (index == 0 ? run.reservedRoom : 0);
        if (run.innerExtent + room < run.length)
            placeInside(*atEnd, run, toInteger(run.length - room), positionRight);
        else
            pushBeyondRun(*atEnd, run, atEnd->hPad);
    }
}

void RectLayoutManager::placeInside(const Slot& slot, Run& run, int distance, const QString& align) const
{
    setX(slot, xAlongRun(distance, slot.width));
    format(slot, Ground::Inner);
    alignAcross(slot, align);
    run.innerExtent = distance + slot.width;
}

void RectLayoutManager::pushBeyondRun(const Slot& slot, Run& run, int gap) const
{
    const int distance = toInteger(run.outerEdge + gap);
    setX(slot, xAlongRun(distance, slot.width));
    format(slot, Ground::Outer);
    alignAcross(slot, positionLeft);
    // The inner extent moves out too. After one element has left the shape, those that follow in
    // the row fail the test for fitting and line up behind it, which keeps their order.
    run.outerEdge = run.innerExtent = distance + slot.width;
}

// --- Elements

QPointF RectLayoutManager::mapped(const Slot& slot, QPointF point) const
{
    // An element without a parent has no coordinates to map into, and gets 0.
    const Sprite* container = slot.element->parent();
    return container ? _frame.baseElement->mapTo(container, point) : QPointF();
}

void RectLayoutManager::setX(const Slot& slot, double x) const
{
    // The other coordinate is passed as 0 and dropped again, which is right as long as the mapping
    // neither rotates nor skews. The same goes for setY().
    slot.element->setX(mapped(slot, QPoint(toInteger(x), 0)).x());
}

void RectLayoutManager::setY(const Slot& slot, double y) const
{
    slot.element->setY(mapped(slot, QPoint(0, toInteger(y))).y());
}

void RectLayoutManager::format(const Slot& slot, Ground ground) const
{
    // Indexed by the slot's column or row. A bar begins at the left, but a column has its tip in
    // the top row, hence the reverse order.
    static constexpr End endsOfBar[] { End::Begin, End::Middle, End::Tip };
    static constexpr End endsOfColumn[] { End::Tip, End::Middle, End::Begin };
    const QString& alignment = _voChartData->chartAlignment;
    // With neither alignment the end is the middle, which an artwork that demands "both" still
    // covers.
    const End end = alignment == alignHorizontal ? endsOfBar[slot.key.column] : alignment == alignVertical ? endsOfColumn[slot.key.row] : End::Middle;
    changeElementFormat(slot.element, ground, end);
}

void RectLayoutManager::alignAcross(const Slot& slot, const QString& align)
{
    if (auto* text = as<TextFieldSprite>(slot.element.get()))
        text->setAlign(align);
}

void RectLayoutManager::alignDown(const Slot& slot, const QString& align)
{
    if (auto* text = as<TextFieldSprite>(slot.element.get()))
        text->setVAlign(align);
}

void RectLayoutManager::setExactTextFieldSize(DisplayObject* element) const
{
    // A text of 50 by 20 with a gap of 7 gets a box of 57 by 23.5.
    if (auto* text = as<TextFieldSprite>(element))
        text->setSize(text->textWidth() + gap(), text->textHeight() + gap() / 2.0);
}

} // namespace rillex::charts
