#pragma once

#include "charts/highlight/point_highlight.h"

namespace rillex::charts {

// A short story about one or two points: each is explained by two texts and stays emphasised, and a last step draws the conclusion.
class LineSpecialHighlight : public PointHighlight {
public:
    int sequenceLength() const override { return pointCount() + 1; }

protected:
    void show() override;
    void hide() override;
    void restore() override;
    void showStatic() override {}
    bool linksSlide() const override { return false; }
    Ref<TavroChartCallout> createCallout() override;

private:
    int pointCount() const { return BaseHighlight::sequenceLength(); }
    QList<int> rowsOfStep() const; // none before the run and behind it

    QList<int> _raisedRows;
};

} // namespace rillex::charts
