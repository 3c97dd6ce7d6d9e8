#pragma once

#include "runtime/xml/xml.h"

// What people have put into a diagram, in the place of what its design says until they do.
namespace rillex::diagrams {

// --- Pieces: texts, icons, pictures and micro charts, also those that holders hold. Any may be empty. What can't be edited is
// part of the design.

XmlList piecesOf(const XmlList& items);
QString pieceKindOf(const Xml& item); // as carryContent() takes it; "" for what is no piece
QString contentOf(const Xml& piece); // all that it says, or the name of what it shows
bool hasContent(const Xml& diagramData);

// --- Numbering: a design may count its nodes, "1", "2", "3". That is no content: it stays in its place, whatever moves there.

bool isNumbering(const Xml& piece); // its text is the number of its node
// All nodes do so there, and the design too, where it is known: people have numbers of their own.
bool countsNodes(const Xml& diagramData, const Xml& piece);

enum class Numbering { Keep, Empty };
void emptyContent(const XmlList& items, Numbering numbering = Numbering::Keep);

} // namespace rillex::diagrams
