#pragma once

#include "charts/parts/analytic_line_controller.h"

namespace rillex::charts {

// A line between two points that the chart's view works out, with its caption at the middle or near it. Every layout shows it in full.
class TrendLineController : public AnalyticLineController {
public:
    TrendLineController() : AnalyticLineController(1) {}

    void setTrend(const std::optional<QLineF>& onStage) override { _trendOnStage = onStage; }
    const QLineF& line() const { return _line; }
    double numPointInterpolateValue() const { return _drawnPart; }

protected:
    std::optional<Caption> placeLine() override;
    QList<CaptionPlace> captionPlaces(const Caption& caption, QSizeF size) const override;
    QLineF lineUnderCaption() const override { return _line; }
    void hideLineAtOnce() override { growTo(0, 0); }
    void showLine(double seconds, const Callback<>& shown) override { growTo(1, seconds, shown); }
    void hideLine(double seconds) override { growTo(0, seconds); }

private:
    void growTo(double part, double seconds, const Callback<>& ended = {});
    void draw();

    std::optional<QLineF> _trendOnStage;
    QLineF _line;
    QList<QRectF> _texts;
    double _drawnPart = 1;
};

} // namespace rillex::charts
