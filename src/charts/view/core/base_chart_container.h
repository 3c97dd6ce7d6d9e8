#pragma once

#include "charts/view/core/base_chart.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/time/timer.h"

namespace rillex::charts {

class TavroChart;

struct FontSizeRequest {
    QString generalName; // as in TextMetadata
    int fontSize = 0;
    bool fontFixed = false; // it goes into the data
    int chartIndex = 0;
};

// All that one reading of a chart's data shows: the view of its type, a second one that is combined or compared with it, the legend,
// the picture beside them, the style's background and the intro title. It tells EVENT_ADDED_COMPLETED after each layout.
class BaseChartContainer : public CustomSprite {
public:
    BaseChartContainer();
    ~BaseChartContainer() override;

    // Building: base_chart_container.cpp
    void setVoProperties(const VOChartProperties& properties) { _classPath = properties.chartClassPath; } // before initiator()
    void initiator() override;
    void updateDisplay(VOChartData* data);
    void resize() override;
    void removeAllItems() override;

    BaseChart* chart() const { return _chart; }
    BaseChart* additionalChart() const { return _additionalChart; }
    VOChartData* voAdditonalChartData() const { return _additionalData; }
    ChartLegend* legend() const { return _legend; }
    PlaceHolder* chartPlaceholder() const { return _placeholder; }
    Clip* chartStyle() const { return _chartStyle; }
    TextFieldSprite* introText() const { return _introText; }
    Sprite* baseElements() const { return _baseLayer; } // what makes room for the intro title
    void setChartIntroType(const QString& type) { _introType = type; }
    void spBaseElementsContainerZOrderChange(); // swaps it with the style's clip

    // Playing: base_chart_container_playback.cpp. It tells EVENT_CHART_ANIMATION_COMPLETE; steps are reported to the chart object.
    void playAnimation();
    bool isPlaying() const { return _playingViews > 0; }
    void initAdditionalAnimation();
    void highlightSequenceAnimation(int direction, const HighlightJump& jump = {});
    void resetBackwardHighlightData();
    void highlightViewMode();
    void removeHighlight();
    void clearHighlight();
    void highlightSequenceAnimationCompleted(const HighlightStep& step);
    void allHighlightAnimationCompleted(const HighlightStep& step);
    void allPreviewHighlightAnimationCompleted();

    // Editing: base_chart_container_editing.cpp
    bool isEditable() const { return _isEditable; }
    void setIsEditable(bool editable);
    void clearSelection(); // if it is in here
    void editTextBeside(const TextMetadata& text, int step); // 1 for the one that follows, -1 for the one before, 0 for itself; it goes round
    void applyFontSize(const FontSizeRequest& request);
    void updatePlaceholderIcon(const QString& path, const PlaceholderDescription& choice);
    void updatePlaceholderImage(const PlaceholderDescription& choice);
    void updatePlaceholderText(const PlaceholderDescription& choice);

protected:
    void createChildren() override;
    void createInlineDataEditor(); // for a container that offers dragging of values

private:
    enum class Background { NotAsked, Loading, Settled };
    static constexpr double introPad = 4;
    static constexpr double introAlpha = 0.8;

    // base_chart_container.cpp
    Ref<BaseChart> createView(const QString& classPath);
    void createAdditionalChart();
    void prepareCombination();
    void prepareComparison();
    void updateData();
    void createLegend();
    bool isBackToBack() const;
    void placeCombined(const QRectF& area);
    void placeBackToBack(const QRectF& area);
    void placeLegend();
    void placeViews(Force force = Force::No);
    bool hasLegendAtSide() const;
    int offsetToCenter() const;
    void alignElementCenter();
    void drawCompleted();
    const VOChartStyle* style() const { return _voData ? _voData->voStyles.get() : nullptr; }
    TavroChart* owner() const;
    double duration() const { return _voData && _voData->boolAnimation() ? _voData->animationDurationPercentage() : 0; } // the unit of its movements

    // base_chart_container_style.cpp
    void beginStyleStep();
    void loadBackground();
    void backgroundLoaded(const LoadedLibrary& loaded);
    void setChartStyle();
    void fitChartStyle();
    void moveViewsInto(Sprite& place);
    void endStyleStep();
    void addIntroText();
    TweenEnds introLayout() const;

    // base_chart_container_playback.cpp
    void viewPlayed(Event& event);
    void announceEnd();
    void animationZoomIn(const Callback<>& done);
    void animationZoomOut(const Callback<>& done);
    void slideIntroText(double alpha, double offset, double delay, const Callback<>& done);
    bool hasIntro() const { return _introText; }

    // base_chart_container_editing.cpp
    void takeSelector();
    void clicked(Event& event);
    void valueDragged(DataEvent& event);
    void relayUpdate(DataEvent& event);
    void showOuterPicture(const QString& path, const QString& clip, int scaleType);

    QString _classPath;
    Ref<VOChartData> _voData, _additionalData;
    Ref<Sprite> _introLayer, _baseLayer;
    Ref<BaseChart> _chart, _additionalChart;
    Ref<ChartLegend> _legend;
    Ref<PlaceHolder> _placeholder;
    Ref<TextFieldSprite> _introText;
    Ref<BaseInlineDataEditor> _inlineEditor;
    Ref<Clip> _chartStyle;
    bool _isEditable = false;

    Timer _styleDelay;
    Background _background = Background::NotAsked;
    bool _isStyleComplete = false;
    bool _areViewsInStyle = false;

    QString _introType = u"end"_s;
    int _playingViews = 0;
};

} // namespace rillex::charts
