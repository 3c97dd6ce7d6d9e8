#pragma once

#include "diagrams/data/item_order.h"
#include "diagrams/elements/text_element.h"
#include "runtime/display/text_field.h"

namespace rillex::diagrams {

class CountUp;
class FontLoader;

// One text of a diagram. What stands between "!!" shows in the highlight colour. It tells EVENT_CHANGE_TEXT_POSITION
// whenever it has laid its text out anew.
class TextHolder : public TextElement {
public:
    TextHolder();
    ~TextHolder() override;

    bool boolAltrnative = false; // the item order holds one for odd and one for even nodes
    bool showsPrompt = true; // while it is empty, and not played
    QString diagramCategory;
    QString fontHighlightColor;
    Xml xmlTextFilters;
    std::optional<SolidPaint> ground; // behind the letters

    void setData(const Xml& item) override;
    void reDrawText() override;
    TextField* textField() const { return _field; } // null while the item has no rich text

    // Shrinking to the box, which the diagram does for all texts of a kind together
    bool isFittedByDiagram() const; // else by itself, or it is just being typed
    double fittingSize(); // the largest that the box has room for, up to its own
    bool isShrunkToFit();
    bool isHardToRead(); // at the size that fits
    void useSize(double size); // until it is redrawn

    void setText();
    void setTextStyle(const QString& hAlign = {});
    void updateTextPosition(const QString& vAlign);
    void align(const QString& hAlign, const QString& vAlign); // as a layout wants it; a text that shrinks to fit still does
    double getTextWidth() const override;
    double getTextHeight() const override;

    // Editing. An edit that has changed the text tells EVENT_UPDATE_DIAGRAM_TEXT and leaves the item alone.
    QString strEditText; // as it is stored: with its markers, and in the case in which it was typed
    bool isTextEdit = false;
    void updateEditability(); // after "editable" has changed
    void setFocus(); // by the keyboard: begins an edit while the selected element is a text
    void keyboardArrived(FocusCause cause) override;
    inline static std::function<const Control*()> selectedElement;

    void startTimer(double delay) override;
    void stopTimer() override;
    void finishTimer() override;

protected:
    QList<DisplayObject*> tintTargets() override;

private:
    inline static const QString marker = u"!!"_s;
    enum class Distortion { Keep, Renew };

    Xml textFormat() const;
    bool isNumber() const;
    QString prompt() const; // that stands in place of an empty text, and is never stored
    bool isInsideHolder() const;
    bool isAlignedByFlow() const;
    bool growsWithText() const;
    DiagramUtils::TextAlignments flowAlignments() const;
    void createField();
    void drawWithFont(Distortion distortion);
    void draw(Distortion distortion);
    void showText(const QString& text);
    QString chooseHAlign(const QString& asked) const;
    void showHighlightRuns();
    void setTextScale();
    void fitAndPlace(const QString& vAlign);
    void drawGround();
    void leaveOutRest();
    void keepToLetters();

    bool mayBeEdited() const;
    void startEdit();
    void releasedOutside();
    void textTyped();
    void endEdit();
    void doubleClicked(Event& event);

    void startCountUp();
    void countOn();
    void showCount(const QString& number);

    Ref<TextField> _field;
    bool _isCut = false; // its end is left out
    Ref<FontLoader> _fontLoader;
    std::unique_ptr<CountUp> _countUp;
    Timer _countTimer;
};

} // namespace rillex::diagrams
