#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "diagrams/host/hosted_graphic.h"
#include "presentation/themes/component_themed.h"

namespace rillex::charts {
class TavroChart;
class VOChartData;
struct FontSizeRequest;
struct PlaceholderDescription;
struct TextMetadata;
} // namespace rillex::charts

namespace rillex::presentation {
class Slide;
class SlideElement;
} // namespace rillex::presentation

namespace rillex::diagrams {

class Control;
class Diagram;
class HostedChart;
class HostedDiagram;

// The view of a slide's <chartData> or <diagramData>. It makes the graphic for its node, and stands between that and the slide or
// an editor. What is meant for the other kind of graphic, or comes before there is one, does nothing.
class ChartSprite : public custom::CustomSprite,
                    public presentation::ElementView,
                    public presentation::AnimatedView,
                    public presentation::SteppedView,
                    public presentation::ThemedView,
                    public presentation::MoodView,
                    public presentation::ClipboardView,
                    public presentation::ChartStyleView,
                    public presentation::ComponentThemed {
public:
    inline static const QString UPDATE_SIDE_PANEL = u"SlideEditorUpdateSidePanelPropertiesEvent"_s; // bubbles, with each completion
    inline static const QString PASTE_CUT = u"ChartPasteCutEvent"_s; // bubbles, with the "rows" for which there was no room

    ChartSprite();
    ~ChartSprite() override;

    // Drawing: chart_sprite.cpp
    void draw(const Xml& node) override; // with a graphic there already, it only stores the node
    void resize() override;
    void updateElementDimensions() override;
    bool isRedrawing() const override;
    void clear() override;
    void removeAllItems() override;
    const Xml& data() const { return _data; }
    QString chartType() const;
    QString originalName() const override;
    bool editable() const { return _editable; } // from the pointer's first move over it on, where there is an editor
    void setEditable(bool editable);

    // Kept for an editor
    bool isDrawn = false;
    bool isChartValuesChanged = false;
    bool isSizeDirty = false;
    bool suppressInternalTheme = false;
    QString slideID;

    // Themes, moods and pasting
    void applyTheme(const QString& themeName, const QString& path = {}) override;
    void applyMood(presentation::DocMoods& mood) override;
    void removeMoods() override;
    Xml moodsData() const override;
    void pasteClipboardData(const custom::VOPasteClipboard& clipboard) override;

    // For its graphic
    presentation::SlideElement* slideElement() const;
    presentation::Slide* ownerSlide() const;
    Xml colorSet() const; // of the document's theme, for this slide
    void replaceData(const Xml& node); // in the slide too
    void reportCompletion();
    void showFloater(const QString& assetType, const Value& subject);
    void hideFloater();
    void positionFloater(QPointF stagePoint);

    // Playing: chart_sprite_playback.cpp
    void playAnimation(bool autoPlay = false) override;
    void stopAnimation() override;
    bool boolAnimation() const { return _boolAnimation; }
    void setBoolAnimation(bool animated) override;
    bool animateFromLast() const { return _animateFromLast; }
    void setAnimateFromLast(bool fromLast) override;
    void setAnimationSpeed(double factor) override;
    bool isAnimationPlaying() const override; // also without a graphic
    bool isFirstElementToAnimate() const override { return bool(_graphic); }
    bool isAnimationCompleted() const override;
    bool isSequenceAnimationCompleted() const override;
    bool hasSequenceAnimation() const override;
    bool takesStepWhileRunning() const override;
    void gotoAnimateNext() override;
    bool isBackwardAnimation() const override;
    void setIsBackwardAnimation(bool backward) override;
    void gotoAnimatePrevious() override;
    Value highlightData() const override;
    void gotoHighlight(const Value& place) override;
    bool playHighlightAtPoint(QPointF stagePoint) override;

    // What an editor does to a chart: chart_sprite_chart_edits.cpp
    charts::TavroChart* chart() const; // it knows which themes, styles, layouts and types could be chosen, and what is selected
    bool isUniqueStyleChart() const;
    void applyStyleTheme(const QString& themeName, const QString& style = {}) override;
    void applyStyle(const QString& style) override;
    void applyAppearance(const QString& appearance) override;
    void applyLayoutMap(const QString& layoutMap) override;
    void changeChart(const Value& settings) override; // { chartName, comparisonChart, comparisonType, combinationChart }
    void changeChartFontSize(const Value& settings) override; // { generalName, fontSize, fontFixed, chartIndex }
    void chartPlaceholderChange(const charts::PlaceholderDescription& choice, const QImage& picture = {});
    void tavroChartNivraEditorUpdate(charts::TextMetadata* text);
    void tavroChartSaveControl(const QString& text);
    void tavroChartDeleteControl(int row);

    // What an editor does to a diagram: chart_sprite_diagram_edits.cpp. Diagram describes the edits.
    Diagram* diagram() const; // it knows its type, and how its highlights are played
    void setThemeGroup(const QString& group) override;
    QStringList themeList() const override;
    QString diagramThemeName() const override;
    void updateText(const Xml& metadata, bool isTyped = false);
    void updateMicroChartText(const Xml& holder);
    void addImage(const QString& fileName, const QImage& picture, const Xml& holder);
    void diagramShapeChange(const QString& shapeName, const Control& element);
    void changeToIconImage(const QString& iconName, const Xml& holder, const QString& fileName = {}, const QImage& picture = {});
    void onChangeAnimateElement(const Xml& clipItem);
    void onChangeMultiHolderChildren(const Xml& holder, const Xml& child, const QString& fileName = {}, const QImage& picture = {});
    void updateImageProperties(const Xml& holder);
    void layoutChange(); // draws the node anew

private:
    Ref<HostedGraphic> makeGraphic();
    HostedChart* hostedChart() const;
    Ref<charts::TavroChart> chartAwaitingTheme();
    HostedDiagram* hostedDiagram() const;
    Ref<Diagram> diagramToChange();
    void drawImageBg();
    void pointerMoved();
    void tellMoodsChanged();

    Xml _data;
    Ref<HostedGraphic> _graphic;
    bool _editable = false;
    bool _hasMood = false;
    bool _boolAnimation = true;
    bool _animateFromLast = false;
    std::optional<QPointF> _floaterPoint;
};

} // namespace rillex::diagrams
