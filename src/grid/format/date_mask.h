#pragma once

#include <QDateTime>
#include <QStringList>

namespace rillex::grid {

// A date and time by a mask of letters; every other character stands for itself. Invalid dates give "".
//     YY YYYY year     M MM month, MMM MMMM its name    D DD day    EEE EEEE weekday
//     J hour 0-23      H 1-24      K 0-11      L 1-12   N NN minutes   S SS seconds   A AM or PM
// M MM right after an hour or right before seconds are minutes too.
QString formatDate(const QDateTime& date, const QString& mask);

// English and in lower case, from January and from Monday on.
const QStringList& monthNames();
const QStringList& shortMonthNames();
const QStringList& weekDayNames();
const QStringList& shortWeekDayNames();

} // namespace rillex::grid
