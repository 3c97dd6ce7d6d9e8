#pragma once

#include "runtime/display/sprite.h"

namespace rillex::charts {
class DottedLine;
}

namespace rillex::stacks {

// The dotted frame around the picture or caption that is being edited. Each family has one, which moves to the stack that has
// selected last. Its line is one pixel of the screen thick, whatever the zoom.
class StackSelector : public Sprite {
public:
    StackSelector();

    DisplayObject* seletedItem() const { return _item.get(); }
    DisplayObject* lastValidSelectedItem() const { return _lastItem.get(); }
    // On the item's own box. The zoom is that of the selector's parent on the screen.
    void select(DisplayObject& item, QSizeF zoom);
    void clear();

    // In the parent's units
    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }

private:
    charts::DottedLine* _frame;
    Weak<DisplayObject> _item;
    Weak<DisplayObject> _lastItem;
    QSizeF _size { 0, 0 };
};

class ImageStackSelector : public StackSelector {
public:
    static ImageStackSelector& instance();
};

class TextStackSelector : public StackSelector {
public:
    static TextStackSelector& instance();
};

} // namespace rillex::stacks
