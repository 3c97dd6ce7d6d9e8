/*
 * Reads from the data which captions highlight a node and how, and whether nodes enter together or
 * in turn. Captions are gathered from all depths of the metadata, then told apart by their flags:
 * switched on and clickable, switched on and so a step, or off. The functions keep no state, so
 * the answers follow from the arguments alone.
 */
#include "diagrams/playback/highlights.h"

#include "diagrams/data/items.h"

namespace rillex::diagrams {

static XmlList highlightsOf(const Xml& metadata)
{
    return thoseWith(metadata.descendants(u"text"_s), PROP_TYPE, STR_HIGHLIGHT);
}

Xml highlightOf(const Xml& metadata, int index)
{
    // Index 0 looks for nodeName(1). Of several captions the first counts, and without one the
    // result is empty.
    return thoseWith(highlightsOf(metadata), PROP_BELONG_TO, nodeName(index + 1)).value(0);
}

bool isStepHighlight(const Xml& highlight)
{
    return highlight.flag(PROP_HIGHLIGHTED) && !highlight.flag(PROP_CLICKABLE_HIGHLIGHT);
}

bool isClickableHighlight(const Xml& highlight)
{
    return highlight.flag(PROP_HIGHLIGHTED) && highlight.flag(PROP_CLICKABLE_HIGHLIGHT);
}

QList<int> stepHighlightsOf(const Xml& metadata)
{
    QList<int> indices;
    for (const Xml& highlight : highlightsOf(metadata)) {
        // Captions of nodes 3, 1 and 3 give 0 and 2: a node counts once, and a caption without a
        // valid node is dropped.
        if (const int index = nodeOf(highlight) - 1; index >= 0 && isStepHighlight(highlight) && !indices.contains(index))
            indices.append(index);
    }
    std::sort(indices.begin(), indices.end());
    return indices;
}

std::optional<QString> linkedSlideIdOf(const Xml& highlight)
{
    const QString caption = highlight.attribute(PROP_TEXT);
    if (highlight.attribute(PROP_TYPE) != STR_HIGHLIGHT || !caption.contains("slideid::"_L1))
        return {};
    // "slideid::7" gives "7", the part between the first separator and the next.
    return caption.section(u"::"_s, 1, 1);
}

bool playsOneAtTime(const Xml& metadata)
{
    return metadata.attribute(u"defaultAnimationType"_s) == u"oneAtTime";
}

NodesEnter nodesEnter(const Xml& data, bool hasConnectors)
{
    const QString type = data.attribute(PROP_DIAGRAM_TYPE);
    const bool isRow = !isFreeType(type) && type != STR_CIRCULAR && data.attribute(PROP_DIAGRAM_LAYOUT).isEmpty();
    // Connectors alone are not enough: free and circular types, and those with a layout set, still
    // enter together.
    return playsOneAtTime(metadataOf(data)) || (hasConnectors && isRow) ? NodesEnter::InTurn : NodesEnter::Together;
}

QString motionPathOf(const Xml& part, NodesEnter how)
{
    const Xml paths = part.child(u"AnimationPath"_s);
    const QString together = paths.attribute(PROP_PATH);
    // A part without a path for entering in turn falls back on the common one.
    return how == NodesEnter::InTurn ? attributeOr(paths, u"oneAtTimepath"_s, together) : together;
}

} // namespace rillex::diagrams
