#pragma once

#include "charts/model/vo/inline_edit.h"
#include "charts/view/series/base_series_item.h"
#include "runtime/time/tween.h"

namespace rillex::charts {

// In which order series, or the items of one, take a step of the entrance.
struct PlayOrder {
    bool sequence = false; // one after another
    bool reverse = false;

    int first(int count) const { return reverse ? count - 1 : 0; }
    int last(int count) const { return reverse ? 0 : count - 1; }
    int after(int position) const { return reverse ? position - 1 : position + 1; }
};

// From which side a row of a chart in perspective is seen.
struct Texture3D {
    QString texture; // "1" to "7"
    bool isLeftAlign = false;
    bool isMiddleValue = false;
};

// Stands between a chart view and its items. Types derive from BaseMultiSeries or BaseSingleSeries, say which item they are made of,
// and place their items in resize().
class BaseSeries : public CustomSprite {
public:
    BaseSeries();

    void updateDisplay(VOChartData* data, int index = -1); // builds it anew
    BaseChart* chart() const;
    int index() const { return _index; } // its row; -1 for a single series
    QList<Ref<BaseSeriesItem>> arrItems;
    int seriesItemsCount() const { return int(arrItems.size()); }
    bool isEditable() const { return _isEditable; }
    virtual void setIsEditable(bool editable);
    QString textureChartID;

    // Layout. The view sets these before the size.
    void setNumMaxSeriesValue(double value) { _numMaxSeriesValue = value; }
    double numTotalSeriesValue() const { return _numTotalSeriesValue; }
    double numMaxTotalSeriesValue() const { return _numMaxTotalSeriesValue; }
    double numItemMultiplyFactor() const { return _numItemMultiplyFactor; }
    void setNumItemMultiplyFactor(double factor); // one that is negative or no number becomes 1
    virtual void setLabelSize(int /*width*/, int /*height*/) {}
    void resize() override;
    bool drawn() const; // also when it has nothing to draw; it tells EVENT_SERIES_DRAW_COMPLETED
    virtual int childUsedH() const { return 0; }
    virtual int childTop() const { return 0; } // where that begins
    virtual int roomAbovePlot() const { return 0; } // that its marks lack where they lie over another chart's
    virtual void setResizeGridValue(int /*size*/) {} // an item can't be smaller than that
    void updateItemValueProperties(int width, int height);

    // Asked of the view. The sizes of fonts are fitted for the whole chart.
    void calculateChartItemValuesFontSize(int width, int height, int minimum = ChartConstants::smallestReadable, int maximum = 32);
    void calculateAlternateAxisLabelsFontSize(int width, int height, int lines = 1);
    void drawChartGridArea(const QRectF& area, Force force = Force::No); // its corner is on the stage
    void updateGridEmptySpace(int vGap = 0, int hGap = 0);
    void moveAxisLine(QPointF onStage);
    void setGridMaxLimitValue(double value);
    QSizeF baseChartDrawSize() const;        // of the plot
    QPointF baseChartDrawGlobleMove() const; // its corner, on the stage

    // Edits, for all its items
    virtual void applyLabelFontSize(int size);
    void applyValueFontSize(int size);
    void changePlaceholderIcon(const QString& path);
    void changePlaceholderImage(const PlaceholderDescription& picture);
    void changePlaceholderText(const QString& text);
    virtual bool sharesOnePlaceholder() const { return false; } // a single series whose items all show the same
    QList<VOInlineEditor> inlineEditorVO() const;
    virtual void inlineDataEditBeginHandler(VODataChange&) {}
    void clearHighlightAnimation();

    // Entrance: base_series_animation.cpp. The items report with their position.
    void hideItems(PlayOrder order);
    void hideItemComplete(int position);
    void playAnimation(PlayOrder order, int itemIndex = 0); // the index is for a series that plays one item at a time
    void animateItemComplete(int position);
    void playMovieClipAnimations(int position);
    bool animationPlaying() const { return boolAnimationPlaying; }
    Weak<BaseSeries> uiLastSeries; // its items play once more along with these

    struct HideTween {
        Weak<Object> target;
        double seconds = 0;
        TweenEnds ends {};
        Ease ease {};
    };
    QList<HideTween> animationData; // played one after another when an item is next hidden

    void removeAllItems() override;

protected:
    void createChildren() override;

    // The steps of updateDisplay(), in their order
    virtual void updateData();
    virtual void createItems(); // createItemsBegin(), then addItem() for each value
    virtual void createAxisLabel() {}

    virtual Ref<BaseSeriesItem> seriesItemInstance() const;
    virtual ItemData itemDataAt(int position) const = 0;
    virtual int clipIndexOf(const ItemData& item) const { return item.indexSeries; } // in the artwork's list
    enum class Stacking { InFront, Behind }; // where an item lies to those before it
    virtual Stacking itemStacking() const { return Stacking::InFront; }
    void createItemsBegin();
    BaseSeriesItem* addItem(const Ref<BaseSeriesItem>& item, const ItemData& data);
    virtual void removeLabel() {}
    void removeSeriesItems();

    virtual void drawBG() { drawHitArea(); }
    virtual void resizeComplete() {}
    virtual void drawCompleted();

    const VOChartLayout& layout() const; // an empty one without data
    bool isValidData() const { return !_dataValues.isEmpty(); }
    bool hasValidItems() const { return !arrItems.isEmpty(); }
    bool hasValidPlaceHolderData() const { return _index < _seriesPlaceholders.size(); }
    bool hasValidColorData() const { return !_isMultiSeriesData && !_seriesColors.isEmpty(); }
    Texture3D textureValues3D() const;
    QList<double> firstValues() const; // of all rows
    QString iconPathOf(int row) const;

    Ref<VOChartData> _voData;
    VOChartTheme* _voTheme = nullptr; // the data's
    int _index = -1;
    QList<double> _dataValues; // one for each item
    QStringList _seriesNames, _seriesPlaceholders;
    QList<quint32> _seriesColors;
    bool _isMultiSeriesData = false; // rows hold several values
    bool _isEditable = false;
    double _numMaxSeriesValue = 0, _numMinSeriesValue = 0, _numOrgMaxSeriesValue = 0, _numOrgMinSeriesValue = 0;
    double _numTotalSeriesValue = 0, _numMaxTotalSeriesValue = 0;
    double _numItemMultiplyFactor = 1;

    // The layout's, for a type to overrule in updateData(). All else is read from layout().
    bool _showLabel = false, _showValue = false, _showPlaceHolders = false;

    double percentageItemSize = 1, maxPercentageItemSize = 1; // the share of the series that its items take
    int intMaxSeriesItemSize = ChartConstants::intMaxSeriesItemSize;
    int intItemValueLabelW = 0, intItemValueLabelH = 0; // the box that all values fit in
    const int intPad2 = scaled(2);
    static constexpr int intMinAngle = 2, intSemiMaxAngle = 180, intMaxAngle = 360;
    bool blnMultiLineAnimation = false; // it plays one item at a time
    bool boolAnimationPlaying = false;

private:
    void itemDrawn();
    bool areItemsDrawn() const;
    int reportedIndex() const;
    void hideItemAt(int position);
    void playItemAt(int position);
    void reportHidden();
    void reportShown(int position);

    PlayOrder _order;
    bool _drawn = false;
};

} // namespace rillex::charts
