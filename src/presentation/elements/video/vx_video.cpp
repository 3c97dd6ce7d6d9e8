/*
 * Shows a slide's video and makes it a step of the slide. draw() creates either an FLVPlayer or a
 * YouTubeChromelessPlayer with a SiteVideoCard in it, after clear() has let go of the previous
 * one. A film's events return here: its size completes the drawing, and its end or fault ends the
 * step through endStep(). A site video's end is not reported, so its step ends by a timer as soon
 * as it has begun.
 */
#include "presentation/elements/video/vx_video.h"

#include "presentation/elements/video/flv_player.h"
#include "presentation/elements/video/media_events.h"
#include "presentation/elements/video/site_video_card.h"
#include "presentation/elements/video/you_tube_chromeless_player.h"
#include "presentation/slide/slide_element_event_constants.h"
#include "runtime/xml/author_log.h"

#include <QRegularExpression>

namespace rillex::presentation {

static constexpr qsizetype identifierLength = 11;

QString VXVideo::identifierIn(const QString& link)
{
    // The greedy start makes the last marker in the link count. In "youtu.be/abcdefghijk" the
    // third group is the identifier itself. An optional "v" and "=" are skipped before it, which
    // also swallows the first letter of an identifier that begins with "v".
    static const QRegularExpression afterLastMarker(uR"(^.*(youtu.be/|v/|/u/\w/|embed/|watch\?)(\??v?=?([^#&?]*).*))"_s);
    static const QRegularExpression laterParameter(uR"(^[^#]*&v=([^#&?]*))"_s);
    const QRegularExpressionMatch match = afterLastMarker.match(link);
    const QString rest = match.captured(2);
    // The order matters. In "watch?list=abcdef&v=abcdefghijk" the third group, "list=abcdef",
    // happens to have 11 characters too, so the later "v" parameter has to be tried first.
    const QString candidates[] {
        match.captured(1) == u"watch?" && !rest.startsWith(u"v=") ? laterParameter.match(rest).captured(1) : QString(), match.captured(3),
        rest.startsWith(u"v"_s + match.captured(3)) ? u"v"_s + match.captured(3) : QString(), // the "v" was its own
    };
    // Length is the sole test: the first candidate of exactly 11 characters wins, and without one
    // the result is empty.
    const auto found = std::ranges::find(candidates, identifierLength, &QString::size);
    return found == std::end(candidates) ? QString() : *found;
}

// A slide that is only moved to another parent plays on.
VXVideo::VXVideo()
{
    // The stage is looked at a moment later, when a slide that was moved has one again.
    addEventListener(Event::RemovedFromStage, [this](Event&) {
        callLater(0, { this, [this] {
                          if (!stage())
                              stopAnimation();
                      } });
    });
}

VXVideo::~VXVideo() = default;

Sprite* VXVideo::player() const
{
    return _film ? static_cast<Sprite*>(_film) : _siteVideo.get();
}

double VXVideo::width() const
{
    return player() ? player()->width() * scaleX() : _size.width();
}

double VXVideo::height() const
{
    return player() ? player()->height() * scaleY() : _size.height();
}

QSizeF VXVideo::visibleSize() const
{
    const QSizeF size(width(), height());
    return _siteVideo ? SiteVideoCard::cardIn(size) : size;
}

void VXVideo::resize()
{
    if (!player())
        return;
    player()->graphics().redraw([this](Graphics& g) {
        g.beginFill(0, 0);
        g.drawRect(0, 0, player()->width(), player()->height());
        g.endFill();
    });
}

void VXVideo::clear()
{
    // Both players are stopped while they can still be reached. A paused film keeps its stream
    // through stop(), so reset() is needed to close it.
    stopAnimation();
    if (_film)
        _film->reset();
    removeChildren();
    _film = nullptr;
    _siteVideo = nullptr;
}

// --- Drawing

void VXVideo::draw(const Xml& node)
{
    // A listener to the events sent from here may drop the last other reference to this view, and
    // resize() still has to run.
    const Ref<VXVideo> alive = this;
    clear();
    _data = node;
    _url = node.attribute(u"url"_s);
    _videoType = node.attribute(u"type"_s);
    _isDrawn = _hasFailed = false;
    if (_videoType.isEmpty())
        _videoType = VIDEO_TYPE_YOUTUBE;
    if (_videoType == VIDEO_TYPE_YOUTUBE)
        drawSiteVideo();
    else
        drawFilm();
    resize();
}

void VXVideo::drawSiteVideo()
{
    // The player is added even before the link is checked: without one, playAnimation() would
    // return early and the step would never end.
    _siteVideo = addChild(make<YouTubeChromelessPlayer>([] { return make<SiteVideoCard>(); }));
    const QString identifier = identifierIn(_url);
    if (identifier.isEmpty()) {
        logFault(_data,
            _data.attribute(u"type"_s).isEmpty() ? u"<pvideo> needs type=\"mp4\", or the link of a video on its site"_s
                                                 : u"The link of the video \"%1\" names no video"_s.arg(_data.attribute(u"name"_s)));
        _hasFailed = true;
        dispatch(WRONG_URL_ERROR, Bubbles::Yes);
        dispatch(Event::Complete, Bubbles::Yes);
        return;
    }
    _siteVideo->setWidth(_size.width());
    _siteVideo->setHeight(_size.height());
    // setUrl() sends READY before it returns, so the listener has to be there already.
    _siteVideo->addEventListener(YouTubeChromelessPlayer::READY, { this, &VXVideo::playerReady });
    _siteVideo->setUrl(identifier);
}

void VXVideo::drawFilm()
{
    _url = FLVPlayer::addressOf(_url);
    _film = addChild(make<FLVPlayer>());
    _film->addEventListener(MediaEvent::STARTED_PLAYING, { this, &VXVideo::playerReady });
    _film->addEventListener(MediaEvent::FINISHED_PLAYING, { this, &VXVideo::filmEnded });
    _film->addEventListener(MediaEvent::ERROR, { this, &VXVideo::filmFailed });
    _film->addEventListener(MediaSizeEvent::SIZE, { this, &VXVideo::filmMeasured });
    _film->setWidth(_size.width());
    _film->setHeight(_size.height());
    // setData() starts the film, whose metadata brings the size; pause() then holds it until
    // playAnimation() resumes it. The listeners come first so that they miss nothing.
    _film->setData(_data);
    _film->pause();
}

void VXVideo::playerReady()
{
    _isCompleted = false;
    resize();
}

void VXVideo::filmMeasured(MediaSizeEvent& event)
{
    _size = QSizeF(event.width, event.height);
    _film->setWidth(event.width);
    _film->setHeight(event.height);
    resize();
    // Shared with filmFailed(), so that Event::Complete is told once for the drawing, whether the
    // film is measured or fails first.
    if (!std::exchange(_isDrawn, true))
        dispatch(Event::Complete, Bubbles::Yes);
}

void VXVideo::filmFailed(MediaEvent& event)
{
    const QString name = _data.attribute(u"url"_s).section(u'?', 0, 0).section(u'/', -1);
    logFault(_data, name.isEmpty() ? u"<pvideo> needs the url of a film"_s : u"Can't play the film %1: %2"_s.arg(name, event.text));
    _hasFailed = true;
    _film->stop();
    if (!std::exchange(_isDrawn, true))
        dispatch(Event::Complete, Bubbles::Yes);
    // A fault before playAnimation() ends no step yet; _hasFailed makes that call end it later.
    if (_isPlaying)
        endStep();
}

// --- Playing

void VXVideo::playAnimation(bool)
{
    if (!player())
        return;
    _isPlaying = true;
    // The timer lets the caller get out of playAnimation() before the end of the step is told.
    if (_hasFailed || _siteVideo)
        _emptyStep.start(0, { this, &VXVideo::endStep });
    if (_hasFailed)
        return;
    _isCompleted = false;
    if (_siteVideo)
        return _siteVideo->play();
    _film->play();
    // Has to follow play(), which mutes the film when it begins anew; pause() has muted it as
    // well.
    _film->mute(false);
}

void VXVideo::stopAnimation()
{
    _isPlaying = false;
    _emptyStep.stop();
    if (_film)
        _film->stop();
    if (_siteVideo)
        _siteVideo->stop();
}

void VXVideo::gotoAnimateNext()
{
    if (!_isPlaying)
        return;
    stopAnimation();
    endStep();
}

void VXVideo::filmEnded()
{
    // The listeners run before the check below and may stop the film, and then it isn't repeated.
    // Otherwise play() starts from the beginning, as the film isn't paused.
    _isCompleted = true;
    dispatch(Event::Complete, Bubbles::Yes);
    endStep();
    if (_film && _film->playing() && _data.flag(u"autoPlaying"_s)) // unless somebody has just stopped it
        playAnimation();
}

void VXVideo::endStep()
{
    // The timer is stopped so that it can't tell the end a second time. The flags are set before
    // the event goes out, so a listener that starts the animation again isn't overruled.
    _emptyStep.stop();
    _isPlaying = false;
    _isCompleted = true;
    dispatch(SlideElementEventConstants::EVENT_ALL_ANIMATION_COMPLETE, Bubbles::Yes);
}

} // namespace rillex::presentation
