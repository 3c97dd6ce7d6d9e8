#pragma once

#include "runtime/event/event.h"

#include <QPointF>

namespace rillex {

// The pointer, a finger or a mouse. All bubble but RollOver and RollOut, which count an object's children as part of it.
class PointerEvent : public Event {
public:
    PointerEvent(const QString& type, QPointF stagePosition, Bubbles bubbles = Bubbles::Yes, Cancelable cancelable = Cancelable::No);

    QPointF stagePosition;
    QPointF localPosition; // in the target's coordinates
    double delta = 0;      // wheel notches, positive away from the user
    bool buttonDown = false;
    Qt::KeyboardModifiers modifiers;
    Ref<Object> relatedObject; // where the pointer went to or came from

    // The change that this event causes is painted right after it, not with the next frame.
    void requestUpdate() { _updateRequested = true; }
    bool isUpdateRequested() const { return _updateRequested; }

    Ref<Event> clone() const override;

    inline static const QString Down = u"mouseDown"_s;
    inline static const QString Move = u"mouseMove"_s;
    inline static const QString Up = u"mouseUp"_s;
    inline static const QString UpOutside = u"releaseOutside"_s; // on what was pressed, when the release was elsewhere
    inline static const QString Click = u"click"_s;
    inline static const QString DoubleClick = u"doubleClick"_s;
    inline static const QString Wheel = u"mouseWheel"_s;
    inline static const QString Over = u"mouseOver"_s;
    inline static const QString Out = u"mouseOut"_s;
    inline static const QString RollOver = u"rollOver"_s;
    inline static const QString RollOut = u"rollOut"_s;

private:
    bool _updateRequested = false;
};

// A key, told to the object that has the keyboard focus.
class KeyEvent : public Event {
public:
    KeyEvent(const QString& type, int key, const QString& text, Qt::KeyboardModifiers modifiers);

    int key; // a Qt::Key
    QString text;
    Qt::KeyboardModifiers modifiers;

    Ref<Event> clone() const override;

    inline static const QString Down = u"keyDown"_s;
    inline static const QString Up = u"keyUp"_s;
};

// The keyboard focus. The two change events come first, to the object that would lose it, and can be cancelled.
class FocusEvent : public Event {
public:
    FocusEvent(const QString& type, Object* related, Cancelable cancelable = Cancelable::No);

    Ref<Object> relatedObject; // the other of the two objects

    Ref<Event> clone() const override;

    inline static const QString In = u"focusIn"_s;
    inline static const QString Out = u"focusOut"_s;
    inline static const QString KeyChange = u"keyFocusChange"_s;
    inline static const QString PointerChange = u"mouseFocusChange"_s;
};

// Text that is about to be typed into a field; preventing it keeps it out.
class TextInputEvent : public Event {
public:
    explicit TextInputEvent(const QString& text);

    QString text;

    Ref<Event> clone() const override;

    inline static const QString Input = u"textInput"_s;
};

} // namespace rillex
