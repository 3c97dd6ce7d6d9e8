/*
 * Shows selection buttons, steppers and sliders in the states and settings that they can have.
 * showStates() lays out one row for each state, with a check box, a radio button and a bare check
 * icon in it. TankChoice joins three radio buttons into a group through their click events.
 * addStepper() and addSlider() set up one control each and return it, so that the page can put a
 * single one into a special state, such as editing or rolled over.
 */
#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/check_box_sprite.h"
#include "custom/view/controls/hslider/h_slider_sprite.h"
#include "custom/view/controls/numeric_stepper_h_sprite.h"
#include "custom/view/controls/radio_button_sprite.h"
#include "gallery/exhibit.h"
#include "gallery/pages.h"

namespace rillex::gallery {

using namespace custom;

namespace {

constexpr double rowHeight = 34;

void showStates(Sprite& card)
{
    // The index picks the name, the row and the state alike, so the order of stateNames has to
    // agree with the numbers that setState() takes.
    for (int state = 0; state < stateNames.size(); ++state) {
        const double y = state * rowHeight;
        CheckBoxSprite* box = exhibit(card, EditorUtil::createSpriteCheckBox(stateNames.at(state)), 0, y, 190, 24);
        RadioButtonSprite* radio = exhibit(card, EditorUtil::createSpriteRadioButton(stateNames.at(state)), 200, y, 190, 24);
        CheckBoxSpriteIcon* icon = exhibit(card, make<CheckBoxSpriteIcon>(), 410, y, 24, 24);
        // The three pointers have different types, so the list names their common base; without it
        // no element type could be deduced.
        for (ButtonBaseSprite* button : std::initializer_list<ButtonBaseSprite*> { box, radio, icon })
            setState(*button, state);
    }
}

// Buttons know no groups: here is how an owner makes one.
class TankChoice : public Sprite {
public:
    TankChoice()
    {
        double y = 0;
        for (const QString& name : { u"Upper tank"_s, u"Lower tank"_s, u"Sump"_s }) {
            RadioButtonSprite* radio = exhibit(*this, EditorUtil::createSpriteRadioButton(name), 0, y, 150, 24);
            radio->setHAlignLeft(false);
            radio->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &TankChoice::choose });
            _choices += radio;
            y += rowHeight;
        }
        // The group starts with a choice made, and choose() keeps exactly one selected from then
        // on.
        _choices.first()->setSelected(true);
    }

private:
    void choose(Event& event)
    {
        // currentTarget() is the button that the listener was added to, so it can be compared with
        // the list directly. Clicking the selected button selects it again instead of clearing it.
        for (RadioButtonSprite* radio : std::as_const(_choices))
            radio->setSelected(radio == event.currentTarget());
    }

    QList<RadioButtonSprite*> _choices;
};

NumericStepperHSprite* addStepper(Sprite& card, double y, double minimum, double maximum, double value, double step)
{
    // The value is set last, when the range and the step that it has to fit are in place.
    // addSlider() keeps the same order for its step and value.
    NumericStepperHSprite* stepper = exhibit(card, make<NumericStepperHSprite>(), 0, y, 96, 32);
    stepper->setMinimum(minimum);
    stepper->setMaximum(maximum);
    stepper->setStepSize(step);
    stepper->setValue(value);
    return stepper;
}

HSliderSprite* addSlider(Sprite& card, double y, double value, double step)
{
    HSliderSprite* slider = exhibit(card, make<HSliderSprite>(), 0, y, 200, 30);
    slider->setStepSize(step);
    slider->setValue(value);
    return slider;
}

} // namespace

void fillControlsPage(Stage& stage)
{
    Sheet* sheet = openExhibit(stage, u"Selection, stepper and slider"_s);
    constexpr double height = 200;
    showStates(*sheet->addPixelCard(u"Check boxes and radio buttons"_s, 2, height));
    sheet->addPixelCard(u"One of several, behind the label"_s, 1, height)->addChild(make<TankChoice>());

    Sprite* steppers = sheet->addPixelCard(u"Steppers: by ones, by tenths, and while it is typed into"_s, 2, height);
    addStepper(*steppers, 0, 0, 100, 50, 1);
    addStepper(*steppers, 44, -1, 1, -0.5, 0.1);
    // This one is left in its editing state, to show how it looks while someone types.
    addStepper(*steppers, 88, 0, 100, 66, 1)->setEditing(true);

    Sprite* sliders = sheet->addPixelCard(u"Sliders: the third in steps of 25"_s, 1, height);
    addSlider(*sliders, 0, 0, 1);
    addSlider(*sliders, 44, 50, 1);
    // The value fits the step: 75 is three steps of 25.
    addSlider(*sliders, 88, 75, 25);
    // The thumb is found by its position among the slider's children, index 1. The cast is
    // unchecked, so a change in the order of those children has to be followed here.
    auto* thumb = static_cast<ButtonBaseSprite*>(static_cast<Sprite*>(addSlider(*sliders, 132, 100, 1))->childAt(1));
    thumb->setRollOver(true);
}

} // namespace rillex::gallery
