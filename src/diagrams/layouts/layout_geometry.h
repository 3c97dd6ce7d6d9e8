#pragma once

#include "runtime/xml/xml.h"

#include <QRectF>

// The arithmetic that all layouts share. Angles are degrees, clockwise.
namespace rillex::diagrams {

class Control;

// A number of a document, within bounds that keep all sums and products finite.
double measureOf(const Xml& element, const QString& attribute, double missing = 0);

// A count of 0 divides as 1.
inline double divided(double length, double count)
{
    return count == 0 ? length : length / count;
}

// How much of the free room lies before something that is aligned so: 1 for "right" and "bottom", a half for "center" and
// "middle", else 0.
double shareBefore(const QString& alignment);
QRectF alignedIn(const QRectF& box, QSizeF size, const QString& hAlign, const QString& vAlign);

double angleBetweenTwoPoints(QPointF from, QPointF to); // from 0 up to 360
QPointF getPointAfterRotation(double angle, QPointF point, QPointF centre);

QSizeF shownSize(const Control& element);
QRectF shownBox(const Control& element); // as if it were not turned
void moveTo(Control& element, QPointF position);
void resize(Control& element, QSizeF size, QSizeF scale = { 1, 1 });
// Turns an element that is placed upright about a point, given from its origin. Only angles above 0 count.
void turnAbout(Control& element, double angle, QPointF pivot);
void turnAboutCentre(Control& element, double angle);

} // namespace rillex::diagrams
