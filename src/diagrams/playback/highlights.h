#pragma once

#include "runtime/xml/xml.h"

// A node's highlight is its text of that type. It plays as a step, on a click, or not at all. Highlights count from 0, as
// the steps of an animation's description do: the first is that of node 1.
namespace rillex::diagrams {

Xml highlightOf(const Xml& metadata, int index);
bool isStepHighlight(const Xml& highlight);
bool isClickableHighlight(const Xml& highlight);
QList<int> stepHighlightsOf(const Xml& metadata); // in rising order
std::optional<QString> linkedSlideIdOf(const Xml& highlight); // of a caption "slideid::7"

// One at a time, each node has a step of its own. Those of a row with connectors enter in turn too, but in one step.
enum class NodesEnter { Together, InTurn };
bool playsOneAtTime(const Xml& metadata);
NodesEnter nodesEnter(const Xml& data, bool hasConnectors);
QString motionPathOf(const Xml& part, NodesEnter how); // of a description's entrance, or of one of its steps

} // namespace rillex::diagrams
