/*
 * Gives popups a title, a background and a shadow, each in a virtual method that a subclass can
 * replace. createChildren() makes the title if one was set and then applies the effects; display
 * updates fit the title to the width. The background is a flat fill or a callout with an arrow, as
 * adoptCalloutStyle says.
 */
#include "ui/popup/vx_popup_base.h"

#include "ui/popup/callout_shape.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

VXPopupBase::VXPopupBase()
{
    strokeColor = u"darkGrey"_s;
}

void VXPopupBase::createChildren()
{
    VXComponent::createChildren();
    // Null means no title at all, whereas an empty one still reaches createTitleDisplay().
    // setTitle() fills an existing field but makes none, so a popup whose title may come later
    // needs an empty one from the start.
    if (!_title.isNull())
        createTitleDisplay();
    setDropShadow(showDropShadow);
    applyPopupBlur(0.5, 0, u"black"_s);
}

// --- Title

void VXPopupBase::setTitle(const QString& title)
{
    _title = title;
    if (_titleDisplay)
        _titleDisplay->setText(title);
}

void VXPopupBase::createTitleDisplay()
{
    const Ref<TextField> display = VXStyleUtils::stylizedTextField(100, 16, titleStyle, titleColor, 0, u"center"_s);
    display->setText(_title);
    showTitleDisplay(display, 20, 0);
}

void VXPopupBase::showTitleDisplay(const Ref<TextField>& display, double x, double y)
{
    // Takes away an earlier field first, so that a second call does not leave two titles on top of
    // each other.
    destroyTitleDisplay();
    _titleDisplay = addChild(display);
    display->setSelectable(false);
    display->move(x, y);
}

void VXPopupBase::destroyTitleDisplay()
{
    if (_titleDisplay)
        removeChild(_titleDisplay);
    _titleDisplay = nullptr;
}

void VXPopupBase::updateDisplayList(double width, double height)
{
    if (_titleDisplay) {
        // The left margin is repeated on the right: at x 20 in a width of 300, the title gets 260.
        // The height follows, as it depends on how the text fits that width.
        _titleDisplay->setWidth(width - 2 * _titleDisplay->x());
        _titleDisplay->setHeight(_titleDisplay->textHeight() + 2 * TextField::margin);
    }
    VXComponent::updateDisplayList(width, height);
}

// --- Background

void VXPopupBase::setArrowPosition(const QString& position)
{
    _arrowPosition = position;
    // Draws at once with the present size, without waiting for a display update.
    drawBG();
}

void VXPopupBase::drawBG()
{
    graphics().clear();
    if (adoptCalloutStyle)
        drawCalloutBgStyle();
    else
        VXStyleUtils::fill(graphics(), backgroundColor, 1, toInteger(width()), toInteger(height()));
}

void VXPopupBase::drawCalloutBgStyle()
{
    static constexpr double fromEnd = 40;
    setLine(strokeColor, strokeOpacity);
    graphics().beginFill(VXStyleUtils::getColor(backgroundColor), backgroundOpacity);
    drawCallout(graphics(), { width(), height() }, _arrowPosition, fromEnd);
    graphics().endFill();
}

void VXPopupBase::applyDropShadow()
{
    setFilters({ ShadowFilter {
        .distance = 1, .angle = 90, .color = VXStyleUtils::getColor(u"grey800"_s), .alpha = 0.25, .blurX = 30, .blurY = 30, .quality = 3 } });
}

} // namespace rillex::ui
