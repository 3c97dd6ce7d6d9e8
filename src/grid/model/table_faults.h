#pragma once

#include "runtime/xml/xml.h"

namespace rillex::grid {

void tellOfTableFaults(const Xml& grid, int rows, int columns); // to its author: what stands there and isn't shown

} // namespace rillex::grid
