#pragma once

#include "runtime/media/film_module.h"
#include "runtime/object/callback.h"

#include <QFile>
#include <QObject>

#include <condition_variable>
#include <mutex>
#include <thread>

namespace rillex {

// Decodes a film in a thread of its own, a few moments ahead, from a file that may still be growing.
class FilmFeed : private FilmBytes {
public:
    enum class Wait { No, Yes };

    struct State {
        std::optional<FilmInfo> info {};
        QString fault {};
        std::optional<double> nextTime {}; // of the first moment that is ready
        bool isExhausted = false; // no more will be decoded
        bool lacksBytes = false;
    };

    // "news" is called in the main thread when moments have come to an empty feed, and when it has ended or failed.
    FilmFeed(const QString& file, const Callback<>& news);
    ~FilmFeed() override;

    // How much of the file there is; a total of 0 is not known yet.
    void setBytes(qint64 loaded, qint64 total);
    void seek(double seconds);

    // Waiting ends with the first moment beyond that time, or when no more can be decoded for now.
    QList<FilmMoment> takeUntil(double seconds, Wait wait);
    State state(Wait wait = Wait::No);

private:
    static constexpr qsizetype mostMomentsAhead = 6;

    qint64 read(qint64 offset, char* into, qint64 most) override;
    qint64 size() const override;
    void run();
    void decode(FilmDecoder& decoder);
    void endWithoutRoom();
    void tell();
    void awaitDecoder(std::unique_lock<std::mutex>& lock);
    bool needsMore() const;
    bool isWhole() const { return _total > 0 && _loaded >= _total; }

    QFile _file; // the thread's own
    Callback<> _news;
    QObject _mailbox; // news that has not arrived goes with it

    mutable std::mutex _mutex;
    std::condition_variable _changed;
    State _state;
    QList<FilmMoment> _moments;
    qsizetype _taken = 0;
    qsizetype _roomAhead = mostMomentsAhead; // less where memory is short
    std::optional<double> _seekTarget;
    qint64 _loaded = 0;
    qint64 _total = 0;
    qint64 _awaited = 0; // that many bytes let the decoder go on
    bool _isClosing = false;

    std::thread _thread;
};

} // namespace rillex
