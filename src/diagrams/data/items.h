#pragma once

#include "diagrams/model/words.h"
#include "runtime/xml/xml.h"

// How everybody reads a diagram's data and its items.
namespace rillex::diagrams {

// --- Values

// A part of a list or of a compound value, from 0; "" where there is none.
QString entryOf(const QString& list, int index = 0); // between commas
QString partOf(const QString& compound, int index); // between underscores
bool isSwitchedOn(const QString& compound); // "true_Left"
QString attributeOr(const Xml& element, const QString& attribute, const QString& whenEmpty);
// Four numbers between commas; nothing for an empty text. What is no number counts as 0.
std::optional<QRectF> rectangleOf(const QString& text);

XmlList thoseWith(const XmlList& items, const QString& attribute, const QString& value);
void copyAttributes(const Xml& from, Xml to, const QStringList& attributes); // missing ones as empty ones
void copyGivenAttributes(const Xml& from, Xml to, const QStringList& attributes); // only those that are not empty

// --- Nodes

inline constexpr int mostNodes = 24; // whatever a document says: they may enter one after another, and each takes a second

int nodeCountOf(const QString& text); // "3 Nodes"
QString nodeCountText(int count);
int nodeOf(const Xml& item); // from 1; 0 where it names none
QString nodeName(int node); // "node3"
XmlList itemsOfNode(const Xml& metadata, int node);

// --- The diagram

Xml metadataOf(const Xml& diagramData);
bool isFreeType(const QString& diagramType); // "NonLinear", or none
bool isLaidOutType(const QString& diagramType); // "Linear" and "Circular"
bool runsAcross(const QString& subType); // "Horizontal" and "DiagonalBottomToTop"
bool runsDown(const QString& subType); // "Vertical" and "DiagonalTopToBottom"
Assets assetsOf(const Xml& diagramOrItem);

// --- Items

bool isTextType(const QString& type);
bool hasKnownType(const Xml& item);
bool isClipType(const QString& type);
bool isSingleHolder(const Xml& item); // of one icon, picture, text or micro chart
bool holdsSeveral(const Xml& item); // a multiple holder or a grid
bool isCustomImage(const Xml& item);
bool isSwitchedOff(const Xml& item); // an additional holder, a primary or a secondary text that stays in the data, undrawn
bool isAnimatedNumber(const Xml& item); // made of clips, not of text
QString holdTypeOf(const Xml& holder); // what it says, else what its kind holds; "" for other items
void setHoldType(Xml holder, const QString& holdType);
QString acceptedStyleOf(const Xml& item, const QString& style); // that style, or the first of its own where it accepts others only
QString roleOf(const Xml& item); // its id without the node's number: "icp"
QString elementKeyOf(const Xml& item); // "text::tt1", "fxg::icp1", "swf::swf1" or "customShape"
XmlList numbersOf(const Xml& metadata); // also those in holders that are made for texts
XmlList textFormatsOf(const Xml& item); // the runs of its rich text

} // namespace rillex::diagrams
