#pragma once

#include "charts/utils/charts_util.h"
#include "charts/view/core/chart_parts.h"
#include "runtime/object/join.h"

namespace rillex::charts {

class TextCallout;

// The two steps of a base line or a trend line: the first shows the line and then its caption, the second takes the caption away.
// Backward the caption returns, and then leaves together with the line.
class AnalyticLineController : public AnalyticLine {
public:
    ~AnalyticLineController() override;

    void updateData(VOChartData* data, const SeriesList& series) override;
    void setViewArea(const QRectF& area) override;
    bool valideViewArea() const { return !_viewArea.isEmpty(); }
    void drawLine();

    int currentSequenceIndex() const override { return _sequenceIndex; }
    int sequenceLength() const override { return _caption ? 2 : 0; }
    void sequenceAnimation(int direction, const HighlightJump& jump) override;
    void resetAnimationValue() override { reset(-1); }
    void resetReverseAnimationValue() override { reset(1); }
    void removeAllItems() override; // the caption; the line stays

    TextCallout* callout() const { return _callout; }

protected:
    struct Caption {
        CalloutPlace sides; // "pointerSide" is where it stands to the line, or for "top" and "bottom" where its arrow is
        QSizeF room;
    };

    explicit AnalyticLineController(double stepSeconds);

    virtual std::optional<Caption> placeLine() = 0; // and draws it; nothing where it has no place
    // Where a caption of that size may stand, the best place first
    struct CaptionPlace {
        QPointF corner;
        CalloutPlace sides;
    };
    virtual QList<CaptionPlace> captionPlaces(const Caption& caption, QSizeF size) const = 0;
    virtual QLineF lineUnderCaption() const = 0;
    static CalloutPlace opposite(const CalloutPlace& sides);
    static QList<double> outwardFrom(double middle, double step, double end); // from 0 to the end
    virtual void hideLineAtOnce() = 0;
    virtual void showLine(double seconds, const Callback<>& shown) = 0;
    virtual void hideLine(double seconds) = 0;
    virtual void fadeGrid(double /*alpha*/, double /*seconds*/) {}
    QList<QRectF> textsOn(const DisplayObject& line) const; // the chart's names and values, which a line leaves free
    bool isLying() const { return _data->chartAlignment == ChartConstants::alignHorizontal; }

    Ref<VOChartData> _data;
    QList<Weak<BaseSeries>> _series;
    QRectF _viewArea;

private:
    double stepDuration() const;
    void reset(int index);
    void placeCallout();
    void show();
    void showCallout();
    void hideCallout(int direction);
    void calloutHidden(int direction);

    double _stepSeconds;
    int _sequenceIndex = -1;
    std::optional<Caption> _caption;
    Ref<TextCallout> _callout;
    Join _step;
};

} // namespace rillex::charts
