#pragma once

#include "grid/model/node_index.h"

#include <unordered_map>

namespace rillex::grid {

// Which cells hold formulas, and which cells these read. Each cell keeps its readers in its child "deps", by their
// identifiers, so the links survive all moves and are stored with the table; this class follows them without searching.
class FormulaLinks {
public:
    explicit FormulaLinks(const NodeIndex& cellsById) : _cellsById(cellsById) {}
    void setCells(const Xml& cells)
    {
        _cells = cells;
        forget();
    }
    void forget(); // cells went in other ways than by remove(): everything is read again

    void setHoldsFormula(const Xml& cell, bool holds);
    XmlList formulas(); // in the order in which they came

    void setReads(const Xml& formula, const XmlList& cells); // it reads these and no others
    void remove(const Xml& cell); // it goes, with what it reads and with all that read it

    XmlList readersOf(const Xml& cell);
    // All formulas, each after all that it reads. A circle has no such order: it is left out, with what reads it.
    XmlList formulasInOrder();
    // The formulas that read any of these cells, directly or through others, each once and after all that it reads. A
    // circle ends where it began. Changed cells that hold a formula take part themselves.
    XmlList dependentsOf(const XmlList& changed);

private:
    struct Links {
        Xml cell;
        int formula = 0; // its number, in the order in which they came; 0 when the cell holds none
        int visit = 0;
        int waitsFor = 0; // formulas that it reads
        QList<Links*> readers;
        QList<Links*> reads;
    };
    void readAll();
    Links& linksOf(const Xml& cell); // made where they are missing
    Links* find(const Xml& cell);

    const NodeIndex& _cellsById;
    Xml _cells;
    std::unordered_map<const XmlNode*, Links> _links; // of cells that hold a formula or are read by one
    int _formulas = 0; // the latest number
    bool _isRead = false;
    int _visits = 0;
};

} // namespace rillex::grid
