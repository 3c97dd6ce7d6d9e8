/*
 * Drives one SitePlayer, which the given maker supplies. setUrl() makes it and waits for its
 * Ready, upon which cue() adds it as a child and hands it the video and the size. Being a child is
 * what isReady() tests, so commands given before that don't reach the player.
 */
#include "presentation/elements/video/you_tube_chromeless_player.h"

#include "runtime/event/data_event.h"
#include "runtime/object/log.h"

namespace rillex::presentation {

void YouTubeChromelessPlayer::setUrl(const QString& identifier)
{
    // Has to come before removeChildren(), after which the old player would no longer count as
    // ready and would not be stopped.
    stop();
    removeChildren();
    _identifier = identifier;
    _player = _makePlayer();
    _player->addEventListener(SitePlayer::Ready, { this, &YouTubeChromelessPlayer::cue });
    for (const QString& type : { SitePlayer::Error, SitePlayer::StateChange, SitePlayer::QualityChange, SitePlayer::RateChange })
        _player->addEventListener(type, { this, &YouTubeChromelessPlayer::note });
    dispatch(READY);
}

void YouTubeChromelessPlayer::cue()
{
    addChildAt(_player, 0);
    _player->cueVideoById(_identifier, 0);
    _player->setSize(_size.width(), _size.height());
    dispatch(Event::Complete, Bubbles::Yes, Cancelable::Yes);
}

void YouTubeChromelessPlayer::note(DataEvent& event)
{
    log(u"The video site's player: %1 %2"_s.arg(event.type(), event.data.toText()));
}

void YouTubeChromelessPlayer::play()
{
    // A call that comes too early isn't remembered: cue() doesn't start the video afterwards.
    _playing = isReady();
    if (_playing)
        _player->playVideo();
    else
        dispatch(Event::Complete, Bubbles::Yes, Cancelable::Yes);
}

void YouTubeChromelessPlayer::pause()
{
    _playing = false;
    if (isReady())
        _player->pauseVideo();
}

void YouTubeChromelessPlayer::stop()
{
    _playing = false;
    if (isReady())
        _player->stopVideo();
}

} // namespace rillex::presentation
