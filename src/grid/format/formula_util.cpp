/*
 * Works out what a text says, as a type with its number, format and digits. getObjectFromString()
 * tries one reading after another, from the plain number down to the date, and the first that fits
 * wins, so the order of its steps is part of the result. The static helpers each settle one such
 * reading. typeSaidBy() and getOnlyValueFromObject() start from that result and narrow it, whereas
 * isDateTimeValue() asks DateParser directly.
 */
#include "grid/format/formula_util.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/data_type_model.h"
#include "grid/format/date_parser.h"
#include "grid/format/excel_type_converter.h"
#include "grid/format/value_tests.h"
#include "runtime/object/written_number.h"

#include <QRegularExpression>

namespace rillex::grid {

using namespace DataTypeConstants;

bool TypedText::isMoment() const
{
    return type == TYPE_DATE || type == TYPE_TIME;
}

// A cell type that formulas compute with wins, and the format then stays empty. Otherwise the
// format follows the decimals: "2.50" without groups gives ".00".
static TypedText numberFrom(const QString& digits, double number, const QString& cellType, const QString& groups = {})
{
    if (isFormulaSupportedDataType(cellType))
        return { cellType, number, {}, digits };
    return { TYPE_NUMBER, number, number < 1e21 ? FormulaUtil::appendZero(digits, groups) : u"1,1,2"_s, digits };
}

static TypedText withoutDigits(const QString& text)
{
    for (const bool flag : { true, false }) {
        if (text.compare(flag ? u"true"_s : u"false"_s, Qt::CaseInsensitive) == 0)
            return { TYPE_BOOLEAN, double(flag), {} };
    }
    return { text.startsWith(u'-') ? TYPE_TEXT : QString(), notANumber, {} };
}

// "40:00" and "-1:30", as sums and differences of times are shown. Other times are read as those of a clock.
static double elapsedDays(const QString& text)
{
    // At most five digits of hours keep the sum of seconds within an int: 99999 hours are about
    // 360 million seconds.
    static const QRegularExpression elapsed(uR"(^\s*([-\x{2212}]?)(\d{1,5}):([0-5]\d)(?::([0-5]\d))?\s*$)"_s);
    const QRegularExpressionMatch match = elapsed.match(text);
    const int hours = match.capturedView(2).toInt();
    const bool isNegative = match.capturedLength(1) > 0;
    // "9:30" matches too, but goes back as no number and is left to DateParser. "-1:30" is settled
    // here: 5400 of 86400 seconds, negated, give -0.0625.
    if (!match.hasMatch() || (hours < 24 && !isNegative))
        return notANumber;
    const double days = (3600 * hours + 60 * match.capturedView(3).toInt() + match.capturedView(4).toInt()) / 86400.0;
    return isNegative ? -days : days;
}

// "+1,250" and "+3.100,50". With blanks or only points between its digits it may be somebody's phone number.
static bool isGain(const QString& text, const WrittenNumber& written)
{
    static const QRegularExpression gain(uR"(^\+(?![\d.]+$)[\d.,'\x{2019}]+$)"_s);
    return written.prefix == u"+" && written.suffix.isEmpty() && gain.match(text.trimmed()).hasMatch();
}

TypedText FormulaUtil::getObjectFromString(const QString& text, const QString& cellType)
{
    constexpr qsizetype longest = 400; // no number has more digits, and thousands of formulas may read the same endless text
    if (text.size() > longest)
        return {};
    // Comes before the numbers, so that digits in quotes stay a text.
    if (text.startsWith(u'"') && text.endsWith(u'"'))
        return { TYPE_TEXT, notANumber, {} };
    const double plainNumber = toNumber(text);
    // Blanks read as 0, so a 0 counts only when the text holds more than blanks.
    if (!std::isnan(plainNumber) && (plainNumber != 0 || !text.trimmed().isEmpty()))
        return numberFrom(text, plainNumber, cellType);
    // Texts without a digit leave here, and the patterns and parsers below never see them.
    if (std::none_of(text.begin(), text.end(), isDigit))
        return withoutDigits(text);

    // Has to precede the check for a leading minus, which would make "-1:30" a text.
    if (const double days = text.contains(u':') ? elapsedDays(text) : notANumber; !std::isnan(days))
        return { TYPE_TIME, days, {} };

    const WrittenNumber written = readWrittenNumber(text);
    // Only a currency cell passes its type on here. In a date cell "1,234.50" is thus a plain
    // number and no serial, and its groups and decimals make the format "0,1,2.00".
    if (written.isWhole() || isGain(text, written))
        return numberFrom(
            written.number, toNumber(written.number), cellType == TYPE_CURRENCY ? cellType : QString(), written.hasGroups ? u"0,1,2"_s : QString());
    if (const QString currency = DataTypeModel::currencyIn(written); !currency.isEmpty())
        return { TYPE_CURRENCY, toNumber(written.number), currency, written.number };
    // The digits stay empty, by which typeSaidBy() keeps "19%" a text although its number is 0.19.
    if ((written.prefix.isEmpty() || written.prefix == u"+") && written.suffix.trimmed() == u"%")
        return { TYPE_NUMBER, withoutNoise(toNumber(written.number) / 100), u"0.00%"_s };
    if (const QString mixed = written.suffix.contains(u'/') ? ExcelTypeConverter::fractionToExcelType(text) : QString(); !mixed.isEmpty())
        return { TYPE_NUMBER, toNumber(mixed), {} };
    // What begins with a minus and got this far is never tried as a date.
    if (text.startsWith(u'-'))
        return { TYPE_TEXT, notANumber, {} };
    const auto date = DateParser::parseDate(text);
    return date ? TypedText { date->isTime() ? TYPE_TIME : TYPE_DATE, date->serial, date->mask } : TypedText();
}

std::optional<double> FormulaUtil::getOnlyValueFromObject(const QString& text)
{
    // True and false carry 1 and 0 as numbers, so only their type can rule them out.
    const TypedText typed = getObjectFromString(text);
    return std::isnan(typed.number) || typed.type == TYPE_BOOLEAN ? std::nullopt : std::optional(typed.number);
}

static bool isVersion(const QString& text) // "1.2.10", but not "01.02.10"
{
    // One of the first two parts may have two digits, but not both: "12.3.10" is a version,
    // "12.10.10" isn't.
    static const QRegularExpression version(uR"(^\s*(?:\d\.\d\d?|\d\d\.\d)\.\d\d\s*$)"_s);
    return version.match(text).hasMatch();
}

QString FormulaUtil::typeSaidBy(const QString& text)
{
    // "01234", "+49170", "(2024)", "601 234 567", "2E10"
    static const QRegularExpression nameOrRemark(uR"(^(?:0[\dx]|\+|\(|\d{3}(?: \d{3}){2}$|\d+e\d+$))"_s, QRegularExpression::CaseInsensitiveOption);
    const TypedText typed = getObjectFromString(text);
    if (typed.type == TYPE_DATE)
        return isVersion(text) ? TYPE_TEXT : TYPE_DATE;
    // Times, percentages, fractions and true or false come without digits and so end as texts. The
    // pattern wants a digit or an x behind a leading 0, which leaves "0" and "0.5" as numbers.
    return typed.digits.isEmpty() || nameOrRemark.match(text).hasMatch() ? TYPE_TEXT : typed.type;
}

bool FormulaUtil::isVagueDate(const QString& text)
{
    static const QRegularExpression pair(uR"(^\s*\d\d?[-/ ]\d\d?\s*$)"_s);
    // Only the form counts, not whether there is such a day: "99/99" is vague as well.
    return pair.match(text).hasMatch() || isVersion(text);
}

QString FormulaUtil::appendZero(const QString& number, const QString& code)
{
    constexpr qsizetype most = 11;
    const qsizetype point = number.indexOf(u'.');
    const QStringView decimals = QStringView(number).sliced(point < 0 ? number.size() : point + 1);
    const bool isWhole = std::all_of(decimals.begin(), decimals.end(), [](QChar c) { return c == u'0'; });
    // Without decimals, or with zeros alone, the code stays as it is, as for "3" and "3.00". With
    // an exponent the written decimals don't tell how many places the number has.
    if (isWhole || decimals.contains(u'e'))
        return code;
    // Decimals that the code already has are replaced: "2.125" turns "0,1,2.0" into "0,1,2.000".
    return code.section(u'.', 0, 0) + u'.' + QString(std::min(decimals.size(), most), u'0');
}

QString FormulaUtil::isDateTimeValue(const QString& text)
{
    const auto date = DateParser::parseDate(text);
    if (!date)
        return {};
    // The serial decides here, not isTime(): 0.5 is a time, 1 and above are dates.
    const bool isTimeOfDay = date->serial >= 0 && date->serial < 1;
    return isTimeOfDay ? TYPE_TIME : TYPE_DATE;
}

bool FormulaUtil::isFirstCharacterUpperCase(const QString& text)
{
    const QString first = text.left(1);
    // A blank reads as the number 0, so this test sorts it out together with the digits.
    return !first.isEmpty() && !isNumberValue(first) && first == first.toUpper();
}

QString FormulaUtil::capitalizeFirstLetter(const QString& text)
{
    // sliced() must not start beyond the end, hence the limit for an empty text.
    return text.left(1).toUpper() + text.sliced(std::min(text.size(), qsizetype(1)));
}

} // namespace rillex::grid
