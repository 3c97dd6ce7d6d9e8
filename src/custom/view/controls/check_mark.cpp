/*
 * Paints a check box's box and tick from the state, style, border and corner radius handed to
 * draw. The tick is an artwork child made in createChildren; resize centres it, and draw shows,
 * hides and tints it. Without the artwork the box is still drawn and the tick steps are skipped.
 */
#include "custom/view/controls/check_mark.h"

#include "custom/utils/editor_util.h"
#include "runtime/asset/artwork_library.h"

namespace rillex::custom {

void CheckMark::createChildren()
{
    CustomSprite::createChildren();
    _tick = artwork::create(u"ic_misc_checkboxtick"_s);
    if (!_tick)
        return;
    // Hidden until a first draw knows the state.
    _tick->setVisible(false);
    addChild(_tick);
    resize();
}

void CheckMark::resize()
{
    if (!_tick)
        return;
    EditorUtil::scaleIcon(_tick);
    _tick->move(roundHalfUp((unscaledWidth - _tick->width()) * 0.5), roundHalfUp((unscaledHeight - _tick->height()) * 0.5));
}

void CheckMark::draw(const VOButtonState& state, const VOComponentStyle& style, int border, int cornerRadius)
{
    const bool isFilled = state.selected || state.mouseDown;
    // A selected box takes colour 2 while pressed, even though the pointer is over it too, else 1
    // or 0. An unselected box that is pressed takes 0, the look it gets once ticked.
    const int fill = !state.selected ? 0 : state.mouseDown ? 2 : state.mouseOver ? 1 : 0;
    const quint32 boxColor = isFilled ? style.extraColors.value(fill) : state.mouseOver ? style.bgColorMouseOver : style.bgColor;
    const double radius = cornerRadius;
    graphics().redraw([&](Graphics& g) {
        g.beginFill(boxColor);
        g.drawRoundRect(0, 0, unscaledWidth, unscaledHeight, radius);
        if (!isFilled) {
            g.beginFill(state.mouseOver ? style.borderColorMouseOver : style.borderColor);
            g.drawFrame(0, 0, unscaledWidth, unscaledHeight, border, CornerRadii::all(radius));
        }
        g.endFill();
    });
    if (!_tick)
        return;
    // Under the pointer the tick shows what a click would bring.
    _tick->setVisible(state.enabled && (isFilled || state.mouseOver));
    // On a filled box the tick has the background's colour to stand out from the fill; on an empty
    // one it takes the third extra colour.
    EditorUtil::applyColorTransform(_tick, isFilled ? style.bgColor : style.extraColors.value(2));
}

void CheckMark::removeAllItems()
{
    CustomSprite::removeAllItems();
    _tick = nullptr;
}

} // namespace rillex::custom
