#pragma once

#include <QString>

// A name in a template may stand for one name for each node: "Segment_Node" is "Segment5Node" in a diagram of five. A name
// without an underscore serves every node as it is.
namespace rillex::diagrams {

// With the suffix "Node", "NodeElement", "Alternative" or any other. The style stands behind the prefix.
QString shapeNameFor(const QString& pattern, int node, int nodeCount, const QString& style = {});
// With the suffix "Node", "NodeOrder", "AlternativeOrder" or "Order".
QString nodeLayoutNameFor(const QString& pattern, int node, int nodeCount);

} // namespace rillex::diagrams
