/*
 * Works out what a user can choose for a diagram, from its layouts to its styles and devices. Many
 * of the lists are comma-separated attributes of the diagram's template, narrowed by what the data
 * has selected already; an empty list means that there is nothing to choose. Some of the calls
 * also write to the diagram they are given: where nothing is selected yet, the first choice is
 * entered. The order of calls can therefore matter, as the styles depend on the selected shape.
 */
#include "diagrams/catalogue/option_lists.h"

#include "diagrams/catalogue/templates.h"
#include "diagrams/data/items.h"
#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams::DiagramPropertyUtils {

using namespace DiagramUtils;

namespace {

QStringList listOf(const Xml& element, const QString& attribute)
{
    // Empty parts are skipped so that a missing attribute gives an empty list and not one empty
    // entry; the callers test with isEmpty().
    return element.attribute(attribute).split(u',', Qt::SkipEmptyParts);
}

bool isLinear(const Xml& diagramData)
{
    return diagramData.attribute(PROP_DIAGRAM_TYPE) == STR_LINEAR && templateOf(diagramData);
}

QStringList offerForMetadata(const Xml& diagramData, const QString& offered, const QString& selected)
{
    const QStringList choices = listOf(templateOf(diagramData), offered);
    // A choice that was made before is left alone, even if it isn't among those offered. The
    // metadata is the diagram's own, so the caller sees the new selection.
    if (Xml metadata = metadataOf(diagramData); !choices.isEmpty() && metadata.attribute(selected).isEmpty())
        metadata.setAttribute(selected, choices.first());
    return choices;
}

// The items that an option orders, without those that are switched off.
QStringList shownOrder(const Xml& option, const QString& hidden)
{
    QStringList ids;
    for (const QString& entry : listOf(option, PROP_NODE_ITEM_ORDER)) {
        if (!entry.contains(hidden))
            ids.append(partOf(entry, 0));
    }
    return ids;
}

// Of options that come to the same, the current one stays, or else the first.
XmlList distinctOptions(const Xml& group, const QString& current, const QString& hidden)
{
    // The current option's order is noted first, so that an equal option ahead of it is dropped.
    // If A and B are alike and B is current, A, B, C come to B, C; with none current they come to
    // A, C.
    const Xml chosen = group.childWith(PROP_NAME, current);
    QList<QStringList> seen;
    if (chosen)
        seen.append(shownOrder(chosen, hidden));
    XmlList options;
    for (const Xml& option : group.elements()) {
        const QStringList order = shownOrder(option, hidden);
        if (option == chosen || !seen.contains(order))
            options.append(option);
        seen.append(order);
    }
    return options;
}

} // namespace

QStringList getDiagramSupportedLayouts(Xml diagramData)
{
    if (!templateOf(diagramData))
        return {};
    // Here the data lists its layouts itself. For the other linear diagrams the same attribute
    // names a group of the node layout catalogue.
    if (!isLinear(diagramData) || !diagramData.attribute(PROP_DIAGRAM_LAYOUT).isEmpty())
        return listOf(diagramData, PROP_NODE_LAYOUT_OPTIONS);

    const QString groupName = diagramData.attribute(PROP_NODE_LAYOUT_OPTIONS);
    const Xml group = DiagramDataModel::instance().xmlNodeLayout.current().childWith(PROP_NAME, u"NodeAlignment"_s).childWith(PROP_NAME, groupName);
    // The first option becomes the current one before equal ones are dropped, so that it is the
    // one that stays.
    XmlList options = group.elements();
    if (!options.isEmpty() && diagramData.attribute(PROP_NODE_ITEM_ORDER).isEmpty())
        diagramData.setAttribute(PROP_NODE_ITEM_ORDER, options.first().attribute(PROP_NAME));

    const QString subType = diagramData.attribute(PROP_DIAGRAM_SUB_TYPE);
    // The diagonal sub types share the names of the vertical layouts.
    QString ending = subType == STR_DIAGONAL_BOTTOM_TO_TOP || subType == STR_DIAGONAL_TOP_TO_BOTTOM ? STR_VERTICAL : subType;
    // A missing attribute counts as switched on. With both switched off, the diagram is treated as
    // one without the primary part.
    const bool hasPrimary = attributeOr(diagramData, PROP_PRIMARY_TYPE, u"true"_s) == u"true";
    if (!hasPrimary || attributeOr(diagramData, PROP_SECONDARY_TYPE, u"true"_s) != u"true") {
        options = distinctOptions(group, diagramData.attribute(PROP_NODE_ITEM_ORDER), hasPrimary ? u"secondary"_s : u"primary"_s);
        ending += hasPrimary ? u"_Primary"_s : u"_Secondary"_s;
    }
    QStringList choices;
    for (const Xml& option : std::as_const(options))
        choices.append(groupName + u'_' + option.attribute(PROP_NAME) + u'_' + ending);
    return choices;
}

QStringList getSupportedAdditionalHolders(const Xml& diagramData)
{
    return isLinear(diagramData) ? listOf(templateOf(diagramData), PROP_SUPPORTED_ADDITIONAL_HOLDER) : QStringList();
}

QStringList getDiagramAlignments(const Xml& diagramData)
{
    if (!isLinear(diagramData))
        return {};
    if (!diagramData.attribute(PROP_DIAGRAM_LAYOUT).isEmpty())
        return listOf(templateOf(diagramData), PROP_DIAGRAM_LAYOUT_OPTIONS);
    // A template's own list replaces the general one below entirely.
    if (const QStringList own = listOf(templateOf(diagramData), PROP_SUPPORTED_DIAGRAM_ALIGNMENT); !own.isEmpty())
        return own;

    // Overlapping needs a visible shape and no additional holder. There are 12 choices with it and
    // 10 without.
    const bool mayOverlap
        = metadataOf(diagramData).attribute(PROP_SELECTED_SHAPE) != STR_EMPTY_SHAPE && !isSwitchedOn(diagramData.attribute(PROP_ADDITIONAL_HOLDER));
    QStringList choices { STR_HORIZONTAL, STR_VERTICAL };
    for (const QString& alignment : { STR_ALTERNATIVE, STR_OVERLAPPING, STR_ASCENDING_ORDER, STR_DESCENDING_ORDER }) {
        if (mayOverlap || alignment != STR_OVERLAPPING)
            choices << STR_HORIZONTAL + u'_' + alignment << STR_VERTICAL + u'_' + alignment;
    }
    return choices << STR_DIAGONAL_BOTTOM_TO_TOP << STR_DIAGONAL_TOP_TO_BOTTOM;
}

QStringList getDiagramSupportedShapes(Xml diagramData)
{
    QStringList shapes = offerForMetadata(diagramData, PROP_SUPPORTED_SHAPES, PROP_SELECTED_SHAPE);
    // The counterpart to getDiagramAlignments(), which doesn't offer overlapping for the empty
    // shape.
    if (diagramData.attribute(PROP_DIAGRAM_ALIGNMENT) == STR_OVERLAPPING)
        shapes.removeAll(STR_EMPTY_SHAPE);
    return shapes;
}

QStringList getDiagramSupportedHighlightCallout(Xml diagramData)
{
    return offerForMetadata(diagramData, PROP_SUPPORTED_HIGHLIGHT_CALLOUT, PROP_SELECTED_HIGHLIGHT_CALLOUT);
}

QStringList getDiagramSupportedStyles(const Xml& diagramData)
{
    Xml offering = templateOf(diagramData);
    // A template with devices has its styles in the entry for the node count, device and
    // orientation, not at its top.
    if (!offering.attribute(PROP_SUPPORTED_DEVICE).isEmpty()) {
        offering = getHeroImagesDiagramData(offering, diagramData.attribute(PROP_DEFAULT_NODE), diagramData.attribute(PROP_SELECTED_DEVICE),
            diagramData.attribute(PROP_SELECTED_ORIENTATION));
    }
    QStringList styles = listOf(offering, PROP_STYLE_LIST);
    if (const QString shape = metadataOf(diagramData).attribute(PROP_SELECTED_SHAPE); !shape.isEmpty()) {
        // Both the template and the shape must have a style. A shape that the catalogue doesn't
        // know leaves none.
        const QStringList ofShape = listOf(DiagramDataModel::instance().xmlDiagramSupportedShapeStyle.standard.child(shape), u"Styles"_s);
        styles.removeIf([&](const QString& style) { return !ofShape.contains(style); });
    }
    return styles;
}

QStringList getDiagramUniqueStyles(const Xml& diagramData)
{
    QStringList styles = listOf(templateOf(diagramData), PROP_UNIQUE_STYLE_LIST);
    // A style that is in the plain list too isn't offered as a unique one.
    styles.removeIf([plain = templateOf(diagramData).attribute(PROP_STYLE_LIST)](const QString& style) { return plain.contains(style); });
    return styles;
}

QStringList getDiagramDeviceList(const Xml& diagramData)
{
    return listOf(templateOf(diagramData), PROP_SUPPORTED_DEVICE);
}

QStringList getDiagramDeviceOrientationList(const Xml& diagramData)
{
    if (getDiagramDeviceList(diagramData).isEmpty())
        return {};
    // The orientations are those of the selected device, so they change with it.
    return listOf(getHeroImagesDeviceData(templateOf(diagramData), diagramData.attribute(PROP_SELECTED_DEVICE)), PROP_SUPPORTED_ORIENTATION);
}

QStringList getDiagramImageplacement(const Xml& diagramData)
{
    if (!diagramData)
        return {};
    // Without a sub type the diagram counts as horizontal.
    const QString ending = u'_' + attributeOr(diagramData, PROP_DIAGRAM_SUB_TYPE, STR_HORIZONTAL);
    return { STR_LEFT + ending, STR_RIGHT + ending, STR_TOP + ending, STR_BOTTOM + ending };
}

QStringList getDiagramCustomShape(const Xml& diagramData)
{
    const QString subType = diagramData.attribute(PROP_DIAGRAM_SUB_TYPE);
    if (diagramData.attribute(PROP_CUSTOM_SHAPE).isEmpty() || !(runsAcross(subType) || runsDown(subType)))
        return {};
    // The custom shape goes beside the run of the nodes: above or below where they run across,
    // left or right where they run down. Other sub types have returned by now.
    return runsAcross(subType) ? QStringList { STR_TOP, STR_BOTTOM } : QStringList { STR_LEFT, STR_RIGHT };
}

} // namespace rillex::diagrams::DiagramPropertyUtils
