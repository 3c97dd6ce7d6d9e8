#pragma once

#include "runtime/xml/xml.h"

// Edits that move content from node to node. They change the diagram's data in place; its "defaultNode" is the caller's to set.
namespace rillex::diagrams::DiagramUtils {

// The target has the "metadata" of the new node count, which it loses to the diagram, and that count as its "node".
Xml getDiagramDataOnAddPoint(Xml diagramData, const Xml& target, int afterNode); // after 0 it is the first
Xml getDiagramDataOnDeletePoint(Xml diagramData, const Xml& target, int node);
Xml getDiagramDataOnSwapping(Xml diagramData, const QString& currentNode, const QString& swapNode); // "node1"

void copyFontSizeValues(const Xml& sourceMetadata, Xml targetMetadata);

// The choices that one design of a diagram hands to another, as far as that can follow them. False where it can't take the
// other's sub type and alignment: then no item order fits either.
bool carryChoices(const Xml& from, const Xml& to);

// What was edited while a mood showed another version of the diagram.
void updateMoodsData(const Xml& moodsData, Xml diagramData);

} // namespace rillex::diagrams::DiagramUtils
