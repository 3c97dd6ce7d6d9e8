#pragma once

#include "presentation/slide/slide_link.h"

namespace rillex::diagrams {

enum class StepDirection { Back = -1, On = 1 };

// A bubble that grows out of a node until it covers the diagram's slide, and plays another slide. It takes its time at any
// speed, and also without animation. It borrows that slide for as long as it lives.
class Spotlight : public Object {
public:
    struct Bubble {
        quint32 color = 0;
        QString shapeName {}; // without one it is a circle that comes from the corner of the stage
        QPointF centre {}; // on the diagram's slide
    };
    using Playing = charts::LinkedSlide::Playing;

    Spotlight(presentation::Slide& currentSlide, presentation::Slide& highlightSlide, const Bubble& bubble);
    ~Spotlight() override;

    // It is shown when its slide has played, or waits for its first step. Its graphic then jumps to the given place, if any.
    void show(const Playing& how, const Value& place, const Callback<>& shown);
    void hide(const Callback<>& hidden);
    bool isPlaying() const { return _state != State::Open; }

    // The steps of its slide's graphic
    bool hasStep(StepDirection direction) const;
    void step(StepDirection direction, const Callback<>& ended);
    Value highlightData() const { return _link->graphic().highlightData; }

private:
    enum class State { Moving, Drawing, Entering, Stepping, Open };

    void drawBubble(const presentation::Slide& currentSlide, const Bubble& bubble);
    void showHighlightSlide();
    void playSlideAnimation();
    void slideTold(Event& event);
    bool endsWait(const QString& type) const;

    Ref<presentation::SlideLink> _link;
    Ref<Sprite> _cover; // on the diagram's slide, and as large as that
    Sprite* _bubble;
    QSizeF _slideSize;
    QPointF _grownPlace;
    QPointF _shrunkPlace;
    State _state = State::Moving;
    Playing _playing;
    Value _place;
    Callback<> _ended;
};

} // namespace rillex::diagrams
