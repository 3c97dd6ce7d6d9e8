#pragma once

#include "runtime/xml/xml.h"

// New diagram data from a template. The template is used up: take it from getXmlLoadedDiagramData().
namespace rillex::diagrams::DiagramUtils {

// Without metadata where the template doesn't serve that count.
Xml getDiagramData(const Xml& diagramTemplate, const QString& nodeCount);
// With as many nodes as the texts fill, and with these texts.
Xml getDefaultDiagramData(const Xml& diagramTemplate, const QString& category, const QStringList& texts);
// The items alone, with the template's choices stamped on them.
Xml getDiagramMetaData(const Xml& diagramTemplate, const QString& diagramType, const QString& nodeCount);

// Pass the switches of a template, or of a diagram, on to the items that are marked for them.
void updatePrimarySecondaryType(const Xml& source, const Xml& metadata);
void updateAdditonalHolder(const Xml& source, const Xml& metadata);

} // namespace rillex::diagrams::DiagramUtils
