/*
 * Draws the bands of a popup and a divider. Each band asks the shell around it for the corner
 * radius and passes the radii to drawBand(), which paints the background and then the separator
 * over it. The header also keeps a title and a close button. Their values may be set before its
 * children exist: createChildren() picks them up, and updateDisplayList() places both.
 */
#include "ui/popup/popup_bands.h"

#include "runtime/component/pop_up_manager.h"
#include "ui/model/vx_css.h"
#include "ui/popup/popup_shell.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

int PopupBand::shellRadius() const
{
    // A parent that is no PopupShell, or no parent at all, counts as radius 0.
    const auto* shell = as<PopupShell>(parent());
    return shell ? shell->cornerRadius : 0;
}

void PopupBand::drawBand(const CornerRadii& radii, double lineY)
{
    graphics().clear();
    graphics().beginFill(VXStyleUtils::getColor(backgroundColor), backgroundAlpha);
    graphics().drawRoundRect(0, 0, width(), height(), radii);
    graphics().endFill();
    if (!drawSeparator)
        return;
    graphics().beginFill(separateColor);
    graphics().drawRect(0, lineY, width(), separateThickness);
    graphics().endFill();
}

// --- Header

void PopupHeader::createChildren()
{
    PopupBand::createChildren();
    // Null means that no title was set; an empty string still gets its label.
    if (!_title.isNull()) {
        createTitleDisplay();
        _titleDisplay->setX(20);
    }
    _closeButton = VXStyleUtils::createVXButton({}, u"ic_popup_close"_s, VXCss::transparent_grey700_extrasmall_rect);
    _closeButton->setVisible(_showClose);
    _closeButton->retainIconDefaultColor = true;
    _closeButton->autoSize = true;
    // Bubbles up, so a listener on the popup hears it without reaching for the button.
    _closeButton->addEventListener(PointerEvent::Click, { this, [this](Event&) { dispatch(Close, Bubbles::Yes); } });
    addChild(_closeButton);
}

void PopupHeader::createTitleDisplay()
{
    // setTitle() may have made a label before createChildren() makes its own. Without this the
    // header would show two.
    destroyTitleDisplay();
    _titleDisplay = addChild(VXStyleUtils::createLabel(100, 16, titleStyle, titleColor, 0, titleAlign));
    _titleDisplay->setText(_title);
}

void PopupHeader::destroyTitleDisplay()
{
    if (_titleDisplay)
        removeChild(_titleDisplay);
    _titleDisplay = nullptr;
}

void PopupHeader::setTitle(const QString& title)
{
    _title = title;
    if (_titleDisplay)
        _titleDisplay->setText(title);
    else
        createTitleDisplay();
}

void PopupHeader::setTitleVO(const Ref<TitleVO>& style)
{
    _titleVO = style;
    positionTitle();
}

void PopupHeader::setShowClose(bool shows)
{
    _showClose = shows;
    if (_closeButton)
        _closeButton->setVisible(shows);
}

// Without a style of its own the title stands in the middle of the band, and ends before whatever else is there.
void PopupHeader::positionTitle()
{
    static constexpr double margin = 20;
    static constexpr double fromRight = 13;
    static constexpr double fromTop = 18;
    // The button moves first, as its x can limit the title below. In a band of 50 a button 30 high
    // gets y 10; from 36 of spare height on, y stays 18.
    if (_closeButton)
        _closeButton->move(width() - _closeButton->width() - fromRight, std::min(fromTop, std::trunc((height() - _closeButton->height()) / 2)));
    if (!_titleDisplay)
        return;
    const double left = _titleVO ? _titleVO->contentPaddingLeft : margin;
    double end = width() - (_titleVO ? _titleVO->contentPaddingRight : 0);
    // In a header 800 wide with a search field at x 500, the title ends at 500 and is 480 wide.
    // Hidden children and those at or left of the title's start don't count, and with a style only
    // its paddings do.
    for (const Ref<DisplayObject>& child : children()) {
        if (!_titleVO && child != _titleDisplay && child->isVisible() && child->x() > left)
            end = std::min(end, child->x());
    }
    _titleDisplay->setWidth(std::trunc(std::max(0.0, end - left)));
    _titleDisplay->move(left, _titleVO ? margin : std::trunc((height() - _titleDisplay->height()) / 2));
}

void PopupHeader::updateDisplayList(double width, double height)
{
    PopupBand::updateDisplayList(width, height);
    // The method replaces positionTitle() entirely, so it has to place the close button too. The
    // title display it gets is null while no title is set.
    if (headerResizeMethod)
        headerResizeMethod(_titleDisplay, _closeButton);
    else
        positionTitle();
}

void PopupHeader::drawBG()
{
    const double radius = shellRadius();
    drawBand({ .topLeft = radius, .topRight = radius }, height() - 1);
}

void PopupHeader::closePopup()
{
    removeAllItems();
    popups::remove(this);
}

// --- The others

PopupSubHeader::PopupSubHeader()
{
    separateColor = VXStyleUtils::getColor(u"darkGrey"_s);
}

void PopupSubHeader::drawBG()
{
    const double radius = shellRadius();
    drawBand({ .topLeft = radius, .topRight = radius }, height() - 1);
}

void PopupFooter::drawBG()
{
    static constexpr double ownRadius = 5;
    static constexpr double lineY = 2;
    const double radius = shellRadius();
    // In a rounded shell the footer follows the lower corners. With radius 0 it rounds its upper
    // ones by 5 instead.
    drawBand(radius > 0 ? CornerRadii { .bottomLeft = radius, .bottomRight = radius } : CornerRadii { .topLeft = ownRadius, .topRight = ownRadius },
        lineY);
}

void HDivider::setWidth(double width)
{
    // Redraws at once with the new width, so no later layout is needed.
    _width = width;
    drawBG();
}

void HDivider::drawBG()
{
    graphics().clear();
    VXStyleUtils::fill(graphics(), u"blue"_s, 1, toInteger(_width), 1);
}

} // namespace rillex::ui
