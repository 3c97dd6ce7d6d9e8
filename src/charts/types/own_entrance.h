#pragma once

// Whether the chart's "item" entry leaves an item its own entrance. Else it names a fade, a move or a zoom, which the manager plays on the
// item's drawing. Some types look for that name in the entry's children, and others in the entry itself.
namespace rillex::charts {

class VOChartData;

bool asksForOwnEntrance(const VOChartData& data);
bool entryAsksForOwnEntrance(const VOChartData& data);

} // namespace rillex::charts
