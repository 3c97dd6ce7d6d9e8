/*
 * Shows a slide's annotations as magnifiers and keeps them in step with its XML, its size and its
 * content. The items are held in a list, whose first entry is the one that plays, and in a map by
 * id; both must change together. Owner and source are remembered here, so that magnifiers made
 * later get them too. A run of the animation ends with one event, sent when the first magnifier is
 * done or when it is gone.
 */
#include "presentation/elements/annotations/slide_annotations.h"

#include "custom/events/editor_event.h"
#include "presentation/elements/annotations/vx_magnifier.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/i_slide.h"
#include "presentation/slide/slide_element_event_constants.h"
#include "runtime/xml/author_log.h"

namespace rillex::presentation {

using namespace Constants;

SlideAnnotations::SlideAnnotations() : CustomSprite(custom::Input::Off, custom::Input::On)
{
    addEventListener(VXMagnifier::ANIIMATION_COMPLETE, { this, &SlideAnnotations::entranceEnded });
}

SlideAnnotations::~SlideAnnotations() = default;

void SlideAnnotations::removeAllItems()
{
    _items.clear();
    _itemsById.clear();
    _data = {};
    CustomSprite::removeAllItems();
}

void SlideAnnotations::setOwner(ISlide* slide)
{
    _owner = slide;
    for (const auto& magnifier : std::as_const(_items))
        magnifier->setOwner(slide);
}

void SlideAnnotations::setMagnifySource(DisplayObject* content)
{
    _source = content;
    for (const auto& magnifier : std::as_const(_items))
        magnifier->setSource(content);
}

void SlideAnnotations::setVisible(bool visible)
{
    // Asked before the base class changes the state. Only the step from hidden to shown hands the
    // source to the magnifiers again.
    const bool appears = visible && !isVisible();
    CustomSprite::setVisible(visible);
    if (appears)
        setMagnifySource(_source.get());
}

void SlideAnnotations::resize()
{
    for (const auto& magnifier : std::as_const(_items))
        magnifier->setSize(unscaledWidth, unscaledHeight, custom::Force::Yes);
}

// --- Items

void SlideAnnotations::setDataProvider(const Xml& annotations)
{
    _data = annotations;
    releaseChildren(this);
    _items.clear();
    _itemsById.clear();
    constexpr qsizetype most = 500; // each follows every change of the slide
    const XmlList nodes = _data.elements();
    if (nodes.size() > most)
        logFault(_data, u"there are more than %1 annotations; the others aren't shown"_s.arg(most));
    // Of 620 annotations the first 500 are shown, in the order of the XML.
    for (const Xml& node : nodes.first(std::min(most, nodes.size())))
        showItem(node);
    // The magnifier that was to report its end no longer exists, so without this the listener
    // would wait for good.
    if (_isAwaited)
        complete(); // what was playing is gone
}

void SlideAnnotations::addSlideAnnotation(const QString& id)
{
    // The node must already be in the data. For an unknown id nothing happens; for one that is
    // shown, its magnifier is refreshed.
    showItem(_data.childWith(STR_ATTRIBUTE_ID, id));
}

void SlideAnnotations::showItem(const Xml& node)
{
    const QString id = node.attribute(STR_ATTRIBUTE_ID);
    // An id that is already shown reuses its magnifier, so of two nodes with the same id the later
    // one supplies the data.
    Ref<VXMagnifier> magnifier = item(id);
    if (id.isEmpty() || (!magnifier && node.localName() != STR_NODE_MAGNIFIER))
        return;
    if (!magnifier) {
        magnifier = addChild(make<VXMagnifier>());
        // The name carries the id, and deleteAllSlideAnnotations relies on it.
        magnifier->setName(id);
        _items.append(magnifier);
        _itemsById.insert(id, magnifier);
    }
    magnifier->setSize(unscaledWidth, unscaledHeight);
    magnifier->setOwner(_owner.get());
    magnifier->setSource(_source.get());
    // The data comes last, when size, owner and source are in place.
    magnifier->setDataProvider(node);
}

VXMagnifier* SlideAnnotations::item(const QString& id) const
{
    return _itemsById.value(id);
}

void SlideAnnotations::deleteSlideAnnotation(const QString& id)
{
    // Holds the magnifier while list, map and display let go of it.
    const Ref<VXMagnifier> magnifier = item(id);
    if (!magnifier)
        return;
    // Has to be settled before the removal, since afterwards another magnifier is the first.
    const bool isAwaited = _isAwaited && magnifier == _items.first();
    _items.removeOne(magnifier);
    _itemsById.remove(id);
    magnifier->removeAllItems();
    removeChild(magnifier);
    if (isAwaited)
        complete();
}

void SlideAnnotations::deleteAllSlideAnnotations()
{
    // Runs from the end, so the first magnifier goes last. If it is still awaited, the completion
    // is reported once, with no items left.
    while (!_items.isEmpty())
        deleteSlideAnnotation(_items.last()->name());
}

QList<Ref<DisplayObject>> SlideAnnotations::annotationElements() const
{
    return { _items.begin(), _items.end() };
}

// --- The magnifier

VOMagnify SlideAnnotations::voMagnify() const
{
    // Without an owner or a magnifier the caller gets a default value, not an error.
    return _owner && hasMagnifier() ? _items.first()->voMagnify() : VOMagnify();
}

QList<ImageRecord> SlideAnnotations::getImageAssets() const
{
    QList<ImageRecord> pictures;
    for (const auto& magnifier : _items)
        pictures += magnifier->getImageAssets();
    return pictures;
}

void SlideAnnotations::applyMagnifierImage(const QString& path, const QImage& picture)
{
    HostEditor* editor = JQModel::instance().main().editorInstance();
    if (!editor || !_owner || !hasMagnifier() || path.isEmpty() || picture.isNull())
        return;
    // The change is made on a copy and passed to the editor as an operation; the node in use isn't
    // touched here.
    Xml changed = _items.first()->dataProvider().copy();
    changed.setAttribute(u"imagePath"_s, path);
    editor->updateAnnotationOperation(changed, _owner->id());
}

// --- Playing and editing

void SlideAnnotations::playAnimations(bool autoPlay)
{
    _autoPlay = autoPlay;
    // Set before anything plays, so that an entrance which ends inside the call is still noticed.
    _isPlaying = _isAwaited = true;
    _isCompleted = false;
    // With nothing to play the end is reported at once. The return also keeps first() and
    // sliced(1) from an empty list.
    if (_items.isEmpty())
        return complete();
    for (const auto& other : _items.sliced(1))
        other->stopAnimation(); // the others simply show
    _items.first()->playAnimation();
}

void SlideAnnotations::entranceEnded(Event& event)
{
    // Stopped here even when nobody waits for it. Listeners outside get the common event from
    // complete instead.
    event.stopPropagation();
    if (_isAwaited)
        complete();
}

void SlideAnnotations::complete()
{
    // The flags are settled before the event goes out, so a listener may start the next run
    // without having it undone.
    _isPlaying = _isAwaited = false;
    _isCompleted = true;
    dispatch<custom::EditorEvent>(SlideElementEventConstants::EVENT_ALL_ANIMATION_COMPLETE, record({ { u"boolAutoPlay"_s, _autoPlay } }));
}

void SlideAnnotations::stopAnimations()
{
    // Cleared first, so an end that a magnifier reports while being stopped doesn't count as a
    // completed run.
    _isAwaited = false;
    for (const auto& magnifier : std::as_const(_items))
        magnifier->stopAnimation();
}

void SlideAnnotations::activate()
{
    // Switching to editing gives up the wait, and no completion is reported for that run.
    _isAwaited = false;
    setChildrenAcceptPointer(true);
    for (const auto& magnifier : std::as_const(_items))
        magnifier->activate();
}

void SlideAnnotations::deactivate()
{
    _isAwaited = false;
    setChildrenAcceptPointer(false);
    for (const auto& magnifier : std::as_const(_items))
        magnifier->deactivate();
}

} // namespace rillex::presentation
