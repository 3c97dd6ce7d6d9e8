#pragma once

#include "infographics/controls/control.h"
#include "runtime/display/shape.h"
#include "runtime/event/input_events.h"
#include "runtime/object/join.h"

namespace rillex::infographics {

// Pictures in nested "rows" and "columns", with gutters between them. A click chooses a cell, and a double click asks an editor to
// edit or add its picture.
class Grid : public Control {
public:
    struct Cell {
        Xml xml; // its "item"
        QRectF bounds;
        Ref<Shape> image;
    };

    Grid();

    void setXmlData(const Xml& node) override;
    QString getProperty(const QString& name) const override; // those of a picture are the chosen cell's

    const QList<Cell>& arrSprite() const { return _cells; } // in the order of the XML
    int imageIndex() const { return _imageIndex; }
    QString getImageProperty(int cell) const { return _cells.value(cell).xml.attribute(PROP_IMAGE_PATH); }
    QString getImageBounds(int cell) const;
    void setImageProperty(int cell, const QString& path); // of a picture that is in the model's cache
    void setImageProperties(const QString& name, const QString& value); // of the chosen cell

protected:
    void propertyChanged(const QString& name) override;

private:
    void layOut(QSizeF size);
    void walk(const Xml& layout, const QRectF& box, int& cells);
    void placeCell(int index, const Xml& item, const QRectF& box);
    void fillCell(int index, const QImage& picture);
    void chooseCellAt(const PointerEvent& event);
    void clicked(PointerEvent& event);
    void doubleClicked(PointerEvent& event);

    QList<Cell> _cells;
    Join _pictures;
    int _imageIndex = 0;
    int _fetches = 0;
};

} // namespace rillex::infographics
