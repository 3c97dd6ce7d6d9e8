/*
 * Lays out the toolkit's palette as a grid of colour buttons and passes a click on one of them to
 * its owner. createChildren makes an item for each entry of the palette's XML and listens for the
 * events that bubble up from them. These are stopped here; a selection is sent on as the gallery's
 * own COLOR_SELECTED with the same data. Positions follow from each item's index, and the height
 * follows from the number of items.
 */
#include "custom/view/controls/colorpicker/custom_color_palette_gallery.h"

#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/colorpicker/custom_color_palette_item.h"

namespace rillex::custom {

static constexpr int intColumnItemCount = 7;
static constexpr int greyRows = 2;

CustomColorPaletteGallery::CustomColorPaletteGallery()
    : CustomSprite(Input::On, Input::On), intPaddingV(scaled(6)), intColorItemSize(scaled(24)), intColorItemGap(scaled(8))
{
}

CustomColorPaletteGallery::~CustomColorPaletteGallery() = default;

void CustomColorPaletteGallery::createChildren()
{
    CustomSprite::createChildren();
    for (const Xml& color : EditorModel::instance().xmlColorPalette()) {
        const auto item = make<CustomColorPaletteItem>();
        // The size of the list before the item is appended, so the index equals the item's place
        // in arrItems.
        item->setIndex(int(arrItems.size()));
        item->setColor(toColor(color.attribute(u"value"_s)));
        item->setSize(intColorItemSize, intColorItemSize);
        addChild(item);
        arrItems += item;
    }
    resize();
    addEventListener(CustomColorPaletteItem::COLOR_ITEM_MOUSE_OVER, { this, &CustomColorPaletteGallery::raiseItem });
    addEventListener(CustomColorPaletteItem::COLOR_ITEM_MOUSE_OUT, { this, EditorUtil::stopEventPropagation });
    addEventListener(CustomColorPaletteItem::COLOR_ITEM_SELECTED, { this, &CustomColorPaletteGallery::colorSelected });
}

CustomColorPaletteItem* CustomColorPaletteGallery::getItemAt(int index) const
{
    return arrItems.value(index);
}

void CustomColorPaletteGallery::resize()
{
    const int step = intColorItemSize + intColorItemGap;
    // An extra gap parts the greys from the hues. At a scale factor of 1 a step is 32, so rows 0
    // to 4 start at 6, 38, 78, 110 and 142.
    const auto rowY = [&](int row) { return intPaddingV + row * step + (row < greyRows ? 0 : intColorItemGap); };
    if (unscaledWidth > 0 && !arrItems.isEmpty()) {
        for (const Ref<CustomColorPaletteItem>& item : std::as_const(arrItems))
            item->move(item->index() % intColumnItemCount * step, rowY(item->index() / intColumnItemCount));
        // Takes the start of the row after the last full one: 35 colours give rowY(5) = 174, and
        // with the lower padding a height of 180.
        unscaledHeight = rowY(int(arrItems.size() / intColumnItemCount)) + intPaddingV;
    }
    graphics().redraw([this](Graphics& g) {
        // Invisible, but it covers the gaps between the colours too.
        g.beginFill(0xffffff, 0);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
}

// The colour under the pointer is larger than its place.
void CustomColorPaletteGallery::raiseItem(EditorEvent& event)
{
    EditorUtil::stopEventPropagation(event);
    // Later children are painted over earlier ones, so the enlarged colour has to be last. This
    // shuffles the child order, which is why resize goes by index() and not by the place among the
    // children.
    setChildIndex(event.targetAs<DisplayObject>(), childCount() - 1);
}

void CustomColorPaletteGallery::colorSelected(EditorEvent& event)
{
    EditorUtil::stopEventPropagation(event);
    dispatch<EditorEvent>(COLOR_SELECTED, event.data, Bubbles::Yes);
}

void CustomColorPaletteGallery::removeAllItems()
{
    CustomSprite::removeAllItems();
    arrItems.clear();
}

} // namespace rillex::custom
