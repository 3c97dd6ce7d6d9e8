#pragma once

#include "grid/model/vo_cell_settings.h"
#include "runtime/display/sprite.h"
#include "runtime/event/data_event.h"

namespace rillex::table {

// The picture or the icon of a cell. It fetches what it shows, and is made anew for another one.
class CellGraphic : public Sprite {
public:
    enum class Kind { Image, Icon };
    CellGraphic(Kind kind, const grid::VOGraphicCell& settings);

    void fetch(); // once it has a parent: when something arrives it sends Event::Change, and UPDATE_VIEW
    // Takes its place in a cell, and from the edges of the text what it needs there.
    void layOut(QSizeF cell, int border, QRectF& text);

    static QString iconNameOf(const grid::VOGraphicCell& settings);

private:
    void fetchIcon(const QString& name);
    void iconLoaded(DataEvent& event);
    void iconDrawn(Event& event);
    void imageLoaded(const QImage& picture);
    void arrived();
    QSize fitInto(QSize box);

    const Kind _kind;
    const grid::VOGraphicCell _settings;
    QImage _picture;
    Ref<DisplayObject> _placeholder; // while the picture loads
    Ref<EventDispatcher> _pending; // the icon's loader, then its renderer
    QSizeF _iconSize { 0, 0 };
};

} // namespace rillex::table
