#include "charts/model/chart_model.h"
#include "charts/view/core/base_chart_container.h"
#include "runtime/object/log.h"

// Each layout ends with the style step: the background is put behind the views, and the intro title beside them.
namespace rillex::charts {

void BaseChartContainer::beginStyleStep()
{
    _baseLayer->graphics().redraw([this](Graphics& graphics) {
        graphics.beginFill(0, 0);
        graphics.drawRect(0, 0, unscaledWidth, unscaledHeight);
        graphics.endFill();
    });
    if (_background == Background::Loading)
        return;
    if (_background == Background::NotAsked && !style()->backgroundPath.isEmpty())
        return loadBackground();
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
    _chart->setChartStyle(_chartStyle);
    if (_additionalChart)
        _additionalChart->setChartStyle(_chartStyle);
}

void BaseChartContainer::moveViewsInto(Sprite& place)
{
    spBaseElementsContainerZOrderChange();
    if (auto* clip = as<Clip>(&place))
        clip->goToAndStop(1);
    _areViewsInStyle = true;
    place.addChild(_chart);
    if (_additionalChart)
        place.addChild(_additionalChart);
    if (_legend)
        _chartStyle->addChild(_legend);
    placeViews();
}

void BaseChartContainer::spBaseElementsContainerZOrderChange()
{
    if (_chartStyle && style()->backgroundPlaceholder && !style()->highlightBG)
        swapChildren(_chartStyle, _baseLayer);
}

void BaseChartContainer::endStyleStep()
{
    if (_voData->showTitle && !_chart->arrItems.isEmpty()) {
        addIntroText();
        tween(_baseLayer, 0, introLayout());
    }
    _isStyleComplete = true;
    drawCompleted();
}

TweenEnds BaseChartContainer::introLayout() const
{
    const QRectF& area = style()->highlightGraphicArea;
    const double scale = isValidSize() ? std::min(area.width() / unscaledWidth, area.height() / unscaledHeight) : 1;
    return { { u"x"_s, area.x() }, { u"y"_s, area.y() }, { u"scaleX"_s, scale }, { u"scaleY"_s, scale } };
}

void BaseChartContainer::addIntroText()
{
    const VOChartTheme& theme = _voData->voThemes;
    const QRectF& area = style()->highlightTxtArea;
    const QRectF box(introPad, introPad, area.width() - 2 * introPad, area.height() - 2 * introPad);
    const FittedText fit = ChartsUtil::getFixedTextFontSizeToFit(
        _voData->titleCaption, toInteger(box.width()), toInteger(box.height()), theme.fontFamilyHighlightLabel, theme.styleHighlightLabels, 8, 40, 4);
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
