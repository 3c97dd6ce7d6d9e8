#pragma once

#include "charts/view/controls/custom_sprite.h"

namespace rillex::charts {

// An axis or a grid line: a rectangle whose short side is its thickness, solid or in dashes.
class MeasurementLine : public CustomSprite {
public:
    struct Looks {
        quint32 color = 0;
        double colorAlpha = 1;
        QString visualType {}; // "dash", "dot", or empty for a solid line
        int dashLineSize = 8;
        int gapSize = 4;
    };

    MeasurementLine(Qt::Orientation orientation, const Looks& looks) : _orientation(orientation), _looks(looks) {}

    bool isVertical() const { return _orientation == Qt::Vertical; }
    QString alignType() const { return isVertical() ? u"vertical"_s : u"horizontal"_s; }

    // The part that shows: a vertical line grows upward from its foot, a horizontal one to the right.
    double grow() const { return _grow; }
    void setGrow(double grow);

    void spare(const QList<QRectF>& texts); // no dash lies on one of them

    void resize() override;
    void draw();

    const PropertyTable& properties() const override;

private:
    void clipToGrowth();

    Qt::Orientation _orientation;
    Looks _looks;
    QList<QRectF> _texts;
    double _grow = 1;
};

} // namespace rillex::charts
