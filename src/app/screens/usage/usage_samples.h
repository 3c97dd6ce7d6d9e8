#pragma once

#include "runtime/object/value.h"

#include <QDateTime>

// What a meter counted, hour by hour. A sample has its time as "lastpingedon" and its litres as "currentlevel".
namespace rillex::app {

// The time of "2024-03-14 09:30:00", or "...:00.0"; an invalid one for anything else. It is in a zone without changes: the service
// may count an hour that this device's zone leaves out.
QDateTime sampleTime(const Value& sample);

// Those after the first moment and before the last. A sample without a readable time is in no range.
Ref<List> samplesBetween(const Value& samples, const QDateTime& from, const QDateTime& to);

double totalUsage(const Value& samples); // in whole litres

} // namespace rillex::app
