#pragma once

#include "runtime/xml/xml.h"

namespace rillex::diagrams::DiagramUtils {

// How the diagram plays: a new "AnimationPath" with its "AnimationMotion" and "AnimationSequence". The motion files of a linear
// or circular one are those of its animation style or, where that doesn't suit its sub type, of one that does.
Xml getXmlLoadedDiagramAnimation(const Xml& diagramData);

// An item's entry in a motion file: its own, else that of the kind of item that it is most like. Empty where there is none.
Xml getXmlFXGMotion(const Xml& motions, const QString& itemType, const QString& animateId);

} // namespace rillex::diagrams::DiagramUtils
