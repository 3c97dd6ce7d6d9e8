#pragma once

#include "gantt/model/vo_gantt_item.h"
#include "runtime/display/text_field.h"
#include "table/playback/callout_box.h"

namespace rillex::gantt {

// Tells of one task: its name, its dates, how much of it is done, and its comments.
class GanttHighlightCallout : public table::CalloutBox {
public:
    GanttHighlightCallout();

    void setVoData(const std::optional<VOGanttItem>& task);
    bool isValidLabel() const override { return _task.has_value(); }
    void clearContent() override { setVoData({}); }

private:
    struct Line {
        Ref<TextField> caption;
        Ref<TextField> value;
    };

    void updateText() override;
    int layOutContent() override;
    void placeContent(const QRectF& body) override;

    std::optional<VOGanttItem> _task;
    const Ref<Sprite> _contents = addChild(make<Sprite>());
    Ref<TextField> _name;
    QList<Line> _lines;
    int _contentHeight = 0;
};

} // namespace rillex::gantt
