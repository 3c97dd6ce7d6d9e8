#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "runtime/display/text_field.h"
#include "runtime/xml/xml.h"

namespace rillex::presentation {

class Slide;

// One text of a header or a footer: a fixed one, today's date or the slide's number, in the font of the theme's subtitles.
class MasterTextPlaceholder : public custom::CustomSprite {
public:
    inline static const QString TEXT_TYPE_GENERAL = u"text"_s;
    inline static const QString TEXT_TYPE_DATE = u"date"_s;
    inline static const QString TEXT_TYPE_SLIDE_NUMBER = u"slidenumber"_s;

    static Ref<TextField> createTextFeild(double width, double height);
    static Slide* showingSlide(const DisplayObject& inBand); // the one whose master it belongs to, or else its own

    QString type = u"general"_s;
    QString hAlign = u"center"_s;
    // For its field, which is made with its data or when it is first shown
    int paddingLeft = 0;
    int paddingTop = 0;
    int maxChar = 155;
    bool multiline = false;

    const Xml& data() const { return _data; }
    bool isEmpty() const { return shownText().isEmpty(); }
    void setData(const Xml& text);
    void applyTextStyles(quint32 color);
    void shrinkTo(double part); // of its usual size, until its styles are applied again
    void cutTo(double width); // and so is this
    void applyLayout();

protected:
    void createChildren() override;

private:
    QString shownText() const;
    double usualSize() const;
    void takeSizeOfText();

    Xml _data;
    Ref<TextField> _textField;
};

} // namespace rillex::presentation
