#pragma once

#include <QLineF>
#include <QList>
#include <QRectF>

// Labels that would lie on each other move apart, whatever they belong to. Each says where it may stand, the best spot first.
namespace rillex::charts {

using Spots = QList<QRectF>;

// The spot that each label takes, as its place in the list. A label whose best spot is in nobody's way stays there. Of a crowd the
// innermost stays, and the others give way to the outside. Lines are crossed only where every spot is on one, or on another label.
// A label's last resorts, which begin at a place in its list, are taken only where all before them are on other labels.
QList<qsizetype> spotsApart(const QList<Spots>& labels, const QList<QLineF>& lines = {}, const QList<qsizetype>& lastResorts = {});

QRectF digitsIn(const QRectF& text); // which leave the edges of their line free

// All that can be reached from a spot by whole steps, the nearest first.
Spots spotsAround(const QRectF& spot, QSizeF step, QSize reach);

} // namespace rillex::charts
