/*
 * Draws columns and bars as boxes in perspective, laid into the shape area of their items. The
 * series hands its 3D texture values to each item it makes, and the item keeps them as a member.
 * The box is worked out anew for each drawing and each highlight, so that both follow the current
 * shape.
 */
#pragma once

#include "charts/families/bar/base_bar_chart.h"
#include "charts/families/bar/base_column_chart.h"
#include "charts/types/assembly.h"
#include "charts/types/bar/box_3d.h"

// Columns and bars as boxes in perspective.
namespace rillex::charts {

template <typename Family, Qt::Orientation axis>
class Bar3DSeriesItem : public Family {
public:
    explicit Bar3DSeriesItem(const Texture3D& view) : _view(view) {}

    Sprite* chartHighlightGraphics(const QImage& pattern) override { return this->drawStripes(box().body, pattern, Family::Stripes::AlsoOnOutline); }

protected:
    void drawChartItem() override
    {
        // Members of the family need "this->" here, since the base class depends on a template
        // parameter. Without a sprite nothing is drawn.
        if (this->spChartItem)
            box().draw(this->spChartItem->graphics(), this->_color);
    }

private:
    // The last value is 10 for columns and 20 for bars, before scaling.
    Box3D box() const { return Box3D::of(this->shapeArea(), axis, _view, this->scaled(axis == Qt::Vertical ? 10 : 20)); }

    Texture3D _view;
};

using Bar3DVerticalSeriesItemTavro = Bar3DSeriesItem<BaseColumnSeriesItemTavro, Qt::Vertical>;
using Bar3DHorizontalSeriesItemTavro = Bar3DSeriesItem<BaseBarSeriesItemTavro, Qt::Horizontal>;

class Bar3DVerticalSeriesTavro : public BaseColumnSeriesTavro {
public:
    Bar3DVerticalSeriesTavro();

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<Bar3DVerticalSeriesItemTavro>(textureValues3D()); }
};

class Bar3DHorizontalSeriesTavro : public BaseBarSeriesTavro {
public:
    Bar3DHorizontalSeriesTavro();

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<Bar3DHorizontalSeriesItemTavro>(textureValues3D()); }
};

using Bar3DVerticalChartTavro = ChartOf<Bar3DVerticalSeriesTavro, BaseColumnChartTavro>;
using Bar3DHorizontalChartTavro = ChartOf<Bar3DHorizontalSeriesTavro, BaseBarChartTavro>;

} // namespace rillex::charts
