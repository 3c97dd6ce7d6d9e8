/*
 * Runs the highlights of a chart step by step. highlightSequenceAnimation() sets _step,
 * hideShown() takes away what shows, advance() brings the next highlight with its callout, and
 * report() tells the controller. Where tweens or callout events have to end first, the next stage
 * is the callback given to _running. _step is where the run goes and _shownStep is what can be
 * seen, so the two differ while a highlight is being hidden. tint() and shift() keep the first
 * state of a part, and restore() brings it back and forgets it.
 */
#include "charts/highlight/base_highlight.h"

#include "charts/highlight/highlight_controller.h"
#include "charts/highlight/slide_callout.h"
#include "charts/highlight/text_callout.h"
#include "charts/model/chart_asset_manager.h"
#include "charts/model/chart_event_constants.h"
#include "charts/view/series/base_single_series.h"
#include "runtime/display/tint.h"

namespace rillex::charts {

using namespace ChartEventConstants;

namespace {

const QString slideLink = u"slideid::"_s;
constexpr double growth = 0.15;

// Only the first call for a part stores its state; later ones get that same state back, even if
// the part has been changed in between.
template <typename State>
State remembered(QList<std::pair<Weak<DisplayObject>, State>>& states, DisplayObject* part, const State& now)
{
    for (const auto& [known, state] : std::as_const(states)) {
        if (known == part)
            return state;
    }
    states.append({ part, now });
    return now;
}

} // namespace

// A single series is split up, so that each of its items is a row; otherwise each series is one.
void BaseHighlight::updatedData(const SeriesList& series, VOChartData* data)
{
    _voData = data;
    if (const auto* single = as<BaseSingleSeries>(series.value(0)))
        _rows = { single->arrItems.begin(), single->arrItems.end() };
    else
        _rows = { series.begin(), series.end() };
}

HighlightController* BaseHighlight::controller() const
{
    return as<HighlightController>(parent());
}

QList<BaseSeriesItem*> BaseHighlight::itemsOf(int index) const
{
    if (const auto* series = as<BaseSeries>(row(index)))
        return { series->arrItems.begin(), series->arrItems.end() };
    auto* item = as<BaseSeriesItem>(row(index));
    return item ? QList<BaseSeriesItem*> { item } : QList<BaseSeriesItem*>();
}

int BaseHighlight::rowOfStep(int step) const
{
    // With 5 rows, an entry of 7 gives row 4 and one of -2 gives row 0. Without rows the result is
    // still 0, for which row() returns null.
    return std::max(std::min(_voData->highlightItems.value(step), rowCount() - 1), 0);
}

bool BaseHighlight::linksSlide() const
{
    return _shownStep && _voData->highlightText.value(*_shownStep).contains(slideLink);
}

// --- Steps

void BaseHighlight::highlightSequenceAnimation(int direction, const HighlightJump& jump)
{
    if (direction == 0 || _running.isWaiting()) // the step under way will report
        return;
    // Reporting reaches the controller and the chart, which may let go of this mode before the
    // method returns.
    const Ref<BaseHighlight> alive = this;
    _direction = direction > 0 ? 1 : -1;
    _duration = _voData->boolAnimation() ? _voData->animationDurationPercentage() : 0;

    // A jump without an index does not count as staying: it moves on by one step in the given
    // direction, past the steps that a slide may have left.
    const bool staysHere = !jump || jump->sequenceIndex == _step;
    if (auto* slide = as<SlideCallout>(_callout); slide && staysHere && slide->takesStep(_direction))
        return jump && jump->highlightData.isNone() ? report() : stepInto(*slide, jump);
    // Both ends are places of their own: with 3 highlights the step runs from -1 to 3, and a jump
    // to 9 stops at 3. _step changes before hide() is called, which may ask where the run goes.
    _step = std::clamp(jump && jump->sequenceIndex ? *jump->sequenceIndex : _step + _direction, -1, sequenceLength());
    if (_shownStep)
        hideShown();
    else
        advance();
}

void BaseHighlight::stepInto(SlideCallout& slide, const HighlightJump& jump)
{
    _running.begin({ this, &BaseHighlight::report });
    // The slide stays for several steps, so the listeners of the step before must go, or they
    // would pile up.
    slide.removeEventListenersOf(this);
    slide.addEventListener(EVENT_ELEMENT_CALLOUT_SEQUENCE_ANIMATION_COMPLETE, { this, [part = _running.part()](Event&) { part(); } });
    if (jump)
        slide.gotoJumpHighlight(jump->highlightData);
    else
        slide.gotoNextSequence(_direction);
    _running.close();
}

void BaseHighlight::hideShown()
{
    _running.begin({ this, [this] {
                        dispose(_callout);
                        // Not earlier, because hide() finds its row and its caption through
                        // _shownStep.
                        _shownStep.reset();
                        advance();
                    } });
    if (_callout) {
        // The listener is added before the animation starts, so that an event sent at once is not
        // missed.
        _callout->addEventListener(EVENT_CALLOUT_HIDE_ANIMATION_COMPLETE, _running.part<Event&>());
        _callout->animationDuration = _duration;
        _callout->hideAnimation();
    }
    hide();
    _running.close();
}

// A text comes along with the emphasis, a slide after it.
void BaseHighlight::advance()
{
    if (isRunEnding())
        return report();
    // Set before show(), since currentRow() and linksSlide() read it.
    _shownStep = _step;
    const Callback<> showSlide(this, [this] {
        _running.begin({ this, &BaseHighlight::report });
        showCallout();
        _running.close();
    });
    // With a slide the step has two rounds: this one ends with the emphasis, and its callback
    // begins another for the callout. A text joins this round instead, so both end together.
    _running.begin(linksSlide() ? showSlide : Callback<>(this, &BaseHighlight::report));
    // Drops what hide() has shifted, so that exchangePlaces() moves only the parts that show()
    // shifts.
    _leaving.clear();
    show();
    if (!linksSlide())
        showCallout();
    _running.close();
}

// It takes its place beside what has moved by the end of the step.
void BaseHighlight::showCallout()
{
    exchangePlaces();
    _callout = createCallout();
    exchangePlaces();
    if (!_callout)
        return;
    // The part is taken before a delayed start as well, so the step also waits through the delay.
    _callout->addEventListener(EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE, _running.part<Event&>());
    _callout->animationDuration = _duration;
    _callout->movementDirection = _direction;
    if (calloutDelay() > 0)
        callLater(1000 * calloutDelay(), { _callout.get(), &TavroChartCallout::showAnimation });
    else
        _callout->showAnimation();
}

Ref<TavroChartCallout> BaseHighlight::createCallout()
{
    const QString caption = _voData->highlightText.value(_step);
    BaseSeriesItem* item = itemsOf(currentRow()).value(0);
    Ref<TavroChartCallout> callout;
    if (item && linksSlide()) {
        const VOMcAssetsProperties& assets = _voData->voMcAssetsProperties;
        const bool isDrawnWithClips = !assets.mcAssetId.isEmpty() && assets.assetType == u"movieClip";
        // A caption "slideid::42" yields "42", the piece between the first separator and the next.
        callout = SlideCallout::linking(
            caption.section(u"::"_s, 1, 1), *_voData, *this, isDrawnWithClips ? SlideCallout::Form::Diamond : SlideCallout::Form::Circle);
    } else if (item) {
        const auto text = make<TextCallout>();
        text->labelText = caption;
        // A callout without text is still made and shown, only invisibly, so the step runs the
        // same way.
        text->setVisible(!caption.isEmpty());
        callout = text;
    }
    if (callout)
        addInitiated(callout)->updateProperties(_voData, item);
    return callout;
}

// The caption does not become _callout, so the steps neither hide nor dispose it; that is left to
// the caller.
Ref<TextCallout> BaseHighlight::addCaption(const QString& text)
{
    const auto caption = make<TextCallout>();
    caption->labelText = text;
    caption->arrow = false;
    caption->metadata = CalloutPlace { .pointerSide = ChartConstants::positionBottom, .calloutVPos = ChartConstants::positionCenter };
    caption->setVisible(!text.isEmpty());
    addInitiated(caption)->updateProperties(_voData, itemsOf(0).value(0));
    return caption;
}

void BaseHighlight::report()
{
    HighlightController* owner = controller();
    if (!owner)
        return;
    const auto* slide = as<SlideCallout>(_callout);
    const HighlightStep step { _step, slide ? slide->highlightSlide().graphic().highlightData : Value() };
    if (!isRunEnding())
        return owner->sequenceAnimationCompleted(step);
    // The rows reach their final look before the controller hears that the run has ended.
    if (_highlightViewMode)
        showStatic();
    else
        restore();
    if (_step < 0)
        owner->allBackwardAnimationCompleted(step);
    else
        owner->allAnimationCompleted(step);
}

// Whoever waits for a step that is cut short hears that the run is at its start again.
void BaseHighlight::resetValues()
{
    if (_running.isWaiting()) {
        // Called later, so the reset below is done by then and _step, read only when this runs, is
        // -1 unless a new step has begun.
        callLater(0, { this, [this] {
                          if (HighlightController* owner = controller())
                              owner->sequenceAnimationCompleted({ _step });
                      } });
    }
    _running.cancel();
    dispose(_callout);
    putBackInPlace();
    _shownStep.reset();
    _step = -1;
}

void BaseHighlight::removeAllItems()
{
    // Only a step under way sends the run back to its start; otherwise _step keeps its value.
    if (_running.isWaiting())
        resetValues();
    dispose(_callout);
    _shownStep.reset();
    restore();
}

// --- Emphasis

void BaseHighlight::activateHighlightView()
{
    showStatic();
    if (HighlightController* owner = controller())
        owner->highlightViewCompleted();
}

void BaseHighlight::resetHighlightMode()
{
    if (_highlightViewMode)
        restore();
}

void BaseHighlight::showStatic()
{
    // Goes by the data and not by sequenceLength(), which a mode may override.
    for (int step = 0; step < _voData->highlightItems.size(); ++step)
        stripeRow(rowOfStep(step), Emphasis::On, 0);
}

void BaseHighlight::restore()
{
    putBackInPlace();
    for (int index = 0; index < rowCount(); ++index)
        fadeRow(index, 1, 0);
    // Emptying the list lets the next tint() remember the colours of a new drawing.
    for (const auto& [part, colors] : std::exchange(_tinted, {})) {
        if (part)
            tweenColors(part.get(), 0, colors);
    }
    // emphasiseTexts() looks into _emphasised and may append to it, so a copy is walked and the
    // list is cleared afterwards.
    for (const Weak<BaseSeriesItem>& item : QList(_emphasised)) {
        if (item && item->voData())
            emphasiseTexts(*item.get(), Emphasis::Off, 0);
    }
    _emphasised.clear();
    for (const Weak<Sprite>& overlay : std::exchange(_overlays, {})) {
        if (overlay)
            overlay->graphics().clear();
    }
}

// Before a new layout, which would leave the remembered places behind.
void BaseHighlight::putBackInPlace()
{
    shrinkGrownRow(0, 0);
    for (const auto& [part, place] : std::exchange(_shifted, {})) {
        if (part)
            tween(part.get(), 0, { { u"x"_s, place.x() }, { u"y"_s, place.y() } });
    }
}

TweenOptions BaseHighlight::awaited(TweenOptions options)
{
    // Both outcomes end the same part; a tween that is lost would otherwise leave the step
    // waiting. Callbacks that the caller has set here are replaced.
    options.onComplete = options.onLost = _running.part();
    return options;
}

void BaseHighlight::fadeRow(int index, double alpha, double seconds, double delay)
{
    // An earlier fade, perhaps still in its delay, would otherwise work against this one.
    stopTweens(row(index), u"alpha"_s);
    tween(row(index), seconds, { { u"alpha"_s, alpha } }, awaited({ .delay = delay }));
}

void BaseHighlight::fadeAllBut(const QList<int>& rows, double seconds)
{
    for (int index = 0; index < rowCount(); ++index)
        fadeRow(index, rows.contains(index) ? 1 : fadedAlpha, seconds);
}

void BaseHighlight::tint(DisplayObject* part, Emphasis emphasis, const ColorTransform& colors, double seconds)
{
    const ColorTransform own = remembered(_tinted, part, part->colorTransform());
    tweenColors(part, seconds, emphasis == Emphasis::On ? colors : own, awaited());
}

void BaseHighlight::shift(DisplayObject* part, Emphasis emphasis, QPointF offset, double seconds)
{
    // Counted from the remembered place and not from the present one: a part drawn at x 100 with
    // an offset of 10 goes to 110, however often it is shifted.
    const QPointF end = remembered(_shifted, part, QPointF(part->x(), part->y())) + (emphasis == Emphasis::On ? offset : QPointF());
    _leaving.append({ part, end });
    tween(part, seconds, { { u"x"_s, end.x() }, { u"y"_s, end.y() } }, awaited());
}

void BaseHighlight::exchangePlaces()
{
    // Each entry swaps the part's place with the stored one, so a second call undoes the first,
    // provided that a part is listed only once.
    for (auto& [part, place] : _leaving) {
        if (!part)
            continue;
        const QPointF now(part->x(), part->y());
        part->move(place.x(), place.y());
        place = now;
    }
}

void BaseHighlight::emphasiseTexts(BaseSeriesItem& item, Emphasis emphasis, double seconds, double labelGroundAlpha)
{
    if (!_emphasised.contains(&item))
        _emphasised.append(&item);
    const bool isOn = emphasis == Emphasis::On;
    const auto emphasise = [&](const TextFieldSprite* text, Sprite* (BaseSeriesItem::*groundOf)(), double alpha) {
        if (!text || !text->showBgShape || !text->isVisible())
            return;
        Sprite* ground = (item.*groundOf)();
        // The ground starts from the opposite end, so the fade always covers the full range.
        ground->setAlpha(isOn ? 0 : alpha);
        tween(ground, seconds, { { u"alpha"_s, isOn ? alpha : 0 } }, awaited());
        tweenColors(text->textField(), seconds, isOn ? ColorTransform::solid(text->highlightTxtColor) : ColorTransform(), awaited());
    };
    emphasise(item.chartValue(), &BaseSeriesItem::valueBG, 1);
    emphasise(item.chartLabel(), &BaseSeriesItem::labelBG, labelGroundAlpha);
}

void BaseHighlight::stripeRow(int index, Emphasis emphasis, double seconds)
{
    const bool isOn = emphasis == Emphasis::On;
    // During a step, the label ground of a row that is a single item gets an alpha of 0.3 instead
    // of 1.
    const bool isStepOnLoneItem = as<BaseSeriesItem>(row(index)) && _shownStep;
    ColorTransform pale = ColorTransform::solid(_voData->voThemes.voHighlight.highlightItemColor);
    pale.alphaMultiplier = fadedAlpha;
    for (BaseSeriesItem* item : itemsOf(index)) {
        Sprite* overlay = item->chartHighlightGraphics(ChartAssetManager::instance().imageStorage.value(u"highlightStripesPattern"_s));
        if (!_overlays.contains(overlay))
            _overlays.append(overlay);
        overlay->setAlpha(isOn ? 0 : 1);
        tween(overlay, seconds, { { u"alpha"_s, isOn ? 1 : 0 } }, awaited());
        emphasiseTexts(*item, emphasis, seconds, isStepOnLoneItem ? fadedAlpha : 1);
        for (DisplayObject* part : item->colorGraphics())
            tint(part, emphasis, pale, seconds);
    }
}

void BaseHighlight::growCurrentRow()
{
    fadeAllBut({ currentRow() }, _duration);
    // A row that is still grown goes back first, or its enlarged size and moved corner would be
    // taken as the start.
    shrinkGrownRow(0, 0);
    CustomSprite* chosen = row(currentRow());
    _grownRow = chosen;
    _grownFrom = { chosen->x(), chosen->y() };
    // Half of the growth goes to each side, so the row grows about its middle: 200 wide at x 50,
    // it becomes 230 wide at x 35.
    tween(chosen, _duration,
        { { u"x"_s, chosen->x() - growth / 2 * chosen->width() }, { u"y"_s, chosen->y() - growth / 2 * chosen->height() },
            { u"scaleX"_s, 1 + growth }, { u"scaleY"_s, 1 + growth } },
        awaited());
}

void BaseHighlight::slideHighlightItemHideAniamtion()
{
    // With a duration of 1 second, the row and the fades wait 0.8 seconds and end at 1.8.
    shrinkGrownRow(_duration, 0.8 * _duration);
    for (int index = 0; index < rowCount(); ++index)
        fadeRow(index, 1, _duration, 0.8 * _duration);
}

void BaseHighlight::shrinkGrownRow(double seconds, double delay)
{
    // The row is forgotten as it is taken, so a second call does nothing until another row has
    // grown.
    if (const Ref<CustomSprite> grown = std::exchange(_grownRow, nullptr).lock())
        tween(grown, seconds, { { u"x"_s, _grownFrom.x() }, { u"y"_s, _grownFrom.y() }, { u"scaleX"_s, 1 }, { u"scaleY"_s, 1 } },
            awaited({ .delay = delay }));
}

} // namespace rillex::charts
