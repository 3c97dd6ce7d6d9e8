#pragma once

#include <cmath>
#include <ranges>

namespace rillex {

// The largest size that fits, going down from "largest" in steps of one point; "smallest" when none does. What fits at one size has to
// fit at all smaller ones. The last size that was tried need not be the result.
template <typename Fits> double fittingSize(double largest, double smallest, const Fits& fits)
{
    if (largest <= smallest || fits(largest))
        return largest;
    const auto steps = std::views::iota(1, int(std::ceil(largest - smallest)));
    const auto fitting = std::ranges::partition_point(steps, [&](int step) { return !fits(largest - step); });
    return fitting == steps.end() ? smallest : largest - *fitting;
}

} // namespace rillex
