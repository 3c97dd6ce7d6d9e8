/*
 * Draws a tile with an icon above a label and lets it be selected by a click. Icons, selection and
 * label may change before or after the children exist, so the setters store the value and the
 * creating code reads it again. A selected tile stops accepting the pointer until
 * setSelected(false) is called. Redrawing the background also refreshes the colors of the label
 * and the normal icon.
 */
#include "app/screens/dashboard/category_item_button.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/text_field.h"

namespace rillex::app {

using namespace custom;

CategoryItemButton::CategoryItemButton() : intTextAvailH(scaled(22))
{
    _selectable = true;
    _boolDrawDefaultBG = false;
    intPaddingRight = scaled(2);
}

CategoryItemButton::~CategoryItemButton() = default;

void CategoryItemButton::createButtonItems()
{
    textDisplay = addChild(EditorUtil::createTextField(_label, {}, {}, _voStyle));
    showIcon();
}

void CategoryItemButton::setIconInstances(const Ref<DisplayObject>& normal, const Ref<DisplayObject>& selected)
{
    _iconValue = normal;
    _iconSelectedValue = selected;
    // createButtonItems() calls showIcon() as well, so the icons may be set before or after it
    // runs.
    showIcon();
}

void CategoryItemButton::showIcon()
{
    exchangeIcon(_icon, _selected ? _iconSelectedValue : _iconValue, 0);
}

void CategoryItemButton::setSelected(bool selected)
{
    ButtonBaseSprite::setSelected(selected);
    // Reads the member, which the base class has updated by now, rather than the parameter.
    setAcceptsPointer(!_selected);
    showIcon();
}

void CategoryItemButton::updateData()
{
    if (textDisplay)
        textDisplay->setText(_label);
    ButtonBaseSprite::updateData();
}

void CategoryItemButton::updateColorStyles()
{
    EditorUtil::applyButtonTextFormat(textDisplay, _voStyle, voState());
    EditorUtil::applyButtonColorTransform(_iconValue, _voStyle, voState());
}

void CategoryItemButton::resizeChildren()
{
    ButtonBaseSprite::resizeChildren();
    if (!isValidSize())
        return;
    // The label's band is taken off the height first and the icon is centered in the rest: a tile
    // 130 high with a band of 22 leaves 108, so an icon 48 high starts at 30.
    const double iconSpace = unscaledHeight - intTextAvailH;
    if (_icon) {
        EditorUtil::scaleIcon(_icon);
        _icon->move(toInteger((unscaledWidth - _icon->width()) * 0.5), toInteger((iconSpace - _icon->height()) * 0.5));
    }
    if (textDisplay) {
        const double textHeight = textDisplay->textHeight();
        textDisplay->setWidth(toInteger(unscaledWidth - intPaddingRight));
        textDisplay->setHeight(toInteger(textHeight + intTextOffsetH));
        // A tenth of the band's spare height goes above the text, which keeps the label close to
        // the icon. Text 12 high in a band of 22 starts 1 below the band's top.
        textDisplay->move(0, toInteger(iconSpace + (intTextAvailH - textHeight) * 0.1));
    }
}

// All but invisible at rest, so that a press anywhere counts.
void CategoryItemButton::drawBG()
{
    updateColorStyles();
    // A press outweighs hovering when both flags are set.
    const double alpha = _isMouseDown ? 0.3 : _isMouseOver ? 0.16 : 0.01;
    graphics().redraw([this, alpha](Graphics& g) {
        g.beginFill(0xffffff, alpha);
        g.drawRoundRect(0, 0, unscaledWidth, unscaledHeight, scaled(8));
        g.endFill();
    });
}

void CategoryItemButton::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    if (_selected)
        return;
    // Selected before the event goes out, so a listener already finds the tile in its new state.
    setSelected(true);
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK);
}

void CategoryItemButton::removeAllItems()
{
    ButtonBaseSprite::removeAllItems();
    textDisplay = nullptr;
    // The source icons go too, so setIconInstances() must be called again before a rebuilt tile
    // has an icon to show.
    _iconValue = _iconSelectedValue = _icon = nullptr;
}

} // namespace rillex::app
