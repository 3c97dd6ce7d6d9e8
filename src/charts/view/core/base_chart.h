#pragma once

#include "charts/view/core/chart_parts.h"
#include "charts/view/editing/base_inline_data_editor.h"
#include "charts/view/series/base_series.h"
#include "runtime/object/join.h"

namespace rillex::charts {

class BaseChartContainer;

// The view of one type of chart: its series in the plot, and around them titles, grid, analytic line and highlights.
//
// A type says which series it is made of, chartItemInstance(); it gets one for each row, or one for all if that is a single series.
// The base itself has none: it draws nothing, and reports that it is drawn and has played.
class BaseChart : public CustomSprite {
public:
    BaseChart();
    ~BaseChart() override;

    // Data: base_chart.cpp
    void updateDisplay(VOChartData* data); // builds it anew
    VOChartData* voData() const { return _voData; }
    BaseChartContainer* chartContainer() const;
    SeriesList arrItems;
    bool isSingleSeriesChart() const;
    bool drawn() const { return _drawn; } // it tells EVENT_CHART_DRAW_COMPLETED, unless it plays
    void drawCompleted();                 // for a type whose own parts are drawn now
    void removeAllItems() override;

    // Layout: base_chart_layout.cpp
    void resize() override;
    const QRectF& rectVisibleChartAreaView() const { return rectVisibleChartArea; } // the plot
    QSizeF baseChartDrawSize() const { return rectVisibleChartArea.size(); }
    QPointF baseChartDrawGlobleMove() const { return toStage(rectVisibleChartArea.topLeft()); }
    double numItemMultiplyFactor() const { return _numItemMultiplyFactor; } // pixels for each unit of value
    void setNumItemMultiplyFactor(double factor);
    void setNumMaxSeriesValue(double value) { _numMaxSeriesValue = value; }
    int labelW();

    // Texts: base_chart_texts.cpp. Series ask for one size for all labels, and one for all values.
    void calculateAlternateLabelsFontSize(int width, int height, int lines = 3);
    void calculateChartItemValuesFontSize(int width, int height, int minimum = ChartConstants::smallestReadable, int maximum = 30);
    int fontSizeItemValues() const { return _fontSizeItemValues; }
    QSizeF valueExtent(int fontSize) const; // of the widest value
    const int betweenValues = scaled(3);    // of neighbours: else they read as one number

    // Where values could not be read in the width that they have, they stand upright, as large as it can hold them.
    int uprightValueSize(int width) const;      // 0: they can lie
    int valueSizeWithin(int thickness) const;   // of an item: readable if it can be
    void standValuesUpright(int fontSize);
    bool areValuesUpright() const { return _valueFit && _valueFit->isUpright; }

    // Grid and analytic line: base_chart_grid.cpp. Series tell where they lie.
    void drawChartGridArea(const QRectF& area, Force force = Force::No); // its corner is on the stage
    void moveAxisLine(QPointF onStage);
    void updateGridEmptySpace(int vGap = 0, int hGap = 0);
    virtual bool growsLeftward() const { return false; } // its grid and its analytic line count from the right
    std::optional<double> gridMaxLimitValue; // where its grid does not count up to the data's maximum
    double lengthInGrid(double value) const; // from its base to where an item of that value ends; once the grid has its area
    double lengthOfGrid() const { return !_gridArea ? 0 : isHorizontal() ? _gridArea->width() : _gridArea->height(); } // along the values
    ChartGrid* grid() const { return _grid; }
    AnalyticLine* analyticLine() const { return _analyticLine; }
    void clearAnalyticLine() { dispose(_analyticLine); }

    // Entrance: base_chart_animation.cpp. It hides the series, lets the style's clip enter, shows them, and tells
    // EVENT_CHART_ANIMATION_COMPLETE. A single series reports as -1.
    void playAnimation();
    void startAnimation(); // the container says when a second chart's series appear
    void hideItemComplete(int series);
    void animateItemComplete(int series, int item = 0);
    void animationComplete();
    Callback<> entrancePart() { return _entrance.part(); } // for what no item waits for, such as the grid: the chart does
    PlayOrder hideOrder, showOrder;
    Clip* chartStyle() const { return _chartStyle.get(); }
    void setChartStyle(Clip* clip);
    DisplayObject* themeColorObjAsset() const { return _colorObject.get(); }

    // Steps: base_chart_steps.cpp. Forward, those of the analytic line come before the highlights.
    bool hasSteps() const;
    void highlightSequenceAnimation(int direction, const HighlightJump& jump = {});
    void resetBackwardHighlightData();
    void highlightViewMode(); // shows all highlights at once
    void removeHighlight();
    void clearHighlight();
    ChartHighlights* highlightController() const { return _highlights; }
    void highlightSequenceAnimationCompleted(const HighlightStep& step = {});
    void allHighlightAnimationCompleted(const HighlightStep& step = {});
    void allBackwardAnimationCompleted(const HighlightStep& step = {});

    // Edits: base_chart_editing.cpp
    bool isEditable() const { return _isEditable; }
    void setIsEditable(bool editable);
    BaseInlineDataEditor* baseInlineDataEditor() const { return _inlineEditor.get(); }
    void setInlineEditor(BaseInlineDataEditor* editor);
    void inlineDataEditBeginHandler(VODataChange& change);
    void inlineDataEditHandler(VODataChange& change) { doInlineDataEdit(change, Drag::Running); }
    void inlineDataEditCompleteHandler(VODataChange& change) { doInlineDataEdit(change, Drag::Complete); }
    void chartUpdateListener(const Xml& changedData); // tells EVENT_CHART_UPDATED
    void updatePlaceholderIcon(const QString& path, const PlaceholderDescription& choice);
    void updatePlaceholderImage(const PlaceholderDescription& choice);
    void updatePlaceholderText(const PlaceholderDescription& choice);
    void applyLabelFontSize(int size);
    void applyValueFontSize(int size);
    void applyXAxisFontSize(int size) { formatTitle(textXAxisTitle, size); }
    void applyYAxisFontSize(int size) { formatTitle(textYAxisTitle, size); }
    void applyPlaceholderFontSize(int size);
    virtual void applyChartPlaceholderFontSize(int size);

protected:
    void createChildren() override;

    // What a type says
    virtual Ref<BaseSeries> chartItemInstance() const { return nullptr; }
    enum class Arrangement { Columns, Bars }; // series side by side, or from the bottom up
    virtual Arrangement arrangement() const { return Arrangement::Columns; }
    virtual bool followsCustomAlign() const { return !isSingleSeriesChart(); } // a layout may fix the places of its series

    // The steps of updateDisplay()
    virtual void updateStyles();
    virtual void createItems(); // createItemsBegin(), addSeries() for each, createItemsComplete()
    void createItemsBegin();
    BaseSeries* addSeries(const Ref<BaseSeries>& series, int row = -1); // behind all that is there
    virtual void createItemsComplete();

    // The steps of resize()
    virtual void calculateChartArea();
    virtual void calculateAxisLabelSize();
    virtual void calculateAxisLabelsFontSize();
    virtual void resizeDataSeries(Force force = Force::No); // prepareDataSeries(), then one of the two below
    void prepareDataSeries();
    void arrangeSeries(Arrangement arrangement, Force force);
    bool arrangeSeriesByTable(Arrangement arrangement, Force force); // false: the layout has none for so many rows
    virtual int slotSize(Arrangement arrangement) const;             // of one series
    virtual void resizeComplete();
    virtual void drawBG() { drawHitArea(); }
    virtual bool drawCompletedValidation() const;

    enum class Drag { Running, Complete };
    virtual void doInlineDataEdit(VODataChange& change, Drag drag);

    // For a type that shows the chart's own placeholder, or one in its middle
    virtual void changeChartPlaceholderIcon(const QString&) {}
    virtual void changeChartPlaceholderImage(const PlaceholderDescription&) {}
    virtual void changeChartPlaceholderText(const QString&) {}
    virtual void changeIdentityPlaceholderIcon(const QString&) {}
    virtual void changeIdentityPlaceholderImage(const PlaceholderDescription&) {}
    virtual void changeIdentityPlaceholderText(const QString&) {}

    const VOChartLayout& layout() const; // an empty one without data
    bool isVertical() const { return _voData && _voData->chartAlignment == ChartConstants::alignVertical; }
    bool isHorizontal() const { return _voData && _voData->chartAlignment == ChartConstants::alignHorizontal; }

    Ref<VOChartData> _voData;
    VOChartTheme* _voThemes = nullptr; // the data's
    int _intSeriesLength = 0;
    double _numMaxSeriesValue = 0, _numItemMultiplyFactor = 1;
    QString _textureChartID;
    QRectF rectVisibleChartArea { 0, 0, 10, 10 };
    int intLabelW = 0, intLabelH = 0; // the box of a row's label
    const int intTextPad = scaled(2 * ChartConstants::intDefaultValueLabelTextPad);
    Ref<TextFieldSprite> textXAxisTitle, textYAxisTitle;
    bool _isEditable = false;
    bool _hasEditOption = true;
    bool blnMultiLineAnimation = false; // the first value of each row in turn, then the second
    bool _boolDoubleItemAnimation = false; // each row plays the one before it once more

private:
    enum class Phase { Idle, Hiding, StyleIntro, Showing, StyleTail };
    struct ValueFit {
        int width, height, minimum, maximum;
        bool isUpright = false;
        bool operator==(const ValueFit&) const = default;
    };

    // base_chart_layout.cpp
    void layOut();
    void reserveTitles();
    void reserveGridValues();
    int widthOfGridValues() const;
    void placeSeries(BaseSeries& series, const QRectF& slot, Force force);

    // base_chart_texts.cpp
    void getDenominationsSuffix();
    void createAxisTitles();
    void resizeTitleLabels();
    void formatTitle(TextFieldSprite* title, int size) const;
    void createSerialTxtFld();
    QString labelSample() const;
    bool canValuesLie(int width) const;

    static constexpr int smallestName = 12;
    static constexpr int smallestWrappedName = 10; // before a word breaks, or names stand on end on a low slide
    FittedText fitLabel(const QString& sample, int width, int height, int lines, int leastSize = smallestName) const;
    FittedText fitAllLabels(FittedText ofSample, QSize box, int lines, int leastSize) const;
    FittedText fitLyingLabels(const QString& sample, QSize box, int lines, int leastSize) const;
    std::optional<FittedText> fitValues(const ValueFit& box) const;
    void applyValueFit(const ValueFit& box);

    // base_chart_grid.cpp
    ChartGrid* ensureGrid();
    void addBaseLine();
    void resizeBaseLines();
    std::optional<QLineF> trendOnStage() const;

    // base_chart_animation.cpp
    void hideSeriesAt(int index);
    void beginShow();
    void playStyleAnimation();
    void styleReachedShowFrame();
    void styleReachedStop();
    void playStyleTo(int frame, const Callback<>& arrived = {});
    void stopStyleAt(int frame);
    void playSeriesAt(int index);
    void entranceEnded();
    void announceEnd(Bubbles bubbles);
    bool isSecondChart() const;

    // base_chart_steps.cpp
    bool hasLineSteps() const;
    ChartHighlights* ensureHighlights();
    void stepForward(const HighlightJump& jump);
    void stepBackward(const HighlightJump& jump);
    void stepHighlights(int direction, const HighlightJump& jump);

    // base_chart_editing.cpp
    void resizeInlineDataEditor();
    void makeRoomForTexts();
    QList<BaseSeriesItem*> itemsOfPlaceholder(int index) const;

    bool _drawn = false;
    bool _isLayingOut = false;
    int _axisTitleHeight = 0;
    int _axisLabelWidth = 0; // kept free at the left of bars
    int _fontSizeAxisTitle = scaled(14), _fontSizeLabels = scaled(14), _fontSizeItemValues = 0;
    std::optional<ValueFit> _valueFit; // of this layout
    mutable QHash<int, QSizeF> _valueExtents;

    Ref<ChartGrid> _grid;
    std::optional<QRectF> _gridArea;
    int _gridValueWidth = 0, _gridValueHeight = 0, _vGridGap = 0, _hGridGap = 0;
    Ref<AnalyticLine> _analyticLine;
    Ref<ChartHighlights> _highlights;
    Weak<BaseInlineDataEditor> _inlineEditor;

    Phase _phase = Phase::Idle;
    Join _entrance;
    int _nextLineSeries = 0, _lineIndex = 0;
    Weak<Clip> _chartStyle;
    Weak<DisplayObject> _colorObject;
    bool _isStylePaused = false;
};

} // namespace rillex::charts
