#pragma once

#include <QImage>
#include <QImageIOHandler>

#include <memory>
#include <optional>

// What the module of src/film offers. It brings large libraries along, so it is loaded with the first film, not with the program.
namespace rillex {

// The bytes of a film. A decoder reads nothing else.
class FilmBytes {
public:
    virtual ~FilmBytes() = default;

    // Waits for bytes that are still on their way. 0 at the end, below 0 when they will never come.
    virtual qint64 read(qint64 offset, char* into, qint64 most) = 0;
    virtual qint64 size() const = 0; // 0 while it is not known
};

struct FilmInfo {
    double duration = 0; // seconds; 0 when the film does not say
    QSize size {}; // as it is watched; not valid without pictures
    qint64 pictureBytes = 0; // of each one that is decoded, which may be smaller
    QImageIOHandler::Transformations turn {}; // that its pictures still need
};

// Sound is two channels of 16-bit samples.
inline constexpr int filmSampleRate = 48000;

// A picture, and the sound that must be on its way by then. Either may be missing.
struct FilmMoment {
    double time = 0; // seconds from the start
    double until = 0;
    QImage picture {};
    QList<qint16> sound {};
    double soundEnd = 0;
};

// The module has no part of the runtime linked in, so it is told where pictures get their memory.
struct PixelMemory {
    void* (*allocate)(size_t bytes); // aligned to 64 bytes; null when there is no room
    void (*release)(void* pixels);
    std::shared_ptr<void> (*hold)(size_t bytes); // room for what a library allocates by itself; null when there is none
};

// Decodes MP4 and FLV. It belongs to one thread.
class FilmDecoder {
public:
    virtual ~FilmDecoder() = default;

    virtual FilmInfo info() const = 0;
    virtual std::optional<FilmMoment> next() = 0; // nothing at the end
    virtual void seek(double seconds) = 0; // to there, or to a little before
    virtual bool lacksMemory() const = 0; // nothing more can be decoded
    virtual qint64 bytesToCome() const = 0; // what its codec may still ask for, to keep earlier frames
};

// The loudspeaker. It never keeps its caller waiting, and without a sound server it is silent.
class SoundOutput {
public:
    virtual ~SoundOutput() = default;

    virtual void play(const QList<qint16>& sound, double ahead) = 0; // its last sample is due in that many seconds
};

struct FilmModule {
    std::unique_ptr<FilmDecoder> (*openFilm)(FilmBytes& bytes, PixelMemory memory); // null for what is no film
    std::unique_ptr<SoundOutput> (*openSound)();
};

// Null where the module is not installed. Safe in any thread.
const FilmModule* filmModule();

} // namespace rillex
