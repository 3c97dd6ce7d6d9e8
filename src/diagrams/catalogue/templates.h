#pragma once

#include "runtime/xml/xml.h"

// A template is what diagrams of one name are generated from. That of a linear or circular diagram has the items of all its
// nodes once; that of a free one has an entry for each node count, and maybe for each device and orientation.
namespace rillex::diagrams::DiagramUtils {

// A copy of the diagram's template. That of a linear or circular one is built from the menu when it is first asked for; any
// other is empty until the asset loader has brought it.
Xml getXmlLoadedDiagramData(const QString& diagramName, const QString& diagramType, const QString& subCategory, const QString& category);
Xml templateOf(const Xml& diagramData); // the one that is kept, not a copy

Xml nodeEntryOf(const Xml& templateOrDevice, const QString& nodeCount);
// No device, and no orientation, is the first one.
Xml getHeroImagesDeviceData(const Xml& diagramTemplate, const QString& device = {});
Xml getHeroImagesDiagramData(
    const Xml& diagramTemplate, const QString& nodeCount, const QString& device = {}, const QString& orientation = {}); // a copy
void markHighlights(const Xml& metadata); // captions that say nothing take part in the sequence
XmlList getDiagramImageNodes(const Xml& diagramData); // the pictures of a "Hero Images" diagram

// An element that is there, as a catalogue or a host's answer must be.
inline bool isValidXML(const Xml& xml)
{
    return xml.isElement();
}

} // namespace rillex::diagrams::DiagramUtils
