#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "gantt/model/vo_gantt_item.h"
#include "gantt/model/vo_gantt_style.h"
#include "runtime/display/shape.h"
#include "runtime/event/input_events.h"

namespace rillex::gantt {

// The bar of one task, in its row. It is dragged by its body, or by the zone before or behind it, and then asks for other dates with
// GANTT_DATES_CHANGE_OP. It never changes: the chart makes a new one.
class SliderGanttItem : public custom::CustomSprite {
public:
    // The box is as wide as the body and as high as the row, in the container.
    SliderGanttItem(const VOGanttItem& task, const QRect& box, int shapeType, int perDayWidth, const VOGanttStyle& style);

    int rowIndex() const { return _task.rowIndex; }
    bool isDragged() const { return _preview != nullptr; }

private:
    enum class Drag { Move, Start, End };

    QRect body() const;
    QPainterPath outline(int shapeType) const;
    void drawBody(int shapeType);
    void drawZones();
    DisplayObject* addIcon(Sprite& layer, const QString& name, double middle, quint32 color, double scale = 1);

    void showHandles();
    void hideHandles();
    void pressed(PointerEvent& event);
    void moved(PointerEvent& event);
    void released(Event& event);
    void drawPreview();
    void doDatesChangeOperation(int days);

    const VOGanttItem _task;
    const int _left;
    const int _bodyWidth;
    const int _perDayWidth;
    const VOGanttStyle _style;
    Ref<Sprite> _handles; // while the pointer is on it
    Ref<Shape> _preview; // from the press to the release
    Drag _drag = Drag::Move;
    int _grabOffset = 0;
    int _previewLeft = 0;
    int _previewWidth = 0;
};

} // namespace rillex::gantt
