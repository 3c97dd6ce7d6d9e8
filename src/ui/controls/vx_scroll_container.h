#pragma once

#include "ui/controls/custom_scroller.h"
#include "ui/controls/vx_component.h"

namespace rillex::ui {

// Scrolls what its owner adds and places. Items can be added once the container itself has a parent.
class VXScrollContainer : public VXComponent {
public:
    QString scrollerColor; // a palette name, set before the container is first shown
    const QString& verticalScrollPolicy() const { return _verticalScrollPolicy; }
    void setVerticalScrollPolicy(const QString& policy);
    void setVerticalScrollBarPosition(double position);
    CustomScroller* vScroller() const { return _scroller; }

    template <typename T> T* addChildItem(const Ref<T>& item) // returns the item
    {
        _content->addChild(item);
        invalidateDisplayList();
        return item;
    }
    void removeChildItem(DisplayObject* item);
    void removeAllElements();
    int calcultateHeight(); // down to the end of the last visible item, and a little more

    void repaint() override;
    void drawLine(QPointF from, QPointF to, const QString& colorName, double alpha = 1) override; // scrolls with the items

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;

private:
    QString _verticalScrollPolicy = u"auto"_s;
    CustomScroller* _scroller = nullptr; // all three are below this component
    Group* _group = nullptr;
    VXComponent* _content = nullptr;
};

} // namespace rillex::ui
