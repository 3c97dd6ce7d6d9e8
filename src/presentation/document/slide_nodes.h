#pragma once

#include "runtime/xml/xml.h"

// The slides in a document's XML. Their positions count from 0, among those of one kind.
namespace rillex::presentation::SlideNodes {

XmlList slides(const Xml& document);
XmlList highlightSlides(const Xml& document);
XmlList masterSlides(const Xml& document);
bool isHighlight(const Xml& slide);
bool holdsSlides(const Xml& child); // of the document; or it is one

Xml withId(const XmlList& slides, const QString& id);
int positionOf(const XmlList& slides, const Xml& slide); // of the node itself, else of one with its id; else -1
QString placeOf(const Xml& document, const Xml& node); // as people count: "slide 3"; "document" outside the slides, "" in another tree

// At a position that is not among the slides or right behind them, it becomes the last child of its parent.
void insert(Xml document, Xml slide, int position);
void insertHighlight(Xml document, Xml slide, int position);
bool move(const Xml& document, int from, int to, const QString& where); // false when nothing is to be done

} // namespace rillex::presentation::SlideNodes
