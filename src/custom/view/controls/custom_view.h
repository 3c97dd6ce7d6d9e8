#pragma once

#include "runtime/component/release.h"
#include "runtime/display/shape.h"
#include "runtime/display/sprite.h"

namespace rillex::custom {

enum class Force { No, Yes };

// What CustomSprite and CustomShape have in common.
//
// A view has a logical size of its own, whatever it draws: setting it never stretches the view, but calls resize(), which
// lays out and draws anew. Children are built when the view is shown for the first time, once and for all, so resize()
// and the setters of a view may come before them. At the end of its life removeAllItems() lets go of everything.
template <typename Base>
class CustomView : public Base, public Releasable {
public:
    CustomView();

    double width() const override { return unscaledWidth; }
    double height() const override { return unscaledHeight; }
    void setWidth(double width) override { setSize(width, unscaledHeight); }
    void setHeight(double height) override { setSize(unscaledWidth, height); }
    bool setSize(double width, double height, Force force = Force::No); // true when the size changed
    QRectF rectBounds() const { return { this->x(), this->y(), unscaledWidth, unscaledHeight }; }
    virtual void resize() {}

    bool isInitialized() const { return initialized; }

    // Anything that others want to remember about this view; "" where nothing was set.
    void setStyle(const QString& name, const Value& value) { _styles.insert(name, value); }
    Value getStyle(const QString& name) const { return _styles.value(name, u""_s); }

    void removeAllItems() override;

protected:
    virtual void createChildren() {}
    bool isValidSize() const { return unscaledWidth > 0 && unscaledHeight > 0; }
    int scaled(double designSize) const { return toInteger(designSize * appScaleFactor); }
    int hairline() const { return std::max(1, scaled(1)); } // where nothing would be seen without the line; others vanish below scale 1

    double unscaledWidth = 0;
    double unscaledHeight = 0;
    double appScaleFactor;
    bool initialized = false;

private:
    void firstShown();

    QHash<QString, Value> _styles;
};

extern template class CustomView<Sprite>;
extern template class CustomView<Shape>;

} // namespace rillex::custom
