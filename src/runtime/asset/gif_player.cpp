/*
 * Plays a GIF through a reader that only goes forward, one timer shot for each frame. Being put on
 * the stage starts the timer, and each shot shows the next frame or, at the end, rewinds with a
 * new Reader. Leaving the stage only stops the timer, so playing goes on from the same place
 * later.
 */
#include "runtime/asset/gif_player.h"

#include <QBuffer>
#include <QImageReader>

namespace rillex {

static constexpr int shortestDelay = 20; // milliseconds; files that say less expect the usual one
static constexpr int usualDelay = 100;

// One pass through the file: frames build on those before them, so there is no way back.
struct GifPlayer::Reader {
    explicit Reader(const QByteArray& bytes)
    {
        buffer.setData(bytes);
        images.setAutoDetectImageFormat(false);
        images.setDevice(&buffer);
        images.setFormat("gif");
    }

    // Declared before the reader that uses it, so that it is destroyed after it.
    QBuffer buffer;
    QImageReader images;
};

Ref<GifPlayer> GifPlayer::open(const QByteArray& bytes)
{
    const auto player = make<GifPlayer>(bytes);
    return player->image().isNull() ? nullptr : player;
}

GifPlayer::GifPlayer(const QByteArray& bytes) : _bytes(bytes), _reader(std::make_unique<Reader>(bytes))
{
    constexpr int framesHeld = 3; // the reader needs some to build the next one
    const QSize size = _reader->images.size();
    // Claimed before any frame is decoded: 100 by 50 pixels take 3 * 4 * 100 * 50 = 60000 bytes.
    _held = Held(Charge::HeldBytes, framesHeld * 4 * qint64(size.width()) * size.height());
    // Without room or a first frame the image stays null, which open() turns into null. A single
    // frame needs no timer.
    if (!_held || !showNextFrame() || _reader->images.imageCount() < 2)
        return;
    addEventListener(Event::AddedToStage, { this, &GifPlayer::wake });
    addEventListener(Event::RemovedFromStage, { this, &GifPlayer::rest });
}

GifPlayer::~GifPlayer() = default;

bool GifPlayer::showNextFrame()
{
    const QImage frame = _reader->images.read();
    if (frame.isNull())
        return false;
    setImage(frame.convertToFormat(QImage::Format_ARGB32_Premultiplied));
    return true;
}

void GifPlayer::rewind()
{
    _reader = std::make_unique<Reader>(_bytes);
    // If even the first frame fails now, playing stops here rather than rewinding without end.
    if (showNextFrame())
        awaitNextFrame();
}

void GifPlayer::wake()
{
    if (!std::exchange(_hasEnded, false))
        return awaitNextFrame();
    _repeats = 0;
    rewind();
}

void GifPlayer::awaitNextFrame()
{
    const int delay = _reader->images.nextImageDelay();
    _timer.start(delay < shortestDelay ? usualDelay : delay,
        { this,
            [this] {
                if (showNextFrame())
                    return awaitNextFrame();
                const int repeats = _reader->images.loopCount();
                // The count is of repeats after the first pass: with 2, the file plays three
                // times. A negative one means for ever.
                _hasEnded = repeats >= 0 && _repeats++ >= repeats;
                if (!_hasEnded)
                    rewind();
            } });
}

} // namespace rillex
