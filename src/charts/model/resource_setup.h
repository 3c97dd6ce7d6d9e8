#pragma once

namespace rillex::charts {

// Points the chart model at the engine's resource set and fills its standard menus, frames, default picture and patterns.
// A host, or a test, calls it before its first chart; further calls do nothing.
void useResourceSet();

} // namespace rillex::charts
