#pragma once

#include "charts/parts/legend_series_item.h"
#include "charts/view/core/chart_parts.h"

namespace rillex::charts {

// The block beside a chart that names its rows. Every layout makes its entries anew, leaves them in the chart's data for those who
// animate them, and ends with CHANGED.
class LegendSeries : public ChartLegend {
public:
    void updateDisplay(VOChartData* data) override; // the entries come with the next layout
    void resize() override;
    void removeAllItems() override;

    int fitWidth() const override { return toInteger(contentBounds().width()); }
    int comfortableHeight(QSizeF chart) override;
    int fitHeight() const { return toInteger(contentBounds().height()); }
    void applyLabelFontSize(int size) override; // until the next layout
    void applyValueFontSize(int size) override;
    void hideAllItems();

private:
    struct Cells {
        int perRow = 1;
        int rows = 1;
    };

    bool isStacked() const; // values above or below their names
    Cells cells() const;
    int heightOfRows() const;
    void createEntries();
    void shareSpareWidth();
    void setExtraNameWidth(int extra);
    QList<double> columnWidths() const;
    void horizantalRealignment();
    void refercement();
    void drawPanel();
    QRectF contentBounds() const; // in the container

    Ref<VOChartData> _data;
    Weak<CustomSprite> _container;
    QList<Ref<LegendSeriesItem>> _entries;
    std::optional<int> _perRow; // where the usual one leaves letters or the graphic too small
    QList<double> _columnWidths; // of the widest content that each column has ever had
};

} // namespace rillex::charts
