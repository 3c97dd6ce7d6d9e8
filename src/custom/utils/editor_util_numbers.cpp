/*
 * Converts values, maps them to and from slider and percentage ranges, filters characters and
 * blends colours. A Value has to pass isNumberValue before it is converted. The slider and
 * percentage divisions end in finite, which swaps NaN and infinity for a fallback. Both colour
 * scale functions turn their input into steps along a range and leave the blending to
 * colorBetween.
 */
#include "custom/utils/editor_util.h"
#include "runtime/object/random.h"

namespace rillex::custom {

static double finite(double value, double otherwise = 0)
{
    return std::isfinite(value) ? value : otherwise;
}

// --- Numbers

int EditorUtil::getRandom(int minimum, int maximum)
{
    // Relies on randomNumber staying below 1: for 1 to 6, 0.99 * 6 is floored to 5 and gives 6,
    // while a full 1 would give 7.
    return int(std::floor(randomNumber() * (1.0 + maximum - minimum))) + minimum;
}

bool EditorUtil::isNumberValue(const Value& value)
{
    // Blank text is ruled out here, so it counts as missing whatever toNumber would make of it.
    // Numbers and flags skip this test.
    const bool isBlank = !value.isNumber() && !value.isFlag() && value.toText().trimmed().isEmpty();
    return !isBlank && std::isfinite(value.toNumber());
}

int EditorUtil::getIntegerValue(const Value& value, int missing)
{
    return isNumberValue(value) ? value.toInteger() : missing;
}

double EditorUtil::getNumericValue(const Value& value, double missing)
{
    return isNumberValue(value) ? value.toNumber() : missing;
}

// --- Parts of a range. One without an extent is all there from its value on.

double EditorUtil::getPercentageValue(double value, double minimum, double maximum)
{
    if (minimum == maximum)
        return value >= minimum ? 100 : 0;
    // Not clamped: 15 in a range of 0 to 10 gives 150.
    return finite(100 * ((value - minimum) / (maximum - minimum)));
}

double EditorUtil::getSliderValue(double minimum, double maximum, double value)
{
    // Clamping first keeps the result within 0 to 100: in 10 to 30, 25 gives 100 / 20 * 15 = 75,
    // and 50 counts as 30 and gives 100.
    value = std::min(std::max(value, minimum), maximum);
    return finite(100 / (maximum - minimum) * (value - minimum));
}

double EditorUtil::getDataValueFromSlider(double minimum, double maximum, double percent)
{
    // A NaN fails the comparison and counts as 0, as negative percentages do.
    const double part = percent > 0 ? std::min(percent, 100.0) : 0;
    // Reverses getSliderValue: 75 in 10 to 30 gives 75 / 5 + 10 = 25. With equal ends the inner
    // division is infinite, the part becomes 0 and the minimum is returned.
    return finite(part / (100 / (maximum - minimum)) + minimum, minimum);
}

// --- Characters

QString EditorUtil::removeCharacters(const QString& text, const QString& separator)
{
    if (text.isEmpty() || separator.isEmpty())
        return text;
    const QStringList parts = text.split(separator);
    const bool keepsFirst = separator == u"." && parts.size() > 1;
    return keepsFirst ? parts.at(0) + u'.' + parts.at(1) : parts.join(QString());
}

QString EditorUtil::removeNonNumericCharacters(const QString& text)
{
    QString kept;
    // A minus sign goes too, and several points may remain: "-1.5.2 px" becomes "1.5.2".
    std::copy_if(text.cbegin(), text.cend(), std::back_inserter(kept), [](QChar c) { return c == u'.' || (c >= u'0' && c <= u'9'); });
    return kept;
}

// --- Colours

QString EditorUtil::getHexCode(int channel)
{
    return u"%1"_s.arg(std::clamp(channel, 0, 255), 2, 16, QChar(u'0'));
}

QString EditorUtil::getHexColorCode(quint32 color)
{
    // Six digits are the least, not the most: a colour with bits above the lowest 24 gives a
    // longer text.
    return u"0x%1"_s.arg(color, 6, 16, QChar(u'0'));
}

// Of "0xff543e": 0 red, 1 green, 2 blue. Digits count up to the first character that is none.
static int channelOf(const QString& color, int index)
{
    const QStringView pair = QStringView(color).mid(2 + 2 * index, 2);
    bool valid = false;
    const int both = pair.toInt(&valid, 16);
    // "5g" fails as a pair and gives 5 from its first digit. Where that fails too, or the text is
    // too short, toInt returns 0.
    return valid ? both : pair.left(1).toInt(nullptr, 16);
}

static quint32 colorBetween(const QString& start, const QString& end, double steps, double range)
{
    quint32 color = 0;
    for (int index = 0; index < 3; ++index) {
        const int first = channelOf(start, index);
        const double step = (channelOf(end, index) - first) / range;
        const double channel = first + steps * step;
        // Each channel is limited before it is shifted in, as one beyond 255 would spill into its
        // neighbour. From 0 to 255 at 50 of 100 steps, the channel is 127.5 and is cut to 127.
        color = color << 8 | (channel > 0 ? quint32(std::min(channel, 255.0)) : 0);
    }
    return color;
}

quint32 EditorUtil::getColorScaleValueFromPercentage(double percent, const QString& start, const QString& end)
{
    return colorBetween(start, end, percent > 0 ? std::min(percent, 100.0) : 0, 100);
}

quint32 EditorUtil::getColorScaleValue(double value, double minimum, double maximum, const QString& start, const QString& end)
{
    // A value above the maximum isn't held back here; it runs on past the end colour until the
    // channel limits stop it. A range without extent counts as 1, which avoids a division by zero.
    return colorBetween(start, end, value > minimum ? value - minimum : 0, maximum > minimum ? maximum - minimum : 1);
}

} // namespace rillex::custom
