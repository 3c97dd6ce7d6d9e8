#pragma once

#include "runtime/component/scroll_bar.h"

namespace rillex {

// Shows one viewport and scrolls it: by finger with a throw, by wheel, by its bars and by code. The bars are parts of the
// skin, "verticalScrollBar" and "horizontalScrollBar"; both are optional. The styles "verticalScrollPolicy" and
// "horizontalScrollPolicy" are "auto", "on" or "off".
class Scroller : public SkinnableComponent {
public:
    Scroller();

    Viewport* viewport() const { return _view ? _viewport : nullptr; }
    template <std::derived_from<Viewport> T> void setViewport(const Ref<T>& viewport) { showViewport(viewport, viewport.get()); }

    ScrollBar* verticalScrollBar() const { return _vertical.get(); }
    ScrollBar* horizontalScrollBar() const { return _horizontal.get(); }

    // Moves an area of the viewport's content into view, as little as possible.
    void reveal(const QRectF& area);
    QPointF wayTo(const QRectF& area) const; // how far that is

    const PropertyTable& properties() const override;

protected:
    QStringList partNames() const override;
    void partAdded(const QString& name, DisplayObject* part) override;
    Ref<Skin> createDefaultSkin() override;
    void measure() override;
    void updateDisplayList(double width, double height) override;

private:
    void showViewport(const Ref<Component>& view, Viewport* viewport);
    bool scrolls(Qt::Orientation orientation) const;
    void wheel(PointerEvent& event);
    void press(PointerEvent& event);
    void drag(PointerEvent& event);
    void endDrag(Event& event);
    void throwContent(QPointF velocity);
    void noteRoll();

    double scrollX() const { return viewport() ? _viewport->scrollPosition().x() : 0; }
    double scrollY() const { return viewport() ? _viewport->scrollPosition().y() : 0; }
    void setScrollX(double x);
    void setScrollY(double y);

    Ref<Component> _view; // a child
    Viewport* _viewport = nullptr;
    Weak<ScrollBar> _vertical;
    Weak<ScrollBar> _horizontal;

    // A finger's way
    QPointF _pressedAt;
    QPointF _scrollAtPress;
    QPointF _lastPoint;
    QPointF _velocity; // pixels a millisecond
    double _lastTime = 0;
    bool _dragging = false;
    bool _holdsThrow = false; // this press stopped a throw, so it clicks nothing
    QPointF _rolledTo; // with the latest frame of a throw
    bool _isRolling = false; // that frame still moved the content; a throw goes on after the content has reached its end
};

} // namespace rillex
