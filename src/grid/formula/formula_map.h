#pragma once

#include "grid/formula/formula.h"

namespace rillex::grid {

// All worksheet functions and operators.
class FormulaMap {
public:
    static const Formula* getFormula(const QString& name); // in any letter case; null when there is none
};

// The functions by their categories in the catalogue
const FormulaList& mathFormulae();
const FormulaList& logicalFormulae();
const FormulaList& statisticalFormulae();
const FormulaList& dateFormulae();
const FormulaList& stringFormulae();
const FormulaList& engineeringFormulae();
const FormulaList& operatorFormulae();

} // namespace rillex::grid
