#pragma once

#include "charts/chart_stage.h"
#include "charts/model/chart_asset_manager.h"

namespace rillex::charts {

class PictureStage : public ChartStage {
protected:
    void show(const QByteArray& name, const QList<QByteArray>& values, const QByteArray& attributes = {}, QSizeF size = { 1024, 768 })
    {
        draw("chartName='" + name + "' " + attributes, rowsOf(values), size);
    }
    // The type with an asset entry of the test's own.
    void useAsset(const QByteArray& type, const QByteArray& attributes)
    {
        prepend(model.xmlMcAssets, "<chart id='" + type + "'><asset " + attributes + "/></chart>");
    }
    // An item in a box of the test's own, with its value's end at that position.
    BaseSeriesItem& placed(int row, QSize box, int position)
    {
        item(row).setSeriesItemPosition(position);
        item(row).setSize(box.width(), box.height(), Force::Yes);
        headless.advance(40);
        return item(row);
    }

    // The icons that show in an item; with a layer, in that one only.
    static QList<PlaceHolder*> cellsIn(const DisplayObject* layer)
    {
        QList<PlaceHolder*> cells;
        for (DisplayObject* child : as<Sprite>(layer) ? as<Sprite>(layer)->children() : QList<Ref<DisplayObject>>())
            cells += as<PlaceHolder>(child) ? QList { as<PlaceHolder>(child) } : cellsIn(child);
        return cells;
    }
    QList<PlaceHolder*> cellsOf(int row) const { return cellsIn(shapeLayer(row)); }
    DisplayObject* shapeLayer(int row) const { return item(row).colorGraphics().first(); }
    Clip& clip(int row) const { return *item(row).chartMovieClipItem(); }
    VOChartData& data() const { return *view().voData(); }
    quint32 pixelIn(const DisplayObject& object, QPointF point)
    {
        const QPoint onStage = object.toStage(point).toPoint();
        return headless.pixel(onStage.x(), onStage.y());
    }
    void changeIcon(int index, const QString& name)
    {
        view().updatePlaceholderIcon(u"/icons/fxg/%1.xml"_s.arg(name), { .seriesIndex = index });
        HeadlessStage::settle();
        headless.advance(40);
    }

    static inline const QByteArray outOf100 = "rangeType='custom' maxValue='100' ";
    static inline const QByteArray ofDrops = "chartPlaceholderType='icon' chartPlaceholder='/icons/fxg/Drop.xml' ";
};

} // namespace rillex::charts
