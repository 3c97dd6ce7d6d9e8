#pragma once

#include "runtime/object/callback.h"

namespace rillex::charts {

// Points the chart model at the engine's resource set and fills its standard menus, frames, default picture and patterns.
// A host, or a test, calls it before its first chart; further calls do nothing.
void useResourceSet();

// Fills the corporate menus from the small organisation's set among those resources, unless they have been loaded.
void useCorporateSet();

// A line over columns is a second chart, and nobody asks for the artwork of those. It answers also when the load fails.
void preloadPointClips(const Callback<>& loaded);

} // namespace rillex::charts
