/*
 * Draws an artwork with its hit area, holder child and icon colour, and sends a double click on a
 * picture or an icon to the editor.
 */
#include "diagrams/elements/fxg_shape.h"

#include "diagrams/data/items.h"
#include "fxg/elements/display_element.h"

namespace rillex::diagrams {

FXGShape::FXGShape()
{
    setAcceptsDoubleClick(true);
    addEventListener(PointerEvent::DoubleClick, { this, &FXGShape::doubleClicked });
}

void FXGShape::setXmlFXG(const Xml& artwork)
{
    DrawShape::setXmlFXG(artwork);
    if (takesPointerInBox)
        addHitArea();
    if (!isDistorted() || type() == STR_IMAGEHOLDER)
        addChild(mcObject());
    applyIconColor();
    // A custom image skips renderFxg, so the event is told here. Grid waits for it from each
    // artwork that it draws.
    if (isCustomImage(data()))
        dispatch(EVENT_SHAPE_DRAWN);
    else
        renderFxg();
}

QList<DisplayObject*> FXGShape::tintTargets()
{
    QList<DisplayObject*> targets;
    for (fxg::FXGPlacedElement* part : artworkParts()) {
        targets.append(part);
        // Goes one level down only: a "path1" deeper than a part's direct children takes no tint.
        targets += QList<DisplayObject*>(part->children().cbegin(), part->children().cend());
    }
    targets.removeIf([](const DisplayObject* target) { return target->name() != u"path1"; });
    return targets;
}

void FXGShape::doubleClicked(Event& event)
{
    const QString holdType = holdTypeOf(data());
    if (holdType == STR_IMAGE)
        askEditorInsteadOf(event, imageRequest());
    else if (holdType == STR_ICON || type() == STR_ICONS)
        askEditorInsteadOf(event, EVENT_ICON_MENU);
}

} // namespace rillex::diagrams
