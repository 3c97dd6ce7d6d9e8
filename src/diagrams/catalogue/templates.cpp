/*
 * Provides the templates that diagrams are generated from, and finds the entries within them. A
 * linear or circular template is put together from its menu item and its metadata entry, then kept
 * in DiagramDataModel under the diagram's name; others are taken from there once they have been
 * loaded. Callers of getXmlLoadedDiagramData() receive a copy, while templateOf() gives the shared
 * one, where a change shows for everyone. Hero image entries are found by names that grow with
 * device and orientation.
 */
#include "diagrams/catalogue/templates.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/data/items.h"

namespace rillex::diagrams::DiagramUtils {

static Xml buildTemplate(const QString& diagramName, const QString& category)
{
    static const QStringList always { PROP_METADATA_TYPE_NAME, PROP_NODE_LAYOUT_OPTIONS, PROP_DIAGRAM_SUB_TYPE, PROP_DIAGRAM_ALIGNMENT,
        PROP_ANIMATE_ELEMENT, PROP_CONTROL_PERCENT, PROP_DIAGRAM_LAYOUT, PROP_NODE_LAYOUT, PROP_UNIQUE_STYLE_LIST };
    static const QStringList whereGiven { PROP_DEFAULT_NODE, PROP_DEFAULT_STYLE, PROP_STYLE_LIST, PROP_SUPPORTED_SHAPES,
        PROP_SUPPORTED_ADDITIONAL_HOLDER, PROP_SUPPORTED_ANIMATION_LIST, PROP_SUPPORTED_DIAGRAM_ALIGNMENT, PROP_SELECTED_ICON_PLACEHOLDER,
        PROP_SELECTED_IMAGE_PLACEHOLDER, PROP_SELECTED_TEXT_PLACEHOLDER, PROP_SELECTED_MULTIPLE_HOLDER, PROP_SELECTED_SHAPE,
        PROP_SELECTED_NODES_ICON_PLACEHOLDER, PROP_SELECTED_NODES_IMAGE_PLACEHOLDER, PROP_SELECTED_NODES_TEXT_PLACEHOLDER,
        PROP_SELECTED_NODES_MULTIPLE_HOLDER, PROP_SELECTED_NODES_SHAPE, PROP_NODE_ORDER, PROP_NODE_ITEM_ORDER, PROP_ALTERNATIVE_NODE_ITEM_ORDER,
        PROP_IMAGEPLACEHOLDER, PROP_CUSTOM_SHAPE, PROP_ADDITIONAL_HOLDER, PROP_PRIMARY_TYPE, PROP_SECONDARY_TYPE, PROP_ANIMATE_ELEMENT_TYPES,
        PROP_ICON_PLACEHOLDER_SIZE, PROP_IMAGE_PLACEHOLDER_SIZE, PROP_TEXT_PLACEHOLDER_SIZE, PROP_MULTIPLE_PLACEHOLDER_SIZE,
        PROP_MODIFY_SHAPE_PLACEHOLDER_SIZE, PROP_SELECTED_MODIFY_SHAPE, STR_CUSTOMHOLDER, u"singleColorTheme"_s, PROP_IS_COMMON, PROP_LAYOUT_GAP,
        PROP_ANIMATE_ELEMENT_EDGES, PROP_GRAPHIC_AREA, PROP_SUPPORTED_NODES, PROP_DIAGRAM_LAYOUT_OPTIONS, PROP_IS_LIST, PROP_ADDITIONAL_NODE_LAYOUT,
        PROP_GRID_IN_NARROW_PLACE };

    const Xml item = getDiagramItemXml(diagramName, category);
    const Xml entry = DiagramDataModel::instance().xmlLinearMetaDataList.current().childWith(PROP_NAME, item.attribute(PROP_METADATA_TYPE_NAME));
    // Both are needed: the item gives the attributes, the entry the elements. This check also
    // makes first() below possible.
    if (!item || !entry.hasElements())
        return {};
    // The copy keeps the catalogue's own entry free of the attributes set below, as several
    // diagrams can name the same metadata type.
    Xml built = entry.elements().first().copy();
    built.setAttribute(PROP_DIAGRAM_NAME, diagramName);
    copyAttributes(item, built, always);
    copyGivenAttributes(item, built, whereGiven);
    return built;
}

Xml getXmlLoadedDiagramData(const QString& diagramName, const QString& diagramType, const QString& subCategory, const QString& category)
{
    ResourceCache<Xml>& templates = DiagramDataModel::instance().arrLoadedDiagramData;
    Xml kept = templates.value(diagramName);
    // Building happens once for each name, since the result is inserted below and found by the
    // next call.
    if (!kept && isLaidOutType(diagramType))
        kept = buildTemplate(diagramName, category);
    if (!kept)
        return {};
    templates.insert(diagramName, kept);
    // The kept template gets these attributes as well as the copy, so templateOf() sees them. Each
    // call writes them anew, and the latest caller's type and categories stand.
    kept.setAttribute(PROP_DIAGRAM_TYPE, diagramType.isEmpty() ? STR_NON_LINEAR : diagramType);
    kept.setAttribute(PROP_DIAGRAM_CATEGORY, category);
    kept.setAttribute(PROP_DIAGRAM_SUB_CATEGORY, subCategory);
    return kept.copy();
}

Xml templateOf(const Xml& diagramData)
{
    return DiagramDataModel::instance().arrLoadedDiagramData.value(diagramData.attribute(PROP_DIAGRAM_NAME));
}

Xml nodeEntryOf(const Xml& templateOrDevice, const QString& nodeCount)
{
    return templateOrDevice.childWith(PROP_NODE, nodeCount);
}

Xml getHeroImagesDeviceData(const Xml& diagramTemplate, const QString& device)
{
    const QString chosen = device.isEmpty() ? entryOf(diagramTemplate.attribute(PROP_SUPPORTED_DEVICE)) : device;
    // Entry names are composed level by level: for "Phones" with "Tablet" and "Portrait" this
    // finds "PhonesTablet", and getHeroImagesDiagramData() then looks for "PhonesTabletPortrait"
    // below the node count.
    return diagramTemplate.childWith(PROP_DIAGRAM_NAME, diagramTemplate.attribute(PROP_DIAGRAM_NAME) + chosen);
}

Xml getHeroImagesDiagramData(const Xml& diagramTemplate, const QString& nodeCount, const QString& device, const QString& orientation)
{
    const Xml deviceEntry = getHeroImagesDeviceData(diagramTemplate, device);
    const QString chosen = orientation.isEmpty() ? entryOf(deviceEntry.attribute(PROP_SUPPORTED_ORIENTATION)) : orientation;
    const Xml entry = nodeEntryOf(deviceEntry, nodeCount).childWith(PROP_DIAGRAM_NAME, deviceEntry.attribute(PROP_DIAGRAM_NAME) + chosen).copy();
    // Marking comes after copy(), so the kept template doesn't change.
    markHighlights(metadataOf(entry));
    return entry;
}

void markHighlights(const Xml& metadata)
{
    for (Xml text : metadata.descendants(u"text"_s)) {
        // An attribute that has a value stays as it is, even "false"; a highlight that was
        // switched off is not switched on again.
        if (text.attribute(PROP_TYPE) == STR_HIGHLIGHT && text.attribute(PROP_HIGHLIGHTED).isEmpty())
            text.setAttribute(PROP_HIGHLIGHTED, true);
    }
}

XmlList getDiagramImageNodes(const Xml& diagramData)
{
    if (getDiagramAssetName(diagramData.attribute(PROP_DIAGRAM_SUB_CATEGORY), diagramData.attribute(PROP_DIAGRAM_CATEGORY))
        != STR_CATEGORY_HERO_IMAGES)
        return {};
    const XmlList shapes = metadataOf(diagramData).elements(u"fxg"_s);
    const XmlList ofFirstNode = thoseWith(shapes, PROP_NODE, nodeName(1));
    // The first node's shapes take precedence. Where it has none, the pictures are recognised by
    // the default placeholder's path.
    return ofFirstNode.isEmpty() ? thoseWith(shapes, PROP_PLACEHOLDER_IMAGE_PATH, u"placeholderimages/placeholder.png"_s) : ofFirstNode;
}

} // namespace rillex::diagrams::DiagramUtils
