#pragma once

#include "charts/highlight/tavro_chart_callout.h"
#include "charts/view/core/chart_parts.h"
#include "runtime/object/join.h"
#include "runtime/time/tween.h"

namespace rillex::charts {

class HighlightController;
class SlideCallout;
class TextCallout;

// A run of highlights: a step for each, and one that ends it. A step takes away what shows, then brings the next highlight with its
// caption, a text or a linked slide, and reports to the controller.
//
// A mode says what it emphasises, in show(), hide() and restore(). It starts its tweens with awaited() options, and the step waits for them.
class BaseHighlight : public CustomSprite {
public:
    void setViewArea(const QRectF& area) { _viewArea = area; }
    virtual void updatedData(const SeriesList& series, VOChartData* data);
    void setHighlightViewMode(bool isStatic) { _highlightViewMode = isStatic; }

    int currentSequenceIndex() const { return _step; } // -1 before the run, sequenceLength() behind it
    virtual int sequenceLength() const { return _voData ? int(_voData->highlightItems.size()) : 0; }
    void highlightSequenceAnimation(int direction, const HighlightJump& jump);
    void resetValues();
    void resetBackwardHighlightData() { _step = sequenceLength(); }
    TavroChartCallout* callout() const { return _callout; }

    void activateHighlightView(); // all highlights at once
    void resetHighlightMode();
    void removeAllItems() override; // it can run again afterwards

protected:
    virtual void show() = 0;    // emphasises currentRow(), in the same way whatever came before
    virtual void hide() = 0;    // takes that back; currentSequenceIndex() is where the run goes
    virtual void restore();     // puts all rows back as they were drawn, at once
    virtual void showStatic();  // by default with stripes on each highlighted row
    virtual Ref<TavroChartCallout> createCallout(); // of the step that is shown; null for none. It is added and drawn by then.
    virtual double calloutDelay() const { return 0; } // seconds from the start of show()

    // A row is a series, or an item of a single series.
    int rowCount() const { return int(_rows.size()); }
    CustomSprite* row(int index) const { return _rows.value(index); }
    QList<BaseSeriesItem*> itemsOf(int row) const;
    int rowOfStep(int step) const; // one beyond the data is the last
    int currentRow() const { return rowOfStep(_shownStep.value_or(_step)); }
    virtual bool linksSlide() const; // the caption of the highlight that is shown
    bool isRunEnding() const { return _step < 0 || _step >= sequenceLength(); }

    TweenOptions awaited(TweenOptions options = {});
    void fadeRow(int row, double alpha, double seconds, double delay = 0);
    void fadeAllBut(const QList<int>& rows, double seconds);

    // Each of these remembers what was there: Off and restore() bring that back, however often it was On.
    enum class Emphasis { Off, On };
    void tint(DisplayObject* part, Emphasis emphasis, const ColorTransform& colors, double seconds);
    void shift(DisplayObject* part, Emphasis emphasis, QPointF offset, double seconds);
    void emphasiseTexts(BaseSeriesItem& item, Emphasis emphasis, double seconds, double labelGroundAlpha = 1); // those that stand on it
    void stripeRow(int row, Emphasis emphasis, double seconds); // pale, under stripes, and with its texts

    double emphasisDuration() const { return 0.4 * _duration; }

    Ref<TextCallout> addCaption(const QString& text); // without an arrow, in the chart's upper left corner

    // Before a linked slide the current row grows a little, and the others fade; afterwards it returns, and all rows show again.
    void growCurrentRow();
    void slideHighlightItemHideAniamtion();

    static constexpr double fadedAlpha = 0.3; // of the rows that are not emphasised

    Ref<VOChartData> _voData;
    QRectF _viewArea;
    bool _highlightViewMode = false; // all highlights stay, and only the captions step
    double _duration = 1;            // seconds: the unit of a step
    int _direction = 1;

private:
    void stepInto(SlideCallout& slide, const HighlightJump& jump);
    void hideShown();
    void advance();
    void showCallout();
    void report();
    void shrinkGrownRow(double seconds, double delay);
    void putBackInPlace();
    void exchangePlaces(); // of the parts that move in this step, with where they go
    HighlightController* controller() const;

    QList<Ref<CustomSprite>> _rows;
    int _step = -1;
    std::optional<int> _shownStep;
    Ref<TavroChartCallout> _callout;
    Join _running;
    QList<std::pair<Weak<DisplayObject>, ColorTransform>> _tinted;
    QList<std::pair<Weak<DisplayObject>, QPointF>> _shifted, _leaving;
    QList<Weak<BaseSeriesItem>> _emphasised; // by their texts
    QList<Weak<Sprite>> _overlays;
    Weak<CustomSprite> _grownRow;
    QPointF _grownFrom;
};

} // namespace rillex::charts
