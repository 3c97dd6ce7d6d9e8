#pragma once

#include "charts/view/editing/dotted_line.h"
#include "charts/view/editing/selectable.h"

namespace rillex::charts {

// The two dotted frames of the chart that is being edited: around what the pointer is over, and around what was picked. There is
// one for all charts; it lies in the container that was built or made editable last.
class ChartSelector : public Sprite {
public:
    static ChartSelector& instance();

    // Both take a Selectable, or null. They remember it weakly, but for one that is no part of the display: that they keep.
    Object* selectedItem() const { return _selected.object.get(); }
    void setSelectedItem(Object* item);
    void setInitSelectedItem(Object* item); // the former one is not told
    Object* watchingItem() const { return _watched.object.get(); }
    void setWatchingItem(Object* item);
    void updateSelectorSize();

    Weak<Object> selectedTxtFld;
    bool textEditMode() const;
    void setShow(bool show) { _selectLayer->setVisible(show); }

    DottedLine* selectFrame() const { return _selected.line; } // null until it is first needed
    DottedLine* watchFrame() const { return _watched.line; }

    // Only the selector itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit ChartSelector(const SingletonLock* lock);

private:
    struct Frame {
        Weak<Object> object;
        Ref<Object> kept;
        QRectF rect;
        Ref<DottedLine> line;

        void take(Object* item);
    };

    void draw(Frame& frame, bool shows, double alpha);

    Ref<Sprite> _selectLayer;
    Frame _watched;
    Frame _selected;
};

} // namespace rillex::charts
