#pragma once

#include "presentation/elements/video/site_player.h"

namespace rillex {
class DataEvent;
}

namespace rillex::presentation {

// Shows one video of the video site in a SitePlayer. It tells READY when it has the player, and Event::Complete, bubbling, when the
// video is cued.
class YouTubeChromelessPlayer : public Sprite {
public:
    inline static const QString READY = u"ready"_s;

    using PlayerMaker = std::function<Ref<SitePlayer>()>;
    explicit YouTubeChromelessPlayer(const PlayerMaker& makePlayer) : _makePlayer(makePlayer) {}

    const QString& url() const { return _identifier; }
    void setUrl(const QString& identifier);

    // Handed to the player when it is ready
    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }
    void setWidth(double width) override { _size.setWidth(toInteger(width)); }
    void setHeight(double height) override { _size.setHeight(toInteger(height)); }

    void play(); // before the player is ready it only tells Event::Complete
    void pause();
    void stop();
    void reset() { stop(); }
    bool playing() const { return _playing; }

private:
    bool isReady() const { return _player && _player->parent(); }
    void cue();
    void note(DataEvent& event);

    PlayerMaker _makePlayer;
    Ref<SitePlayer> _player;
    QString _identifier;
    QSize _size { 320, 240 };
    bool _playing = false;
};

} // namespace rillex::presentation
