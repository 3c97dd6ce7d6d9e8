/*
 * Reads the small notations inside SVG attributes and style sheets. Unreadable text gives a
 * default, an identity matrix or an invalid colour instead of an error, so callers need no checks
 * before they ask. Lengths, colours and transforms all rest on one pattern for numbers. A style
 * sheet first gathers its rules by selector and then merges them for one element, so add() must
 * come before propertiesOf().
 */
#include "runtime/asset/svg_values.h"

#include <QRegularExpression>
#include <QtMath>

namespace rillex::svg {

static constexpr double largest = 1e6;

static const QRegularExpression& numberPattern()
{
    // Numbers need no separator between them: "10-5.5.5" gives 10, -5.5 and 0.5.
    static const QRegularExpression pattern(uR"([-+]?(?:\d+\.?\d*|\.\d+)(?:[eE][-+]?\d+)?)"_s);
    return pattern;
}

QList<double> numbers(const QString& text)
{
    QList<double> result;
    for (const QRegularExpressionMatch& match : numberPattern().globalMatch(text))
        result.append(std::clamp(match.capturedView().toDouble(), -largest, largest));
    return result;
}

double length(const QString& text, double missing, double whole)
{
    // At 96 pixels to the inch, "72pt" is 96 and "10mm" about 37.8. Other units, or none, count as
    // pixels.
    static const QHash<QString, double> pixels { { u"pt"_s, 96 / 72.0 }, { u"mm"_s, 96 / 25.4 }, { u"cm"_s, 96 / 2.54 }, { u"in"_s, 96 } };
    if (text.isEmpty())
        return missing;
    const QRegularExpressionMatch match = numberPattern().match(text);
    const double number = match.capturedView().toDouble();
    // Too large a number counts as missing here, whereas numbers() cuts it to the limit so that a
    // list keeps its places.
    if (!match.hasMatch() || !(std::abs(number) <= largest))
        return missing;
    const QString unit = text.sliced(match.capturedEnd()).trimmed();
    return number * (unit == u"%"_s ? whole / 100 : pixels.value(unit, 1));
}

QColor color(const QString& text)
{
    if (text.startsWith(u"rgb"_s)) {
        // The name stays as part 0, so the channels start at 1: "rgba(255, 50%, 0 / 0.5)" gives
        // 255, 128, 0 and an alpha of 128. Missing channels are 0, a missing alpha is full.
        static const QRegularExpression separators(uR"([\s,/()]+)"_s);
        const QStringList parts = text.split(separators, Qt::SkipEmptyParts);
        const auto channel = [&](int index) { return qRound(std::clamp(length(parts.value(index), 0, 255), 0.0, 255.0)); };
        return QColor(channel(1), channel(2), channel(3), qRound(255 * std::clamp(length(parts.value(4), 1), 0.0, 1.0)));
    }
    if (text.startsWith(u'#') && text.size() == 9) // the alpha comes last
        return QColor(u'#' + text.last(2) + text.sliced(1, 6));
    // Each digit is doubled, and the long form then goes through the case above.
    if (text.startsWith(u'#') && text.size() == 5)
        return color(u"#%1%1%2%2%3%3%4%4"_s.arg(text[1], text[2], text[3], text[4]));
    return QColor(text);
}

static QTransform transformStep(QStringView kind, QList<double> values)
{
    const qsizetype given = values.size();
    // Missing values become zero. The count from before is kept, because scale(2) means 2 both
    // ways and not 2 by 0.
    values.resize(6);
    if (kind == u"matrix")
        return { values[0], values[1], values[2], values[3], values[4], values[5] };
    if (kind == u"translate")
        return QTransform::fromTranslate(values[0], values[1]);
    if (kind == u"scale")
        return QTransform::fromScale(values[0], given > 1 ? values[1] : values[0]);
    // Qt applies these from the last to the first: the centre goes to the origin, the turn is
    // made, and the centre goes back.
    if (kind == u"rotate")
        return QTransform().translate(values[1], values[2]).rotate(values[0]).translate(-values[1], -values[2]);
    // Near a right angle the tangent runs away, so it is limited. An unknown kind gets no slope
    // either way and changes nothing.
    const double slope = std::clamp(std::tan(qDegreesToRadians(values[0])), -largest, largest);
    return QTransform().shear(kind == u"skewX" ? slope : 0, kind == u"skewY" ? slope : 0);
}

QTransform transform(const QString& text)
{
    static const QRegularExpression step(uR"((\w+)\s*\(([^)]*)\))"_s);
    QTransform result;
    for (const QRegularExpressionMatch& match : step.globalMatch(text))
        result = transformStep(match.capturedView(1), numbers(match.captured(2))) * result;
    return result;
}

QString reference(const QString& text)
{
    // "url(#a)", "url('#a')" and a bare "#a" all give "a"; other text gives an empty string.
    static const QRegularExpression id(uR"(^(?:url\(\s*['"]?)?#([^'"\s)]+))"_s);
    return id.match(text).captured(1);
}

QTransform viewBoxMatrix(const Xml& element, QSizeF size)
{
    const QList<double> box = numbers(element.attribute(u"viewBox"_s));
    // A side of zero must not get to the divisions below.
    if (box.size() != 4 || box[2] <= 0 || box[3] <= 0)
        return {};
    const QString fit = element.attribute(u"preserveAspectRatio"_s);
    double scaleX = size.width() / box[2];
    double scaleY = size.height() / box[3];
    if (fit != u"none"_s)
        scaleX = scaleY = fit.contains(u"slice"_s) ? std::max(scaleX, scaleY) : std::min(scaleX, scaleY);
    const auto share = [&fit](const QString& axis) { return fit.contains(axis + u"Min"_s) ? 0 : fit.contains(axis + u"Max"_s) ? 1 : 0.5; };
    const double x = (size.width() - box[2] * scaleX) * share(u"x"_s) - box[0] * scaleX;
    const double y = (size.height() - box[3] * scaleY) * share(u"Y"_s) - box[1] * scaleY;
    return { scaleX, 0, 0, scaleY, x, y };
}

// --- Style sheets

static Properties declarations(QStringView text)
{
    Properties properties;
    for (const QStringView entry : text.split(u';')) {
        // Only the first colon divides, so a value may have more of them; an entry without a name
        // is dropped.
        if (const qsizetype colon = entry.indexOf(u':'); colon > 0)
            properties.insert(entry.first(colon).trimmed().toString(), entry.sliced(colon + 1).trimmed().toString());
    }
    return properties;
}

QStringList StyleSheet::add(const QString& text)
{
    // Comments go first, as they may hold braces; one that isn't closed runs to the end.
    static const QRegularExpression comment(uR"(/\*.*?(\*/|$))"_s, QRegularExpression::DotMatchesEverythingOption);
    // One tag, class or id by itself. Anything else is handed back as unknown.
    static const QRegularExpression simple(uR"(^[.#]?[\w-]+$)"_s);
    QStringList unknown;
    for (const QString& rule : QString(text).remove(comment).split(u'}')) {
        const Properties properties = declarations(rule.section(u'{', 1));
        for (const QString& written : rule.section(u'{', 0, 0).split(u',')) {
            const QString selector = written.trimmed();
            if (simple.match(selector).hasMatch())
                _rules[selector].insert(properties);
            else if (!selector.isEmpty())
                unknown += selector;
        }
    }
    return unknown;
}

Properties StyleSheet::propertiesOf(const Xml& element) const
{
    Properties properties;
    // The order is the precedence, since each insert replaces what was there: attributes, then
    // rules for the tag, the classes and the id, and last the style attribute.
    for (const XmlAttribute& attribute : element.attributes())
        properties.insert(attribute.name, attribute.value.trimmed());
    if (!_rules.isEmpty()) {
        properties.insert(_rules.value(element.localName()));
        for (const QString& name : element.attribute(u"class"_s).split(u' ', Qt::SkipEmptyParts))
            properties.insert(_rules.value(u'.' + name));
        properties.insert(_rules.value(u'#' + element.attribute(u"id"_s)));
    }
    properties.insert(declarations(element.attribute(u"style"_s)));
    return properties;
}

} // namespace rillex::svg
