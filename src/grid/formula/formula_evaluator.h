#pragma once

#include "grid/formula/expression.h"

namespace rillex::grid {

// Works out what a formula gives in the cell that holds it. Throws an Error where there is no value.
FormulaResult evaluate(const QList<ExpressionNode>& formula, const Xml& formulaCell);

} // namespace rillex::grid
