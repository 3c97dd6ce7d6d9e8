#pragma once

#include "custom/view/scroller/scrollbar/horizontal_sprite_scroll_bar.h"
#include "custom/view/scroller/scrollbar/vertical_sprite_scroll_bar.h"

namespace rillex::custom {

class ThrowEffect;
class TouchScrollHelper;

// Shows a part of something larger, which is scrolled by a finger that drags and throws it, by the wheel, by bars and by
// calls. It doesn't measure its content: a kind says how far it goes. Nor does it clip it; its owner sets a clip rectangle.
//
//     TankList::TankList() { setCanScrollHorizontally(false); }
//
//     void TankList::createChildren()
//     {
//         SpriteScroller::createChildren();
//         for (const Tank& tank : _tanks)
//             addElement(make<TankRow>(tank));
//         createScrollBars();
//         enableScroll();
//     }
//
//     void TankList::resize()
//     {
//         SpriteScroller::resize();
//         setMaxVerticalScrollPosition(placeRows() - unscaledHeight);
//     }
//
// What it tells stands in SpriteScrollerEventConstants.
class SpriteScroller : public CustomSprite, public Scrollable {
public:
    SpriteScroller();
    ~SpriteScroller() override;

    const QString& guid() const { return _guid; }
    bool canScrollHorizontally() const { return _horizontal.canScroll; }
    void setCanScrollHorizontally(bool can) { _horizontal.canScroll = can; } // bars come only for what it can when they are made
    bool canScrollVertically() const { return _vertical.canScroll; }
    void setCanScrollVertically(bool can) { _vertical.canScroll = can; }

    // How far the content is moved to the left and up. A position stays within its range, and is 0 where it can't scroll.
    double horizontalScrollPosition() const { return _horizontal.position; }
    void setHorizontalScrollPosition(double position) override;
    double verticalScrollPosition() const { return _vertical.position; }
    void setVerticalScrollPosition(double position) override;
    double maxHorizontalScrollPosition() const { return _horizontal.maximum; }
    void setMaxHorizontalScrollPosition(double maximum);
    double maxVerticalScrollPosition() const { return _vertical.maximum; }
    void setMaxVerticalScrollPosition(double maximum);

    // Without an event, and also where it can't scroll otherwise
    void scrollTo(double h, double v);
    void scrollHTo(double h);
    void scrollVTo(double v);
    // With the events of a whole scroll, or with that of the change alone
    void doManualScroll(double h, double v);
    void doManualHorizontalScroll(double h);
    void doManualVerticalScroll(double v);

    // The state of a scroll. The content takes no pointer while it scrolls.
    void enableScroll(); // listens to the pointer
    void disableScroll(); // for as long as something else is dragged
    void beginScroll(const PointerEvent* press); // a touch that its owner hands over; without one a scroll under way ends
    void scrollBegin() override;
    void scrollComplete() override;
    bool isScrolling() const { return _isScrolling; }
    void setScrolling(bool scrolling);
    bool isTouchScrolling() const;
    void stopAnimations();

    void showVScrollBar(bool show);
    void showHScrollBar(bool show);

    // The content, from back to front. Elements are only taken once the scroller has been shown.
    template <typename T> Ref<T> addElement(const Ref<T>& element)
    {
        if (viewport)
            viewport->addChild(element);
        return element;
    }
    DisplayObject* removeElement(DisplayObject* element);
    DisplayObject* getElementAt(int index) const { return viewport ? viewport->childAt(index) : nullptr; }
    int numElements() const { return viewport ? viewport->childCount() : 0; }
    virtual void removeAllElements();
    QPointF mouseLocation() const { return pointerPosition(); }
    QPointF mouseLocationViewport() const { return viewport ? viewport->pointerPosition() : pointerPosition(); }

    void resize() override;
    void removeAllItems() override;
    const PropertyTable& properties() const override;

    // The names by which a throw moves the positions
    inline static const QString HORIZONTAL_SCROLL_POSITION = u"horizontalScrollPosition"_s;
    inline static const QString VERTICAL_SCROLL_POSITION = u"verticalScrollPosition"_s;

protected:
    void createChildren() override;
    void createScrollBars();
    void resizeScrollBar();
    bool isVScrollBarVisible() const { return uiVerticalScrollBar && uiVerticalScrollBar->contentHeight() > 0; }
    bool isHScrollBarVisible() const { return uiHorizontalScrollBar && uiHorizontalScrollBar->contentWidth() > 0; }
    void setMinHorizontalScrollPosition(double minimum);
    void setMinVerticalScrollPosition(double minimum);

    // Settings of a kind, for its constructor
    bool boolTouchScroll = true;
    bool _boolShowScrollOnHover = false; // the bars show only while the pointer is there
    bool boolBubbleEvent = false;
    bool hasScrollBarBG = false;
    int scrollBarShapeType = 2; // 2: thumbs with round ends

    Ref<CustomSprite> viewport; // holds the elements, and is moved
    Ref<VerticalSpriteScrollBar> uiVerticalScrollBar;
    Ref<HorizontalSpriteScrollBar> uiHorizontalScrollBar;
    VOComponentStyle voStyle;
    int intScrollBarW;
    int intMouseWheelScrollOffset;

private:
    struct Range {
        double position = 0;
        double minimum = 0;
        double maximum = 0;
        bool canScroll = true;

        double bounded(double value) const;
    };
    void dispatchScroll(const QString& type);
    void horizontalRangeChanged();
    void verticalRangeChanged();
    void setScrollBarAlpha(double alpha);
    void hideScrollBars();

    // The pointer
    void mouseOverHandler();
    void rollOutHandler();
    void mouseWheelHandler(PointerEvent& event);
    void mouseDownScrollHandler(PointerEvent& event) { beginScroll(&event); }
    void mouseUpScrollHandler();
    void createTouchScrollHelper();
    void performDrag(QPointF offset);
    void performThrow(QPointF velocity);
    QPointF inOwnCoordinates(QPointF stageWay) const { return fromStage(stageWay) - fromStage({}); }

    const QString _guid;
    Range _horizontal;
    Range _vertical;
    bool _isScrolling = false;
    bool _isMouseOver = false;
    QPointF _beforeTouchScroll; // the positions
    Ref<TouchScrollHelper> touchScrollHelper;
    Ref<ThrowEffect> throwEffect; // from the first throw on
};

} // namespace rillex::custom
