#pragma once

#include "charts/view/series/base_multi_series.h"

namespace rillex::charts {

// What columns, bars and inverse bars share: a row's items stand side by side in a group across the series, each as long as the
// whole range, and each is told where its value ends.
//
// A type sets percentageItemSize and maxPercentageItemSize in its constructor. One that lays its items out differently overrides
// one of the steps of resize().
class BaseBandSeries : public BaseMultiSeries {
public:
    void resize() override;
    void setResizeGridValue(int size) override;

    bool _boolLimitItemSize = false; // the group is no thicker than intMaxSeriesItemSize

protected:
    struct Family {
        Qt::Orientation axis; // of the values
        bool endsFromOrigin;  // the item's position is its length; else it is what is left of the range
        int leastLength;
        int largestValueFont;
    };

    explicit BaseBandSeries(const Family& family) : _family(family) {}

    void createItems() override;

    // The steps of resize(), in their order
    void measureGroup();               // intSeriesSize
    virtual void setElementSize() = 0; // intItemX, intItemY, intItemW, intItemH, and the boxes of texts and placeholders
    void setBarIcon();                 // how many icons stand across an item, into the data
    virtual void drawGridArea();
    virtual void fitValueFont();
    virtual void placeItems();

    // For placeItems(): hands an item its value's length and its box, and moves intItemX or intItemY on to the next.
    void placeItem(BaseSeriesItem& item, int length, double factor);
    void placeItemAt(BaseSeriesItem& item, int position, double factor); // the same by its position, and nothing moves on
    double factorOfRange() const; // pixels for each unit of value
    bool isUpright() const { return _family.axis == Qt::Vertical; }
    virtual int itemRange() const { return isUpright() ? intItemH : intItemW; }
    int thicknessForValue() const;
    int smallestValue() const;
    int sizeOverColumn(int slot) const;
    int itemThickness() const { return isUpright() ? intItemW : intItemH; }

    // A row with fewer values leaves places empty: thicker items would take more room for their texts, and get a scale of their own.
    int placesInGroup() const { return std::max(seriesItemsCount(), _voData->intSeriesItemsLength); }

    virtual int intPlaceHolderSize() const = 0;
    QSize framedPlaceholderSize() const; // as thick as the item
    void sizePlaceholderOfIcon();        // an icon among framed pictures keeps its own size
    bool hasSeveralValues() const { return _voData->intSeriesItemsLength > 1; }

    int intItemX = 0, intItemY = 0; // where the next item goes

private:
    Family _family;
};

} // namespace rillex::charts
