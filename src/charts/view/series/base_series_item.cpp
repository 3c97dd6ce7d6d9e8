/*
 * Turns the data and geometry given by a series into one drawn item with its value text and
 * placeholder. setVoData() and updateDisplay() store what to show and derive the display flags;
 * resize() then measures, draws, places the parts and reports the end of drawing. Until
 * updateDisplay() gives a row, _indexSeries is negative and updateProperties() stops before making
 * the text and the placeholder. removeAllItems() drops the data again, and a null _voData then
 * marks the item as released.
 */
#include "charts/view/series/base_series_item.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/base_chart.h"
#include "charts/view/editing/chart_selector.h"
#include "runtime/asset/asset_loader.h"
#include "runtime/object/log.h"
#include "runtime/object/properties.h"

namespace rillex::charts {

BaseSeriesItem::BaseSeriesItem()
{
    setName(u"baseSeriesItem"_s);
}

BaseSeriesItem::~BaseSeriesItem() = default;

void BaseSeriesItem::createChildren()
{
    // The indices fix the stacking: the shape at 0, the highlight at 1 right above it, and the
    // highlight's mask on top of what exists so far.
    createChartItem();
    spHighlightGraphics = addChildAt(make<Sprite>(), 1);
    spHighlightMask = addChild(make<Sprite>());
    ChartSelector::instance().setShow(true);
}

void BaseSeriesItem::createChartItem()
{
    spChartItem = addChildAt(make<Sprite>(), 0);
    spChartItem->setName(ChartConstants::STR_CHART_GRAPHIC_UNIT);
    shadowIfWhite(*spChartItem, _color);
}

void BaseSeriesItem::createAnimContainer()
{
    if (!spAnimContainer)
        spAnimContainer = addChild(make<CustomSprite>());
}

BaseSeries* BaseSeriesItem::series() const
{
    return as<BaseSeries>(parent());
}

BaseChart* BaseSeriesItem::chart() const
{
    return ancestor<BaseChart>();
}

const VOChartLayout& BaseSeriesItem::layout() const
{
    return layoutOf(_voData);
}

void BaseSeriesItem::setVoData(VOChartData* data)
{
    _voData = data;
    // _voThemes is a bare pointer into the data that _voData holds, so the two change together,
    // here and in removeAllItems().
    _voThemes = data ? &data->voThemes : nullptr;
    updateProperties();
}

void BaseSeriesItem::updateProperties(Relayout relayout)
{
    if (!_voData || !_voData->voStyles)
        return;
    blnOuterLine = _voData->appearanceType == u"Outline";
    _boolValueInset = layout().valueInset;
    _boolPlaceholderInset = layout().graphicPlaceholderInset;
    takeLayout();
    if (_indexSeries < 0) // it has nothing to show yet
        return;
    createPlaceHolder();
    createValueLabel();
    if (relayout == Relayout::Yes)
        resize();
}

void BaseSeriesItem::updateDisplay(const ItemData& item, Relayout relayout)
{
    _index = item.index;
    _indexSeries = item.indexSeries;
    _numValue = item.value;
    _color = item.color;
    _numNextValue = item.nextValue;
    _iconPath = item.iconPath;
    _textureName = item.textureName;
    // Needs the new _indexSeries, which picks the value's colour and can decide whether the row
    // shows its value.
    takeLayout();
    doDisplayUpdate();
    createPlaceHolder();
    createValueLabel();
    if (relayout == Relayout::Yes)
        resize();
}

void BaseSeriesItem::takeLayout()
{
    _showPlaceHolders = layout().showPlaceHolder;
    _showValue = layout().showValue();
    if (!_voData)
        return;
    _fontColorValueLabel = ChartsUtil::cyclic(_voThemes->fontColorValueLabels, _indexSeries);

    const QString& rows = _voData->valueDisplayFormat; // the first, the last, or both
    // Narrows the layout's answer to the end rows: with five rows, "F,L" keeps the value in rows 0
    // and 4, and "F" in row 0 alone. Another format leaves the answer as it is, and a value that
    // the layout hides stays hidden.
    if (rows == u"F" || rows == u"L" || rows == u"F,L")
        _showValue
            = _showValue && ((rows.contains(u'F') && _indexSeries == 0) || (rows.contains(u'L') && _indexSeries == _voData->intSeriesLength - 1));
}

void BaseSeriesItem::applyTheme(quint32 color, const QString& iconPath)
{
    updateProperties();
    _color = color;
    _iconPath = iconPath;
    doDisplayUpdate(Force::Yes);
}

void BaseSeriesItem::setNumValue(double value)
{
    _numValue = value;
    updateValueDisplay();
}

void BaseSeriesItem::setTotalMaxSeriesValues(double maximum, double total)
{
    _numMaxSeriesValue = maximum;
    _numTotalSeriesValue = total;
}

bool BaseSeriesItem::setSeriesItemPosition(int position)
{
    // A position of -3 is stored as 0. Since a new item holds -1, its first call answers true
    // whatever it is given.
    position = std::max(position, 0);
    return std::exchange(intSeriesItemPosition, position) != position;
}

bool BaseSeriesItem::setLinePoints(int source, int destination)
{
    const bool changed = source != intLineSource || destination != intLineDest;
    intLineSource = source;
    intLineDest = destination;
    return changed;
}

bool BaseSeriesItem::setCircleValues(QPointF center, int radius, double startAngle, double endAngle, double angle, double innerRadiusOffset)
{
    // The center is an optional that starts empty, so a first call counts as a change. The angle
    // and the inner offset are stored below but do not count.
    const bool changed = center != pntCenterPoint || radius != intRadius || startAngle != _numStartAngle || endAngle != _numEndAngle;
    pntCenterPoint = center;
    intRadius = radius;
    _numStartAngle = startAngle;
    _numEndAngle = endAngle;
    _numAngle = angle;
    _numInnerRadiusOffset = innerRadiusOffset;
    return changed;
}

void BaseSeriesItem::resize()
{
    CustomSprite::resize();
    // Reset before drawing, because a type may call drawCompleted() from its drawChartItem(); the
    // test at the end then finds _drawn set and does not report twice.
    _drawn = false;
    updateDrawArea();
    resizeValueLabel();
    if (_placeholder)
        _placeholder->setSize(intPlaceholderW, intPlaceholderH);
    drawBG();
    drawChartItem();
    resizeLayout();
    // Comes after drawing and layout, so that a frame measured now fits the new shape.
    if (_selected && !blnUniqueSelector)
        ChartSelector::instance().setSelectedItem(this);
    if (!_drawn && !drawsLater())
        drawCompleted();
}

void BaseSeriesItem::updateDrawArea()
{
    rectViewDimensions = { 0, 0, unscaledWidth, unscaledHeight };
    voLayoutFrameData.setSize(toInteger(unscaledWidth), toInteger(unscaledHeight));
}

void BaseSeriesItem::drawChartItem()
{
    ChartsUtil::roundRectangleValues(rectViewDimensions);
}

void BaseSeriesItem::drawCompleted()
{
    _drawn = true;
    // While the item leaves or enters, the drawing counts as done but is not announced.
    if (!boolAnimationPlaying)
        dispatch<TavroEvent>(ChartEventConstants::EVENT_SERIESITEM_DRAW_COMPLETED, Value(), Bubbles::Yes, Cancelable::Yes);
}

void BaseSeriesItem::alignElements(const QRectF& shape)
{
    updateVOLayoutFrameData();
    if (!layoutManager)
        return;
    layoutManager->setVoLayoutFrameData(voLayoutFrameData);
    layoutManager->setVoChartData(_voData);
    layoutManager->updateAlignment(shape);
}

// The label of a row with several values is placed by its series.
void BaseSeriesItem::updateVOLayoutFrameData()
{
    TextFieldSprite* label = chartLabel();
    voLayoutFrameData.baseElement = this;
    // chartLabel() gives null without data, so testing the label first keeps _voData from being
    // read while null; the same holds for _voThemes below.
    voLayoutFrameData.elementLabel = label && _voData->intSeriesItemsLength == 1 ? label : nullptr;
    voLayoutFrameData.elementValue = textValue;
    voLayoutFrameData.elementPlaceholder = _placeholder;
    voLayoutFrameData.setIndexData(_indexSeries, _index);
    voLayoutFrameData.setSize(toInteger(unscaledWidth), toInteger(unscaledHeight));
    if (label && _boolValueInset)
        label->highlightTxtColor = _voThemes->voHighlight.highlightValueOuterColor;
}

void BaseSeriesItem::loadPatternImage()
{
    const auto loaded = [this](const Asset& asset) {
        // After a failed load the former pattern stays and nothing is redrawn.
        if (asset.isFault())
            return log(u"pattern image load failed"_s);
        bmpdPattern = asset.picture;
        if (_voData) // not released meanwhile
            drawChartItem();
    };
    loadPicture(ChartModel::instance().chartResourcePath(), u"/pattern/%1.png"_s.arg(strImageName), { this, loaded });
}

QList<DisplayObject*> BaseSeriesItem::colorGraphics() const
{
    return spChartItem ? QList<DisplayObject*> { spChartItem } : QList<DisplayObject*>();
}

DisplayObject* BaseSeriesItem::chartCallout() const
{
    return _voData ? _voData->serialCallout.value(_indexSeries).get() : nullptr;
}

TextFieldSprite* BaseSeriesItem::chartLabel() const
{
    // A row without an entry gives null, and a label that has no text field counts as none.
    TextFieldSprite* label = _voData ? _voData->serialLabelTxtFld.value(_indexSeries).get() : nullptr;
    return label && label->textField() ? label : nullptr;
}

void BaseSeriesItem::setSelected(bool selected)
{
    _selected = selected;
    const BaseInlineDataEditor* editor = baseInlineDataEditor();
    // Handles are looked up by row, so the items of one row share a handle.
    if (const Ref<InlineDataEditor> handle = editor ? editor->inlineEditorItems().value(_indexSeries) : nullptr)
        handle->setVisible(selected);
}

BaseInlineDataEditor* BaseSeriesItem::baseInlineDataEditor() const
{
    return chart() ? chart()->baseInlineDataEditor() : nullptr;
}

std::optional<QRectF> BaseSeriesItem::watchedIn(const DisplayObject& space)
{
    // No value means there is nothing to frame, and an empty rectangle that the item gets no
    // frame. Otherwise the bounds grow by 1 on each side: 30 by 50 becomes 32 by 52.
    if (!chartGraphics())
        return {};
    return blnWatchRestrict ? QRectF() : chartGraphics()->boundsIn(&space).adjusted(-1, -1, 1, 1);
}

std::optional<QRectF> BaseSeriesItem::selectedIn(const DisplayObject& space)
{
    // Marked first, so the item counts as selected even when no bounds can be given.
    setSelected(true);
    if (!chartGraphics())
        return {};
    const QRectF bounds = chartGraphics()->boundsIn(&space);
    if (!baseInlineDataEditor())
        return bounds;
    return blnSelectRestrict ? QRectF() : bounds.adjusted(-1, -1, 1, 1);
}

void BaseSeriesItem::removeAllItems()
{
    boolAnimationPlaying = false; // what is stopped now reports to nobody
    stopTweens(this);
    _animationManager = nullptr;
    removeValueLabel();
    removePlaceHolder();
    removeAllAnimations();
    CustomSprite::removeAllItems();
    _voData = nullptr;
    _voThemes = nullptr;
    bmpdPattern = {};
}

const PropertyTable& BaseSeriesItem::properties() const
{
    // Built on the first call and shared by all items. A tween finds its property by these names,
    // as animationComplete() does with limitSpaceSize; the setters are virtual, so a type can
    // override what a step does.
    static const PropertyTable table(CustomSprite::properties(),
        {
            accessor<&BaseSeriesItem::numAnimationPosition, &BaseSeriesItem::setNumAnimationPosition>(u"numAnimationPosition"_s),
            accessor<&BaseSeriesItem::numAnimationAlpha, &BaseSeriesItem::setNumAnimationAlpha>(u"numAnimationAlpha"_s),
            accessor<&BaseSeriesItem::limitSpaceSize, &BaseSeriesItem::setLimitSpaceSize>(u"limitSpaceSize"_s),
        });
    return table;
}

} // namespace rillex::charts
