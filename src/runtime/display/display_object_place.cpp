// Where a display object is: its matrices, its sizes, and points from one space to another.

#include "runtime/display/display_object.h"
#include "runtime/display/stage.h"

#include <QtMath>

namespace rillex {

// Qt puts each further step in front of the earlier ones: a point is scaled first, then turned,
// then moved. A skew from setMatrix() lives in _matrix alone, so clearing _matrixKnown loses it.
const QTransform& DisplayObject::matrix() const
{
    if (!_matrixKnown) {
        _matrix = QTransform::fromTranslate(_x, _y);
        if (_rotation != 0)
            _matrix.rotate(_rotation);
        _matrix.scale(_scaleX, _scaleY);
        _matrixKnown = true;
    }
    return _matrix;
}

void DisplayObject::setX(double x)
{
    move(x, _y);
}

void DisplayObject::setY(double y)
{
    move(_x, y);
}

void DisplayObject::move(double x, double y)
{
    if ((x == _x && y == _y) || !std::isfinite(x) || !std::isfinite(y))
        return;
    // Before the new place is stored, since the old one is worked out from the matrices as they
    // stand. The setters below keep the same order.
    looksWillChange();
    _x = x;
    _y = y;
    if (_matrixKnown) // a skew stays
        _matrix = QTransform(_matrix.m11(), _matrix.m12(), _matrix.m21(), _matrix.m22(), x, y);
    matrixChanged();
}

void DisplayObject::setScaleX(double scale)
{
    if (scale == _scaleX || !std::isfinite(scale))
        return;
    looksWillChange();
    _scaleX = scale;
    _matrixKnown = false;
    matrixChanged();
}

void DisplayObject::setScaleY(double scale)
{
    if (scale == _scaleY || !std::isfinite(scale))
        return;
    looksWillChange();
    _scaleY = scale;
    _matrixKnown = false;
    matrixChanged();
}

void DisplayObject::setScale(double scale)
{
    setScaleX(scale);
    setScaleY(scale);
}

void DisplayObject::setRotation(double degrees)
{
    if (degrees == _rotation || !std::isfinite(degrees))
        return;
    looksWillChange();
    _rotation = degrees;
    _matrixKnown = false;
    matrixChanged();
}

void DisplayObject::setMatrix(const QTransform& given)
{
    if (matrix() == given)
        return;
    looksWillChange();
    _x = given.dx();
    _y = given.dy();
    // Scale and rotation are read off the images of the two axes. The x axis gives the angle and a
    // scaleX that is never negative, so a mirroring always lands in scaleY. A matrix that only
    // flips x (m11 -1, m22 1) reads as 180 degrees, scaleX 1 and scaleY -1, which builds the same
    // matrix again.
    _rotation = qRadiansToDegrees(std::atan2(given.m12(), given.m11()));
    _scaleX = std::hypot(given.m11(), given.m12());
    _scaleY = std::copysign(std::hypot(given.m21(), given.m22()), given.determinant());
    _matrix = given;
    _matrixKnown = true;
    matrixChanged();
}

// The object's own bounds stay valid, as they are in own coordinates; the parent's contain its box
// and do not.
void DisplayObject::matrixChanged()
{
    forgetWorld(this);
    if (_parent)
        _parent->forgetBounds();
}

// --- Sizes

QRectF DisplayObject::bounds() const
{
    if (!_boundsKnown)
        measure();
    return _bounds;
}

QRectF DisplayObject::paintedArea() const
{
    if (!_boundsKnown)
        measure();
    return _paintedArea;
}

void DisplayObject::measure() const
{
    _bounds = ownBounds();
    _paintedArea = ownPaintedArea();
    _filterReach = 0;
    if (const Sprite* parent = container()) {
        for (const Ref<DisplayObject>& child : parent->children()) {
            const QRectF box = child->matrix().mapRect(child->bounds()); // measured in any case, see _boundsKnown
            if (child->_visible || child->_measuredWhileHidden) {
                _bounds |= box;
                // The child's _paintedArea can be read directly, because bounds() has just
                // measured it. Where it equals the bounds, the mapped box serves for both.
                _paintedArea |= child->_paintedArea == child->_bounds ? box : child->matrix().mapRect(child->_paintedArea);
            }
            _filterReach = std::max(_filterReach, child->_filterReach);
        }
    }
    // The clip replaces the extent rather than cutting it: an object with a clip measures as large
    // as the clip, even when its content is smaller or empty.
    if (_clipRect)
        _bounds = _paintedArea = *_clipRect;
    constexpr int farthest = 500; // what nested filters spread beyond is cut, before it takes pictures of any size
    // Nested filters add up, siblings do not: children reaching 20 and 12 under own filters of 30
    // give 50. A sum of 520 is cut to 500.
    _filterReach = std::min(farthest, _filterReach + filterReach(_filters));
    _boundsKnown = true;
}

// Stops at the first object whose bounds are unknown already, since those of its ancestors must be
// unknown too. That holds only because measure() measures hidden children as well; a skipped child
// would stay unknown under a known parent, and its later changes would never get past it.
void DisplayObject::forgetBounds() const
{
    for (const DisplayObject* object = this; object && object->_boundsKnown; object = object->_parent)
        object->_boundsKnown = false;
}

QRectF DisplayObject::boundsIn(const DisplayObject* space) const
{
    const QRectF own = bounds();
    // Corners are mapped one by one, as the way down to the other space follows the rule for scale
    // 0 and is no single matrix. A 100x50 box turned by 90 degrees about its origin has corners at
    // x 0 and -50, y 0 and 100, and gives a box 50 wide and 100 high.
    const QPointF corners[]
        = { mapTo(space, own.topLeft()), mapTo(space, own.topRight()), mapTo(space, own.bottomRight()), mapTo(space, own.bottomLeft()) };
    const auto [left, right] = std::minmax({ corners[0].x(), corners[1].x(), corners[2].x(), corners[3].x() });
    const auto [top, bottom] = std::minmax({ corners[0].y(), corners[1].y(), corners[2].y(), corners[3].y() });
    return { left, top, right - left, bottom - top };
}

double DisplayObject::measuredWidth() const
{
    return matrix().mapRect(bounds()).width();
}

double DisplayObject::measuredHeight() const
{
    return matrix().mapRect(bounds()).height();
}

// A turned object grows by the same factor as its box; an upright one takes the size exactly, also from scale 0.
void DisplayObject::setMeasuredWidth(double width)
{
    // An upright object with bounds 50 wide that is to measure 200 gets scaleX 4, whatever it had
    // before. A turned one at scaleX 0 divides by 0; the check below drops the result and leaves
    // the scale alone.
    const double unscaled = _rotation == 0 ? bounds().width() : measuredWidth() / std::abs(_scaleX);
    if (unscaled > 0 && std::isfinite(unscaled))
        setScaleX(width / unscaled);
}

void DisplayObject::setMeasuredHeight(double height)
{
    const double unscaled = _rotation == 0 ? bounds().height() : measuredHeight() / std::abs(_scaleY);
    if (unscaled > 0 && std::isfinite(unscaled))
        setScaleY(height / unscaled);
}

// --- Points

const QTransform& DisplayObject::worldMatrix() const
{
    if (!_worldKnown) {
        // Own matrix first, then the parent's. The call also works out the matrices of all
        // ancestors, which keeps the rule that a known world matrix has only known ones above it.
        _world = _parent ? matrix() * _parent->worldMatrix() : matrix();
        _worldKnown = true;
    }
    return _world;
}

void DisplayObject::forgetWorld(const DisplayObject* moved)
{
    // If it was unknown, so are those of all descendants, and the walk can end here. Several moves
    // in a row thus cost one walk through the subtree until someone asks for a matrix again.
    if (!std::exchange(_worldKnown, false))
        return;
    // A mask and what it masks look different when only one of them moves.
    if (_mask && !_mask->isWithin(moved))
        looksWillChange();
    if (_maskedObject && !_maskedObject->isWithin(moved))
        _maskedObject->looksWillChange();
    if (const Sprite* parent = container()) {
        for (const Ref<DisplayObject>& child : parent->children())
            child->forgetWorld(moved);
    }
}

// The same product as worldMatrix(), but uncached and ended below the given ancestor. With null it
// runs to the top of the tree.
QTransform DisplayObject::matrixTo(const DisplayObject* ancestor) const
{
    QTransform result;
    for (const DisplayObject* object = this; object && object != ancestor; object = object->_parent)
        result *= object->matrix();
    return result;
}

// A scale of 0 can't be undone: such an axis counts as unscaled, so that views can lay out what grows from nothing.
QTransform DisplayObject::inverseMatrix() const
{
    if (matrix().isInvertible())
        return matrix().inverted();
    // With x 10, y 0, no rotation, scaleX 0 and scaleY 2, the parent's point (15, 8) becomes (5,
    // 4): x is only moved, y is halved.
    return QTransform::fromTranslate(_x, _y).rotate(_rotation).scale(_scaleX == 0 ? 1 : _scaleX, _scaleY == 0 ? 1 : _scaleY).inverted();
}

// Goes up first and undoes the matrices on the way back, the outermost one first. Each is inverted
// by itself, because a single scale of 0 would make their product impossible to invert.
QPointF DisplayObject::fromAncestor(const DisplayObject* ancestor, QPointF point) const
{
    if (this == ancestor)
        return point;
    if (_parent)
        point = _parent->fromAncestor(ancestor, point);
    return inverseMatrix().map(point);
}

// Either object may itself be the answer. Objects in separate trees have none, and null then lets
// both ways of mapTo() run by the tops of their trees.
static const DisplayObject* commonAncestor(const DisplayObject* one, const DisplayObject* other)
{
    while (one && !other->isWithin(one))
        one = one->parent();
    return one;
}

QPointF DisplayObject::toStage(QPointF point) const
{
    return worldMatrix().map(point);
}

// A place that has been to the stage and back is often cut to whole pixels next, and must not lose one by the window's scale.
static double snapped(double value)
{
    // Rounding errors from the matrices are far smaller than this. 99.999999999 would be cut to 99
    // and becomes 100; 12.3 is too far from a half and stays as it is.
    constexpr double noise = 1e-8;
    const double halves = std::round(value * 2) / 2;
    return std::abs(value - halves) < noise ? halves : value;
}

QPointF DisplayObject::fromStage(QPointF point) const
{
    const QPointF own = fromAncestor(nullptr, point);
    return { snapped(own.x()), snapped(own.y()) };
}

QPointF DisplayObject::mapTo(const DisplayObject* space, QPointF point) const
{
    if (!space)
        return toStage(point);
    const DisplayObject* common = commonAncestor(this, space);
    return space->fromAncestor(common, matrixTo(common).map(point));
}

} // namespace rillex
