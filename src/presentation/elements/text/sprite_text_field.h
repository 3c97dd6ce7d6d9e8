#pragma once

#include "presentation/slide/element_view.h"
#include "runtime/component/release.h"
#include "runtime/display/sprite.h"
#include "runtime/display/text_field.h"

#include <QMargins>

namespace rillex::presentation {

class GraphicPlaceHolder;
class Slide;
class TextBorder;
struct LayoutVO;

// The title or the subtitle of a slide. It shows its node's text, with what stands between "!!" highlighted, is as high as that
// text, and shrinks a text that the layout has no room for. With an editor people type into it.
//
// Its host gives it a type, a prompt and a size, adds it, and sets its data; each drawing ends with Event::Complete on the host.
class SpriteTextField : public Sprite, public AnimatedView, public MoodView, public Releasable {
public:
    static constexpr int largestFontSize = 2000;

    explicit SpriteTextField(bool multiline = true);
    ~SpriteTextField() override;

    static Ref<TextField> createTextFeild(double width, double height);

    // --- Content; sprite_text_field.cpp
    const QString& type() const { return _type; } // the node's name
    void setType(const QString& type) { _type = type; }
    const QString& prompt() const { return _prompt; }
    void setPrompt(const QString& prompt) { _prompt = prompt; }
    const Xml& data() const { return _data; }
    void setData(const Xml& node);
    const QString& text() const { return _text; } // as it is stored: with its markers, in its own case
    void setText(const QString& text);
    TextField* textField() const { return _field; }
    int maxChar() const { return _field->maxLength(); }
    bool multiline() const { return _field->isMultiline(); }
    bool uniCode = false; // the text keeps the field's own font, whatever its node names

    void setX(double x) override;
    void setY(double y) override;
    bool isTop() const; // the upper of two texts that both show

    // Each of these ends with "textAnimationComplete". Nobody waits for the border.
    static constexpr double borderLeadSeconds = 0.5;
    static constexpr double fadeSeconds = 0.6;
    void playAnimation(bool /*autoPlay*/ = false) override { fadeIn(0); }
    void playBorderAnimation(bool animate = true);
    void stopAnimation() override;
    void playTextBGAnimation(double delay, bool animate = true); // has the slide fade in the band, if there is one
    void hideText(bool hide);
    void applyMood(DocMoods& mood) override;
    void removeAllItems() override;

    // --- Format and highlights; sprite_text_field_format.cpp
    const TextFormat& defaultTextFormat() const { return _field->defaultFormat(); }
    void setDefaultTextFormat(const TextFormat& format);
    void applyTextFormat(const TextFormat& format); // and lays out
    bool allowHighLight = true;
    quint32 hightLightColor() const;

    // Where a border finds the text; all 0 where there is none
    const QRectF& normalTxtPosition() const { return _rectTxtBound; } // the first line
    const QRectF& highlightTxtPosition() const { return _rectHighlightTxtBound; } // the first highlight
    int getTextXForCharAt(int index = 0) const;
    int getTextWidthForSubString(int start, int count) const;

    // --- Size; sprite_text_field_size.cpp
    double width() const override { return _width; }
    double height() const override { return _height; }
    void setWidth(double width) override;
    void setHeight(double height) override; // a height that the layout fixes wins
    int maxWidth = 0; // never below the width that was last set
    bool autoWidth = false;
    bool autoHeight = false;
    bool reduceTextSizeToFitInHeight = true;
    double getMaxHeight(const QString& nodeName) const;
    void resizeTextFieldOnTextSet();
    void resizeTextFieldOnTextEditHandler();
    bool userResizable() const { return _handle != nullptr; }
    void setUserResizable(bool resizable);

    // --- What lies inside; sprite_text_field_layout.cpp
    int paddingLeft() const { return _padding.left(); }
    int paddingRight() const { return _padding.right(); }
    int paddingTop() const { return _padding.top(); }
    int paddingBottom() const { return _padding.bottom(); }
    void resize();
    TextBorder* textBorder() const;
    GraphicPlaceHolder* graphicPlaceHolder() const;

    // The band that the slide draws behind its texts
    const QStringList& arrTextBgColor() const { return _arrTextBgColor; }
    const QStringList& arrTextBgAlpha() const { return _arrTextBgAlpha; }
    const QStringList& arrTextBgRatio() const { return _arrTextBgRatio; }
    const QString& textBgGradientType() const { return _textBgGradientType; }
    int textBgGradientRotation() const { return _textBgGradientRotation; }

    // --- Editing; sprite_text_field_editing.cpp
    bool isFocused() const { return _isFocused; }
    bool isEditable() const { return _editable; }
    void setEditable(bool editable); // shows the handle
    void setFocus();
    void forceFocusIn(); // only shows the text as it is edited
    void updateText(); // hands what was typed to the editor, and draws anew
    void markSelectedTextAsHighlight();

private:
    inline static const QString marker = u"!!"_s;

    Slide* slide() const;
    LayoutVO* layoutItem(const QString& nodeName) const;
    bool isTitle() const;
    SpriteTextField* otherText() const; // the subtitle of a title, and the other way round
    void announce(const QString& property, double value);
    void fadeIn(double delay);
    void tellTextShown();

    static double scaleRatio();
    std::optional<quint32> groundOfPicture() const; // for which the ink is chosen, where a picture lies behind the text
    void readText(); // with its format, from the node
    double ownFontSize() const;
    TextFormat getUpdatedTextFormatFromData() const;
    QString colorText(const QString& attribute) const; // its own, or one that can be read on the slide
    QString highlightColorText() const;
    QString inShownForm(const QString& text) const;
    void showText();
    void applyHighLightDisplay();
    void measureAnchors();

    int measuredTextHeight() const;
    double heightLimit();
    double heightGivenBy(const LayoutVO& item) const;
    void showAtSize(double size);
    double shownSize() const { return defaultTextFormat().size.value_or(0); }
    double largestSize() const;
    void refitSubtitle(); // which goes by the title's size
    void fitTextInSideAvailableHeightOnEdit();
    void fitFieldWidth();
    void updateWidthOnTextSet();
    void beginResize();
    void resizeTo(PointerEvent& event);
    int leastReadableHeight();
    int heightAt(double size); // or at the shown one, if that is smaller
    void endResize();
    void tellEditorOfHeight();
    void stopFollowingPointer();
    int drawResize(QPointF stagePoint) const;

    void applyPadding();
    QMargins plainPadding() const;
    void alignTextFieldVertically();
    void applyTextStyle();
    void drawTextBorders();
    void removeTextBorders();
    void drawGraphicPlaceHolder();
    bool isIconStacked() const;
    void alignGraphicPlaceHolder();

    void listenForEdits();
    void focusIn();
    void focusOut();
    void pressed(PointerEvent& event);
    void clicked();
    void keepFocusOnHandle(FocusEvent& event);
    void textInputHandler();
    void textChangeHandler();
    void keyReleased(KeyEvent& event);
    void tellSelection();
    QString editedText() const;
    void commit(QString text);

    QString _type;
    QString _prompt;
    Xml _data;
    QString _text;
    Ref<TextField> _field;

    QRectF _rectTxtBound;
    QRectF _rectHighlightTxtBound;

    int _width = 0;
    int _height = 0;
    Ref<Sprite> _handle;
    Weak<Stage> _dragStage; // while the handle is dragged
    QString _maxHeightBeforeDrag;

    QMargins _padding { 0, 10, 0, 10 };
    Ref<TextBorder> _textBorder;
    Ref<GraphicPlaceHolder> _placeHolder;
    QStringList _arrTextBgColor;
    QStringList _arrTextBgAlpha;
    QStringList _arrTextBgRatio;
    QString _textBgGradientType = u"linear"_s;
    int _textBgGradientRotation = 0;

    std::optional<QString> _displayText; // what was typed and is not committed yet
    std::optional<qsizetype> _pressedPlace; // in the stored text, until the release
    std::optional<qsizetype> _inputBegin; // where the text that is about to be typed goes
    bool _textChangeCalled = false;
    bool _isFocused = false;
    bool _editable = false;
};

} // namespace rillex::presentation
