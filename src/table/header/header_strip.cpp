/*
 * Keeps one header cell for each row or column size and places the cells end to end along the
 * strip. A layout first matches the number of cells to the sizes, then places them, and last draws
 * the lines from the cells' new positions.
 */
#include "table/header/header_strip.h"

namespace rillex::table {

HeaderStrip::HeaderStrip(CellModel& table, Line line, const HeaderSetup& setup)
    : CustomSprite(custom::Input::Off, custom::Input::On), _table(&table), _line(line), _setup(setup), _lines(addChild(make<Shape>()))
{
}

void HeaderStrip::setTotalCells(int count)
{
    while (_cells.size() > count)
        removeChild(_cells.takeLast());
    // Inserted at 0, a new cell goes beneath the earlier ones and the lines stay the topmost
    // child, which setSelectedIndex relies on.
    while (_cells.size() < count)
        _cells.append(addChildAt(make<HeaderCell>(*_table, _line, int(_cells.size()), _setup), 0));
}

QRectF HeaderStrip::span(double start, double length) const
{
    return _line == Line::Row ? QRectF(0, start, width(), length) : QRectF(start, 0, length, height());
}

void HeaderStrip::layOut(const QRectF& box, const QList<int>& sizes, int border)
{
    move(box.x(), box.y());
    setSize(box.width(), box.height());
    setTotalCells(int(sizes.size()));
    const double length = _line == Line::Row ? height() : width();
    int start = 0;
    for (qsizetype index = 0; index < sizes.size(); ++index) {
        // Sizes 30, 40 and 50 in a length of 125 give starts 0, 30 and 70, and the last cell gets
        // 55 instead of 50.
        const QRectF place = span(start, index + 1 < sizes.size() ? sizes[index] : length - start);
        _cells[index]->setBorder(border);
        _cells[index]->move(place.x(), place.y());
        _cells[index]->setSize(place.width(), place.height(), custom::Force::Yes);
        start += sizes[index];
    }
    if (_setup.hasBG)
        drawLines(_line == Line::Row ? border : 1);
}

// The side towards the grid stays open.
void HeaderStrip::drawLines(int border)
{
    const bool isRow = _line == Line::Row;
    QList<QRectF> lines { isRow ? QRectF(0, 0, border, height()) : QRectF(0, 0, width(), border),
        span((isRow ? height() : width()) - border, border) };
    for (const Ref<HeaderCell>& cell : std::as_const(_cells))
        lines.append(span(isRow ? cell->y() : cell->x(), border));
    Graphics& g = _lines->graphics();
    g.clear();
    for (const QRectF& line : std::as_const(lines)) {
        g.beginFill(0x000000, 0.25);
        g.drawRect(line.x(), line.y(), line.width(), line.height());
        g.endFill();
    }
}

void HeaderStrip::setSelectedIndex(int index)
{
    // Null for an index outside the list, such as -1; then no cell matches and the loop deselects
    // them all.
    HeaderCell* selected = getCellInstance(index);
    for (const Ref<HeaderCell>& cell : std::as_const(_cells))
        cell->setSelected(cell == selected);
    // The lines hold the last child index, childCount() - 1, so this is the highest place below
    // them.
    if (selected) // its buttons reach over its neighbours
        setChildIndex(selected, childCount() - 2);
}

} // namespace rillex::table
