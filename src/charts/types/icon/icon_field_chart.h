#pragma once

#include "charts/types/picture/icon_cells.h"
#include "charts/types/picture/picture_item.h"
#include "charts/types/picture/type_parts.h"
#include "charts/view/series/base_single_series.h"
#include "runtime/display/shape.h"

// A field of ten by ten icons that the rows share by their percentages, and beside it their values and names.
namespace rillex::charts {

class IconFieldItem : public PictureItem<BaseSeriesItem> {
public:
    // The series sets these before the size.
    QRectF rectObjectArea; // the field
    QRectF rectTxtViewArea;
    int firstCell = 0, cellCount = 0;

    TextFieldSprite* txtValue() const { return textValue; }
    TextFieldSprite* txtLabel() const { return textAxisLabel; }
    void setIsEditable(bool editable) override;
    void applyLabelFontSize(int size) override;
    void changePlaceholderIcon(const QString& path) override;
    QSize getCalloutSize() const override;
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override;

protected:
    virtual IconLook look() const = 0;

    void createChildren() override;
    void resizeValueLabel() override;
    void drawBG() override {}
    void drawChartItem() override;
    bool drawsLater() const override { return _cells->isWaiting(); }
    void showEntrance() override;
    double entranceLength() const override;

    QString _changedIcon;

private:
    void showColor();

    Ref<IconCells> _cells;
    Ref<TextFieldSprite> textAxisLabel;
    Weak<Shape> _dot;
};

class IconFieldSeries : public BaseSingleSeries {
public:
    void resize() override;

private:
    QRectF fitTextBlock(const QRectF& field);
};

// All rows show the chart's icon.
class SingleIconFillSeriesItemTavro : public IconFieldItem {
protected:
    IconLook look() const override;
};

class SingleIconFillSeriesTavro : public SeriesOf<SingleIconFillSeriesItemTavro, IconFieldSeries> {
public:
    bool sharesOnePlaceholder() const override { return true; }
};

using SingleIconFillChartTavro = SequenceChartOf<SingleIconFillSeriesTavro>;

// Each row shows its own. One that has just been chosen has the colours of its file.
class IconFillSeriesItemTavro : public IconFieldItem {
protected:
    IconLook look() const override;
};

using IconFillSeriesTavro = SeriesOf<IconFillSeriesItemTavro, IconFieldSeries>;
using IconFillChartTavro = SequenceChartOf<IconFillSeriesTavro>;

} // namespace rillex::charts
