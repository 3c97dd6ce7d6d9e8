#pragma once

#include "runtime/object/object.h"

namespace rillex::grid {

// What the formula engine remembers about the formulas of one table: how they read, and the cells that they read.
class FormulaCache : public Object {
};

} // namespace rillex::grid
