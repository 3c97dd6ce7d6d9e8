// The lines between a grid's cells, and its frame.
#include "table/view/grid_table.h"

#include "runtime/display/shape.h"

namespace rillex::table {

namespace {

// Where along a line its pieces begin, and how long they are. A dotted one ends with a whole dot.
QList<std::pair<int, int>> piecesOf(const VOGridTheme& theme, int length)
{
    if (theme.borderStyle != u"dot")
        return { { 0, length } };
    const int dot = theme.borderDotThickness;
    if (dot <= 0 || theme.borderDotGap <= 0)
        return {};
    const int last = length + theme.borderThickness - dot;
    QList<std::pair<int, int>> dots;
    for (int start = 0; start < last; start += theme.borderDotGap)
        dots.append({ start, std::min({ dot, theme.borderDotGap, last - start }) }); // in one fill they must not overlap
    dots.append({ last, dot });
    return dots;
}

} // namespace

void GridTable::drawBG()
{
    graphics().clear();
    graphics().beginFill(0xFFFFFF, 0);
    graphics().drawRect(0, 0, width(), height());
    graphics().endFill();

    Graphics& g = _lines->graphics();
    g.clear();
    if (_rowCount == 0)
        return;
    if (_voTheme->borderThickness > 0) {
        drawLinesBetween(Line::Column);
        drawLinesBetween(Line::Row);
    }
    const QRectF area = rectGridDimensions();
    if (const int frame = _voTheme->borderGridThickness; frame > 0) {
        g.beginFill(_lineLooks.color, _lineLooks.alpha);
        g.drawFrame(area.x() - frame, area.y() - frame, area.width() + 2 * frame, area.height() + 2 * frame, frame);
        g.endFill();
    }
}

// Each lies on the last pixels of the row or the column before it.
void GridTable::drawLinesBetween(Line line)
{
    const QRectF area = rectGridDimensions();
    const int thickness = _voTheme->borderThickness;
    const auto pieces = piecesOf(*_voTheme, toInteger(line == Line::Row ? area.width() : area.height()));
    const QList<int>& sizes = sizesOf(line).size;
    Graphics& g = _lines->graphics();
    int across = -thickness;
    for (qsizetype index = 0; index + 1 < sizes.size(); ++index) {
        across += sizes[index];
        g.beginFill(_lineLooks.color, _lineLooks.alpha);
        for (const auto& [start, length] : pieces) {
            if (line == Line::Row)
                g.drawRect(area.x() + start, area.y() + across, length, thickness);
            else
                g.drawRect(area.x() + across, area.y() + start, thickness, length);
        }
        g.endFill();
    }
}

} // namespace rillex::table
