/*
 * Reads numbers, rectangles, text formats and paths out of a page's XML. isUsable is the common
 * gate for numbers, ratios and the parts of a rectangle, and whatever fails it is replaced by a
 * fallback or refused.
 */
#include "infographics/model/node_values.h"

#include "infographics/model/zavadov_property_constants.h"

namespace rillex::infographics {

using namespace ZavadovPropertyConstants;

static bool isUsable(double number)
{
    // NaN fails this comparison too, as do both infinities, so no separate test is needed.
    return std::abs(number) < 1e9; // so that products stay finite too
}

double numberOf(const Xml& node, const QString& attribute, double missing)
{
    const double number = node.number(attribute, missing);
    return isUsable(number) ? number : missing;
}

QSizeF sizeOf(const Xml& control)
{
    return { numberOf(control, PROP_W), numberOf(control, PROP_H) };
}

QSizeF actualSizeOf(const Xml& control)
{
    return { numberOf(control, PROP_ACTUAL_W), numberOf(control, PROP_ACTUAL_H) };
}

double ratio(double value, double whole)
{
    // A quotient past the limit gives 1 as well: 50 of 200 is 0.25, but 5 of 1e-9 would be 5e9 and
    // becomes 1.
    return whole != 0 && isUsable(value / whole) ? value / whole : 1;
}

static std::optional<std::array<double, 4>> fourNumbersIn(const QString& text)
{
    const QStringList parts = text.split(u',');
    std::array<double, 4> numbers {};
    // Text with three or five parts is refused as a whole, as is one with a single unusable part.
    if (parts.size() != 4)
        return {};
    std::transform(parts.cbegin(), parts.cend(), numbers.begin(), [](const QString& part) { return toNumber(part); });
    return std::all_of(numbers.cbegin(), numbers.cend(), isUsable) ? std::optional(numbers) : std::nullopt;
}

std::optional<QRectF> rectangleIn(const QString& text)
{
    const auto numbers = fourNumbersIn(text);
    return numbers ? std::optional(std::make_from_tuple<QRectF>(*numbers)) : std::nullopt;
}

Xml formatOf(const Xml& text)
{
    return text.child(u"flashrichtext"_s).child(u"textformat"_s);
}

bool isThemeText(const QString& name)
{
    return name == u"title" || name == u"subTitle" || name == u"body";
}

XmlList pathsOf(const Xml& artwork)
{
    XmlList paths;
    for (const Xml& group : artwork.elements(u"Group"_s))
        paths += group.descendants(u"Path"_s);
    return paths;
}

XmlList pathsNumbered(const Xml& artwork, int number)
{
    XmlList paths = pathsOf(artwork);
    // The whole name is compared, so number 1 doesn't match "path10".
    paths.removeIf([name = u"path%1"_s.arg(number)](const Xml& path) { return path.attribute(PROP_NAME) != name; });
    return paths;
}

Xml solidFillOf(const Xml& path)
{
    return path.child(u"fill"_s).child(u"SolidColor"_s);
}

} // namespace rillex::infographics
