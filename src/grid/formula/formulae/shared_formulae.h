#pragma once

#include "grid/formula/formula_call.h"

namespace rillex::grid {

inline Value truth(bool value)
{
    return value ? u"TRUE"_s : u"FALSE"_s;
}

// Each is a function and an operator.
Value power(FormulaCall& call);
Value concatenate(FormulaCall& call);

} // namespace rillex::grid
