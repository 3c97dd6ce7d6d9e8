/*
 * Plays a short film, red at first and blue later, inside a video element and checks when it
 * reports that it is ready and that its step has ended. draw() parses a node, lets the loading
 * settle and leaves the element waiting; playAnimation() then starts the film. Both reports are
 * counted on the stage, where they arrive by bubbling, and the counts run on through a test. Other
 * tests cover links, cookies, memory and media that cannot play.
 */
#include "element_scene.h"
#include "local_server.h"
#include "presentation/elements/video/flv_player.h"
#include "presentation/elements/video/media_events.h"
#include "presentation/elements/video/vx_video.h"
#include "presentation/elements/video/vx_video_model.h"
#include "runtime/host/browser.h"
#include "runtime/object/budget.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

class Video : public ElementScene {
protected:
    Video() { VXVideoModel::STR_APP_URL = u":/films/"_s; }

    void draw(const QString& attributes)
    {
        video.setWidth(1024);
        video.setHeight(768);
        video.draw(parseXml(u"<pvideo %1/>"_s.arg(attributes)));
        headless.settle();
        headless.advance(20);
    }
    // Needs a draw() that made a player, since it takes the first child without checking it.
    FLVPlayer& player() const { return *as<FLVPlayer>(video.childAt(0)); }
    // Compares with limits instead of exact values, because decoded film frames rarely keep pure
    // colours.
    bool showsRed() { return qRed(headless.pixel(9, 9)) > 200 && qBlue(headless.pixel(9, 9)) < 50; }

    const QString film = uR"(type="mp4" url="red_then_blue.mp4")"_s;
    // A plain reference to a child of the stage. Tests that take the element off the stage hold a
    // Ref as well, or it could be destroyed under them.
    VXVideo& video = *headless->addChild(make<VXVideo>());
    const int& completions = count(headless.stage(), Event::Complete);
    const int& ends = count(headless.stage(), u"allAnimationComplete"_s);
};

} // namespace

TEST_F(Video, FindsTheIdentifierInALink)
{
    // An identifier has exactly 11 characters and follows a known mark: 12 give nothing, and so
    // does a bare path. Where two marks match, the later one counts, and a leading v of the
    // identifier is not mistaken for a mark.
    const std::pair<const char*, const char*> cases[] {
        { "https://www.youtube.com/watch?v=abcdefghijk&t=5", "abcdefghijk" },
        { "https://www.youtube.com/watch?list=abcdef&v=abcdefghijk", "abcdefghijk" },
        { "https://youtu.be/vbcdefghijk", "vbcdefghijk" },
        { "https://host/embed/abcdefghijk?rel=0", "abcdefghijk" },
        { "https://host/embed/abcdefghijk/v/ABCDEFGHIJK#end", "ABCDEFGHIJK" },
        { "https://host/v/abcdefghijkl", "" },
        { "https://host/abcdefghijk", "" },
    };
    for (const auto& [link, identifier] : cases)
        EXPECT_EQ(VXVideo::identifierIn(QString::fromLatin1(link)), QString::fromLatin1(identifier)) << link;
}

TEST_F(Video, TakesNoSessionToAnAddressThatTheDocumentNames)
{
    const LocalServer service([](const LocalServer::Request&) { return LocalServer::answer("200 OK", "", "Set-Cookie: session=42\r\n"); });
    // Puts a session cookie into the shared store first. Without it the second request would carry
    // none in any case and the test would prove nothing.
    sendRequest({ .address = service.address(), .cookies = Cookies::Yes }, {});
    headless.settle();
    draw(uR"(type="mp4" url="%1deleteDocsX.do?docIds=plan,report")"_s.arg(service.address()));
    const auto requests = service.requests();
    ASSERT_EQ(requests.size(), 2);
    EXPECT_EQ(requests[1].target, "/deleteDocsX.do?docIds=plan,report");
    EXPECT_FALSE(requests[1].headers.contains("Cookie"));
    forgetCookies();
}

TEST_F(Video, KnowsTheEndByTheOrderOfTheLastStatuses)
{
    using enum MediaStream::Status;
    // The same three statuses mean the end in one order and not in another: an empty buffer counts
    // after a flush, not before it. A stop needs a flush as well, so PlayStarted and PlayStopped
    // alone do not end a film.
    const std::pair<QList<MediaStream::Status>, bool> cases[] { { { BufferFlushed, PlayStopped, BufferEmpty }, true },
        { { PlayStopped, BufferFlushed }, true }, { { BufferFlushed, BufferEmpty }, true }, { { BufferEmpty, BufferFlushed }, false },
        { { BufferEmpty, BufferFlushed, PlayStopped }, false }, { { PlayStarted, PlayStopped }, false } };
    for (const auto& [statuses, ended] : cases)
        EXPECT_EQ(FLVPlayer::showsEnd(statuses), ended);
}

TEST_F(Video, AFilmWaitsSilentlyAtItsOwnSizeAndEndsItsStepOnce)
{
    draw(film);
    headless.advance(3000);
    EXPECT_EQ(std::tuple(completions, video.width(), video.data().integer(u"height"_s), player().stream()->volume()), std::tuple(1, 320.0, 240, 0.0));
    EXPECT_TRUE(showsRed());

    // A waiting film stays silent. The volume is remembered and applied on playing, where 50
    // becomes 0.5.
    player().setVolume(50);
    EXPECT_EQ(player().stream()->volume(), 0);
    video.playAnimation();
    // The step ends between 1980 and 2020 ms after the start, and five more seconds add no second
    // end.
    headless.advance(1980);
    EXPECT_EQ(std::pair(ends, player().stream()->volume()), std::pair(0, 0.5));
    EXPECT_NEAR(player().currentMedia()->position, 1.75, 0.01);
    EXPECT_FALSE(showsRed() || video.isAnimationCompleted());
    headless.advance(40);
    EXPECT_EQ(ends, 1);
    headless.advance(5000);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(video.isAnimationCompleted());
}

TEST_F(Video, AFilmStartsOverAfterAStopAndByItselfWhereItsNodeSays)
{
    draw(film + uR"( autoPlaying="true")"_s);
    video.playAnimation();
    headless.advance(1500);
    video.stopAnimation();
    headless.advance(5000);
    video.playAnimation();
    headless.advance(100);
    EXPECT_TRUE(showsRed());
    headless.advance(4000);
    // One end for each of the two calls of playAnimation(), although the first run was stopped.
    // Clearing the element adds none.
    EXPECT_EQ(ends, 2);
    video.clear();
    headless.advance(5000);
    EXPECT_EQ(ends, 2);
}

TEST_F(Video, AFilmStopsWhenItLeavesTheStageButNotWhenItIsMoved)
{
    const Ref<VXVideo> kept = &video;
    draw(film + uR"( autoPlaying="true")"_s);
    video.playAnimation();
    // Adding the element to another parent moves it within the stage, and the film must run on
    // through that.
    headless->addChild(make<Sprite>())->addChild(kept);
    headless.advance(2500);
    EXPECT_EQ(ends, 1);
    video.removeFromParent();
    headless.advance(20);
    EXPECT_FALSE(video.isAnimationPlaying() || player().playing());
}

TEST_F(Video, AFilmThatWasPlayedKeepsNoMemoryOnceItsSlideIsLeft)
{
    const Ref<VXVideo> kept = &video;
    const qint64 before = Held::total(Charge::HeldBytes);
    // Leaves once in the middle of the film and once after its end, since both ways must release
    // what was loaded.
    for (const double played : { 500, 3000 }) {
        headless->addChild(kept);
        draw(film);
        video.playAnimation();
        headless.advance(played);
        EXPECT_GT(Held::total(Charge::HeldBytes), before);
        video.removeFromParent();
        headless.advance(20);
        EXPECT_EQ(Held::total(Charge::HeldBytes), before) << "after " << played << " ms";
    }
}

TEST_F(Video, WhatCannotPlayIsLoggedCompletesAndEndsItsStepAtOnce)
{
    const int& wrongLinks = count(headless.stage(), VXVideo::WRONG_URL_ERROR);
    int round = 0;
    // In turn a link without an identifier, a file that is no film, a missing file and a path that
    // climbs out of the film folder. Each adds one log line, one completion and one end, so all
    // three counts equal the round. The first alone also reports a wrong link.
    for (const char16_t* attributes : { uR"(url="https://host/nothing")", uR"(type="flv" url="red_then_blue.gif")",
             uR"(type="mp4" url="http_films/lost.mp4")", uR"(type="mp4" url="../films/red_then_blue.mp4")" }) {
        draw(QString::fromUtf16(attributes));
        video.playAnimation();
        headless.advance(20);
        ++round;
        EXPECT_EQ(std::tuple(completions, ends, int(logged.size())), std::tuple(round, round, round));
    }
    EXPECT_EQ(wrongLinks, 1);
    // A relative name that merely begins with http still gets the folder in front.
    EXPECT_EQ(FLVPlayer::addressOf(u"http_films/a.mp4"_s), u":/films/http_films/a.mp4"_s);
}

TEST_F(Video, AVideoOfTheSiteOpensInTheBrowser)
{
    QStringList opened;
    setBrowser({ host.get(), [&](const QString& address) { opened.append(address); } });
    // The space counts as one of the 11 characters and is escaped in the address that is opened.
    draw(uR"(url="https://youtu.be/abcde fghij")"_s);
    video.playAnimation();
    headless.advance(20);
    EXPECT_EQ(std::pair(completions, ends), std::pair(1, 1));
    headless.click(512, 100); // where a slide has its texts
    headless.click(512, 384);
    EXPECT_EQ(opened, QStringList { u"https://www.youtube.com/watch?v=abcde%20fghij"_s });
    // The callback holds a reference to the local list, so it must go before the list does.
    setBrowser(nullptr);
}
