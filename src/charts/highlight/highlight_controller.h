#pragma once

#include "charts/highlight/base_highlight.h"

namespace rillex::charts {

// Makes the mode that the chart's data names, hands it the steps, and tells the view how they end. Without a mode a step ends at once.
class HighlightController : public ChartHighlights {
public:
    BaseHighlight* highlightModel() const { return _mode; }

    void setViewArea(const QRectF& area) override { _viewArea = area; }
    void updatedData(const SeriesList& series, VOChartData* data) override;
    void setHighlightViewMode(bool isStatic) override;
    int currentSequenceIndex() const override { return _mode ? _mode->currentSequenceIndex() : -1; }
    int sequenceLength() const { return _mode ? _mode->sequenceLength() : 0; }
    void highlightSequenceAnimation(int direction, const HighlightJump& jump) override;
    void resetValues() override;
    void resetBackwardHighlightData() override;
    void activateHighlightView() override;
    void resetHighlightMode() override;
    void removeAllItems() override;

    // From the mode
    void sequenceAnimationCompleted(const HighlightStep& step);
    void allAnimationCompleted(const HighlightStep& step);
    void allBackwardAnimationCompleted(const HighlightStep& step);
    void highlightViewCompleted();

private:
    Ref<BaseHighlight> _mode;
    QRectF _viewArea;
};

} // namespace rillex::charts
