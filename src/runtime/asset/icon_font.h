#pragma once

#include <QByteArray>
#include <QHash>
#include <QPainterPath>

namespace rillex {

// The outlines of an icon font in its SVG form, by their names. Only those that are asked for are read.
class IconFont {
public:
    explicit IconFont(const QByteArray& svg);

    bool has(const QString& glyph) const { return _places.contains(glyph); }
    QPainterPath outline(const QString& glyph, double size) const; // in a square of that size

private:
    QByteArray _svg;
    double _unitsPerEm = 512;
    double _ascent = 448;
    QHash<QString, qsizetype> _places; // of the names in the text
};

} // namespace rillex
