/*
 * Plays one film at a time through a MediaStream and turns the stream's reports into media events.
 * setData() and playMedia() lead to playFromStart(), which replaces the stream and starts the new
 * one by way of play(). While it plays, a timer tells the position, and statusChanged() looks for
 * the end in the latest statuses. pause() keeps the stream for play() to resume, whereas stop()
 * closes it unless the film is paused.
 */
#include "presentation/elements/video/flv_player.h"

#include "presentation/elements/video/media_events.h"
#include "presentation/elements/video/vx_video_model.h"

namespace rillex::presentation {

static constexpr double positionMilliseconds = 250;
static constexpr double unsoughtSeconds = 2;
static constexpr QSize sizeWithoutPictures(425, 320);

static bool isAddress(const QString& url)
{
    return url.startsWith(u"http://") || url.startsWith(u"https://");
}

QString FLVPlayer::addressOf(const QString& url)
{
    return isAddress(url) ? url : VXVideoModel::STR_APP_URL + url;
}

FLVPlayer::FLVPlayer() : _video(addChild(make<Bitmap>())) {}

FLVPlayer::~FLVPlayer() = default;

void FLVPlayer::setData(const Xml& node)
{
    const QString url = node.attribute(u"url"_s);
    _data = node;
    _base = isAddress(url) ? QString() : VXVideoModel::STR_APP_URL;
    _video->setImage({});
    playMedia({ .uri = addressOf(url), .title = node.attribute(u"name"_s), .width = width(), .height = height() });
}

// --- Playing

void FLVPlayer::playMedia(const MediaData& media)
{
    _currentMedia = media;
    playFromStart();
}

void FLVPlayer::play()
{
    // Going on needs both a pause and a stream. After a stop() without a pause there is no stream,
    // so the film begins anew.
    if (!_paused || !_stream)
        return playFromStart();
    _stream->resume();
    _paused = false;
    _playing = true;
    _positionTimer.start(positionMilliseconds, { this, &FLVPlayer::tellPosition }, Timer::endless);
}

void FLVPlayer::playFromStart()
{
    if (!_currentMedia)
        return;
    reset();
    _stream = make<MediaStream>(MediaStream::Listeners {
        .metadata = { this, &FLVPlayer::takeMetadata },
        .picture = { _video.get(), &Bitmap::setImage },
        .status = { this, &FLVPlayer::statusChanged },
        .fault = { this, [this](const QString& fault) { dispatch<MediaEvent>(MediaEvent::ERROR, fault); } },
    });
    const QString& uri = _currentMedia->uri;
    // The base is handed over apart from the rest: with the base "a/", the uri "a/b.flv" is played
    // as "a/" and "b.flv".
    if (!_base.isEmpty() && uri.startsWith(_base))
        _stream->play(_base, uri.sliced(_base.size()));
    else if (isAddress(uri))
        _stream->play(uri, {});
    else
        _stream->play({}, uri);
    // reset() has just set _muted through hold(), so a film begins silent until mute(false) is
    // called.
    mute(_muted);
    // Sends play() into its resuming branch. With _paused false it would call playFromStart()
    // again, without end.
    _paused = true;
    play();
}

void FLVPlayer::pause()
{
    hold();
    _paused = true;
}

void FLVPlayer::stop()
{
    hold();
    if (!_paused) // it will begin anew, and others need the memory meanwhile
        closeStream();
}

void FLVPlayer::reset()
{
    hold();
    closeStream();
}

void FLVPlayer::hold()
{
    if (_stream)
        _stream->pause();
    mute();
    _playing = false;
    _positionTimer.stop();
}

void FLVPlayer::closeStream()
{
    // Statuses of the old stream must not count towards the end of the next one.
    _statuses.clear();
    if (_stream)
        std::exchange(_stream, nullptr)->close();
}

void FLVPlayer::seek(double seconds)
{
    // _playing implies a stream, because hold() clears it before closeStream() runs. With a
    // duration of 120, seeking to 117 works and 118 is ignored.
    if (_playing && seconds < duration() - unsoughtSeconds)
        _stream->seek(seconds);
}

void FLVPlayer::mute(bool muted)
{
    _muted = muted;
    if (_stream)
        _stream->setVolume(muted ? 0 : _lastVolume);
}

void FLVPlayer::setVolume(double percent)
{
    _lastVolume = percent / 100;
    mute(_muted);
}

// --- What the stream tells

bool FLVPlayer::showsEnd(const QList<Status>& lastThree)
{
    // Without an empty buffer, flushed and stopped count in either order. With one, the order
    // matters: empty, flushed, stopped is no end yet, but a further empty drops the first and
    // leaves flushed, stopped, empty, which is.
    const qsizetype flushed = lastThree.lastIndexOf(Status::BufferFlushed);
    const qsizetype stopped = lastThree.lastIndexOf(Status::PlayStopped);
    const qsizetype empty = lastThree.lastIndexOf(Status::BufferEmpty);
    if (flushed < 0 || empty < 0)
        return flushed >= 0 && stopped >= 0;
    return stopped < 0 ? flushed < empty : flushed < stopped && stopped < empty;
}

void FLVPlayer::statusChanged(Status status)
{
    if (status == Status::InvalidSeekTime)
        return; // the stream goes on where it was
    _statuses.append(status);
    if (_statuses.size() > 3)
        _statuses.removeFirst();
    if (showsEnd(_statuses)) {
        // Keeps one end from being told twice: if flushed and stopped were enough, an empty that
        // comes after them stands alone.
        _statuses.clear();
        dispatch<MediaEvent>(MediaEvent::FINISHED_PLAYING);
    } else if (status == Status::PlayStarted) {
        dispatch<MediaEvent>(MediaEvent::STARTED_PLAYING);
    }
}

void FLVPlayer::takeMetadata(const FilmInfo& info)
{
    if (info.duration > 0) {
        _currentMedia->duration = info.duration;
        dispatch<MediaTimeEvent>(MediaTimeEvent::DURATION, info.duration);
    }
    // A film without a picture size gets one as well, so that SIZE goes out for it; VXVideo counts
    // as drawn only then.
    const QSize size = info.size.isEmpty() ? sizeWithoutPictures : info.size;
    _currentMedia->width = size.width();
    _currentMedia->height = size.height();
    _data.setAttribute(u"width"_s, size.width());
    _data.setAttribute(u"height"_s, size.height());
    dispatch<MediaSizeEvent>(MediaSizeEvent::SIZE, size.width(), size.height());
}

void FLVPlayer::tellPosition()
{
    _currentMedia->position = position();
    // While the total is unknown the share is 0, which also avoids a division by zero. One byte of
    // three gives 33.
    _currentMedia->percentLoaded = _stream->bytesTotal() > 0 ? roundHalfUp(100.0 * _stream->bytesLoaded() / _stream->bytesTotal()) : 0;
    dispatch<MediaTimeEvent>(MediaTimeEvent::TIME, _currentMedia->position, _currentMedia->percentLoaded);
}

} // namespace rillex::presentation
