#pragma once

#include "charts/highlight/linked_slide.h"
#include "charts/highlight/tavro_chart_callout.h"
#include "runtime/object/join.h"
#include "runtime/time/tween.h"

namespace rillex::charts {

// A circle that grows out of an item, or a diamond that slides in, until it covers the chart's slide; on it another slide plays.
// It borrows that slide's view. A step inside ends with EVENT_ELEMENT_CALLOUT_SEQUENCE_ANIMATION_COMPLETE.
class SlideCallout : public TavroChartCallout {
public:
    enum class Form { Circle, Diamond };

    // Null when either slide can't be had, or when the linked one is open already: the chart's own, or one around it.
    static Ref<SlideCallout> linking(const QString& slideId, const VOChartData& data, const DisplayObject& chart, Form form);
    SlideCallout(LinkedSlide* current, LinkedSlide* linked, Form form);
    ~SlideCallout() override;

    LinkedSlide& highlightSlide() const { return *_linked; }
    int radius() const { return _radius; }
    bool takesStep(int direction) const;
    void gotoNextSequence(int direction);
    void gotoJumpHighlight(const Value& highlightData);
    void removeAllItems() override;

protected:
    void build(BaseSeriesItem* item) override;
    void enter() override;
    void leave() override;

private:
    enum class State { Closed, Drawing, Entering, Open, Stepping };

    void moveShape(double outside, double seconds, const TweenOptions& options);
    void drawSlide();
    void playSlide();
    void slideTold(Event& event);
    void announce(const QString& type);
    void giveSlideBack();

    Ref<LinkedSlide> _current, _linked;
    Form _form;
    Ref<Sprite> _cover; // lies on the current slide
    Ref<Sprite> _shape; // drawn around its origin
    QPointF _center;
    int _radius = 0;
    State _state = State::Closed;
    Join _entrance;
    Callback<> _slidePlayed;
};

} // namespace rillex::charts
