/*
 * Keeps the state of a button and turns it into background, border and transparency. A change of
 * state goes through redraw(), which sets the transparency and then draws; a change of measures
 * goes through resize(), which first places the tooltip and the children. Both end in drawBG(),
 * where the kind recolours its content before anything is painted. The pointer listeners depend on
 * the enabled state: createChildren() adds them to an enabled button, and setEnabled() adds or
 * removes them when the state flips.
 */
#include "custom/view/controls/button_base_sprite.h"

#include "custom/utils/editor_util.h"
#include "custom/view/controls/custom_tool_tip.h"

namespace rillex::custom {

ButtonBaseSprite::ButtonBaseSprite()
    : CustomSprite(Input::On, Input::Off),
      intBorder(scaled(1)),
      intGap(scaled(10)),
      intTextOffsetW(scaled(6)),
      intTextOffsetH(scaled(4)),
      intTextOffsetY(scaled(1)),
      intPaddingLeft(scaled(15)),
      intPaddingRight(scaled(15)),
      intDefaultCornerRadius(scaled(3))
{
    enableHandCursorMode();
}

ButtonBaseSprite::~ButtonBaseSprite() = default;

// --- Life

void ButtonBaseSprite::createChildren()
{
    CustomSprite::createChildren();
    createButtonItems();
    if (_hasBorder)
        shBorder = addChild(make<CustomShape>());
    updateData();
    resize();
    if (_enabled)
        listenForPointer();
    // The tooltip is a popup at the root and no child of the button, so it would stay on screen
    // when the button leaves.
    addEventListener(Event::RemovedFromStage, { this, &ButtonBaseSprite::removeToolTip });
}

void ButtonBaseSprite::removeAllItems()
{
    removeEvents();
    removeToolTip();
    CustomSprite::removeAllItems();
    shBorder = nullptr;
    _data = {};
    _label.clear();
}

// --- What the owner attaches to it

void ButtonBaseSprite::setLabel(const QString& label)
{
    _label = label;
    updateData();
    resize();
}

void ButtonBaseSprite::setEnDetails(const QString& component, const QString& node)
{
    strEnComp = component;
    strEnNode = node;
    // The current label goes in and the result replaces it, so a second call starts from the
    // earlier result.
    setLabel(EditorUtil::getLabelEN(_label, component, node));
}

// --- State

void ButtonBaseSprite::setEnabled(bool enabled)
{
    // Compared before the base class takes the new value. Without a real change the listeners stay
    // as they are.
    const bool changes = enabled != _enabled;
    CustomSprite::setEnabled(enabled);
    setChildrenAcceptPointer(false);
    if (changes && enabled)
        _isMouseOver = _isMouseDown = false; // the pointer may have left unheard
    redraw();
    if (!changes)
        return;
    if (enabled) {
        listenForPointer();
    } else {
        removeEvents();
        removeToolTip();
    }
}

void ButtonBaseSprite::setSelected(bool selected)
{
    // Selecting a button that isn't selectable turns it off rather than leaving it as it was.
    // Hover and press are dropped in either case.
    _selected = selected && _selectable;
    _isMouseOver = _isMouseDown = false;
    redraw();
}

void ButtonBaseSprite::setRollOver(bool over)
{
    _isMouseOver = over;
    redraw();
}

void ButtonBaseSprite::redraw()
{
    doUserInteraction();
    drawBG();
}

void ButtonBaseSprite::doUserInteraction()
{
    if (_boolApplyDisabledContent)
        setAlpha(_enabled ? 1 : numDisabledAlpha);
}

void ButtonBaseSprite::updateData()
{
    updateColorStyles();
}

// --- Looks

void ButtonBaseSprite::setVoStyle(const VOComponentStyle& style)
{
    _voStyle = style;
    updateColorStyles();
    resize();
}

void ButtonBaseSprite::setPaddingSides(int left, int right)
{
    intPaddingLeft = left;
    intPaddingRight = right;
    resize();
}

void ButtonBaseSprite::setDefaultCornerRadius()
{
    // Set without redrawWith(), because the next call draws anyway.
    intCornerRadius = intDefaultCornerRadius;
    setCommonCornerRadius(true);
}

void ButtonBaseSprite::setCommonCornerRadius(bool rounded)
{
    setCornerRadius(rounded, rounded, rounded, rounded);
}

void ButtonBaseSprite::setCornerRadius(bool topLeft, bool topRight, bool bottomLeft, bool bottomRight)
{
    _topLeftRounded = topLeft;
    _topRightRounded = topRight;
    _bottomLeftRounded = bottomLeft;
    _bottomRightRounded = bottomRight;
    drawBG();
}

// --- Drawing

void ButtonBaseSprite::resize()
{
    positionToolTip();
    resizeChildren();
    drawBG();
}

void ButtonBaseSprite::resizeChildren()
{
    if (shBorder)
        shBorder->setSize(toInteger(unscaledWidth), toInteger(unscaledHeight));
}

void ButtonBaseSprite::exchangeIcon(Ref<DisplayObject>& current, const Ref<DisplayObject>& icon, int childIndex)
{
    // Before the button is built only the reference is kept, and createButtonItems() of the kind
    // adds the icon later. A null icon just takes the current one away.
    if (initialized) {
        if (current)
            current->removeFromParent();
        if (icon)
            addChildAt(icon, childIndex);
    }
    current = icon;
    resize();
}

void ButtonBaseSprite::drawBG()
{
    updateColorStyles();
    graphics().redraw([this](Graphics& g) {
        // Drawn ahead of the check, so that a button without the default background still takes
        // the pointer.
        drawHitArea(g);
        if (!isValidSize() || !_boolDrawDefaultBG)
            return;
        g.beginFill(backgroundColor());
        g.drawRoundRect(0, 0, unscaledWidth, unscaledHeight, cornerRadii());
        g.endFill();
    });
    // The return above leaves only the lambda, so the border is drawn even when the default
    // background is off.
    if (isValidSize())
        drawBorder();
}

void ButtonBaseSprite::drawBorder()
{
    const bool shows = _hasBorder && _boolDrawDefaultBorder;
    // Hiding the border still goes through drawRing(), with a thickness of 0, so that a ring drawn
    // earlier disappears.
    drawRing(shows ? intBorder : 0, _voStyle.borderColorIn(voState().shown()), cornerRadii());
}

void ButtonBaseSprite::drawHitArea(Graphics& g) const
{
    g.beginFill(0xffffff, 0);
    g.drawRect(0, 0, unscaledWidth, unscaledHeight);
    g.endFill();
}

void ButtonBaseSprite::drawRing(int thickness, quint32 color, const CornerRadii& radii)
{
    if (!shBorder)
        return;
    shBorder->graphics().redraw([&](Graphics& g) {
        g.beginFill(color);
        g.drawFrame(0, 0, unscaledWidth, unscaledHeight, thickness, radii);
        g.endFill();
    });
}

quint32 ButtonBaseSprite::backgroundColor() const
{
    VOButtonState state = voState();
    // Only this copy changes, not the button. A disabled button with _boolApplyDisabledBG off gets
    // false | true, so its background is that of an enabled one; with _boolApplySelectedBG off, a
    // selected button gets true & false and counts as unselected here.
    state.enabled |= !_boolApplyDisabledBG;
    state.selected &= _boolApplySelectedBG;
    return _voStyle.bgColorIn(state.shown(_boolMouseDownPrecedence ? Precedence::MouseDown : Precedence::Selected));
}

CornerRadii ButtonBaseSprite::cornerRadii() const
{
    // A negative radius counts as 0. With a radius of 3 and only the top corners rounded, the
    // result is 3, 3, 0, 0.
    const auto radius = [this](bool rounded) { return rounded ? double(std::max(0, intCornerRadius)) : 0; };
    return { radius(_topLeftRounded), radius(_topRightRounded), radius(_bottomLeftRounded), radius(_bottomRightRounded) };
}

} // namespace rillex::custom
