#include "film/pulse_output.h"

#include <pulse/simple.h>

#include <condition_variable>
#include <mutex>
#include <thread>

namespace rillex::film {

namespace {

constexpr pa_sample_spec form { PA_SAMPLE_S16NE, filmSampleRate, 2 };
constexpr qsizetype samplesPerSecond = 2 * filmSampleRate;
constexpr qsizetype mostWaiting = samplesPerSecond / 2; // what would come later than this is left out
constexpr qsizetype samplesPerWrite = samplesPerSecond / 50;

// Writes to the sound server, which takes as long as the sound does.
class Writer {
public:
    void close()
    {
        const std::lock_guard lock(_mutex);
        _isClosing = true;
        _changed.notify_one();
    }

    void add(const QList<qint16>& sound)
    {
        const std::lock_guard lock(_mutex);
        if (_waiting.size() < mostWaiting)
            _waiting += sound;
        _changed.notify_one();
    }

    void run()
    {
        constexpr uint32_t usual = -1;
        constexpr uint32_t bytesPerSecond = samplesPerSecond * sizeof(qint16);
        constexpr pa_buffer_attr buffer {
            .maxlength = usual, .tlength = bytesPerSecond / 8, .prebuf = bytesPerSecond / 20, .minreq = usual, .fragsize = usual
        };
        pa_simple* server = pa_simple_new(nullptr, "Rillex", PA_STREAM_PLAYBACK, nullptr, "Film", &form, nullptr, &buffer, nullptr);
        if (!server)
            return;
        for (QList<qint16> piece = take(); !piece.isEmpty(); piece = take())
            pa_simple_write(server, piece.constData(), piece.size() * sizeof(qint16), nullptr);
        pa_simple_free(server);
    }

private:
    // Nothing once it closes.
    QList<qint16> take()
    {
        std::unique_lock lock(_mutex);
        _changed.wait(lock, [this] { return _isClosing || !_waiting.isEmpty(); });
        const QList<qint16> piece = _waiting.mid(0, _isClosing ? 0 : samplesPerWrite);
        _waiting.remove(0, piece.size());
        return piece;
    }

    std::mutex _mutex;
    std::condition_variable _changed;
    QList<qint16> _waiting;
    bool _isClosing = false;
};

// Nobody waits for its thread: a server that does not answer would hold the whole program up.
class PulseOutput : public SoundOutput {
public:
    PulseOutput() { std::thread(&Writer::run, _writer).detach(); }
    ~PulseOutput() override { _writer->close(); }

    void play(const QList<qint16>& sound) override { _writer->add(sound); }

private:
    std::shared_ptr<Writer> _writer = std::make_shared<Writer>();
};

} // namespace

std::unique_ptr<SoundOutput> openSound()
{
    return std::make_unique<PulseOutput>();
}

} // namespace rillex::film
