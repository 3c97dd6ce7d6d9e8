#pragma once

#include "runtime/display/sprite.h"
#include "runtime/display/text_field.h"
#include "runtime/xml/xml.h"
#include "ui/controls/highlightable.h"

namespace rillex::ui {

// A line, or several, for typing. Its colours come from VXButtonStyle, by the name of its style: one look while it is left
// alone, one under the pointer, one while somebody types. A prompt shows as long as it is empty.
//
// The events of the text line pass through the field.
class VXTextField : public Sprite, public Highlightable {
public:
    struct Setup {
        std::optional<TextFormat> format {}; // else that of the style, 14 pixels high
        bool multiLine = false;
        bool wordWrap = true;
        bool edit = true;
    };
    VXTextField();
    explicit VXTextField(const Setup& setup);

    const Ref<TextField> txtPrompt; // children
    const Ref<TextField> txtLabel;

    // Text
    QString text() const; // "" also while it equals the prompt
    void setText(const QString& text);
    const QString& prompt() const { return _prompt; }
    void setPrompt(const QString& prompt);
    int maxChar() const { return txtLabel->maxLength(); }
    void setMaxChar(int count) { txtLabel->setMaxLength(count); }
    const QString& restrict() const { return txtLabel->allowedCharacters(); } // see TextField::allowedCharacters()
    void setRestrict(const QString& characters) { txtLabel->setAllowedCharacters(characters); }
    bool dispAsPassword() const { return txtLabel->isPassword(); }
    void setDispAsPassword(bool password) { txtLabel->setPassword(password); }
    bool isEditable() const { return _editable; }
    void setEditable(bool editable); // moves the keyboard focus into the field, or takes it away

    // Looks
    const QString& textFieldStyleName() const { return _styleName; }
    void setTextFieldStyleName(const QString& name); // the format stays as it is
    const TextFormat& defaultTextFormat() const { return _format; }
    void setDefaultTextFormat(const TextFormat& format); // what it does not set stays
    QString fontFamily() const { return _format.family.value_or(QString()); }
    int fontSize() const { return toInteger(_format.size.value_or(0)); }
    quint32 color() const { return _format.color.value_or(0); } // the style decides what shows
    bool isBold() const { return _format.bold.value_or(false); }
    void setFontFamily(const QString& family) { setDefaultTextFormat({ .family = family }); }
    void setFontSize(int size) { setDefaultTextFormat({ .size = size }); }
    void setColor(quint32 color) { setDefaultTextFormat({ .color = color }); }
    void setBold(bool bold) { setDefaultTextFormat({ .bold = bold }); }
    void setFontStyle(const QString& style); // "regular", "bold" or "italic"
    void setTextAlign(const QString& align) { setDefaultTextFormat({ .align = textAlign(align) }); }
    void setStyle(const QString& name, const Value& value) { setProperty(name, value); }
    void clear(); // empties both lines and takes them away, until a style name is set

    // Size and place, on whole pixels
    double width() const override { return _width; }
    double height() const override { return _height; }
    void setWidth(double width) override;
    void setHeight(double height) override;
    void move(double x, double y) override { Sprite::move(std::trunc(x), std::trunc(y)); }
    bool wordWrap() const { return _wordWrap; }
    void setWordWrap(bool wraps);
    bool multiLine() const { return txtLabel->isMultiline(); }
    void setMultiLine(bool several);
    bool textHeightChange = false; // as high as its text
    double textHeight() const { return txtLabel->textHeight(); }
    int textWidth() const { return toInteger(txtLabel->textWidth()); }
    void updateTextWidth(); // as wide and as high as its text
    void resize();

    // Keyboard
    bool inFocus() const { return txtLabel->hasFocus(); }
    void setFocus();
    void setSelection(); // and the caret goes to the end
    void selectRange(qsizetype begin, qsizetype end) { txtLabel->select(begin, end); }
    bool takesFocusOnPress() const override { return _editable; } // and hands it on

    QString softKeyboardType; // for their owners
    Xml data;

    const PropertyTable& properties() const override;

    inline static const QString PromptVisible = u"promptVisible"_s; // the user has emptied the field

protected:
    virtual void drawBG(); // in the present state

private:
    void textChanged();
    void hover(bool over);
    void showPrompt();
    Ref<Record> entry() const;

    QString _styleName = u"lightTextField"_s;
    QString _prompt = u"Enter Text"_s;
    TextFormat _format;
    double _width = 0;
    double _height = 0;
    bool _wordWrap = true;
    bool _editable = true;
    bool _hovered = false;
};

} // namespace rillex::ui
