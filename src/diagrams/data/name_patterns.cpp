/*
 * Builds the name of a node's shape or layout from a pattern, where the part behind the underscore
 * decides whether the node count, the node's number or both go in.
 */
#include "diagrams/data/name_patterns.h"

#include "diagrams/data/items.h"

namespace rillex::diagrams {

QString shapeNameFor(const QString& pattern, int node, int nodeCount, const QString& style)
{
    if (!pattern.contains(u'_'))
        return pattern + style;
    const QString prefix = partOf(pattern, 0) + style;
    const QString suffix = partOf(pattern, 1);
    if (suffix == u"Node")
        return prefix + QString::number(nodeCount) + suffix;
    // "Arc_NodeElement" becomes "Arc5NodeElement2" for the second of five nodes.
    if (suffix == u"NodeElement")
        return prefix + QString::number(nodeCount) + suffix + QString::number(node);
    // Even nodes get 2, odd ones and node 0 get 1.
    if (suffix == u"Alternative")
        return prefix + suffix + (node > 0 && node % 2 == 0 ? u'2' : u'1');
    return prefix + suffix + QString::number(node);
}

QString nodeLayoutNameFor(const QString& pattern, int node, int nodeCount)
{
    const QString prefix = partOf(pattern, 0);
    const QString suffix = partOf(pattern, 1);
    if (suffix == u"NodeOrder")
        return prefix + QString::number(nodeCount) + suffix + QString::number(node);
    if (suffix == u"AlternativeOrder")
        return prefix + suffix + (node % 2 == 0 ? u'2' : u'1');
    // "Text_Order" is left to shapeNameFor(), which makes it "TextOrder3" for node 3.
    return suffix.isEmpty() ? pattern : shapeNameFor(pattern, node, nodeCount);
}

} // namespace rillex::diagrams
