/*
 * Plays film sound through PulseAudio on a thread of its own. play() puts samples into a queue
 * with the time they are due, and the thread takes them out in short pieces and blocks while the
 * server accepts them. Both sides share the queue under one mutex, and closing wakes the thread so
 * that it can end.
 */
#include "film/pulse_output.h"

#include "runtime/media/sound_queue.h"

#include <pulse/simple.h>

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

namespace rillex::film {

namespace {

constexpr pa_sample_spec form { PA_SAMPLE_S16NE, filmSampleRate, 2 };
constexpr qsizetype samplesPerSecond = 2 * filmSampleRate;
// A fiftieth of a second, so the thread looks at the queue and at closing often.
constexpr qsizetype samplesPerWrite = samplesPerSecond / 50;

double now()
{
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// Writes to the sound server, which takes as long as the sound does.
class Writer {
public:
    void close()
    {
        const std::lock_guard lock(_mutex);
        _isClosing = true;
        _changed.notify_one();
    }

    void add(const QList<qint16>& sound, double ahead)
    {
        const std::lock_guard lock(_mutex);
        _waiting.add(sound, now() + ahead, now());
        _changed.notify_one();
    }

    void run()
    {
        constexpr uint32_t usual = -1;
        constexpr uint32_t bytesPerSecond = samplesPerSecond * sizeof(qint16);
        // The server aims to hold an eighth of a second and starts playing at a twentieth.
        constexpr pa_buffer_attr buffer {
            .maxlength = usual, .tlength = bytesPerSecond / 8, .prebuf = bytesPerSecond / 20, .minreq = usual, .fragsize = usual
        };
        pa_simple* server = pa_simple_new(nullptr, "Rillex", PA_STREAM_PLAYBACK, nullptr, "Film", &form, nullptr, &buffer, nullptr);
        if (!server)
            return;
        while (const std::optional<Piece> piece = take()) {
            // Drops what the server still has from before the gap, so the new piece isn't queued
            // behind it.
            if (piece->comesAfterGap)
                pa_simple_flush(server, nullptr);
            pa_simple_write(server, piece->sound.constData(), piece->sound.size() * sizeof(qint16), nullptr);
        }
        pa_simple_free(server);
    }

private:
    struct Piece {
        QList<qint16> sound;
        bool comesAfterGap;
    };

    // Nothing once it closes.
    std::optional<Piece> take()
    {
        std::unique_lock lock(_mutex);
        _changed.wait(lock, [this] { return _isClosing || !_waiting.isEmpty(); });
        // Braces evaluate from left to right, so hasDropped() is asked after take().
        return _isClosing ? std::nullopt : std::optional(Piece { _waiting.take(samplesPerWrite, now()), _waiting.hasDropped() });
    }

    std::mutex _mutex;
    std::condition_variable _changed;
    SoundQueue _waiting;
    bool _isClosing = false;
};

// Nobody waits for its thread: a server that does not answer would hold the whole program up.
class PulseOutput : public SoundOutput {
public:
    // The thread gets its own share of the writer, which therefore outlives this object until
    // run() returns.
    PulseOutput() { std::thread(&Writer::run, _writer).detach(); }
    ~PulseOutput() override { _writer->close(); }

    void play(const QList<qint16>& sound, double ahead) override { _writer->add(sound, ahead); }

private:
    std::shared_ptr<Writer> _writer = std::make_shared<Writer>();
};

} // namespace

std::unique_ptr<SoundOutput> openSound()
{
    return std::make_unique<PulseOutput>();
}

} // namespace rillex::film
