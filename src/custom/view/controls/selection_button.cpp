/*
 * Lays out a mark and a label side by side and leaves the look of the mark to the subclass.
 * createMark supplies the sprite once, and drawMark paints it with each background.
 */
#include "custom/view/controls/selection_button.h"

#include "custom/utils/editor_util.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

SelectionButton::SelectionButton(EditorStyle style) : intTickW(scaled(16))
{
    _voStyle = EditorStyleModel::instance().style(style);
    _selectable = true;
    intBorder = hairline();
    _boolDrawDefaultBG = false;
}

void SelectionButton::setHAlignLeft(bool left)
{
    _hAlignLeft = left;
    // The side decides the text's alignment as well as both places, so format and layout are
    // redone.
    updateColorStyles();
    resize();
}

void SelectionButton::createButtonItems()
{
    LabelledButton::createButtonItems();
    spMark = addChild(createMark());
}

void SelectionButton::updateColorStyles()
{
    _voStyle.hAlignText = _hAlignLeft ? u"left"_s : u"right"_s;
    EditorUtil::applyButtonTextFormat(textDisplay, _voStyle, labelState());
}

void SelectionButton::resizeChildren()
{
    LabelledButton::resizeChildren();
    if (!isValidSize() || !textDisplay)
        return;
    // A button lower than the smallest mark is raised to its height.
    unscaledHeight = std::max<double>(unscaledHeight, intTickW);
    const double textHeight = labelHeight();
    const double fieldHeight = std::ceil(textHeight + intTextOffsetH);
    // With scaled(4) as 4 and a smallest side of 16, a field 30 high gives a mark of 26, and one
    // 18 high gives 16 instead of 14.
    const int side = std::max(toInteger(fieldHeight - scaled(4)), intTickW);
    const int markX = _hAlignLeft ? 0 : toInteger(unscaledWidth - side);
    const int labelX = _hAlignLeft ? markX + side + intGap : 0;

    spMark->setSize(side, side);
    spMark->move(markX, toInteger((unscaledHeight - side) * 0.5));
    textDisplay->setWidth(toInteger(_hAlignLeft ? unscaledWidth - labelX : markX - intGap));
    textDisplay->setHeight(fieldHeight);
    textDisplay->move(labelX, toInteger((unscaledHeight - textHeight) * 0.5) - intTextOffsetY);
}

void SelectionButton::drawBG()
{
    LabelledButton::drawBG();
    // The background can be drawn while there is no mark.
    if (spMark)
        drawMark();
}

void SelectionButton::removeAllItems()
{
    LabelledButton::removeAllItems();
    spMark = nullptr;
}

} // namespace rillex::custom
