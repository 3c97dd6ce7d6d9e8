/*
 * Builds the data of a new diagram: one element with the settings chosen from a template, and the
 * items under it. getDiagramData() writes the node count and the settings first, because later
 * steps read them back from the data; then it fetches the items, sets the size and lets a device
 * replace both. getDefaultDiagramData() derives the node count from the number of texts and hands
 * the texts to getUpdatedMetaData() at the end.
 */
#include "diagrams/data/generation.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/items.h"
#include "diagrams/data/name_patterns.h"
#include "diagrams/data/texts.h"

namespace rillex::diagrams::DiagramUtils {

static void copySettings(const Xml& diagramTemplate, Xml data)
{
    copyGivenAttributes(diagramTemplate, data,
        { PROP_NODE_LAYOUT_OPTIONS, PROP_METADATA_TYPE_NAME, PROP_DIAGRAM_SUB_TYPE, PROP_DIAGRAM_ALIGNMENT, PROP_ANIMATE_ELEMENT,
            PROP_CONTROL_PERCENT, PROP_DIAGRAM_LAYOUT, PROP_ANIMATE_ELEMENT_EDGES, PROP_NODE_ITEM_ORDER, PROP_ALTERNATIVE_NODE_ITEM_ORDER,
            PROP_NODE_LAYOUT, PROP_CUSTOM_SHAPE, PROP_LAYOUT_GAP });

    // The template offers a list and the data gets its first entry: "a,b" becomes "a". An empty
    // list leaves the data's attribute alone.
    const auto takeFirstOf = [&](const QString& offered, const QString& chosen) {
        if (const QString list = diagramTemplate.attribute(offered); !list.isEmpty())
            data.setAttribute(chosen, entryOf(list));
    };
    takeFirstOf(PROP_SUPPORTED_ANIMATION_LIST, PROP_SELECTED_ANIMATION_STYLE);
    for (const QString& option : { PROP_IMAGEPLACEHOLDER, PROP_ADDITIONAL_HOLDER, PROP_PRIMARY_TYPE, PROP_SECONDARY_TYPE })
        takeFirstOf(option, option);
}

// A layout with nothing after a "_" holds for all nodes and stays as it is. Otherwise the pattern
// is replaced by one name per node, joined by commas, so three nodes give three names.
static void updateNodeLayout(Xml data, int nodeCount)
{
    const QString pattern = data.attribute(PROP_NODE_LAYOUT);
    if (partOf(pattern, 1).isEmpty())
        return;
    QStringList layouts;
    for (int node = 1; node <= nodeCount; ++node)
        layouts.append(nodeLayoutNameFor(pattern, node, nodeCount));
    data.setAttribute(PROP_NODE_LAYOUT, layouts.join(u','));
}

// Answers the items of the first device, in its first orientation.
static Xml chooseDevice(const Xml& diagramTemplate, Xml data)
{
    const Xml entry = getHeroImagesDiagramData(diagramTemplate, data.attribute(PROP_DEFAULT_NODE));
    data.setAttribute(PROP_SELECTED_DEVICE, entryOf(diagramTemplate.attribute(PROP_SUPPORTED_DEVICE)));
    data.setAttribute(PROP_SELECTED_ORIENTATION, entryOf(getHeroImagesDeviceData(diagramTemplate).attribute(PROP_SUPPORTED_ORIENTATION)));
    // Overwrites the style and size that getDiagramData() has already set, so this has to run
    // after them.
    copyAttributes(entry, data, { PROP_DEFAULT_STYLE, PROP_W, PROP_H });
    return metadataOf(entry);
}

Xml getDiagramData(const Xml& diagramTemplate, const QString& nodeCount)
{
    constexpr double laidOutWidth = 1024;
    constexpr double laidOutHeight = 576;

    Xml data = Xml::element(u"diagramData"_s);
    copyAttributes(diagramTemplate, data, { PROP_DIAGRAM_NAME, PROP_DIAGRAM_CATEGORY, PROP_DIAGRAM_SUB_CATEGORY });
    data.setAttribute(PROP_DEFAULT_NODE, nodeCount);
    copyAttributes(diagramTemplate, data, { PROP_DEFAULT_STYLE });
    const QString type = attributeOr(diagramTemplate, PROP_DIAGRAM_TYPE, STR_NON_LINEAR);
    data.setAttribute(PROP_DIAGRAM_TYPE, type);
    copySettings(diagramTemplate, data);
    updateNodeLayout(data, nodeCountOf(nodeCount));
    data.setAttribute(PROP_CHART_TYPE, u"nonDataChart"_s);

    Xml metadata = getDiagramMetaData(diagramTemplate, type, nodeCount);
    if (isFreeType(type)) {
        copyAttributes(nodeEntryOf(diagramTemplate, nodeCount), data, { PROP_W, PROP_H });
    } else {
        data.setAttribute(PROP_W, laidOutWidth);
        data.setAttribute(PROP_H, laidOutHeight);
    }
    if (!diagramTemplate.attribute(PROP_SUPPORTED_DEVICE).isEmpty())
        metadata = chooseDevice(diagramTemplate, data);
    data.setAttribute(PROP_DEFAULT_UNIQUE_STYLE, entryOf(diagramTemplate.attribute(PROP_UNIQUE_STYLE_LIST)));

    if (metadata)
        data.append(metadata);
    if (data.attribute(PROP_DIAGRAM_CATEGORY) == STR_CATEGORY_HERO_IMAGES)
        markHighlights(metadata);
    return data;
}

Xml getDefaultDiagramData(const Xml& diagramTemplate, const QString& category, const QStringList& texts)
{
    constexpr int mostOffered = 6;
    const int textsPerNode = category == STR_CATEGORY_DIAGRAMS ? 2 : 1;
    // Five texts for a diagram give 5 / 2 = 2 nodes; a single one gives 0, raised to 1; twenty
    // give 10, cut to 6.
    const QString filled = nodeCountText(int(std::clamp<qsizetype>(texts.size() / textsPerNode, 1, mostOffered)));
    // getDiagramData() uses its template up, hence the copy. Without texts the template's own
    // count is kept rather than the minimum of 1.
    const Xml data = getDiagramData(diagramTemplate.copy(), texts.isEmpty() ? diagramTemplate.attribute(PROP_DEFAULT_NODE) : filled);
    getUpdatedMetaData(data, category, texts);
    return data;
}

} // namespace rillex::diagrams::DiagramUtils
