#pragma once

#include "runtime/component/group.h"
#include "runtime/component/skinnable_component.h"
#include "runtime/event/input_events.h"

namespace rillex {

// Shows and moves the scroll position of a viewport. Without a skin it draws a plain track and thumb.
// Its style "movementDelta" is the step of the wheel in pixels.
class ScrollBar : public SkinnableComponent {
public:
    enum class Direction { Horizontal, Vertical };
    explicit ScrollBar(Direction direction);

    Viewport* viewport() const { return _view ? _viewport : nullptr; }
    void setViewport(Viewport* viewport);

    // The scroller hands over the wheel. An event that was handled is prevented from scrolling anything else.
    void handleWheel(PointerEvent& event);

    static constexpr double thickness = 8;

protected:
    void measure() override;
    void updateDisplayList(double width, double height) override;
    void scrollBy(double pixels);
    virtual double wheelDistance(double notches) const; // toward the end of the content

private:
    struct Range {
        double visible = 0;
        double content = 0;
        double position = 0;
    };
    Range range() const;
    QRectF thumb() const;
    void press(PointerEvent& event);
    void drag(PointerEvent& event);
    void endDrag(Event& event);

    Direction _direction;
    Weak<Component> _view;
    Viewport* _viewport = nullptr; // valid as long as its view lives
    double _grip = 0;              // where in the thumb the pointer holds it
};

} // namespace rillex
