/*
 * Turns pointer events into two flags, hovered and pressed, and these into the name of the skin's
 * state. A change of a flag only invalidates the state; currentSkinState() works out the name when
 * it is asked. A click goes to the virtual clicked(), where toggles flip their selection and radio
 * buttons take it from the others in their group before listeners hear of it.
 */
#include "runtime/component/button.h"

#include "runtime/component/button_skin.h"
#include "runtime/component/styled_text.h"
#include "runtime/display/stage.h"
#include "runtime/object/properties.h"

namespace rillex {

Button::Button()
{
    setChildrenAcceptPointer(false);
    setTakesTab(true);
    for (const QString& type :
        { PointerEvent::RollOver, PointerEvent::RollOut, PointerEvent::Down, PointerEvent::Up, PointerEvent::UpOutside, PointerEvent::Click })
        addEventListener(type, { this, &Button::pointerChanged });
}

void Button::setLabel(const QString& label)
{
    // The text is kept here even while there is no label display; partAdded() hands it to the one
    // that comes later.
    if (label == _label)
        return;
    _label = label;
    if (StyledText* display = _labelDisplay.get())
        display->setText(label);
    if (skin()) {
        skin()->invalidateSize();
        skin()->invalidateDisplayList();
    }
}

void Button::setEnabled(bool enabled)
{
    setFlags(false, false); // a disabled button hears nothing of the pointer's leaving
    SkinnableComponent::setEnabled(enabled);
}

// A press that leaves the button and comes back goes "down", "over", "down": leaving keeps the
// pressed flag, and coming back keeps it only if the mouse button is still held. A release, inside
// or outside, clears it.
void Button::pointerChanged(PointerEvent& event)
{
    if (!isEnabled())
        return;
    const QString& type = event.type();
    if (type == PointerEvent::RollOver)
        setFlags(true, _pressed && event.buttonDown);
    else if (type == PointerEvent::RollOut)
        setFlags(false, _pressed);
    else if (type == PointerEvent::Down)
        setFlags(_hovered, true);
    else if (type == PointerEvent::Click)
        clicked();
    else
        setFlags(_hovered, false);
}

void Button::setFlags(bool hovered, bool pressed)
{
    if (hovered == _hovered && pressed == _pressed)
        return;
    _hovered = hovered;
    _pressed = pressed;
    invalidateSkinState();
}

QString Button::currentSkinState() const
{
    if (!isEnabled())
        return u"disabled"_s;
    // Pressed with the pointer elsewhere counts as "over", so "down" shows only while both flags
    // are set.
    if (_pressed && _hovered)
        return u"down"_s;
    return _hovered || _pressed ? u"over"_s : u"up"_s;
}

QStringList Button::partNames() const
{
    return { u"labelDisplay"_s, u"iconDisplay"_s };
}

void Button::partAdded(const QString& name, DisplayObject* part)
{
    auto* text = as<StyledText>(part);
    if (name != u"labelDisplay"_s || !text)
        return;
    _labelDisplay = text;
    text->setText(_label);
}

Ref<Skin> Button::createDefaultSkin()
{
    return make<PlainButtonSkin>();
}

const PropertyTable& Button::properties() const
{
    static const PropertyTable table(SkinnableComponent::properties(), { accessor<&Button::label, &Button::setLabel>(u"label"_s) });
    return table;
}

// --- Toggles

void ToggleButton::setSelected(bool selected)
{
    if (selected == _selected)
        return;
    _selected = selected;
    invalidateSkinState();
}

QString ToggleButton::currentSkinState() const
{
    // The suffix goes last, as in "overAndSelected"; the plain skins test the start and the end of
    // the name separately.
    return Button::currentSkinState() + (_selected ? u"AndSelected"_s : u""_s);
}

void ToggleButton::clicked()
{
    // The selection changes before the event goes out, so a listener reads the new value.
    // setSelected() called from code sends no Event::Change.
    setSelected(!_selected);
    dispatch(Event::Change);
}

const PropertyTable& ToggleButton::properties() const
{
    static const PropertyTable table(Button::properties(), { accessor<&ToggleButton::isSelected, &ToggleButton::setSelected>(u"selected"_s) });
    return table;
}

Ref<Skin> CheckBox::createDefaultSkin()
{
    return make<PlainChoiceSkin>(PlainChoiceSkin::Shape::Box);
}

Ref<Skin> RadioButton::createDefaultSkin()
{
    return make<PlainChoiceSkin>(PlainChoiceSkin::Shape::Circle);
}

void RadioButton::setSelected(bool selected)
{
    // Asks only on the step from unselected to selected, and only on a stage, where the search can
    // start at the top.
    if (selected && !isSelected() && stage())
        deselectOthers(*stage());
    ToggleButton::setSelected(selected);
}

void RadioButton::deselectOthers(const Sprite& container)
{
    for (const Ref<DisplayObject>& child : container.children()) {
        if (auto* radio = as<RadioButton>(child.get()); radio && radio != this && radio->_groupName == _groupName)
            radio->setSelected(false);
        else if (const auto* inner = as<Sprite>(child.get()))
            deselectOthers(*inner);
    }
}

void RadioButton::clicked()
{
    if (isSelected())
        return;
    setSelected(true);
    dispatch(Event::Change);
}

} // namespace rillex
