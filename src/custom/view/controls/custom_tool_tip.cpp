/*
 * Sizes a panel around one text field and keeps a small arrow on its top or bottom edge. A new
 * label runs resize(), which measures the text, derives the panel and the overall size from it and
 * calls placeArrow(); a new arrow target goes straight to placeArrow(). Label and target are kept
 * in fields, so both may be set before createCalloutItems() has made the children.
 */
#include "custom/view/controls/custom_tool_tip.h"

#include "custom/events/editor_event.h"
#include "custom/model/editor_style_model.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

CustomToolTip::CustomToolTip() : intPaddingH(scaled(15)), intPaddingV(scaled(8)), intTextOffsetW(scaled(6)), intTextOffsetH(scaled(6))
{
    intCornerRadius = scaled(4);
    intTriangleW = scaled(8);
    intTriangleH = scaled(4);
    intShadowDistance = 0;
    _voStyle = EditorStyleModel::instance().style(EditorStyle::voToolTip);
    setAcceptsPointer(false);
    setChildrenAcceptPointer(false);
}

void CustomToolTip::createCalloutItems()
{
    spTextContainer = addChild(make<CustomSprite>());
    textDisplay = spTextContainer->addChild(EditorUtil::createTextField(_label, {}, {}, _voStyle));
    shArrow = addChild(make<CustomShape>());
    shArrow->setSize(intTriangleW, intTriangleH);
}

void CustomToolTip::createBorder()
{
    BaseCallout::createBorder();
    // Puts the arrow last in the child order, so that it is drawn over the panel.
    setChildIndex(shArrow, childCount() - 1);
}

void CustomToolTip::setLabel(const QString& label)
{
    _label = label;
    if (textDisplay)
        textDisplay->setText(label);
    resize();
}

void CustomToolTip::setArrowDetails(int stageX, bool top)
{
    _intArrowX = stageX;
    _boolArrowTop = top;
    placeArrow();
}

void CustomToolTip::resize()
{
    if (!textDisplay)
        return;
    constexpr double emptyWidth = 5;
    // At scale 1, a text 40.3 wide gives ceil(40.3 + 6) = 47 for the field and 47 + 2 * 15 = 77
    // for the panel. An empty label keeps a small fixed width instead.
    textDisplay->setWidth(_label.isEmpty() ? emptyWidth : std::ceil(textDisplay->textWidth() + intTextOffsetW));
    textDisplay->setHeight(toInteger(textDisplay->textHeight() + intTextOffsetH));

    const QSizeF panel(textDisplay->width() + 2 * intPaddingH, textDisplay->height() + 2 * intPaddingV);
    textDisplay->move(intPaddingH, EditorUtil::getCenteredTextY(*textDisplay, panel.height()));
    spTextContainer->setSize(panel.width(), panel.height());
    const QSizeF size(panel.width(), panel.height() + intTriangleH);
    // Compared before the setters below overwrite the old size.
    const bool changes = size != QSizeF(width(), height());
    setHeight(size.height());
    setWidth(size.width());
    placeArrow();
    if (changes)
        dispatch<EditorEvent>(SIZE_CHANGED);
}

void CustomToolTip::placeArrow()
{
    if (!shArrow)
        return;
    // The optional is tested for presence, so a stage position of 0 counts as a target. The
    // position is converted because the arrow is placed in this view's own coordinates.
    const int middle = toInteger(_intArrowX ? fromStage(QPointF(*_intArrowX, 0)).x() : width() * 0.5);
    // The arrow takes a strip of intTriangleH. On top, it pushes the panel down by that much;
    // otherwise the panel stays at 0 and the arrow sits below it.
    spTextContainer->setY(_boolArrowTop ? intTriangleH : 0);
    shArrow->move(toInteger(middle - intTriangleW * 0.5), _boolArrowTop ? 0 : toInteger(height() - intTriangleH));
    drawCalloutBG();
}

void CustomToolTip::drawBG()
{
    if (!isValidSize() || !shArrow)
        return;
    // The panel's size, not this view's, which also includes the arrow's strip.
    const double width = spTextContainer->width();
    const double height = spTextContainer->height();
    const double radius = intCornerRadius;
    spTextContainer->graphics().redraw([&](Graphics& g) {
        g.beginFill(_voStyle.bgColor);
        g.drawRoundRect(0, 0, width, height, radius);
        g.beginFill(_voStyle.borderColor);
        g.drawFrame(0, 0, width, height, intBorder, CornerRadii::all(radius));
        g.endFill();
    });
    drawArrow(*shArrow, _boolArrowTop);
}

void CustomToolTip::removeAllItems()
{
    BaseCallout::removeAllItems();
    spTextContainer = nullptr;
    textDisplay = nullptr;
    shArrow = nullptr;
    _label.clear();
}

} // namespace rillex::custom
