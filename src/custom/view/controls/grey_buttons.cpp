/*
 * Sets up grey buttons on top of either an icon or a label button, with style, height and corner
 * radius taken from shared setup. The template's drawBorder asks the concrete class for a
 * thickness by state and for the radii, so a new kind mainly has to answer borderIn.
 */
#include "custom/view/controls/grey_buttons.h"

namespace rillex::custom {

template <typename Kind>
GreyButton<Kind>::GreyButton(EditorStyle style) : intNormalBorder(this->scaled(1))
{
    // Inherited members need this-> throughout, since the base class depends on the template
    // parameter.
    const EditorStyleModel& styles = EditorStyleModel::instance();
    this->_voStyle = styles.style(style);
    this->_hasBorder = true;
    this->_boolDrawDefaultBorder = false;
    this->_boolDrawDefaultBG = true;
    this->intBorder = this->scaled(styles.intButtonBorder);
    this->intCornerRadius = this->scaled(styles.defaultCornerRadius);
    this->unscaledHeight = this->scaled(32);
}

template <typename Kind>
void GreyButton<Kind>::drawBorder()
{
    VOButtonState state = this->voState();
    // Set on a local copy, so the button itself stays disabled and only the choice of border
    // ignores it.
    state.enabled = true;
    this->drawRing(borderIn(state.shown()), this->_voStyle.borderColorIn(state.shown()), borderRadii());
}

template <typename Kind>
CornerRadii GreyButton<Kind>::borderRadii() const
{
    return CornerRadii::all(this->intCornerRadius);
}

// --- Icons, rounded on the right

GreyGhostIconButton::GreyGhostIconButton() : GreyButton(EditorStyle::voGreyGhostIconButton)
{
    _selectable = _boolApplyDefaultIconColorTransform = true;
    _topLeftRounded = _bottomLeftRounded = false;
}

DarkGreyIconButton::DarkGreyIconButton() : GreyButton(EditorStyle::voDarkGreyIconButton)
{
    _selectable = _boolApplyDefaultIconColorTransform = true;
    _topLeftRounded = _bottomLeftRounded = false;
}

// --- Labels

GreyGhostLabelButton::GreyGhostLabelButton() : GreyButton(EditorStyle::voGreyGhostLabelButton) {}

DarkGreyLabelButton::DarkGreyLabelButton() : GreyButton(EditorStyle::voDarkGreyLabelButton)
{
    intPaddingLeft = scaled(2);
}

// The template's bodies live in this file, so each base it is used with must be instantiated here,
// or linking fails.
template class GreyButton<IconButtonSprite>;
template class GreyButton<LabelButtonSprite>;

} // namespace rillex::custom
