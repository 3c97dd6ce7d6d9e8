/*
 * Plays a film against the clock. play() opens a local file or starts a download, and either way a
 * FilmFeed decodes it; its news and the timer both lead to step(), which passes on what is due and
 * sets the timer for the next moment, or holds the time when nothing is ready. The film's time is
 * _time plus what the clock has counted since _runningSince. A listener may close the stream
 * during a call, so step() looks at _feed again before it goes on.
 */
#include "runtime/media/media_stream.h"

#include "runtime/asset/asset_loader.h"
#include "runtime/media/film_feed.h"
#include "runtime/object/log.h"
#include "runtime/time/clock.h"

#include <QCoreApplication>
#include <QFileInfo>
#include <QTemporaryFile>

namespace rillex {

static constexpr qint64 largestDownload = qint64(2) << 30;
static constexpr double sameTime = 1e-6; // seconds

// A standing clock waits for the decoder, so that it shows the same however busy the machine is. A running one never does.
static FilmFeed::Wait clockWaits()
{
    return Clock::isStanding() ? FilmFeed::Wait::Yes : FilmFeed::Wait::No;
}

MediaStream::MediaStream(const Listeners& listeners) : _listeners(listeners) {}

MediaStream::~MediaStream()
{
    close();
}

void MediaStream::close()
{
    if (_transfer)
        std::exchange(_transfer, nullptr)->cancel();
    // Keeps the last position, so that time() still answers it after closing.
    holdTime(time());
    _listeners = {};
    _timer.stop();
    // Goes before the download, because its thread reads that file until it is joined.
    _feed.reset();
    _speaker.reset();
    _download.reset();
    _activity.reset();
}

void MediaStream::fail(const QString& fault)
{
    // Copied first, because close() clears the listeners.
    const Callback<const QString&> tell = _listeners.fault;
    close();
    tell(fault);
}

// --- Its bytes

void MediaStream::play(const QString& root, const QString& path)
{
    _activity = std::make_unique<Activity>();
    // "films/intro.mp4?x=1" becomes "intro.mp4".
    _name = path.section(u'?', 0, 0).section(u'/', -1);
    const AssetPlace place = locateAsset(root, path);
    if (!place.address.isEmpty())
        return download(place);
    _loaded = _total = QFileInfo(place.file).isFile() ? QFileInfo(place.file).size() : 0;
    if (_total == 0) {
        // Posted, so that the fault arrives after play() has returned. An empty file counts as
        // missing too.
        QMetaObject::invokeMethod(
            qApp, [failed = Callback<>(this, [this] { fail(u"There is no such film"_s); })] { failed(); }, Qt::QueuedConnection);
        return;
    }
    _feed = std::make_unique<FilmFeed>(place.file, Callback<>(this, &MediaStream::step));
    _feed->setBytes(_loaded, _total);
    stepAt(0);
}

void MediaStream::download(const AssetPlace& place)
{
    _transfer = sendRequest({ .address = place.address,
                                .effect = Effect::Reads,
                                .cookies = place.cookies,
                                .largestReply = largestDownload,
                                .received = { this, &MediaStream::receive } },
        { this, &MediaStream::downloaded });
}

void MediaStream::receive(const QByteArray& bytes, qint64 total)
{
    if (!_download) {
        _download = std::make_unique<QTemporaryFile>();
        _download->open();
        _feed = std::make_unique<FilmFeed>(_download->fileName(), Callback<>(this, &MediaStream::step));
    }
    // The feed reads the file through a handle of its own, so the bytes must be flushed before
    // setBytes() announces them.
    if (_download->write(bytes) != bytes.size() || !_download->flush())
        return fail(u"There is no room for the film"_s);
    _loaded += bytes.size();
    _total = total;
    _feed->setBytes(_loaded, _total);
}

void MediaStream::downloaded(const HttpReply& reply)
{
    // Without a feed, receive() was never called, so there is nothing to play.
    if (reply.isFault() || !_feed)
        return fail(reply.isFault() ? reply.fault : u"The server answered with status %1, and no film"_s.arg(reply.status));
    // The total may have been unknown until now. Once it equals what has come, the feed can reach
    // the end instead of waiting for more.
    _total = _loaded;
    _feed->setBytes(_loaded, _total);
}

// --- Its time

double MediaStream::time() const
{
    // The clock counts milliseconds: held at 5 and running since 2000, the time at 3500 is 6.5.
    return _time + (_runningSince ? (Clock::now() - *_runningSince) / 1000 : 0);
}

void MediaStream::holdTime(double seconds)
{
    _time = seconds;
    _runningSince.reset();
}

void MediaStream::pause()
{
    _isPaused = true;
    holdTime(time());
}

void MediaStream::resume()
{
    if (std::exchange(_isPaused, false))
        stepAt(time());
}

void MediaStream::seek(double seconds)
{
    if (!_feed || !_info)
        return;
    // Takes the bytes as evenly spread over the film: with 30 of 100 MB loaded, a film of 60
    // seconds can be sought up to 18. The negated test below also turns away NaN.
    const bool isLoaded = _total > 0 && (_loaded >= _total || seconds <= _info->duration * _loaded / _total);
    if (!(seconds >= 0) || !isLoaded)
        return _listeners.status(Status::InvalidSeekTime);
    // Makes step() show the first moment from the new place, even while paused.
    _activity = std::make_unique<Activity>();
    _feed->seek(seconds);
    _dueSound.clear();
    _hasEnded = false;
    _shownUntil = seconds;
    holdTime(seconds);
    stepAt(seconds);
}

void MediaStream::stepAt(double seconds)
{
    // A moment that is already late is due at once.
    _timer.start(std::max(0.0, seconds - time()) * 1000, { this, &MediaStream::step });
}

void MediaStream::step()
{
    if (!_feed || _hasEnded)
        return;
    FilmFeed::State feed = _feed->state(clockWaits());
    if (!feed.fault.isEmpty() || (!_info && feed.isExhausted && !feed.nextTime))
        return fail(feed.fault.isEmpty() ? u"The film has nothing to show"_s : feed.fault);
    if (_activity) {
        // Nothing is decoded yet; the feed's news will call this again.
        if (!feed.nextTime && !feed.isExhausted)
            return;
        _activity.reset();
        // Takes the first moment whether or not its time has come, so there is a picture before
        // the time starts to run.
        show(_feed->takeUntil(feed.nextTime.value_or(0), FilmFeed::Wait::No));
        if (!_info)
            begin(*feed.info);
    }
    // The margin lets a moment count as due when rounding leaves the time a hair before it.
    if (_feed && !_isPaused && !_activity)
        show(_feed->takeUntil(time() + sameTime, clockWaits()));
    if (!_feed || _isPaused || _activity)
        return;
    sound();
    if (!_feed)
        return;

    feed = _feed->state();
    const double end = feed.isExhausted && _info->duration > 0 ? std::min(_shownUntil, _info->duration) : _shownUntil;
    if (feed.nextTime || time() < end - sameTime) {
        // A start that is already set stays, or the time would fall back to _time at each step.
        _runningSince = _runningSince.value_or(Clock::now());
        stepAt(feed.nextTime.value_or(end));
        if (std::exchange(_isDry, false))
            _listeners.status(Status::BufferFull);
        return;
    }
    // Nothing is ready and the last moment is over, so the time stands here until news of the next
    // one. Only missing bytes are reported as an empty buffer, and once; a slow decoder is not.
    holdTime(end);
    if (feed.isExhausted)
        finish();
    else if (feed.lacksBytes && !std::exchange(_isDry, true))
        _listeners.status(Status::BufferEmpty);
}

void MediaStream::begin(const FilmInfo& info)
{
    _info = info;
    _listeners.status(Status::PlayStarted);
    _listeners.metadata(info);
    _listeners.status(Status::BufferFull);
}

void MediaStream::show(const QList<FilmMoment>& moments)
{
    QImage latest;
    // Sound is joined without gaps, but only the last picture is shown: of three that are due
    // together, two count as dropped.
    for (const FilmMoment& moment : moments) {
        _shownUntil = moment.until;
        _dueSound += moment.sound;
        _dueSoundEnd = moment.soundEnd;
        if (!moment.picture.isNull())
            _dropped += !std::exchange(latest, moment.picture).isNull();
    }
    if (!latest.isNull())
        _listeners.picture(latest);
}

void MediaStream::sound()
{
    // Taken out even when muted, or it would be heard late once the volume is raised.
    QList<qint16> samples = std::exchange(_dueSound, {});
    if (samples.isEmpty() || _volume == 0)
        return;
    for (qint16& sample : samples)
        sample = qint16(sample * _volume);
    if (_listeners.sound)
        return _listeners.sound(samples);
    if (Clock::isStanding())
        return;
    // Samples come only from a decoder of the module, so the module is there.
    if (!_speaker)
        _speaker = filmModule()->openSound();
    // Sound that ends at 12.5 while the film is at 12.3 has its last sample due in 0.2 seconds.
    _speaker->play(samples, _dueSoundEnd - time());
}

void MediaStream::finish()
{
    constexpr double slack = 1; // seconds; a film's sound may outlast its pictures
    // With a duration of 60, a film shown until 58 is logged and one shown until 59.5 is not.
    if (_shownUntil < _info->duration - slack && !_name.isEmpty())
        log(u"The film %1 is cut short"_s.arg(std::exchange(_name, {}))); // once, also when it loops
    // Set before the listeners are called: one of them may seek back to loop the film, and setting
    // it afterwards would undo that.
    _hasEnded = true;
    if (std::exchange(_isDry, false))
        _listeners.status(Status::BufferFull);
    for (const Status status : { Status::BufferFlushed, Status::PlayStopped, Status::BufferEmpty })
        _listeners.status(status);
}

} // namespace rillex
