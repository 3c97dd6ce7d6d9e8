#pragma once

#include "charts/types/assembly.h"
#include "charts/types/pie/slice.h"

// A ring of slices, with an icon, a picture or a text in its hole.
namespace rillex::charts {

class RingSlice : public Slice {
protected:
    QPainterPath outline() const override;
    int stepPerRow() const override;
    virtual double shareThatStays() const { return _doughnutOffset; } // of the radius, however it steps down
};

class RingSeries : public SliceSeries {
protected:
    void placeItems() override;
};

// The placeholder in the hole lasts as long as the view. A type says which of the chart's it is.
class RingChart : public BaseChart {
public:
    PlaceHolder* centerPlaceholder() const { return spPlaceHolder; }
    void applyChartPlaceholderFontSize(int size) override;
    void removeAllItems() override;

protected:
    struct Center {
        int slot;
        bool isShown;
        QString type;
        QString content;
        QStringList kinds; // that an editor may offer
        std::optional<PlaceholderDescription> picture {}; // how the user has placed it
    };
    virtual Center center() const = 0;

    void createItemsComplete() override;
    void drawBG() override;
    void showInCenter(const QString& type, const std::optional<PlaceholderDescription>& picture = {}); // the content that the data has now

private:
    Ref<PlaceHolder> spPlaceHolder;
};

using DoughnutSeriesItemTavro = Growing<RingSlice>;
using DoughnutSeriesTavro = SeriesOf<DoughnutSeriesItemTavro, RingSeries>;

class DoughnutChartTavro : public ChartOf<DoughnutSeriesTavro, RingChart> {
protected:
    Center center() const override;
    void createItemsComplete() override;
    void changeIdentityPlaceholderIcon(const QString&) override { showInCenter(ChartConstants::STR_ICON); }
    void changeIdentityPlaceholderImage(const PlaceholderDescription& picture) override { showInCenter(ChartConstants::STR_IMAGE, picture); }
    void changeIdentityPlaceholderText(const QString&) override { showInCenter(ChartConstants::STR_TEXT); }
};

} // namespace rillex::charts
