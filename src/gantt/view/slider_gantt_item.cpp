/*
 * Draws the bar of one task and turns a drag of it into a request for other dates. The looks are
 * painted once, in the constructor; later just the handles and the preview come and go. A press
 * chooses the kind of drag from where it lands, makes the preview and listens on the stage; moves
 * change the preview's numbers, and the release turns the pixels into whole days. The preview's
 * existence is also the sign that a drag is running, so the order in which it is made, removed and
 * asked for matters.
 */
#include "gantt/view/slider_gantt_item.h"

#include "custom/events/editor_event.h"
#include "custom/utils/editor_util.h"
#include "gantt/view/chart_content.h"
#include "grid/model/grid_constants.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/stage.h"

namespace rillex::gantt {

namespace {

// Their order gives the numbers 0, 1 and 2 that the shapeType parameters are compared with.
enum ShapeType { Normal, Circular, Triangular };

constexpr int zoneWidth = 25;
constexpr double overlayAlpha = 0.4;
constexpr quint32 previewColor = 0x3a6693;
constexpr quint32 darkInk = 0x1f2933;

quint32 inkOn(quint32 ground)
{
    // The brightness runs from 0 to 255: 0x3a6693 comes to 93 and gets white ink, a white ground
    // comes to 255 and gets the dark one.
    return qGray(ground) < 160 ? 0xffffff : darkInk;
}

void fillPath(Graphics& graphics, const QPainterPath& path, quint32 color, double alpha)
{
    graphics.beginFill(color, alpha);
    graphics.addPath(path);
    graphics.endFill();
}

} // namespace

SliderGanttItem::SliderGanttItem(const VOGanttItem& task, const QRect& box, int shapeType, int perDayWidth, const VOGanttStyle& style)
    : CustomSprite(custom::Input::On), _task(task), _left(box.x()), _bodyWidth(box.width()), _perDayWidth(perDayWidth), _style(style)
{
    // The sprite is placed by y alone. Its horizontal coordinates are therefore those of the
    // container, and _left can be used for drawing and for pointer positions alike.
    setY(box.y());
    setSize(_left + _bodyWidth, box.height());
    // Drawn even for a task without dates: its width of 0 leaves out the body, but the zones on
    // both sides still take a press.
    drawZones();
    if (_bodyWidth > 0)
        drawBody(shapeType);
    if (_bodyWidth > 0 && task.isMilestone) { // with a rim: a short bar leaves it standing on the ground
        addIcon(*this, u"ic_gantt_milestone"_s, _left + _bodyWidth / 2.0, style.bgColor);
        addIcon(*this, u"ic_gantt_milestone"_s, _left + _bodyWidth / 2.0, style.colorMileStoneDivider, 0.72);
    }
    addEventListener(PointerEvent::RollOver, { this, &SliderGanttItem::showHandles });
    addEventListener(PointerEvent::RollOut, { this, &SliderGanttItem::hideHandles });
    addEventListener(PointerEvent::Down, { this, &SliderGanttItem::pressed });
}

// --- Looks

QRect SliderGanttItem::body() const
{
    const int top = scaled(1) + GanttConstants::intRowItemPaddingV;
    return { _left, top, _bodyWidth, toInteger(height()) - GanttConstants::intRowItemPaddingV - top };
}

QPainterPath SliderGanttItem::outline(int shapeType) const
{
    const QRectF box = body();
    const double shorter = std::min(box.width(), box.height());
    QPainterPath path;
    if (shapeType == Normal) {
        path.addRect(box);
    } else if (shapeType == Circular) {
        path.addRoundedRect(box, toInteger(shorter * 0.2), toInteger(shorter * 0.2));
    } else if (shapeType == Triangular) {
        // Makes a band with a head at both ends. A box of 100 by 20 gets heads 6 long and a band
        // 12 high, which starts 4 below the top. An unknown shape type leaves the path empty.
        const int head = toInteger(shorter * 0.3), band = toInteger(box.height() * 0.6);
        const double middle = toInteger(box.center().y()), upper = box.top() + toInteger((box.height() - band) / 2), lower = upper + band;
        const double left = box.left() + head, right = box.right() - head;
        path.addPolygon(QPolygonF({ { box.left(), middle }, { left, box.top() }, { left, upper }, { right, upper }, { right, box.top() },
            { box.right(), middle }, { right, box.bottom() }, { right, lower }, { left, lower }, { left, box.bottom() } }));
        path.closeSubpath();
    }
    return path;
}

void SliderGanttItem::drawBody(int shapeType)
{
    const QPainterPath path = outline(shapeType);
    fillPath(graphics(), path, _style.colorGanttItem, 1);

    // At 25 % a body of 80 has 60 undone. At 0 % all 80 are, which the test below turns away, so
    // no empty shape is made. Its negated form also turns away a NaN.
    const double undone = std::trunc(_bodyWidth - _bodyWidth * _task.percentageComplete / 100);
    if (!(undone >= 0 && undone < _bodyWidth)) // a pixel or more beyond 100 % is no share, and isn't drawn as done
        return;
    Shape* done = addChild(make<Shape>());
    fillPath(done->graphics(), path, _style.colorCompletePercentage, overlayAlpha);
    // The whole outline is filled and then cut, so the overlay keeps the shape of the bar's left
    // end: with 60 of 80 undone, the first 20 pixels show.
    done->setClipRect(QRectF(_left, 0, _bodyWidth - undone, height()));
}

void SliderGanttItem::drawZones()
{
    for (const QRectF& zone : { QRectF(body()), QRectF(_left - scaled(zoneWidth), 0, scaled(zoneWidth), height()),
             QRectF(_left + _bodyWidth, 0, scaled(zoneWidth), height()) })
        fillRect(graphics(), zone, 0, 0);
}

DisplayObject* SliderGanttItem::addIcon(Sprite& layer, const QString& name, double middle, quint32 color, double scale)
{
    const Ref<DisplayObject> icon = artwork::create(name);
    if (!icon)
        return nullptr;
    icon->setScale(scale * appScaleFactor);
    // The centre of the artwork, scaled, is taken off the target, so that it lands there: a centre
    // at 8 with a scale of 1.5 is 12, and a middle of 100 puts the icon at 88.
    const QPointF own = icon->bounds().center() * icon->scaleX();
    icon->move(middle - own.x(), QRectF(body()).center().y() - own.y());
    icon->setColorTransform(ColorTransform::solid(color));
    return layer.addChild(icon);
}

// --- Dragging

// Those at the ends follow a drag of their end, and are gone while the bar is moved.
void SliderGanttItem::showHandles()
{
    removeChild(_handles);
    _handles = addChild(make<Sprite>());
    if (!_task.isMilestone)
        addIcon(*_handles, u"ic_gantt_dragHandle"_s, _left + _bodyWidth / 2.0, inkOn(_style.colorGanttItem));
    if (isDragged() && _drag == Drag::Move)
        return;
    const int left = isDragged() && _drag == Drag::Start ? _previewLeft : _left;
    const int right = isDragged() && _drag == Drag::End ? _previewLeft + _previewWidth : _left + _bodyWidth;
    addIcon(*_handles, u"ic_gantt_resizeLeft"_s, left - scaled(zoneWidth) / 2.0, inkOn(_style.bgColor));
    addIcon(*_handles, u"ic_gantt_resizeRight"_s, right + scaled(zoneWidth) / 2.0, inkOn(_style.bgColor));
}

void SliderGanttItem::hideHandles()
{
    // A drag may leave the bar, and its handles must outlast the roll-out.
    if (!isDragged())
        removeChild(std::exchange(_handles, nullptr));
}

void SliderGanttItem::pressed(PointerEvent& event)
{
    event.stopPropagation();
    const double x = fromStage(event.stagePosition).x();
    // With the body from 100 to 160, a press at 90 drags the start, one at 130 the whole bar and
    // one at 160 the end. Without a width there is no body to move.
    _drag = x < _left ? Drag::Start : x < _left + _bodyWidth ? Drag::Move : Drag::End;
    // Measured from the left edge for all three kinds of drag, so it is negative in the zone
    // before the bar: a press at 90 on a bar at 100 gives -10.
    _grabOffset = toInteger(x) - _left;
    _previewLeft = _left;
    _previewWidth = _bodyWidth;
    removeChild(_preview);
    _preview = addChild(make<Shape>());
    drawPreview();
    // The listeners are on the stage, so the drag goes on outside the bar. The preview is their
    // owner, by which the release takes them off again.
    custom::EditorUtil::addMouseMoveEvent(stage(), { _preview.get(), [this](Event& move) { moved(static_cast<PointerEvent&>(move)); } }, Capture::No);
    custom::EditorUtil::addMouseReleaseEvents(stage(), { _preview.get(), [this](Event& end) { released(end); } }, Capture::No);
}

void SliderGanttItem::moved(PointerEvent& event)
{
    event.stopPropagation();
    const int x = toInteger(fromStage(event.stagePosition).x());
    if (_drag == Drag::Move) {
        _previewLeft = x - _grabOffset;
    } else if (_drag == Drag::Start && x > 0 && x < _left + _bodyWidth) {
        _previewLeft = x - _grabOffset;
        // The right end stays: a bar at 100, 60 wide, grabbed at 90 and pulled to 70 previews from
        // 80 with a width of 80. Past its right end the last preview remains.
        _previewWidth = std::max(1, _left + _bodyWidth - _previewLeft);
    } else if (_drag == Drag::End && x > _left) {
        // Grabbed at 170, an offset of 70, and pulled to 190, the same bar becomes 60 + 190 - 100
        // - 70 = 80 wide.
        _previewWidth = std::max(1, _bodyWidth + x - _left - _grabOffset);
    }
    drawPreview();
}

void SliderGanttItem::drawPreview()
{
    const int inset = GanttConstants::intRowItemPaddingV;
    _preview->graphics().clear();
    fillRect(_preview->graphics(), QRectF(_previewLeft, inset, _previewWidth, height() - 2 * inset), previewColor, overlayAlpha);
    showHandles();
}

void SliderGanttItem::released(Event& event)
{
    const Ref<SliderGanttItem> alive = this; // the chart replaces it inside the request
    event.stopPropagation();
    // Must come before the preview is let go, as the listeners are found by it. The preview in
    // turn must be gone before hideHandles, which does nothing during a drag.
    event.currentTargetAs<EventDispatcher>()->removeEventListenersOf(_preview);
    removeChild(std::exchange(_preview, nullptr));
    hideHandles();
    // A move and a drag of the start are both told by the left edge. At 20 pixels a day, 34 pixels
    // are 1.7 and become 2 days, while 9 become 0 and ask for nothing.
    const int pixels = _drag == Drag::End ? _previewWidth - _bodyWidth : _previewLeft - _left;
    if (const int days = toInteger(roundHalfUp(double(pixels) / _perDayWidth)); days != 0) // else the task would be scheduled anew
        doDatesChangeOperation(days);
}

void SliderGanttItem::doDatesChangeOperation(int days)
{
    const QDate start = _task.startDate.addDays(_drag == Drag::End ? 0 : days);
    // A start dragged beyond the end takes the end along: a task from day 10 to 13 whose start
    // moves by 5 begins and ends on day 15. The distance of 0 is then raised to the least
    // duration.
    const QDate end = _drag == Drag::Start ? std::max(_task.endDate, start) : _task.endDate.addDays(days);
    const int least = std::min(_task.duration, grid::GridConstants::intMinDurationDays); // a milestone may take no day
    const qint64 duration = start.isValid() ? std::max<qint64>(std::abs(start.daysTo(end)), least) : grid::GridConstants::intMinDurationDays;
    const auto request = record({ { u"row"_s, rowIndex() }, { u"duration"_s, duration },
        { u"startDate"_s, GanttDataModel::getDateStringCellFormat(start) }, { u"endDate"_s, GanttDataModel::getDateStringCellFormat(end) } });
    dispatch<custom::EditorEvent>(GanttEventConstants::GANTT_DATES_CHANGE_OP, request, Bubbles::Yes);
}

} // namespace rillex::gantt
