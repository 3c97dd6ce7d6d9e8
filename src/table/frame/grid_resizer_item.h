#pragma once

#include "custom/view/controls/custom_sprite.h"

namespace rillex::table {

// A handle of a table's frame. It is named after its kind, and shows what it does while the pointer is on it or drags it.
class GridResizerItem : public custom::CustomSprite {
public:
    static constexpr int side = 30; // at every scale

    // The edges of the frame that it moves: two for a corner, none for the handle that moves the whole.
    GridResizerItem(const QString& type, Qt::Edges edges);

    Qt::Edges edges() const { return _edges; }
    void setResizing(bool resizing);

private:
    DisplayObject* addIcon(const QString& name);
    void hovered(Event& event);
    void highlight(bool highlighted);

    const Qt::Edges _edges;
    const Ref<DisplayObject> _iconBase;
    const Ref<DisplayObject> _iconHighlight;
    bool _resizing = false;
};

} // namespace rillex::table
