#pragma once

#include "runtime/display/sprite.h"
#include "runtime/xml/xml.h"

namespace rillex {

struct SvgPart;

// Vector artwork that any editor can write: the part of SVG that plain pictures need. Groups with an "id" become children
// of that name, so that a picture's parts can be found and moved; what lies between them is one drawing.
//
// It reads the shapes, g, use and symbol, clipPath and both gradients; fills, lines with dashes, opacity and transforms,
// as attributes, in "style" or by simple selectors. Texts, pictures, masks, filters, patterns and markers are left out,
// with one line in the log.
class SvgPicture {
public:
    explicit SvgPicture(const Xml& svg, const QString& name = {}); // the name is for the log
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
