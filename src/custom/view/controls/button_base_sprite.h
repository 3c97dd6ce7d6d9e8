#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_shape.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex::custom {

class CustomToolTip;

// The base of all buttons: how the pointer changes its state, the colours of each state, the background, the border, and
// the tooltip. What a button shows and what a click does is up to the kind:
//
//     createButtonItems()    makes its text and its icon, below the border
//     resizeChildren()       gives them their places
//     updateColorStyles()    colours them for the current state, before each redraw
//     clickComplete()        selects the button and sends EditorEventConstants::BUTTON_CLICK
//
// A press that leaves the button is over, also when it comes back before the release.
class ButtonBaseSprite : public CustomSprite {
public:
    ButtonBaseSprite();
    ~ButtonBaseSprite() override;

    // What the owner attaches to it
    const QString& label() const { return _label; }
    void setLabel(const QString& label);
    void setEnDetails(const QString& component, const QString& node); // takes the label from the host's language table
    const Value& data() const { return _data; }
    void setData(const Value& data) { _data = data; }
    int index() const { return _index; }
    virtual void setIndex(int index) { _index = index; }

    // State
    void setEnabled(bool enabled) override;
    bool isSelectable() const { return _selectable; }
    void setSelectable(bool selectable) { _selectable = selectable; }
    bool isSelected() const { return _selected; }
    virtual void setSelected(bool selected); // stays off while the button can't be selected
    void setRollOver(bool over); // as if the pointer were there, without event and tooltip

    // Looks. Changes to the style itself show at the next redraw.
    VOComponentStyle& voStyle() { return _voStyle; }
    const VOComponentStyle& voStyle() const { return _voStyle; }
    void setVoStyle(const VOComponentStyle& style);
    bool hasBorder() const { return _hasBorder; }
    void setHasBorder(bool border) { resizeWith(_hasBorder, border); } // it can only come before the button is shown
    void setBorderThickness(int thickness) { resizeWith(intBorder, thickness); }
    void setPaddingSides(int left, int right);
    int cornerRadius() const { return intCornerRadius; }
    void setCornerRadius(int radius) { redrawWith(intCornerRadius, radius); }
    void setDefaultCornerRadius();
    void setCommonCornerRadius(bool rounded);
    void setCornerRadius(bool topLeft, bool topRight, bool bottomLeft, bool bottomRight); // which corners have it

    // Which states the background and the button as a whole follow
    bool boolMouseDownPrecedence() const { return _boolMouseDownPrecedence; }
    void setBoolMouseDownPrecedence(bool first) { redrawWith(_boolMouseDownPrecedence, first); }
    bool boolApplySelectedBG() const { return _boolApplySelectedBG; }
    void setBoolApplySelectedBG(bool apply) { redrawWith(_boolApplySelectedBG, apply); }
    bool boolApplyDisabledBG() const { return _boolApplyDisabledBG; }
    void setBoolApplyDisabledBG(bool apply) { redrawWith(_boolApplyDisabledBG, apply); }
    bool boolApplyDisabledContent() const { return _boolApplyDisabledContent; }
    void setBoolApplyDisabledContent(bool apply) { redrawWith(_boolApplyDisabledContent, apply); }
    bool boolApplyDefaultIconColorTransform() const { return _boolApplyDefaultIconColorTransform; }
    void setBoolApplyDefaultIconColorTransform(bool apply) { redrawWith(_boolApplyDefaultIconColorTransform, apply); }

    virtual void updateColorStyles() {}
    virtual void updateData();
    void resize() override;
    void clickAutomation() { clickComplete(); } // a click without a pointer
    void removeEvents();
    void removeAllItems() override;

protected:
    void createChildren() override;
    virtual void createButtonItems() {}
    virtual void resizeChildren();
    virtual void doUserInteraction(); // after each change of state
    virtual void drawBG();
    virtual void drawBorder();
    virtual void clickComplete();

    virtual void addMouseReleaseEvents();
    virtual void removeMouseReleaseEvents();
    virtual void mouseDownHandler(Event& event);
    virtual void mouseOutHandler(Event& event);
    virtual void mouseUpHandler(Event& event);
    virtual void rollOverHandler(Event& event);
    virtual void rollOutHandler(Event& event);

    // For the drawing of kinds
    bool isLabelValid() const { return !_label.isEmpty(); }
    VOButtonState voState() const { return { _isMouseOver, _isMouseDown, _selected, _enabled }; }
    quint32 backgroundColor() const;
    CornerRadii cornerRadii() const;
    void drawHitArea(Graphics& g) const; // the whole rectangle takes the pointer
    void drawRing(int thickness, quint32 color, const CornerRadii& radii); // on the border's shape; none when it is 0 thick
    void redraw(); // state, then looks
    template <typename T> void redrawWith(T& field, const T& value);
    template <typename T> void resizeWith(T& field, const T& value);
    // Puts the icon in the place of the current one, at once or when the button is shown.
    void exchangeIcon(Ref<DisplayObject>& current, const Ref<DisplayObject>& icon, int childIndex);

    bool _boolDrawDefaultBorder = true;
    bool _boolDrawDefaultBG = true;
    bool _isMouseDown = false;
    bool _isMouseOver = false;
    bool _selectable = false;
    bool _selected = false;
    bool _hasBorder = false;
    bool _boolMouseDownPrecedence = false;
    bool _boolApplyDefaultIconColorTransform = true;
    VOComponentStyle _voStyle;
    Ref<CustomToolTip> uiToolTip; // while it is open
    Ref<CustomShape> shBorder;
    QString strEnNode;
    QString strEnComp;
    Value _data;
    QString _label;
    int _index = -1;
    bool _topLeftRounded = true;
    bool _topRightRounded = true;
    bool _bottomLeftRounded = true;
    bool _bottomRightRounded = true;
    bool _boolApplyDisabledBG = false;
    bool _boolApplySelectedBG = true;
    bool _boolApplyDisabledContent = true;

    int intBorder;
    int intGap; // between icon and label
    int intTextOffsetW; // a text field is that much wider than its text, and so on
    int intTextOffsetH;
    int intTextOffsetY; // texts stand that much above the middle
    int intPaddingLeft;
    int intPaddingRight;
    int intCornerRadius = 0;
    int intDefaultCornerRadius;
    double numDisabledAlpha = 0.4;

private:
    void listenForPointer();
    void listenForPress();
    void ignorePresses();
    void showToolTip();
    void removeToolTip();
    void positionToolTip();
};

template <typename T>
void ButtonBaseSprite::redrawWith(T& field, const T& value)
{
    if (std::exchange(field, value) != value)
        drawBG();
}

template <typename T>
void ButtonBaseSprite::resizeWith(T& field, const T& value)
{
    if (std::exchange(field, value) != value)
        resize();
}

} // namespace rillex::custom
