#pragma once

#include "runtime/media/film_module.h"

namespace rillex {

// Sound that waits for the loudspeaker. What is past its time is left out: played late, it would hold up all that follows.
// Times are seconds of one clock.
class SoundQueue {
public:
    void add(const QList<qint16>& sound, double end, double now) // "end" is when its last sample is due
    {
        _waiting += sound;
        _end = end;
        dropLate(now);
    }

    bool isEmpty() const { return _waiting.isEmpty(); }

    QList<qint16> take(qsizetype most, double now)
    {
        dropLate(now);
        const QList<qint16> piece = _waiting.first(std::min(most, _waiting.size()));
        _waiting.remove(0, piece.size());
        return piece;
    }

    // Since last asked. What the loudspeaker has been given by then is late, too.
    bool hasDropped() { return std::exchange(_hasDropped, false); }

private:
    void dropLate(double now)
    {
        constexpr int channels = 2;
        constexpr double unnoticed = 0.02;
        const double lateness = now - _end + double(_waiting.size()) / channels / filmSampleRate;
        if (lateness < unnoticed)
            return;
        _waiting.remove(0, std::min(qsizetype(std::ceil(lateness * filmSampleRate)) * channels, _waiting.size()));
        _hasDropped = true;
    }

    QList<qint16> _waiting;
    double _end = 0;
    bool _hasDropped = false;
};

} // namespace rillex
