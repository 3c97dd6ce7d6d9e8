#pragma once

#include "charts/highlight/tavro_chart_callout.h"
#include "charts/view/core/chart_parts.h"
#include "runtime/object/join.h"
#include "runtime/time/tween.h"

namespace rillex::charts {

class HighlightController;
class SlideCallout;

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

    // A row is a series, or an item of a single series.
    int rowCount() const { return int(_rows.size()); }
    CustomSprite* row(int index) const { return _rows.value(index); }
    QList<BaseSeriesItem*> itemsOf(int row) const;
    int rowOfStep(int step) const; // one beyond the data is the last
    int currentRow() const { return rowOfStep(_shownStep.value_or(_step)); }
    bool linksSlide() const; // the caption of the highlight that is shown
    bool isRunEnding() const { return _step < 0 || _step >= sequenceLength(); }

    TweenOptions awaited(TweenOptions options = {});
    void fadeRow(int row, double alpha, double seconds, double delay = 0);
    // The item's value and label get their ground and their colour for a highlight, or lose them.
    enum class Emphasis { Off, On };
    void emphasiseTexts(BaseSeriesItem& item, Emphasis emphasis, double seconds);
    // Before a linked slide the current row grows a little; afterwards it returns, and all rows show again.
    void growCurrentRow();
    void slideHighlightItemHideAniamtion();
    static const QImage& stripesPattern();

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
    HighlightController* controller() const;

    QList<Ref<CustomSprite>> _rows;
    int _step = -1;
    std::optional<int> _shownStep;
    Ref<TavroChartCallout> _callout;
    Join _running;
    QList<Weak<BaseSeriesItem>> _striped; // by the static view
    Weak<CustomSprite> _grownRow;
    QPointF _grownFrom;
};

} // namespace rillex::charts
