#pragma once

#include "runtime/display/display_object.h"
#include "runtime/event/input_events.h"

namespace rillex {

enum class FocusCause { Program, Pointer, Tab };

// A display object that can be the target of pointer, keyboard and focus events.
class InteractiveObject : public DisplayObject {
public:
    // Switched off, the object lets the pointer through to what lies behind it; its children decide for themselves.
    bool acceptsPointer() const { return _acceptsPointer; }
    virtual void setAcceptsPointer(bool accepts) { _acceptsPointer = accepts; }

    bool hasHandCursor() const { return _handCursor; }
    void setHandCursor(bool hand) { _handCursor = hand; }
    bool acceptsDoubleClick() const { return _doubleClick; } // otherwise two clicks are two clicks
    void setAcceptsDoubleClick(bool accepts) { _doubleClick = accepts; }

    // The tab key walks through the objects that take part, by index first (-1: none), then in the order of the tree.
    bool takesTab() const { return _tab; }
    void setTakesTab(bool takes) { _tab = takes; }
    int tabIndex() const { return _tabIndex; }
    void setTabIndex(int index) { _tabIndex = index; }
    virtual bool takesFocusOnPress() const { return false; }

    bool hasFocus() const;
    // Whether typing has a place to go while this has the focus. What is no field itself opens one for the first key, which may
    // be a dead one: the rest of what is being composed goes there.
    virtual bool takesTyping() const { return false; }

    // What the input of the host reaches once its event has been dispatched and nobody prevented it. While the button is
    // down, moves and the release reach what was pressed.
    virtual void handlePointer(PointerEvent&) {}
    virtual void handleKey(KeyEvent&) {}

    // The keyboard begins to talk to this object, and ceases to: with the focus, and with the window's activity. The
    // first comes after the focus event, the second before it.
    virtual void keyboardArrived(FocusCause) {}
    virtual void keyboardLeaving() {}

private:
    bool _acceptsPointer = true;
    bool _handCursor = false;
    bool _doubleClick = false;
    bool _tab = false;
    int _tabIndex = -1;
};

} // namespace rillex
