#pragma once

#include "diagrams/catalogue/cell_tree.h"
#include "diagrams/elements/control.h"
#include "runtime/object/join.h"

namespace rillex::diagrams {

class FXGShape;

// A box that the default properties cut into cells, with an artwork in each and one over them all. The layouts put the
// item's children into the cells.
class Grid : public Control {
public:
    Grid();

    // Of its diagram
    Xml xmlDiagramTheme;
    QString defaultStyle;
    QString selectedShape;

    // Both tell EVENT_SHAPE_DRAWN when all artworks are drawn.
    void drawGridLayout();
    void reDrawShape();

    const QList<Cell>& arrGridLayout() const { return _cells; } // a child's "itemId" counts them from 1

private:
    void loadIcon(int index);
    void colorIcon(FXGShape& icon, const Xml& artwork); // and waits for it to be drawn

    Sprite* _icons;
    QList<Cell> _cells;
    Join _drawn;
};

} // namespace rillex::diagrams
