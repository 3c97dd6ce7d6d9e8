#include "grid/formula/formula_manager.h"
#include "grid/formula/lexer.h"
#include "grid/model/cell_address.h"
#include "runtime/object/error.h"

namespace rillex::grid {

namespace {

const QString noCells = u"{}"_s;

struct LineShift {
    Line line;
    int index;
    Shift shift;
    const QSet<QString>& columnNames;
    bool readsOthers = false;

    // Where a row or column is now. The one before takes the place of a deleted one; the first stays the first.
    int moved(int place) const
    {
        if (place < index)
            return place;
        return shift == Shift::Inserted ? place + 1 : std::max(place - 1, 0);
    }
    QString moved(const QString& name);
    QString movedRange(const QString& name);

private:
    QString movedCell(const QString& name) const;
    QString movedColumnName(const QString& name) const;
};

} // namespace

// Names have two letters and five digits at most. Ranges may reach beyond the table, and so up to there.
static QString nameOf(int row, int column)
{
    return getCellLocationID(std::min(row + 1, 99999), std::min(column + 1, 702));
}

QString LineShift::movedCell(const QString& name) const
{
    CellPosition position = getNumericCellPosition(name);
    int& place = line == Line::Row ? position.row : position.column;
    if (!position.isValid() || moved(place) == place)
        return name;
    place = moved(place);
    const QString cell = nameOf(position.row, position.column);
    return columnNames.contains(cell.toLower()) ? u'$' + cell : cell; // which no column is called
}

// A range keeps its surviving cells, and takes in what was inserted between them.
QString LineShift::movedRange(const QString& name)
{
    CellRange range = getCellRangeIndices(name); // from 1
    const bool isRow = line == Line::Row;
    int& first = isRow ? range.startRowIndex : range.startColumnIndex;
    int& last = isRow ? range.endRowIndex : range.endColumnIndex;
    if (!range.isValidRange || last <= index)
        return name;
    if (shift == Shift::Deleted && first == last && last == index + 1)
        return noCells;
    readsOthers |= shift == Shift::Inserted && first <= index;
    const bool staysFirst = shift == Shift::Deleted && first == index + 1;
    first = staysFirst ? first : moved(first - 1) + 1;
    last = moved(last - 1) + 1;
    return nameOf(range.startRowIndex - 1, range.startColumnIndex - 1) + u':' + nameOf(range.endRowIndex - 1, range.endColumnIndex - 1);
}

// Columns without a name of their own are numbered, and get new numbers.
QString LineShift::movedColumnName(const QString& name) const
{
    const int number = getColumnNumberFromName(name);
    const bool isMoved = number > 0 && line == Line::Column && moved(number - 1) != number - 1;
    return isMoved ? u"Column"_s + QString::number(moved(number - 1) + 1) : name;
}

QString LineShift::moved(const QString& name)
{
    const bool isColumn = isCellPosition(name).isEmpty() || columnNames.contains(name.toLower());
    readsOthers |= isColumn && line == Line::Column;
    if (isColumn)
        return movedColumnName(name);
    return name.contains(u':') ? movedRange(name) : movedCell(name);
}

QString FormulaManager::shiftRange(const QString& range, Line line, int index, Shift shift)
{
    const QString corners = isCellPosition(range);
    const QString moved = LineShift { line, index, shift, {} }.movedRange(corners);
    if (moved == corners)
        return range;
    if (moved == noCells)
        return {};
    return range.contains(u':') ? moved : moved.section(u':', 0, 0);
}

ShiftedFormula FormulaManager::shiftReferences(const QString& formula, Line line, int index, Shift shift, const QSet<QString>& columnNames)
{
    LineShift lineShift { line, index, shift, columnNames };
    QString result;
    qsizetype copied = 0;
    try {
        Lexer lexer(formula.sliced(1));
        while (const auto token = lexer.next()) {
            const QString moved = token->type == ExpressionTokenType::Variable ? lineShift.moved(token->value) : token->value;
            if (moved == token->value)
                continue;
            result += formula.mid(copied, token->start + 1 - copied) + moved;
            copied = token->start + 1 + token->length;
        }
    } catch (const Error&) {
        return { formula };
    }
    return { result + formula.sliced(copied), lineShift.readsOthers };
}

} // namespace rillex::grid
