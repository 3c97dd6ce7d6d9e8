/*
 * Produces the texts of a number that counts up, one per call of next(), starting with 0, until
 * isOver() tells that the written text may follow.
 */
#include "diagrams/elements/count_up.h"

#include "runtime/object/numbers.h"

namespace rillex::diagrams {

CountUp::CountUp(const QString& written, double speed) : _written(written)
{
    for (qsizetype i = written.size() - 1; i >= 0; --i) {
        if (written[i] == u',')
            _commas.append(written.size() - i);
    }
    const QString plain = QString(written).remove(u',');
    const double target = toNumber(plain);
    _target = std::isfinite(target) ? target : 0;
    _decimals = int(plain.section(u'.', 1).size());

    const int length = int(toText(_target).size());
    _tickMilliseconds = length <= 2 ? 100 : 20;
    // At speed 1, "1,500" has four digits and gets 40 ticks of 20 ms, while "25" gets 10 ticks of
    // 100 ms.
    _ticks = std::max(1, toInteger(roundHalfUp((length <= 2 ? 10 : std::max(length, 4) * 10) / speed)));
}

QString CountUp::next()
{
    if (_target <= 0) // nothing to count to
        return _written;
    QString text = QString::number(_value, 'f', _decimals);
    // In "1,234" the comma's distance is 4: "234" is too short for it, "1234" takes it at index 1.
    // The last comma goes in first, since the other distances count it.
    for (const qsizetype distance : std::as_const(_commas)) {
        if (text.size() >= distance)
            text.insert(text.size() - distance + 1, u',');
    }

    const double grown = _value + _target / _ticks;
    const double unit = std::pow(10, std::max(_decimals, 2));
    _value = _decimals == 0 ? std::ceil(grown) : roundHalfUp(grown * unit) / unit;
    ++_ticksDone;
    return text;
}

bool CountUp::isOver() const
{
    return _value >= _target || _ticksDone >= _ticks;
}

} // namespace rillex::diagrams
