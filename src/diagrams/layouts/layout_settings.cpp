/*
 * Turns the diagram's data, its template and the given size into one set of settings. Plain
 * attributes are read first, then connectors, optional parts, item counts and the grid, and from
 * these the width that the words need. Last come the steps for narrow places, which may widen a
 * row, break it into a grid, turn it into a column or stack its texts. Each of them reads settings
 * that earlier ones may have changed, so their order is part of the result.
 */
#include "diagrams/layouts/layout_settings.h"

#include "diagrams/catalogue/styles.h"
#include "diagrams/data/items.h"
#include "diagrams/layouts/layout_geometry.h"
#include "diagrams/model/diagram_data_model.h"

#include <QRegularExpression>

namespace rillex::diagrams {

// Without layout options there is no order. A diagram with a grid layout uses the chosen order as
// it stands, while for the others it is only the name of an option, whose catalogue entry holds
// the order.
static QString nodeItemOrderOf(const Xml& data)
{
    const QString options = data.attribute(PROP_NODE_LAYOUT_OPTIONS);
    const QString chosen = data.attribute(PROP_NODE_ITEM_ORDER);
    if (options.isEmpty())
        return {};
    if (!data.attribute(PROP_DIAGRAM_LAYOUT).isEmpty())
        return chosen;
    const Xml group = DiagramDataModel::instance().xmlNodeLayout.current().childWith(PROP_NAME, u"NodeAlignment"_s).childWith(PROP_NAME, options);
    // Where nothing was chosen, the first option of the group is the default.
    const Xml option = chosen.isEmpty() ? group.elements().value(0) : group.childWith(PROP_NAME, chosen);
    return option.attribute(data.flag(PROP_ALTERNATIVE_NODE_ITEM_ORDER) ? PROP_ALTERNATIVE_NODE_ITEM_ORDER : PROP_NODE_ITEM_ORDER);
}

// A missing percentage reads as 0 and so gets the default too: 40 for the two diagonal kinds, 10
// for the rest.
static double controlPercentOf(const Xml& data)
{
    if (const double percent = measureOf(data, PROP_CONTROL_PERCENT); percent != 0)
        return percent;
    const QString subType = data.attribute(PROP_DIAGRAM_SUB_TYPE);
    return subType == STR_DIAGONAL_BOTTOM_TO_TOP || subType == STR_DIAGONAL_TOP_TO_BOTTOM ? 40 : 10;
}

static void readConnectors(LayoutSettings& settings, const Xml& data)
{
    // Overlapping nodes, free types and a single node leave no place for connectors between nodes.
    // A circular diagram may have them all the same.
    const bool hasRoom = settings.diagramAlignment != STR_OVERLAPPING && !isFreeType(settings.diagramType) && settings.noOfNodes != 1;
    settings.isAnimateElement = data.flag(PROP_ANIMATE_ELEMENT) && (hasRoom || settings.diagramType == STR_CIRCULAR);
    settings.animateElementEdge = data.attribute(PROP_ANIMATE_ELEMENT_EDGES);
    // Edges count only while connectors are on, but their text is kept either way.
    settings.isAnimateElementEdges = settings.isAnimateElement && !settings.animateElementEdge.isEmpty();
}

static void readOptionalParts(LayoutSettings& settings, const Xml& data, const Xml& diagramTemplate)
{
    const QString picture = data.attribute(PROP_IMAGEPLACEHOLDER);
    settings.isImagePlaceHolder = isSwitchedOn(picture);
    settings.imagePlacement = partOf(picture, 1);
    settings.isCustomShape = isSwitchedOn(data.attribute(PROP_CUSTOM_SHAPE));

    const QString holder = data.attribute(PROP_ADDITIONAL_HOLDER);
    settings.isAdditionalHolder = isSwitchedOn(holder);
    settings.additionalHolderType = partOf(holder, 1);
    // Filled from the template even while the holder is switched off, so a type is at hand
    // whenever the template names one.
    if (settings.additionalHolderType.isEmpty())
        settings.additionalHolderType = entryOf(diagramTemplate.attribute(PROP_SUPPORTED_ADDITIONAL_HOLDER));
}

// Numbers and plain texts count as holders, and so do a pair of holders, which share their place, together.
static void countItems(LayoutSettings& settings, const Xml& metadata)
{
    static const QStringList uncounted = { PROP_CUSTOM_SHAPE, STR_SWF, STR_HIGHLIGHT };
    static const QStringList texts = { STR_PLACEHOLDER_TEXT, STR_SECONDARY_TEXT, STR_TITLE, STR_SUB_TITLE, STR_BODY };
    // The first node stands for all: its items alone are counted.
    for (const Xml& item : itemsOfNode(metadata, 1)) {
        // Must come before the skip below, so that the id is found even when this item is one of
        // those not counted.
        if (settings.isAdditionalHolder && item.flag(PROP_ADDITIONAL_HOLDER))
            settings.additionalItemID = item.attribute(PROP_NODE_ITEM_ID);
        const QString type = item.attribute(PROP_TYPE);
        if (isSwitchedOff(item) || uncounted.contains(type) || isCustomImage(item))
            continue;
        ++settings.noOfItems;
        if (texts.contains(type) || item.flag(PROP_PRIMARY_TYPE) || item.flag(PROP_SECONDARY_TYPE))
            ++settings.noOfTextItems;
    }
    // The additional holder was counted as an item, so it is taken off here, the flag counting as
    // 1. Two holders and two texts, with one of the holders additional, give 4 - 2 - 1 = 1.
    settings.noOfPlaceHolderItems = settings.noOfItems - settings.noOfTextItems - settings.isAdditionalHolder;
}

static void readGrid(LayoutSettings& settings, const Xml& data, const Xml& diagramTemplate)
{
    settings.diagramLayout = data.attribute(PROP_DIAGRAM_LAYOUT);
    settings.additionalNodeLayout = diagramTemplate.attribute(PROP_ADDITIONAL_NODE_LAYOUT);
    // Splitting an empty attribute gives one empty entry, so the list always has a first element.
    settings.arrNodeItem = data.attribute(PROP_NODE_LAYOUT).split(u',');
    if (settings.diagramLayout.isEmpty() || settings.diagramType == STR_CIRCULAR)
        return;
    for (const QString& entry : diagramTemplate.attribute(PROP_NODE_ITEM_ORDER).split(u',', Qt::SkipEmptyParts)) {
        // Entries above the node count are dropped and negative ones become 0: "1,2,5" with 3
        // nodes leaves 1 and 2. The grid layout looks at the length of this list, so each dropped
        // entry changes which nodes use more than their first slot.
        if (const double node = toNumber(entry); node <= settings.noOfNodes)
            settings.arrNodeOrder.append(toInteger(std::max(node, 0.0)));
    }
}

// Lists the holder types whose template entry has "Node" as its part 1.
static QStringList turnedSegmentTypesOf(const Xml& diagramTemplate)
{
    static const std::pair<QString, QString> selections[] = {
        { STR_ICONHOLDER, PROP_SELECTED_NODES_ICON_PLACEHOLDER },
        { STR_IMAGEHOLDER, PROP_SELECTED_NODES_IMAGE_PLACEHOLDER },
        { STR_TEXTHOLDER, PROP_SELECTED_NODES_TEXT_PLACEHOLDER },
        { STR_MULTIPLEHOLDER, PROP_SELECTED_NODES_MULTIPLE_HOLDER },
        { STR_SHAPE, PROP_SELECTED_NODES_SHAPE },
    };
    QStringList types;
    for (const auto& [type, selection] : selections) {
        if (partOf(diagramTemplate.attribute(selection), 1) == u"Node")
            types.append(type);
    }
    return types;
}

// What a node's texts need for their longest word at the smallest size that can be read.
static double widthForWords(const Xml& metadata)
{
    constexpr double widthOfLetter = 6.6;
    constexpr double shareOfText = 0.9; // of its node
    static const QRegularExpression gaps(u"[\\s!/–\\p{Han}\\p{Hiragana}\\p{Katakana}\\p{Thai}-]+"_s); // or where a line may break all the same
    qsizetype longest = 0;
    for (const Xml& item : metadata.elements()) {
        // Captions and numbers don't count, and neither do texts that are switched off.
        if (const QString type = item.attribute(PROP_TYPE); !isTextType(type) || type == STR_HIGHLIGHT || type == STR_NUMBER || isSwitchedOff(item))
            continue;
        for (const QString& word : item.attribute(PROP_TEXT).split(gaps))
            longest = std::max(longest, word.size());
    }
    // A longest word of 12 letters gives 6.6 * 12 / 0.9 = 88.
    return widthOfLetter * longest / shareOfText;
}

// How many texts of a node share its width in a row, or what its holder leaves in a column.
static int textsSideBySide(const LayoutSettings& settings)
{
    const bool isAcross = runsAcross(settings.diagramSubType);
    const QString& order = settings.diagramNodeOrder;
    const bool isDistributed = order.contains(STR_DISTRIBUTE);
    // Texts share a width only in a row with a distributed order or in a column without one. All
    // other cases, and layouts that aren't linear, count as one text per width.
    if (isAcross != isDistributed || order.contains(STR_ITEM_ALTERNATIVE) || settings.diagramType != STR_LINEAR || !settings.diagramLayout.isEmpty())
        return 1;
    // In a column without distribution, all texts of a node stand next to each other beside its
    // holder.
    if (!isAcross)
        return std::max(settings.noOfTextItems, 1);
    const QStringList entries = order.split(u',');
    // The distributed entry parts the row, and the longer side decides. With four entries and the
    // third distributed, two stand before it and one after, so the answer is 2, if the node has
    // that many texts.
    const int before = int(std::ranges::find_if(entries, [](const QString& entry) { return entry.contains(STR_DISTRIBUTE); }) - entries.begin());
    return std::clamp(std::max(before, int(entries.size()) - before - 1), 1, std::max(settings.noOfTextItems, 1));
}

// The share of the size which the template leaves to so many nodes.
static QSizeF graphicAreaOf(const Xml& diagramData, const Xml& diagramTemplate, QSizeF size, int nodeCount)
{
    // Without the flag, the diagram gets the whole size.
    if (!diagramTemplate.flag(PROP_GRAPHIC_AREA))
        return size;
    const Xml areas = DiagramDataModel::instance().xmlDiagramLayout.current().childWith(PROP_NAME, u"LinearGraphicArea"_s);
    const Xml entry
        = areas.childWith(PROP_NAME, diagramData.attribute(PROP_DIAGRAM_NAME)).childWith(PROP_NAME, diagramData.attribute(PROP_DIAGRAM_SUB_TYPE));
    // The entry holds one pair of percentages for each node count, so two nodes use the second
    // pair.
    const QString shares = entry.attribute(u"area"_s).split(u';').value(nodeCount - 1);
    const auto share = [&](int index) {
        const double percent = toNumber(entryOf(shares, index));
        // A percentage that is missing, not finite or not above 0 leaves that side whole; 60 of a
        // width of 500 gives 300.
        return std::isfinite(percent) && percent > 0 ? percent / 100 : 1;
    };
    return { size.width() * share(0), size.height() * share(1) };
}

// A fan that opens to the right has its texts one below the other.
static void turnNarrowFan(LayoutSettings& settings)
{
    const bool isFan = settings.diagramType == STR_CIRCULAR && settings.diagramSubType == STR_FLARE && settings.noOfNodes > 1;
    if (isFan && !settings.isImagePlaceHolder && settings.isNarrow())
        settings.diagramAlignment = STR_VERTICAL;
}

// Beside a title, the share of few nodes is too little for their sentences.
static void widenNarrowRow(LayoutSettings& settings, double mostWidth)
{
    constexpr double widthForSentence = 210;
    // Three nodes ask for 630; if at most 480 is allowed, the width becomes 479, one short like
    // all widths here. The outer maximum means that a row is never made narrower.
    if (settings.isNarrow() && runsAcross(settings.diagramSubType))
        settings.width = std::max(settings.width, std::min(widthForSentence * settings.noOfNodes, mostWidth) - 1);
}

// Cards can't run down. In a narrow place they come in several rows, as large as that leaves them.
static void breakNarrowRow(LayoutSettings& settings, const Xml& diagramTemplate)
{
    constexpr double usualWidth = 150;
    constexpr int mostInRow = 3;
    const QString grid = diagramTemplate.attribute(PROP_GRID_IN_NARROW_PLACE);
    // Up to three cards always stay in one row. The added 1 makes up for the one taken off in
    // readLayoutSettings, so five cards fit into a size of exactly 750.
    const bool hasRoom = settings.noOfNodes <= mostInRow || settings.graphicWidth + 1 >= usualWidth * settings.noOfNodes;
    if (grid.isEmpty() || hasRoom || !settings.isNarrow())
        return;
    // A layout name makes createLayout choose the grid, and it also keeps turnNarrowRow from
    // acting afterwards. One node layout serves all cells, and with the order cleared the grid
    // takes that name directly.
    settings.diagramLayout = entryOf(grid, 0);
    settings.arrNodeItem = { entryOf(grid, 1) };
    settings.diagramNodeOrder.clear();
    // The share for few nodes was meant for a single row; several rows get the full size.
    settings.width = settings.graphicWidth;
    settings.height = settings.graphicHeight;
}

// Texts under the nodes of a row need some width. Where they lack it, the row runs down, and they stand beside their nodes.
static void turnNarrowRow(LayoutSettings& settings, const Xml& diagramData, const Xml& diagramTemplate, double wordWidth)
{
    constexpr double usualWidth = 150;
    // Only a row whose parts can all stand in a column is turned. A picture on the left or right,
    // a custom shape, a unique style or a grid layout rules it out, as does a node without texts.
    const bool isPlainRow = settings.diagramType == STR_LINEAR && settings.diagramSubType == STR_HORIZONTAL && settings.diagramLayout.isEmpty()
        && settings.noOfTextItems > 0 && !settings.isCustomShape && settings.imagePlacement != STR_LEFT && settings.imagePlacement != STR_RIGHT
        && !diagramTemplate.flag(STR_CUSTOMHOLDER) // its artwork can't turn
        && !DiagramUtils::namesUniqueStyle(diagramData.attribute(PROP_DEFAULT_UNIQUE_STYLE));
    constexpr double easyToRead = 1.4; // times the smallest size
    const double leastWidth
        = settings.isImagePlaceHolder ? wordWidth : std::max(usualWidth, easyToRead * wordWidth); // a column has less room above or below a picture
    if (!isPlainRow || settings.graphicWidth + 1 >= leastWidth * settings.noOfNodes || !settings.isNarrow())
        return;
    settings.diagramSubType = STR_VERTICAL;
    settings.width = settings.graphicWidth;
    settings.height = settings.graphicHeight;
    // Each alternating entry gets the suffix, and textsSideBySide then sees a distributed column
    // and answers 1. An order that is already distributed is left alone, or the suffix would
    // double.
    if (!settings.diagramNodeOrder.contains(STR_DISTRIBUTE)) // on half of the width, two texts stand one below the other
        settings.diagramNodeOrder.replace(STR_ITEM_ALTERNATIVE, STR_ITEM_ALTERNATIVE + u'_' + STR_DISTRIBUTE);
}

// Texts that stand side by side come one below the other where their words lack the width.
static void stackNarrowTexts(LayoutSettings& settings, const Xml& metadata, double wordWidth)
{
    constexpr double leastHeight = 50; // of a node in a column
    constexpr double besidePicture = 0.55;
    constexpr double ofStairs = 0.75;
    const bool isAcross = runsAcross(settings.diagramSubType);
    const double nodeHeight = settings.height / settings.noOfNodes;
    // A picture or stairs leave the texts only a part of the width, so the column is cut down
    // before it is shared out.
    const double column = settings.width
        * (settings.isImagePlaceHolder                                  ? besidePicture
                : settings.diagramSubType == STR_DIAGONAL_TOP_TO_BOTTOM ? ofStairs
                                                                        : 1);
    // In a column the holder is taken to be as wide as the node is high, but at most half of the
    // column. With a width of 400 and nodes 100 high, 300 are left: too little for two texts whose
    // words need 160 each.
    const double free = isAcross ? settings.width / settings.noOfNodes : column - std::min(column / 2, nodeHeight);
    const int texts = textsSideBySide(settings);
    // Nodes lower than 50 in a column keep their texts side by side, as they lack the height for
    // stacking.
    if (texts == 1 || free >= texts * wordWidth || (!isAcross && nodeHeight < leastHeight))
        return;
    if (isAcross) {
        // In a row it is the distribution that puts texts side by side, so taking it out stacks
        // them.
        settings.diagramNodeOrder.remove(u'_' + STR_DISTRIBUTE);
        return;
    }
    QStringList entries = settings.diagramNodeOrder.split(u',');
    const XmlList items = itemsOfNode(metadata, 1);
    const auto isHolder
        = [&](const QString& entry) { return !isTextType(thoseWith(items, PROP_NODE_ITEM_ID, partOf(entry, 0)).value(0).attribute(PROP_TYPE)); };
    // In a column it is the other way round: marking the first entry that isn't a text as
    // distributed stacks the texts. If all entries are texts, the order stays as it was.
    if (const auto holder = std::ranges::find_if(entries, isHolder); holder != entries.end())
        *holder += u'_' + STR_DISTRIBUTE;
    settings.diagramNodeOrder = entries.join(u',');
}

LayoutSettings readLayoutSettings(const Xml& diagramData, const Xml& diagramTemplate, QSizeF size)
{
    LayoutSettings settings;
    // The layout works with one less than the given size on each side. Comparisons with a whole
    // width add the 1 again.
    settings.graphicWidth = size.width() - 1;
    settings.graphicHeight = size.height() - 1;
    settings.diagramWidth = diagramData.integer(PROP_W);
    settings.diagramHeight = diagramData.integer(PROP_H);
    // Needed early: the connectors, the grid order and all widths depend on the number of nodes.
    settings.noOfNodes = nodeCountOf(diagramData.attribute(PROP_DEFAULT_NODE));

    settings.diagramName = diagramData.attribute(PROP_DIAGRAM_NAME);
    settings.diagramType = diagramData.attribute(PROP_DIAGRAM_TYPE);
    settings.diagramSubType = diagramData.attribute(PROP_DIAGRAM_SUB_TYPE);
    settings.diagramAlignment = diagramData.attribute(PROP_DIAGRAM_ALIGNMENT);
    settings.defaultStyle = diagramData.attribute(PROP_DEFAULT_STYLE);
    settings.diagramNodeOrder = nodeItemOrderOf(diagramData);
    settings.primarySecondaryType = diagramTemplate.attribute(PROP_PRIMARY_SECONDARY_TYPE);
    settings.controlPercent = controlPercentOf(diagramData);
    settings.isDiagramReverse = diagramData.flag(PROP_DIAGRAM_REVERSE);
    // The gap is on unless the data says "false"; a missing attribute keeps it.
    settings.isLayoutGap = diagramData.attribute(PROP_LAYOUT_GAP) != u"false";
    settings.isListCategory = diagramTemplate.flag(PROP_IS_LIST);
    settings.turnedSegmentTypes = turnedSegmentTypesOf(diagramTemplate);

    readConnectors(settings, diagramData);
    // Has to run before countItems, which needs to know whether there is an additional holder.
    readOptionalParts(settings, diagramData, diagramTemplate);
    countItems(settings, metadataOf(diagramData));
    readGrid(settings, diagramData, diagramTemplate);

    constexpr int mostOffered = 6; // nodes
    const Xml metadata = metadataOf(diagramData);
    const double wordWidth = widthForWords(metadata);
    const QSizeF area = graphicAreaOf(diagramData, diagramTemplate, size, settings.noOfNodes);
    // Only a row divides its width among the nodes, so a column asks for nothing here. The number
    // of texts in a row depends on the counts and on the grid name, which must have been read by
    // now.
    const double forWords = runsAcross(settings.diagramSubType) ? wordWidth * settings.noOfNodes * textsSideBySide(settings) : 0;
    // Two nodes with one text each and words of 88 ask for 176; if their share is 150 of 500, the
    // width becomes 175. The words can't claim more than the given size.
    settings.width = std::max(area.width(), std::min(forWords, size.width())) - 1; // few nodes take only a share, unless their words need more
    settings.height = area.height() - 1;
    settings.wordWidth = settings.diagramType == STR_CIRCULAR ? wordWidth : 0;

    // The order counts: a row that has been broken into several is not turned, and only then is it known how much width the texts have.
    turnNarrowFan(settings);
    // The share that six nodes would get is the upper bound for widening a row of fewer.
    widenNarrowRow(settings, graphicAreaOf(diagramData, diagramTemplate, size, mostOffered).width());
    breakNarrowRow(settings, diagramTemplate);
    turnNarrowRow(settings, diagramData, diagramTemplate, wordWidth);
    stackNarrowTexts(settings, metadata, wordWidth);
    return settings;
}

} // namespace rillex::diagrams
