#pragma once

#include "runtime/object/object.h"

namespace rillex::presentation {

// Where a layout puts one kind of element. All slides of that layout share the record, and may change it.
struct LayoutVO : Object {
    QString name; // of the element's node, or "placeholder"
    QString width; // "80%" of the slide
    QString height; // for texts also "auto"
    bool visible = false;
    QString vAlign; // "top", "middle", "bottom"
    QString hAlign; // "left", "center", "right"
    QString paddingLeft; // pixels from the slide's edges
    QString paddingRight;
    QString paddingTop;
    QString paddingBottom;
    QString identifier;

    // The records of the built-in empty layouts have no more than the above: who needs the rest finds no record.
    bool isPartial = false;

    // Texts
    QString textBgContrast;
    QString textBackground = u"yes"_s;
    QString textValign = u"top"_s;
    QString textAlign = u"center"_s;
    QString fontSize = u"-1"_s; // for these three, "-1" and "" are none
    QString maxNoOfLines = u"-1"_s;
    QString maxHeight = u"-1"_s; // pixels, or a percentage of the slide
    bool textBackgroundWrapsText = false;

    // The placeholder
    QString maxSize;
    QString type;
    QString defaultIcon;
    QString shape;
    QString shapeStyle;
    QString assetPath;

    bool isText() const { return name == u"titletext"_s || name == u"subtitletext"_s; }
};

} // namespace rillex::presentation
