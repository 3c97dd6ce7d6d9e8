#pragma once

#include "diagrams/elements/control.h"
#include "diagrams/selection/overlay.h"

// There is one of each of these outlines: the diagram that showed it last has it.
namespace rillex::diagrams {

// Only they have a lock to construct themselves with; without one an Error is thrown.
class OverlayLock;

class ElementOverlay : public Overlay {
public:
    using Overlay::Overlay;

    Control* seletedItem() const { return parent() ? _seletedItem.get() : nullptr; }
    Control* lastValidSelectedItem() const { return _seletedItem.get(); } // also once it is cleared
    void showOn(Sprite& diagram, Control& element, const QRectF& box);

private:
    Weak<Control> _seletedItem;
};

// Around the selected element; around a tilted picture it follows the four corners.
class Selector : public ElementOverlay {
public:
    static Selector& instance();
    explicit Selector(const OverlayLock* lock);

    void clear() override; // and the outline of its node

protected:
    void drawBg() override;
};

// Around the node of the selected element.
class GroupSelector : public Overlay {
public:
    static GroupSelector& instance();
    explicit GroupSelector(const OverlayLock* lock);
};

// Around the element under the pointer.
class SelectorTool : public ElementOverlay {
public:
    static SelectorTool& instance();
    explicit SelectorTool(const OverlayLock* lock);
};

} // namespace rillex::diagrams
