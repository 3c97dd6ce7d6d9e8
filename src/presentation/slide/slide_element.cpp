/*
 * Hosts one element of a slide and passes on to it what the slide and the editor ask for. The work
 * goes to the controller, if there is one, or to the view, which is asked through elementAs() for
 * the role that a call needs; where neither can serve, the call does nothing or gives an empty
 * answer. The host itself keeps the element's node, its place, its links to the slide and whether
 * a mood is active. Changes are announced by events, and update() brings the slide's thumbnail up
 * to date.
 */
#include "presentation/slide/slide_element.h"

#include "custom/model/vo/vo_floater_property.h"
#include "presentation/elements/pictures/slide_image.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/layout_structure.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/effect_manager.h"
#include "presentation/slide/slide_image_loader.h"
#include "presentation/slide/slide_utils.h"
#include "runtime/display/stage.h"
#include "runtime/event/property_change_event.h"
#include "runtime/time/timer.h"

namespace rillex::presentation {

using namespace Constants;

SlideElement::SlideElement() = default;
SlideElement::~SlideElement() = default;

// While a mood is active, a diagram answers with the mood's own node, if it has one. The host's
// node stays untouched, so removing the mood brings it back.
Xml SlideElement::data() const
{
    const auto* diagram = _moodActive && _type == STR_NODE_DIAGRAM ? elementAs<MoodView>() : nullptr;
    const Xml shown = diagram ? diagram->moodsData() : Xml();
    return shown ? shown : _data;
}

// --- Its slide

Slide* SlideElement::owner() const
{
    return _owner.get();
}

// Setting either owner also replaces the base slide, its id and its node, so the latest of
// setOwner() and setOwnerStack() decides them. Passing null empties all three, even if the other
// owner is still set.
void SlideElement::setOwner(Slide* slide)
{
    _owner = slide;
    adopt(slide);
}

ISlide* SlideElement::ownerStack() const
{
    return _ownerStack.get();
}

void SlideElement::setOwnerStack(ISlide* slide)
{
    _ownerStack = slide;
    adopt(slide);
}

ISlide* SlideElement::elementBase() const
{
    return _elementBase.get();
}

void SlideElement::adopt(ISlide* slide)
{
    _elementBase = slide;
    _slideId = slide ? slide->id() : QString();
    setXmlSlide(slide ? slide->data() : Xml());
}

// The host keeps the node for its own lookups, such as that of the background, and a controller
// that already exists is told at once.
void SlideElement::setXmlSlide(const Xml& slide)
{
    _xmlSlide = slide;
    if (_controller)
        _controller->setXmlSlide(slide);
}

// --- Place and size

void SlideElement::setX(double x)
{
    // The base's move() is named explicitly: this class's move() calls setX() and setY(), so an
    // unqualified call would never end. The event carries the coordinate read back after rounding
    // to an integer, not the one asked for.
    CustomSprite::move(toInteger(x), y());
    announcePlace(u"x"_s, this->x());
}

void SlideElement::setY(double y)
{
    CustomSprite::move(x(), toInteger(y));
    announcePlace(u"y"_s, this->y());
}

void SlideElement::move(double x, double y)
{
    // Listeners get two events, and during the first one y still has its former value.
    setX(x);
    setY(y);
}

void SlideElement::announcePlace(const QString& property, double value)
{
    // Both values in the event are the new one, so a listener can't learn the former place from
    // it.
    dispatch<PropertyChangeEvent>(property, value, value, Bubbles::Yes, Cancelable::Yes);
}

void SlideElement::setWidth(double width)
{
    CustomSprite::setWidth(width);
    // The view gets the width that the base settled on, which need not be the argument.
    if (_element)
        _element->setWidth(this->width());
}

void SlideElement::setHeight(double height)
{
    CustomSprite::setHeight(height);
    if (_element)
        _element->setHeight(this->height());
}

double SlideElement::elementWidth() const
{
    return _element ? _element->width() : 0;
}

// A hidden element counts as having no height, while elementWidth() still reports its width.
double SlideElement::elementHeight() const
{
    return _element && _element->isVisible() ? _element->height() : 0;
}

void SlideElement::updateElementDimensions()
{
    drawSheet();
    if (auto* view = elementAs<ElementView>())
        view->updateElementDimensions();
}

// --- Once it has been drawn

void SlideElement::update()
{
    // Only a text box is given its node again. The prompts are hidden before the thumbnail is
    // asked for, so that they don't show in it.
    if (auto* box = elementAs<SpriteTextField>())
        box->setData(_data);
    if (!_owner)
        return;
    _owner->hidePrompts();
    _owner->updateSlideThumbnail();
}

void SlideElement::show()
{
    if (_type == STR_NODE_DIAGRAM)
        EffectManager::instance().fade(this, 0, 1, { .milliseconds = 200 });
}

void SlideElement::setFocus()
{
    if (auto* box = elementAs<SpriteTextField>())
        box->setFocus();
    else if (_element && stage())
        stage()->setFocus(this);
    // This is sent even if nothing could take the focus, for instance when the host is on no
    // stage.
    dispatch(JQEventsConstants::EVENT_SLIDEELEMENT_FOCUS_CHANGED, Bubbles::Yes);
}

void SlideElement::removeImageElement()
{
    // The exchange empties _element first, so whatever reacts to the removal finds no element
    // here, while the returned reference keeps the picture alive until it is off its parent.
    if (elementAs<SlideImage>())
        std::exchange(_element, nullptr)->removeFromParent();
    if (_owner)
        _owner->updateAnimationOrder();
}

// Ends loading before it takes anything apart, so that a late completion can't reach a host that
// is being emptied. The controller goes next and the view last.
void SlideElement::clear()
{
    _loader = nullptr;
    removeEventListener(Event::Complete, { this, &SlideElement::completed });
    removeProgressBar();
    // The local reference keeps the controller alive until removeAllItems() has returned, even if
    // that call leads back here.
    if (const Ref<ISlideElementController> controller = _controller) {
        controller->removeAllItems();
        _controller = nullptr;
    }
    // _element stays set until the end because elementAs() still has to find the view; the local
    // reference holds it meanwhile.
    const Ref<DisplayObject> view = _element;
    if (!view)
        return;
    if (auto* clearable = elementAs<ElementView>())
        clearable->clear();
    rillex::release(view);
    view->removeFromParent();
    _element = nullptr;
}

void SlideElement::removeAllItems()
{
    clear();
    CustomSprite::removeAllItems();
}

// --- Questions

QString SlideElement::elementOriginalName() const
{
    const auto* view = elementAs<ElementView>();
    return view ? view->originalName() : QString();
}

// The node of a background is looked up in the slide's node; that of any other element is data(),
// so a diagram's mood counts here too.
static Xml nodeOf(const SlideElement& host)
{
    return host.background() ? host.xmlSlide().child(STR_NODE_BACKGROUND) : host.data();
}

QList<Ref<LayoutStructure>> SlideElement::supportedLayouts() const
{
    return SlideUtils::getSupportedLayouts(nodeOf(*this));
}

QString SlideElement::defaultLayout() const
{
    return SlideUtils::getDefaultLayout(elementOriginalName(), nodeOf(*this), _owner && _owner->layout() ? _owner->layout()->name() : QString());
}

bool SlideElement::isImageSupportingGraphic() const
{
    static const QSet<QString> kinds { STR_NODE_IMAGE, STR_NODE_IMAGESTACK, u"Hero Images"_s, u"Cover Pages"_s, STR_NODE_TABLE };
    // A background counts only while its view is a picture; the other kinds count as soon as they
    // have any view.
    return (_element && kinds.contains(_type)) || (_type == STR_NODE_BACKGROUND && elementAs<SlideImage>());
}

bool SlideElement::isGraphicEditing() const
{
    const auto* view = elementAs<ElementView>();
    return view && view->isEditing();
}

// --- Playing

void SlideElement::writeAnimationOrder(int order)
{
    // The order is kept in step in three places: this field, the background's record and the
    // aOrder attribute, from which SlideBackground reads it again. It goes to _data and not
    // data(), so a diagram's order isn't written to the node of a passing mood.
    _animationOrder = order;
    if (_background)
        _background->animationOrder = order;
    (_background ? nodeOf(*this) : _data).setAttribute(u"aOrder"_s, order);
}

bool SlideElement::isFirstElementToAnimate() const
{
    // Only charts and diagrams can answer yes, and then only if their style is a unique one and
    // the view agrees.
    const auto* view = _type == STR_NODE_CHART || _type == STR_NODE_DIAGRAM ? elementAs<AnimatedView>() : nullptr;
    return view && ElementEngine::of(_type).isUniqueStyle(data()) && view->isFirstElementToAnimate();
}

double SlideElement::nextSlideElementAnimationStartTime() const
{
    const auto* view = elementAs<AnimatedView>();
    // A view that can't animate leaves the default of 0.5 before the next element starts.
    return view ? view->nextSlideElementAnimationStartTime() : 0.5;
}

void SlideElement::setAnimationSpeed(double factor)
{
    if (auto* view = elementAs<AnimatedView>())
        view->setAnimationSpeed(factor == 8 ? 4 : factor);
}

void SlideElement::startAnimation(bool autoPlay, bool animated, bool fromLast)
{
    // Playing can run code that clears this host, so the reference keeps the view alive until
    // playAnimation() returns. Both settings must precede that call, which starts the run.
    const Ref<DisplayObject> alive = _element;
    auto* view = elementAs<AnimatedView>();
    if (!view)
        return;
    view->setBoolAnimation(animated);
    view->setAnimateFromLast(fromLast);
    view->playAnimation(autoPlay);
}

void SlideElement::stopAnimation()
{
    if (auto* view = elementAs<AnimatedView>())
        view->stopAnimation();
}

void SlideElement::playNextSlideElementAnimation()
{
    dispatch(SlideElementEventConstants::EVENT_NEXT_ELEMENT_ANIMATION_TRIGGERED);
}

void SlideElement::startSlideShow()
{
    if (_controller)
        _controller->startSlideShow();
}

void SlideElement::endSlideShow()
{
    if (_controller)
        _controller->endSlideShow();
}

void SlideElement::activateSlide()
{
    if (_controller)
        _controller->activateSlide();
}

void SlideElement::deactivateSlide()
{
    if (_controller)
        _controller->deactivateSlide();
}

// --- Themes and moods

void SlideElement::applyTheme(const QString& themeName, const QString& path)
{
    // These three are themed by their controller alone, which isn't given the name or path;
    // without a controller nothing happens.
    if (_type == STR_NODE_MAP || _type == STR_NODE_TABLE || _type == STR_NODE_GANTT) {
        if (_controller)
            _controller->applyTheme();
    } else if (auto* view = elementAs<ThemedView>()) {
        view->applyTheme(themeName, path);
    }
    if (_type == STR_NODE_CHART)
        dispatchChartUpdateEvent();
}

void SlideElement::applyDocTheme()
{
    if (auto* page = _type == STR_NODE_ZAVADOV ? elementAs<ThemedView>() : nullptr)
        page->applyDocTheme();
}

void SlideElement::applyMood(DocMoods& mood)
{
    // The flag is set first, so that data() already gives the mood's node to whoever asks while
    // the mood is being applied. The slide's index must also be in the mood before anyone reads
    // from it.
    _moodActive = true;
    if (_owner)
        mood.currentSlideIndex = _owner->index();
    if (_controller)
        _controller->applyMoods(mood.getMoodsAssetProperty(u"table"_s));
    else if (auto* view = elementAs<MoodView>())
        return view->applyMood(mood);
    tellMoodsChanged();
}

void SlideElement::removeMoods()
{
    // Cleared first, so that data() gives the element's own node again while the view restores
    // itself.
    _moodActive = false;
    if (_controller)
        _controller->removeMoods();
    else if (auto* view = elementAs<MoodView>())
        view->removeMoods();
    tellMoodsChanged();
}

void SlideElement::tellMoodsChanged()
{
    dispatch(DocMoods::MoodsChanged, Bubbles::Yes, Cancelable::Yes);
}

// --- What an editor does

// A chart takes a while to settle before its thumbnail is worth making.
void SlideElement::dispatchChartUpdateEvent()
{
    callLater(500, { this, &SlideElement::update });
}

void SlideElement::applyStyleTheme(const QString& themeName, const QString& style)
{
    if (auto* chart = _type == STR_NODE_CHART ? elementAs<ChartStyleView>() : nullptr)
        chart->applyStyleTheme(themeName, style);
    dispatchChartUpdateEvent();
}

// Calls one method of the chart's view and tells whether there was such a view, so that callers
// schedule an update only for a real change. Argument is deduced from both parameters, so the
// method must take exactly the type that is passed.
template <typename Argument>
static bool changeChartBy(SlideElement& host, void (ChartStyleView::*change)(const Argument&), const Argument& argument)
{
    auto* chart = host.elementAs<ChartStyleView>();
    if (chart)
        (chart->*change)(argument);
    return chart != nullptr;
}

void SlideElement::applyChartStyle(const QString& style)
{
    if (changeChartBy(*this, &ChartStyleView::applyStyle, style))
        dispatchChartUpdateEvent();
}

void SlideElement::applyChartAppearance(const QString& appearance)
{
    if (changeChartBy(*this, &ChartStyleView::applyAppearance, appearance))
        dispatchChartUpdateEvent();
}

void SlideElement::applyChartLayoutMap(const QString& layoutMap)
{
    if (changeChartBy(*this, &ChartStyleView::applyLayoutMap, layoutMap))
        dispatchChartUpdateEvent();
}

void SlideElement::changeChart(const Value& settings)
{
    if (changeChartBy(*this, &ChartStyleView::changeChart, settings))
        dispatchChartUpdateEvent();
}

void SlideElement::changeChartFontSize(const Value& settings)
{
    // The result is dropped: unlike the changes above, this one schedules no update.
    changeChartBy(*this, &ChartStyleView::changeChartFontSize, settings);
}

void SlideElement::doPropertyChangeOperation(const custom::VOFloaterProperty& change)
{
    if (_controller)
        _controller->doPropertyChangeOperation(change);
}

void SlideElement::applyImage(const QString& path, const QImage& picture)
{
    if (_controller)
        _controller->applyImage(path, picture);
}

void SlideElement::applyIcon(const QString& name)
{
    if (_controller)
        _controller->applyIcon(name);
}

QList<ImageRecord> SlideElement::getImageAssets()
{
    return _controller ? _controller->getImageAssets() : QList<ImageRecord>();
}

void SlideElement::pasteClipboardData(const custom::VOPasteClipboard& data)
{
    // The controller takes precedence, and the view is asked only when there is none. The other
    // clipboard calls below choose in the same way, and copying gives null if neither can do it.
    if (_controller)
        _controller->pasteClipboardData(data);
    else if (auto* view = elementAs<ClipboardView>())
        view->pasteClipboardData(data);
}

void SlideElement::pasteLocalClipboardGraphicElementInternalData(const custom::VOCopyClipboard& data)
{
    if (_controller)
        _controller->pasteLocalClipboardData(data);
    else if (auto* view = elementAs<ClipboardView>())
        view->pasteLocalClipboardData(data);
}

std::shared_ptr<custom::VOCopyClipboard> SlideElement::copyToClipboard()
{
    if (_controller)
        return _controller->copyToClipboard();
    auto* view = elementAs<ClipboardView>();
    return view ? view->copyToClipboard() : nullptr;
}

void SlideElement::undoRedoTableData(const QString& xml)
{
    // UndoRedoTarget has methods for tables and for Gantt charts alike, so the cast alone can't
    // tell them apart; the type check keeps a table's XML from reaching another kind of element.
    if (auto* table = _type == STR_NODE_TABLE ? as<UndoRedoTarget>(_controller) : nullptr)
        table->updateUndoRedoTableData(xml);
}

void SlideElement::undoRedoGanttData(const QString& xml)
{
    if (auto* gantt = _type == STR_NODE_GANTT ? as<UndoRedoTarget>(_controller) : nullptr)
        gantt->updateUndoRedoGanttData(xml);
}

} // namespace rillex::presentation
