// Stands in until the formula engine lands, which replaces this file.
#include "runtime/xml/xml_node.h"

#include "grid/formula/formula_manager.h"

namespace rillex::grid {
void FormulaManager::bind(CellModel&, const Xml&) {}
void FormulaManager::evaluate(CellModel&, const XmlList&, ModifiedCells*) {}
void FormulaManager::bindColumn(CellModel&, const Xml&) {}
QString FormulaManager::columnFormulaInRow(CellModel&, const Xml&, int) { return {}; }
QString FormulaManager::shiftReferences(const QString& formula, Line, int, Shift) { return formula; }
}
