#pragma once

#include "charts/view/core/base_chart_container.h"
#include "runtime/object/join.h"

namespace rillex::charts {

struct ChartChange {
    QString chartName;
    std::optional<QString> comparisonChart {};
    QString comparisonType {};
    std::optional<QString> combinationChart {};
};

// A chart, as its host sees it. Size it, listen, add it, call initiator() and applyDocTheme(), then hand it the <charts> element.
// It finds the type, the layout map, the style, the theme, the fonts and the artwork, and tells EVENT_CHART_ADD_COMPLETE when all is
// drawn; again after each resize.
//
// Choices for the whole chart are written into the data. Edited texts and deleted rows are not: they leave as a changed copy, with
// EVENT_CHART_UPDATED_BASE, for the host to store and hand back.
class TavroChart : public CustomSprite {
public:
    TavroChart();
    ~TavroChart() override;

    // Settings: tavro_chart.cpp
    bool hasCorporateAssets = false; // from the next load on
    bool showBackground = false;
    bool edit() const { return _edit; }
    void setEdit(bool edit);
    void setBoolAnimation(bool animates);
    void setAnimationSpeed(double speed);
    void setGround(const QList<quint32>& colors) { _ground = colors; } // before it loads
    void setSlideId(const QString& id) { _voData->slideId = id; }
    void setSlideViewChart(bool isOnSlide) { _voData->slideViewChart = isOnSlide; }
    void setOnLowSlide(bool isLow) { _voData->isOnLowSlide = isLow; }
    void resize() override;
    void removeAllItems() override;

    // What it shows. Each of these loads anew: tavro_chart_loading.cpp
    const Xml& dataProvider() const { return _dataProvider; }
    void setDataProvider(const Xml& charts);
    void forceDraw() { setDataProvider(Xml(_dataProvider)); }
    void applyDocTheme(const QString& name, const QString& groups, const Xml& textProperties, const Xml& textFilters = {});
    void applyStyleTheme(const QString& themeName);
    void applyChartStyle(const QString& styleName);
    void applyLayoutMap(const QString& id);
    void applyAppearance(const QString& appearance);
    void changeChart(const ChartChange& change);
    const QString& mcObjectName() const { return _mcObjectName; }
    void setMcObjectName(const QString& assetType);
    bool applyMoods(const XmlList& moodAssetList); // an element for each family of charts; false when it is drawn so already
    void removeMoods();
    bool boolMoods() const { return _moodAssetList.has_value(); }

    // What it has found, and what else could be chosen: tavro_chart_menus.cpp
    VOChartData* voChartData() const { return _voData; }
    BaseChartContainer* chartContainer() const { return _container; }
    bool isReported() const { return _isReported; }
    const ChartMetadata& chartSwitchData() const { return _switchData; }
    QString originalName() const { return _properties.type + u"Chart"_s; }
    bool isUniqueStyle() const { return _isUniqueStyle; }
    QStringList chartStyleList() const { return _defaultStyles + _specialStyles; }
    int defaultStyleLength() const { return int(_defaultStyles.size()); }
    QStringList chartThemeList() const;
    XmlList chartLayoutList() const;
    XmlList chartAdditionalLayoutList() const;
    XmlList chartCategoryList() const;
    const QStringList& chartAppearance() const { return _voData->appearanceList; }
    const QStringList& chartAssetList() const { return _assetIds; }

    // Playing: tavro_chart_playback.cpp. A play or a step ends with EVENT_CHART_SEQUENCE_ANIMATION_COMPLETE, with
    // EVENT_CHART_ALL_ANIMATION_COMPLETE when nothing is left, or with EVENT_BACKWARD_ANIMATION_COMPLETE at the start.
    void playAnimation(); // dropped while it is not reported
    void stopAnimation(); // builds the view anew, at rest
    void gotoAnimateNext();
    void gotoAnimatePrevious();
    void gotoHighlight(const Value& highlightData); // it jumps there when the next step or play has ended
    bool animateFromLast = false;
    bool hasSequenceAnimation() const;
    Value highlightData() const { return _lastStep.toValue(); }
    bool isAnimationCompleted() const { return _isAllCompleted; }
    bool isAnimationPlaying() const { return _isPlaying; }
    bool isHighlightAnimationCompleted() const { return _areHighlightsCompleted; }
    bool isSequenceAnimationCompleted = true; // no step is running
    bool isBackwardAnimation = false;         // there is a step to go back
    bool isPreviewHighlightAnimationCompleted = true;
    bool introAnimationCompleted = false;
    bool highlight = false;
    void setHighlightType(const QString& type);
    // From the container
    void onHighlightSequenceAnimationCompleted(const HighlightStep& step);
    void onAllHighlightAnimationCompleted(const HighlightStep& step);
    void allBackwardAnimationCompleted();

    // Texts: tavro_chart_texts.cpp. EVENT_CHART_NIVRAEDITOR_CALL opens the host's editor with the TextMetadata, and closes it with none.
    void changeChartFontSize(const FontSizeRequest& request);
    void applyFontSize(const FontSizeRequest& request);
    const std::optional<FontSizeRequest>& chartFontData() const { return _fontRequest; }
    void nivraEditor(TextMetadata* text);
    void nivraEditorUpdate(TextMetadata* text); // as that editor has left it
    void updateTextValue(const TextMetadata& text);
    void deleteItem(int row);

    // Placeholders: tavro_chart_placeholders.cpp. The same event carries a SelectedPlaceholder; the changes are for that one.
    void setIconChanger(PlaceHolder* placeholder);
    const std::optional<PlaceholderDescription>& selectPlaceholder() const { return _selectedPlaceholder; }
    int placeholderIndex = PlaceholderIndex::Outer;
    PlaceholderFrames getPlaceholdrFrames() const;
    void clearIconSelection();
    void changeIcon(const QString& iconName, const PlaceholderDescription& choice);
    void changeImage(const PlaceholderDescription& choice, const QImage& picture);
    void changeText(const PlaceholderDescription& choice);

private:
    static constexpr int defaultPlaceholderSize = 30; // per cent

    // tavro_chart.cpp
    void buildContainer();
    void containerInitialized();
    void containerDrawn();
    void highlightViewDrawn();
    void report();
    void releaseView();
    void applyTiming();
    void setEditable(bool editable);
    void relayUpdate(DataEvent& event);
    void announceData(const Xml& changed);
    void setAcceptsInput(bool accepts);
    void drawBackground();

    // tavro_chart_loading.cpp
    void reloadWith(const QString& attribute, const QString& value);
    void cancelLoad();
    void cancelWaits();
    void createStyle(const QString& layoutName);
    void styleLoaded();
    void resolveTheme();
    void loadTheme(const QString& name);
    void themeLoaded(const QString& name, const Xml& theme);
    void readData();
    void buildView();

    // tavro_chart_menus.cpp
    void readDisplayEntry();
    Xml chooseLayoutMap();
    Xml layoutMapEntry(const QString& id) const;
    QString layoutMapOfStyle() const;
    QStringList themesOfStyle() const;
    QStringList offeredThemes() const;
    Xml menuEntry(const XmlList& standard, const XmlList& corporate, const QString& attribute, const QString& value) const;
    bool offersLayouts() const;
    bool isAsWritten() const;
    void tellOfOtherChoice(const QString& fault, const QString& written, const QString& taken) const;

    // tavro_chart_playback.cpp
    void onChartAnimationCompleted();
    void checkCompletion();
    bool canStep() const;
    void playHighlightAnimation(int direction, const HighlightJump& jump = {});

    // tavro_chart_placeholders.cpp
    using PlaceholderShowing = std::function<void(const PlaceholderDescription&)>;
    void placeholderUpdated(Event& event);
    void changePlaceholder(PlaceholderDescription change, const QString& type, const QString& content, const PlaceholderShowing& show);
    void writeRowPlaceholder(const PlaceholderDescription& change, const QString& content);
    void writeChartPlaceholder(const PlaceholderDescription& change, const QString& content);

    Xml _dataProvider;
    Ref<VOChartData> _voData = make<VOChartData>();
    ChartMetadata _switchData;
    VOChartProperties _properties;
    Ref<BaseChartContainer> _container;
    std::optional<XmlList> _moodAssetList;
    QString _mcObjectName;
    bool _edit = false;
    bool _boolAnimation = true;
    double _animationSpeed = 1;
    QList<quint32> _ground;

    QStringList _layoutMapIds, _additionalLayoutMapIds, _assetIds, _defaultStyles, _specialStyles, _themes;
    XmlList _categoryList;
    QString _styleName, _animationName;
    Ref<VOChartStyle> _style;
    VOChartLayout _layout; // the style's, before a container has fitted it to a second chart
    bool _isUniqueStyle = false;
    bool _isEdited = false; // since it was made
    QString _themeName, _docThemeName;
    QStringList _themeGroups;
    Xml _theme, _docTextProperties, _docTextFilters;

    // What a load waits for
    bool _hasDocTheme = false, _isStyleLoading = false, _isReported = false;
    bool _isContainerDrawn = false, _opensInHighlightView = false, _isHighlightViewDrawn = false;
    Weak<Object> _themeLoader;
    Join _resources; // fonts and artwork

    bool _isPlaying = false, _isAllCompleted = true, _isEntranceCompleted = true, _areHighlightsCompleted = false;
    bool _isPlayWanted = false; // before it was reported
    HighlightStep _lastStep;
    HighlightJump _pendingJump;

    std::optional<FontSizeRequest> _fontRequest;
    Ref<TextMetadata> _openText;
    bool _isEditorOpen = false;
    Xml _editedCopy; // that the host has not handed back yet
    std::optional<PlaceholderDescription> _selectedPlaceholder;
};

} // namespace rillex::charts
