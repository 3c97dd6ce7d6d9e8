#pragma once

#include "runtime/object/value.h"

namespace rillex::charts {

// Where a run of highlights stands. Each step reports it, and a jump goes back to it.
struct HighlightStep {
    std::optional<int> sequenceIndex {}; // none for the steps of an analytic line
    Value highlightData {};              // where the graphic of a linked slide stands

    // For hosts, which keep it without a look inside.
    Value toValue() const;
    static HighlightStep of(const Value& value);
};

using HighlightJump = std::optional<HighlightStep>;

} // namespace rillex::charts
