#pragma once

#include "runtime/display/graphics.h"
#include "runtime/display/interactive_object.h"

namespace rillex {

// A container: a drawing of its own, and children above it that it owns.
class Sprite : public InteractiveObject {
public:
    ~Sprite() override;

    Graphics& graphics() { return _graphics; }
    const Graphics& graphics() const { return _graphics; }

    // Children, from back to front. A child that has a parent leaves it first; indices outside the list are taken as its
    // ends. Adding an ancestor throws an Error. "Added to the displayed tree" is told inside these calls.
    template <typename T> T* addChild(const Ref<T>& child) // returns the child
    {
        insertChild(child, childCount());
        return child;
    }
    template <typename T> T* addChild(T* child) { return addChild(Ref<T>(child)); }
    template <typename T> T* addChildAt(const Ref<T>& child, int index)
    {
        insertChild(child, index);
        return child;
    }
    template <typename T> T* addChildAt(T* child, int index) { return addChildAt(Ref<T>(child), index); }
    void removeChild(DisplayObject* child); // nothing when it is no child
    void removeChildren();
    void setChildIndex(DisplayObject* child, int index);
    void swapChildren(DisplayObject* one, DisplayObject* other);

    int childCount() const { return int(_children.size()); }
    DisplayObject* childAt(int index) const; // null outside the list
    int childIndex(const DisplayObject* child) const; // -1 when it is no child
    DisplayObject* childNamed(const QString& name) const;
    const QList<Ref<DisplayObject>>& children() const { return _children; }
    bool contains(const DisplayObject* object) const { return object && object->isWithin(this); }

    // With the children's input off, the pointer over any of them counts for this object.
    bool childrenAcceptPointer() const { return _childrenAcceptPointer; }
    virtual void setChildrenAcceptPointer(bool accept) { _childrenAcceptPointer = accept; }
    bool childrenTakeTab = true; // else the tab key passes over all of them
    // Another object whose geometry takes the pointer in place of this one's.
    void setHitArea(Sprite* area) { _hitArea = area; }

    // Follows the pointer until stopDrag() or the release. The bounds limit its position in the parent.
    void startDrag(bool centered = false, const std::optional<QRectF>& bounds = {});
    void stopDrag();

    // The object that the pointer would reach at a point in own coordinates.
    InteractiveObject* objectAt(QPointF point) const;
    bool coversItself(QPointF point) const override;

protected:
    QRectF ownBounds() const override;
    void paintItself(PaintList& list, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip) const override;
    QPainterPath ownOutline() const override;

private:
    friend class DisplayObject;

    const Sprite* container() const override { return this; }
    void insertChild(const Ref<DisplayObject>& child, int index);
    void detach(const Ref<DisplayObject>& child);

    Graphics _graphics { this };
    QList<Ref<DisplayObject>> _children;
    bool _childrenAcceptPointer = true;
    Weak<Sprite> _hitArea;
};

// Stops the tweens of everything directly inside the container.
void stopTweensOfChildren(const Sprite* container);

} // namespace rillex
