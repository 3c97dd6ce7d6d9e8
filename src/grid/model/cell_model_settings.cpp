/*
 * Reads and writes the grid element's attributes for a table's size, theme, style and place on the
 * slide. Readers replace missing or out-of-range counts and empty texts by defaults, and the
 * setters of counts and looks apply the same rules before writing. Setting the row or column count
 * also binds the formulas again. completeSettings goes through the readers and stores what they
 * give, so their defaults end up in the XML.
 */
#include "grid/model/cell_model.h"
#include "runtime/xml/author_log.h"

namespace rillex::grid {

using namespace GridConstants;

// Counts

int CellModel::count(const QString& attribute) const
{
    // A missing attribute counts as 5 before the limit is applied. With a limit of 15, a stored 40
    // is read as 15, and -3 as 1.
    const int count = _grid.integer(attribute, intDefaultRowColumnCount);
    return count < 0 ? 1 : std::min(count, _limit);
}

// Doesn't bind formulas: insertLine and deleteLine call this in the middle of their work and shift
// the references themselves.
void CellModel::setCount(const QString& attribute, int count)
{
    _grid.setAttribute(attribute, QString::number(count < 0 ? 1 : std::min(count, _limit)));
    _haveRangesChanged = true;
}

int CellModel::rowCount() const
{
    return count(ATTRIBUTE_GRID_ROW_COUNT);
}

int CellModel::columnCount() const
{
    return count(ATTRIBUTE_GRID_COLUMN_COUNT);
}

void CellModel::setRowCount(int count)
{
    // The count goes first, so that the binding already finds the new size.
    setCount(ATTRIBUTE_GRID_ROW_COUNT, count);
    bindFormulasAgain();
}

void CellModel::setColumnCount(int count)
{
    setCount(ATTRIBUTE_GRID_COLUMN_COUNT, count);
    bindFormulasAgain();
}

// Looks

static QString textOr(const QString& text, const QString& missing)
{
    return text.isEmpty() ? missing : text;
}

QString CellModel::gridStyle() const
{
    return textOr(_grid.attribute(ATTRIBUTE_GRID_STYLE), u"style1"_s);
}

void CellModel::setGridStyle(const QString& style)
{
    _grid.setAttribute(ATTRIBUTE_GRID_STYLE, textOr(style, u"style1"_s));
}

QString CellModel::gridTheme() const
{
    return textOr(_grid.attribute(ATTRIBUTE_GRID_THEME), u"theme1"_s);
}

void CellModel::setGridTheme(const QString& theme)
{
    _grid.setAttribute(ATTRIBUTE_GRID_THEME, textOr(theme, u"theme1"_s));
}

// Place on the slide

static void setPlace(Xml& grid, const QString& attribute, int percent)
{
    // There is no lower bound, so the -1 that stands for a missing place can be written back.
    grid.setAttribute(attribute, QString::number(std::min(percent, 100)));
}

static void setExtent(Xml& grid, const QString& attribute, int percent)
{
    // 25 becomes 40, and 120 becomes 100.
    grid.setAttribute(attribute, QString::number(std::clamp(percent, MINIMUM_TABLE_PERCENT_SIZE, 100)));
}

int CellModel::gridXPercent() const
{
    return _grid.integer(ATTRIBUTE_TABLE_PERCENT_X, -1);
}
int CellModel::gridYPercent() const
{
    return _grid.integer(ATTRIBUTE_TABLE_PERCENT_Y, -1);
}
int CellModel::gridWidthPercent() const
{
    return _grid.integer(ATTRIBUTE_TABLE_PERCENT_WIDTH, 100);
}
int CellModel::gridHeightPercent() const
{
    return _grid.integer(ATTRIBUTE_TABLE_PERCENT_HEIGHT, 100);
}

void CellModel::setGridXPercent(int percent)
{
    setPlace(_grid, ATTRIBUTE_TABLE_PERCENT_X, percent);
}
void CellModel::setGridYPercent(int percent)
{
    setPlace(_grid, ATTRIBUTE_TABLE_PERCENT_Y, percent);
}
void CellModel::setGridWidthPercent(int percent)
{
    setExtent(_grid, ATTRIBUTE_TABLE_PERCENT_WIDTH, percent);
}
void CellModel::setGridHeightPercent(int percent)
{
    setExtent(_grid, ATTRIBUTE_TABLE_PERCENT_HEIGHT, percent);
}

// Writes down what everybody would read anyway, so that no later edit changes more than it was asked to.
void CellModel::completeSettings()
{
    // All values are read before the first attribute is written.
    const std::initializer_list<std::pair<QString, QString>> settings {
        { ATTRIBUTE_GRID_ROW_COUNT, QString::number(rowCount()) },
        { ATTRIBUTE_GRID_COLUMN_COUNT, QString::number(columnCount()) },
        { ATTRIBUTE_GRID_THEME, gridTheme() },
        { ATTRIBUTE_GRID_STYLE, gridStyle() },
        { ATTRIBUTE_TABLE_PERCENT_X, QString::number(gridXPercent()) },
        { ATTRIBUTE_TABLE_PERCENT_Y, QString::number(gridYPercent()) },
        { ATTRIBUTE_TABLE_PERCENT_WIDTH, QString::number(gridWidthPercent()) },
        { ATTRIBUTE_TABLE_PERCENT_HEIGHT, QString::number(gridHeightPercent()) },
    };
    for (const auto& [attribute, value] : settings) {
        const QString written = _grid.attribute(attribute);
        // The author hears of it only when a written text changes its meaning: with a limit of 15,
        // a row count of "40" becomes "15" with a message. A missing text, or one that gives the
        // same number, is replaced silently.
        if (!written.isEmpty() && written != value && toNumber(written) != toNumber(value))
            tellAuthorOfReplacement(_grid, u"a table can't have the %1 \"%2\""_s.arg(attribute, written), value);
        _grid.setAttribute(attribute, value);
    }
}

} // namespace rillex::grid
