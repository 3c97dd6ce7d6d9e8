#pragma once

#include "runtime/event/event.h"

namespace rillex {

class Stage;

// Files that people drag in from elsewhere. Both events bubble from what lies under the pointer.
class FileDragEvent : public Event {
public:
    FileDragEvent(const QString& type, const QStringList& paths) : Event(type, Bubbles::Yes), paths(paths) {}

    const QStringList paths;
    bool isAccepted = false; // a listener of Enter says so, or no Drop follows

    Ref<Event> clone() const override { return make<FileDragEvent>(type(), paths); }

    inline static const QString Enter = u"nativeDragEnter"_s;
    inline static const QString Drop = u"nativeDragDrop"_s;
};

// For hosts. It answers whether the drag is accepted.
bool sendFileDrag(Stage& stage, const QString& type, const QStringList& paths, QPointF position = {});

} // namespace rillex
