#pragma once

#include "charts/parts/analytic_line_controller.h"
#include "charts/parts/measurement_line.h"

namespace rillex::charts {

// A dashed line at a value ("type 1") or behind a row ("type 2"). The grid makes way for it while its caption shows.
class BaseLineController : public AnalyticLineController {
public:
    BaseLineController() : AnalyticLineController(0.6) {}

    MeasurementLine* line() const { return _line; } // null where it has no place

protected:
    std::optional<Caption> placeLine() override;
    QList<CaptionPlace> captionPlaces(const Caption& caption, QSizeF size) const override;
    QLineF lineUnderCaption() const override;
    void hideLineAtOnce() override { wipeTo(-1, 0); }
    void showLine(double seconds, const Callback<>& shown) override { wipeTo(0, seconds, shown); }
    void hideLine(double seconds) override { wipeTo(1, seconds); }
    void fadeGrid(double alpha, double seconds) override;

private:
    struct Place {
        Qt::Orientation orientation;
        double position;
    };

    std::optional<Place> placeAtValue() const;
    std::optional<Place> placeAtRow() const;
    void wipeTo(double offset, double seconds, const Callback<>& ended = {});
    void clipLine();

    Ref<MeasurementLine> _line;
    double _wipe = 0; // how many lengths the window on the line is ahead of it
};

} // namespace rillex::charts
