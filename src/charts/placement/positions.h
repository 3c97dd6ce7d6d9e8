/*
 * True for top and bottom alone; the sides, center and middle give false.
 */
#pragma once

#include "charts/model/chart_constants.h"

namespace rillex::charts {

inline bool isAboveOrBelow(const QString& position)
{
    return position == ChartConstants::positionTop || position == ChartConstants::positionBottom;
}

} // namespace rillex::charts
