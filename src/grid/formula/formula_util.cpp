/*
 * Tells what a typed text means to formulas: its type, its number and the format code that matches
 * how it was written. getObjectFromString tries one reading after the other and the first that
 * fits wins, so their order matters. The other functions build on it, read dates alone, or help
 * with format codes and names.
 */
#include "grid/formula/formula_util.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/date_parser.h"
#include "grid/format/excel_type_converter.h"
#include "grid/format/value_tests.h"
#include "runtime/object/written_number.h"

namespace rillex::grid {

using namespace DataTypeConstants;

// Blank text is no number here, whatever isNumberValue says of it.
static bool isPlainNumber(const QString& text)
{
    return isNumberValue(text) && !text.trimmed().isEmpty();
}

static TypedText plainNumber(const QString& text, const QString& groups)
{
    // From 1e21 up the code is a fixed one, and neither the decimals in the text nor the groups
    // count.
    const double number = toNumber(text);
    if (number >= 1e21)
        return { TYPE_NUMBER, number, u"1,1,2"_s };
    return { TYPE_NUMBER, number, FormulaUtil::appendZero(text, groups) };
}

TypedText FormulaUtil::getObjectFromString(const QString& text)
{
    // Quotes settle it before anything else, so "12" typed with its quotes stays text.
    if (text.startsWith(u'"') && text.endsWith(u'"'))
        return { TYPE_TEXT, notANumber, {} };
    if (isPlainNumber(text))
        return plainNumber(text, {});
    if (const WrittenNumber written = readWrittenNumber(text); written.isWhole())
        return plainNumber(written.number, written.hasGroups ? u"0,1,2"_s : QString());
    for (const bool flag : { true, false }) {
        if (text.compare(flag ? u"true"_s : u"false"_s, Qt::CaseInsensitive) == 0)
            return { TYPE_BOOLEAN, double(flag), {} };
    }
    if (const QString share = ExcelTypeConverter::percentageToExcelType(text); !share.isEmpty())
        return { TYPE_NUMBER, toNumber(share), u"0.00%"_s };
    // Negative numbers have returned by now. What else begins with a minus is text and never gets
    // to the date parser.
    if (text.startsWith(u'-'))
        return { TYPE_TEXT, notANumber, {} };
    const auto date = DateParser::parseDate(text);
    return date ? TypedText { TYPE_DATE, date->serial, date->mask } : TypedText();
}

// True and false carry a number too, but give nothing here.
std::optional<double> FormulaUtil::getOnlyValueFromObject(const QString& text)
{
    const TypedText typed = getObjectFromString(text);
    return typed.type == TYPE_NUMBER || typed.type == TYPE_DATE ? std::optional(typed.number) : std::nullopt;
}

QString FormulaUtil::appendZero(const QString& number, const QString& code)
{
    constexpr qsizetype most = 11;
    const qsizetype point = number.indexOf(u'.');
    // Without a point this is empty, and so counts as whole.
    const QStringView decimals = QStringView(number).sliced(point < 0 ? number.size() : point + 1);
    const bool isWhole = std::all_of(decimals.begin(), decimals.end(), [](QChar c) { return c == u'0'; });
    if (isWhole || decimals.contains(u'e'))
        return code;
    // Decimals that the code already has are replaced: "2.50" turns "0,1,2" into "0,1,2.00", and
    // "2.5" turns "0.00" into "0.0". "2.00" has returned above with its code unchanged.
    return code.section(u'.', 0, 0) + u'.' + QString(std::min(decimals.size(), most), u'0');
}

QString FormulaUtil::isDateTimeValue(const QString& text)
{
    const auto date = DateParser::parseDate(text);
    if (!date)
        return {};
    // A serial of 0.5 is a time alone, while 1.5 has a day as well and is a date.
    const bool isTimeOfDay = date->serial >= 0 && date->serial < 1;
    return isTimeOfDay ? TYPE_TIME : TYPE_DATE;
}

bool FormulaUtil::isFirstCharacterUpperCase(const QString& text)
{
    const QString first = text.left(1);
    // toUpper leaves characters without case as they are, so they pass this comparison.
    return !first.isEmpty() && !isNumberValue(first) && first == first.toUpper();
}

QString FormulaUtil::capitalizeFirstLetter(const QString& text)
{
    // The minimum keeps sliced within an empty text.
    return text.left(1).toUpper() + text.sliced(std::min(text.size(), qsizetype(1)));
}

} // namespace rillex::grid
