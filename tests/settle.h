#pragma once

#include "runtime/object/activity.h"

#include <QCoreApplication>
#include <QTimer>

// Waits until no request or load is under way; false when that takes longer.
inline bool settles(int milliseconds = 10000)
{
    QTimer deadline;
    deadline.setSingleShot(true);
    deadline.start(milliseconds);
    while (rillex::Activity::isUnderWay() && deadline.isActive())
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    return !rillex::Activity::isUnderWay();
}
