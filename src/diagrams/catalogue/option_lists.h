#pragma once

#include "runtime/xml/xml.h"

// The choices that a diagram offers, for an editor's panel. A list is empty where there is no choice, and while the diagram's
// template is not there. Those that take their data by value write the first choice into it where it has none yet.
namespace rillex::diagrams::DiagramPropertyUtils {

QStringList getDiagramSupportedLayouts(Xml diagramData); // "group_option_subType", and "_Primary" or "_Secondary" with one of these texts off
QStringList getSupportedAdditionalHolders(const Xml& diagramData);
QStringList getDiagramAlignments(const Xml& diagramData); // "Horizontal", "Vertical_Alternative"
QStringList getDiagramSupportedShapes(Xml diagramData);
QStringList getDiagramSupportedHighlightCallout(Xml diagramData);
QStringList getDiagramSupportedStyles(const Xml& diagramData); // those that the selected shape has
QStringList getDiagramUniqueStyles(const Xml& diagramData);
QStringList getDiagramDeviceList(const Xml& diagramData);
QStringList getDiagramDeviceOrientationList(const Xml& diagramData);
QStringList getDiagramImageplacement(const Xml& diagramData); // "Left_Horizontal"
QStringList getDiagramCustomShape(const Xml& diagramData);

} // namespace rillex::diagrams::DiagramPropertyUtils
