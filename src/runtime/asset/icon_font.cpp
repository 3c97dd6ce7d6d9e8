/*
 * Searches the SVG as plain text instead of parsing it. The constructor notes where each glyph's
 * name stands, and outline() reads the path from there.
 */
#include "runtime/asset/icon_font.h"

#include "runtime/paint/path_data.h"

namespace rillex {

static QByteArray attribute(const QByteArray& text, const QByteArray& name, qsizetype from)
{
    const qsizetype start = text.indexOf(name + "=\"", from);
    if (start < 0)
        return {};
    const qsizetype value = start + name.size() + 2;
    return text.mid(value, text.indexOf('"', value) - value);
}

IconFont::IconFont(const QByteArray& svg) : _svg(svg)
{
    // A missing or unreadable attribute gives 0, which leaves the default in place.
    if (const double units = attribute(svg, "units-per-em", 0).toDouble(); units > 0)
        _unitsPerEm = units;
    if (const double ascent = attribute(svg, "ascent", 0).toDouble(); ascent > 0)
        _ascent = ascent;
    static const QByteArray marker = "glyph-name=\"";
    for (qsizetype place = svg.indexOf(marker); place >= 0; place = svg.indexOf(marker, place + 1))
        _places.insert(QString::fromUtf8(attribute(svg, "glyph-name", place)), place);
}

QPainterPath IconFont::outline(const QString& glyph, double size) const
{
    const auto place = _places.constFind(glyph);
    if (place == _places.cend())
        return {};
    const double scale = size / _unitsPerEm;
    // Fonts count upwards, painting downwards. At size 64 with the defaults the scale is 0.125: y
    // = 448 lands at 0, y = -64 at 64. The space in " d" keeps names that merely end in d from
    // matching.
    return QTransform(scale, 0, 0, -scale, 0, _ascent * scale).map(parsePathData(QString::fromUtf8(attribute(_svg, " d", *place))));
}

} // namespace rillex
