#pragma once

#include "charts/types/picture/icon_cells.h"

namespace rillex::charts {

// One piece of artwork twice: faded as a whole, and in full colour from the bottom up to a level.
class FilledIcon {
public:
    static constexpr double fadedAlpha = 0.25;

    void create(Sprite& item, Sprite& shapeLayer, const Callback<>& drawn); // the fill lies in the shape layer, the faded copy above it
    void show(const ArtworkFile& file, quint32 color, const QRectF& area);
    bool isWaiting() const { return _faded->isWaiting() || _fill->isWaiting(); }

    void setLevel(double part);        // of its height
    void setScale(double scale) const; // of both copies, about their middle
    QPainterPath filledOutline() const; // in the item
    IconCells* faded() const { return _faded; }

private:
    void showLevel() const;

    Ref<IconCells> _faded, _fill;
    QRectF _area;
    double _level = 0;
};

} // namespace rillex::charts
