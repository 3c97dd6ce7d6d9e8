#pragma once

#include "runtime/object/value.h"

namespace rillex {

enum class EventPhase { Capture, Target, Bubble };
enum class Bubbles { No, Yes };
enum class Cancelable { No, Yes };

// Something that happened, told to listeners by its type, a free text.
class Event : public Object {
public:
    explicit Event(const QString& type, Bubbles bubbles = Bubbles::No, Cancelable cancelable = Cancelable::No);

    const QString& type() const { return _type; }
    bool bubbles() const { return _bubbles == Bubbles::Yes; }
    bool isCancelable() const { return _cancelable == Cancelable::Yes; }

    // The object that the event was dispatched on, and the one whose listeners run now; null once they are gone.
    Object* target() const { return _target.get(); }
    Object* currentTarget() const { return _currentTarget.get(); }
    template <typename T> T* targetAs() const { return as<T>(_target.get()); }
    template <typename T> T* currentTargetAs() const { return as<T>(_currentTarget.get()); }
    EventPhase phase() const { return _phase; }

    void stopPropagation() { _stopped = true; } // the current target's other listeners still run
    void stopImmediatePropagation() { _stopped = _stoppedAtOnce = true; }
    void preventDefault() { _defaultPrevented = isCancelable(); }
    bool isDefaultPrevented() const { return _defaultPrevented; }

    // A fresh event with the same content, for dispatching it again. Subclasses with content of their own override it.
    virtual Ref<Event> clone() const;

    // Types that the runtime itself sends.
    inline static const QString Activate = u"activate"_s;
    inline static const QString Added = u"added"_s;
    inline static const QString AddedToStage = u"addedToStage"_s;
    inline static const QString Change = u"change"_s;
    inline static const QString Complete = u"complete"_s;
    inline static const QString Deactivate = u"deactivate"_s;
    inline static const QString EnterFrame = u"enterFrame"_s;
    inline static const QString PointerLeave = u"mouseLeave"_s;
    inline static const QString Removed = u"removed"_s;
    inline static const QString RemovedFromStage = u"removedFromStage"_s;
    inline static const QString Resize = u"resize"_s;
    inline static const QString Scroll = u"scroll"_s;
    inline static const QString Select = u"select"_s;

private:
    friend class EventDispatcher;

    QString _type;
    Bubbles _bubbles;
    Cancelable _cancelable;
    Weak<Object> _target;
    Weak<Object> _currentTarget;
    bool _sent = false;
    EventPhase _phase = EventPhase::Target;
    bool _stopped = false;
    bool _stoppedAtOnce = false;
    bool _defaultPrevented = false;
};

} // namespace rillex
