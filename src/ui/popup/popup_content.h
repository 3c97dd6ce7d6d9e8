#pragma once

#include "ui/controls/vx_component.h"

namespace rillex {
class Group;
}

namespace rillex::ui {

class CustomScroller;

// The body of a popup: whatever is added stands below the other, between the paddings, with gaps and dividers in between.
// Adding does not lay out: resize() does, and so does every display update.
class PopupContentBase : public VXComponent {
public:
    template <typename T> T* addContent(const Ref<T>& object) // returns the object
    {
        append(object);
        return object;
    }
    void addGap(int pixels);
    void addDivider();
    void resize() override;

    double contentHeight() const { return _contentHeight; } // of all that is there, as resize() found it

    int paddingLeft = 0;
    int paddingRight = 0;

protected:
    virtual Sprite* contentBase() { return this; }
    virtual double highest() const { return height(); } // that an object may be

private:
    struct Entry {
        double gap = 0;
        Weak<DisplayObject> object;
    };
    void append(const Ref<DisplayObject>& object);
    void append(const Entry& entry);

    QList<Entry> _entries;
    double _contentHeight = 0;
};

// A body that scrolls.
class PopupContent : public PopupContentBase {
public:
    VXComponent* getContentBase() const { return _base; }
    void resize() override;

protected:
    void createChildren() override;
    void drawBG() override;
    Sprite* contentBase() override;
    double highest() const override { return std::numeric_limits<double>::infinity(); }

private:
    CustomScroller* _scroller = nullptr; // all three are below this component
    Group* _group = nullptr;
    VXComponent* _base = nullptr;
};

} // namespace rillex::ui
