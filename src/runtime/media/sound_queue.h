#pragma once

#include "runtime/media/film_module.h"

namespace rillex {

// Sound that waits for the loudspeaker. What is past its time is left out: played late, it would hold up all that follows. Before
// what comes early there is a rest: the loudspeaker plays at once whatever it is given.
// Times are seconds of one clock.
class SoundQueue {
public:
    void add(const QList<qint16>& sound, double end, double now) // "end" is when its last sample is due
    {
        constexpr double longestRest = 10; // a damaged film may name any time
        _heardUntil = std::max(_heardUntil, now) + secondsOf(sound);
        if (const double rest = std::min(end - _heardUntil, longestRest); rest > unnoticed) { // the film has waited, or is silent there
            _waiting += QList<qint16>(qsizetype(rest * filmSampleRate) * channels);
            _heardUntil += rest;
        }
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
    static constexpr int channels = 2;
    static constexpr double unnoticed = 0.02;

    static double secondsOf(const QList<qint16>& sound) { return double(sound.size()) / channels / filmSampleRate; }

    void dropLate(double now)
    {
        const double lateness = now - _end + secondsOf(_waiting);
        if (lateness < unnoticed)
            return;
        _waiting.remove(0, std::min(qsizetype(std::ceil(lateness * filmSampleRate)) * channels, _waiting.size()));
        _heardUntil = _end;
        _hasDropped = true;
    }

    QList<qint16> _waiting;
    double _end = 0;
    double _heardUntil = 0; // when all that was added has been played without a break
    bool _hasDropped = false;
};

} // namespace rillex
