#pragma once

#include "runtime/xml/xml.h"

// Content that has no counterpart in another design: it moves into another piece of its node.
namespace rillex::diagrams {

// Gives the fresh data all content of the old that it doesn't show yet: in an empty piece, else as one more line of a text.
// A picture that no holder takes stays in the data, unseen, until another design has a place for it; a mood's leaves it out.
enum class SurplusNodes { LeaveOut, Join }; // those that the fresh data hasn't got; or they end up in its last one
enum class Origins { Forget, Remember }; // for returnMovedText()
// Returns those that have got no piece of their own: texts that stand as lines in another, and what isn't shown.
XmlList placeRest(const Xml& oldData, const Xml& freshData, SurplusNodes surplus, Origins origins);

bool hasMovedIn(const Xml& item); // also into what it holds

// Writes what has been typed into the piece back to where its texts came from.
void returnMovedText(const Xml& piece, const Xml& storedData);

} // namespace rillex::diagrams
