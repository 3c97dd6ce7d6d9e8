#pragma once

#include "infographics/controls/fxg_shape.h"
#include "runtime/display/text_field.h"
#include "runtime/event/input_events.h"

namespace rillex::infographics {

// A field for each "text" of its node, with or without artwork behind them. The texts may be fitted to the box, or the box to them.
//
// It never stores what is typed: it sends EVENT_TEXT_CHANGE with the "index" and the "text", and its owner writes that into the node
// and calls updateText().
class FXGTextHolder : public FXGShape {
public:
    FXGTextHolder();

    void setXmlData(const Xml& node) override;
    void setThemeStyle() override;
    void reDrawShape() override;
    void reDrawText();

    const QList<Ref<TextField>>& arrTextField() const { return _fields; }
    void updateText(const QString& text, int index);
    QString getTextProperty(const QString& name, int index) const;
    void setTextProperty(const QString& name, const QString& value, int index);

    // Editing
    int intEditText() const { return _editedIndex; } // -1 for none; a commit keeps it
    bool isTextEdit() const { return _isTextEdit; }
    bool onClick() const { return _isArmed; } // the next click chooses a text
    void setOnClick(bool) { resetTextEdit(); }
    QRectF rectBounds() const; // of the edited field, else the one that was tried last
    void setRectBounds(const QRectF& bounds) { _rectBounds = bounds; }
    void edit(int index); // none for -1
    void onTextEditFocus(); // edits the first text
    void focusOutText(); // commits a text that has changed
    void updateTextOnFocusOut();
    void onFocusOutTextEdit();
    void resetTextEdit(); // without a commit
    // Typing fits box and fonts as it goes. This takes that out of the node again, so that an owner can note the state to go back to.
    void revertFitting();

protected:
    void propertyChanged(const QString& name) override;
    void artworkDrawn() override;

private:
    // Texts and their fonts
    enum class Refit { No, Yes }; // the artwork
    Xml textAt(int index) const { return _node.elements(u"text"_s).value(index); }
    Xml formatAt(int index) const { return formatOf(textAt(index)); }
    std::optional<QRectF> boundsAt(int index) const { return rectangleIn(textAt(index).attribute(u"bounds"_s)); }
    QString inCaseOf(int index, const QString& text) const;
    void addField(int index);
    void layOutWithFonts(const QString& fallback, Refit refit);
    void setAll(Refit refit);
    void setTextStyle();
    void styleField(int index);

    // Layout, in fxg_text_holder_layout.cpp
    QMarginsF marginsAround(const QRectF& bounds) const;
    void setTextScale();
    bool scalesToFit() const;
    void setScaleProperty();
    void stepSize(int index, int step, const std::function<bool()>& isNeeded);
    void followResize(const QList<QSizeF>& formerExtents, QSizeF growth);
    void textChangeFunction(int index);
    bool growsWithText() const;
    bool growWithText(int index); // false where the box doesn't
    QSizeF sizeAroundText(int index) const;
    QSizeF largestBox() const;
    void scaleIntoField(int index);
    void shrinkIntoBox();
    void shrinkIntoField(int index);
    void shrinkText(int index, QSizeF largest);
    QSizeF minimumSize() const;
    void updateShapeToMinWidthHeight();
    void resizeTo(QSizeF box);
    void cutToBox() { setClipRect(QRectF({}, box())); }

    // Editing, in fxg_text_holder_editing.cpp
    void clicked(PointerEvent& event);
    void doubleClicked(PointerEvent& event);
    void keyPressed(KeyEvent& event);
    void focusLeft(FocusEvent& event);
    int textAtPoint(QPointF stagePoint);
    void takeFocus(InteractiveObject* object);

    QList<Ref<TextField>> _fields;
    QRectF _rectBounds;
    Xml _nodeBeforeTyping; // a copy
    int _editedIndex = -1;
    bool _isTextEdit = false;
    bool _isArmed = false;
};

} // namespace rillex::infographics
