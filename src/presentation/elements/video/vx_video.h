#pragma once

#include "presentation/slide/element_view.h"
#include "runtime/component/release.h"
#include "runtime/display/sprite.h"
#include "runtime/time/timer.h"

namespace rillex::presentation {

class FLVPlayer;
class MediaEvent;
class MediaSizeEvent;
class YouTubeChromelessPlayer;

// The view of a slide's "pvideo": a film from a file, at its own size, or a video of the video site. It is drawn once its size is
// known, waits for playAnimation(), and tells "allAnimationComplete" at its end: at once where nothing can play.
class VXVideo : public Sprite, public ElementView, public AnimatedView, public SteppedView, public Releasable {
public:
    inline static const QString VIDEO_TYPE_YOUTUBE = u"youtube"_s;
    inline static const QString VIDEO_TYPE_MP4 = u"mp4"_s;
    inline static const QString VIDEO_TYPE_FLV = u"flv"_s;
    inline static const QString WRONG_URL_ERROR = u"wrongYouTubeURLError"_s;

    static QString identifierIn(const QString& link); // "" where it names no video of the site

    VXVideo();
    ~VXVideo() override;

    void draw(const Xml& node) override;
    const Xml& data() const { return _data; }
    const QString& videoType() const { return _videoType; }
    const QString& url() const { return _url; }

    // The player's as it is shown, once there is one
    double width() const override;
    double height() const override;
    QSizeF visibleSize() const; // of what is painted in its middle
    void setWidth(double width) override { _size.setWidth(width); }
    void setHeight(double height) override { _size.setHeight(height); }
    void resize();

    void playAnimation(bool autoPlay = false) override;
    void stopAnimation() override;
    bool isAnimationPlaying() const override { return _isPlaying; }
    bool isAnimationCompleted() const override { return _isCompleted; }
    bool isSequenceAnimationCompleted() const override { return _isCompleted; }
    bool hasSequenceAnimation() const override { return false; }
    void gotoAnimateNext() override; // ends a playing film

    void clear() override;
    void removeAllItems() override { clear(); }

private:
    Sprite* player() const;
    void drawSiteVideo();
    void drawFilm();
    void playerReady();
    void filmMeasured(MediaSizeEvent& event);
    void filmEnded();
    void filmFailed(MediaEvent& event);
    void endStep();

    Xml _data;
    QString _videoType;
    QString _url;
    QSizeF _size { 0, 0 };
    Ref<FLVPlayer> _film;
    Ref<YouTubeChromelessPlayer> _siteVideo;
    Timer _emptyStep;
    bool _isDrawn = false;
    bool _hasFailed = false;
    bool _isPlaying = false;
    bool _isCompleted = true;
};

} // namespace rillex::presentation
