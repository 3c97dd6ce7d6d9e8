/*
 * Builds the colour picker's controls and carries values between them and the edited
 * VOCustomColor. Handlers for the gallery, brightness, opacity and hexadecimal field stop the
 * control's own event and go through edit, which changes the colour in place, refreshes the
 * controls by updateData and sends COLOR_SELECTED with the whole list. The selector only changes
 * which entry is edited. The controls hang in spContents, whose absence tells updateData that
 * there is nothing to refresh yet, or any more.
 */
#include "custom/view/controls/colorpicker/custom_color_palette.h"

#include "custom/model/editor_style_model.h"
#include "custom/model/vo/vo_custom_color.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/colorpicker/color_disc.h"
#include "custom/view/controls/colorpicker/custom_color_palette_gallery.h"
#include "custom/view/controls/colorpicker/custom_color_palette_selector.h"
#include "custom/view/controls/hslider/h_slider_sprite.h"
#include "custom/view/controls/numeric_stepper_h_sprite.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"
#include "runtime/object/properties.h"

namespace rillex::custom {

// Together with the 24 and 8 in the constructor this has to match the gallery's own columns, item
// size and gap, or the palette won't fill the width.
static constexpr int paletteColumns = 7;

// Starts with a list of one default colour, so there is something to edit before setData is
// called.
CustomColorPalette::CustomColorPalette()
    : _colors(list({ make<VOCustomColor>() })),
      intHeaderH(scaled(24)),
      intRowH(scaled(50)),
      intTextIconGapH(scaled(10)),
      intTextEditorPadding(scaled(5))
{
    _voStyle = EditorStyleModel::instance().style(EditorStyle::voColorPallette);
    intShadowDistance = 0;
    intPaddingSides = scaled(22);
    intPaddingTopBottom = scaled(15);
    // At a scale factor of 1 this is 2 * 22 + 7 * 24 + 6 * 8 = 260.
    setWidth(2 * intPaddingSides + paletteColumns * scaled(24) + (paletteColumns - 1) * scaled(8));
}

CustomColorPalette::~CustomColorPalette() = default;

const PropertyTable& CustomColorPalette::properties() const
{
    // Built at the first call and shared by all pickers; it extends the base's table.
    static const PropertyTable table(BaseCallout::properties(),
        {
            accessor<&CustomColorPalette::boolArrowPointingUp, &CustomColorPalette::setBoolArrowPointingUp>(u"boolArrowPointingUp"_s),
        });
    return table;
}

// --- Life

void CustomColorPalette::createCalloutItems()
{
    spContents = addChild(make<CustomSprite>(Input::On, Input::On));
    spSelectedColorNavigator = spContents->addChild(make<CustomColorPaletteSelector>());
    spGallery = spContents->addChild(make<CustomColorPaletteGallery>());

    spBrightness = createRow(u"ic_float_option_brightness"_s, u"Brightness"_s);
    nsBrightness = spBrightness.view->addChild(make<NumericStepperHSprite>());
    nsBrightness->setMaximum(100);

    spOpacity = createRow(u"ic_float_option_opacity"_s, u"Opacity"_s);
    hsliderOpacity = spOpacity.view->addChild(make<HSliderSprite>());
    hsliderOpacity->setSize(scaled(140), scaled(30));

    spHexEditor = createRow(u"ic_float_option_hexvalue"_s, u"Hex color"_s);
    createTextEditor();

    shArrow = addChild(make<CustomShape>());
    shArrow->setSize(intTriangleW, intTriangleH);
}

// Makes the left part of a row. The caller adds the control to the row's view, and placeRow and
// placeControls set the positions later.
CustomColorPalette::Row CustomColorPalette::createRow(const QString& icon, const QString& label)
{
    Row row;
    row.view = spContents->addChild(make<CustomSprite>(Input::On, Input::On));
    row.icon = row.view->addChild(artwork::create(icon));
    row.label = row.view->addChild(EditorUtil::createTextField(label, {}, {}, _voStyle));
    return row;
}

void CustomColorPalette::createTextEditor()
{
    shHexColor = spHexEditor.view->addChild(make<ColorDisc>());
    shHexColor->setSize(scaled(18), scaled(18));
    tiColorEditor = make<TextField>();
    tiColorEditor->setEditable(true);
    tiColorEditor->setWidth(scaled(60));
    tiColorEditor->setHeight(scaled(20));
    tiColorEditor->setMaxLength(7);
    tiColorEditor->setAllowedCharacters(u"A-Za-z0-9"_s);
    // A copy, so that centring the typed text leaves the style of the labels as it is.
    VOComponentStyle style = _voStyle;
    style.hAlignText = u"center"_s;
    EditorUtil::applyTextFormat(tiColorEditor, style);

    // Added before the field, so that it lies behind the text. It is larger than the field by the
    // padding on each side.
    shHexEditorBG = spHexEditor.view->addChild(make<CustomShape>());
    shHexEditorBG->setVisible(false);
    shHexEditorBG->setSize(tiColorEditor->width() + 2 * intTextEditorPadding, tiColorEditor->height() + 2 * intTextEditorPadding);
    spHexEditor.view->addChild(tiColorEditor);
}

void CustomColorPalette::createBorder()
{
    BaseCallout::createBorder();
    // The arrow becomes the last child once the base has made the border, so it is painted over
    // the border's line where the two meet.
    setChildIndex(shArrow, childCount() - 1);
}

void CustomColorPalette::addEvents()
{
    addEventListener(CustomColorPaletteGallery::COLOR_SELECTED, { this, &CustomColorPalette::paletteColorSelected });
    addEventListener(CustomColorPaletteSelector::COLOR_SELECTED, { this, &CustomColorPalette::selectorChanged });
    nsBrightness->addEventListener(NumericStepperHSprite::VALUE_CHANGE, { this, &CustomColorPalette::brightnessChanged });
    hsliderOpacity->addEventListener(HSliderSprite::VALUE_CHANGE, { this, &CustomColorPalette::opacityChanged });
    tiColorEditor->addEventListener(FocusEvent::In, { this, &CustomColorPalette::focusInHandler });
}

void CustomColorPalette::removeEvents()
{
    for (EventDispatcher* child : std::initializer_list<EventDispatcher*> { nsBrightness, hsliderOpacity, tiColorEditor }) {
        // The controls are null if they were never made or have been dropped by removeAllItems.
        if (child)
            child->removeEventListenersOf(this);
    }
}

void CustomColorPalette::removeAllItems()
{
    BaseCallout::removeAllItems();
    // With these references gone, getItemAt returns null, and updateData and resize return before
    // they reach a control.
    spContents = nullptr;
    spSelectedColorNavigator = nullptr;
    spGallery = nullptr;
    spBrightness = spOpacity = spHexEditor = {};
    nsBrightness = nullptr;
    hsliderOpacity = nullptr;
    tiColorEditor = nullptr;
    shHexColor = nullptr;
    shHexEditorBG = nullptr;
    shArrow = nullptr;
    _colors = nullptr;
    _voColor = nullptr;
}

// --- The colours

void CustomColorPalette::setData(const Ref<List>& colors, bool hasOpacity)
{
    _colors = colors;
    _hasOpacity = hasOpacity;
    // Must come before resize: it decides whether the selector and the opacity row are visible,
    // and the layout leaves no room for hidden ones. The selected index is carried over from the
    // former list.
    updateData();
    resize();
}

CustomColorPaletteItem* CustomColorPalette::getItemAt(int index) const
{
    return spGallery ? spGallery->getItemAt(index) : nullptr;
}

void CustomColorPalette::updateData()
{
    // If the list has no VOCustomColor at this index, the colour edited so far stays; if there was
    // none, a default one is made. From here on _voColor is not null.
    if (auto* selected = _colors ? _colors->at(_selectedColorIndex).as<VOCustomColor>() : nullptr)
        _voColor = selected;
    if (!_voColor)
        _voColor = make<VOCustomColor>();
    if (!spContents)
        return;
    spOpacity.view->setVisible(_hasOpacity);
    hsliderOpacity->setValue(_hasOpacity ? _voColor->opacity : 100);
    nsBrightness->setValue(EditorUtil::getSliderValue(-100, 100, _voColor->brightness));
    // With a single colour there is nothing to choose between, so the selector is hidden.
    spSelectedColorNavigator->setVisible(_colors && _colors->size() > 1);
    spSelectedColorNavigator->setData(_colors, _selectedColorIndex);
    // Upper-case digits without a prefix; finishEditing puts the "0x" back before it reads them.
    tiColorEditor->setText(QString::number(_voColor->color(), 16).toUpper());
    shHexColor->setColor(_voColor->color());
}

// Whoever hears of the change may close the picker.
void CustomColorPalette::edit(const QString& property, const std::function<void(VOCustomColor&)>& change)
{
    // Held here because a listener that closes the picker may lead to removeAllItems, which clears
    // _voColor, while the last line still needs the colour.
    const Ref<VOCustomColor> color = _voColor;
    // Set before the change and cleared after the dispatch, so listeners can read it while they
    // are being called but not later.
    color->updatedProperty = property;
    change(*color);
    // The controls are brought up to date before the dispatch, so a listener finds them showing
    // the new value.
    updateData();
    dispatch<EditorEvent>(COLOR_SELECTED, _colors);
    color->updatedProperty.clear();
}

void CustomColorPalette::paletteColorSelected(EditorEvent& event)
{
    EditorUtil::stopEventPropagation(event);
    // The gallery sends the colour itself, not an index, so the handler needs no look into the
    // palette.
    edit(u"color"_s, [&](VOCustomColor& color) { color.setColor(quint32(event.data[u"color"_s].toInteger())); });
}

void CustomColorPalette::selectorChanged(EditorEvent& event)
{
    EditorUtil::stopEventPropagation(event);
    // No colour has changed, so this goes to updateData and not through edit, and the picker's
    // owner is not told.
    _selectedColorIndex = event.data[u"index"_s].toInteger();
    updateData();
}

void CustomColorPalette::brightnessChanged(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    // The colour keeps brightness from -100 to 100, while the stepper has a scale of its own up to
    // 100. This conversion undoes the one in updateData, so both need the same limits.
    edit(u"brightness"_s,
        [this](VOCustomColor& color) { color.brightness = toInteger(EditorUtil::getDataValueFromSlider(-100, 100, nsBrightness->value())); });
}

void CustomColorPalette::opacityChanged(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    edit(u"opacity"_s, [this](VOCustomColor& color) { color.opacity = toInteger(hsliderOpacity->value()); });
}

// --- Typing

void CustomColorPalette::listenWhileEditing(bool listen)
{
    // The grey ground and these listeners mark the time of typing: focusInHandler switches them on
    // and finishEditing off. Both directions go through the same list of event types, so what is
    // added is also removed.
    shHexEditorBG->setVisible(listen);
    for (const QString& type : { FocusEvent::Out, FocusEvent::KeyChange, FocusEvent::PointerChange }) {
        const EventListener leave(this, &CustomColorPalette::finishEditing);
        listen ? tiColorEditor->addEventListener(type, leave) : tiColorEditor->removeEventListener(type, leave);
    }
    const EventListener key(this, &CustomColorPalette::keyDownHandler);
    listen ? tiColorEditor->addEventListener(KeyEvent::Down, key) : tiColorEditor->removeEventListener(KeyEvent::Down, key);
}

void CustomColorPalette::focusInHandler(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    listenWhileEditing(true);
}

void CustomColorPalette::keyDownHandler(KeyEvent& event)
{
    // Other keys go on to the field. Return and Enter end the typing just as a loss of focus does.
    if (event.key == Qt::Key_Return || event.key == Qt::Key_Enter)
        finishEditing(event);
}

void CustomColorPalette::finishEditing(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    // Comes before the focus is given up, because FocusEvent::Out would otherwise call this method
    // again and send the change twice.
    listenWhileEditing(false);
    EditorUtil::focusOutTextInput(&event, stage());
    // The text is applied even if it was not altered. "FF8000" becomes 0xFF8000, and updateData
    // inside edit then writes the field anew from the colour.
    edit(u"color"_s, [this](VOCustomColor& color) { color.setColor(toColor(u"0x"_s + tiColorEditor->text())); });
}

} // namespace rillex::custom
