#pragma once

#include "runtime/xml/xml.h"

#include <QSizeF>

// How a shape is brought into the box that its layout grants it.
namespace rillex::diagrams {

class DrawShape;

QSizeF viewSizeOf(const Xml& artwork);
QSizeF wholePartOf(QSizeF size);
double fittingScale(QSizeF size, QSizeF box); // the largest at which it lies within

// How much of its box an item takes, from 0 to 1.
double placeHolderShareOf(const Xml& item, double usualPercent = 80);
// That size, or the item's own "width" and "height" where it has them.
QSizeF ownSizeOr(const Xml& item, QSizeF size, double ownShare = 1);

// An entry of the default properties whose margins are scaled like its width, not like its height.
bool followsWidth(const Xml& entry);

// Scales a shape as a whole, or stretches it where its entry in the default properties has nine slices, and notes that in the
// item. The picture beside a diagram has no artwork, and takes the box.
void fitShape(DrawShape& shape, const Xml& artwork, Xml item, const Xml& entry, QSizeF box);
void fitBitmap(DrawShape& shape, const Xml& description, QSizeF box);

} // namespace rillex::diagrams
