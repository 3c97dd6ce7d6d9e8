/*
 * Lets the user change a bounded number with two buttons or by typing. Both ways end in
 * changeByUser, which stores the value through setValue and raises VALUE_CHANGE if it differs;
 * setValue alone raises nothing. Gaining focus starts editing and adds the listeners that can end
 * it, and finishEditing removes them and takes over the text. refresh brings text, input limits
 * and layout in line with the value and style.
 */
#include "custom/view/controls/numeric_stepper_h_sprite.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/editor_style_model.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/icon_button_sprite.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

NumericStepperHSprite::NumericStepperHSprite()
    : CustomSprite(Input::On, Input::On),
      _voStyle(EditorStyleModel::instance().style(EditorStyle::voNumericStepper)),
      intButtonW(scaled(18)),
      intGapH(scaled(8)),
      intDefaultTextW(scaled(44)),
      intEditorH(scaled(32)),
      intCornerRadius(scaled(3)),
      intBorder(hairline()),
      intTextShapePadding(scaled(2)),
      intDefaultW(2 * (intButtonW + intGapH) + intDefaultTextW)
{
    unscaledWidth = intDefaultW;
}

void NumericStepperHSprite::createChildren()
{
    CustomSprite::createChildren();
    shEditor = addChild(make<CustomShape>());
    textDisplay = addChild(make<TextField>());
    textDisplay->setEditable(true);
    textDisplay->setHeight(scaled(20));
    btnIncrease = addChild(createButton(u"btnIncrease"_s, u"ic_sidepanel_increase"_s));
    btnDecrease = addChild(createButton(u"btnDecrease"_s, u"ic_sidepanel_decrease"_s));
    refresh();
    // Stays for the field's whole life, while the listeners that end editing come and go with the
    // focus.
    textDisplay->addEventListener(FocusEvent::In, { this, &NumericStepperHSprite::focusInHandler });
}

Ref<IconButtonSprite> NumericStepperHSprite::createButton(const QString& name, const QString& icon)
{
    const auto button
        = EditorUtil::createIconSpriteButton(artwork::create(icon), false, EditorStyleModel::instance().style(EditorStyle::voFloaterIconButton));
    button->setName(name);
    button->setBoolApplyDefaultIconColorTransform(true);
    button->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &NumericStepperHSprite::buttonClicked });
    return button;
}

// --- The value

double NumericStepperHSprite::withinBounds(double value) const
{
    // NaN becomes the minimum. If the bounds ever cross, the minimum wins, as it is applied last.
    return std::isnan(value) ? _minimum : std::max(std::min(value, _maximum), _minimum);
}

void NumericStepperHSprite::setValue(double value)
{
    _value = withinBounds(value);
    refresh();
}

void NumericStepperHSprite::changeByUser(double value)
{
    const double former = this->value();
    // Runs even if the number is unchanged, so the field shows the stored value again: 500 typed
    // with a maximum of 100 turns into 100.
    setValue(value);
    if (_value != former)
        dispatch<EditorEvent>(VALUE_CHANGE, record({ { u"value"_s, _value } }));
}

// Tenths stay tenths, however often one is added.
static double withoutDrift(double sum)
{
    constexpr double unit = 1e9;
    // 0.1 + 0.2 gives 0.30000000000000004; rounded to nine decimals it is 0.3 again.
    return roundHalfUp(sum * unit) / unit;
}

void NumericStepperHSprite::buttonClicked(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    // Both buttons share this handler, so currentTarget tells them apart; whatever is not
    // btnIncrease counts down.
    changeByUser(withoutDrift(value() + (event.currentTarget() == btnIncrease.get() ? _stepSize : -_stepSize)));
}

// --- Typing

void NumericStepperHSprite::listenWhileEditing(bool listen)
{
    for (const QString& type : { FocusEvent::Out, FocusEvent::KeyChange, FocusEvent::PointerChange }) {
        // Built anew on each call, so removal relies on listeners with the same object and method
        // being equal.
        const EventListener leave(this, &NumericStepperHSprite::focusOutHandler);
        listen ? textDisplay->addEventListener(type, leave) : textDisplay->removeEventListener(type, leave);
    }
    const EventListener key(this, &NumericStepperHSprite::keyDownHandler);
    listen ? textDisplay->addEventListener(KeyEvent::Down, key) : textDisplay->removeEventListener(KeyEvent::Down, key);
}

void NumericStepperHSprite::focusInHandler(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    listenWhileEditing(true);
    setEditing(true);
}

// Whoever wanted the focus does not get it with the same press or key.
void NumericStepperHSprite::focusOutHandler(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    finishEditing(&event);
}

void NumericStepperHSprite::keyDownHandler(KeyEvent& event)
{
    // Escape ends editing just as Return does, with the typed text taken over. Other keys go on to
    // the field.
    if (event.key != Qt::Key_Return && event.key != Qt::Key_Enter && event.key != Qt::Key_Escape)
        return;
    EditorUtil::stopEventPropagation(event);
    finishEditing(&event);
}

void NumericStepperHSprite::finishEditing(Event* event)
{
    // Must come first: giving up the focus below can raise FocusEvent::Out, which would lead back
    // into this method.
    listenWhileEditing(false);
    EditorUtil::focusOutTextInput(event, stage());
    // Listeners of VALUE_CHANGE run while _editing is still true; the colours of the resting state
    // return with the next line.
    changeByUser(EditorUtil::getNumericValue(textDisplay->text(), _minimum));
    setEditing(false);
}

void NumericStepperHSprite::setEditing(bool editing)
{
    _editing = editing;
    draw();
}

// --- Looks

void NumericStepperHSprite::setVoStyle(const VOComponentStyle& style)
{
    _voStyle = style;
    refresh();
}

void NumericStepperHSprite::setPaddingSides(int padding)
{
    intPaddingSides = padding;
    unscaledWidth = intDefaultW + padding;
    resize();
}

void NumericStepperHSprite::updateColorStyles()
{
    EditorUtil::applyTextFormat(textDisplay, _voStyle);
}

void NumericStepperHSprite::refresh()
{
    updateColorStyles();
    if (textDisplay) {
        // The minus sign can be typed only if a bound is negative. It is escaped because a bare
        // hyphen stands for a range, as in 0-9.
        textDisplay->setAllowedCharacters(_minimum < 0 || _maximum < 0 ? u"0-9.\\-"_s : u"0-9."_s);
        // The longer bound sets the limit: with 0 and 100, three characters can be typed.
        textDisplay->setMaxLength(int(std::max(toText(_minimum).size(), toText(_maximum).size())));
        textDisplay->setText(toText(value()));
    }
    resize();
}

void NumericStepperHSprite::resize()
{
    if (btnIncrease && isValidSize()) {
        btnDecrease->setSize(intButtonW, unscaledHeight);
        btnIncrease->setSize(intButtonW, unscaledHeight);
        btnDecrease->move(intPaddingSides, 0);
        // Must be placed before the editor, whose width is measured up to this button's x.
        btnIncrease->move(toInteger(unscaledWidth - intButtonW - intPaddingSides), 0);

        const int editorX = intPaddingSides + intButtonW + intGapH;
        shEditor->move(editorX, toInteger((unscaledHeight - intEditorH) * 0.5));
        // At a scale of 1, a width of 96 and no side padding, the button is at 78 and editorX is
        // 26, which leaves 78 - 26 - 8 = 44.
        shEditor->setSize(toInteger(btnIncrease->x() - editorX - intGapH), intEditorH);
        textDisplay->move(editorX + intTextShapePadding, EditorUtil::getCenteredTextY(*textDisplay, unscaledHeight));
        textDisplay->setWidth(toInteger(shEditor->width() - 2 * intTextShapePadding));
    }
    draw();
}

void NumericStepperHSprite::draw()
{
    graphics().redraw([this](Graphics& g) {
        // The invisible fill makes the gaps between the parts belong to the control for the
        // pointer.
        g.beginFill(0xffffff, 0);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
    if (!shEditor)
        return;
    const double radius = intCornerRadius;
    shEditor->graphics().redraw([&](Graphics& g) {
        // Only the colours depend on editing, so setEditing needs a draw but no new layout.
        g.beginFill(_editing ? _voStyle.bgColorSelected : _voStyle.bgColor);
        g.drawRoundRect(0, 0, shEditor->width(), shEditor->height(), radius);
        g.beginFill(_editing ? _voStyle.borderColorSelected : _voStyle.borderColor);
        g.drawFrame(0, 0, shEditor->width(), shEditor->height(), intBorder, CornerRadii::all(radius));
        g.endFill();
    });
}

void NumericStepperHSprite::removeAllItems()
{
    if (textDisplay) {
        // Listeners have to go while textDisplay still points to the field, as they refer to this
        // object and others may hold the field longer.
        listenWhileEditing(false);
        textDisplay->removeEventListenersOf(this);
    }
    CustomSprite::removeAllItems();
    // resize, refresh and draw test these for null, so the value and style can still be set after
    // the children are gone.
    shEditor = nullptr;
    textDisplay = nullptr;
    btnIncrease = btnDecrease = nullptr;
    _data = {};
}

} // namespace rillex::custom
