/*
 * Builds the toolkit's buttons: each factory makes one, configures it through its setters and
 * returns it as a Ref. Buttons that take a style start in styled, check boxes and radio buttons in
 * selection, and both helpers give them a first size. The factories add labels, icons and flags
 * after that.
 */
#include "custom/model/editor_constants.h"
#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/button_sprite.h"
#include "custom/view/controls/check_box_sprite.h"
#include "custom/view/controls/radio_button_sprite.h"
#include "custom/view/controls/round_icon_button_sprite.h"
#include "custom/view/controls/text_button_sprite.h"

namespace rillex::custom {

template <typename Button>
static Ref<Button> styled(const EditorUtil::Style& style)
{
    const auto button = make<Button>();
    // The style goes in before anything else, so the settings a factory makes afterwards are
    // applied on top of it.
    if (style)
        button->setVoStyle(*style);
    button->setSize(EditorConstants::intButtonSize(), EditorConstants::intButtonSize());
    return button;
}

Ref<ButtonSprite> EditorUtil::createSpriteButton(const Ref<DisplayObject>& icon, const QString& label, const Style& style, bool centered, bool border)
{
    const auto button = styled<ButtonSprite>(style);
    button->setIcon(icon);
    button->setBoolAlignCenter(centered);
    button->setLabel(label);
    button->setHasBorder(border);
    return button;
}

Ref<LabelButtonSprite> EditorUtil::createLabelSpriteButton(
    const QString& label, const Style& style, bool autoSize, bool defaultCornerRadius, bool border)
{
    const auto button = styled<LabelButtonSprite>(style);
    // Passing false leaves the corner radius the button has by now.
    if (defaultCornerRadius)
        button->setDefaultCornerRadius();
    button->setHasBorder(border);
    // Set ahead of the label, so the button already has this setting when the text arrives.
    button->setAutoSize(autoSize);
    button->setLabel(label);
    return button;
}

Ref<TextButtonSprite> EditorUtil::createTextSpriteButton(const QString& label, const Style& style, bool autoSize, int paddingLeft, int paddingRight)
{
    // Only -1 stands for the default of 8 scaled units. Any other value, 0 included, is used as
    // given, so callers have to scale their own paddings.
    const auto padding = [](int given) { return given == -1 ? EditorModel::instance().scaled(8) : given; };
    const auto button = styled<TextButtonSprite>(style);
    button->setPaddingSides(padding(paddingLeft), padding(paddingRight));
    button->setAutoSize(autoSize);
    button->setLabel(label);
    return button;
}

template <typename Button>
static Ref<Button> selection(const QString& label)
{
    const auto button = make<Button>();
    // Wider than the square that styled gives, with the same height.
    button->setSize(EditorModel::instance().scaled(70), EditorConstants::intButtonSize());
    button->setLabel(label);
    return button;
}

Ref<CheckBoxSprite> EditorUtil::createSpriteCheckBox(const QString& label)
{
    return selection<CheckBoxSprite>(label);
}

Ref<RadioButtonSprite> EditorUtil::createSpriteRadioButton(const QString& label)
{
    return selection<RadioButtonSprite>(label);
}

Ref<IconButtonSprite> EditorUtil::createIconSpriteButton(
    const Ref<DisplayObject>& icon, bool selectable, const Style& style, bool background, bool tintIcon, bool border)
{
    const auto button = styled<IconButtonSprite>(style);
    button->setBoolIconColorTransform(tintIcon);
    button->setSelectable(selectable);
    button->setHasBorder(border);
    button->setHasBG(background);
    // Only switches the default background on; without a background the button's own setting for
    // it stays untouched.
    if (background)
        button->setBoolDrawDefaultBG(true);
    // The icon comes last, when the tint, selection, border and background settings are already in
    // place.
    button->setIcon(icon);
    return button;
}

Ref<RoundIconButtonSprite> EditorUtil::createRoundIconSpriteButton(
    const Ref<DisplayObject>& icon, bool selectable, const Style& style, bool tintIcon, bool border)
{
    const auto button = styled<RoundIconButtonSprite>(style);
    // The same order as in createIconSpriteButton, with the icon last, but the background is left
    // to the button.
    button->setBoolIconColorTransform(tintIcon);
    button->setSelectable(selectable);
    button->setHasBorder(border);
    button->setIcon(icon);
    return button;
}

} // namespace rillex::custom
