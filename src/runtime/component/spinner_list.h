#pragma once

#include "runtime/component/item_renderer.h"
#include "runtime/component/skinnable_component.h"
#include "runtime/event/input_events.h"

namespace rillex {

// What a wheel shows: any number of items, asked for as they come into view. An item is a record with a "label"; it can
// be "enabled" or not, and "emphasized".
struct SpinnerItems {
    int count = 0;
    std::function<Value(int)> at;

    static SpinnerItems of(const Ref<List>& list);
};

// A row of a wheel: its text alone, in the middle.
class SpinnerItemRenderer : public ItemRenderer {
protected:
    void layoutContents(double width, double height) override;
    void drawBackground(double, double) override {}
};

// The rows of a wheel: the selected one in the middle. Only those in view exist.
class SpinnerRows : public Component {
public:
    using RowFactory = std::function<Ref<ItemRenderer>()>;

    SpinnerRows();
    void setRowFactory(const RowFactory& create);
    void setRequestedRowCount(int count);

    void setItems(const SpinnerItems& items);
    const SpinnerItems& items() const { return _items; }
    double rowHeight();
    void remeasure(); // after a style changed that the rows' size depends on

    // In rows: the item whose place is in the middle. A wheel without end repeats its items.
    double position() const { return _position; }
    void setPosition(double position);
    void setEndless(bool endless);
    int indexAt(double position) const;
    int indexAtY(double y);

    const PropertyTable& properties() const override;

protected:
    void measure() override;
    void updateDisplayList(double width, double height) override;
    void styleChanged(const QString& key) override;

private:
    void placeRows();

    RowFactory _create;
    SpinnerItems _items;
    int _requestedRows = 5;
    double _position = 0;
    bool _endless = false;
    QSizeF _rowSize;
    QHash<int, Ref<ItemRenderer>> _shown; // by their place on the wheel
    QList<Ref<ItemRenderer>> _spare; // hidden children
};

// A wheel: the user scrolls the wanted item under the middle. Event::Change comes when the wheel has come to rest on
// another item. The skin's part "dataGroup" is its SpinnerRows.
class SpinnerList : public SkinnableComponent {
public:
    SpinnerList();

    void setItems(const SpinnerItems& items);
    int selectedIndex() const { return _selectedIndex; }
    void setSelectedIndex(int index);
    Value selectedItem() const;
    void setEndless(bool endless);
    void finishRoll(); // at once; the item that was coming to the middle is selected

protected:
    QStringList partNames() const override;
    void partAdded(const QString& name, DisplayObject* part) override;
    Ref<Skin> createDefaultSkin() override;

private:
    void press(PointerEvent& event);
    void drag(PointerEvent& event);
    void endDrag(Event& event);
    void wheel(PointerEvent& event);
    void roll(double position);
    void rest();

    SpinnerItems _items;
    int _selectedIndex = 0;
    bool _endless = false;
    Weak<SpinnerRows> _rows;

    double _rollsTo = 0;
    double _notches = 0; // of the mouse's wheel, not yet a whole one
    double _pressedAt = 0;
    double _positionAtPress = 0;
    double _lastY = 0;
    double _lastTime = 0;
    double _velocity = 0; // rows a millisecond
    bool _dragging = false;
};

// Lines up wheels side by side, under one band that marks what is selected. The skin's part "contentGroup" is the Group
// that holds them.
class SpinnerContainer : public SkinnableComponent {
public:
    void addList(const Ref<SpinnerList>& list);

protected:
    QStringList partNames() const override;
    void partAdded(const QString& name, DisplayObject* part) override;
    Ref<Skin> createDefaultSkin() override;

private:
    QList<Ref<SpinnerList>> _lists;
};

} // namespace rillex
