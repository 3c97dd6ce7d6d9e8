#pragma once

#include <QList>
#include <QString>

namespace rillex::diagrams {

// The texts through which a number counts up from 0, with its commas where the written one has them.
class CountUp {
public:
    CountUp(const QString& written, double speed);

    double tickMilliseconds() const { return _tickMilliseconds; }
    QString next(); // the text of a tick
    bool isOver() const; // after that tick: the written number follows at once

private:
    QString _written;
    double _target = 0;
    double _value = 0;
    int _decimals = 0;
    int _ticks = 0;
    int _ticksDone = 0;
    double _tickMilliseconds = 0;
    QList<qsizetype> _commas; // how far from the end they stand, the last one first
};

} // namespace rillex::diagrams
