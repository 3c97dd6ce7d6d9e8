/*
 * Turns a layout of the catalogue into a theme record and works out from it how a cell is painted.
 * The constructor follows the layout's style ids into the two lists of patterns; looksOf() then
 * tests the cell's row and column against them and stacks the layers, emphasis at the bottom and
 * bands above.
 */
#include "table/theme/vo_grid_theme.h"

#include "grid/model/grid_constants.h"

namespace rillex::table {

namespace {

VOThemeHighlight::Lines linesOf(const Xml& pattern, const QString& line)
{
    if (!pattern.flag(line))
        return {};
    // Without a modulus it is -1, which the remainder of an index from 0 never equals.
    return { true, pattern.attribute(line + u"Index"_s), pattern.integer(line + u"Mod"_s, -1) };
}

VOThemeHighlight patternFor(const Xml& user, const Xml& patterns)
{
    const QString id = user.attribute(u"style"_s);
    return VOThemeHighlight(id.isEmpty() ? Xml() : patterns.childWith(u"id"_s, id));
}

int thicknessOf(const Xml& border)
{
    return std::clamp(border.integer(u"thickness"_s, 1), 0, grid::GridConstants::intMaxGridBorderThickness);
}

} // namespace

VOThemeHighlight::VOThemeHighlight(const Xml& pattern) : rows(linesOf(pattern, u"row"_s)), columns(linesOf(pattern, u"column"_s)) {}

bool VOThemeHighlight::Lines::marks(int index, int count) const
{
    // With 5 rows, "FL" and a modulus of 1 mark the rows 0, 1, 3 and 4.
    return (index == 0 && ends.contains(u'F')) || (index == count - 1 && ends.contains(u'L')) || index % 2 == mod;
}

VOGridTheme::VOGridTheme(const Xml& layout, const Xml& highlights, const Xml& bgHighlights)
    : index(layout.index()), layoutID(layout.attribute(u"id"_s)), layoutName(layout.attribute(u"displayName"_s))
{
    const Xml highlight = layout.child(u"highlight"_s);
    voHighlight = patternFor(highlight, highlights);
    alphaHighlight = highlight.number(u"alpha"_s, 1);

    const Xml bg = layout.child(u"bg"_s);
    voBGHighlight = patternFor(bg, bgHighlights);
    alpha1BG = bg.number(u"alpha1"_s, 1);
    alpha2BG = bg.number(u"alpha2"_s, 1);

    const Xml border = layout.child(u"border"_s);
    if (border)
        borderStyle = border.attribute(u"style"_s);
    borderThickness = thicknessOf(border);
    borderDotThickness = border.integer(u"dotThickness"_s);
    borderDotGap = border.integer(u"dotGap"_s);
    borderGridThickness = thicknessOf(layout.child(u"gridBorder"_s));
}

CellLooks VOGridTheme::looksOf(grid::CellPosition cell, int rowCount, int columnCount, const VOGridStyle& style) const
{
    // Row and column count separately, so a cell where a marked row crosses a marked column gets
    // the highlight layer twice.
    const int marks = voHighlight.rows.marks(cell.row, rowCount) + voHighlight.columns.marks(cell.column, columnCount);
    CellLooks looks { QList<SolidPaint>(marks, { style.highlightColor, alphaHighlight }), marks ? style.fontColorHighlight : style.fontColorNormal,
        marks ? style.fontFamilyHighlight : style.fontFamilyNormal };

    const bool isBanded = voBGHighlight.rows.isUsed || voBGHighlight.columns.isUsed;
    // Equal alphas make all bands look alike, so a single layer is laid even where both rows and
    // columns have them.
    if (isBanded && alpha1BG == alpha2BG) {
        looks.layers.append({ style.bgColor, alpha1BG });
    } else {
        // With a modulus of 0 for rows and 1 for columns, the cell in row 2 and column 2 gets
        // alpha1BG for its row and alpha2BG for its column.
        for (const auto& [mod, place] : { std::pair(voBGHighlight.rows.mod, cell.row), std::pair(voBGHighlight.columns.mod, cell.column) }) {
            if (mod >= 0)
                looks.layers.append({ style.bgColor, place % 2 == mod ? alpha1BG : alpha2BG });
        }
    }
    // This is for cells with neither emphasis nor bands; an emphasised cell without bands keeps
    // its highlight as the only ground.
    if (looks.layers.isEmpty())
        looks.layers.append({ style.bgColor, alpha1BG });
    return looks;
}

} // namespace rillex::table
