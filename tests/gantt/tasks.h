#pragma once

#include "printers.h"
#include "runtime/xml/xml.h"

#include <gtest/gtest.h>

namespace rillex::gantt {

inline Xml ganttOf(const QString& tasks, const QString& attributes = {})
{
    return parseXml(u"<gantt showHGridLines='1' showVGridLines='1' %1><data>%2</data></gantt>"_s.arg(attributes, tasks));
}

inline QString task(const QString& start, int duration, const QString& more = {})
{
    return u"<item startDate='%1' duration='%2' %3/>"_s.arg(start, QString::number(duration), more);
}

// A, from Monday the 4th of March; B after it; and C, which ends with B
inline const QString chain = task(u"03/04/2024"_s, 2, u"taskName='A'"_s)
    + task(u"03/07/2024"_s, 3, u"taskName='B' predecessor='1' predecessorType='FS'"_s)
    + task(u"03/10/2024"_s, 0, u"predecessor='2' predecessorType='FF'"_s);

// "03/04+2 03/07+3<1": each task's start, duration and predecessor
inline QString scheduleOf(const Xml& gantt)
{
    QStringList tasks;
    for (const Xml& item : gantt.child(u"data"_s).elements()) {
        const QString predecessor = item.attribute(u"predecessor"_s);
        tasks.append(
            item.attribute(u"startDate"_s).left(5) + u'+' + item.attribute(u"duration"_s) + (predecessor.isEmpty() ? u""_s : u'<' + predecessor));
    }
    return tasks.join(u' ');
}

} // namespace rillex::gantt
