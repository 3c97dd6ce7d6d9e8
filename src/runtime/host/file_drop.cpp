/*
 * Dispatches a fresh event to the object at the position, or to the stage if none, then reads what
 * listeners set.
 */
#include "runtime/host/file_drop.h"

#include "runtime/display/stage.h"

namespace rillex {

bool sendFileDrag(Stage& stage, const QString& type, const QStringList& paths, QPointF position)
{
    const auto event = make<FileDragEvent>(type, paths);
    InteractiveObject* target = stage.objectAt(position);
    (target ? target : &stage)->dispatchEvent(event);
    return event->isAccepted;
}

} // namespace rillex
