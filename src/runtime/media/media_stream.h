#pragma once

#include "runtime/media/film_module.h"
#include "runtime/net/http.h"
#include "runtime/object/activity.h"
#include "runtime/time/timer.h"

class QTemporaryFile;

namespace rillex {

class FilmFeed;
struct AssetPlace;

// Plays one film, MP4 or FLV, on our clock, from wherever loadAsset() would find it; one from a server plays while it is loading.
// Its time stands while it waits for bytes. It reports only after play() has returned, and no more once it is closed.
class MediaStream : public Object {
public:
    enum class Status { PlayStarted, PlayStopped, BufferFull, BufferFlushed, BufferEmpty, InvalidSeekTime };

    struct Listeners {
        Callback<const FilmInfo&> metadata {};
        Callback<const QImage&> picture {}; // the first one also while it is paused
        Callback<Status> status {}; // at the end: flushed, stopped, empty
        Callback<const QString&> fault {}; // nothing comes after it
        Callback<const QList<qint16>&> sound {}; // in place of the loudspeaker
    };

    explicit MediaStream(const Listeners& listeners);
    ~MediaStream() override;

    void play(const QString& root, const QString& path);
    void pause();
    void resume();
    void seek(double seconds);
    void close();

    double time() const; // seconds
    double volume() const { return _volume; }
    void setVolume(double volume) { _volume = std::clamp(volume, 0.0, 1.0); }
    qint64 bytesLoaded() const { return _loaded; }
    qint64 bytesTotal() const { return _total; } // 0 while it is not known
    int droppedPictures() const { return _dropped; }

private:
    void download(const AssetPlace& place);
    void receive(const QByteArray& bytes, qint64 total);
    void downloaded(const HttpReply& reply);
    void fail(const QString& fault);

    void step();
    void begin(const FilmInfo& info);
    void show(const QList<FilmMoment>& moments);
    void sound();
    void holdTime(double seconds);
    void stepAt(double seconds);
    void finish();

    Listeners _listeners;
    Ref<HttpTransfer> _transfer;
    std::unique_ptr<QTemporaryFile> _download;
    std::unique_ptr<FilmFeed> _feed;
    std::unique_ptr<SoundOutput> _speaker;
    std::unique_ptr<Activity> _activity; // until the first picture, and until the one that was sought
    QString _name; // for the log
    qint64 _loaded = 0;
    qint64 _total = 0;

    std::optional<FilmInfo> _info;
    double _time = 0;
    std::optional<double> _runningSince; // by the clock; the time counts on from then
    double _shownUntil = 0;
    QList<qint16> _dueSound;
    double _dueSoundEnd = 0; // in the film
    double _volume = 1;
    int _dropped = 0;
    bool _isPaused = false;
    bool _isDry = false;
    bool _hasEnded = false;
    Timer _timer;
};

} // namespace rillex
