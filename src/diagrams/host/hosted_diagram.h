#pragma once

#include "diagrams/component/diagram.h"
#include "diagrams/host/hosted_graphic.h"

namespace rillex::presentation {
struct MoodsAssetPropertiesVO;
}

namespace rillex::diagrams {

class DefaultDiagramData;
class MoodsDiagramData;

// A diagram in a ChartSprite. It has the slide's node brought up to date, draws from that, and fits the diagram into the sprite's box.
class HostedDiagram : public HostedGraphic {
public:
    static bool isDiagram(const Xml& node);
    explicit HostedDiagram(ChartSprite& host);
    ~HostedDiagram() override;

    Diagram& diagram() const { return *_diagram; } // without data until the node is up to date

    // Drawing: hosted_diagram.cpp
    QString chartType() const override;
    QString originalName() const override;
    void draw() override;
    void createDiagram(); // anew, from the sprite's node
    bool isRedrawing() const { return _isDraw || _moodsDiagramData; }
    void clear() override;
    void resize() override;
    void updateElementDimensions() override;

    // Themes and moods: hosted_diagram_looks.cpp
    void applyTheme(const QString& themeName, const QString& path) override;
    bool applyMood(const presentation::DocMoods& mood) override;
    void applyMoodsToDiagram(int slideIndex, const presentation::MoodsAssetPropertiesVO& settings); // the later of two counts
    void removeMoods() override;
    Xml moodsData() const override { return _diagram->moodsData; }

    // With an editor: hosted_diagram_editing.cpp
    bool mayBecomeEditable() const override { return !_diagram->isAnimationPlaying() && !_diagram->isStopAnimation; }
    void setEditable(bool editable) override { _diagram->setEditable(editable); }
    void paste(const custom::VOPasteClipboard& clipboard) override;

    // Playing
    void playAnimation(bool autoPlay) override { _diagram->playAnimation(autoPlay); }
    void stopAnimation() override;
    void setBoolAnimation(bool animated) override { _diagram->boolAnimation = animated; }
    void setAnimateFromLast(bool fromLast) override { _diagram->animateFromLast = fromLast; }
    void setAnimationSpeed(double factor) override { _diagram->setAnimationSpeed(factor); }
    bool isAnimationPlaying() const override { return _diagram->isAnimationPlaying(); }
    bool isAnimationCompleted() const override { return _diagram->isAnimationCompleted(); }
    bool isSequenceAnimationCompleted() const override { return _diagram->isSequenceAnimationCompleted(); }
    bool hasSequenceAnimation() const override { return _diagram->hasSequenceAnimation(); }
    bool takesStepWhileRunning() const override { return _diagram->takesStepWhileRunning(); }
    void gotoAnimateNext() override;
    bool isBackwardAnimation() const override { return _diagram->isBackwardAnimation(); }
    void gotoAnimatePrevious() override { _diagram->gotoAnimatePrevious(); }
    Value highlightData() const override { return _diagram->highlightData(); }
    void gotoHighlight(const Value& place) override { _diagram->gotoHighlight(place); }
    bool playHighlightAtPoint(QPointF stagePoint) override { return _diagram->playHighlightAtPoint(_diagram->fromStage(stagePoint)); }

private:
    bool hasCorporateAssets() const;
    void onGetDiagramData(DataEvent& event);
    void createNonDataChart();
    void updateElementWidthAndHeight();
    void drawInBox();
    QSizeF drawnSize() const;
    void takeDrawnSize();
    std::optional<Qt::Edge> edgeAtTitle() const;
    bool misfitsBox() const;
    void onDiagramCreationComplete();

    void takeSlideLook();
    bool checkValideTheme(const QString& themeName) const;
    void setThemeName(const QString& themeName);
    void takeAllowedTheme();
    enum class Fallback { No, Yes };
    void loadThemes(const QString& path, Fallback fallback);
    void applyDiagramTheme();

    void listenForEdits();
    void selectorHandler(DataEvent& event);
    void imageHandler(Event& event);
    void imageEditorHandler(Event& event);
    void storeInEditor(const Xml& metadata, Diagram::Typed typed);

    const Ref<Diagram> _diagram = make<Diagram>();
    Ref<DefaultDiagramData> _defaultDiagramData;
    Ref<MoodsDiagramData> _moodsDiagramData; // while it builds
    Ref<Object> _themeLoad; // the answers to earlier ones do nothing
    bool _isDraw = false; // a drawing that was started here is under way
    bool _awaitsCompletion = false; // other drawings and themes are not reported
};

} // namespace rillex::diagrams
