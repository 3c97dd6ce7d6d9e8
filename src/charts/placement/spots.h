#pragma once

#include <QLineF>
#include <QList>
#include <QRectF>

#include <functional>
#include <limits>

// All that moves labels apart which would lie on each other, whatever they belong to.
namespace rillex::charts {

using Spots = QList<QRectF>;

// The labels of one row are given from the top down, and stand in that order.
struct Label {
    Spots spots; // where it may stand, the best first
    qsizetype lastResorts = std::numeric_limits<qsizetype>::max(); // those from here on only where all before them are on other labels
    std::optional<int> row {};
};

// The spot of each label. One whose best spot is in nobody's way stays there. Of a crowd the innermost stays, and the others give way
// to the outside. Lines are crossed only where every spot is on one, or on something else. What is taken stays as it is.
QList<QRectF> spotsApart(const QList<Label>& labels, const QList<QRectF>& taken = {}, const QList<QLineF>& lines = {});

double commonArea(const QList<QRectF>& spots); // that lies under more than one of them

bool crosses(const QLineF& line, const QRectF& spot);

// The labels around a circle in their order, beginning behind the widest gap. Their angles grow beyond a full turn.
struct LabelOnCircle {
    qsizetype label;
    double angle;
};
QList<LabelOnCircle> walkAround(const QList<double>& angles);

// The labels stand side by side in the order of their angles, each as near to its own as that allows.
QList<double> anglesApart(const QList<double>& own, const std::function<QRectF(qsizetype label, double angle)>& spotAt);

// Down a column, each gives way to the one before it where it has to, as far as the end allows.
QList<double> placesInColumn(const QList<double>& own, double height, double end);

QRectF digitsIn(const QRectF& text); // which leave the edges of their line free

// All that can be reached from a spot by whole steps, the nearest first.
Spots spotsAround(const QRectF& spot, QSizeF step, QSize reach);
Spots spotsWithin(const QRectF& room, const QRectF& spot, QSizeF step);

} // namespace rillex::charts
