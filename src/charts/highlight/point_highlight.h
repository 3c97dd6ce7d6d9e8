#pragma once

#include "charts/highlight/base_highlight.h"
#include "runtime/display/clip.h"

namespace rillex::charts {

// What the modes share that emphasise points of a line: a point's dot expands, its badge rises, and both take the callout's colour.
// The point of a row is its first.
class PointHighlight : public BaseHighlight {
protected:
    void restore() override;

    // The times are seconds. Without any for its tint, the dot is there at once.
    void raisePoint(int row, double badgeTime, double tintTime);
    enum class Collapse { Played, Skipped };
    void returnPoint(int row, double badgeTime, double tintTime, Collapse collapse = Collapse::Played);

private:
    struct Frames {
        int first;
        int last;
        int resting; // when they have played
    };

    void emphasisePoint(int row, Emphasis emphasis, double badgeTime, double tintTime, const Frames& frames);

    QList<Weak<Clip>> _dots;
};

} // namespace rillex::charts
