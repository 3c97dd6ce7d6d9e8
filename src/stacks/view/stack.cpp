// How a stack is built.
#include "stacks/view/stack.h"

#include "runtime/event/data_event.h"
#include "runtime/time/timer.h"
#include "stacks/filler/image_stack_loader.h"
#include "stacks/filler/text_stack_loader.h"
#include "stacks/view/stack_selector.h"

namespace rillex::stacks {

Stack::Stack(StackModel& model, const QString& selectingEvent) : look { &model }, _model(model)
{
    setAcceptsDoubleClick(true);
    addEventListener(selectingEvent, { this, &Stack::pressed });
}

QStringList Stack::themeList() const
{
    // While moods data is set, data() answers it, so the list belongs to the design on show and
    // not to the stack's own.
    return _model.themeList(themeGroup, data().attribute(_model.family.nameAttribute));
}

void Stack::drawStack()
{
    if (!data())
        return;
    removeAllItems();
    _size = { data().number(PROP_W), data().number(PROP_H) };
    _model.hasCorporateAsset = assets == Assets::Corporate;
    setClipRect(mode == StackMode::Preview ? std::optional(QRectF({}, _size)) : std::nullopt);
    drawBackground();
    // A draw while a theme is under way starts no second request; the first answer sees whether
    // themeName has changed since, and builds from the data that was set last.
    if (!std::exchange(_awaitsTheme, true))
        loadThemes();
}

// The loader stays, so the former items remain in place until addStack() replaces them.
void Stack::removeAllItems()
{
    graphics().clear();
    clearSelection();
    _sequenceValue = 0;
    _isGoToSequence = _isReady = false;
}

void Stack::clear()
{
    removeAllItems();
    if (holdsSelector())
        removeChild(&selector());
    removeChild(std::exchange(_loader, nullptr));
    // Without data addStack() stops early, so a theme that arrives after this builds no loader
    // unless new data has been set.
    _data = _moodsData = nullptr;
}

// Unseen, it still gives the stack its area.
void Stack::drawBackground()
{
    constexpr quint32 red = 0xff0000;
    graphics().setLine(5, red, showBackground ? 1 : 0);
    graphics().beginFill(red, showBackground ? 0.2 : 0);
    graphics().drawRect(0, 0, toInteger(_size.width()), toInteger(_size.height()));
    graphics().endFill();
}

void Stack::loadThemes()
{
    StackAssetsLoader(_model).loadTheme(
        themeName, { this, [this, name = themeName](const Xml& theme) {
                        // Drawn with theme A and then given B, the stack drops A's answer here and
                        // asks for B; _awaitsTheme stays true, so nothing is built in between.
                        if (name != themeName)
                            return loadThemes();
                        _awaitsTheme = false;
                        look.theme = theme;
                        if (theme)
                            dispatch<DataEvent>(_model.family.themeEvent, record({ { PROP_THEME_NAME, name }, { u"themeData"_s, theme } }));
                        rebuild();
                    } });
}

// A playback that this cuts short begins again, since the slide waits for its end.
void Stack::rebuild()
{
    _playsWhenReady = _isStarted && !isAnimationCompleted;
    isSequenceAnimationCompleted &= !_playsWhenReady;
    isBackwardAnimation = _isAnimationPlaying = _isReady = false;
    addStack();
}

void Stack::addStack()
{
    if (const Ref<StackLoader> old = std::exchange(_loader, nullptr)) {
        old->removeEventListenersOf(this);
        removeChild(old);
    }
    // Nothing is built before the theme has been answered; that answer leads back here through
    // rebuild().
    if (_awaitsTheme || !data())
        return;

    _hasFailed = false;
    _loader = addChild(createLoader());
    // Items that wait for a playback stay hidden; startPlayback() clears the flag and builds a
    // second loader, which is visible.
    _loader->setVisible(!_playsWhenReady);
    _loader->mode = mode;
    _loader->look = look;
    _loader->isAnimationPlaying = _isAnimationPlaying;
    _loader->animateFromLast = animateFromLast;
    _loader->boolAnimation = boolAnimation;
    _loader->animationSpeed = _animationSpeed;
    if (_isGoToSequence)
        _loader->addEventListener(_model.family.atRestEvent, { this, &Stack::filledForJump });
    else
        _loader->addEventListener(_model.family.allPlacedEvent, { this, &Stack::becomeReady });
    _loader->addEventListener(StackLoader::Failed, { this, &Stack::designFailed });
    _loader->addEventListener(StackEventConstant::EVENT_ALL_ANIMATION_COMPLETE, { this, &Stack::stepEnded });
    // Comes last, so that an event raised during this call finds the settings and listeners in
    // place.
    _loader->setData(data(), assets);
}

void Stack::becomeReady()
{
    _isReady = true;
    reportReady();
    // In a TextStack the report reaches listeners at once, and one that draws anew or stops the
    // playback clears _isReady; hence the second look at it.
    if (_playsWhenReady && _isReady)
        startPlayback();
}

void Stack::designFailed()
{
    _hasFailed = true;
    dispatch(Event::Complete);
    // A failed design has no step whose end the slide could hear, so the end is told here, unless
    // a listener has led to a new loader, which clears _hasFailed.
    if (_hasFailed && (_playsWhenReady || _isAnimationPlaying))
        endUnplayed();
}

// The loader keeps its data and redraws its text; afterwards an ImageStack jumps to its position
// again and a TextStack tells of an update.
void Stack::applyTheme()
{
    if (!_loader)
        return;
    _loader->look = look;
    _loader->reDrawText();
    themeApplied();
}

void Stack::removeMoods()
{
    _moodsData = nullptr;
    clearSelection();
    rebuild();
}

// --- The two of them

ImageStack::ImageStack() : Stack(ImageStackModel::instance(), PointerEvent::Down) {}

StackSelector& ImageStack::selector() const
{
    return ImageStackSelector::instance();
}

Ref<StackLoader> ImageStack::createLoader() const
{
    return make<ImageStackLoader>();
}

// The last picture may come in the middle of the fill.
void ImageStack::reportReady()
{
    callLater(20, { this, [this] { dispatch(Event::Complete); } });
}

void ImageStack::jumps()
{
    static_cast<ImageStackLoader*>(loader())->hideOverlay();
}

TextStack::TextStack() : Stack(TextStackModel::instance(), PointerEvent::Click) {}

StackSelector& TextStack::selector() const
{
    return TextStackSelector::instance();
}

Ref<StackLoader> TextStack::createLoader() const
{
    return make<TextStackLoader>();
}

} // namespace rillex::stacks
