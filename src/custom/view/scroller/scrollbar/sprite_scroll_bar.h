#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex {
class Stage;
}

namespace rillex::custom {

class SpriteScrollBarThumb;

// What a scroll bar needs of the view that holds it.
class Scrollable {
public:
    virtual ~Scrollable() = default;

    virtual void scrollBegin() = 0;
    virtual void scrollComplete() = 0;
    // Any position: the view keeps it within its range and hands it back to the bar.
    virtual void setHorizontalScrollPosition(double position) = 0;
    virtual void setVerticalScrollPosition(double position) = 0;
};

// What both scroll bars have in common: a strip with a thumb that shows which part of the content is seen. A press on the
// strip goes there at once; the thumb follows the pointer until the release, wherever that is. A bar is a child of what it
// scrolls.
class SpriteScrollBar : public CustomSprite {
public:
    void setVoStyle(const VOComponentStyle& style) { _voStyle = style; } // before the bar is shown
    void updateStyles(bool background, int shapeType); // 2: a thumb with round ends
    void setScrollPosition(double position);

    void resize() override;
    void removeAllItems() override;

protected:
    explicit SpriteScrollBar(Qt::Orientation orientation);

    double contentSize() const { return _contentSize; }
    void setContentSize(double size);
    void createChildren() override;
    virtual Ref<SpriteScrollBarThumb> createThumb() const = 0;
    virtual void scrollTo(Scrollable& content, double position) const = 0;

private:
    double length() const { return _orientation == Qt::Vertical ? unscaledHeight : unscaledWidth; }
    double thickness() const { return _orientation == Qt::Vertical ? unscaledWidth : unscaledHeight; }
    double along(QPointF point) const { return _orientation == Qt::Vertical ? point.y() : point.x(); }
    bool isValidScroll() const { return length() > 0 && _contentSize > length(); }
    void resizeThumb();
    void draw();

    void listenForPress();
    void removeEvents();
    void mouseDownHandler(Event& event);
    void mouseMoveHandler(PointerEvent& event);
    void mouseUpHandler(Event& event);
    void followPointer();
    void letGo();

    Qt::Orientation _orientation;
    VOComponentStyle _voStyle;
    bool hasScrollBarBG = false;
    int scrollBarShapeType = 0;

    double _contentSize = 0;
    double _scrollPosition = 0;
    double _thumbTravel = 0; // the thumb moves this far while the content moves that far
    double _contentTravel = 0;
    double _numScrollOffset = 0; // from the thumb's begin to the pointer that drags it

    Ref<SpriteScrollBarThumb> btnThumb;
    Weak<Stage> _dragStage;
};

} // namespace rillex::custom
