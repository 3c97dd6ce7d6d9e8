/*
 * Reads a font's names and style flags from an XML element.
 */
#include "ui/model/vo/font_vo.h"

namespace rillex::ui {

FontVO::FontVO(const Xml& font) : name(font.attribute(u"name"_s)), displayName(font.attribute(u"displayName"_s))
{
    const QString style = font.attribute(u"fontStyle"_s).toLower();
    // The flags overlap: "BoldItalic" sets all three, "Bold Italic" just the first two.
    isBold = style.contains(u"bold"_s);
    isItalic = style.contains(u"italic"_s);
    isBoldItalic = style.contains(u"bolditalic"_s);
}

} // namespace rillex::ui
