#pragma once

#include "charts/highlight/base_highlight.h"
#include "runtime/display/shape.h"

namespace rillex::charts {

// For lines and areas: one step, which shades the band between two rows and puts a caption above it.
class AreaHighlight : public BaseHighlight {
public:
    int sequenceLength() const override { return 1; }

protected:
    void show() override;
    void hide() override;
    void restore() override;
    void showStatic() override {}
    bool linksSlide() const override { return false; }
    Ref<TavroChartCallout> createCallout() override;
    double calloutDelay() const override { return _duration / 2; }

private:
    QRectF band() const;
    void drawBand(double begin, double end); // as parts of its width
    void fadeBadges(double alpha, double seconds, double delay = 0);

    Ref<Shape> spHighlightArea;
};

} // namespace rillex::charts
