/*
 * Keeps the child list of a container in step with the children's _parent and _stage, and finds
 * what the pointer reaches. Adding links the child first and tells the events afterwards; removing
 * tells them first, while the child is still in place, and unlinks it then. Listeners may change
 * the tree during these events, so the code looks again at where a child stands after telling
 * them. The list runs from back to front, and objectAt() searches it from its end.
 */
#include "runtime/display/sprite.h"

#include "runtime/display/layer.h"
#include "runtime/display/stage.h"
#include "runtime/object/error.h"
#include "runtime/paint/paint_list.h"
#include "runtime/time/tween.h"

namespace rillex {

Sprite::~Sprite()
{
    // Children that others still hold outlive this sprite, so their way back to it is cut. No
    // event is told here.
    for (const Ref<DisplayObject>& child : std::as_const(_children)) {
        child->_parent = nullptr;
        child->forgetWorld(child);
    }
}

// --- Children

DisplayObject* Sprite::childAt(int index) const
{
    return index >= 0 && index < _children.size() ? _children.at(index).get() : nullptr;
}

int Sprite::childIndex(const DisplayObject* child) const
{
    // A child's _parent is this sprite just when the list holds it, so the search below finds it.
    if (!child || child->_parent != this)
        return -1;
    const auto found = std::find_if(_children.cbegin(), _children.cend(), [child](const auto& other) { return other.get() == child; });
    return int(found - _children.cbegin());
}

DisplayObject* Sprite::childNamed(const QString& name) const
{
    // Among children of the same name the backmost wins; null when there is none.
    const auto found = std::find_if(_children.cbegin(), _children.cend(), [&name](const auto& child) { return child->name() == name; });
    return found == _children.cend() ? nullptr : found->get();
}

// Lists an object before its descendants. The references keep them alive while listeners take the
// tree apart, and the list stays as it is meanwhile.
static void collectTree(DisplayObject* object, std::vector<Ref<DisplayObject>>& all)
{
    all.emplace_back(object);
    if (const Sprite* container = as<Sprite>(object)) {
        for (const Ref<DisplayObject>& child : container->children())
            collectTree(child, all);
    }
}

void Sprite::insertChild(const Ref<DisplayObject>& child, int index)
{
    if (!child)
        return;
    // Checked before anything changes, so that the tree is as it was when this throws.
    if (shapes(child))
        throw Error(u"%1 can't hold itself, what it lies in or what it masks"_s.arg(className()));
    if (child->_parent == this) {
        // A child that is here already only changes its place, without events. In a list of three,
        // addChild() passes 3, which is clamped to 2: the child comes to the front.
        setChildIndex(child, index);
        return;
    }
    child->removeFromParent();

    // Clamped only now, because leaving the former parent tells events whose listeners may have
    // changed this list.
    _children.insert(std::clamp<qsizetype>(index, 0, _children.size()), child);
    child->_parent = this;
    child->forgetWorld(child);
    forgetBounds();
    child->dispatch(Event::Added, Bubbles::Yes);
    // A listener of Added may have taken the child away, or brought it onto a stage by a call of
    // its own that has told the rest.
    if (!_stage || child->_parent != this || child->_stage)
        return;

    std::vector<Ref<DisplayObject>> arriving;
    collectTree(child, arriving);
    // The whole subtree gets its stage before the first AddedToStage, so a listener finds the
    // child's descendants on the stage too.
    for (const Ref<DisplayObject>& object : arriving)
        object->_stage = _stage;
    child->looksWillChange();
    for (const Ref<DisplayObject>& object : arriving) {
        if (object->_stage) // unless a listener took it away again
            object->dispatch(Event::AddedToStage);
    }
}

void Sprite::detach(const Ref<DisplayObject>& child)
{
    child->dispatch(Event::Removed, Bubbles::Yes);
    std::vector<Ref<DisplayObject>> leaving;
    if (child->_stage)
        collectTree(child, leaving);
    for (const Ref<DisplayObject>& object : leaving) {
        if (object->_stage)
            object->dispatch(Event::RemovedFromStage);
    }
    const int index = childIndex(child); // listeners may have moved it
    if (index < 0)
        return;

    child->looksWillChange();
    _children.removeAt(index);
    child->_parent = nullptr;
    child->forgetWorld(child);
    forgetBounds();
    if (!child->_stage)
        return;
    // Collected anew, since listeners may have added to the subtree or taken from it.
    leaving.clear();
    collectTree(child, leaving);
    for (const Ref<DisplayObject>& object : leaving) {
        object->_stage = nullptr;
        // The renderer clears these marks on its way through the displayed tree, which no longer
        // leads here.
        object->_touched = object->_touchedBelow = false;
        object->_layer.reset(); // its room serves what is in sight
    }
}

void Sprite::removeChild(DisplayObject* child)
{
    if (child && child->_parent == this)
        detach(child);
}

void Sprite::removeChildren()
{
    // A copy, because each removal changes the list. Children that listeners add meanwhile stay.
    const QList<Ref<DisplayObject>> leaving = _children;
    for (const Ref<DisplayObject>& child : leaving)
        removeChild(child);
}

void Sprite::setChildIndex(DisplayObject* child, int index)
{
    const int current = childIndex(child);
    if (current < 0)
        return;
    const int wanted = std::clamp(index, 0, int(_children.size()) - 1);
    if (current == wanted)
        return;
    child->looksWillChange();
    // The index is the place after the move: A in [A, B, C] moved to 2 gives [B, C, A].
    _children.move(current, wanted);
}

void Sprite::swapChildren(DisplayObject* one, DisplayObject* other)
{
    const int first = childIndex(one);
    const int second = childIndex(other);
    if (first < 0 || second < 0 || first == second)
        return;
    one->looksWillChange();
    other->looksWillChange();
    _children.swapItemsAt(first, second);
}

// --- The pointer

InteractiveObject* Sprite::objectAt(QPointF point) const
{
    auto* self = const_cast<Sprite*>(this);
    // Null when this sprite takes no pointer itself. Its children are searched all the same, but
    // its drawing and its plain children then count for nobody, and the search goes on behind it.
    InteractiveObject* const taker = acceptsPointer() ? self : nullptr;
    if (!isReachable() || !letsThrough(point))
        return nullptr;
    // The hit area comes before the children, so inside it this sprite takes the pointer even over
    // a button of its own. Outside it interactive children can still be reached, but plain ones no
    // longer count.
    if (const Sprite* area = _hitArea.get(); taker && area && area->covers(mapTo(area, point)))
        return taker;
    if (!_childrenAcceptPointer)
        return !_hitArea && covers(point) ? taker : nullptr;

    // From front to back: the first that takes the point hides what lies behind.
    for (auto next = _children.crbegin(); next != _children.crend(); ++next) {
        DisplayObject* child = next->get();
        if (!child->isReachable())
            continue;
        const QPointF inside = child->fromAncestor(this, point);
        if (const Sprite* container = as<Sprite>(child)) {
            // A container that answers null is passed by, even where it has drawn something, and
            // the next child behind it is asked.
            if (InteractiveObject* found = container->objectAt(inside))
                return found;
        } else if (auto* interactive = as<InteractiveObject>(child)) {
            if (interactive->acceptsPointer() && child->covers(inside))
                return interactive;
        } else if (taker && !_hitArea && child->covers(inside)) {
            return taker; // shapes and bitmaps count for their container
        }
    }
    return !_hitArea && coversItself(point) ? taker : nullptr;
}

// --- The own drawing

bool Sprite::coversItself(QPointF point) const
{
    return _graphics.drawing()->contains(point);
}

QRectF Sprite::ownBounds() const
{
    return _graphics.drawing()->bounds;
}

void Sprite::paintItself(PaintList& list, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip) const
{
    list.add(*_graphics.drawing(), toDevice, colors, clip);
}

QPainterPath Sprite::ownOutline() const
{
    return _graphics.drawing()->outline();
}

void stopTweensOfChildren(const Sprite* container)
{
    if (!container)
        return;
    for (const Ref<DisplayObject>& child : container->children())
        stopTweens(child.get());
}

} // namespace rillex
