#pragma once

#include "charts/view/editing/selectable.h"

namespace rillex::charts {

class BaseSeriesItem;

// Stands for the small clip at an item's data point, for the ChartSelector to frame it.
class ClipHandle : public Object, public Selectable {
public:
    ClipHandle(BaseSeriesItem* item, QPointF centerOnStage, QSizeF size);

    std::optional<QRectF> watchedIn(const DisplayObject& space) override;
    std::optional<QRectF> selectedIn(const DisplayObject& space) override;
    void deselect(const Selectable* successor) override;

private:
    QRectF frameIn(const DisplayObject& space, double extra) const;

    Weak<BaseSeriesItem> _item;
    QPointF _center;
    QSizeF _size;
};

} // namespace rillex::charts
