#pragma once

#include "diagrams/elements/control.h"

namespace rillex::diagrams {

// The picture beside a diagram, as the layout has placed it.
struct PictureBand {
    QString placement; // "Left", "Right", "Top" or "Bottom"
    QSizeF size;
    double gap = 0;
};

// A filled band behind the nodes: it runs through the middles of the items that share its "nodeItemId", and closes against
// one edge of the diagram.
class CustomShape : public Control {
public:
    QString diagramSubType;
    bool isDiagramReverse = false;
    Xml xmlDiagramTheme;

    void drawCustomShape(const Xml& metadata, const ElementMap& elements, const QString& alignment, const std::optional<PictureBand>& picture = {});

private:
    QList<QPointF> memberCentres(const Xml& metadata, const ElementMap& elements) const;
    QRectF areaBeside(const std::optional<PictureBand>& picture) const;
};

} // namespace rillex::diagrams
