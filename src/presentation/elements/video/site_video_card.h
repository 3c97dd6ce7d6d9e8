#pragma once

#include "presentation/elements/video/site_player.h"
#include "runtime/display/text_field.h"

namespace rillex::presentation {

// Stands in for the site's own player, which can't be a part of our display tree: a click opens the video in the browser.
class SiteVideoCard : public SitePlayer {
public:
    SiteVideoCard();

    static QSizeF cardIn(QSizeF size); // in its middle

    void cueVideoById(const QString& identifier, double /*startSeconds*/) override { _identifier = identifier; }
    void setSize(int width, int height) override;
    void playVideo() override {}
    void pauseVideo() override {}
    void stopVideo() override {}

private:
    void open(Event& click);

    QString _identifier;
    Ref<Sprite> _sign;
};

} // namespace rillex::presentation
