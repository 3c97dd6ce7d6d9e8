#pragma once

#include "stacks/model/stack_data.h"

// The user's content in another design.
namespace rillex::stacks {

// Writes the content of "current" into "selected", entry by entry. That is a design whose lists may have entries already;
// where they are too short, its first templates are added.
void changeStackData(const Xml& current, const Xml& selected, const StackFamily& family);

// What is shown in the place of a node while a mood names this design. The node stays as it is.
Xml getMoodsStackData(const Xml& node, const Xml& design, const StackFamily& family);

// The design that a node names, also in the form that image stacks had at first.
QString designNameOf(const Xml& node, const StackFamily& family);
bool isLegacyImageStack(const Xml& node);
Xml generateCurrentImageStackData(const Xml& legacyNode, const Xml& design);

} // namespace rillex::stacks
