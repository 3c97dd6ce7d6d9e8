/*
 * Shows a label on a background whose colour follows the state of the row. The setters for data,
 * label and state store the value and invalidate the display. updateDisplayList then clears the
 * graphics, draws the background and lays out the contents, and subclasses can replace either of
 * the last two steps.
 */
#include "runtime/component/item_renderer.h"

#include "runtime/component/styled_text.h"

namespace rillex {

void ItemRenderer::createChildren()
{
    Component::createChildren();
    setChildrenAcceptPointer(false);
    _display = addChild(make<StyledText>());
    _display->setText(_label);
}

void ItemRenderer::setData(const Value& data)
{
    // Not compared with the former item, so the same item handed in again is drawn again.
    _data = data;
    invalidateDisplayList();
}

void ItemRenderer::setLabel(const QString& label)
{
    if (label == _label)
        return;
    _label = label;
    if (_display)
        _display->setText(label);
    invalidateDisplayList();
}

void ItemRenderer::setSelected(bool selected)
{
    if (selected == _selected)
        return;
    _selected = selected;
    invalidateDisplayList();
}

void ItemRenderer::setPointerState(bool hovered, bool pressed)
{
    if (hovered == _hovered && pressed == _pressed)
        return;
    _hovered = hovered;
    _pressed = pressed;
    invalidateDisplayList();
}

void ItemRenderer::styleChanged(const QString& key)
{
    if (_display)
        _display->applyStyles();
    Component::styleChanged(key);
}

void ItemRenderer::measure()
{
    const QSizeF text = _display->preferredSize();
    // Leaves 10 at each side and 5 above and below; layoutContents takes the same 20 off the
    // width.
    setMeasuredSize(text.width() + 20, text.height() + 10);
}

void ItemRenderer::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    graphics().clear();
    drawBackground(width, height);
    layoutContents(width, height);
}

void ItemRenderer::layoutContents(double width, double height)
{
    const double textHeight = _display->preferredSize().height();
    _display->setWidth(std::max(0.0, width - 20));
    _display->setHeight(textHeight);
    // In a row 40 high, text of 17 starts at 11, a whole pixel.
    _display->move(10, std::floor((height - textHeight) / 2));
}

void ItemRenderer::drawBackground(double width, double height)
{
    // Pressed and selected look the same and win over hovered.
    const quint32 color = _pressed || _selected ? 0xdfe1e1 : _hovered ? 0xf0f0f0 : 0xffffff;
    graphics().beginFill(color);
    graphics().drawRect(0, 0, width, height);
    graphics().endFill();
}

} // namespace rillex
