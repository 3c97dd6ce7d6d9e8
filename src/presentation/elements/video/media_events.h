/*
 * Carries a film's news to its listeners: start, end and fault, the size, and the times. Each
 * class copies its own fields in clone(), so a field added to one has to be added there too.
 */
#pragma once

#include "runtime/event/event.h"

// What FLVPlayer tells. None of it bubbles.
namespace rillex::presentation {

class MediaEvent : public Event {
public:
    inline static const QString STARTED_PLAYING = u"started_playing"_s;
    inline static const QString FINISHED_PLAYING = u"finished_playing"_s;
    inline static const QString ERROR = u"error"_s;

    explicit MediaEvent(const QString& type, const QString& text = {}) : Event(type), text(text) {}
    Ref<Event> clone() const override { return make<MediaEvent>(type(), text); }

    QString text; // of an error
};

// FLVPlayer sends it whenever metadata arrives, with a size of its own choice if the film names
// none.
class MediaSizeEvent : public Event {
public:
    inline static const QString SIZE = u"media_size"_s;

    MediaSizeEvent(const QString& type, int width, int height) : Event(type), width(width), height(height) {}
    Ref<Event> clone() const override { return make<MediaSizeEvent>(type(), width, height); }

    int width;
    int height;
};

class MediaTimeEvent : public Event {
public:
    inline static const QString DURATION = u"media_duration"_s;
    inline static const QString TIME = u"media_time"_s;

    // A DURATION event has the film's length as its time and leaves loaded at -1; a TIME event has
    // the position.
    MediaTimeEvent(const QString& type, double time, double loaded = -1) : Event(type), time(time), loaded(loaded) {}
    Ref<Event> clone() const override { return make<MediaTimeEvent>(type(), time, loaded); }

    double time; // seconds
    double loaded; // percent of the file
};

} // namespace rillex::presentation
