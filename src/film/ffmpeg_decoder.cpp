/*
 * Turns the bytes of a film into moments, each with a time, often a picture, and the stereo
 * samples that go with it. open() must succeed first: FFmpeg reads the container through read()
 * and seekBytes(), and one track of each kind gets a codec. Then next() pulls frames through
 * nextFrame(), which feeds a codec from its track's queue and calls demux() when that queue is
 * empty; demux() files packets for both tracks, whichever one asked. The time that each track has
 * reached is the clock next() works by, and seek() sets it back together with the queues.
 */
#include "film/ffmpeg_decoder.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/display.h>
#include <libavutil/imgutils.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <atomic>
#include <cmath>
#include <deque>

namespace rillex::film {

namespace {

constexpr int readBytes = 32 * 1024;
constexpr int64_t mostPixels = 4096 * 4096;
constexpr double mostShownPixels = 1920 * 1200; // pictures that are finer only take time and memory
constexpr int64_t pixelsOfOneThread = 1280 * 720; // a second one needs tables of its own, and delays the first picture
constexpr double soundLead = 0.1; // seconds that the loudspeaker is given in advance
constexpr size_t mostWaitingPackets = 300; // of one track, while the other one is looked for
constexpr double usualFrameRate = 30;
constexpr int channels = 2;
// The time of a damaged film may stand still. These limits let it go on, and keep a single moment from taking in all of the sound.
constexpr double shortestMoment = 1.0 / 240;
constexpr double mostSoundBehind = 30; // seconds
constexpr double mostSoundAhead = 1;
constexpr double mostSoundOfPicture = 1; // the rest comes while the picture stays

void dispose(AVFormatContext* format)
{
    avformat_close_input(&format);
}
void dispose(AVCodecContext* codec)
{
    avcodec_free_context(&codec);
}
void dispose(AVPacket* packet)
{
    av_packet_free(&packet);
}
void dispose(AVFrame* frame)
{
    av_frame_free(&frame);
}
void dispose(SwsContext* scaler)
{
    sws_freeContext(scaler);
}
void dispose(SwrContext* resampler)
{
    swr_free(&resampler);
}
void dispose(AVIOContext* input)
{
    // FFmpeg may have put another buffer in place of the first one, so it is taken from the
    // context, which does not free it by itself.
    av_freep(&input->buffer);
    avio_context_free(&input);
}

struct Disposer {
    template <typename T> void operator()(T* thing) const { dispose(thing); }
};
template <typename T> using Owned = std::unique_ptr<T, Disposer>;

// The pictures of a film, or its sound.
struct Track {
    AVStream* stream = nullptr;
    Owned<AVCodecContext> codec;
    std::deque<Owned<AVPacket>> waiting;
    // In seconds from the film's start. 0 also means that nothing has been decoded since opening
    // or seeking.
    double reached = 0; // the end of what has been decoded
    bool isRead = false; // to its last packet
};

// The order of the members matters, as they are destroyed from the last to the first: frames and
// codecs go before the container that owns their streams, and the container before the input it
// reads from. FFmpeg keeps the decoder's address, so it must not move.
class Decoder : public FilmDecoder {
public:
    Decoder(FilmBytes& bytes, PixelMemory memory) : _bytes(bytes), _memory(memory) {}

    bool open();
    FilmInfo info() const override { return _info; }
    std::optional<FilmMoment> next() override;
    void seek(double seconds) override;
    bool lacksMemory() const override { return _lacksMemory; }
    qint64 bytesToCome() const override;

private:
    static int read(void* self, uint8_t* into, int most);
    static int64_t seekBytes(void* self, int64_t offset, int whence);
    bool openContainer();
    void openTrack(Track& track, AVMediaType type);
    static int holdFrame(AVCodecContext* codec, AVFrame* frame, int flags);

    Owned<AVFrame> nextFrame(Track& track, const Track& other);
    bool demux();
    QSize sizeInSquarePixels() const;
    QImageIOHandler::Transformations storedTurn() const;
    double timeOf(const AVFrame& frame, const Track& track) const;
    QImage pictureOf(const AVFrame& frame);
    void appendSound(AVFrame& frame, QList<qint16>& sound);

    FilmBytes& _bytes;
    PixelMemory _memory;
    qint64 _offset = 0;
    Owned<AVIOContext> _input;
    Owned<AVFormatContext> _format;
    FilmInfo _info;
    QSize _pictureSize; // before it is turned
    double _shrinking = 1;
    double _start = 0; // of the file's own times
    double _frameSeconds = 1 / usualFrameRate;
    std::atomic<int64_t> _bytesInUse = 0; // by the codec's frames
    std::atomic<int64_t> _bytesHeld = 0;
    // What has been reserved for frames. It grows with the highest use so far and is given back
    // only with the decoder.
    std::vector<std::shared_ptr<void>> _room;
    // Once set it stays, even over a seek, and nextFrame() yields nothing more for either track.
    std::atomic<bool> _lacksMemory = false;
    Track _pictures; // below _bytesInUse, which its frames still change when they are freed
    Track _sound;
    // Where the sound of the next moment starts. That moment brings no new picture.
    std::optional<double> _moreSoundAt; // while a picture stays
    Owned<AVFrame> _coming; // the next picture, while the one before stays longer than usual
    Owned<SwsContext> _scaler;
    Owned<SwrContext> _resampler;
};

// --- Opening

int Decoder::read(void* self, uint8_t* into, int most)
{
    auto& decoder = *static_cast<Decoder*>(self);
    const qint64 count = decoder._bytes.read(decoder._offset, reinterpret_cast<char*>(into), most);
    // FFmpeg expects an error code at the end of the data, not 0. A negative count is passed on as
    // a reading that was broken off.
    if (count <= 0)
        return count == 0 ? AVERROR_EOF : AVERROR_EXIT;
    decoder._offset += count;
    return int(count);
}

int64_t Decoder::seekBytes(void* self, int64_t offset, int whence)
{
    auto& decoder = *static_cast<Decoder*>(self);
    // FFmpeg asks for the size in this way too, without moving. Otherwise only the offset changes,
    // and the next read() starts there.
    if (whence == AVSEEK_SIZE)
        return decoder._bytes.size() > 0 ? decoder._bytes.size() : AVERROR(ENOSYS);
    return (whence & ~AVSEEK_FORCE) == SEEK_SET && offset >= 0 ? decoder._offset = offset : AVERROR(EINVAL);
}

// The first byte chooses the format. FLV begins with "F", while an MP4 begins with the size of its
// first box, which would have to exceed a billion bytes to start with that letter. This read
// leaves _offset at 0, where FFmpeg begins.
bool Decoder::openContainer()
{
    char first = 0;
    if (_bytes.read(0, &first, 1) != 1)
        return false;
    _input.reset(avio_alloc_context(static_cast<uint8_t*>(av_malloc(readBytes)), readBytes, 0, this, &read, nullptr, &seekBytes));
    AVFormatContext* format = avformat_alloc_context();
    format->pb = _input.get();
    format->io_open = [](AVFormatContext*, AVIOContext**, const char*, int, AVDictionary**) { return AVERROR(EPERM); };
    // Keeps avformat_find_stream_info() from reading far ahead to learn about the streams: half a
    // second, in microseconds.
    format->max_analyze_duration = AV_TIME_BASE / 2;
    // On failure FFmpeg frees the context itself, so _format may own it only afterwards.
    if (avformat_open_input(&format, "", av_find_input_format(first == 'F' ? "flv" : "mp4"), nullptr) < 0)
        return false;
    _format.reset(format);
    return avformat_find_stream_info(format, nullptr) >= 0;
}

// Leaves the track without stream and codec when the film has none of this type or its codec won't
// open. The other track can still play.
void Decoder::openTrack(Track& track, AVMediaType type)
{
    const AVCodec* kind = nullptr;
    const int index = av_find_best_stream(_format.get(), type, -1, -1, &kind, 0);
    if (index < 0)
        return;
    Owned<AVCodecContext> codec(avcodec_alloc_context3(kind));
    AVStream* stream = _format->streams[index];
    codec->max_pixels = mostPixels;
    const AVRational rate = av_guess_frame_rate(_format.get(), stream, nullptr);
    const bool isSlow = rate.num > 0 && rate.num < rate.den; // a second thread would hold each picture back until the next one comes
    // 1920 x 1080 is above the limit and gets two threads, 1280 x 720 just meets it and gets one,
    // and so does a film with one picture in two seconds.
    codec->thread_count = !isSlow && int64_t(stream->codecpar->width) * stream->codecpar->height > pixelsOfOneThread ? 2 : 1;
    codec->pkt_timebase = stream->time_base;
    codec->opaque = this;
    if (type == AVMEDIA_TYPE_VIDEO)
        codec->get_buffer2 = &holdFrame;
    if (avcodec_parameters_to_context(codec.get(), stream->codecpar) < 0 || avcodec_open2(codec.get(), kind, nullptr) < 0)
        return;
    track.stream = stream;
    track.codec = std::move(codec);
}

// A codec may refer to as many as sixteen earlier frames, and keeps their memory for later ones. It asks from one thread at a time.
int Decoder::holdFrame(AVCodecContext* codec, AVFrame* frame, int flags)
{
    // Travels with a frame and takes its bytes off the total when the last reference to that frame
    // is gone.
    struct InUse {
        std::atomic<int64_t>& total;
        int64_t bytes;
        ~InUse() { total -= bytes; }
    };
    auto& decoder = *static_cast<Decoder*>(codec->opaque);
    const int64_t bytes = av_image_get_buffer_size(AVPixelFormat(frame->format), frame->width, frame->height, 1);
    // Only what goes beyond the earlier reservations is asked for: with 10 MB held, 8 in use and a
    // frame of 3, 1 MB is missing.
    const int64_t missing = decoder._bytesInUse + bytes - decoder._bytesHeld;
    if (missing > 0) {
        decoder._room.push_back(decoder._memory.hold(size_t(missing)));
        if (!decoder._room.back()) {
            decoder._lacksMemory = true;
            return AVERROR(ENOMEM);
        }
        decoder._bytesHeld += missing;
    }
    const auto release = [](void* inUse, uint8_t*) { delete static_cast<InUse*>(inUse); };
    decoder._bytesInUse += bytes;
    // The buffer has no data; it is there for its release function. The bytes are counted before
    // the frame gets its memory, and come off again with the frame if that fails.
    frame->opaque_ref = av_buffer_create(nullptr, 0, release, new InUse { decoder._bytesInUse, bytes }, 0);
    return avcodec_default_get_buffer2(codec, frame, flags);
}

// An estimate of what holdFrame() will still reserve: the frames the codec refers to and one for
// each thread, less what is held. At 1280 x 720 in YUV 4:2:0 a frame has 1382400 bytes, so four
// references and one thread make 6912000. An unknown pixel format counts as 0.
qint64 Decoder::bytesToCome() const
{
    if (!_pictures.codec)
        return 0;
    const AVCodecContext& codec = *_pictures.codec;
    const int64_t frameBytes = std::max(0, av_image_get_buffer_size(codec.pix_fmt, codec.width, codec.height, 1));
    return std::max<int64_t>(0, frameBytes * (codec.refs + codec.thread_count) - _bytesHeld);
}

bool Decoder::open()
{
    av_log_set_level(AV_LOG_QUIET);
    if (!openContainer())
        return false;
    openTrack(_pictures, AVMEDIA_TYPE_VIDEO);
    openTrack(_sound, AVMEDIA_TYPE_AUDIO);
    // An unknown duration is a large negative number in FFmpeg and becomes 0 here, which timeOf()
    // takes as no limit.
    _info.duration = std::max(0.0, double(_format->duration) / AV_TIME_BASE);
    _start = _format->start_time == AV_NOPTS_VALUE ? 0 : double(_format->start_time) / AV_TIME_BASE;
    if (_pictures.codec) {
        const QSize size = sizeInSquarePixels();
        _info.turn = storedTurn();
        _info.size = _info.turn & QImageIOHandler::TransformationRotate90 ? size.transposed() : size;
        // Both sides shrink alike, and never grow. 3840 x 2160 gives a factor of about 0.527 and
        // pictures of 2024 x 1138, just under the limit. _info.size keeps the full size.
        _shrinking = std::min(1.0, std::sqrt(mostShownPixels / size.width() / size.height()));
        _pictureSize = (QSizeF(size) * _shrinking).toSize();
        _info.pictureBytes = qint64(4) * _pictureSize.width() * _pictureSize.height();
        if (const AVRational rate = av_guess_frame_rate(_format.get(), _pictures.stream, nullptr); rate.num > 0 && rate.den > 0)
            _frameSeconds = av_q2d(av_inv_q(rate));
    }
    // A film without pictures still opens if its sound can be decoded.
    return _pictures.codec ? !_info.size.isEmpty() : bool(_sound.codec);
}

// Only the width is stretched: 720 x 576 with pixels of 16:15 becomes 768 x 576. Where the aspect
// is unknown, or the result would be empty or too large, the stored size stands.
QSize Decoder::sizeInSquarePixels() const
{
    const QSize stored(_pictures.codec->width, _pictures.codec->height);
    const AVRational aspect = av_guess_sample_aspect_ratio(_format.get(), _pictures.stream, nullptr);
    const double width = aspect.num > 0 && aspect.den > 0 ? std::round(stored.width() * av_q2d(aspect)) : 0;
    return width >= 1 && width * stored.height() <= mostPixels ? QSize(int(width), stored.height()) : stored;
}

// Phones write films as their sensors lie, and beside them how they were held.
QImageIOHandler::Transformations Decoder::storedTurn() const
{
#if LIBAVFORMAT_VERSION_MAJOR < 61
    const uint8_t* stored = av_stream_get_side_data(_pictures.stream, AV_PKT_DATA_DISPLAYMATRIX, nullptr);
#else
    const AVCodecParameters& codec = *_pictures.stream->codecpar;
    const AVPacketSideData* beside = av_packet_side_data_get(codec.coded_side_data, codec.nb_coded_side_data, AV_PKT_DATA_DISPLAYMATRIX);
    const uint8_t* stored = beside ? beside->data : nullptr;
#endif
    const auto* matrix = reinterpret_cast<const int32_t*>(stored);
    if (!matrix)
        return {};
    const int32_t xFromX = matrix[0], yFromX = matrix[1], xFromY = matrix[3], yFromY = matrix[4];
    // The picture lies on its side when its x axis leads mostly to y. The values are widened
    // first, since the lowest 32-bit number has no positive counterpart.
    const bool isUpended = std::abs(int64_t(yFromX)) > std::abs(int64_t(xFromX));
    QImageIOHandler::Transformations turn;
    // Qt mirrors and flips before it rotates clockwise, so the signs are read accordingly. The
    // values 0, 65536, -65536, 0 set Rotate90 alone; with both signs reversed, mirror and flip
    // join it and make 270 degrees.
    turn.setFlag(QImageIOHandler::TransformationMirror, isUpended ? yFromX < 0 : xFromX < 0);
    turn.setFlag(QImageIOHandler::TransformationFlip, isUpended ? xFromY > 0 : yFromY < 0);
    turn.setFlag(QImageIOHandler::TransformationRotate90, isUpended);
    return turn;
}

// --- Decoding

std::optional<FilmMoment> Decoder::next()
{
    // A moment either goes on with the picture in sight or brings the next one. If that picture
    // stays until 5 s and 2 s are reached, the calls give 2 to 5, 3 to 5 and 4 to 5, each with
    // about a second of sound, and only then the picture of 5 s.
    const bool stays = _moreSoundAt.has_value();
    FilmMoment moment { .time = _moreSoundAt.value_or(_pictures.reached), .until = _pictures.reached };
    if (!stays) {
        if (!_coming)
            _coming = nextFrame(_pictures, _sound);
        // Keeps time moving when timestamps repeat or run backwards. At 25 pictures a second with
        // 2 s reached, the next one comes no earlier than 1.964, a 240th after the one before. At
        // the start and after a seek the first picture sets the time itself.
        const double earliest = _pictures.reached > 0 ? _pictures.reached - _frameSeconds + shortestMoment : 0;
        const double comesAt = _coming ? std::max(timeOf(*_coming, _pictures), earliest) : moment.time;
        if (_pictures.reached > 0 && comesAt > _pictures.reached + soundLead) { // the one in sight stays until then
            moment.until = comesAt;
        } else {
            moment.time = comesAt;
            // With no picture left, or no picture track at all, time goes on here in steps of one
            // frame, so that the remaining sound is still handed out.
            moment.until = comesAt + _frameSeconds;
            if (const Owned<AVFrame> frame = std::exchange(_coming, nullptr))
                moment.picture = pictureOf(*frame);
        }
    }
    _pictures.reached = moment.until;
    const double heardUntil = std::min(moment.until, moment.time + mostSoundOfPicture);
    _moreSoundAt = heardUntil < std::min(moment.until, _info.duration) ? std::optional(heardUntil) : std::nullopt;
    // Limits the samples of one moment, should the sound's timestamps stand still. If 0.14 s are
    // lacking, the loop ends after 1.14 s of samples at the latest, give or take a frame.
    const double due = std::clamp(heardUntil + soundLead - _sound.reached, 0.0, mostSoundBehind) + mostSoundAhead;
    while (_sound.reached < heardUntil + soundLead && moment.sound.size() < due * filmSampleRate * channels) {
        const Owned<AVFrame> frame = nextFrame(_sound, _pictures);
        if (!frame)
            break;
        const double seconds = double(frame->nb_samples) / std::max(1, frame->sample_rate);
        _sound.reached = timeOf(*frame, _sound) + seconds;
        if (seconds < mostSoundBehind) // a few samples may claim to last for days
            appendSound(*frame, moment.sound);
    }
    moment.soundEnd = _sound.reached;
    // The film is over when a moment has neither picture nor sound and lies behind the end of the
    // sound or the duration, whichever is earlier.
    const bool goesOn
        = stays || _coming || !moment.picture.isNull() || !moment.sound.isEmpty() || moment.time < std::min(_sound.reached, _info.duration);
    return goesOn ? std::optional(moment) : std::nullopt;
}

// Lands on a point at or before the wanted time, so the next moments may begin earlier than asked.
// Packets, the picture held back and the codecs' state all belong to the old place and must go.
void Decoder::seek(double seconds)
{
    av_seek_frame(_format.get(), -1, int64_t((_start + seconds) * AV_TIME_BASE), AVSEEK_FLAG_BACKWARD);
    _moreSoundAt.reset();
    _coming.reset();
    for (Track* track : { &_pictures, &_sound }) {
        track->waiting.clear();
        track->reached = 0;
        track->isRead = false;
        if (track->codec)
            avcodec_flush_buffers(track->codec.get());
    }
}

// Null at the track's end, and while the file has nothing but the other track. What is damaged is passed over.
Owned<AVFrame> Decoder::nextFrame(Track& track, const Track& other)
{
    Owned<AVFrame> frame(av_frame_alloc());
    // Receiving comes before sending, so that the codec has room for the next packet. Errors of a
    // packet are not looked at: the loop just goes on to the next one.
    while (track.codec && !_lacksMemory) {
        const int result = avcodec_receive_frame(track.codec.get(), frame.get());
        if (result == 0)
            return frame;
        if (result == AVERROR_EOF && !track.waiting.empty())
            avcodec_flush_buffers(track.codec.get()); // the file has listed more since
        else if (result == AVERROR_EOF || (track.waiting.empty() && !track.isRead && other.waiting.size() >= mostWaitingPackets))
            break;
        if (!track.waiting.empty()) {
            avcodec_send_packet(track.codec.get(), track.waiting.front().get());
            track.waiting.pop_front();
        } else if ((track.isRead || !demux()) && avcodec_send_packet(track.codec.get(), nullptr) < 0) {
            break;
        }
    }
    return nullptr;
}

// Known only where the file lists all packets before they come.
static bool isLast(const AVPacket& packet, AVStream* stream)
{
    const AVIndexEntry* last = stream->nb_frames > 0 ? avformat_index_get_entry(stream, avformat_index_get_entries_count(stream) - 1) : nullptr;
    return last && last->pos == packet.pos && last->timestamp == packet.dts;
}

// Reads a single packet and files it under its track. Packets of other streams are dropped, and
// that still counts as success, so the caller asks again.
bool Decoder::demux()
{
    Owned<AVPacket> packet(av_packet_alloc());
    if (av_read_frame(_format.get(), packet.get()) < 0)
        return false;
    AVStream* stream = _format->streams[packet->stream_index];
    // Set anew with each picture packet, so it is cleared if more pictures follow after all.
    if (stream == _pictures.stream) // the sound may go on for long, and over a slow line
        _pictures.isRead = _sound.codec && isLast(*packet, stream);
    if (stream == _pictures.stream || stream == _sound.stream)
        (stream == _pictures.stream ? _pictures : _sound).waiting.push_back(std::move(packet));
    return true;
}

// Seconds from the film's start: a timestamp of 180000 in units of 1/90000 is 2 s, or 1.5 if the
// file's times begin at 0.5. A frame without a usable time follows directly on the one before.
double Decoder::timeOf(const AVFrame& frame, const Track& track) const
{
    if (frame.best_effort_timestamp == AV_NOPTS_VALUE)
        return track.reached;
    const double time = std::max(0.0, double(frame.best_effort_timestamp) * av_q2d(track.stream->time_base) - _start);
    return _info.duration > 0 && time > _info.duration ? track.reached : time; // a damaged one would hold up the film for ever
}

QImage Decoder::pictureOf(const AVFrame& frame)
{
    const int width = _pictureSize.width();
    const int height = _pictureSize.height();
    // FFmpeg reuses the old scaler or frees it when the frame's size or format has changed, so
    // ownership is given up before the call.
    _scaler.reset(sws_getCachedContext(_scaler.release(), frame.width, frame.height, AVPixelFormat(frame.format), width, height, AV_PIX_FMT_RGB32,
        SWS_BILINEAR, nullptr, nullptr, nullptr));
    // Rows of 2024 pixels have 8096 bytes and are padded to 8128. The extra row below leaves space
    // after the last one.
    const int stride = FFALIGN(4 * width, 64); // the scaler writes in whole blocks
    auto* pixels = _scaler ? static_cast<uint8_t*>(_memory.allocate(size_t(stride) * (height + 1))) : nullptr;
    if (!pixels)
        return {};
    const int* coefficients = sws_getCoefficients(frame.colorspace);
    // Brightness 0 and 1 << 16 for contrast and saturation, which is 1.0 in fixed point, leave the
    // picture as it is. The output has the full range.
    sws_setColorspaceDetails(_scaler.get(), coefficients, frame.color_range == AVCOL_RANGE_JPEG, coefficients, 1, 0, 1 << 16, 1 << 16);
    uint8_t* const planes[4] { pixels };
    const int strides[4] { stride };
    sws_scale(_scaler.get(), frame.data, frame.linesize, 0, frame.height, planes, strides);
    // The image uses these pixels without copying them, and releases them with its last copy.
    QImage picture(pixels, width, height, stride, QImage::Format_RGB32, _memory.release, pixels);
    // A ratio below 1 makes the smaller picture count as large as the film: 2024 pixels at 0.527
    // are about 3840 wide.
    picture.setDevicePixelRatio(_shrinking);
    return picture;
}

void Decoder::appendSound(AVFrame& frame, QList<qint16>& sound)
{
    const Owned<AVFrame> stereo(av_frame_alloc());
    av_channel_layout_default(&stereo->ch_layout, channels);
    stereo->sample_rate = filmSampleRate;
    stereo->format = AV_SAMPLE_FMT_S16;
    // The resampler needs to know the layout, so the usual one for this number of channels is
    // assumed.
    if (frame.ch_layout.order == AV_CHANNEL_ORDER_UNSPEC)
        av_channel_layout_default(&frame.ch_layout, frame.ch_layout.nb_channels);
    if (!_resampler)
        _resampler.reset(swr_alloc());
    // The first conversion sets the resampler up from both frames. When a later frame differs, the
    // call fails and that frame's sound is left out.
    if (swr_convert_frame(_resampler.get(), stereo.get(), &frame) < 0)
        return _resampler.reset(); // the sound has changed its form; the next frame sets it up anew
    const auto* samples = reinterpret_cast<const qint16*>(stereo->data[0]);
    sound += QList<qint16>(samples, samples + stereo->nb_samples * channels);
}

} // namespace

// The decoder keeps a reference to the bytes, so they must outlive it.
std::unique_ptr<FilmDecoder> openFilm(FilmBytes& bytes, PixelMemory memory)
{
    auto decoder = std::make_unique<Decoder>(bytes, memory);
    return decoder->open() ? std::move(decoder) : nullptr;
}

} // namespace rillex::film
