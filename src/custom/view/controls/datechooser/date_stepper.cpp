/*
 * Lays out a label between two buttons and turns a click on either into the change event that the
 * subclass named. It holds no value of its own: the owner works out the new one from the direction
 * and has the label set again. A label set before the first showing waits in _label until
 * createChildren() makes the text field.
 */
#include "custom/view/controls/datechooser/date_stepper.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/editor_constants.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/icon_button_sprite.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

DateStepper::DateStepper(const QString& changeEvent)
    : CustomSprite(Input::On, Input::On), _changeEvent(changeEvent), intButtonW(scaled(26)), intTextGap(scaled(1)), intTextOffsetH(scaled(3))
{
}

DateStepper::~DateStepper() = default;

void DateStepper::createChildren()
{
    CustomSprite::createChildren();
    btnPrev = addButton(u"ic_datechooser_prev"_s);
    btnNext = addButton(u"ic_datechooser_next"_s);
    VOComponentStyle style;
    style.setFontStyles({}, EditorConstants::fontSizeCallout(), 0x242d30, u"center"_s);
    textDisplay = addChild(EditorUtil::createTextField(_label, {}, {}, style));
    resize();
}

IconButtonSprite* DateStepper::addButton(const QString& icon)
{
    VOComponentStyle style;
    style.setFontColors(0x576266, 0x7a888c, 0x242d30);
    const auto button = EditorUtil::createIconSpriteButton(artwork::create(icon), false, style);
    button->setBoolApplyDefaultIconColorTransform(true);
    button->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &DateStepper::buttonClicked });
    return addChild(button);
}

void DateStepper::setLabel(const QString& label)
{
    _label = label;
    if (textDisplay)
        textDisplay->setText(label);
    // The field's height and vertical position follow the measured text, so a new text needs a new
    // layout.
    resize();
}

void DateStepper::buttonClicked(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    // Both buttons share this listener. The current target is the button that the listener sits
    // on, so comparing it with btnNext is enough to tell the direction.
    dispatch<EditorEvent>(_changeEvent, record({ { u"next"_s, event.currentTarget() == btnNext.get() } }));
}

void DateStepper::resize()
{
    // Drawn ahead of the check below, so the ground follows the size even before the children
    // exist.
    graphics().redraw([this](Graphics& g) {
        g.beginFill(0xffffff, 0);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
    // The text field stands for the buttons too: createChildren() makes it after them, and
    // removeAllItems() drops all three.
    if (!textDisplay || !isValidSize())
        return;
    btnPrev->setSize(intButtonW, unscaledHeight);
    btnNext->setSize(intButtonW, unscaledHeight);
    btnNext->move(toInteger(unscaledWidth - intButtonW), 0);
    // At scale 1 and a width of 100, the text gets 100 - 2 * (26 + 1) = 46, from x = 27 on.
    textDisplay->setWidth(toInteger(unscaledWidth - 2 * (intButtonW + intTextGap)));
    textDisplay->setHeight(toInteger(textDisplay->textHeight() + intTextOffsetH));
    textDisplay->move(intButtonW + intTextGap, EditorUtil::getCenteredTextY(*textDisplay, unscaledHeight));
}

void DateStepper::removeAllItems()
{
    CustomSprite::removeAllItems();
    btnPrev = btnNext = nullptr;
    textDisplay = nullptr;
}

} // namespace rillex::custom
