/*
 * Gathers the function lists of the categories into one table, built at the first lookup, which
 * finds a function by its name.
 */
#include "grid/formula/formula_map.h"

namespace rillex::grid {

static QHash<QString, const Formula*> allFormulae()
{
    QHash<QString, const Formula*> formulae;
    for (const FormulaList* list : { &mathFormulae(), &logicalFormulae(), &statisticalFormulae(), &dateFormulae(), &stringFormulae(),
             &engineeringFormulae(), &operatorFormulae() }) {
        // The table points into the lists, so they must outlive it. An id needs lower case to be
        // found, and a later duplicate replaces an earlier one.
        for (const Formula& formula : *list)
            formulae.insert(formula.id, &formula);
    }
    return formulae;
}

const Formula* FormulaMap::getFormula(const QString& name)
{
    static const QHash<QString, const Formula*> formulae = allFormulae();
    return formulae.value(name.toLower());
}

} // namespace rillex::grid
