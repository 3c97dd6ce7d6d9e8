/*
 * Plays short films on a headless stage and checks which pictures, sounds, statuses and faults
 * reach the listeners at which time. Screening starts a stream and collects all it reports;
 * settle() lets loading and decoding finish in real time, and advance() then moves the film's
 * time. Some tests damage or turn a film by rewriting its bytes, others serve it from a local
 * server that may fall silent. SoundQueue and the loudspeaker are also tried alone. Sound is a
 * list of samples with two channels in turn, so its length in seconds is its size divided by 2 and
 * by filmSampleRate.
 */
#include "local_server.h"
#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/media/media_stream.h"
#include "runtime/media/sound_queue.h"
#include "runtime/object/budget.h"
#include "runtime/storage/folder.h"

#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QTemporaryDir>
#include <QtEndian>

#include <gtest/gtest.h>

using namespace rillex;
using Status = MediaStream::Status;

namespace {

QByteArray film(const QString& name)
{
    return Folder(u":/films"_s).read(name).value();
}

// The stream is declared last: what its listeners write to exists before it and outlives it. The
// listeners hold this object's address, so a Screening has to stay where it was made.
struct Screening {
    Screening(const QString& root, const QString& path) { stream->play(root, path); }

    // The bounds leave room for the small errors of lossy coding.
    bool isRed() const { return picture.pixelColor(9, 9).red() > 240 && picture.pixelColor(9, 9).blue() < 16; }
    bool isBlue() const { return picture.pixelColor(9, 9).blue() > 240 && picture.pixelColor(9, 9).red() < 16; }
    bool hasEnded() const { return statuses.contains(Status::PlayStopped); }

    FilmInfo info;
    QImage picture;
    int pictures = 0;
    QList<Status> statuses;
    QStringList faults;
    QList<qint16> sound;
    Ref<MediaStream> stream = make<MediaStream>(MediaStream::Listeners {
        .metadata = [this](const FilmInfo& given) { info = given; },
        .picture = [this](const QImage& given) { picture = given, ++pictures; },
        .status = [this](Status status) { statuses.append(status); },
        .fault = [this](const QString& fault) { faults.append(fault); },
        .sound = [this](const QList<qint16>& given) { sound += given; },
    });
};

} // namespace

TEST(MediaStream, ShowsEveryPictureAtItsTimeAndEndsWithTheFilm)
{
    for (const QString& name : { u"red_then_blue.mp4"_s, u"red_then_blue.flv"_s }) {
        SCOPED_TRACE(qPrintable(name));
        HeadlessStage headless;
        Screening screening(u":/films"_s, name);
        screening.stream->pause();
        ASSERT_TRUE(headless.settle());
        EXPECT_EQ(screening.info.size, QSize(320, 240));
        EXPECT_NEAR(screening.info.duration, 2, 0.03);
        headless.advance(5000);
        // A paused film shows its first picture and then holds it, however long the clock runs.
        EXPECT_EQ(screening.pictures, 1);

        screening.stream->resume();
        // The colour changes at one second: 990 ms are still red, and 20 more make 1010. The next
        // two steps lead to 1990, just before the end, and to 2030, just behind it.
        headless.advance(990);
        EXPECT_TRUE(screening.isRed());
        headless.advance(20);
        EXPECT_TRUE(screening.isBlue());
        headless.advance(980);
        EXPECT_FALSE(screening.hasEnded());
        headless.advance(40);
        EXPECT_EQ(screening.statuses.mid(2), (QList { Status::BufferFlushed, Status::PlayStopped, Status::BufferEmpty }));
        // Two seconds at 30 pictures each, with none left out or shown twice.
        EXPECT_EQ(screening.pictures, 60);
    }
}

TEST(MediaStream, GoesOnWhereTheTimeOfADamagedFilmStandsStill)
{
    constexpr qsizetype header = 13, tagHeader = 11, lengthBehind = 4, timeAt = 4;
    QByteArray bytes = film(u"red_then_blue.flv"_s);
    // Reads four bytes, the tag's type and its length of three bytes, and masks the type away.
    const auto lengthAt = [&bytes](qsizetype at) { return qFromBigEndian<quint32>(bytes.constData() + at) & 0xffffff; };
    // Goes from tag to tag and sets each time to zero. A tag with 100 bytes of data is followed by
    // the next one 11 + 100 + 4 = 115 bytes on.
    for (qsizetype at = header; at + tagHeader < bytes.size(); at += tagHeader + lengthAt(at) + lengthBehind)
        bytes.replace(at + timeAt, 4, QByteArray(4, '\0'));
    QTemporaryDir folder;
    Folder(folder.path()).write(u"still.flv"_s, bytes);

    HeadlessStage headless;
    Screening screening(folder.path(), u"still.flv"_s);
    headless.settle();
    headless.advance(100);
    // Though all times are equal, the pictures must come one after another: more than one after
    // 100 ms, but not yet the whole film.
    EXPECT_GT(screening.pictures, 1);
    EXPECT_FALSE(screening.hasEnded()) << "all of it would have to be held at once";
    headless.advance(5000);
    EXPECT_TRUE(screening.hasEnded());
}

TEST(MediaStream, HoldsRoomForItsPicturesAndForTheFramesThatItsCodecKeeps)
{
    // In bytes: a picture takes 307,200, seven of them 2,150,400, and the codec's frames
    // 3,072,000.
    constexpr qint64 picture = 320 * 240 * 4, pictures = 7 * picture, frames = 20 * 320 * 240 * 2;
    const qint64 before = Held::total(Charge::HeldBytes);
    // Three pictures beside the frames are enough, only slower to fill. Room for seven pictures
    // but no frames falls short, since the frames alone need more.
    for (const auto& [room, isEnough] : { std::pair(pictures + frames, true), { 3 * picture + frames, true }, { pictures, false } }) {
        // Claims the whole budget except what was held before and the room of this case, which is
        // then all that the film can get.
        const Held others(Charge::HeldBytes, Budget::most(Charge::HeldBytes) - before - room);
        HeadlessStage headless;
        Screening screening(u":/films"_s, u"many_references.mp4"_s);
        headless.settle();
        headless.advance(3000);
        EXPECT_EQ(screening.hasEnded(), isEnough);
        EXPECT_EQ(screening.faults.size(), isEnough ? 0 : 1);
        screening.stream->close();
        screening.picture = {};
    }
    // Films that played and the one that failed must both have given everything back.
    EXPECT_EQ(Held::total(Charge::HeldBytes), before);
}

TEST(MediaStream, AFewSamplesThatClaimToLastForAnHourAreLeftOut)
{
    HeadlessStage headless;
    Screening screening(u":/films"_s, u"slow_sound.mp4"_s);
    headless.settle();
    headless.advance(500);
    EXPECT_TRUE(screening.statuses.contains(Status::PlayStarted));
    EXPECT_TRUE(screening.faults.isEmpty());
    // The bound is one minute of sound in two channels.
    EXPECT_LT(screening.sound.size(), 60 * 2 * filmSampleRate);
}

TEST(MediaStream, SoundsAsLongAsAPictureStays)
{
    HeadlessStage headless;
    Screening screening(u":/films"_s, u"long_pictures.mp4"_s);
    headless.settle();
    for (const int second : { 39, 79 }) {
        // Moves to a given second of the film, whatever its time is by now.
        headless.advance(1000 * second - 1000 * screening.stream->time());
        EXPECT_NEAR(double(screening.sound.size()) / 2 / filmSampleRate, second, 1.5);
        // Whole-number division: one picture at 39 seconds and two at 79.
        EXPECT_EQ(screening.pictures, second / 39);
    }
    headless.advance(2000);
    EXPECT_TRUE(screening.hasEnded());

    screening.sound.clear();
    screening.stream->seek(35);
    headless.settle();
    headless.advance(10);
    // The seek goes back into the time of the first picture, which is shown once more and makes
    // the third.
    EXPECT_EQ(screening.pictures, 3) << "the first one stays until then";

    Screening uneven(u":/films"_s, u"uneven_pictures.mp4"_s);
    headless.settle();
    headless.advance(30000);
    EXPECT_NEAR(double(uneven.sound.size()) / 2 / filmSampleRate, 30, 1.5);
    headless.advance(11000);
    EXPECT_EQ(uneven.pictures, 3);

    Screening rare(u":/films"_s, u"rare_pictures.mp4"_s);
    headless.settle();
    for (int picture = 1; picture <= 4; ++picture) {
        // Stops one second before each multiple of 22, at 21, 43, 65 and 87 seconds, where exactly
        // one more picture is due each time.
        headless.advance(1000 * (22 * picture - 1) - 1000 * rare.stream->time());
        EXPECT_EQ(rare.pictures, picture);
    }
}

TEST(MediaStream, SoundsInStepWithItsPicturesAtItsVolume)
{
    HeadlessStage headless;
    Screening screening(u":/films"_s, u"red_then_blue.mp4"_s); // with a tone of 440 Hz
    // Takes the collected sound away as well, so that each call gives only what came during its
    // own time.
    const auto heardIn = [&](double milliseconds) {
        headless.advance(milliseconds);
        return std::exchange(screening.sound, {});
    };
    const auto secondsOf = [](const QList<qint16>& sound) { return double(sound.size()) / 2 / filmSampleRate; };
    screening.stream->pause();
    ASSERT_TRUE(headless.settle());
    EXPECT_TRUE(heardIn(500).isEmpty());

    screening.stream->resume();
    EXPECT_NEAR(secondsOf(heardIn(300)), 0.4, 0.1); // a little ahead, or the loudspeaker would run dry
    const QList<qint16> loud = heardIn(500);
    ASSERT_NEAR(secondsOf(loud), 0.5, 0.05);
    for (const int channel : { 0, 1 }) {
        int waves = 0;
        // Counts the steps from below zero to zero or above in one channel. The stride of two
        // stays in that channel, and starting at its second sample leaves one before it to compare
        // with. Half a second of the tone gives about 220.
        for (qsizetype at = channel + 2; at < loud.size(); at += 2)
            waves += loud[at - 2] < 0 && loud[at] >= 0;
        EXPECT_NEAR(waves / secondsOf(loud), 440, 5);
    }

    screening.stream->setVolume(0.5);
    const QList<qint16> soft = heardIn(300);
    ASSERT_FALSE(soft.isEmpty());
    // The loudest samples are compared, since they follow the volume directly.
    EXPECT_NEAR(double(std::ranges::max(soft)) / std::ranges::max(loud), 0.5, 0.1);
    screening.stream->setVolume(0);
    // At volume 0 no samples are handed over at all, not a run of zeros.
    EXPECT_TRUE(heardIn(300).isEmpty());

    screening.stream->setVolume(1);
    screening.stream->seek(1);
    ASSERT_TRUE(headless.settle());
    // Two seconds pass, but only one is left of the film behind the place sought.
    EXPECT_NEAR(secondsOf(heardIn(2000)), 1, 0.15);
}

TEST(MediaStream, ShowsItsPicturesAsTheCameraWasHeld)
{
    const QByteArray stored = film(u"held_upright.mp4"_s);
    // In a track header of version 0 the matrix lies 44 bytes behind the start of the box's name.
    const qsizetype matrix = stored.indexOf("tkhd") + 44;
    // The points tell where the red and the blue half must appear. Unturned, red is at the left; a
    // quarter turn to the right brings it to the top and swaps width and height.
    const struct {
        std::array<quint8, 4> turn; // in quarters: what x gives to x and y, and what y gives to them
        QSize size;
        QPoint red, blue;
    } cases[] {
        { { 0, 1, 0xff, 0 }, { 800, 1600 }, { 400, 100 }, { 400, 1500 } }, // to the right
        { { 0, 0xff, 1, 0 }, { 800, 1600 }, { 400, 1500 }, { 400, 100 } }, // to the left
        { { 0xff, 0, 0, 0xff }, { 1600, 800 }, { 1500, 400 }, { 100, 400 } }, // upside down
        { { 1, 0, 0, 1 }, { 1600, 800 }, { 100, 400 }, { 1500, 400 } },
    };
    const QTemporaryDir temporary;
    for (const auto& [turn, size, red, blue] : cases) {
        QByteArray bytes = stored;
        // The matrix holds numbers of 16 bits before and 16 behind the point: 1 becomes 00 01 00
        // 00, and 0xff stands for minus one, ff ff 00 00. The four places skip the column between
        // them, and the shift in the matrix stays as stored.
        for (const auto& [place, value] : { std::pair(0, turn[0]), { 4, turn[1] }, { 12, turn[2] }, { 16, turn[3] } })
            bytes.replace(matrix + place, 4, QByteArray(1, value == 0xff ? '\xff' : '\0') + QByteArray(1, char(value)) + QByteArray(2, '\0'));
        Folder(temporary.path()).write(u"film.mp4"_s, bytes);
        HeadlessStage headless;
        const Screening screening(temporary.path(), u"film.mp4"_s);
        ASSERT_TRUE(headless.settle());
        EXPECT_EQ(screening.info.size, size);
        EXPECT_EQ(screening.picture.size(), size);
        EXPECT_GT(screening.picture.pixelColor(red).red(), 240);
        EXPECT_GT(screening.picture.pixelColor(blue).blue(), 240);
    }
}

TEST(SoundQueue, LeavesOutWhatComesTooLate)
{
    const auto seconds = [](double length, qint16 value) { return QList<qint16>(qsizetype(length * filmSampleRate) * 2, value); };
    SoundQueue queue;
    // The arguments are the samples, the time at which they end and the time now: 0.2 seconds up
    // to 10.2 begin at 10.
    queue.add(seconds(0.2, 1), 10.2, 10);
    EXPECT_EQ(queue.take(100, 10), QList<qint16>(100, 1));
    EXPECT_FALSE(queue.hasDropped());

    queue.add(seconds(0.2, 2), 10.4, 10.1); // the loudspeaker has stood still until 10.3
    // At 10.3 the rest of the first sound is past, and so is the first half of the second, which
    // runs from 10.2 to 10.4.
    EXPECT_EQ(queue.take(100, 10.3), QList<qint16>(100, 2));
    EXPECT_TRUE(queue.hasDropped());
    // The remaining 0.1 seconds, less the 50 samples per channel taken just before, which the
    // tolerance covers.
    EXPECT_NEAR(double(queue.take(filmSampleRate * 2, 10.3).size()) / 2 / filmSampleRate, 0.1, 0.002);

    // The sound ended half a second ago, so nothing of it is kept.
    queue.add(seconds(0.2, 3), 11, 11.5);
    EXPECT_TRUE(queue.isEmpty());
}

TEST(SoundQueue, RestsBeforeWhatComesTooEarly)
{
    // The rest runs from the end of the sound before, or from now if that is later, to the start
    // of the new one. In the third step a sound of 0.1 seconds that ends at 10.35 starts at 10.25,
    // and the one before ended at 10.2: 0.05. In the fourth, now is later: 12.1 less 12. A rest is
    // cut off at ten seconds.
    const struct {
        double now, end, rest;
    } steps[] {
        { 10, 10.1, 0 }, // the first sound of a film
        { 10.05, 10.2, 0 }, // only decoded ahead
        { 10.1, 10.35, 0.05 }, // the film is silent for a moment
        { 12, 12.2, 0.1 }, // it has waited
        { 12.1, 12.3, 0 }, // and goes on
        { 13, 1e9, 10 }, // a damaged time
    };
    const QList<qint16> sound(filmSampleRate / 10 * 2, 1);
    SoundQueue queue;
    for (const auto& [now, end, rest] : steps) {
        queue.add(sound, end, now);
        // Enough samples for 20 seconds, more than the longest rest and the sound together.
        const QList<qint16> played = queue.take(filmSampleRate * 40, now);
        // A rest is played as zeros, so the place of the first 1 gives its length.
        EXPECT_NEAR(double(played.indexOf(1)) / 2 / filmSampleRate, rest, 0.001) << now;
        EXPECT_EQ(played.count(1), sound.size()) << now;
    }
}

TEST(Loudspeaker, DoesNotWaitForASoundServerThatSaysNothing)
{
    const QTemporaryDir temporary;
    const LocalServer server([](const LocalServer::Request&) { return LocalServer::Answer { {}, LocalServer::Then::StaySilent }; });
    // The sound library reads its server from the environment, so this has to be set before the
    // output is opened.
    qputenv("PULSE_SERVER", "tcp:127.0.0.1:" + QByteArray::number(server.port()));
    qputenv("PULSE_COOKIE", temporary.filePath(u"cookie"_s).toUtf8());
    std::unique_ptr<SoundOutput> speaker = filmModule()->openSound();
    // No events are processed here; the server has to accept by itself while this thread waits.
    for (const QDeadlineTimer deadline(20000); server.connections() == 0 && !deadline.hasExpired();)
        std::this_thread::yield();
    ASSERT_EQ(server.connections(), 1);

    const QDeadlineTimer patience(10000);
    speaker->play(QList<qint16>(filmSampleRate), 0.5);
    // Destroying the speaker is within the time limit too: it must not wait for the sound to be
    // played out.
    speaker.reset();
    EXPECT_FALSE(patience.hasExpired());
}

TEST(MediaStream, SeeksBothWaysAndRefusesATimeThatItDoesNotHave)
{
    HeadlessStage headless;
    Screening screening(u":/films"_s, u"red_then_blue.mp4"_s);
    headless.settle();
    // The clock stands still while the stream settles, so the blue picture comes from the seek
    // alone.
    screening.stream->seek(1.2);
    headless.settle();
    EXPECT_TRUE(screening.isBlue());
    screening.stream->seek(0.9);
    headless.advance(50);
    EXPECT_TRUE(screening.isRed());
    screening.stream->seek(-1);
    // A refused seek is reported and leaves the film where it was, at 0.95 seconds. The 1100 ms
    // below therefore lead past its end.
    EXPECT_EQ(screening.statuses.last(), Status::InvalidSeekTime);
    headless.advance(1100);
    EXPECT_TRUE(screening.hasEnded());
}

TEST(MediaStream, PlaysWhatHasArrivedAndThenWaitsForMore)
{
    const QByteArray whole = film(u"red_then_blue.flv"_s);
    LocalServer server([&](const LocalServer::Request&) {
        // The answer announces the whole length, but its last fifth never comes and the connection
        // stays open.
        return LocalServer::Answer { LocalServer::ok(whole).bytes.chopped(whole.size() / 5), LocalServer::Then::StaySilent };
    });
    HeadlessStage headless;
    Screening screening(server.address(), u"film.flv"_s);
    // The download doesn't end, so settle() can't be used here; events are processed until the
    // first picture is there.
    for (const QDeadlineTimer deadline(20000); screening.pictures == 0 && !deadline.hasExpired();)
        QCoreApplication::processEvents();
    headless.advance(4000);
    EXPECT_TRUE(screening.isBlue());
    EXPECT_EQ(screening.statuses.last(), Status::BufferEmpty);
    EXPECT_FALSE(screening.hasEnded());
    // Four seconds passed, but the film's time stops where its data ends.
    EXPECT_LT(screening.stream->time(), 1.9);
    EXPECT_EQ(screening.stream->bytesTotal(), whole.size());
}

TEST(MediaStream, PlaysAFilmFromAServerToItsEnd)
{
    LocalServer server([](const LocalServer::Request&) { return LocalServer::ok(film(u"red_then_blue.mp4"_s)); });
    HeadlessStage headless;
    // The full address may be given as the root, with an empty path.
    Screening screening(server.address() + u"film.mp4"_s, {});
    ASSERT_TRUE(headless.settle());
    headless.advance(2050);
    EXPECT_TRUE(screening.hasEnded());
}

TEST(MediaStream, ReportsOnceWhatIsNoFilmOfItsRootAndOpensNothingElse)
{
    const QTemporaryDir temporary;
    const Folder folder(temporary.path());
    // The body is a film that could be played, so only the status speaks against it.
    LocalServer server([](const LocalServer::Request&) { return LocalServer::answer("404 Not Found", film(u"red_then_blue.flv"_s)); });
    folder.write(u"outside.flv"_s, film(u"red_then_blue.flv"_s));
    folder.write(u"videos/inside.flv"_s, film(u"red_then_blue.flv"_s));
    folder.write(u"videos/list.mp4"_s, "ffconcat version 1.0\nfile inside.flv\n");
    folder.write(u"videos/cut.mp4"_s, film(u"red_then_blue.mp4"_s).first(700));
    folder.write(u"videos/picture.mp4"_s, film(u"red_then_blue.gif"_s));
    const QString root = temporary.filePath(u"videos/"_s);
    // The file outside the root exists and is playable, and so is the one that the list names:
    // both have to be refused for the way they are reached. The others are missing, cut short, or
    // a picture under a film's name.
    const std::pair<QString, QString> cases[] { { root, u"missing.mp4"_s }, { root, u"../outside.flv"_s }, { root, u"list.mp4"_s },
        { root, u"cut.mp4"_s }, { root, u"picture.mp4"_s }, { server.address(), u"gone.flv"_s } };
    for (const auto& [base, path] : cases) {
        SCOPED_TRACE(qPrintable(path));
        HeadlessStage headless;
        Screening screening(base, path);
        // A fault comes only once events are processed, not during play() itself.
        EXPECT_TRUE(screening.faults.isEmpty());
        ASSERT_TRUE(headless.settle());
        // Gives a second report of the same fault the time to show up.
        headless.advance(100);
        EXPECT_EQ(screening.faults.size(), 1);
        EXPECT_EQ(screening.pictures, 0);
    }
}
