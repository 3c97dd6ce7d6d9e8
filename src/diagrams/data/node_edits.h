#pragma once

#include "runtime/xml/xml.h"

// Edits that move content from node to node. They change the diagram's data in place; its "defaultNode" is the caller's to set.
namespace rillex::diagrams::DiagramUtils {

// The target has the "metadata" of the new node count, which it loses to the diagram, and that count as its "node".
Xml getDiagramDataOnAddPoint(Xml diagramData, const Xml& target, int afterNode); // after 0 it is the first
Xml getDiagramDataOnDeletePoint(Xml diagramData, const Xml& target, int node);
Xml getDiagramDataOnSwapping(Xml diagramData, const QString& currentNode, const QString& swapNode); // "node1"

void copyFontSizeValues(const Xml& sourceMetadata, Xml targetMetadata);

// What was edited while a mood showed another version of the diagram.
void updateMoodsData(const Xml& moodsData, Xml diagramData);

} // namespace rillex::diagrams::DiagramUtils
