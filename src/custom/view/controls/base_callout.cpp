/*
 * Builds a small floating panel, draws the arrow beside it and takes it apart again. On first
 * display the hooks run in a fixed order, and each later layout runs resize() and then redraws
 * shadow and background. Closing drops the listeners, then the children, and only then sends the
 * event, so the owner hears of a panel that is already empty.
 */
#include "custom/view/controls/base_callout.h"

#include "custom/events/editor_event.h"
#include "custom/model/editor_constants.h"
#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/button_drop_down_item.h"

namespace rillex::custom {

// Members are initialised in the order in which the header declares them, so appScaleFactor has to
// stay ahead of each scaled() call, and intBorder ahead of intPaddingSides.
BaseCallout::BaseCallout()
    : appScaleFactor(EditorModel::instance().appScaleFactor()),
      intItemH(EditorConstants::intCalloutItemH()),
      intBorder(scaled(1)),
      intPaddingSides(intBorder),
      intPaddingTopBottom(scaled(12)),
      intButtonH(scaled(32)),
      intTriangleW(scaled(12)),
      intTriangleH(scaled(6)),
      intCornerRadius(scaled(5)),
      intShadowDistance(scaled(2))
{
    // A modal callout keeps the pointer from everything else, but leaves it as it looks.
    setStyle(u"modalTransparency"_s, 0);
    setStyle(u"modalTransparencyBlur"_s, 0);
}

void BaseCallout::setSelectedIndex(int index)
{
    _selectedIndex = index;
    selectedIndexChanged();
}

void BaseCallout::createChildren()
{
    Component::createChildren();
    _createdChildren = true;
    createCalloutItems();
    createBorder();
    updateData();
    resize();
    addEvents();
}

void BaseCallout::createBorder()
{
    if (!shBorder)
        shBorder = addChild(make<CustomShape>());
}

ButtonDropDownItem* BaseCallout::createDropDownButton(const Ref<DisplayObject>& icon, const QString& label, bool selected)
{
    const auto item = make<ButtonDropDownItem>();
    item->setSelected(selected);
    item->setLabel(label);
    item->setIcon(icon);
    return addChild(item);
}

void BaseCallout::updateDisplayList(double, double)
{
    resize();
    drawCalloutBG();
}

void BaseCallout::drawCalloutBG()
{
    graphics().clear();
    drawShadow();
    drawBG();
}

void BaseCallout::drawArrow(CustomShape& arrow, bool pointsUp) const
{
    const int tipX = intTriangleW / 2;
    const int tipY = pointsUp ? 0 : intTriangleH;
    const int sideY = intTriangleH - tipY;
    // The fill reaches one border beyond the shape, into the panel. With a height of 6 and a
    // border of 1, baseY is 7 for an arrow that points up and -1 for one that points down.
    const int baseY = pointsUp ? sideY + intBorder : -intBorder;
    arrow.graphics().redraw([&](Graphics& g) {
        g.beginFill(_voStyle.bgColor);
        g.moveTo(0, baseY);
        g.lineTo(intTriangleW, baseY);
        g.lineTo(tipX, tipY);
        g.endFill();
        if (intBorder <= 0)
            return;
        g.setLine(intBorder, _voStyle.borderColor);
        // The base gets no line, so arrow and panel show no seam.
        g.moveTo(0, sideY);
        g.lineTo(tipX, tipY);
        g.lineTo(intTriangleW, sideY);
    });
}

void BaseCallout::closePopup()
{
    removeAllItems();
    dispatch<EditorEvent>(CLOSE_POPUP);
}

void BaseCallout::removeAllItems()
{
    removeEvents();
    EditorUtil::removeAllItems(this);
    // createBorder() makes a shape only while this is null.
    shBorder = nullptr;
}

} // namespace rillex::custom
