#pragma once

#include "diagrams/layouts/diagram_layout.h"

namespace rillex::diagrams {

// A new layout of the kind that the settings ask for. Each drawing has its own.
Ref<DiagramLayout> createLayout(const LayoutSettings& settings);

} // namespace rillex::diagrams
