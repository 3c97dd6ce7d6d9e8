// Where everything in the colour picker stands, and what is drawn around it.

#include "custom/events/editor_event.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/colorpicker/color_disc.h"
#include "custom/view/controls/colorpicker/custom_color_palette.h"
#include "custom/view/controls/colorpicker/custom_color_palette_gallery.h"
#include "custom/view/controls/colorpicker/custom_color_palette_selector.h"
#include "custom/view/controls/hslider/h_slider_sprite.h"
#include "custom/view/controls/numeric_stepper_h_sprite.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

// Turning the arrow leaves the total height as it was, so the redraw is asked for separately:
// body, border and arrow have to be painted in their new places.
void CustomColorPalette::setBoolArrowPointingUp(bool up)
{
    if (std::exchange(_boolArrowPointingUp, up) == up)
        return;
    resize();
    invalidateDisplayList();
}

void CustomColorPalette::setArrowX(int x)
{
    // The caller gives the tip, but the left edge is kept: for an arrow 20 wide, a tip at 100 is
    // stored as 90. The value is not held within the picker's width.
    _intArrowX = x - intTriangleW / 2;
    resize();
}

// Stacks the visible parts from top to bottom, with y as the next free place. At a scale factor of
// 1, with one colour, no opacity and a gallery 180 high, the gallery starts at 15, the brightness
// row at 195, the hexadecimal row at 245, and the contents end at 295.
void CustomColorPalette::resize()
{
    // Written as a negation so that a width that is NaN returns here as well.
    if (!(width() > 0) || !spContents)
        return;
    int y = intPaddingTopBottom;
    spSelectedColorNavigator->setSize(width(), intHeaderH);
    if (spSelectedColorNavigator->isVisible()) {
        spSelectedColorNavigator->setY(y);
        y += intHeaderH + intPaddingTopBottom;
    }
    spGallery->move(intPaddingSides, y);
    spGallery->setWidth(width() - 2 * intPaddingSides); // this decides its height
    y += toInteger(spGallery->height());
    for (const Row* row : { &spBrightness, &spOpacity, &spHexEditor })
        y = placeRow(*row, y);
    spContents->setSize(width(), y);
    placeControls();

    const double height = intTriangleH + spContents->height();
    // Compared before setHeight overwrites the old value. The event goes out last, when all is in
    // place, and a listener that calls setArrowX in return causes no second one, as the height is
    // then equal.
    const bool changes = height != this->height();
    setHeight(height);
    placeArrow();
    if (changes)
        dispatch<EditorEvent>(HEIGHT_CHANGED);
}

int CustomColorPalette::placeRow(const Row& row, int y) const
{
    // A hidden row takes no room: the next one gets the same y.
    if (!row.view->isVisible())
        return y;
    row.view->move(intPaddingSides, y);
    row.view->setSize(width() - 2 * intPaddingSides, intRowH);
    EditorUtil::scaleIcon(row.icon);
    row.icon->setY(toInteger((intRowH - row.icon->height()) * 0.5));
    // Rounded up, with the field's margin on both sides, so that the text is not cut off.
    row.label->setWidth(std::ceil(row.label->textWidth() + 2 * TextField::margin));
    row.label->setHeight(std::ceil(row.label->textHeight() + 2 * TextField::margin));
    row.label->move(toInteger(row.icon->width() + intTextIconGapH), EditorUtil::getCenteredTextY(*row.label, intRowH));
    return y + intRowH;
}

void CustomColorPalette::placeControls() const
{
    // The controls are children of their rows, so this is the row's right edge and not the
    // picker's. At a scale factor of 1 it is 216: the disc stands at 198, the ground of the text
    // field at 123 and the field itself at 128, which ends 10 before the disc.
    const double right = width() - 2 * intPaddingSides;
    nsBrightness->setHeight(intRowH);
    nsBrightness->move(right - nsBrightness->width(), 0);
    hsliderOpacity->setHeight(intRowH);
    hsliderOpacity->move(right - hsliderOpacity->width(), 0);
    shHexColor->move(right - shHexColor->width(), toInteger((intRowH - shHexColor->height()) * 0.5));
    shHexEditorBG->move(
        shHexColor->x() - intTextIconGapH - tiColorEditor->width() - intTextEditorPadding, toInteger((intRowH - shHexEditorBG->height()) * 0.5));
    tiColorEditor->move(shHexEditorBG->x() + intTextEditorPadding, EditorUtil::getCenteredTextY(*tiColorEditor, intRowH));
}

void CustomColorPalette::placeArrow()
{
    // Without a position from setArrowX the arrow is centred anew at each layout.
    const int x = _intArrowX.value_or(toInteger((width() - intTriangleW) * 0.5));
    // Pointing up, the arrow takes the top and pushes the contents down by its height; pointing
    // down, it stands right below them.
    shArrow->move(x, _boolArrowPointingUp ? 0 : spContents->height());
    spContents->setY(_boolArrowPointingUp ? intTriangleH : 0);
    // A layout can run before the border has been made.
    if (!shBorder)
        return;
    shBorder->setY(spContents->y());
    shBorder->setSize(spContents->width(), spContents->height());
}

void CustomColorPalette::drawBG()
{
    if (!isValidSize() || !shBorder)
        return;
    const QRectF body = spContents->rectBounds();
    graphics().beginFill(_voStyle.bgColor);
    graphics().drawRoundRect(body.x(), body.y(), body.width(), body.height(), intCornerRadius);
    graphics().endFill();

    shHexEditorBG->graphics().redraw([this](Graphics& g) {
        g.beginFill(0xf5f5f5);
        g.drawRect(0, 0, shHexEditorBG->width(), shHexEditorBG->height());
        g.endFill();
    });
    shBorder->graphics().redraw([&](Graphics& g) {
        g.beginFill(_voStyle.borderColor);
        for (const Row* row : { &spBrightness, &spOpacity, &spHexEditor }) {
            // The line lies on the row's top edge. The row's y counts from spContents, and
            // placeArrow has put shBorder at the same origin, so no offset is needed.
            if (row->view->isVisible())
                g.drawRect(0, row->view->y(), body.width(), intBorder);
        }
        g.beginFill(_voStyle.borderColor);
        g.drawFrame(0, 0, body.width(), body.height(), intBorder, CornerRadii::all(intCornerRadius));
        g.endFill();
    });
    drawArrow(*shArrow, _boolArrowPointingUp);
}

} // namespace rillex::custom
