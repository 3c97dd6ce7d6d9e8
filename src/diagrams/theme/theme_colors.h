#pragma once

#include "runtime/paint/filter.h"
#include "runtime/xml/xml.h"

namespace rillex::diagrams {

// A list of a component theme: "0x1b9aaa|0x147380,0xef476f". Its entries may have variants, for "path1" to "path3" of a shape.
struct ThemeList {
    QString element;
    QString attribute;

    QString in(const Xml& theme) const { return theme.child(element).attribute(attribute); }
    // Both count from 1. An entry that is not there is the first; a variant that is not there is the last.
    QString entry(const Xml& theme, int number, int variant = 1) const;
    quint32 color(const Xml& theme, int number) const { return toColor(entry(theme, number)); }
};

namespace ThemeLists {
inline const ThemeList items { u"items"_s, u"color"_s };
inline const ThemeList numbers { u"number"_s, u"color"_s }; // the same, as far as they can be read on the slide's ground; may be missing
inline const ThemeList itemHighlights { u"items"_s, u"highlightColor"_s };
inline const ThemeList onHolder { u"onHolderText"_s, u"innerColor"_s };
inline const ThemeList onHolderHighlights { u"onHolderText"_s, u"innerHighlightColor"_s };
inline const ThemeList onHolderStresses { u"onHolderText"_s, u"innerTextHColor"_s }; // they can be read on the holder's own colour
inline const ThemeList textHighlights { u"onHolderText"_s, u"outerHighlightColor"_s };
inline const ThemeList captions { u"highlight"_s, u"textColor"_s };
inline const ThemeList body { u"body"_s, u"color"_s };
inline const ThemeList background { u"backGround"_s, u"solidColor"_s };
} // namespace ThemeLists

int colorNumberOf(const QString& reference); // 3 of "color3"; 0 of anything else
quint32 firstColorOf(const QString& list);

// The host's effects for a kind of element. The general one sets off white things only.
QList<Filter> themeFilters(const QString& elementKind, bool isWhite);

} // namespace rillex::diagrams
