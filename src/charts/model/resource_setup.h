#pragma once

namespace rillex::charts {

// Points the chart model at the engine's resource set and fills its standard menus, frames, default picture and patterns.
// A host, or a test, calls it before its first chart; further calls do nothing.
void useResourceSet();

// Fills the corporate menus from the small organisation's set among those resources, unless they have been loaded.
void useCorporateSet();

} // namespace rillex::charts
