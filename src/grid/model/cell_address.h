#pragma once

#include <QString>

namespace rillex::grid {

// Names of places, such as B3, $B$3 or A1:C3. Rows and columns count from 1 in names and where it says so, else from 0.

QString getColumnAlphabet(int column); // from 1: 1 is A, 27 is AA; "" for 0 and below
int getColumnIndexFromAlphabet(const QString& letters); // from 1; -1 for ""
int getRowIndexFromID(const QString& name); // from 1: the digits at the end; -1 when there are none
QString getCellLocationID(int row, int column); // from 1: 3, 2 is B3

bool isNumericCellPosition(const QString& text); // one or two letters and up to five digits, without any "$"
bool isColumnName(const QString& text); // one or two letters
int getColumnNumberFromName(const QString& name); // from 1: "Column3", as columns are called that have no other name; else 0
// The range that a name stands for: "$B$2" gives "B2:B2", "a1:c3" itself; "" when it is neither a cell nor a range.
QString isCellPosition(const QString& name);

struct CellPosition {
    int row = -1;
    int column = -1;

    bool isValid() const { return row >= 0 && column >= 0; }
    bool operator==(const CellPosition&) const = default;
};
CellPosition getNumericCellPosition(const QString& name); // "C" alone is a column without a row; other words give -1, -1

// From 1. An invalid range has -1 in all its places.
struct CellRange {
    QString range; // from the top left corner to the bottom right one
    bool isValidRange = false;
    int startRowIndex = -1;
    int endRowIndex = -1;
    int startColumnIndex = -1;
    int endColumnIndex = -1;
    int rowCount = 0;
    int columnCount = 0;
};
CellRange getCellRangeIndices(const QString& range);

inline bool isValidCellIndex(int row, int column)
{
    return row >= 0 && column >= 0;
}
inline bool isFormulaText(const QString& text)
{
    return text.startsWith(u'=');
}

// The number of a stored text, its fraction cut; -1 when it is none.
int getIntegerValue(const QString& text);
double getNumberValue(const QString& text); // 0 when it is none

} // namespace rillex::grid
