#pragma once

#include "grid/formula/expression.h"

namespace rillex::grid {

// A formula whose names stand for cells.
struct BoundFormula {
    QList<ExpressionNode> nodes;
    bool isValid = false; // every name means something, and none the formula's own cell

    bool operator==(const BoundFormula&) const = default;
};

// What the formula engine remembers about the formulas of one table, so that a change asks for nothing but their evaluation.
class FormulaCache : public Object {
public:
    const BoundFormula* find(const Xml& cell) const
    {
        const auto found = _entries.constFind(cell.node());
        return found == _entries.cend() ? nullptr : &found->formula;
    }
    const BoundFormula& insert(const Xml& cell, const BoundFormula& formula) { return _entries.insert(cell.node(), { cell, formula })->formula; }

private:
    struct Entry {
        Xml cell; // held, so that its address stays its own
        BoundFormula formula;
    };
    QHash<const XmlNode*, Entry> _entries;
};

} // namespace rillex::grid
