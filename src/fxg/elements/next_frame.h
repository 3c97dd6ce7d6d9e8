#pragma once

#include "runtime/object/object.h"

namespace rillex::fxg {

// Calls once, in the next frame before it is painted, in the order of asking. The object lives until then, on display or not.
void inNextFrame(Object* object, void (*call)(Object&));

} // namespace rillex::fxg
