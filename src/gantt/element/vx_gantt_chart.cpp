/*
 * Puts a chart of tasks together from a list of names, a date header, an area with bars and a
 * title, and keeps their sizes and scroll positions in step. New data gives a new model, after
 * which the names are measured, the parts laid out and the model handed to them. An edit runs as
 * an operation on the model and comes back through operationEnded into the same layout. The last
 * content size and row height are remembered to skip needless updates, so a change that leaves
 * them equal must empty _contentSize first.
 */
#include "gantt/element/vx_gantt_chart.h"

#include "custom/model/editor_constants.h"
#include "custom/model/vo/vo_floater_property.h"
#include "custom/view/scroller/sprite_scroll_event.h"
#include "grid/model/grid_constants.h"
#include "presentation/slide/slide.h"

namespace rillex::gantt {

using custom::EditorEvent;
using custom::Input;
using Scroll = custom::SpriteScrollerEventConstants;

VXGanttChart::VXGanttChart() : CustomSprite(Input::On, Input::On)
{
    GanttConstants::resetSizes();
    _holder = addChild(make<CustomSprite>(Input::Off, Input::On));
    // The order is that of the layers. Header and title come after the bars and the names, because
    // resize() pushes the upper edge of those two under the header.
    _barArea = _holder->addChild(make<GanttEditor>());
    _taskList = _holder->addChild(make<GanttTaskList>());
    _header = _holder->addChild(make<GanttRowHeader>());
    _title = _holder->addChild(make<TaskHeaderGantt>());
    _frame = addChild(make<CustomSprite>());
    _walk = make<GanttWalk>(*this, *_barArea);
    setVoGanttStyle({});
    // Named with its class, since a call from a constructor would not reach an override in a
    // derived class anyway.
    VXGanttChart::activate();
}

void VXGanttChart::removeAllItems()
{
    _walk->removeCallout();
    deactivate();
    _model->resetData();
    _fnChangeSlideView = {};
    _fnUndoRedoDataUpdate = {};
    CustomSprite::removeAllItems();
}

// --- What it shows

void VXGanttChart::draw(const Xml& node)
{
    // Listeners of the two events below may let go of the last other reference to the chart, so it
    // holds one itself until the end.
    const Ref<VXGanttChart> alive = this;
    // Before the data, so that the layout that follows from it already counts with the new scale.
    growWithSlide();
    setDataProvider(node);
    dispatch(Event::Complete, Bubbles::Yes);
    dispatch<EditorEvent>(GanttEventConstants::UPDATE_VIEW, Value(), Bubbles::Yes);
}

// All that it is made of has a fixed size.
void VXGanttChart::growWithSlide()
{
    const auto* slide = ancestor<presentation::Slide>();
    // Read before setScale, because the old factor is needed and lost afterwards: 800 at a scale
    // of 1.5 takes up 1200. Without a slide the scale becomes 1.
    const QSizeF place = QSizeF(width(), height()) * scaleX();
    setScale(slide ? slide->growth() : 1);
    setWidth(place.width());
    setHeight(place.height());
}

void VXGanttChart::setDataProvider(const Xml& node)
{
    _model = make<GanttDataModel>();
    _model->setGanttDataProvider(node ? node : parseXml(grid::GridConstants::STR_DEFAULT_GANTT_XML));
    // The walk keeps a model of its own and would go on with the old one. It gets the new one
    // before the layout starts.
    _walk->setDataModel(_model);
    modelChanged();
}

void VXGanttChart::modelChanged()
{
    _maxRowIndex = _model->itemsCount();
    // An empty size keeps pushContentSizes() from returning early when the new data happens to
    // need just as much room. The names are measured here because resize() does so only if the
    // number of visible rows has changed.
    _contentSize = {};
    measureNames();
    resize();
}

void VXGanttChart::setVoGanttStyle(const VOGanttStyle& style)
{
    _style = style;
    _barArea->setVoGanttStyle(style);
    _taskList->setVoGanttStyle(style);
    _header->setVoGanttStyle(style);
    // Another style may make the names wider or narrower, so they are measured before the title is
    // drawn to the width of their column. The title is drawn here because resize() draws it only
    // for a new width.
    measureNames();
    _title->draw(style, widthOfNames());
    _contentSize = {};
    resize();
}

void VXGanttChart::setMaxRowIndex(int rows)
{
    // Stores the new number and compares the old one, so the same number again costs no layout.
    // The next modelChanged() sets it back to the number of tasks.
    if (std::exchange(_maxRowIndex, rows) != rows)
        resize();
}

// --- Layout

// Its two lines, at the blank that is closest to its middle
static QStringList halvesOf(const QString& name)
{
    const qsizetype middle = name.size() / 2;
    const qsizetype before = name.lastIndexOf(u' ', middle), after = name.indexOf(u' ', middle);
    // In "Roof tank pump" the middle is 7 and the blanks are at 4 and 9, so the second is closer
    // and the lines are "Roof tank" and "pump". If both are equally far the first is taken, and a
    // name without blanks stays whole.
    const qsizetype blank = before < 0 || (after >= 0 && after - middle < middle - before) ? after : before;
    return blank < 0 ? QStringList(name) : QStringList { name.left(blank), name.mid(blank + 1) };
}

void VXGanttChart::measureNames()
{
    // Remembered so that resize() can tell when other rows come into sight and the widths no
    // longer hold.
    _measuredRows = rowsInSight();
    QStringList names, halves;
    for (const VOGanttItem& task : tasksInSight()) {
        names.append(task.taskName);
        halves.append(halvesOf(task.taskName));
    }
    _widestName = _taskList->fittingWidth(names, _style);
    _widestHalf = _taskList->fittingWidth(halves, _style);
}

// The timeline keeps most of the room, and no task is pushed out of sight. Names take a second line before they take more of it, unless
// the rows are too low for that.
int VXGanttChart::widthOfNames() const
{
    const int least = GanttConstants::intTasksListW;
    const int usual = std::max(least, toInteger(0.2 * width()));
    const bool hasLowRows = heightForEach() < 1.1 * GanttConstants::intRowH;
    // Say the chart is 1000 wide, the least width 100, the widest name 360 and the widest half
    // 220. The usual width is 200; high rows make it 220, for names in two lines, and low ones
    // 300, the limit of three tenths.
    const int wanted = std::max(usual, std::min(hasLowRows ? _widestName : _widestHalf, toInteger(0.3 * width())));
    const auto besideTasks = [this](int end) { return toInteger(width()) - end - scaled(5); }; // which shows that the last one ends
    const int besideAll = besideTasks(_model->endOfTasks());
    // If the tasks fit whole beside the narrowest column, the names may take what is left over.
    // Otherwise they get the usual width, or more where the tasks that can be seen leave room.
    const int most = besideAll >= least ? besideAll : std::max(usual, besideTasks(endOfTasksBeside(usual)));
    // Neither wanted nor most is ever below least, and std::clamp needs that.
    return std::clamp(_widestName, least, std::min(wanted, most));
}

// Tasks that end there stay whole, and of longer ones the beginning is seen.
int VXGanttChart::endOfTasksBeside(int names) const
{
    const int room = toInteger(width()) - names, beginning = scaled(25);
    int last = 0;
    for (const VOGanttItem& task : tasksInSight()) {
        // The end date belongs to the task, so its bar ends where the next day begins.
        const int start = _model->timeline().xOf(task.startDate), end = _model->timeline().xOf(task.endDate.addDays(1));
        // With room for 500 and a beginning of 25, a task from 100 to 300 counts with 300 and one
        // from 400 to 700 with 425. One that starts at 480 is left out, as 505 is too far.
        if (task.startDate.isValid() && start + beginning <= room)
            last = std::max(last, end <= room ? end : start + beginning);
    }
    return last;
}

void VXGanttChart::resize()
{
    if (!isValidSize())
        return;
    if (_measuredRows != rowsInSight())
        measureNames();
    const int left = widthOfNames();
    // The list has to be filled again for its new width, even if the content stays as large as it
    // was. Hence the emptied size.
    if (left != _title->width()) {
        _title->draw(_style, left);
        _contentSize = {};
    }
    const double top = _title->height() - scaled(1); // the first line of the grid lies under the header's edge
    _holder->setSize(width(), height());
    _holder->setClipRect(_holder->rectBounds());
    _header->move(left, 0);
    _header->setSize(toInteger(width() - left), _title->height());
    _taskList->move(0, top);
    // Shorter by a row that would be cut, and the bars take the same height, so that names and
    // bars end together.
    _taskList->setSize(left, toInteger(height() - top) - heightOfCutRow());
    _barArea->move(left, top);
    _barArea->setSize(_header->width(), _taskList->height());
    pushContentSizes();
    drawFrame();
}

int VXGanttChart::heightForEach() const
{
    // The height if all rows shared the room. The lower bound of 1 keeps an empty chart from
    // dividing by zero.
    return toInteger(height() - _title->height()) / std::max(1, _maxRowIndex);
}

int VXGanttChart::leastHeightOfRows() const
{
    return std::max(1, toInteger(0.75 * GanttConstants::intRowH));
}

int VXGanttChart::rowsInSight() const
{
    const int ofUsualHeight = toInteger(height() - _title->height()) / std::max(1, GanttConstants::intRowH);
    // With room for 400 and a usual height of 40, the least is 30. Thirteen tasks get 30 each and
    // are all in sight; fourteen would get 28, so 10 + 1 rows are counted and the rest is scrolled
    // to.
    return heightForEach() < leastHeightOfRows() ? ofUsualHeight + 1 : _maxRowIndex;
}

QList<VOGanttItem> VXGanttChart::tasksInSight() const
{
    // The number of rows can be set higher than the number of tasks, and first() must not be asked
    // for more than there are.
    return _model->arrDataVO().first(std::clamp(rowsInSight(), 0, _model->itemsCount()));
}

// Where there is room, names in several lines get more, and so do few tasks, which would leave half the sheet empty. Tasks that nearly fit
// stand closer, and no row is cut at the lower edge.
int VXGanttChart::heightOfRows() const
{
    const int usual = std::max(1, GanttConstants::intRowH);
    const int least = leastHeightOfRows();
    const int room = toInteger(height() - _title->height());
    const int ofAll = heightForEach();
    // Five tasks in a room of 400 could have 80 each. They get the smaller of 56 and 53, which the
    // last line makes 52.
    const int ofFew = std::min(toInteger(1.4 * usual), 2 * ofAll / 3);
    // Half as much again if even a half is wider than the column and so needs more lines, a fifth
    // more if only the whole name is.
    const double forNames = _widestHalf > _title->width() ? 1.5 : _widestName > _title->width() ? 1.2 : 1;
    const int most = std::max(toInteger(forNames * usual), ofFew);
    // Too many tasks share the room among the rows in sight: fourteen in 400 count as 11 rows of
    // 36. If they all fit, they get their share, up to the most allowed.
    const int fitting = ofAll < least ? std::max(least, room / std::max(1, rowsInSight())) : std::min(ofAll, most);
    return std::max(1, fitting / 2 * 2); // an even one leaves the bars a row of pixels in the middle, for their tips
}

// What would be seen of one more row at the lower edge, if that reaches its bar
int VXGanttChart::heightOfCutRow() const
{
    const int room = toInteger(height() - _title->height());
    const int rowHeight = heightOfRows();
    const int rest = room % rowHeight;
    // In a room of 400, rows of 36 leave 4. These are taken off if they are more than the padding
    // above a bar; otherwise only blank space would show and 0 is returned.
    return _maxRowIndex * rowHeight > room && rest > GanttConstants::intRowItemPaddingV ? rest : 0;
}

void VXGanttChart::pushContentSizes()
{
    // Told to the model first, as the width of the timeline is read from it below.
    _model->setStageWidth(toInteger(width()));
    const int rowHeight = heightOfRows();
    // One row more than there are, and the height of a scroll bar, so that the last task can be
    // scrolled clear of the lower edge.
    const int rows = rowHeight * (_maxRowIndex + 1) + custom::EditorConstants::intScrollBarW() + scaled(1);
    const QSize size(_model->timeline().contentWidth(), std::max(toInteger(height()), rows) - toInteger(_title->height()));
    // Exchanged on a line of its own, because within the condition below it would be skipped
    // whenever the content size differs, and the old height would stay.
    const bool isSameHeight = std::exchange(_rowHeight, rowHeight) == rowHeight;
    if (std::exchange(_contentSize, size) == size && isSameHeight)
        return;
    // Heights and sizes go first and the model last, so the parts have their measures when they
    // receive the tasks.
    _taskList->setRowHeight(rowHeight);
    _barArea->setRowHeight(rowHeight);
    _header->setContentSize(size.width(), 0);
    _taskList->setContentSize(0, size.height());
    _barArea->setContentSize(size.width(), size.height());
    _header->setDataModel(_model);
    _taskList->setDataModel(_model);
    _barArea->setDataModel(_model);
}

void VXGanttChart::drawFrame()
{
    if (!isValidSize())
        return;
    const int border = scaled(1);
    graphics().clear();
    // The ground goes into the chart's own graphics and the edges into _frame, which was added
    // after the holder and is not covered by its parts.
    fillRect(graphics(), QRectF(0, 0, width(), height()), _style.bgColor);
    Graphics& frame = _frame->graphics();
    frame.clear();
    for (const QRectF& edge : { QRectF(0, 0, width(), border), QRectF(0, height() - border, width(), border), QRectF(0, 0, border, height()),
             QRectF(width() - border, 0, border, height()) })
        fillRect(frame, edge, _style.gridBorderColor);
    fillRect(frame, QRectF(_title->width() - border, 0, border, height()), _style.borderColor);
}

// --- Input

void VXGanttChart::activate()
{
    _barArea->addEventListener(Scroll::SCROLL, { this, &VXGanttChart::scrolled });
    _barArea->addEventListener(Scroll::SCROLL_COMPLETE, { this, &VXGanttChart::scrolled });
    addEventListener(GanttEventConstants::GANTT_DATES_CHANGE_OP, { this, &VXGanttChart::barDropped });
    followBars();
}

void VXGanttChart::deactivate()
{
    // Takes off both scroll listeners at once, with whatever else this chart listens to on the
    // bars.
    _barArea->removeEventListenersOf(this);
    removeEventListener(GanttEventConstants::GANTT_DATES_CHANGE_OP, { this, &VXGanttChart::barDropped });
}

void VXGanttChart::scrolled(Event& event)
{
    // Scrolling within the chart stays its own affair and does not reach the parents.
    event.stopPropagation();
    followBars();
}

void VXGanttChart::followBars()
{
    // The bars lead: the header follows them sideways and the names up and down. It is also called
    // on activation, so that the three start out aligned.
    _header->doManualHorizontalScroll(_barArea->horizontalScrollPosition());
    _taskList->doManualVerticalScroll(_barArea->verticalScrollPosition());
}

void VXGanttChart::barDropped(DataEvent& event)
{
    // The chart handles the drop itself, so the event ends here. Its data hold the row, the
    // duration and both dates, which go unchanged into the operation.
    event.stopImmediatePropagation();
    const Value& asked = event.data;
    run(make<GanttDatesChangeOperation>(
        asked[u"row"_s].toInteger(), asked[u"duration"_s].toInteger(), asked[u"startDate"_s].toText(), asked[u"endDate"_s].toText()));
}

// --- Edits

void VXGanttChart::doDataProviderChangeOperation(const Xml& node)
{
    if (node)
        run(make<GanttDataChangeOperation>(node));
}

void VXGanttChart::doGanttPropertyChangeOperation(const QString& name, const QString& value)
{
    if (!name.isEmpty())
        run(make<GanttPropertyChangeOperation>(name, value));
}

void VXGanttChart::doPropertyChangeOperation(const custom::VOFloaterProperty& change)
{
    // Here value holds the name of the property and value2 its new value. Changes of other kinds
    // are ignored.
    if (change.isValidAssetType() && change.property == u"propertyUpdate")
        doGanttPropertyChangeOperation(change.value.toText(), change.value2.toText());
}

void VXGanttChart::setCommonOpCallBackFunctions(table::UndoableStep& operation)
{
    operation.setFnStoreOperation({ this, &VXGanttChart::storeOperation });
    operation.setFnChangeSlide(_fnChangeSlideView);
    operation.setFnUndoRedoUpdate(_fnUndoRedoDataUpdate);
}

void VXGanttChart::storeOperation(table::UndoableStep& operation)
{
    // The chart does not keep the step. It sends it upwards in an event, for a parent that
    // collects steps to undo.
    dispatch<EditorEvent>(GanttEventConstants::STORE_OPERATION, record({ { u"op"_s, &operation } }), Bubbles::Yes);
}

void VXGanttChart::run(const Ref<BaseOperation>& operation)
{
    // Callbacks and model are set before doOperation(), which may finish at once and then needs
    // them.
    operation->setFnCallback({ this, &VXGanttChart::operationEnded });
    setCommonOpCallBackFunctions(*operation);
    operation->setGanttModel(_model);
    operation->doOperation();
}

// Also a drag may have changed the range of dates, and with it the place of everything.
void VXGanttChart::operationEnded()
{
    // The slide element gets the data only if they hang in a larger document. It is told before
    // the layout, and UPDATE_VIEW comes last, so its listeners find the chart up to date.
    if (auto* host = as<presentation::SlideElement>(parent()); host && dataProvider().parent())
        host->setData(dataProvider());
    modelChanged();
    dispatch<EditorEvent>(GanttEventConstants::UPDATE_VIEW, Value(), Bubbles::Yes);
}

} // namespace rillex::gantt
