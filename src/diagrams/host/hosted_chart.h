#pragma once

#include "charts/view/core/tavro_chart.h"
#include "diagrams/host/hosted_graphic.h"

namespace rillex::diagrams {

// A data chart in a ChartSprite. It is fed the slide's own <charts> element, and so writes its choices into the document.
class HostedChart : public HostedGraphic {
public:
    static bool isChart(const Xml& node);
    using HostedGraphic::HostedGraphic;

    charts::TavroChart& chart() const { return *_chart; }
    void announceNextTheme() { _announcesTheme = true; } // with "onStyleThemeChange", as it does the first

    QString chartType() const override;
    QString originalName() const override { return _chart->originalName(); }
    void draw() override;
    void clear() override;
    void resize() override;
    void setEditable(bool editable) override { _chart->setEdit(editable); }
    void paste(const custom::VOPasteClipboard& clipboard) override;
    void applyTheme(const QString& themeName, const QString& path) override;
    bool applyMood(const presentation::DocMoods& mood) override;
    void removeMoods() override { _chart->removeMoods(); }

    // A chart drops a play that comes while it is being built. That play is kept here, and counts as running.
    void playAnimation(bool autoPlay) override;
    void stopAnimation() override;
    void setBoolAnimation(bool animated) override { _chart->setBoolAnimation(animated); }
    void setAnimateFromLast(bool fromLast) override { _chart->animateFromLast = fromLast; }
    void setAnimationSpeed(double factor) override { _chart->setAnimationSpeed(factor); }
    bool isAnimationPlaying() const override { return _isPlayDue || _chart->isAnimationPlaying(); }
    bool isAnimationCompleted() const override { return !_isPlayDue && _chart->isAnimationCompleted(); }
    bool isSequenceAnimationCompleted() const override { return !_isPlayDue && _chart->isSequenceAnimationCompleted; }
    bool hasSequenceAnimation() const override { return _chart->hasSequenceAnimation(); }
    void gotoAnimateNext() override;
    bool isBackwardAnimation() const override { return _chart->isBackwardAnimation; }
    void setIsBackwardAnimation(bool backward) override { _chart->isBackwardAnimation = backward; }
    void gotoAnimatePrevious() override;
    Value highlightData() const override { return _chart->highlightData(); }
    void gotoHighlight(const Value& place) override { _chart->gotoHighlight(place); }

private:
    void shareHostWithCharts(const ChartSprite& sprite);
    void feed();
    void setPlayDue(bool isDue);
    void storeInEditor(const Xml& changed);

    void chartDrawn();
    void chartStopped();
    void themeLoaded(DataEvent& event);
    void editorCalled(DataEvent& event);
    void iconCleared();
    void dataEdited(DataEvent& event);

    const Ref<charts::TavroChart> _chart = make<charts::TavroChart>();
    bool _announcesTheme = true;
    bool _isPlayDue = false;
};

} // namespace rillex::diagrams
