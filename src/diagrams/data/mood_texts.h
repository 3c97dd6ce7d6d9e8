#pragma once

#include "runtime/xml/xml.h"

// What people type while a mood shows another version of a diagram, for the stored one. A mood may bring a design with further
// nodes: their texts lie beside the stored metadata, under the name of that design.
namespace rillex::diagrams::DiagramUtils {

XmlList retypedTexts(const Xml& formerMetadata, const Xml& metadata);

// Each text that differs from the former metadata's, be it empty, and the sizes that went with it.
void storeMoodEdit(const Xml& formerMetadata, const Xml& moodsData, const Xml& diagramData);

// Into a mood's design that has been filled with the stored content: that leaves a design's own words where a text is empty.
void restoreMoodTexts(const Xml& diagramData, const Xml& moodsData);

} // namespace rillex::diagrams::DiagramUtils
