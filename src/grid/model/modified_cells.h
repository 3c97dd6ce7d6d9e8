#pragma once

#include "runtime/xml/xml.h"

namespace rillex::grid {

// A node that a change touched.
struct VOModifiedCell {
    QString guid;
    int rowIndex = -1; // of a cell or a row
    int columnIndex = -1; // of a cell or a column
    bool isRow = false;
    bool isColumn = false;
    bool isDeleted = false;
    Xml dataProvider;

    bool isValidCell() const;
};

enum class TouchedAs { Cell, Row, Column, DeletedCell };

// The nodes that a change touched, each once, as they are now. A command shares one with all that it calls, and views
// refresh what it names.
class ModifiedCells : public Object {
public:
    void record(const Xml& node, TouchedAs kind = TouchedAs::Cell); // nothing for nodes without an identifier or a place

    bool isEmpty() const { return list().isEmpty(); }
    const QList<VOModifiedCell>& list() const; // in the order in which they were first touched
    const VOModifiedCell* find(const QString& guid) const;

private:
    using Touch = std::pair<Xml, TouchedAs>;
    void sortOut() const;

    // Recording must cost next to nothing, so the touches are sorted out when somebody asks.
    mutable std::vector<Touch> _touches;
    mutable QList<VOModifiedCell> _list;
    mutable QHash<const XmlNode*, qsizetype> _places;
};

// For changes that nobody may want to follow: then "modified" is null.
inline void recordIn(ModifiedCells* modified, const Xml& node, TouchedAs kind = TouchedAs::Cell)
{
    if (modified)
        modified->record(node, kind);
}

} // namespace rillex::grid
