/*
 * Shows a list of items through a scroller, and by default reuses the row components that scroll
 * out of sight for the items that scroll in. The list holds items, selection and layout, while its
 * viewport turns the scroll position into a range of indices and fills, places or hides rows for
 * it. Positions are reckoned along one axis and turned at the edges, so the same arithmetic serves
 * both directions. Setters that change what a row shows or where it lies call reset(), which drops
 * the rows; the next updateDisplayList() makes them anew.
 */
#include "runtime/component/list_view.h"

namespace rillex {

// The viewport: it keeps the rows that can be seen, and gives those that left to the items that come.
class ListView::Rows : public Component, public Viewport {
public:
    explicit Rows(ListView& list) : _list(&list)
    {
        for (const QString& type : { PointerEvent::Over, PointerEvent::Out, PointerEvent::Down, PointerEvent::Up, PointerEvent::Click })
            addEventListener(type, { this, &Rows::pointerChanged });
    }

    Component& view() override { return *this; }
    QSizeF contentSize() const override { return _list ? _list->turned(QSizeF(room().width(), length())) : QSizeF(); }
    QPointF scrollPosition() const override { return _list ? _list->turned(QPointF(0, _position)) : QPointF(); }

    void setScrollPosition(QPointF position) override
    {
        if (!_list)
            return;
        // Whole pixels, from 0 to the last position that still fills the room: with a length of
        // 500 and a room of 120, a request for 450.7 becomes 380. Content shorter than the room
        // stays at 0.
        const double kept = std::clamp(std::floor(_list->turned(position).y()), 0.0, std::max(0.0, length() - room().height()));
        if (kept == _position)
            return;
        _position = kept;
        placeRows();
        dispatch(Scrolled);
    }

    ItemRenderer* row(int index) const { return _shown.value(index).get(); }

    // The scroll position stays as it is; updateDisplayList() brings it back into range once the
    // new length counts.
    void reset() // new items, or rows of another kind
    {
        removeChildren();
        _shown.clear();
        _spare.clear();
        invalidateDisplayList();
        dispatch(ContentChanged);
    }

    double measuredRowHeight()
    {
        // Measures a trial row as a child, so that it is validated in its place among the styles.
        // The result is kept until a style changes. Without items or a parent the 30 below serves,
        // and it isn't kept, so a later call can still measure.
        if (_measured <= 0 && count() > 0 && parent()) {
            const auto row = _list->_create();
            row->setLabel(u"X"_s);
            addChild(row);
            row->validateNow();
            _measured = _list->_isAcross ? row->preferredWidth() : row->preferredHeight();
            removeChild(row);
        }
        return _measured > 0 ? _measured : 30;
    }

protected:
    void styleChanged(const QString& key) override
    {
        _measured = 0;
        Component::styleChanged(key);
        dispatch(ContentChanged);
    }

    void updateDisplayList(double width, double height) override
    {
        Component::updateDisplayList(width, height);
        setClipRect(QRectF(0, 0, width, height));
        // Looks idle but clamps again, since the room or the length may have changed. It places no
        // rows if the position holds, hence the call after it.
        setScrollPosition(scrollPosition());
        placeRows();
    }

private:
    int count() const { return _list && _list->_items ? int(_list->_items->size()) : 0; }
    // The last row has no gap after it: 3 rows of 20 with a gap of 5 take 75 - 5 = 70. An empty
    // list would give -5, which becomes 0.
    double length() const { return std::max(0.0, _list->pitch() * count() - _list->_gap); }
    QSizeF room() const { return _list->turned(QSizeF(width(), height())); }

    void placeRows()
    {
        if (!_list)
            return;
        const double pitch = _list->pitch();
        const QSizeF size = _list->turned(QSizeF(room().width(), _list->rowHeight()));
        // The range takes in rows that are cut off at either edge. With a pitch of 25, a position
        // of 30 and a room of 100, first is 1 and end is ceil(5.2) = 6, so rows 1 to 5 show and
        // row 1 starts at -5.
        const int first = std::max(0, int(_position / pitch));
        const int end = std::min(count(), int(std::ceil((_position + room().height()) / pitch)));
        for (auto row = _shown.begin(); row != _shown.end();) {
            if (row.key() >= first && row.key() < end) {
                ++row;
                continue;
            }
            (*row)->setVisible(false);
            // A kept row stays under its own index, hidden. Others go to _spare before any new row
            // is filled, so that fill() finds them there.
            if (_list->_keepsRows) {
                ++row;
                continue;
            }
            _spare.append(*row);
            row = _shown.erase(row);
        }
        if (_list->_keepsRows)
            fillAll();
        for (int index = first; index < end; ++index) {
            Ref<ItemRenderer>& row = _shown[index];
            if (!row)
                row = fill(index);
            row->setVisible(true);
            row->setActualSize(size.width(), size.height());
            const QPointF place = _list->turned(QPointF(0, index * pitch - _position));
            row->move(place.x(), place.y());
        }
    }

    // Relies on the kept rows having the indices from 0 without a hole, so their number is the
    // first index still to make. That holds because reset() empties _shown whenever keeping is
    // switched on or off.
    void fillAll()
    {
        for (int index = int(_shown.size()); index < count(); ++index) {
            _shown[index] = fill(index);
            _shown[index]->setVisible(false);
        }
    }

    // A spare row still carries its former item, so whatever depends on the item or the index is
    // set again here, and the hover and press states are cleared.
    Ref<ItemRenderer> fill(int index)
    {
        Ref<ItemRenderer> row = _spare.isEmpty() ? addChild(_list->_create()) : _spare.takeLast().get();
        const Value item = _list->_items->at(index);
        row->setItemIndex(index);
        row->setLast(index == count() - 1);
        row->setLabel(_list->labelOf(item));
        row->setData(item);
        row->setSelected(index == _list->_selectedIndex);
        row->setPointerState(false, false);
        return row;
    }

    void pointerChanged(PointerEvent& event)
    {
        auto* row = event.targetAs<ItemRenderer>();
        if (!row || !_list)
            return;
        const QString& type = event.type();
        // Over keeps a press that the row still shows while the button is down; Out, Up and Click
        // end it.
        row->setPointerState(
            type != PointerEvent::Out, type == PointerEvent::Down || (type == PointerEvent::Over && event.buttonDown && row->isPressed()));
        if (type == PointerEvent::Click) // a press would also select where somebody only scrolls
            _list->selectByUser(row->itemIndex());
    }

    // Weak, because the list owns this object through _rows; a strong reference back would keep
    // both alive for good.
    Weak<ListView> _list;
    // By item index. Holds the rows in sight, or one for each item if rows are kept.
    QHash<int, Ref<ItemRenderer>> _shown;
    QList<Ref<ItemRenderer>> _spare; // hidden children
    // Along the rows, whichever way they lie.
    double _position = 0;
    double _measured = 0;
};

// The viewport exists from here on, so setters work before createChildren(); the scroller doesn't,
// so they must check for it.
ListView::ListView() : _create([] { return make<ItemRenderer>(); }), _rows(make<Rows>(*this))
{
    setTakesTab(true);
    addEventListener(KeyEvent::Down, { this, &ListView::keyPressed });
}

void ListView::createChildren()
{
    Component::createChildren();
    _scroller = addChild(make<Scroller>());
    allowScrolling();
    _scroller->setViewport(_rows);
}

void ListView::allowScrolling()
{
    _scroller->setStyle(u"horizontalScrollPolicy"_s, _isAcross ? u"auto"_s : u"off"_s);
    if (_isAcross)
        _scroller->setStyle(u"verticalScrollPolicy"_s, u"off"_s);
}

void ListView::setLayout(const LineLayout& layout)
{
    // A gap below 0 counts as 0. As rowHeight() is above 0 too, placeRows() can divide by the
    // pitch.
    _gap = std::max(0.0, layout.gap);
    _isAcross = layout.direction == LineLayout::Direction::Horizontal;
    if (_scroller)
        allowScrolling();
    _rows->reset();
    invalidateSize();
}

void ListView::setDataProvider(const Ref<List>& items)
{
    _items = items;
    _rows->reset();
    invalidateSize();
}

void ListView::setLabelField(const QString& field)
{
    _labelField = field;
    _rows->reset();
}

void ListView::setRowFactory(const RowFactory& create)
{
    _create = create;
    _rows->reset();
}

void ListView::setKeepsRows(bool keeps)
{
    if (keeps == _keepsRows)
        return;
    _keepsRows = keeps;
    _rows->reset();
}

double ListView::rowHeight() const
{
    return _rowHeight > 0 ? _rowHeight : _rows->measuredRowHeight();
}

void ListView::setRowHeight(double height)
{
    if (height == _rowHeight)
        return;
    _rowHeight = height;
    _rows->reset();
    invalidateSize();
}

// An item's own text serves where it has no such field.
QString ListView::labelOf(const Value& item) const
{
    const Value label = item[_labelField];
    return label.isNone() ? item.toText() : label.toText();
}

Value ListView::selectedItem() const
{
    return _items ? _items->at(_selectedIndex) : Value();
}

// Tells nobody of the change; selectByUser() does that. A row that doesn't exist at the moment
// picks up its state from _selectedIndex in fill().
void ListView::setSelectedIndex(int index)
{
    if (index == _selectedIndex)
        return;
    if (ItemRenderer* row = rowAt(_selectedIndex))
        row->setSelected(false);
    _selectedIndex = index;
    if (ItemRenderer* row = rowAt(index))
        row->setSelected(true);
}

void ListView::selectByUser(int index)
{
    if (index == _selectedIndex || !isEnabled())
        return;
    // The index is set before the event goes out, so listeners already read the new selection.
    setSelectedIndex(index);
    dispatch(Event::Change);
}

void ListView::keyPressed(KeyEvent& event)
{
    const int step = event.key == Qt::Key_Down ? 1 : event.key == Qt::Key_Up ? -1 : 0;
    // With nothing selected, Down gives 0 and Up gives -2, which is out of range. A key that leads
    // nowhere keeps its default action.
    const int index = _selectedIndex + step;
    if (step == 0 || !_items || index < 0 || index >= _items->size())
        return;
    selectByUser(index);
    scrollToIndex(index);
    event.preventDefault();
}

void ListView::scrollToIndex(int index)
{
    // One pixel wide at the near edge, so that revealing a row doesn't ask for a move across the
    // list. With a pitch of 25 and a height of 20, row 4 spans 100 to 120.
    if (_scroller && index >= 0)
        _scroller->reveal({ turned(QPointF(0, index * pitch())), turned(QSizeF(1, rowHeight())) });
}

ItemRenderer* ListView::rowAt(int index) const
{
    return _rows->row(index);
}

void ListView::measure()
{
    // Asks for room for at most six rows; the scroller takes care of the rest.
    const qsizetype rows = _items ? std::min<qsizetype>(_items->size(), 6) : 1;
    const QSizeF size = turned(QSizeF(150, rows * pitch() - _gap));
    setMeasuredSize(size.width(), size.height());
}

void ListView::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    _scroller->setActualSize(width, height);
}

} // namespace rillex
