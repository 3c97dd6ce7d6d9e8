/*
 * Shows a cell's value by its format: number codes and currencies through NumberFormatHelper, date
 * masks through DateFormatHelper, and unchanged for any other format. getFormattedDateValue picks
 * the way, testing codes first, then currencies, then date letters; the first match wins.
 */
#include "grid/format/formatted_value.h"

#include "grid/format/data_type_model.h"
#include "grid/format/date_format_helper.h"
#include "grid/format/formula_util.h"
#include "grid/format/number_format_helper.h"

namespace rillex::grid {

bool isNumberCode(const QString& format)
{
    static const QStringList codes { u"0,0,0"_s, u"0,1,1"_s, u"0,1,2"_s, u"1,0,0"_s, u"1,1,1"_s, u"1,1,2"_s };
    return codes.contains(format);
}

static bool isDateMask(const QString& format)
{
    static const QStringList letters { u"h"_s, u"m"_s, u"y"_s, u"j"_s, u"nn"_s, u"ss"_s, u"l"_s };
    // One such letter anywhere in the format is enough.
    return std::any_of(letters.begin(), letters.end(), [&](const QString& letter) { return format.contains(letter, Qt::CaseInsensitive); });
}

QString numberText(const QString& value, const QString& code)
{
    const QString text = NumberFormatHelper::format(value, code);
    return text.isEmpty() ? u"0"_s : text;
}

static QString roundedToCents(const QString& amount)
{
    const double number = toNumber(amount);
    // Rounding the size and putting the sign back treats both sides of zero alike: 2.125 gives
    // 2.13 and -2.125 gives -2.13.
    const double cents = roundHalfUp(withoutNoise(std::abs(number) * 100));
    const bool hasMore = amount.section(u'.', 1).size() > 2;
    return hasMore && std::isfinite(cents) ? toText(std::copysign(cents / 100, number)) : amount;
}

QString currencyText(const QString& sign, const QString& amount)
{
    const QString text = numberText(roundedToCents(amount), u"1,1,2"_s);
    const qsizetype point = text.indexOf(u'.');
    // Cents are filled up only behind a point: "2.5" becomes "2.50", while a text without a point
    // gets none.
    return sign + u' ' + (point < 0 ? text : text.leftJustified(point + 3, u'0'));
}

static QString digitsIn(const QString& value)
{
    const QString digits = FormulaUtil::getObjectFromString(value).digits;
    // Where no digits are found, the value goes on as it is.
    return digits.isEmpty() ? value : digits;
}

QString getFormattedDateValue(const QString& value, const QString& format)
{
    if (value.isEmpty())
        return {};
    if (isNumberCode(format))
        return numberText(digitsIn(value), format);
    if (DataTypeModel::isCurrency(format))
        return currencyText(format, digitsIn(value));
    return isDateMask(format) ? DateFormatHelper::format(format, value) : value;
}

} // namespace rillex::grid
