// What lies inside holders: icons, pictures, texts and micro charts.

#include "diagrams/data/items.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/elements/grid.h"
#include "diagrams/elements/image_holder.h"
#include "diagrams/elements/percentage_micro_chart.h"
#include "diagrams/elements/text_element.h"
#include "diagrams/layouts/diagram_layout.h"
#include "diagrams/layouts/layout_geometry.h"
#include "diagrams/layouts/shape_fit.h"
#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams {

// An edit may have put anything into the place of an icon.
static std::optional<Content> contentOf(const QString& kind, const Control& child)
{
    // Only an icon's place is judged by the class of its element; the other kinds go by their name
    // alone.
    const bool isIcon = kind == STR_ICON || kind == STR_ICONS;
    if (kind == STR_MICRO_CHART || (isIcon && as<PercentageMicroChart>(&child)))
        return Content::microChart();
    if (isTextType(kind) || (isIcon && as<TextElement>(&child)))
        return Content::text();
    if (kind == STR_IMAGE || (isIcon && as<ImageHolder>(&child)))
        return Content::image();
    // This size has to be the one that updateShapeProperties() stored, or the icon would be placed
    // for another scale than it was drawn with.
    if (const DrawShape* icon = as<DrawShape>(&child); isIcon && icon)
        return Content::icon({ icon->actualWidth, icon->actualHeight });
    // Also for an icon's place with an element of some other class; updateChildPosition() then
    // leaves the child as it is.
    return {};
}

static void moveInto(const Control& holder, const ContentBox& bounds, Control& child)
{
    // The box counts from the holder's origin, but the child is placed in the same coordinates as
    // the holder: a holder at (100, 50) and a box at (10, 5) give (110, 55). So the holder needs
    // its place first, and its children have to be placed again whenever it moves.
    moveTo(child, QPointF(holder.x(), holder.y()) + bounds.box.topLeft());
}

// A grid takes its cell from the definition with the holder's name; any other holder goes through
// the entry of its shape.
std::optional<ContentBox> DiagramLayout::getBounds(const Xml& holderItem, const Control& holder, const QString& itemId, const Content& content) const
{
    const DiagramDataModel& model = DiagramDataModel::instance();
    if (const Grid* grid = as<Grid>(&holder)) {
        const Xml grids = model.xmlDefaultproperties.of(assetsOf(holderItem)).child(u"grids"_s);
        const Xml definition = grids.childWith(PROP_NAME, holderItem.attribute(PROP_NAME));
        return contentBoxInGrid(*grid, toInteger(itemId), definition.descendantWith(PROP_ITEM_ID, itemId), content);
    }

    // Two entries may describe the shape: one under the item's own name, one under the name for
    // the current style and number of nodes. The styled one wins as a whole, and the plain one
    // only supplies bounds that are missing there.
    const Xml plain = defaultPropertiesOf(holderItem);
    const Xml styled
        = defaultPropertiesOf(holderItem, model.getShapeName(holderItem, holderItem.parent(), _settings.defaultStyle, _settings.noOfNodes));
    HolderEntry entry { .shape = styled ? styled : plain, .place = {}, .bounds = {} };
    const bool isMultiple = holderItem.attribute(PROP_TYPE) == STR_MULTIPLEHOLDER;
    if (isMultiple)
        entry.place = entry.shape.childWith(PROP_ITEM_ID, itemId);
    const QString bounds = attributeOr(isMultiple ? entry.place : entry.shape, content.boundsAttribute, plain.attribute(content.boundsAttribute));
    // Bounds that give no rectangle become a null one, which contentBoxInShape() takes as the
    // whole artwork.
    entry.bounds = rectangleOf(bounds).value_or(QRectF());
    return contentBoxInShape(holderItem, holder, entry, content);
}

std::optional<ContentBox> DiagramLayout::boundsOfChild(const Xml& item, const ElementMap& elements, const Content& content) const
{
    const Control* holder = holderOf(item, elements);
    // Nothing when the holder isn't in the map yet, and the sizing methods below then leave their
    // element untouched. That is why holders have to be made before their children.
    return holder ? getBounds(item.parent(), *holder, item.attribute(PROP_ITEM_ID), content) : std::nullopt;
}

// Sizing

void DiagramLayout::updateShapeProperties(FXGShape& shape, const Xml& xmlFXG, const Xml& item, const ElementMap& elements)
{
    if (item.attribute(PROP_TYPE) != STR_ICONS) {
        sizeShape(shape, xmlFXG, item);
        return;
    }
    const QSizeF view = viewSizeOf(xmlFXG);
    if (const std::optional<ContentBox> bounds = boundsOfChild(item, elements, Content::icon(view))) {
        // The size of the artwork is kept apart from the scale, because contentOf() reads it again
        // when the icon is placed.
        shape.actualWidth = view.width();
        shape.actualHeight = view.height();
        resize(shape, view, bounds->scale);
    }
}

void DiagramLayout::updateImageProperties(ImageHolder& image, const Xml& item, const ElementMap& elements)
{
    if (const std::optional<ContentBox> bounds = boundsOfChild(item, elements, Content::image())) {
        image.actualWidth = bounds->box.width();
        image.actualHeight = bounds->box.height();
        resize(image, bounds->box.size());
    }
}

void DiagramLayout::updateMicroChartProperties(PercentageMicroChart& chart, const Xml& item, const ElementMap& elements)
{
    const Content content = Content::microChart();
    const std::optional<ContentBox> bounds = boundsOfChild(item, elements, content);
    if (!bounds)
        return;
    // Bounds exist only if the holder was found, so the pointer is valid here. A chart takes the
    // place of a holder of its own, while a holder with several children stays visible for the
    // others.
    if (!holdsSeveral(item.parent()))
        holderOf(item, elements)->setVisible(false);
    resize(chart, *content.naturalSize, bounds->scale);
}

std::optional<QSizeF> DiagramLayout::textBoxInHolder(Xml item, const ElementMap& elements) const
{
    const std::optional<ContentBox> bounds = boundsOfChild(item, elements, Content::text());
    if (!bounds)
        return {};
    // In a multiple holder each place has alignments of its own, so the entry is narrowed down to
    // the one with the item's id.
    Xml entry = defaultPropertiesOf(item.parent());
    if (item.parent().attribute(PROP_TYPE) == STR_MULTIPLEHOLDER)
        entry = entry.childWith(PROP_ITEM_ID, item.attribute(PROP_ITEM_ID));
    // Written back to the item, so that whatever reads its alignment later finds the holder's
    // where it had none.
    for (const QString& alignment : { PROP_TEXT_ALIGN, PROP_TEXT_VALIGN })
        item.setAttribute(alignment, attributeOr(item, alignment, entry.attribute(alignment)));
    // Only the size is needed at this point; updateChildPosition() works out the position from the
    // same bounds.
    return bounds->box.size();
}

// Placing

void DiagramLayout::positionShapeChildren(const Xml& holderItem, Control& holder, const ElementMap& elements)
{
    if (!holderItem.hasElements())
        return;
    const XmlList children = holderItem.elements();
    // With several children each one's own type decides. Otherwise the kind comes from the holder,
    // and only the first child is placed.
    if (holdsSeveral(holderItem)) {
        for (const Xml& child : children)
            updateChildPosition(child, child.attribute(PROP_TYPE), holder, elements);
    } else if (const QString kind = holdTypeOf(holderItem); kind != STR_IMAGE) { // a holder draws its picture itself
        updateChildPosition(children.first(), kind, holder, elements);
    }
}

void DiagramLayout::updateChildPosition(const Xml& item, const QString& kind, Control& holder, const ElementMap& elements)
{
    Control* child = elementOf(item, elements);
    const std::optional<Content> content = child ? contentOf(kind, *child) : std::nullopt;
    // A missing element, an unknown kind or a grid without the cell all end here, with neither
    // position nor visibility changed.
    const std::optional<ContentBox> bounds = content ? getBounds(item.parent(), holder, item.attribute(PROP_ITEM_ID), *content) : std::nullopt;
    if (!bounds)
        return;
    moveInto(holder, *bounds, *child);
    child->setVisible(item.attribute(PROP_SUB_TYPE) != STR_CALL_OUT && !isSwitchedOff(item));
    // Tested on the element and not on the kind, so a chart that stands in an icon's place hides
    // its holder as well.
    if (as<PercentageMicroChart>(child) && !holdsSeveral(item.parent()))
        holder.setVisible(false);
}

void DiagramLayout::positionMicroChart(const Xml& item, const ElementMap& elements)
{
    Control* chart = elementOf(item, elements);
    const std::optional<ContentBox> bounds = boundsOfChild(item, elements, Content::microChart());
    // Bounds imply that the holder is in the map, which the next step relies on.
    if (!chart || !bounds)
        return;
    moveInto(*holderOf(item, elements), *bounds, *chart);
    // Shown without the tests for call-outs and switched-off items that updateChildPosition()
    // makes; the holder's visibility isn't touched.
    chart->setVisible(true);
}

} // namespace rillex::diagrams
