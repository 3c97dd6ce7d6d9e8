#pragma once

#include "charts/families/line/base_line_series_item.h"
#include "runtime/object/join.h"
#include "runtime/time/tween.h"

namespace rillex::charts {

// An item of the line family that draws its own entrance. It reports when that is over, and all that its manager plays.
class PointItem : public BaseLineSeriesItemTavro {
public:
    enum class Texts { ByManager, ByItself }; // who brings in its label and its value

    void hideItem() override;
    void playAnimation() override;
    void playItemAnimation(double seconds, const TweenParameters& parameters) override;
    void animationComplete() override;
    void settleEntrance() override;
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override;

protected:
    explicit PointItem(Texts texts) : _texts(texts) {}

    enum class State { Hidden, InPlace };
    virtual void putInto(State state) = 0; // all that enter() moves
    // Starts its tweens with awaited() options. The parameters are those of the chart's animation, where the manager plays.
    virtual void enter(double seconds, const TweenParameters& parameters) = 0;

    virtual int calloutLift() const; // how far above the point a highlight's callout begins

    TweenOptions awaited(TweenOptions options = {});
    void awaitCallout() { _calloutShown = _entrance.part(); } // the end of a showValueCallout() that is to come
    void onAnimationCompleteHandler() override;
    void drawBG() override {} // a row's items have one box: a hit area would keep the pointer from the values of those below
    void setTextsAlpha(double alpha); // of the row's label, and of the value unless a callout brings it
    double unitOfTime() const { return _isSettled ? 0 : numMaxTweenDuration(); }

private:
    Texts _texts;
    bool _isSettled = true;
    Join _entrance;
    Callback<> _calloutShown;
};

} // namespace rillex::charts
