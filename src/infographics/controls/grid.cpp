/*
 * Lays out pictures by percentages in nested rows and columns, and draws each when it is at hand.
 * setXmlData() and a resize go through layOut() and walk() to placeCell(), which sets the bounds
 * of a cell and requests its picture; the answer leads to fillCell(). Cells are numbered through
 * all the nesting, and a later layout reuses the shape with the same number. Clicks set
 * _imageIndex, which decides the cell that the picture properties are read from and written to.
 */
#include "infographics/controls/grid.h"

#include "infographics/controls/picture_fit.h"
#include "infographics/loading/page_picture.h"
#include "runtime/paint/picture_fit.h"

namespace rillex::infographics {

Grid::Grid()
{
    setAcceptsDoubleClick(true);
    addEventListener(PointerEvent::Click, { this, &Grid::clicked });
    addEventListener(PointerEvent::DoubleClick, { this, &Grid::doubleClicked });
}

void Grid::setXmlData(const Xml& node)
{
    Control::setXmlData(node);
    // Reset before the layout, in which placeCell() counts the requests. A later resize adds to
    // the count.
    _fetches = 0;
    layOut(sizeOf(_node) * appScale());
}

QString Grid::getProperty(const QString& name) const
{
    const bool isOfCell = name == PROP_SCALE_TYPE_INDEX || name == PROP_IMAGE_FILTER || name == PROP_IMAGE_CLIP;
    return isOfCell ? _cells.value(_imageIndex).xml.attribute(name) : Control::getProperty(name);
}

QString Grid::getImageBounds(int cell) const
{
    const QRectF bounds = _cells.value(cell).bounds;
    return u"%1,%2,%3,%4"_s.arg(toText(bounds.x()), toText(bounds.y()), toText(bounds.width()), toText(bounds.height()));
}

void Grid::setImageProperty(int cell, const QString& path)
{
    // value() returns a copy of the Cell, so this relies on its Xml referring to the same node.
    // The path comes before the drawing because fillCell() reads it to decide whether a clip may
    // be written.
    _cells.value(cell).xml.setAttribute(PROP_IMAGE_PATH, path);
    fillCell(cell, pictureAtHand(path));
}

void Grid::setImageProperties(const QString& name, const QString& value)
{
    _cells.value(_imageIndex).xml.setAttribute(name, value);
    // Of these properties only the clip moves the picture, so only it needs a redraw here.
    if (name == PROP_IMAGE_CLIP)
        fillCell(_imageIndex, pictureAtHand(getImageProperty(_imageIndex)));
}

void Grid::propertyChanged(const QString& name)
{
    Control::propertyChanged(name);
    if (isResize(name))
        layOut(sizeOf(_node));
    for (const Cell& cell : std::as_const(_cells))
        cell.image->setAlpha(opacity());
}

// --- Cells

void Grid::layOut(QSizeF size)
{
    int cells = 0;
    // The walk lies between begin() and close(), as each cell takes its part of the join on the
    // way.
    _pictures.begin({ this, &Grid::reportDrawn });
    walk(_node.elements().value(0), QRectF({}, size), cells);
    _pictures.close();
}

void Grid::walk(const Xml& layout, const QRectF& box, int& cells)
{
    const bool isRows = layout.localName() == u"rows";
    if (!isRows && layout.localName() != u"columns")
        return;
    for (const Xml& child : layout.elements()) {
        // Percentages are of the enclosing box, not of the grid. In a box 400 wide, a percentLeft
        // of 25 and a percentWidth of 50 give a child 200 wide that starts 100 from the left.
        const auto share = [&](const QString& name, double whole) { return numberOf(child, name) / 100 * whole; };
        const QRectF inner(box.x() + share(u"percentLeft"_s, box.width()), box.y() + share(u"percentTop"_s, box.height()),
            isRows ? box.width() : share(u"percentWidth"_s, box.width()), isRows ? share(u"percentHeight"_s, box.height()) : box.height());
        if (child.localName() == u"item")
            placeCell(cells++, child, inner);
        else
            walk(child, inner, cells);
    }
}

void Grid::placeCell(int index, const Xml& item, const QRectF& box)
{
    constexpr double gutter = 10;
    // Full gutter at the outer edge, half on each side of an inner one, so neighbours end up as
    // far apart as they are from the border. Two columns of 200 in a width of 400 give cells from
    // 10 to 195 and from 205 to 390.
    const auto gap = [](double edge, double outerEdge) { return edge == outerEdge ? gutter : gutter / 2; };
    const QSizeF whole = sizeOf(_node);
    if (index == _cells.size())
        _cells.append({ item, {}, addChild(make<Shape>()) });
    // Taken only after the append, which may move the list's elements.
    Cell& cell = _cells[index];
    cell.bounds = box.adjusted(gap(box.x(), 0), gap(box.y(), 0), -gap(box.right(), whole.width()), -gap(box.bottom(), whole.height()));
    cell.image->setClipRect(cell.bounds);
    cell.image->setAlpha(opacity());

    const auto arrived = [this, index, filled = _pictures.part()](const PagePicture& picture) {
        // The cell may have been given another path while this picture was on its way, and then it
        // must not be drawn. Its part is still marked as filled, or the join would wait for it
        // forever.
        if (picture.path == getImageProperty(index))
            fillCell(index, picture.asset.picture);
        filled();
        if (!picture.wasFetched())
            return;
        const Ref<Record> report = picture.report();
        // The number of fetches counted up to this moment, not the number still open.
        report->set(u"imageLength"_s, _fetches);
        dispatch<UIEvent>(EVENT_IMAGE_LOAD_COMPLETE, report);
    };
    if (requestPicture(getImageProperty(index), { this, arrived }))
        ++_fetches;
}

void Grid::fillCell(int index, const QImage& picture)
{
    const Cell cell = _cells.value(index);
    // The gutters can use up a small cell: a box 15 wide at the left edge loses 10 and 5 and has
    // nothing left. Without a picture the former drawing stays.
    if (picture.isNull() || cell.bounds.isEmpty())
        return;
    // What is drawn in a cell without a path must leave no clip in the node, where a later picture
    // would take it over.
    const auto writeClip = getImageProperty(index).isEmpty() ? PictureFit::WriteClip::No : PictureFit::WriteClip::Yes;
    PictureFit::of(cell.xml, ownSize(picture), cell.bounds.size(), box(), writeClip).draw(*cell.image, picture, cell.bounds.topLeft());
    setScale(1);
    setClipRect(QRectF({}, box()));
}

// --- The pointer

void Grid::chooseCellAt(const PointerEvent& event)
{
    const QPointF point = fromStage(event.stagePosition);
    // A point in a gutter hits no cell, and the former choice stays.
    const auto hit = std::find_if(_cells.cbegin(), _cells.cend(), [point](const Cell& cell) { return cell.bounds.contains(point); });
    if (hit != _cells.cend())
        _imageIndex = int(hit - _cells.cbegin());
}

void Grid::clicked(PointerEvent& event)
{
    chooseCellAt(event);
    dispatch<UIEvent>(EVENT_EDIT_ICON_POSITION, record({ { u"index"_s, _imageIndex } }), Bubbles::Yes, Cancelable::Yes);
}

void Grid::doubleClicked(PointerEvent& event)
{
    event.stopImmediatePropagation();
    chooseCellAt(event);
    const QString path = getImageProperty(_imageIndex);
    // A path whose picture is not at hand is treated like an empty cell, since the editor needs
    // the pixels.
    if (path.isEmpty() || pictureAtHand(path).isNull()) {
        dispatch<UIEvent>(EVENT_ADD_IMAGE_IN_GRID, record({ { u"index"_s, _imageIndex } }), Bubbles::Yes, Cancelable::Yes);
        return;
    }
    // A path that is not empty proves that the index names an existing cell, so the unchecked
    // access holds.
    const Cell& cell = _cells[_imageIndex];
    const Ref<Record> data = imageEditData(cell.xml, pictureAtHand(path), cell.bounds.size(), _imageIndex);
    data->set(PROP_ROTATION, _node.attribute(PROP_ROTATION));
    data->set(u"bounds"_s, getImageBounds(_imageIndex));
    dispatch<UIEvent>(EVENT_EDIT_IMAGE, data, Bubbles::Yes, Cancelable::Yes);
}

} // namespace rillex::infographics
