/*
 * Finishes a layout by fetching the style's background, fitting it to the chart and setting the
 * intro title beside the picture. The step either goes straight to its end, waits for a timer, or
 * waits for the background to load; each way leads to endStyleStep(), which marks the style
 * complete and reports the drawing as done. The background state keeps a later layout from loading
 * the clip a second time. Title and picture get their places from one shared calculation, so they
 * can't drift apart.
 */
#include "charts/model/chart_model.h"
#include "charts/view/core/base_chart_container.h"
#include "runtime/object/log.h"

// Each layout ends with the style step: the background is put behind the views, and the intro title beside them.
namespace rillex::charts {

namespace {

struct IntroAreas {
    QRectF picture;
    QRectF title;
};

FittedText fitIntro(const VOChartData& data, QSizeF box)
{
    const VOChartTheme& theme = data.voThemes;
    return ChartsUtil::getFixedTextFontSizeToFit(
        data.titleCaption, toInteger(box.width()), toInteger(box.height()), theme.fontFamilyHighlightLabel, theme.styleHighlightLabels, 8, 40, 4);
}

// Beside the picture, the title leaves to it what it doesn't need. A designed style fixes both.
IntroAreas introAreasOf(const VOChartData& data, QSizeF whole, double pad)
{
    // The title is narrowed by 10 at a time until its font would shrink or its height would pass
    // about three lines, 78 for a size of 20. Say the whole is 800 x 400 and a title area of 300
    // can go down to 180: with the margin it becomes 200, the picture is scaled by 600 / 800 to
    // 600 x 300, and both start at y = 50, the title at x = 600.
    constexpr int step = 10, mostLines = 3, margin = 20;
    const VOChartStyle& style = *data.voStyles;
    IntroAreas areas { style.highlightGraphicArea, style.highlightTxtArea };
    const QSizeF pads(2 * pad, 2 * pad);
    const FittedText roomy = fitIntro(data, areas.title.size() - pads);
    // An empty whole must leave here, as its width is a divisor below.
    if (style.isUniqueStyle || whole.isEmpty() || areas.title.height() <= 0)
        return areas;
    double width = areas.title.width();
    while (width > step) {
        const FittedText narrower = fitIntro(data, QSizeF(width - step, areas.title.height()) - pads);
        if (narrower.size < roomy.size || narrower.h > 1.3 * mostLines * roomy.size)
            break;
        width -= step;
    }
    // The margin gives some room back, but never more than the style's own title width.
    width = std::min(width + margin, areas.title.width());
    const QSizeF picture = whole * ((whole.width() - width) / whole.width());
    const double y = (whole.height() - picture.height()) / 2;
    return { { QPointF(0, y), picture }, { picture.width(), y, width, picture.height() } };
}

} // namespace

void BaseChartContainer::beginStyleStep()
{
    _baseLayer->graphics().redraw([this](Graphics& graphics) {
        graphics.beginFill(0, 0);
        graphics.drawRect(0, 0, unscaledWidth, unscaledHeight);
        graphics.endFill();
    });
    // A layout that comes during loading stops here, because backgroundLoaded() will end the step
    // for it.
    if (_background == Background::Loading)
        return;
    if (_background == Background::NotAsked && !style()->backgroundPath.isEmpty())
        return loadBackground();
    // Without animation the duration is 0 and the step ends at once. With it, the wait applies to
    // a style without a background, as long as no title exists yet.
    if (duration() > 0 && _background == Background::NotAsked && !_introText) // a title that is seen follows at once, and doesn't jump later
        _styleDelay.start(500 * duration(), { this, &BaseChartContainer::endStyleStep });
    else
        endStyleStep();
}

void BaseChartContainer::loadBackground()
{
    ChartModel& model = ChartModel::instance();
    const QString key = u"chartResources/chartStyles/%1/assets/%1"_s.arg(style()->styleName());
    const QString path = style()->backgroundRoot + style()->backgroundPath;
    if (!std::ranges::count(model.arrExportPathList, key, &ExportPath::name))
        model.arrExportPathList.append({ key, u"ChartAsset"_s, path, path });

    // Must come before the branch: a library already held calls backgroundLoaded() directly, which
    // sets Settled. Set afterwards, Loading would overwrite that, and later layouts would stop in
    // beginStyleStep() for good.
    _background = Background::Loading;
    if (const Ref<ArtworkLibrary> held = model.getExportAssets(key, u"swf"_s).as<ArtworkLibrary>())
        backgroundLoaded({ held });
    else
        loadLibrary(style()->backgroundRoot, style()->backgroundPath, { this, &BaseChartContainer::backgroundLoaded });
}

void BaseChartContainer::backgroundLoaded(const LoadedLibrary& loaded)
{
    if (!style()) // released meanwhile
        return;
    // Settled covers failure too: a background that can't be had is logged, and the layout still
    // ends, just without a clip.
    _background = Background::Settled;
    if (loaded.library && style()->backgroundType == u"swf")
        _chartStyle = loaded.library->has(style()->styleName()) ? loaded.library->createClip(style()->styleName()) : loaded.library->createRoot();
    if (_chartStyle)
        setChartStyle();
    else
        log(ChartConstants::STR_ERROR_CODE + style()->backgroundPath);
    endStyleStep();
}

void BaseChartContainer::setChartStyle()
{
    const int endFrame = style()->backGroundEndFrame;
    (style()->highlightBG ? _baseLayer.get() : this)->addChildAt(_chartStyle, 0); // in the layer, it makes room for the intro title too
    _chartStyle->goToAndStop(endFrame);
    if (DisplayObject* colored = style()->colorObject ? _chartStyle->childNamed(ChartConstants::STR_COLOR_OBJ) : nullptr) {
        colored->setColorTransform(ColorTransform::solid(_voData->voThemes.fontColorLegends));
        if (auto* clip = as<Clip>(colored))
            clip->goToAndStop(endFrame);
    }
    if (style()->backgroundPlaceholder) {
        if (auto* place = as<Sprite>(_chartStyle->childNamed(style()->backgroundPlaceholderName)))
            moveViewsInto(*place);
        else
            log(ChartConstants::STR_ERROR_CODE + style()->backgroundPath);
    }
    // Comes after the views have moved, since the fitting corrects their holder only once
    // _areViewsInStyle is set.
    fitChartStyle();
    _chart->setChartStyle(_chartStyle);
    if (_additionalChart)
        _additionalChart->setChartStyle(_chartStyle);
}

// The clip is stretched to the chart. What would look wrong then keeps its proportions, and the views their size.
void BaseChartContainer::fitChartStyle()
{
    if (!_chartStyle)
        return;
    // Parts inside the clip are scaled against its stretching. At 2 x 1 the even scale is 1, so an
    // "unstretched" part gets 0.5 x 1 and appears at 1 x 1. The views' holder gets 0.5 x 1 as
    // well, and a content corner at (40, 20) is set to (20, 20) within the clip to appear at (40,
    // 20).
    const QPointF scale = style()->viewScale();
    const double even = std::min(scale.x(), scale.y());
    const auto setScales = [](DisplayObject& object, double x, double y) {
        object.setScaleX(x);
        object.setScaleY(y);
    };
    setScales(*_chartStyle, scale.x(), scale.y());
    for (DisplayObject* part : _chartStyle->descendantsContaining(u"unstretched"_s))
        setScales(*part, even / scale.x(), even / scale.y());
    if (DisplayObject* place = _areViewsInStyle ? _chartStyle->childNamed(style()->backgroundPlaceholderName) : nullptr) {
        const QPointF corner = style()->backgroundContentArea.topLeft();
        place->move(corner.x() / scale.x(), corner.y() / scale.y());
        setScales(*place, 1 / scale.x(), 1 / scale.y());
    }
}

void BaseChartContainer::moveViewsInto(Sprite& place)
{
    // The clip was added behind the base layer, and is now to carry the views, so the two change
    // places. With highlightBG it lies inside that layer, where there is nothing to swap.
    spBaseElementsContainerZOrderChange();
    if (auto* clip = as<Clip>(&place))
        clip->goToAndStop(1);
    _areViewsInStyle = true;
    place.addChild(_chart);
    if (_additionalChart)
        place.addChild(_additionalChart);
    if (_legend)
        place.addChild(_legend);
    placeLegend();
    placeViews();
}

void BaseChartContainer::spBaseElementsContainerZOrderChange()
{
    if (_chartStyle && style()->backgroundPlaceholder && !style()->highlightBG)
        swapChildren(_chartStyle, _baseLayer);
}

void BaseChartContainer::endStyleStep()
{
    // A chart without items gets no title, and its base layer is left as it is.
    if (_voData->showTitle && !_chart->arrItems.isEmpty()) {
        addIntroText();
        tween(_baseLayer, 0, introLayout());
    }
    _isStyleComplete = true;
    drawCompleted();
}

TweenEnds BaseChartContainer::introLayout() const
{
    const QRectF area = introAreasOf(*_voData, { unscaledWidth, unscaledHeight }, introPad).picture;
    // The smaller ratio keeps the picture's proportions: a 600 x 300 area at (0, 50) in an 800 x
    // 400 container gives a scale of 0.75. An invalid size gives 1 and avoids the division.
    const double scale = isValidSize() ? std::min(area.width() / unscaledWidth, area.height() / unscaledHeight) : 1;
    return { { u"x"_s, area.x() }, { u"y"_s, area.y() }, { u"scaleX"_s, scale }, { u"scaleY"_s, scale } };
}

void BaseChartContainer::addIntroText()
{
    const VOChartTheme& theme = _voData->voThemes;
    const QRectF area = introAreasOf(*_voData, { unscaledWidth, unscaledHeight }, introPad).title;
    const QRectF box(introPad, introPad, area.width() - 2 * introPad, area.height() - 2 * introPad);
    const FittedText fit = fitIntro(*_voData, box.size());
    // The text field is made once; later layouts just refresh its format, text and place.
    if (!_introText) {
        _introText = _introLayer->addChild(make<TextFieldSprite>());
        _introText->metadata();
        _introText->setAcceptsPointer(false);
        _introText->initiator();
    }
    _introText->setAlign(style()->highlightTxtAlign);
    _introText->setWordWrap(fit.multiline);
    _introText->setMultiLine(fit.multiline);
    _introText->setTextFormat(fit.size, theme.fontColorAxisTitle, theme.fontFamilyHighlightLabel, theme.styleHighlightLabels);
    _introText->setText(_voData->titleCaption);
    _introText->place(box);
    _introText->setAlpha(introAlpha);
    addChild(_introLayer)->move(area.x(), area.y());
}

} // namespace rillex::charts
