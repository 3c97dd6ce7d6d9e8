#pragma once

#include "charts/types/picture/picture_item.h"
#include "charts/types/picture/type_parts.h"

// Columns whose clip stands on the frame that shows their share of the maximum: a glass that fills, a tree that grows, a stack of coins.
namespace rillex::charts {

// The clip's origin is the middle of its foot. It runs from empty to full, or with the asset's "reverse" from full to empty. Its own
// entrance steps through the frames, and the values come when the slowest column of the chart stands.
class ValueFrameItem : public PictureItem<BaseColumnSeriesItemTavro> {
public:
    DisplayObject* chartGraphics() const override { return mcChartItem; }
    double numValueMovePixMax() const override { return 20; }
    void chartItemAnimationStart() override;

    // In an area of that size, from its lower edge upward: where the picture says zero, and where it is full.
    struct Scale {
        double zero, full;
    };
    Scale scaleWithin(QSizeF area) const;
    double heightWithin(QSizeF area) const; // that the picture and its texts take

protected:
    struct Kind {
        bool keepsProportions = false; // else each frame is stretched to the size of the full one
        bool textsFollowClip = false;  // else they stand as at a plain column
        bool stopsInnerClips = false;  // they play once
    };
    explicit ValueFrameItem(const Kind& kind) : _kind(kind) {}

    virtual int valueFrame() const;
    virtual int startFrame() const { return frameInOrder(1); }
    virtual int fullFrame() const { return frameInOrder(frameCount()); }
    virtual double unitsOfFullClip() const { return 7.0 * frameCount() / 200; } // of the chart's time
    virtual std::optional<double> unitsBeforeValues() const = 0;                // none: they don't wait

    int frameCount() const { return mcChartItem ? mcChartItem->totalFrames() : 1; }
    int frameInOrder(int frame) const { return _reverseAnimation ? frameCount() + 1 - frame : frame; }
    double share() const;

    void createChildren() override;
    void drawChartItem() override;
    void resizeLayout() override;
    void prepareEntrance() override;
    void showEntrance() override;
    double entranceLength() const override { return _clock.delay + steppingSeconds(); }

private:
    double steppingSeconds() const { return mcChartItem ? numMaxTweenDuration() * unitsOfFullClip() * share() : 0; }
    double valueDelay(const AnimationManager& manager) const;

    Kind _kind;
    Ref<Clip> _baseShadow;
    QSizeF _fullSize;
    QRectF _fullColor; // what fills or grows, from the clip's origin
    double _clipTop = 0;
};

class BarVerticalMovieClipSeriesItemTavro : public ValueFrameItem {
public:
    BarVerticalMovieClipSeriesItemTavro() : ValueFrameItem({}) {}

protected:
    std::optional<double> unitsBeforeValues() const override { return 7; }
};

class RealObjectVerticalBarSeriesItemTavro : public ValueFrameItem {
public:
    RealObjectVerticalBarSeriesItemTavro() : ValueFrameItem({ .textsFollowClip = true, .stopsInnerClips = true }) {}

protected:
    std::optional<double> unitsBeforeValues() const override;
};

// Each coin takes ten frames, and there is at least one.
class SilverCoinVerticalSeriesItemTavro : public ValueFrameItem {
public:
    SilverCoinVerticalSeriesItemTavro() : ValueFrameItem({ .keepsProportions = true, .textsFollowClip = true, .stopsInnerClips = true }) {}

protected:
    int valueFrame() const override;
    double unitsOfFullClip() const override { return 2; }
    std::optional<double> unitsBeforeValues() const override { return 2; }
};

// Twenty frames, two for each tenth.
class MultiShapeComparisonSeriesItemTavro : public ValueFrameItem {
public:
    MultiShapeComparisonSeriesItemTavro() : ValueFrameItem({ .keepsProportions = true }) {}

protected:
    int valueFrame() const override;
    int startFrame() const override { return 0; }
    int fullFrame() const override { return _reverseAnimation ? 1 : frames; }
    double unitsOfFullClip() const override { return 1; }
    std::optional<double> unitsBeforeValues() const override { return 1; }

private:
    static constexpr int frames = 20;
};

// The grid and its lines keep to the scale of the pictures.
template <std::derived_from<ValueFrameItem> Item>
class ValueFrameSeries : public OnEvenScale<SlimColumnSeriesOf<Item>> {
protected:
    // The values stand close above the pictures, which are low in narrow columns.
    void setElementSize() override
    {
        OnEvenScale<SlimColumnSeriesOf<Item>>::setElementSize();
        const auto* item = as<ValueFrameItem>(this->arrItems.first().get());
        const int unused = this->intItemH - toInteger(item->heightWithin(QSizeF(this->intItemW, this->intItemH)));
        this->intItemY += unused;
        this->intItemH -= unused;
    }
    void drawGridArea() override
    {
        const auto* item = as<ValueFrameItem>(this->arrItems.first().get());
        const auto [zero, full] = item->scaleWithin(QSizeF(this->intItemW, this->intItemH));
        const int above = this->intItemH - toInteger(full);
        this->updateGridEmptySpace(0, toInteger(zero));
        this->intItemY += above;
        this->intItemH -= above;
        OnEvenScale<SlimColumnSeriesOf<Item>>::drawGridArea();
        this->intItemY -= above;
        this->intItemH += above;
    }
};

using BarVerticalMovieClipSeriesTavro = ValueFrameSeries<BarVerticalMovieClipSeriesItemTavro>;
using BarVerticalMovieClipChartTavro = WithoutPlaceholders<ChartOf<BarVerticalMovieClipSeriesTavro, BaseColumnChartTavro>>;

using RealObjectVerticalBarSeriesTavro = ValueFrameSeries<RealObjectVerticalBarSeriesItemTavro>;
using RealObjectVerticalBarChartTavro = ChartOf<RealObjectVerticalBarSeriesTavro, BaseColumnChartTavro>;

using SilverCoinVerticalSeriesTavro = ValueFrameSeries<SilverCoinVerticalSeriesItemTavro>;
using SilverCoinVerticalChartTavro = WithoutPlaceholders<ChartOf<SilverCoinVerticalSeriesTavro, BaseColumnChartTavro>>;

using MultiShapeComparisonSeriesTavro = ValueFrameSeries<MultiShapeComparisonSeriesItemTavro>;
using MultiShapeComparisonChartTavro = WithoutPlaceholders<ChartOf<MultiShapeComparisonSeriesTavro, BaseColumnChartTavro>>;

} // namespace rillex::charts
