#pragma once

#include "runtime/display/interactive_object.h"
#include "runtime/paint/drawing.h"
#include "runtime/text/formatted_text.h"

namespace rillex {

class TextEditor;

enum class AutoSize { None, Left, Center, Right }; // which edge stays when the field takes its text's size

// Text, for reading or for typing. The text keeps 2 pixels of margin on every side of the field.
class TextField : public InteractiveObject {
public:
    static constexpr double margin = 2;
    inline static const QString PasteCut = u"pasteCut"_s; // bubbles, with the number of characters for which there was no room

    TextField();
    explicit TextField(const QString& text);
    ~TextField() override;

    // Text and format
    const QString& text() const { return _content.text; }
    void setText(const QString& text); // in the default format
    void setHtml(const QString& html);
    // Without its markers; what every second piece between them says takes the highlight too. It is laid out once.
    void setMarkedText(const QString& text, const QString& marker, const TextFormat& highlight);
    void replaceText(qsizetype begin, qsizetype end, const QString& text);
    const TextFormat& defaultFormat() const { return _defaultFormat; }
    void setDefaultFormat(const TextFormat& format); // for text that is set from now on
    void setFormat(const TextFormat& format, qsizetype begin = -1, qsizetype end = -1); // without an end, up to the last character
    TextFormat format(qsizetype begin = -1, qsizetype end = -1) const; // only what all characters there have in common

    // The field is a box that never stretches; scaling it scales the text.
    double width() const override { return _boxWidth; }
    double height() const override { return _boxHeight; }
    void setWidth(double width) override;
    void setHeight(double height) override;
    AutoSize autoSize() const { return _autoSize; }
    void setAutoSize(AutoSize autoSize);
    bool wraps() const { return _wraps; }
    void setWraps(bool wraps);
    bool isMultiline() const { return _multiline; } // whether typing can make new lines
    void setMultiline(bool multiline);

    // Background and border
    void setBackground(const std::optional<quint32>& color);
    void setBorder(const std::optional<quint32>& color);

    // Typing. The limits count for what people type, not for what the program sets.
    bool isEditable() const { return _editable; }
    void setEditable(bool editable); // also selectable
    bool isSelectable() const { return _selectable; }
    void setSelectable(bool selectable);
    int maxLength() const { return _maxLength; } // 0: any
    void setMaxLength(int length) { _maxLength = length; }
    const QString& uncountedCharacters() const { return _uncounted; } // that may come on top of the length
    void setUncountedCharacters(const QString& characters) { _uncounted = characters; }
    // Characters that may be typed, "a-z0-9", or may not, "^ ,"; empty allows all.
    const QString& allowedCharacters() const { return _allowed; }
    void setAllowedCharacters(const QString& characters) { _allowed = characters; }
    bool isPassword() const { return _password; }
    void setPassword(bool password);
    const QString& prompt() const { return _prompt; } // shown while the text is empty
    void setPrompt(const QString& prompt, const std::optional<quint32>& color = {});

    // Selection
    qsizetype selectionBegin() const;
    qsizetype selectionEnd() const;
    qsizetype caret() const;
    void select(qsizetype begin, qsizetype end); // the caret goes to "end"

    // Measures, without the margin, of what the field shows
    double textWidth() const;
    double textHeight() const;
    int lineCount() const;
    bool breaksWord() const; // it wraps, and is too narrow for one of its words
    int lineOf(qsizetype index) const; // of that character; -1 where there is none
    LineMetrics lineMetrics(int line) const;
    QRectF characterBox(qsizetype index) const; // in own coordinates, empty where there is none
    qsizetype characterAt(QPointF point) const; // -1 where there is none
    // What the field shows now: the prompt, or dots, or the text.
    QString shownText() const;
    quint32 shownColor() const;

    // Scrolling inside the field
    double scrollX() const { return _scrollX; }
    double scrollY() const { return _scrollY; }
    double maxScrollX() const;
    double maxScrollY() const;
    void scrollTo(double x, double y); // tells Event::Scroll

    bool takesFocusOnPress() const override { return _selectable || _editable; }
    void handlePointer(PointerEvent& event) override;
    void handleKey(KeyEvent& event) override;
    void keyboardArrived(FocusCause cause) override;
    void keyboardLeaving() override;
    TextEditor& editor(); // what the host's input method talks to

    bool coversItself(QPointF point) const override;
    const PropertyTable& properties() const override;

    // Event::Change comes after the user, not the program, changed the text.

protected:
    QRectF ownBounds() const override;
    QRectF ownPaintedArea() const override;
    void paintItself(PaintList& list, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip) const override;
    QPainterPath ownOutline() const override; // as a mask it lets its letters through

private:
    friend class TextEditor;

    bool showsPrompt() const;
    FormattedText shownContent() const;
    const TextLayout& layout() const;
    QPointF textOrigin() const { return { margin - _scrollX, margin - _scrollY }; }
    void setContent(const FormattedText& content);
    void contentChanged();
    void fitToText();
    const Drawing& frame() const;
    double letterReach() const;
    QRectF lettersArea() const;

    TextFormat _defaultFormat = TextFormat::standard();
    FormattedText _content;
    double _boxWidth = 100;
    double _boxHeight = 100;
    double _scrollX = 0;
    double _scrollY = 0;
    AutoSize _autoSize = AutoSize::None;
    bool _wraps = false;
    bool _multiline = false;
    bool _editable = false;
    bool _selectable = true;
    bool _password = false;
    int _maxLength = 0;
    QString _uncounted;
    QString _allowed;
    QString _prompt;
    std::optional<quint32> _promptColor;
    std::optional<quint32> _background;
    std::optional<quint32> _border;
    mutable std::shared_ptr<const TextLayout> _layout;
    mutable std::unique_ptr<Drawing> _frame;
    std::unique_ptr<TextEditor> _editor; // once somebody selects or types
};

} // namespace rillex
