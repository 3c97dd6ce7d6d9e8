#pragma once

#include "runtime/display/clip.h"
#include "runtime/xml/xml.h"

namespace rillex::diagrams {

// A number animation of the catalogue: which clip shows a character, where it rests, and how it takes a text's font and colours.
//
// In a digit's clip "Roll", "Roll_number7" holds the text of the 7 and "Roll_numberShape" a ground. With the type "Simple" each
// digit has a clip of its own in there, "Roll_numberMC7".
class NumberDesign {
public:
    explicit NumberDesign(const QString& numberName);

    static bool isDigit(QChar sign) { return sign >= u'0' && sign <= u'9'; }

    QString numberType() const { return _entry.attribute(u"numberType"_s); }
    bool isSimple() const { return numberType() == u"Simple"; }
    int frameCount() const; // of one round of a rolling digit
    QSizeF sizeOf(QChar sign) const;
    double emptySideOf(const Sprite& clip, QChar sign) const; // units are letters of all widths, in the middle of equal clips
    int stopFrameOf(QChar sign) const;

    Ref<Clip> createClip(QChar sign, int index) const; // null where the library lacks it
    Clip* playedPartOf(Clip& clip, QChar sign) const;
    DisplayObject* tintedPartOf(Clip& clip, QChar sign) const; // of a digit on a ground only the ground, or the two would be one colour
    void style(const Sprite& clip, QChar sign, const Xml& textFormat, const Xml& theme) const;

private:
    Xml propertiesOf(QChar sign) const;
    QString classOf(QChar sign) const;
    void styleDigit(const Sprite& clip, QChar sign, const Xml& textFormat, const Xml& theme, int depth) const;
    void styleText(Sprite& container, QChar sign, const Xml& textFormat, const Xml& theme) const;

    Xml _entry;
};

} // namespace rillex::diagrams
