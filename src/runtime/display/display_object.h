#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/paint/color_transform.h"
#include "runtime/paint/filter.h"

#include <QRectF>
#include <QTransform>

#include <optional>

namespace rillex {

class PaintList;
class Sprite;
class Stage;
struct Layer;

// Anything that can be shown. It has a place in its parent and coordinates of its own; what it shows lies in these.
//
// Two sizes are kept apart. width() and height() are virtual: views answer a logical size that they keep for themselves.
// measuredWidth() and measuredHeight() are always the extent of what is drawn, and setting them scales the object.
class DisplayObject : public EventDispatcher {
public:
    DisplayObject();
    ~DisplayObject() override;

    const QString& name() const { return _name; }
    void setName(const QString& name) { _name = name; }

    // Place in the parent
    double x() const { return _x; }
    double y() const { return _y; }
    double scaleX() const { return _scaleX; }
    double scaleY() const { return _scaleY; }
    double rotation() const { return _rotation; } // degrees, clockwise
    virtual void setX(double x);
    virtual void setY(double y);
    virtual void move(double x, double y);
    void setScaleX(double scale);
    void setScaleY(double scale);
    void setScale(double scale);
    void setRotation(double degrees);
    const QTransform& matrix() const;         // from own to the parent's coordinates
    void setMatrix(const QTransform& matrix); // may skew; changing scale or rotation later drops the skew

    // Size
    virtual double width() const { return measuredWidth(); }
    virtual double height() const { return measuredHeight(); }
    virtual void setWidth(double width) { setMeasuredWidth(width); }
    virtual void setHeight(double height) { setMeasuredHeight(height); }
    double measuredWidth() const; // in the parent's coordinates
    double measuredHeight() const;
    void setMeasuredWidth(double width);
    void setMeasuredHeight(double height);

    // Looks
    double alpha() const { return _alpha; }
    void setAlpha(double alpha);
    bool isVisible() const { return _visible; }
    virtual void setVisible(bool visible);
    void setMeasuredWhileHidden(bool measured); // whether the parent's bounds count it then; they do, unless told
    const ColorTransform& colorTransform() const { return _colorTransform; } // of the whole subtree
    void setColorTransform(const ColorTransform& transform);
    const QList<Filter>& filters() const { return _filters; }
    void setFilters(const QList<Filter>& filters);

    // Nothing shows, nor takes the pointer, outside the clip rectangle (own coordinates) and outside the fills of the mask.
    // A mask is any other object, usually a shape beside this one; it does not show itself while it masks.
    const std::optional<QRectF>& clipRect() const { return _clipRect; }
    void setClipRect(const std::optional<QRectF>& rect);
    DisplayObject* mask() const { return _mask.get(); }
    void setMask(DisplayObject* mask);
    DisplayObject* maskedObject() const { return _maskedObject.get(); }

    // The tree
    Sprite* parent() const { return _parent; }
    Stage* stage() const { return _stage; } // null while the object is not displayed
    DisplayObject* root() const;            // the topmost ancestor below the stage; null while not displayed
    bool isWithin(const DisplayObject* ancestor) const; // an object lies within itself
    template <typename T> T* ancestor() const; // the nearest one of that class, the object itself left out
    void removeFromParent();

    // Coordinates. These work off the stage and at scale 0 too.
    const QTransform& worldMatrix() const; // to the space around the topmost ancestor: on display, to stage pixels
    QPointF toStage(QPointF point) const;
    QPointF fromStage(QPointF point) const;
    QPointF mapTo(const DisplayObject* space, QPointF point) const;
    QRectF bounds() const; // of everything drawn below here, in own coordinates
    QRectF boundsIn(const DisplayObject* space) const;
    QPointF pointerPosition() const; // in own coordinates, at any time

    // Whether the object or a descendant covers the point: by geometry, never by pixels.
    bool covers(QPointF point) const; // own coordinates
    virtual bool coversItself(QPointF) const { return false; }

    const PropertyTable& properties() const override;

protected:
    // What the object shows by itself, without children; own coordinates.
    virtual QRectF ownBounds() const { return {}; }
    virtual QRectF ownPaintedArea() const { return ownBounds(); } // letters reach beyond their field, which stays as large as it is
    virtual void paintItself(PaintList&, const QTransform& /*toDevice*/, const ColorTransform&, const QRect& /*clip*/) const {}
    // What it lets through when it masks another object.
    virtual QPainterPath ownOutline() const;

    // Whoever changes what the object shows by itself says so before it does: the old place is painted anew, and the new
    // one with the next frame.
    void contentWillChange();

    EventDispatcher* eventParent() const override;

private:
    friend class Graphics;
    friend class Sprite;
    friend class Stage;
    friend class Renderer;
    friend class TreePainter;

    virtual const Sprite* container() const { return nullptr; } // this object, when it can have children

    void looksWillChange(); // place, colours, filters, visibility: not what lies inside
    void matrixChanged();
    void forgetWorld(const DisplayObject* moved); // this object or an ancestor
    void forgetBounds() const;
    void measure() const;
    bool shapes(const DisplayObject* other) const;
    bool isReachable() const; // by the pointer, as its parent sees it
    bool letsThrough(QPointF point) const; // own coordinates
    QRectF paintedArea() const; // like bounds(), with all that is painted beyond them
    QRectF shownBounds() const; // on the stage, with the reach of all filters
    QTransform matrixTo(const DisplayObject* ancestor) const;
    QTransform inverseMatrix() const;
    QPointF fromAncestor(const DisplayObject* ancestor, QPointF point) const;

    QString _name;
    Sprite* _parent = nullptr;
    Stage* _stage = nullptr;

    double _x = 0;
    double _y = 0;
    double _scaleX = 1;
    double _scaleY = 1;
    double _rotation = 0;
    double _alpha = 1;
    ColorTransform _colorTransform;
    QList<Filter> _filters;
    std::optional<QRectF> _clipRect;
    Weak<DisplayObject> _mask;
    Weak<DisplayObject> _maskedObject;
    bool _visible = true;
    bool _measuredWhileHidden = true;

    // Worked out when they are needed. While a world matrix is unknown, so are those of all descendants; while bounds
    // are unknown, so are those of all ancestors.
    mutable bool _matrixKnown = true;
    mutable bool _worldKnown = false;
    mutable bool _boundsKnown = false;
    mutable QTransform _matrix;
    mutable QTransform _world;
    mutable QRectF _bounds;
    mutable QRectF _paintedArea;
    mutable int _filterReach = 0; // how many stage pixels filters reach beyond that

    // Since the last frame
    bool _touched = false;      // where it is now must be painted
    bool _touchedBelow = false; // a descendant is touched
    std::unique_ptr<Layer> _layer; // the cached result of filters and mask
};

template <typename T>
T* DisplayObject::ancestor() const
{
    for (EventDispatcher* parent = eventParent(); parent; parent = static_cast<DisplayObject*>(parent)->eventParent()) {
        if (T* found = as<T>(parent))
            return found;
    }
    return nullptr;
}

} // namespace rillex
