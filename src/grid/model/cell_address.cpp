/*
 * Translates between names such as B3 or A1:C3 and the numbers of rows and columns. Writing fills
 * a buffer from its end towards its start; reading splits a name into leading letters and trailing
 * digits. The tests for names and isCellPosition() hold to two letters and five digits, while
 * getCellRangeIndices() takes longer names and also puts the corners in order. Ranges count from 1
 * and CellPosition from 0, so a caller that goes from one to the other has to subtract 1.
 */
#include "grid/model/cell_address.h"

#include "grid/format/value_tests.h"

namespace rillex::grid {

// Limited to A to Z, because the arithmetic on columns works with the distance from A;
// QChar::isLetter() would let other alphabets in.
static bool isLetter(QChar c)
{
    return (c >= u'A' && c <= u'Z') || (c >= u'a' && c <= u'z');
}

static qsizetype letterCount(QStringView text)
{
    return std::find_if_not(text.begin(), text.end(), isLetter) - text.begin();
}

// The test for emptiness is needed since all_of() is true for no characters at all, and "B" would
// pass as a cell.
static bool areDigits(QStringView text)
{
    return !text.isEmpty() && std::all_of(text.begin(), text.end(), isDigit);
}

static QString withoutDollars(QString name)
{
    return name.remove(u'$');
}

// Writes a number of the kind that a name has, from its end on.
static char16_t* writeLetters(int column, char16_t* end)
{
    // There is no letter for zero, hence the column - 1. For 28, 27 % 26 = 1 writes B and 27 / 26
    // = 1 goes on to write A, which gives AB. Zero and below write nothing.
    for (; column > 0; column = (column - 1) / 26)
        *--end = char16_t('A' + (column - 1) % 26);
    return end;
}

static char16_t* writeDigits(int row, char16_t* end)
{
    // Runs at least once, so that row 0 writes a "0". The row must not be negative, as its
    // remainders would not be digits.
    do {
        *--end = char16_t('0' + row % 10);
        row /= 10;
    } while (row > 0);
    return end;
}

QString getColumnAlphabet(int column)
{
    char16_t buffer[16];
    const char16_t* start = writeLetters(column, std::end(buffer));
    return QStringView(start, std::end(buffer)).toString();
}

QString getCellLocationID(int row, int column)
{
    char16_t buffer[32];
    // Both parts are written backwards, so the digits go first and the letters are put before
    // them: 3, 2 writes 3, then B. An int needs at most 7 letters and 10 digits, which the buffer
    // holds.
    const char16_t* start = writeLetters(column, writeDigits(std::max(row, 0), std::end(buffer)));
    return QStringView(start, std::end(buffer)).toString();
}

int getColumnIndexFromAlphabet(const QString& letters)
{
    constexpr qsizetype longest = 6; // more than fits any table, less than overflows
    if (letters.isEmpty() || letters.size() > longest)
        return -1;
    int column = 0;
    // AB gives 1 * 26 + 2 = 28, and small letters the same. The caller has to see to it that there
    // are only letters. Six of them reach 321272406 at most, while seven could exceed an int.
    for (const QChar letter : letters)
        column = column * 26 + letter.toUpper().unicode() - 'A' + 1;
    return column;
}

int getRowIndexFromID(const QString& name)
{
    qsizetype start = name.size();
    while (start > 0 && isDigit(name.at(start - 1)))
        --start;
    const QStringView digits = QStringView(name).sliced(start);
    constexpr qsizetype longest = 9; // as for letters
    return digits.isEmpty() || digits.size() > longest ? -1 : digits.toInt();
}

bool isNumericCellPosition(const QString& text)
{
    const qsizetype letters = letterCount(text);
    const qsizetype digits = text.size() - letters;
    // The digits are counted as whatever follows the letters, so areDigits() has to look at them:
    // "A1:C3" has few enough characters but fails there.
    return letters >= 1 && letters <= 2 && digits <= 5 && areDigits(QStringView(text).sliced(letters));
}

bool isColumnName(const QString& text)
{
    return (text.size() == 1 || text.size() == 2) && letterCount(text) == text.size();
}

int getColumnNumberFromName(const QString& name)
{
    static const QString word = u"Column"_s;
    const int number = name.startsWith(word, Qt::CaseInsensitive) ? QStringView(name).sliced(word.size()).toInt() : 0;
    // Writing the number back must give the same text, so Column3 is 3, but Column03 and Column+3
    // are 0.
    return number > 0 && name.sliced(word.size()) == QString::number(number) ? number : 0;
}

QString isCellPosition(const QString& name)
{
    const QString plain = withoutDollars(name);
    const qsizetype colon = plain.indexOf(u':');
    if (colon < 0)
        return isNumericCellPosition(plain) ? plain + u':' + plain : QString();
    // Splits at the first colon, so with a second one the right side is no cell and the answer is
    // "".
    return isNumericCellPosition(plain.left(colon)) && isNumericCellPosition(plain.sliced(colon + 1)) ? plain : QString();
}

CellPosition getNumericCellPosition(const QString& name)
{
    const QString plain = withoutDollars(name);
    if (!isNumericCellPosition(plain) && !isColumnName(plain))
        return {};
    const int row = getRowIndexFromID(plain);
    // B3 gives 2, 1. A missing row stays -1 instead of becoming -2, and "C" gives -1, 2.
    return { row < 0 ? -1 : row - 1, getColumnIndexFromAlphabet(plain.left(letterCount(plain))) - 1 };
}

namespace {

// One end of a range, counted from 1. It stays invalid unless letters are followed by digits
// alone. Row 0 passes as valid, so whoever walks through a range has to start at row 1 or later.
struct Corner {
    int row = -1;
    int column = -1;

    explicit Corner(const QString& name)
    {
        const qsizetype letters = letterCount(name);
        if (!areDigits(QStringView(name).sliced(letters)))
            return;
        column = getColumnIndexFromAlphabet(name.left(letters));
        row = getRowIndexFromID(name);
    }
    bool isValid() const { return row >= 0 && column > 0; }
};

} // namespace

CellRange getCellRangeIndices(const QString& range)
{
    CellRange result;
    result.range = withoutDollars(range);
    const QStringList names = result.range.split(u':');
    const Corner first(names.at(0));
    // A single cell is both corners of its range.
    const Corner last(names.size() > 1 ? names.at(1) : names.at(0));
    if (!first.isValid() || !last.isValid())
        return result;

    result.isValidRange = true;
    // Rows and columns are sorted apart, so any two opposite corners will do: C3:A1 and A3:C1 both
    // give rows 1 to 3 and columns 1 to 3.
    std::tie(result.startRowIndex, result.endRowIndex) = std::minmax(first.row, last.row);
    std::tie(result.startColumnIndex, result.endColumnIndex) = std::minmax(first.column, last.column);
    result.rowCount = result.endRowIndex - result.startRowIndex + 1;
    result.columnCount = result.endColumnIndex - result.startColumnIndex + 1;

    const bool isReversed = first.row > last.row || first.column > last.column;
    // The name is written anew when the corners changed places, and cut to two names when there
    // were more. Otherwise it stays as typed, without dollars: "B2" does not become "B2:B2".
    if (isReversed)
        result.range
            = getCellLocationID(result.startRowIndex, result.startColumnIndex) + u':' + getCellLocationID(result.endRowIndex, result.endColumnIndex);
    else if (names.size() > 2)
        result.range = names.at(0) + u':' + names.at(1);
    return result;
}

int getIntegerValue(const QString& text)
{
    const double number = toNumber(text);
    // A stored -1 gives the same answer as no number, so callers cannot tell these apart.
    return text.isEmpty() || std::isnan(number) ? -1 : toInteger(number);
}

double getNumberValue(const QString& text)
{
    return isNumberValue(text) ? toNumber(text) : 0;
}

} // namespace rillex::grid
