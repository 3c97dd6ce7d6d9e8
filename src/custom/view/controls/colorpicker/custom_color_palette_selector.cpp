/*
 * Shows a centred row of round buttons, one for each colour of a list, of which one is selected.
 * Whatever changes the list or the index goes through updateData, which makes the buttons match
 * the list and then calls resize to place them. A click comes up from a button, moves the
 * selection here and is sent on as COLOR_SELECTED with the button's index.
 */
#include "custom/view/controls/colorpicker/custom_color_palette_selector.h"

#include "custom/model/vo/vo_custom_color.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/colorpicker/color_selector_button.h"

namespace rillex::custom {

CustomColorPaletteSelector::CustomColorPaletteSelector() : CustomSprite(Input::On, Input::On), intButtonSize(scaled(24)), intGap(scaled(8))
{
    // A height to start with; it holds until the owner sets a size.
    unscaledHeight = scaled(60);
}

CustomColorPaletteSelector::~CustomColorPaletteSelector() = default;

void CustomColorPaletteSelector::createChildren()
{
    CustomSprite::createChildren();
    updateData();
    addEventListener(ColorSelectorButton::COLOR_SELECTOR_CLICK, { this, &CustomColorPaletteSelector::buttonClicked });
}

void CustomColorPaletteSelector::setData(const Ref<List>& colors, int selectedIndex)
{
    _colors = colors;
    _selectedIndex = selectedIndex;
    updateData();
}

void CustomColorPaletteSelector::setSelectedIndex(int index)
{
    _selectedIndex = index;
    updateData();
}

void CustomColorPaletteSelector::updateData()
{
    // Until then setData and setSelectedIndex just store their values.
    if (!initialized)
        return;
    // A missing list counts as empty, so no buttons are left and the loop below never reaches into
    // a null list.
    const qsizetype count = _colors ? _colors->size() : 0;
    // The buttons are remade only when their number changes. On a click it stays the same, so the
    // button whose event is being handled is not removed meanwhile.
    if (count != arrItems.size()) {
        EditorUtil::removeAllItems(this);
        arrItems.clear();
        for (int index = 0; index < count; ++index) {
            const auto item = make<ColorSelectorButton>();
            item->setIndex(index);
            item->setSize(intButtonSize, intButtonSize);
            addChild(item);
            arrItems += item;
        }
    }
    for (const Ref<ColorSelectorButton>& item : std::as_const(arrItems)) {
        // Handed over again even if it is the same object, because the picker edits its colours in
        // place.
        item->setVoColor(_colors->at(item->index()).as<VOCustomColor>());
        item->setSelected(item->index() == _selectedIndex);
    }
    resize();
}

void CustomColorPaletteSelector::buttonClicked(EditorEvent& event)
{
    EditorUtil::stopEventPropagation(event);
    // Deselects the other buttons, as the clicked one has marked only itself, and does so before
    // the owner hears of it.
    setSelectedIndex(event.data[u"index"_s].toInteger());
    dispatch<EditorEvent>(COLOR_SELECTED, event.data, Bubbles::Yes);
}

void CustomColorPaletteSelector::resize()
{
    const int step = intButtonSize + intGap;
    // The last button has no gap after it. Three buttons of 24 with gaps of 8 are 88 wide, so in a
    // width of 260 they start at 86, 118 and 150.
    const double x = (unscaledWidth - (arrItems.size() * step - intGap)) * 0.5;
    const double y = (unscaledHeight - intButtonSize) * 0.5;
    for (const Ref<ColorSelectorButton>& item : std::as_const(arrItems))
        item->move(toInteger(x + item->index() * step), toInteger(y));
    graphics().redraw([this](Graphics& g) {
        g.beginFill(0xffffff, 0);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
}

void CustomColorPaletteSelector::removeAllItems()
{
    CustomSprite::removeAllItems();
    arrItems.clear();
    _colors = nullptr;
}

} // namespace rillex::custom
