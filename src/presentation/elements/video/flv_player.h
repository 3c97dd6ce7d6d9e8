#pragma once

#include "runtime/display/bitmap.h"
#include "runtime/display/sprite.h"
#include "runtime/media/media_stream.h"
#include "runtime/xml/xml.h"

namespace rillex::presentation {

// A film, and what has been learned of it.
struct MediaData {
    QString uri {};
    QString title {};
    double duration = 120; // seconds
    double width = 320;
    double height = 200;
    double position = 0;
    double percentLoaded = notANumber;
};

// Plays a film from a file, at the film's own size, and tells of it with the events of media_events.h.
class FLVPlayer : public Sprite {
public:
    using Status = MediaStream::Status;

    // A node's "url" is an address when it begins like one. Any other lies below VXVideoModel's base, and can't leave it.
    static QString addressOf(const QString& url);
    // At its end a film reports flushed, stopped and empty, in this order. Flushed and stopped alone are enough, too, or flushed and then empty.
    static bool showsEnd(const QList<Status>& lastThree);

    FLVPlayer();
    ~FLVPlayer() override;

    const Xml& data() const { return _data; }
    void setData(const Xml& node); // starts playing; the film's size is written into the node
    const std::optional<MediaData>& currentMedia() const { return _currentMedia; }
    Bitmap* video() const { return _video; }
    MediaStream* stream() const { return _stream; }

    // Only kept
    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }
    void setWidth(double width) override { _size.setWidth(toInteger(width)); }
    void setHeight(double height) override { _size.setHeight(toInteger(height)); }

    void playMedia(const MediaData& media);
    void play(); // goes on after a pause, else from the beginning
    void pause(); // both mute it
    void stop();
    void reset();
    void seek(double seconds); // not into the last two seconds
    bool paused() const { return _paused; }
    bool playing() const { return _playing; }
    double position() const { return _stream ? _stream->time() : 0; }
    double duration() const { return _currentMedia ? _currentMedia->duration : -1; }

    void mute(bool muted = true);
    double volume() const { return _lastVolume * 100; }
    void setVolume(double percent);

private:
    void playFromStart();
    void hold();
    void closeStream();
    void statusChanged(Status status);
    void takeMetadata(const FilmInfo& info);
    void tellPosition();

    Xml _data;
    QString _base; // that the node's film lies below
    QSize _size { 320, 240 };
    Ref<Bitmap> _video;
    std::optional<MediaData> _currentMedia;
    Ref<MediaStream> _stream;
    QList<Status> _statuses; // the last three
    double _lastVolume = 1;
    bool _muted = false;
    bool _paused = false;
    bool _playing = false;
    Timer _positionTimer;
};

} // namespace rillex::presentation
