/*
 * Shows a wheel through a few reused row renderers around a fractional position counted in rows.
 * Moving the wheel and laying it out both end in placeRows(), which hides the rows that left the
 * view, fills those that came in and moves them to their places. The row height behind that
 * arithmetic is measured from sample items and cached until remeasure() drops it.
 */
#include "runtime/component/spinner_list.h"

#include "runtime/component/styled_text.h"
#include "runtime/object/properties.h"

namespace rillex {

SpinnerItems SpinnerItems::of(const Ref<List>& list)
{
    // The lambda shares ownership of the list, so the list lives as long as these items do. The
    // count is taken once, here; items are read from the list when asked for.
    return { int(list->size()), [list](int index) { return list->at(index); } };
}

void SpinnerItemRenderer::layoutContents(double width, double height)
{
    const QSizeF text = labelDisplay()->preferredSize();
    labelDisplay()->setWidth(text.width());
    labelDisplay()->setHeight(text.height());
    labelDisplay()->move(std::floor((width - text.width()) / 2), std::floor((height - text.height()) / 2));
    labelDisplay()->setAlpha(isSelected() ? 1 : 0.6);
}

SpinnerRows::SpinnerRows() : _create([] { return make<SpinnerItemRenderer>(); })
{
    setChildrenAcceptPointer(false);
}

void SpinnerRows::setRowFactory(const RowFactory& create)
{
    _create = create;
    setItems(_items);
}

void SpinnerRows::setRequestedRowCount(int count)
{
    _requestedRows = count;
    invalidateSize();
}

// Rows are filled only when they come into view, so those already shown would keep their old
// labels; all are dropped, spare ones too. setRowFactory() relies on this to replace rows built by
// the former factory.
void SpinnerRows::setItems(const SpinnerItems& items)
{
    _items = items;
    removeChildren();
    _shown.clear();
    _spare.clear();
    remeasure();
}

void SpinnerRows::setEndless(bool endless)
{
    _endless = endless;
    // Goes through the clamp again: with 5 items, a wheel at 7 that stops being endless goes to 4.
    setPosition(_position);
}

void SpinnerRows::remeasure()
{
    _rowSize = {};
    invalidateSize();
    invalidateDisplayList();
}

// The first items are measured, as a typical sample.
double SpinnerRows::rowHeight()
{
    // Without a parent nothing is measured or cached, and the height is 1. The floor of 1 also
    // keeps the divisions by the row height valid.
    if (!_rowSize.isEmpty() || !parent())
        return std::max(1.0, _rowSize.height());
    const auto row = _create();
    addChild(row);
    for (int index = 0; index < std::min(_items.count, 12); ++index) {
        row->setLabel(_items.at(index)[u"label"_s].toText());
        row->invalidateSize();
        row->validateNow();
        _rowSize = _rowSize.expandedTo({ row->preferredWidth(), row->preferredHeight() });
    }
    removeChild(row);
    return std::max(1.0, _rowSize.height());
}

int SpinnerRows::indexAt(double position) const
{
    if (_items.count == 0)
        return -1;
    const int row = int(std::floor(position + 0.5));
    // C++ remainders keep the sign of the dividend, hence the second step: with 5 items, row -1
    // gives -1, then 4.
    return _endless ? ((row % _items.count) + _items.count) % _items.count : std::clamp(row, 0, _items.count - 1);
}

int SpinnerRows::indexAtY(double y)
{
    // The result is a place on the wheel, neither wrapped nor clamped. At position 3, with height
    // 200 and rows of 40, y = 150 gives floor(3 + 1.25 + 0.5) = 4.
    return int(std::floor(_position + (y - height() / 2) / rowHeight() + 0.5));
}

void SpinnerRows::setPosition(double position)
{
    const double kept = _endless ? position : std::clamp(position, 0.0, std::max(0.0, _items.count - 1.0));
    if (kept == _position)
        return;
    _position = kept;
    placeRows();
}

void SpinnerRows::measure()
{
    // Must come before the width is read, since rowHeight() is what fills _rowSize.
    const double height = rowHeight();
    setMeasuredSize(_rowSize.width(), height * _requestedRows);
}

void SpinnerRows::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    setClipRect(QRectF(0, 0, width, height));
    graphics().clear();
    graphics().beginFill(0, 0);
    graphics().drawRect(0, 0, width, height);
    graphics().endFill();
    placeRows();
}

void SpinnerRows::placeRows()
{
    const double rowHeight = this->rowHeight();
    // Half a row is added because places refer to row centres. With height 200, rows of 40 and
    // position 3.25, reach is 3 and places 1 to 6 are kept.
    const double reach = height() / 2 / rowHeight + 0.5;
    const int first = int(std::ceil(_position - reach));
    const int last = int(std::floor(_position + reach));
    for (auto row = _shown.begin(); row != _shown.end();) {
        if (row.key() >= first && row.key() <= last) {
            ++row;
            continue;
        }
        (*row)->setVisible(false);
        (*row)->setSelected(false);
        // A spare row stays a child, so taking it up again needs no addChild().
        _spare.append(*row);
        row = _shown.erase(row);
    }
    // Rounds as indexAt() does, so the highlighted row is the item that indexAt() reports: 2.5
    // highlights place 3.
    const int middle = int(std::floor(_position + 0.5));
    for (int place = first; place <= last; ++place) {
        if (_items.count == 0 || (!_endless && (place < 0 || place >= _items.count)))
            continue;
        Ref<ItemRenderer>& row = _shown[place];
        if (!row) {
            row = _spare.isEmpty() ? Ref<ItemRenderer>(addChild(_create())) : _spare.takeLast();
            const int index = indexAt(place);
            const Value item = _items.at(index);
            row->setVisible(true);
            row->setItemIndex(index);
            row->setLabel(item[u"label"_s].toText());
            row->setData(item);
        }
        row->setSelected(place == middle);
        row->setActualSize(width(), rowHeight);
        row->move(0, std::floor(height() / 2 + (place - _position - 0.5) * rowHeight));
    }
}

void SpinnerRows::styleChanged(const QString& key)
{
    Component::styleChanged(key);
    // These two colours don't affect the size of a row, so the cached measurement can stay.
    if (key != u"color"_s && key != u"accentColor"_s)
        remeasure();
}

const PropertyTable& SpinnerRows::properties() const
{
    static const PropertyTable table(Component::properties(), { accessor<&SpinnerRows::position, &SpinnerRows::setPosition>(u"position"_s) });
    return table;
}

} // namespace rillex
