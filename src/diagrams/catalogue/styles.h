#pragma once

#include "runtime/xml/xml.h"

namespace rillex {
class StyleDeclaration;
}

namespace rillex::diagrams::DiagramUtils {

// What holds the diagram's style entries, for that device and orientation where it has devices; empty until it is loaded.
Xml getDiagramStyleXml(const QString& diagramName, const QString& device, const QString& orientation);

bool namesUniqueStyle(const QString& defaultUniqueStyle); // neither empty nor "Default"
bool isUniqueStyle(const Xml& diagramData); // it is a design of its own, and takes the whole slide
bool isLaidOutForBox(const Xml& diagramData); // linear and circular diagrams are; any other design is as large as it says
bool isScene(const Xml& diagramData); // a picture that fills the slide
bool isUniqueDiagram(const Xml& diagramData); // it is one, or could be
bool isLinearDiagram(const Xml& diagramData); // or a circular one: it takes the box that the slide gives it
QString getLayoutMappingName(const Xml& diagramData);

StyleDeclaration* getStyleObject(const QString& styleName); // of the application's style sheet; null where it has none

} // namespace rillex::diagrams::DiagramUtils
