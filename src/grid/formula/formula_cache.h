#pragma once

#include "grid/formula/expression.h"

namespace rillex::grid {

// A formula whose names stand for cells.
struct BoundFormula {
    QList<ExpressionNode> nodes;
    bool isValid = false; // every name means something, and none the formula's own cell
};

// What the formula engine remembers about the formulas of one table, so that a change asks for nothing but their evaluation.
class FormulaCache : public Object {
public:
    BoundFormula formulaOf(const Xml& cell) const { return _entries.value(cell.node()).formula; }
    void insert(const Xml& cell, const BoundFormula& formula) { _entries.insert(cell.node(), { cell, formula }); }

private:
    struct Entry {
        Xml cell; // held, so that its address stays its own
        BoundFormula formula;
    };
    QHash<const XmlNode*, Entry> _entries;
};

} // namespace rillex::grid
