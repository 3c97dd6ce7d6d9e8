/*
 * Shows a task by scrolling first, then filling the callout, then placing it. The order matters,
 * since scrolling changes where the bar lies on the chart. Placement works in the chart's
 * coordinates, into which both the bar and the slide's free room are mapped.
 */
#include "gantt/playback/gantt_walk.h"

#include "custom/model/editor_model.h"
#include "gantt/playback/gantt_highlight_callout.h"
#include "presentation/layouts/free_room.h"
#include "presentation/slide/slide.h"

namespace rillex::gantt {

Ref<table::CalloutBox> GanttWalk::createCallout()
{
    return make<GanttHighlightCallout>();
}

void GanttWalk::showStep(int index, const Callback<>& shown)
{
    if (_chart && _barArea && _model && index >= 0 && index < _model->itemsCount()) {
        _barArea->scrollToSelectedIndex(index);
        as<GanttHighlightCallout>(callout())->setVoData(_model->getRowVO(index));
        placeCallout(index);
    }
    // Called also for a step that can't be shown, so that whoever waits for it can go on.
    shown();
}

void GanttWalk::placeCallout(int row)
{
    const auto box = _barArea->getGanttItemDimensions(row);
    if (!box)
        return;
    const QSizeF room(_chart->width(), _chart->height());
    QRectF bar(_barArea->bars().mapTo(_chart.get(), box->topLeft()).toPoint(), box->size());
    // A bar that sticks out but would fit is treated as if it stood at the edge: in a room 800
    // wide, a right side at 830 becomes 799 with a border of 1.
    const bool fits = bar.width() <= room.width() && bar.height() <= room.height();
    const int border = custom::EditorModel::instance().scaled(1);
    if (fits && bar.right() > room.width())
        bar.moveRight(room.width() - border);
    if (fits && bar.bottom() > room.height())
        bar.moveBottom(room.height() - border);
    // The corner is for a bar larger than the chart, and then only if the callout can't point at
    // it.
    if (!callout()->pointAt(bar, room) && !fits)
        callout()->moveToCorner(room);
    if (const QRectF ground = groundOfCallout(); !ground.contains(callout()->rectBounds()))
        callout()->standBeside(bar, ground);
}

// It may leave the chart, but not for the texts, which lie above it.
QRectF GanttWalk::groundOfCallout() const
{
    const auto* slide = _chart->ancestor<presentation::Slide>();
    if (!slide)
        return QRectF(0, 0, _chart->width(), _chart->height());
    const double margin = 10 * slide->growth();
    const QRectF all(margin, margin, slide->width() - 2 * margin, slide->height() - 2 * margin);
    const QRectF free = presentation::freeRoom(*slide, all);
    return QRectF(slide->mapTo(_chart.get(), free.topLeft()), slide->mapTo(_chart.get(), free.bottomRight()));
}

} // namespace rillex::gantt
