/*
 * Decodes in one thread and hands the moments to another through a short queue. _mutex guards the
 * queue, the state, the byte counts and the seek target, and _changed announces changes to any of
 * them, so a waiter must test its own condition again. decode() fills the queue, takeUntil()
 * empties it, and the decoder's calls to read() sleep until setBytes() reports enough.
 */
#include "runtime/media/film_feed.h"

#include "runtime/object/budget.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/turned.h"

namespace rillex {

static constexpr qsizetype momentsAtRest = 4; // fewer, and a large film stutters as it starts
static constexpr double bufferSeconds = 1; // of bytes, that a film waits for once it has run dry

// _thread is declared last and so starts last: run() finds the other members ready.
FilmFeed::FilmFeed(const QString& file, const Callback<>& news) : _file(file), _news(news), _thread([this] { run(); }) {}

// The flag ends the waits in decode() and read(). The join must come before the members go, since
// the thread uses them.
FilmFeed::~FilmFeed()
{
    {
        const std::lock_guard lock(_mutex);
        _isClosing = true;
    }
    _changed.notify_all();
    _thread.join();
}

void FilmFeed::setBytes(qint64 loaded, qint64 total)
{
    const std::lock_guard lock(_mutex);
    _loaded = loaded;
    _total = total;
    // A decoder asleep in read() goes on once the awaited bytes are there, or the whole file,
    // which may end before them.
    _state.lacksBytes = _loaded < _awaited && !isWhole();
    _changed.notify_all();
}

void FilmFeed::seek(double seconds)
{
    const std::lock_guard lock(_mutex);
    _seekTarget = seconds;
    _moments.clear();
    // After a fault the thread has ended and nothing would clear this again, so a waiting caller
    // would sleep forever.
    _state.isExhausted = !_state.fault.isEmpty();
    _changed.notify_all();
}

void FilmFeed::awaitDecoder(std::unique_lock<std::mutex>& lock)
{
    // A lack of bytes ends the wait too, since the caller may be the one that has to bring them.
    _changed.wait(lock, [this] { return !_moments.isEmpty() || _state.isExhausted || _state.lacksBytes; });
}

QList<FilmMoment> FilmFeed::takeUntil(double seconds, Wait wait)
{
    std::unique_lock lock(_mutex);
    QList<FilmMoment> taken;
    while (true) {
        if (wait == Wait::Yes)
            awaitDecoder(lock);
        if (_moments.isEmpty() || _moments.first().time > seconds)
            return taken;
        taken.append(_moments.takeFirst());
        // This raises the limit in needsMore(): 4 moments ahead at first, 5 once five are taken, 6
        // from then on.
        ++_taken;
        _changed.notify_all();
    }
}

FilmFeed::State FilmFeed::state(Wait wait)
{
    std::unique_lock lock(_mutex);
    if (wait == Wait::Yes)
        awaitDecoder(lock);
    _state.nextTime = _moments.isEmpty() ? std::nullopt : std::optional(_moments.first().time);
    return _state;
}

// --- In the thread

static std::shared_ptr<void> hold(size_t bytes)
{
    const auto held = std::make_shared<Held>(Charge::HeldBytes, qint64(bytes));
    return *held ? held : nullptr;
}

void FilmFeed::run()
{
    const FilmModule* module = filmModule();
    const bool isOpen = module && _file.open(QFile::ReadOnly | QFile::Unbuffered);
    if (const auto decoder = isOpen ? module->openFilm(*this, { allocatePixels, releasePixels, hold }) : nullptr)
        return decode(*decoder);
    const std::lock_guard lock(_mutex);
    _state.fault = !module ? u"The module that plays films is missing"_s
        : !isOpen          ? u"The file cannot be read"_s
                           : u"This is no film that can be played"_s;
    _state.isExhausted = true;
    tell();
}

// One that has yet to start holds less: the next slide's film is ready while this one's plays.
bool FilmFeed::needsMore() const
{
    return !_state.isExhausted && _moments.size() < std::min(_roomAhead, std::clamp(_taken, momentsAtRest, mostMomentsAhead));
}

void FilmFeed::decode(FilmDecoder& decoder)
{
    std::unique_lock lock(_mutex);
    _state.info = decoder.info();
    double from = 0;
    std::vector<std::shared_ptr<void>> room; // for the picture in sight and those that are ready
    while (true) {
        _changed.wait(lock, [this] { return _isClosing || _seekTarget || needsMore(); });
        if (_isClosing)
            return;
        // One for the picture in sight and one for the next, besides those in the queue: with 3
        // ready, 5 are needed before decoding goes on.
        if (room.size() < size_t(_moments.size() + 2)) {
            // Pictures that are made ahead must leave the codec the room that it still needs: without that, the film would end.
            const auto forCodec = hold(room.size() < 2 ? 0 : size_t(decoder.bytesToCome()));
            if (const auto more = forCodec ? hold(size_t(_state.info->pictureBytes)) : nullptr) {
                room.push_back(more);
            } else if (room.size() < 2) {
                return endWithoutRoom();
            } else {
                // Settles for what fits: with room for 4 pictures, 3 are kept ahead, and the loop
                // sleeps until one is taken.
                _roomAhead = qsizetype(room.size()) - 1;
                continue;
            }
        }
        const std::optional<double> target = std::exchange(_seekTarget, {});
        from = target.value_or(from);
        // Decoding calls read(), which takes this same mutex, so holding it here would lock the
        // thread up.
        lock.unlock();
        if (target)
            decoder.seek(*target);
        std::optional<FilmMoment> moment = decoder.next();
        if (moment)
            moment->picture = turned(moment->picture, decoder.info().turn);
        lock.lock();
        if (decoder.lacksMemory())
            return endWithoutRoom();
        // A seek during decoding makes the moment stale. The decoder may also land before the
        // target: after a seek to 10, a moment that ends at 9.96 is dropped, and one from 9.98 to
        // 10.02 is kept.
        if (_seekTarget || (moment && moment->until <= from))
            continue;
        if (moment)
            _moments.append(*moment);
        // At the end the thread stays and sleeps, so that a later seek can start it again.
        _state.isExhausted = !moment;
        if (!moment || _moments.size() == 1)
            tell();
    }
}

void FilmFeed::endWithoutRoom()
{
    _state.fault = u"There is no room for one more film of this size"_s;
    _state.isExhausted = true;
    tell();
}

void FilmFeed::tell()
{
    _changed.notify_all();
    QMetaObject::invokeMethod(&_mailbox, [this] { Callback<> { _news }(); }, Qt::QueuedConnection); // the call may end the feed
}

qint64 FilmFeed::read(qint64 offset, char* into, qint64 most)
{
    {
        std::unique_lock lock(_mutex);
        if (offset >= _loaded && !isWhole()) {
            const double duration = _state.info ? _state.info->duration : 0;
            // With 60,000,000 bytes for 60 seconds, this waits for 1,000,000 bytes beyond the one
            // at the offset. While duration or total is unknown, that one byte is enough.
            _awaited = offset + 1 + (duration > 0 ? qint64(_total * std::min(1.0, bufferSeconds / duration)) : 0);
            _state.lacksBytes = true;
            _changed.notify_all();
            _changed.wait(lock, [this] { return _isClosing || !_state.lacksBytes; });
        }
        if (_isClosing)
            return -1;
        most = std::min(most, _loaded - offset);
    }
    return most <= 0 ? 0 : _file.seek(offset) ? _file.read(into, most) : -1;
}

qint64 FilmFeed::size() const
{
    const std::lock_guard lock(_mutex);
    return _total;
}

} // namespace rillex
