#pragma once

#include "runtime/display/interactive_object.h"

namespace rillex {

// The pointer on its way over a stage: what lies under it, what is pressed, what it drags, and the events of all that.
class PointerInput {
public:
    explicit PointerInput(Stage& stage) : _stage(stage) {}

    QPointF position() const { return _position; } // on the stage
    bool isButtonDown() const { return _buttonDown; }
    InteractiveObject* over() const { return _over.get(); } // null while the pointer is elsewhere
    InteractiveObject* reached() const; // what lies there by now, also before the pointer has moved again
    // 2 at the second of two presses in quick succession on the same spot, 3 at the third, and so on.
    int pressCount() const { return _pressCount; }

    void press(QPointF position, Qt::KeyboardModifiers modifiers);
    void move(QPointF position, Qt::KeyboardModifiers modifiers);
    void release(QPointF position, Qt::KeyboardModifiers modifiers);
    void wheel(QPointF position, double notches, Qt::KeyboardModifiers modifiers);
    void leave();
    void endPress(); // without a release

    void drag(Sprite* sprite, bool centered, const std::optional<QRectF>& bounds);
    void drop(const Sprite* sprite);

private:
    bool isInside() const;
    void arrive(QPointF position, Qt::KeyboardModifiers modifiers);
    void hover(InteractiveObject* target);
    void countPress(InteractiveObject* target);
    void finishPress(InteractiveObject* pressed, InteractiveObject* releasedOn);
    void pullDragged();

    Ref<PointerEvent> event(const QString& type, const InteractiveObject* target, InteractiveObject* related = nullptr) const;
    void send(const Ref<PointerEvent>& event, InteractiveObject* target, InteractiveObject* handler = nullptr);

    Stage& _stage;
    QPointF _position;
    Qt::KeyboardModifiers _modifiers;
    Weak<InteractiveObject> _over;
    QList<Weak<InteractiveObject>> _entered; // the object under the pointer and its ancestors

    bool _buttonDown = false;
    Weak<InteractiveObject> _pressed;
    Weak<InteractiveObject> _lastPressed;
    QPointF _pressPosition;
    double _pressTime = 0;
    int _pressCount = 0;

    Weak<Sprite> _dragged;
    QPointF _grip; // from the pointer to the dragged object's place, in its parent
    std::optional<QRectF> _dragBounds;
};

} // namespace rillex
