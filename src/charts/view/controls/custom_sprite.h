#pragma once

#include "runtime/component/release.h"
#include "runtime/display/sprite.h"

namespace rillex::charts {

enum class Force { No, Yes };

// The base of every view of a chart. It has a logical size of its own, whatever it draws: setting it never stretches the
// view, but calls resize(). Whoever makes a view adds it to its parent and then calls initiator(), once.
class CustomSprite : public Sprite, public Releasable {
public:
    CustomSprite();

    virtual void initiator();

    double width() const override { return unscaledWidth; }
    double height() const override { return unscaledHeight; }
    void setWidth(double width) override { setSize(std::max(0.0, width), unscaledHeight); }
    void setHeight(double height) override { setSize(unscaledWidth, std::max(0.0, height)); }
    virtual bool setSize(double width, double height, Force force = Force::No); // true when the size changed
    virtual void resize() { initialized = true; }
    QRectF rectBounds() const { return { x(), y(), unscaledWidth, unscaledHeight }; }
    void place(const QRectF& area, Force force = Force::No); // moves, then sizes

    QPointF getGlobalPosition(double x, double y) const { return toStage({ x, y }); }
    QPointF getLocalPosition(double x, double y) const { return fromStage({ x, y }); }

    // Anything that others want to remember about this view; "" where nothing was set.
    void setStyle(const QString& name, const Value& value) { _styles.insert(name, value); }
    Value getStyle(const QString& name) const { return _styles.value(name, u""_s); }

    // Releases everything below, depth first. A released view is not used again.
    void removeAllItems() override;

    bool initialized = false; // from the first resize() on

protected:
    virtual void createChildren() {}
    bool isValidSize() const { return unscaledWidth > 0 && unscaledHeight > 0; }
    int scaled(double designSize) const { return toInteger(designSize * appScaleFactor); }
    void drawHitArea(); // in place of the view's drawing: nothing shows, but the whole view takes the pointer

    // Adds a view and builds its children; returns it.
    template <typename T> T* addInitiated(const Ref<T>& child)
    {
        addChild(child)->initiator();
        return child;
    }

    // Releases a view, takes it out of its parent and forgets it.
    template <typename T> static void dispose(Ref<T>& view)
    {
        if (const Ref<T> gone = std::exchange(view, nullptr)) {
            rillex::release(gone);
            gone->removeFromParent();
        }
    }

    double appScaleFactor;
    double unscaledWidth = 0;
    double unscaledHeight = 0;

private:
    QHash<QString, Value> _styles;
};

// What is exactly white would vanish on a light slide: it gets the slide's drop shadow.
void shadowIfWhite(DisplayObject& object, quint32 color);

} // namespace rillex::charts
