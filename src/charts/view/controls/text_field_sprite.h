#pragma once

#include "charts/model/vo/chart_metadata.h"
#include "charts/utils/charts_util.h"
#include "charts/view/controls/custom_sprite.h"
#include "charts/view/editing/selectable.h"

namespace rillex::charts {

// Ties a text to its datum. The text, the chart object and the host's editor share it.
struct TextMetadata : Object {
    inline static const QString category = u"text"_s;
    QString generalName; // "value", "name", "xAxis", "yAxis" or "placeholder"
    int chartIndex = 0;  // the row; for a placeholder its index
    int itemIndex = 0;   // within the row
    bool isAdditionalValue = false; // it is the second chart's
    bool highlightOption = true;
    QString currentValue; // as the chart knows it

    // For the host's editor
    QRectF rect; // on the stage; its width and height hold the far corner
    Weak<TextFieldSprite> textReference;
    QString fontSize, defultTxt, highlightState, highlightText;
    bool deleteOption = false;
    QStringList allowItems;
    QString graphicType;
};

enum class Relayout { No, Yes };

// Every text of a chart. It is aligned in its box and cut to it: one that was never sized shows nothing. With metadata it can be
// picked and retyped. Make it with ChartsUtil::createSpriteTextField().
class TextFieldSprite : public CustomSprite, public Selectable {
public:
    TextFieldSprite();

    // Content
    const QString& text() const { return _text; }
    void setText(const QString& text);
    void setPrompt(const QString& prompt); // shown while the text is empty and can be typed
    const QString& itemValue() const { return _itemValue; }
    void setItemValue(const QString& value); // what editing starts from: "1500" for "$1.5K"

    // The number that shows, without what stands around it. Setting it leaves text() as it is; it can be tweened as "value".
    double value() const;
    void setValue(double value);
    QString getCoreValue(const QString& text) const; // "1500" for "$1.5K"
    QString prefix, valueDenominationSuffix, percentageSuffix, suffix;
    bool allowNegativeValue = false;

    // Format. Bold and italic, once on, stay on.
    void setTextFormat(
        int size, quint32 color, const QString& family, FontStyle style, Relayout relayout = Relayout::Yes, int begin = -1, int end = -1);
    void updateTextFormat(Relayout relayout = Relayout::Yes, int begin = -1, int end = -1);
    TextFormat textFormats() const;
    void setTextFormats(const TextFormat& format);
    int fontSize() const { return _fontSize; }
    quint32 fontColor() const { return _fontColor; }
    const QString& fontFamily() const { return _fontFamily; }
    FontStyle fontStyle() const { return _styleFont; }
    void setFontSize(int size) { _fontSize = size; } // these three wait for the next updateTextFormat()
    void setFontColor(quint32 color) { _fontColor = color; }
    void setFontFamily(const QString& family) { _fontFamily = family; }
    void recolor(quint32 color) { setTextFormat(_fontSize, color, _fontFamily, _styleFont); }

    // Layout
    const QString& align() const { return _hAlign; }
    void setAlign(const QString& align);  // "left", "center", "right", "auto"
    void setVAlign(const QString& align); // "top", "middle", "bottom", "auto"
    void setWordWrap(bool wraps);
    void setMultiLine(bool multiLine);
    void setUpright(bool upright); // it reads upward in its box
    void setMaxSize(double width, double height) { _maxSize = { width, height }; } // of the text while it is typed
    void resize() override;
    int textWidth() const; // in its box
    int textHeight() const;
    int numLines() const;
    TextField* textField() const { return _field; } // null before initiator()
    TextField* contentTextField() const { return _field; }
    QPointF globelPosition() const; // of the field

    // While it is highlighted
    quint32 highlightTxtColor = 0;
    quint32 highlightBgColor = 0;
    bool showBgShape = false; // it stands on its item and needs a ground of its own

    // Editing: text_field_sprite_editing.cpp. Metadata is dropped before initiator(), or the text has listened already.
    void metadata(
        const QString& generalName = {}, int chartIndex = 0, int itemIndex = 0, bool isAdditionalValue = false, bool highlightOption = true);
    TextMetadata* getMetadata() const { return _metadata; }
    bool focusEnabled() const { return _metadata; }
    void setAppBaseName(bool enabled, const ChartMetadata& chart); // names it for the host's first-use hints
    bool edit() const { return _edit; }
    void setEdit(bool edit);
    bool selected() const { return _selected; }
    void setSelected(bool selected);
    QString typedText() const; // of a value the number that it says, and the one before when it says none
    bool valuesUpdate() const; // something else was typed
    void finishUpdate();
    void setSelection(); // gives it the keyboard
    bool mayBeTyped() const; // it shows a datum
    void setShowsAtRest(bool shows); // else only while it is typed
    void beginEditing();
    int getFontSize();   // shrinks the text until it fits

    std::optional<QRectF> watchedIn(const DisplayObject& space) override;
    std::optional<QRectF> selectedIn(const DisplayObject& space) override;
    void deselect(const Selectable* successor) override;

    void removeAllItems() override;
    const PropertyTable& properties() const override;

protected:
    void createChildren() override;

private:
    double valueIn(const QString& text) const;
    double readValue(QString text) const;
    const QString& shownText() const;
    void updateTextDisplay();
    void applyFormat(int begin = -1, int end = -1);
    void showInField(const QString& text);
    void alignField();

    void rolledOver();
    void rolledOut();
    void typed();
    void focusLost();
    void endEditing();
    void commit();
    bool isValue() const;
    void openSelectorCallout();
    void closeSelectorCallout();
    QRectF cornersOnStage() const;

    Ref<TextField> _field;
    TextFormat _format;
    bool _isFormatMixed = false; // parts of the text have one of their own
    Ref<TextMetadata> _metadata = make<TextMetadata>();
    QString _text, _prompt, _itemValue;
    QString _fontFamily = ChartConstants::fontFamily1;
    QString _hAlign = ChartConstants::positionLeft;
    QString _vAlign;
    int _fontSize;
    quint32 _fontColor = 0;
    FontStyle _styleFont;
    int _decimals = 0;
    QSizeF _maxSize { 0, 0 };
    bool _wordWrap = false;
    bool _multiLine = false;
    bool _isUpright = false;
    bool _edit = false;
    bool _selected = false;
    bool _showsAtRest = true;
};

} // namespace rillex::charts
