#pragma once

#include "charts/view/controls/text_field_sprite.h"
#include "charts/view/core/placeholder_description.h"
#include "charts/view/placeholders/place_holder.h"
#include "charts/view/series/item_parts.h"
#include "runtime/display/clip.h"

namespace rillex::charts {

class BaseChart;
class BaseInlineDataEditor;
class BaseSeries;
struct TweenParameters;

// What an item shows.
struct ItemData {
    int index = 0;       // within its row
    int indexSeries = 0; // the row
    double value = 0;
    quint32 color = 0xffffff;
    double nextValue = 0; // at the same place of the next row
    QString iconPath {};
    QString textureName {};
};

struct CircleValues {
    int radius = 0;
    double startAngle = 0;
    double endAngle = 0;
    double innerRadiusOffset = 0;
};

// One drawn value: a column, a slice, a point. It owns the value's text, the placeholder and the layers that a type draws on.
//
// A type overrides drawChartItem(). Its family says where the texts go, resizeLayout(), and how it enters: hideItem() ends with
// hideItemComplete(), and playAnimation() with animationComplete().
class BaseSeriesItem : public CustomSprite, public Selectable {
public:
    BaseSeriesItem();
    ~BaseSeriesItem() override;

    // Data: base_series_item.cpp. The series gives both before initiator(), and the chart's data again with each layout.
    VOChartData* voData() const { return _voData; }
    virtual void setVoData(VOChartData* data);
    void updateDisplay(const ItemData& item, Relayout relayout = Relayout::Yes);
    void applyTheme(quint32 color, const QString& iconPath = {});
    BaseSeries* series() const;
    BaseChart* chart() const;

    int index() const { return _index; }
    int indexSeries() const { return _indexSeries; }
    double numValue() const { return _numValue; }
    void setNumValue(double value);
    double numNextValue() const { return _numNextValue; }
    void setNumNextValue(double value) { _numNextValue = value; }
    quint32 color() const { return _color; }
    void setColor(quint32 color) { _color = color; } // for the next drawing
    bool isEditable() const { return _isEditable; }
    virtual void setIsEditable(bool) {}
    bool isFirstSeries = false, isLastSeries = false;

    // Geometry, which the series sets before the size. Those that answer tell whether something changed.
    void setTotalMaxSeriesValues(double maximum, double total);
    double numItemMultiplyFactor() const { return _numItemMultiplyFactor; } // pixels for each unit of value
    void setNumItemMultiplyFactor(double factor) { _numItemMultiplyFactor = factor; }
    bool setSeriesItemPosition(int position);
    void setSeriesItemSize(int size) { intSeriesItemSize = std::max(size, 0); }
    bool setLinePoints(int source, int destination);
    bool setCircleValues(QPointF center, int radius, double startAngle, double endAngle, double angle = 0, double innerRadiusOffset = 0);
    CircleValues getCircleValues() const { return { intRadius, _numStartAngle, _numEndAngle, _numInnerRadiusOffset }; }
    QPointF centerPoint() const { return pntCenterPoint.value_or(QPointF()); }
    void setCenterPoint(QPointF center) { pntCenterPoint = center; }
    int radius() const { return intRadius; }
    void setRadius(int radius) { intRadius = radius; }
    double startAngle() const { return _numStartAngle; }
    double endAngle() const { return _numEndAngle; }
    double angle() const { return _numAngle; }
    bool isValideAngle() const { return _numAngle > -1; }
    bool isInverseType() const { return _isInverseType; }
    int viewWidth = 0, viewHeight = 0; // of a type's artwork

    // Drawing. A resize() draws, places the texts and reports EVENT_SERIESITEM_DRAW_COMPLETED.
    void resize() override;
    bool drawn() const { return _drawn; }
    void removeAllItems() override;

    // Its parts
    virtual DisplayObject* chartGraphics() const { return spChartItem; } // what an entrance moves and a frame surrounds
    virtual DisplayObject* chartMask() const { return fxgMask; }
    virtual DisplayObject* chartBackground() const { return nullptr; }
    virtual QList<DisplayObject*> colorGraphics() const; // what has the row's colour
    virtual DisplayObject* chartCallout() const;         // the row's
    TextFieldSprite* chartValue() const { return textValue; }
    TextFieldSprite* chartLabel() const; // the row's
    PlaceHolder* placeholder() const { return _placeholder; }

    // Value and placeholder: base_series_item_texts.cpp
    bool showValueLabels() const { return _showValue; }
    void setShowValueLabels(bool show) { _showValue = show; }
    bool showPlaceHolders() const { return _showPlaceHolders; }
    void setShowPlaceHolders(bool show) { _showPlaceHolders = show; }
    void setPlaceholderProperty(QSize size);
    int intPlaceholderW = 0, intPlaceholderH = 0;
    void updateValueProperties(int width, int height); // the box that all values fit in
    int chartValueW() const { return intItemValueW; }
    int chartValueH() const { return intItemValueH; }
    virtual void updateValueFormat();
    virtual void applyLabelFontSize(int) {}
    virtual void applyValueFontSize(int size);
    virtual void changePlaceholderIcon(const QString& path);
    virtual void changePlaceholderImage(const PlaceholderDescription& picture);
    virtual void changePlaceholderText(const QString&) {}
    void raiseValue(); // above all items of its series, until the next layout
    void removeValueLabel();
    void removePlaceHolder();

    // The clip from the chart's artwork: base_series_item_clip.cpp
    void assetPropertyies(const QString& name, const QString& colorApply, bool reverse);
    void assetInitAnimationPropertyies(bool animates, int startFrame, int endFrame);
    void applyAsset(const QString& name);
    const QString& assetName() const { return _assetName; }
    const QString& assetColorApply() const { return _assetColorApply; }
    bool reverseAnimation() const { return _reverseAnimation; }
    bool assetInitAnimation() const { return blnInitAnimation; }
    virtual void addMcChartItem(); // unless there is one; there is none where the package lacks it
    void removeMcChartItem();
    Clip* chartMovieClipItem() const { return mcChartItem; }
    QList<DisplayObject*> highlightElement() const; // its parts that take the row's colour

    // Entrance: base_series_item_animation.cpp. "numAnimationPosition", "numAnimationAlpha" and "limitSpaceSize" can be tweened.
    virtual void hideItem();
    void hideItemComplete();
    virtual void playAnimation();
    virtual void animationComplete();
    void allAnimationCompleted(); // tells the series, once for each entrance
    virtual void settleEntrance(); // before a new layout or entrance
    bool animationPlaying() const { return boolAnimationPlaying; }
    bool boolAnimationPlaying = false;
    int animationCount = 0; // 1 when it plays a second time, along with the next row
    ItemAnimation* animationManager() const { return _animationManager; }
    void setAnimationManager(ItemAnimation* manager) { _animationManager = manager; }
    double numMaxTweenDuration() const; // the chart's unit of time, 0 without animation

    // What an entrance asks of a type
    virtual double numAnimationPosition() const { return _numAnimationPosition; }
    virtual void setNumAnimationPosition(double position) { _numAnimationPosition = position; }
    virtual double itemInitPos() const { return _itemInitPos; } // where that starts
    virtual double numAnimationAlpha() const { return _numAnimationAlpha; }
    virtual void setNumAnimationAlpha(double alpha) { _numAnimationAlpha = alpha; }
    virtual bool variationPercentage() const { return true; } // a smaller value takes less time
    virtual double numValueMovePixMax() const { return 0; }
    virtual double numIconPlaceholderMovePixMax() const { return 0; }
    virtual void playItemAnimation(double /*seconds*/, const TweenParameters&) { boolAnimationPlaying = true; }
    virtual void playBackgroundItemAnimation(double /*seconds*/, const TweenParameters&) { boolAnimationPlaying = true; }
    virtual void resetItem() {}
    virtual void resetBg() {}
    virtual void chartItemAnimationStart() {}
    virtual void playMovieClipAnimations() {} // its neighbour has begun
    virtual void removeAllAnimations();

    // The break in a value that is far larger than all others
    static constexpr int intMaxLimitCutSpace = 5;
    void setLimitCutter(bool cuts);
    int limitCutterSize = 0;
    double limitSpaceSize() const { return _limitSpaceSize; }
    virtual void setLimitSpaceSize(double size) { _limitSpaceSize = toInteger(size); }

    // Highlights: base_series_item_highlight.cpp
    virtual Sprite* chartHighlightGraphics(const QImage& pattern); // the overlay, with the pattern on the item's shape
    virtual bool strips() const { return true; }
    Sprite* valueBG(); // a ground behind the text, drawn anew and transparent; null without the text
    Sprite* labelBG();
    void removeValueBG() { dispose(spValueBG); }
    void removeLabelBG() { dispose(spLabelBG); }
    void removeDuplicateGraphic() { dispose(spHighlightMask); }
    virtual QSize getCalloutSize() const; // the room beside it
    virtual CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const; // on the stage
    QRectF shapeBounds() const; // on the stage
    QPointF centerHighlightPoint() const { return shapeBounds().center(); }
    virtual std::optional<QPointF> edgePoint() const { return {}; } // on the stage: the moving end of a line
    virtual DisplayObject* spBgTxtValue() const { return nullptr; }
    virtual Clip* mcPointObject() const { return nullptr; }
    virtual QRectF mark() const; // a point, needle or knob, whose place tells the value; a shape that grows has none
    virtual void hideTextValue() {}
    virtual void showTextValue() {}
    virtual void clearHighlightAnimation() {}
    bool boolHighlight = false;
    quint32 highlightColor = 0xff0000;

    // Being picked
    bool selected() const { return _selected; }
    void setSelected(bool selected); // also shows or hides its handle
    BaseInlineDataEditor* baseInlineDataEditor() const;
    virtual QRectF inlineEditorBounds() const { return {}; } // on the stage
    std::optional<QRectF> watchedIn(const DisplayObject& space) override;
    std::optional<QRectF> selectedIn(const DisplayObject& space) override;
    void deselect(const Selectable*) override { setSelected(false); }

    const PropertyTable& properties() const override;

protected:
    // The steps of initiator(), of taking data, and of resize(), each in their order
    void createChildren() override;
    virtual void createChartItem();

    virtual void updateProperties(Relayout relayout = Relayout::No);
    virtual void doDisplayUpdate(Force = Force::No) {}

    virtual void updateDrawArea();
    virtual void resizeValueLabel();
    virtual void drawBG() { drawHitArea(); }
    virtual void drawChartItem();
    virtual void resizeLayout() {}
    virtual bool drawsLater() const { return false; } // it waits for artwork, and then calls drawCompleted() itself
    void drawCompleted();

    // For resizeLayout(): hands the frame to the layout manager, which places the elements around the shape.
    void alignElements(const QRectF& shape);
    virtual void updateVOLayoutFrameData();

    void createValueLabel();
    void updateValueDisplay();
    virtual void changeValueTextFormat(const QString& ground); // "inner" or "outer"
    virtual void changePlaceholderFormat(const QString& ground);
    quint32 innerColor() const; // of a text on the shape
    quint32 outerColor() const;
    const VOChartLayout& layout() const; // an empty one without data

    // For chartHighlightGraphics(): fills the overlay in the highlight's colour and shows it within the outline.
    enum class Stripes { SolidOnOutline, AlsoOnOutline }; // what the "Outline" appearance gets
    Sprite* drawStripes(const QPainterPath& outline, const QImage& pattern, Stripes stripes = Stripes::SolidOnOutline);

    virtual void drawLimitCut(); // makes an empty mask for a family to draw
    void createAnimContainer();
    QString clipNameForRow() const; // in the chart's artwork
    void loadPatternImage(); // into bmpdPattern; then it draws anew

    bool isValidValue() const { return _numValue >= 0 && isValidSize(); }
    bool isValidNextValue() const { return _numNextValue >= 0 && isValidSize(); }
    bool isValidCircleValue() const { return isValidSize() && pntCenterPoint && intRadius > 0 && _numStartAngle != _numEndAngle; }
    bool isValidDrawArea() const { return rectViewDimensions.width() > 0 && rectViewDimensions.height() > 0; }
    bool isValidSeriesItemPosition() const { return intSeriesItemPosition >= 0; }
    bool isValidPlaceholder() const { return !_iconPath.isEmpty(); }

    Ref<VOChartData> _voData;
    VOChartTheme* _voThemes = nullptr; // the data's
    int _index = -1, _indexSeries = -1;
    double _numValue = notANumber, _numNextValue = 0;
    double _numMaxSeriesValue = 0, _numTotalSeriesValue = 0, _numItemMultiplyFactor = 1;
    quint32 _color = 0xffffff;
    QString _iconPath, _textureName;
    bool blnOuterLine = false; // shapes are drawn as outlines
    bool _isEditable = false;

    QRectF rectViewDimensions; // where the shape is drawn
    int intSeriesItemPosition = -1; // of the value's end
    int intSeriesItemSize = 0;
    int intLineSource = 0, intLineDest = 0;
    std::optional<QPointF> pntCenterPoint;
    int intRadius = 0;
    double _numStartAngle = 0, _numEndAngle = 0, _numAngle = notANumber, _numInnerRadiusOffset = 0;
    bool _isInverseType = false; // it grows from right to left
    const int intPad2 = scaled(2);

    // Layers, from back to front; the value and the placeholder lie below the highlight's mask.
    Ref<Clip> mcChartItem;
    Ref<Sprite> spChartItem, spHighlightGraphics, spValueBG, spLabelBG, spHighlightMask, spLimitMask, fxgMask;
    Ref<CustomSprite> spAnimContainer;
    QImage bmpdPattern;
    QString strImageName = u"dimond"_s;

    Ref<TextFieldSprite> textValue;
    Ref<PlaceHolder> _placeholder;
    bool _showValue = false, _boolValueInset = false, _showPlaceHolders = false, _boolPlaceholderInset = false;
    int _fontSizeValueLabel = 0;
    quint32 _fontColorValueLabel = 0;
    QString _autoSizeValueLabel = ChartConstants::positionCenter; // the value's alignment
    int intItemValueW = 0, intItemValueH = 0;
    static constexpr int intDefaultValueLabelW = 50, intDefaultItemLabelH = 20, intDefaultPlaceHolderSize = 25;
    Ref<ItemPlacement> layoutManager; // a family's constructor sets it
    VOLayoutFrameData voLayoutFrameData;

    QString _assetName, _assetColorApply;
    bool _reverseAnimation = false, blnInitAnimation = false;
    int intInitAnimStartFrame = 0, intInitAnimEndFrame = 0;

    Ref<ItemAnimation> _animationManager;
    double _numAnimationPosition = 0, _numAnimationAlpha = 1, _itemInitPos = 0;
    bool _limitCutter = false;
    int _limitSpaceSize = 0;

    bool blnUniqueSelector = false; // the family frames it by itself
    bool blnSelectRestrict = false, blnWatchRestrict = false; // it gets no frame

private:
    void takeLayout();
    void createPlaceHolder();
    void displayPlaceholder();
    Sprite* drawTextGround(Ref<Sprite>& ground, const TextFieldSprite* text, quint32 color);
    int position() const; // among the items of its series

    bool _drawn = false;
    bool _selected = false;
};

} // namespace rillex::charts
