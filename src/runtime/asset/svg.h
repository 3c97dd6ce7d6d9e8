#pragma once

#include "runtime/display/sprite.h"
#include "runtime/xml/xml.h"

namespace rillex {

struct SvgPart;

// Vector artwork that any editor can write: the part of SVG that plain pictures need. Groups with an "id" become children
// of that name, so that a picture's parts can be found and moved; what lies between them is one drawing.
//
// It reads path, rect, circle, ellipse, line, polyline, polygon, g, and in defs linearGradient and radialGradient; the
// attributes transform, opacity, fill, fill-opacity, stroke, stroke-width, stroke-opacity, stroke-linecap,
// stroke-linejoin, also inside style; colours as #rgb, #rrggbb, rgb() and the usual names. A fill rule is always even-odd.
class SvgPicture {
public:
    explicit SvgPicture(const Xml& svg);
    ~SvgPicture();

    QSizeF size() const { return _size; }
    int objectCount() const { return _objectCount; } // in an instance
    // A fresh object that shares the picture's geometry. It is as large as the picture, whatever is drawn in it.
    Ref<Sprite> instance() const;

private:
    QSizeF _size;
    int _objectCount = 1;
    std::shared_ptr<const SvgPart> _root;
};

} // namespace rillex
