/*
 * Draws one palette colour as a flat square and tells the gallery when the pointer enters or
 * leaves it and when it is clicked. The drawing goes to a child shape, made in createButtonItems
 * and redrawn by drawBG according to _isMouseOver. Each handler lets the base class act first and
 * then sends a bubbling event.
 */
#include "custom/view/controls/colorpicker/custom_color_palette_item.h"

#include "custom/events/editor_event.h"

namespace rillex::custom {

static constexpr int intRollOverBorder = 1; // pixels at every scale factor

CustomColorPaletteItem::CustomColorPaletteItem() : intShadowDistance(scaled(2))
{
    _boolDrawDefaultBG = false;
    intBorder = hairline();
}

void CustomColorPaletteItem::createButtonItems()
{
    shContent = addChild(make<CustomShape>());
}

void CustomColorPaletteItem::drawBG()
{
    ButtonBaseSprite::drawBG();
    // The base may ask for a drawing while there is no shape or no usable size yet.
    if (!shContent || !isValidSize())
        return;
    shContent->graphics().redraw([this](Graphics& g) {
        QRectF box(0, 0, unscaledWidth, unscaledHeight);
        const auto fill = [&](const QRectF& rect, quint32 color, double alpha) {
            g.beginFill(color, alpha);
            g.drawRect(rect.x(), rect.y(), rect.width(), rect.height());
        };
        const auto frame = [&](const QRectF& rect, double thickness, quint32 color, double alpha) {
            g.beginFill(color, alpha);
            g.drawFrame(rect.x(), rect.y(), rect.width(), rect.height(), thickness);
        };
        if (_isMouseOver) {
            // The box grows past the item's own bounds on each side, without changing its size or
            // the grid. With a border of 1, an item of 24 is painted from -1 to 25, and the pale
            // frame below reaches from -2 to 26.
            box.adjust(-intBorder, -intBorder, intBorder, intBorder);
            // The shadow is painted first, so the opaque colour covers all but its right and lower
            // edge.
            fill(box.translated(intShadowDistance, intShadowDistance), 0x000000, 0.25);
            fill(box, _color, 1);
            constexpr int outside = intRollOverBorder;
            frame(box.adjusted(-outside, -outside, outside, outside), outside, 0xffffff, 0.2);
        } else {
            fill(box, _color, 1);
            // The translucent dark frame lies on top of the fill and keeps a white colour visible
            // on a white ground.
            frame(box, intBorder, 0x000000, 0.25);
        }
        g.endFill();
    });
}

void CustomColorPaletteItem::rollOverHandler(Event& event)
{
    ButtonBaseSprite::rollOverHandler(event);
    dispatch<EditorEvent>(COLOR_ITEM_MOUSE_OVER, record({ { u"index"_s, index() }, { u"color"_s, _color } }), Bubbles::Yes);
}

void CustomColorPaletteItem::rollOutHandler(Event& event)
{
    ButtonBaseSprite::rollOutHandler(event);
    dispatch<EditorEvent>(COLOR_ITEM_MOUSE_OUT, record({ { u"index"_s, index() } }), Bubbles::Yes);
}

void CustomColorPaletteItem::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    // Sent for each click, also on the colour that was chosen last, since the item keeps no
    // selection of its own.
    dispatch<EditorEvent>(COLOR_ITEM_SELECTED, record({ { u"color"_s, _color } }), Bubbles::Yes);
}

void CustomColorPaletteItem::removeAllItems()
{
    ButtonBaseSprite::removeAllItems();
    shContent = nullptr;
}

} // namespace rillex::custom
