#pragma once

#include "charts/parts/base_simple_callout.h"

namespace rillex::charts {

// A callout without box and arrow: a dot beside its texts, on the side that "vAlignSide" turns to the item. Its connector, if
// it has one, shows and hides before it, in the same time again.
class PointCallout : public BaseSimpleCallout {
public:
    PointCallout();

    void arrow(bool shows, int width = 22, int height = 10) override;
    void updateProperties(const CalloutPlace& place) override { _place = place; }
    void hideAnimation(double seconds) override;
    void showAnimation(double seconds) override;

protected:
    void updateContentSize() override;
    void drawBg() override;

private:
    void connectorHidden();
    void connectorShown();

    int _dotSize = 0;
    double _seconds = 0;   // of the last animation that was asked for
    bool _isHiding = false; // and which it was
};

} // namespace rillex::charts
