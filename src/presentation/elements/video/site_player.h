#pragma once

#include "runtime/display/sprite.h"

namespace rillex::presentation {

// A player of the video site, as YouTubeChromelessPlayer drives it. Its notifications are DataEvents; it sends Ready once, after
// it has been made.
class SitePlayer : public Sprite {
public:
    inline static const QString Ready = u"onReady"_s;
    inline static const QString Error = u"onError"_s;
    inline static const QString StateChange = u"onStateChange"_s;
    inline static const QString QualityChange = u"onPlaybackQualityChange"_s;
    inline static const QString RateChange = u"onPlaybackRateChange"_s;

    virtual void cueVideoById(const QString& identifier, double startSeconds) = 0;
    virtual void setSize(int width, int height) = 0;
    virtual void playVideo() = 0;
    virtual void pauseVideo() = 0;
    virtual void stopVideo() = 0;
};

} // namespace rillex::presentation
