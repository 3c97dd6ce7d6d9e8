/*
 * Keeps the looks of an object, its mask and its link to the tree, and answers whether a point
 * hits it. A setter first drops values that change nothing, then announces the change, and only
 * then stores the new value, since the announcement damages the place where the object still
 * shows. What alters extent or layer goes through contentWillChange(), the rest through
 * looksWillChange(). Hit tests run down the tree in own coordinates, past clip and mask.
 */
#include "runtime/display/display_object.h"

#include "runtime/display/layer.h"
#include "runtime/display/renderer.h"
#include "runtime/display/stage.h"
#include "runtime/object/properties.h"
#include "runtime/time/frames.h"

namespace rillex {

DisplayObject::DisplayObject() = default;

DisplayObject::~DisplayObject()
{
    if (DisplayObject* masked = _maskedObject.get())
        masked->looksWillChange();
    if (DisplayObject* mask = _mask.get()) // shows itself again
        mask->looksWillChange();
}

// --- Looks

void DisplayObject::setAlpha(double alpha)
{
    if (alpha == _alpha || std::isnan(alpha))
        return;
    looksWillChange();
    _alpha = alpha;
}

void DisplayObject::setVisible(bool visible)
{
    if (visible == _visible)
        return;
    looksWillChange();
    _visible = visible;
    // An object that is not counted while hidden changes its parent's bounds by showing or hiding.
    // This has to follow the new _visible, as the announcement above may have measured with the
    // old one.
    if (!_measuredWhileHidden)
        forgetBounds();
}

void DisplayObject::setMeasuredWhileHidden(bool measured)
{
    _measuredWhileHidden = measured;
    forgetBounds();
}

void DisplayObject::setColorTransform(const ColorTransform& transform)
{
    if (transform == _colorTransform)
        return;
    looksWillChange();
    _colorTransform = transform;
}

void DisplayObject::setFilters(const QList<Filter>& filters)
{
    if (filters == _filters)
        return;
    contentWillChange();
    _filters = filters;
}

void DisplayObject::setClipRect(const std::optional<QRectF>& rect)
{
    if (rect == _clipRect)
        return;
    contentWillChange();
    _clipRect = rect;
}

// Whether this object lies in the other one, or in the mask of something that does, and so on: then the other one can neither mask it
// nor lie in it.
bool DisplayObject::shapes(const DisplayObject* other) const
{
    for (const DisplayObject* object = this; object; object = object->_parent) {
        if (object == other || (object->_maskedObject && object->_maskedObject->shapes(other)))
            return true;
    }
    return false;
}

void DisplayObject::setMask(DisplayObject* mask)
{
    if (_mask == mask || (mask && shapes(mask)))
        return;
    looksWillChange();
    if (DisplayObject* former = _mask.get()) {
        former->looksWillChange();
        former->_maskedObject = nullptr;
    }
    if (mask) {
        mask->looksWillChange();
        // A mask serves one object at a time. The other one gives it up before the new link is
        // set, because its setMask(nullptr) clears _maskedObject and would wipe out the link to
        // this object.
        if (DisplayObject* other = mask->maskedObject())
            other->setMask(nullptr);
        mask->_maskedObject = this;
    }
    _mask = mask;
}

// --- Changes

void DisplayObject::contentWillChange()
{
    if (_layer)
        _layer->isStale = true;
    looksWillChange();
    forgetBounds();
}

void DisplayObject::looksWillChange()
{
    // Only the first change since the last frame damages the old place. Where the object stood
    // between two changes was not painted, so there is nothing to clear. The walk below still runs
    // each time.
    if (_stage && !_touched) {
        _stage->renderer().damage(shownBounds());
        _touched = true;
        Frames::request();
    }
    for (DisplayObject* ancestor = _parent; ancestor; ancestor = ancestor->_parent) {
        ancestor->_touchedBelow = true;
        if (ancestor->_layer)
            ancestor->_layer->isStale = true;
        // A masked object inside this ancestor would climb back to it and call itself without end.
        if (DisplayObject* masked = ancestor->maskedObject(); masked && !masked->isWithin(ancestor))
            masked->looksWillChange();
    }
    if (DisplayObject* masked = maskedObject())
        masked->looksWillChange();
}

QRectF DisplayObject::shownBounds() const
{
    const QRectF own = paintedArea();
    // isNull() asks for both sides to be 0, so a line without width or height still counts as
    // painted.
    if (own.isNull() || !_visible || _maskedObject)
        return {};
    // All is painted in whole pixels: what is drawn may lie one beside its place, and so may the edge of a clip.
    const auto grown = [](const QRectF& area, int reach) { return area.adjusted(-reach, -reach, reach, reach); };
    // With a filter reach of 4, a box from (10, 20) to (110, 70) on the stage grows by 5 on each
    // side, to (5, 15) and (115, 75).
    QRectF shown = grown(worldMatrix().mapRect(own), _filterReach + 1);
    for (const DisplayObject* ancestor = _parent; ancestor; ancestor = ancestor->_parent) {
        if (!ancestor->_visible)
            return {};
        if (ancestor->_clipRect)
            shown &= grown(ancestor->worldMatrix().mapRect(*ancestor->_clipRect), 1);
        if (shown.isEmpty())
            return {};
        // After the clip, not before: the ancestor's filters work on the clipped picture and
        // spread beyond its edge.
        shown = grown(shown, filterReach(ancestor->_filters));
    }
    return shown;
}

// --- The tree

DisplayObject* DisplayObject::root() const
{
    if (!_stage || static_cast<const DisplayObject*>(_stage) == this)
        return nullptr;
    const DisplayObject* top = this;
    while (top->_parent != _stage)
        top = top->_parent;
    return const_cast<DisplayObject*>(top);
}

bool DisplayObject::isWithin(const DisplayObject* ancestor) const
{
    const DisplayObject* object = this;
    while (object && object != ancestor)
        object = object->_parent;
    return object != nullptr;
}

void DisplayObject::removeFromParent()
{
    if (_parent)
        _parent->removeChild(this);
}

EventDispatcher* DisplayObject::eventParent() const
{
    return _parent;
}

// --- Shape

// What is scaled to nothing has no place that could be hit.
bool DisplayObject::isReachable() const
{
    return _visible && !_maskedObject && matrix().isInvertible();
}

// A mask scaled to nothing lets nothing through. That has to be asked first, because mapTo()
// treats a lost axis as unscaled and could still report a hit.
bool DisplayObject::letsThrough(QPointF point) const
{
    if (_clipRect && !_clipRect->contains(point))
        return false;
    const DisplayObject* mask = _mask.get();
    return !mask || (mask->matrix().isInvertible() && mask->covers(mapTo(mask, point)));
}

// Whether the object itself is reachable is left to the caller: isReachable() turns masks away,
// yet letsThrough() needs their answer here. Children are asked, so hidden ones and those that
// serve as masks don't count.
bool DisplayObject::covers(QPointF point) const
{
    if (!letsThrough(point))
        return false;
    if (coversItself(point))
        return true;
    const Sprite* parent = container();
    return parent && std::any_of(parent->children().cbegin(), parent->children().cend(), [&](const auto& child) {
        return child->isReachable() && child->covers(child->fromAncestor(this, point));
    });
}

QPainterPath DisplayObject::ownOutline() const
{
    QPainterPath path;
    path.addRect(ownBounds());
    return path;
}

const PropertyTable& DisplayObject::properties() const
{
    // Built at the first call and shared by all objects. Pointers to virtual methods call the
    // overrides, so "width" reaches the logical size of a view.
    static const PropertyTable table(EventDispatcher::properties(),
        {
            accessor<&DisplayObject::name, &DisplayObject::setName>(u"name"_s),
            accessor<&DisplayObject::x, &DisplayObject::setX>(u"x"_s),
            accessor<&DisplayObject::y, &DisplayObject::setY>(u"y"_s),
            accessor<&DisplayObject::scaleX, &DisplayObject::setScaleX>(u"scaleX"_s),
            accessor<&DisplayObject::scaleY, &DisplayObject::setScaleY>(u"scaleY"_s),
            accessor<&DisplayObject::rotation, &DisplayObject::setRotation>(u"rotation"_s),
            accessor<&DisplayObject::width, &DisplayObject::setWidth>(u"width"_s),
            accessor<&DisplayObject::height, &DisplayObject::setHeight>(u"height"_s),
            accessor<&DisplayObject::alpha, &DisplayObject::setAlpha>(u"alpha"_s),
            accessor<&DisplayObject::isVisible, &DisplayObject::setVisible>(u"visible"_s),
        });
    return table;
}

} // namespace rillex
