/*
 * Turns a stored diagram into what a mood wants on the current slide. An entry in the asset name
 * list leads to another design: its item is looked up, its assets and unique style are loaded
 * where needed, and the stored content is carried into fresh data. Without such an entry the
 * stored data itself is changed. Both ways end in report(), with the stored data where the item,
 * its template or its style can't be had. The public fields must be set before
 * getMoodsDiagramData() and left alone until the event, since the load callbacks read them again.
 */
#include "diagrams/carry/moods_diagram_data.h"

#include "diagrams/carry/diagram_node_change.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/option_lists.h"
#include "diagrams/catalogue/styles.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/generation.h"
#include "diagrams/data/items.h"
#include "diagrams/data/mood_texts.h"
#include "diagrams/data/name_patterns.h"
#include "diagrams/loading/diagram_assets_loader.h"
#include "diagrams/loading/diagram_loader.h"
#include "diagrams/model/ui_event.h"

namespace rillex::diagrams {

QString MoodsDiagramData::entryForSlide(const QString& list) const
{
    // A negative index gives an empty entry, which the callers take as nothing asked for, so the
    // diagram is then reported unchanged.
    return currentSlideIndex < 0 ? QString() : entryOf(list, currentSlideIndex);
}

void MoodsDiagramData::getMoodsDiagramData()
{
    DiagramDataModel& model = DiagramDataModel::instance();
    model.hasCorporateAsset = hasCorporateAssets;
    const QString name = entryForSlide(data.assetName);
    if (name.isEmpty())
        return generateMoodsData();

    const Xml item = DiagramUtils::getDiagramItemXml(name, currentDiagramData.attribute(PROP_DIAGRAM_CATEGORY));
    if (!item) {
        log(u"Moods Asset Missing "_s + name);
        return report(currentDiagramData);
    }
    if (isLaidOutType(item.attribute(PROP_DIAGRAM_TYPE)))
        return checkLoadStyles(item);
    // The callback keeps its own item, since it may run after this call has returned.
    DiagramAssetsLoader::instance().initLoadDiagramData(
        name, item.attribute(PROP_PATH), model.currentAssets(), { this, [this, item] { checkLoadStyles(item); } });
}

void MoodsDiagramData::report(const Xml& diagramData)
{
    dispatch<UIEvent>(EVENT_GET_DIAGRAM_DATA, diagramData);
}

// --- Another design

Xml MoodsDiagramData::templateOfItem(const Xml& item) const
{
    // Set again on each call: in a callback, another diagram may have changed the shared model's
    // flag since the run began.
    DiagramDataModel::instance().hasCorporateAsset = hasCorporateAssets;
    return DiagramUtils::getXmlLoadedDiagramData(item.attribute(PROP_NAME), item.attribute(PROP_DIAGRAM_TYPE),
        currentDiagramData.attribute(PROP_DIAGRAM_SUB_CATEGORY), currentDiagramData.attribute(PROP_DIAGRAM_CATEGORY));
}

void MoodsDiagramData::checkLoadStyles(const Xml& item)
{
    const Xml diagramTemplate = templateOfItem(item);
    if (!diagramTemplate)
        return report(currentDiagramData);
    if (!DiagramUtils::namesUniqueStyle(entryOf(diagramTemplate.attribute(PROP_UNIQUE_STYLE_LIST))))
        return populateMoodsDiagramData(item);
    // The styles are only a sign of success here; without them the stored data is reported.
    loadDiagramStyle(item.attribute(PROP_NAME), currentDiagramData.attribute(PROP_DIAGRAM_CATEGORY), DiagramDataModel::instance().currentAssets(),
        { this, [this, item](const Xml& styles) { styles ? populateMoodsDiagramData(item) : report(currentDiagramData); } });
}

// Where a design doesn't offer the stored count, the places that are left empty stay in the background.
static void fadeNodesBehind(int count, const Xml& metadata)
{
    constexpr double faint = 0.25;
    for (Xml item : metadata.elements()) {
        // With a stored count of 3 in a design of 5 nodes, the items of nodes 4 and 5 are dimmed
        // and those of nodes 1 to 3 keep their alpha.
        if (nodeOf(item) > count)
            item.setAttribute(PROP_ALPHA, faint);
    }
}

void MoodsDiagramData::populateMoodsDiagramData(const Xml& item)
{
    const Xml diagramTemplate = templateOfItem(item);
    const QStringList uniqueStyles = diagramTemplate.attribute(PROP_UNIQUE_STYLE_LIST).split(u',');
    const QString stored = currentDiagramData.attribute(PROP_DEFAULT_NODE);
    // Whole entries are compared, so "1" isn't found in "10". With "4" stored and "3,5,6"
    // supported, the design's default count is used instead.
    const bool offersStored = diagramTemplate.attribute(PROP_SUPPORTED_NODES).split(u',').contains(stored);
    Xml fresh = DiagramUtils::getDiagramData(diagramTemplate, offersStored ? stored : diagramTemplate.attribute(PROP_DEFAULT_NODE));
    if (!fresh.hasElements())
        return report(currentDiagramData);

    DiagramDataModel::instance().xmlDiagrmData = DiagramUtils::templateOf(currentDiagramData);
    const auto change = make<DiagramNodeChange>();
    change->currentNodeXML = currentDiagramData;
    change->selectedNodeXML = fresh;
    change->origins = Origins::Remember; // edits go back to the stored data
    change->changeNodeData(false, false);
    fadeNodesBehind(nodeCountOf(stored), metadataOf(fresh));
    DiagramUtils::restoreMoodTexts(currentDiagramData, fresh);
    // The style that was carried over may belong to the former design; one that this design
    // doesn't list gives way to its first. split() returns at least one entry even for an empty
    // text, so first() is valid.
    if (const QString carried = fresh.attribute(PROP_DEFAULT_UNIQUE_STYLE); carried.isEmpty() || !uniqueStyles.contains(carried))
        fresh.setAttribute(PROP_DEFAULT_UNIQUE_STYLE, uniqueStyles.first());
    report(fresh);
}

// --- The same design

void MoodsDiagramData::generateMoodsData()
{
    // The shape goes before the style, because the styles on offer are narrowed by the selected
    // shape.
    if (const QString shape = entryForSlide(data.shapeName); !shape.isEmpty())
        changeDiagramShapes(shape);
    if (const QString style = entryForSlide(data.shapeStyles); !style.isEmpty())
        changeDiagramStyle(style);
    // The name isn't checked here; suitableStyle() replaces one that doesn't suit when the
    // animation is put together.
    if (const QString animation = entryForSlide(data.animationName); !animation.isEmpty() && DiagramUtils::isLinearDiagram(currentDiagramData))
        currentDiagramData.setAttribute(PROP_SELECTED_ANIMATION_STYLE, animation);
    if (const QString digits = entryForSlide(data.numberAnimationType); !digits.isEmpty()) {
        for (Xml number : numbersOf(metadataOf(currentDiagramData)))
            number.setAttribute(PROP_NUMBER_ANIMATION, digits);
    }
    report(currentDiagramData);
}

void MoodsDiagramData::changeDiagramShapes(const QString& shape)
{
    const QStringList supported = DiagramUtils::templateOf(currentDiagramData).attribute(PROP_SUPPORTED_SHAPES).split(u',');
    Xml metadata = metadataOf(currentDiagramData);
    const QString former = attributeOr(metadata, PROP_SELECTED_SHAPE, supported.first());
    // Written even where the new shape is refused, so that a diagram without a selection gets the
    // first supported shape. changeDiagramStyle() needs one.
    metadata.setAttribute(PROP_SELECTED_SHAPE, supported.contains(shape) ? shape : former);
    if (!supported.contains(shape))
        return;
    const int nodeCount = nodeCountOf(currentDiagramData.attribute(PROP_DEFAULT_NODE));
    for (Xml item : metadata.elements()) {
        const QString name = item.attribute(PROP_NAME);
        // Only items that show the former shape are renamed, be it under its plain name or the one
        // it has for this node and node count. Texts, icons and the like keep their names.
        if (name != former && name != shapeNameFor(former, nodeOf(item), nodeCount))
            continue;
        item.setAttribute(PROP_NAME, shapeNameFor(shape, nodeOf(item), nodeCount));
        item.removeAttribute(PROP_IMAGE_CLIP); // which fits the former shape
    }
}

void MoodsDiagramData::changeDiagramStyle(const QString& style)
{
    const bool hasShape = !metadataOf(currentDiagramData).attribute(PROP_SELECTED_SHAPE).isEmpty();
    if (hasShape && DiagramPropertyUtils::getDiagramSupportedStyles(currentDiagramData).contains(style))
        currentDiagramData.setAttribute(PROP_DEFAULT_STYLE, style);
}

} // namespace rillex::diagrams
