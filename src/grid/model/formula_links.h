#pragma once

#include "grid/model/node_index.h"

namespace rillex::grid {

// Which formula cells read which cells. Each cell keeps its readers in its child "deps", by their identifiers, so the links
// survive all moves and are stored with the table; this class follows them without searching.
class FormulaLinks {
public:
    explicit FormulaLinks(const NodeIndex& cellsById) : _cellsById(cellsById) {}
    void setCells(const Xml& cells) { _cells = cells; forget(); }
    void forget(); // cells went in other ways than by remove(): everything is read again

    void add(const Xml& formula, const Xml& read);
    void removeFrom(const Xml& formula); // it reads nothing any more
    void remove(const Xml& cell); // it goes, with what it reads and with all that read it

    XmlList readersOf(const Xml& cell);
    // The formulas that read any of these cells, directly or through others, each once and after all that it reads. A
    // circle ends where it began. Changed cells that hold a formula take part themselves.
    XmlList dependentsOf(const XmlList& changed);

private:
    struct Links {
        Xml cell;
        QList<const XmlNode*> readers;
        QList<const XmlNode*> reads;
        int visit = 0;
    };
    void readAll();
    Links& linksOf(const Xml& cell);

    const NodeIndex& _cellsById;
    Xml _cells;
    QHash<const XmlNode*, Links> _links; // of cells that read or are read
    bool _isRead = false;
    int _visits = 0;
};

} // namespace rillex::grid
