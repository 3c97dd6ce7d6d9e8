/*
 * Adapts one Slide to the interface through which charts show and play a linked slide, holding no
 * state besides the slide itself.
 */
#pragma once

#include "charts/highlight/linked_slide.h"

namespace rillex::presentation {

class Slide;
class SteppedView;

// A slide for the charts: what a host's ChartModel::fnGetSlideById answers with.
class SlideLink : public charts::LinkedSlide {
public:
    explicit SlideLink(Slide* slide);
    ~SlideLink() override;

    Sprite* view() const override;
    bool isDrawn() const override;
    void draw(QSizeF size) override;
    void play(const Playing& how) override;
    bool isAutoPlaying() const override;
    void unhideAllElements() override;
    void layGround() override;
    void removeGround() override;

    Graphic graphic() const override;
    void enterGraphicFromBehind() override;
    void stepGraphic(int direction) override;
    void jumpGraphic(const Value& highlightData) override;

private:
    SteppedView* steps() const;

    // The methods use it without a null check, so the constructor needs a real slide.
    Ref<Slide> _slide;
};

} // namespace rillex::presentation
