/*
 * Shows a model in its grid, keeps grid and frame at the place that the model gives in percent,
 * and turns a drag of the frame back into percentages. New data is bound first and then shown,
 * which settles whether there is a frame, sizes the parts and fills the grid. During a drag _drag
 * holds what was gripped and only the frame moves; at the end an operation stores the place, and
 * its callback resizes the table. setGrid() has to come before all of this, as _grid is used
 * without a check.
 */
#include "table/editor/base_table_view.h"

#include "custom/events/editor_event.h"
#include "grid/format/data_type_constants.h"
#include "table/operation/structure_operations.h"

namespace rillex::table {

using namespace GridConstants;

namespace {

// Where a table begins along one side of its view, and how long it is.
std::pair<int, int> spanIn(double room, int placePercent, int sizePercent)
{
    // In a room of 640 a size of 50 percent is 320 long; a place of 10 percent starts it at 64, a
    // negative one at 160, the middle.
    const int length = toInteger(room * sizePercent / 100);
    return { toInteger(placePercent >= 0 ? room * placePercent / 100 : (room - length) / 2), length };
}

// The same after a drag: its start follows the pointer, or its end, or neither, and then all of it moves.
std::pair<int, int> draggedSpan(std::pair<double, double> span, double room, double pointer, double grip, bool startFollows, bool endFollows)
{
    const auto [start, end] = span;
    const int least = toInteger(room * MINIMUM_TABLE_PERCENT_SIZE / 100);
    // The start is held to room minus length: in a room of 600, a span of 300 gripped at 20 with
    // the pointer at 700 starts at 300, not 680. The limit of 0 comes last, so a table longer than
    // its room starts at the edge.
    if (!startFollows && !endFollows) // its handle lies outside the table, so the pointer may lie outside the view
        return { toInteger(std::max(std::min(pointer - grip, room - (end - start)), 0.0)), toInteger(end - start) };
    const double at = std::clamp(std::trunc(pointer), 0.0, room);
    // A side that is dragged stops short of the other by the least length. If that is 60, a span
    // from 100 to 400 whose start follows the pointer to 380 becomes 340 to 400.
    const int newStart = toInteger(std::max(startFollows ? std::min(at, end - least) : start, 0.0));
    const double newEnd = std::max<double>(endFollows ? at : end, newStart + least);
    return { newStart, toInteger(std::min(newEnd, room) - newStart) };
}

} // namespace

BaseTableView::BaseTableView(const VOTableView& options) : CustomSprite(custom::Input::On, custom::Input::On), _voTableView(options)
{
    updateScaleFactor(appScaleFactor);
    addEventListener(TableEventConstants::SHOW_RESIZERS, { this, &BaseTableView::showResizersHandler });
}

BaseTableView::~BaseTableView()
{
    TableModel::instance().removeDocImages(); // the next document may have others under the same paths
}

void BaseTableView::setGrid(const Ref<BaseGridTableEditor>& grid)
{
    // At index 0 the grid lies beneath the frame, which createResizer() adds on top.
    _grid = addChildAt(grid, 0);
}

// --- The table

void BaseTableView::draw(const Xml& node)
{
    // Keeps the view alive until the end, since a listener to the first event may let go of it
    // before the second is sent.
    const Ref<BaseTableView> alive = this;
    setDataProvider(node);
    dispatch(Event::Complete, Bubbles::Yes);
    dispatch<custom::EditorEvent>(TableEventConstants::UPDATE_VIEW, Value(), Bubbles::Yes);
}

void BaseTableView::setDataProvider(const Xml& node)
{
    bindModel(node ? node : newNode(STR_DEFAULT_GRID_XML));
    showData();
}

void BaseTableView::createTableDataProvider(int rows, int columns, int viewType)
{
    Xml node = newNode(STR_DEFAULT_GRID_XML);
    node.setAttribute(ATTRIBUTE_GRID_TYPE, std::max(viewType, 0));
    // A table has at least one row and one column, so a count of 0 or less becomes 1.
    node.setAttribute(ATTRIBUTE_GRID_ROW_COUNT, std::max(rows, 1));
    node.setAttribute(ATTRIBUTE_GRID_COLUMN_COUNT, std::max(columns, 1));
    setDataProvider(node);
}

void BaseTableView::bindModel(const Xml& node)
{
    if (_grid->isCellEditing()) // what is being typed belongs to the old table
        _grid->clearSelector();
    _cellModel->setGridDataProvider(node);
}

void BaseTableView::showData()
{
    // Comes first because the bound model decides whether there is a frame, and resize() then
    // places a new one along with the grid.
    createResizer();
    resize();
    _grid->refreshData();
    // resize() returns early while the view has no valid size, and then this is the only call that
    // draws the background.
    drawBG();
}

QList<presentation::ImageRecord> BaseTableView::getImageAssets() const
{
    QList<presentation::ImageRecord> images;
    for (const Xml& cell : _cellModel->xmlCells().elements()) {
        if (VOFormatCell(cell).dataType != DataTypeConstants::TYPE_IMAGE)
            continue;
        const QString path = VOGraphicCell(cell).path;
        if (const QImage picture = TableModel::instance().getDocImage(path).bmpd; !picture.isNull())
            images.append({ path, picture });
    }
    return images;
}

void BaseTableView::setVoStyle(const VOGridStyle& style)
{
    _voStyle = style;
    _grid->setVoStyle(style);
    drawBG();
}

void BaseTableView::setEditInline(bool editInline)
{
    if (!editInline)
        cancelDrag();
    _grid->setEditInline(editInline);
}

void BaseTableView::deactivate()
{
    cancelDrag();
    _grid->deactivate();
}

// --- Its place

QSize BaseTableView::sizePercent() const
{
    constexpr int largest = 1000; // editors store 100 at most, but a document may say anything
    // Zero and negative sizes count as 100, and 1500 is cut to 1000.
    const auto valid = [](int percent) { return percent > 0 ? std::min(percent, int(largest)) : 100; };
    return { valid(_cellModel->gridWidthPercent()), valid(_cellModel->gridHeightPercent()) };
}

QRectF BaseTableView::tableBox() const
{
    const auto [left, across] = spanIn(width(), _cellModel->gridXPercent(), sizePercent().width());
    const auto [top, down] = spanIn(height(), _cellModel->gridYPercent(), sizePercent().height());
    return QRectF(left, top, across, down);
}

void BaseTableView::resize()
{
    const Ref<BaseTableView> alive = this;
    if (!isValidSize())
        return;
    const QRectF box = tableBox();
    for (const Ref<CustomSprite>& part : { Ref<CustomSprite>(_grid), Ref<CustomSprite>(_resizer) }) { // a listener may clear the view
        // There may be no frame. The list has its own references, so both parts last through the
        // loop even if the view drops them.
        if (part) {
            part->move(box.x(), box.y());
            part->setSize(box.width(), box.height());
        }
    }
    drawBG();
}

void BaseTableView::doGridSizeChangeOperation(const QString& property, int value)
{
    changePlace(make<TableSizeChangeOperation>(value, property));
}

void BaseTableView::doGridDimensionChangeOperation(int x, int y, int width, int height)
{
    changePlace(make<TableDimensionsChangeOperation>(x, y, width, height));
}

void BaseTableView::changePlace(const Ref<BaseOperation>& operation)
{
    _grid->runOperation(operation, { this, [this](ModifiedCells&, int, int) {
                                        resize();
                                        _grid->clearSelector();
                                        dispatch<custom::EditorEvent>(TableEventConstants::UPDATE_VIEW, Value(), Bubbles::Yes);
                                    } });
}

// --- The frame

void BaseTableView::setResizeable(bool resizeable)
{
    _resizeable = resizeable;
    createResizer();
    resize();
}

void BaseTableView::createResizer()
{
    if (!_resizeable || _cellModel->gridViewType() != TABLE_VIEW_ONLY) {
        // The handlers of a drag use _resizer without a check once _drag is set, so a drag must
        // never outlast its frame.
        _drag.reset();
        rillex::release(_resizer);
        return removeChild(std::exchange(_resizer, {}));
    }
    // A frame that is there already is kept, or it would be replaced and lose its drag.
    if (_resizer)
        return;
    _resizer = addChild(make<GridResizer>());
    _resizer->setVisible(false);
    _resizer->addEventListener(GridResizer::RESIZE_TABLE_BEGIN, { this, &BaseTableView::resizeBeginHandler });
    _resizer->addEventListener(GridResizer::RESIZE_TABLE_PROGRESS, { this, &BaseTableView::resizeProgressHandler });
    _resizer->addEventListener(GridResizer::RESIZE_TABLE_COMPLETE, { this, &BaseTableView::resizeCompleteHandler });
}

void BaseTableView::showResizersHandler(DataEvent& event)
{
    event.stopImmediatePropagation();
    if (!_resizer || _drag)
        return;
    _resizer->setVisible(_grid->editInline() && event.data[u"show"_s].toFlag());
}

void BaseTableView::resizeBeginHandler(DataEvent& event)
{
    // Set before the selection is cleared: a SHOW_RESIZERS event that follows from that is then
    // ignored, and can't hide the frame in mid-drag.
    _drag = Drag { _resizer->handle(event.data[u"type"_s].toText())->edges(), _resizer->pointerPosition() };
    _grid->clearSelector();
}

// Only the frame follows the pointer; the table does when the drag is over.
void BaseTableView::resizeProgressHandler()
{
    if (!_drag)
        return;
    // Measured from the grid, which stays put during the drag, so each step starts from the same
    // box and rounding doesn't add up.
    const QRectF box = _grid->rectBounds();
    const QPointF pointer = pointerPosition();
    const auto [edges, grip] = *_drag;
    const auto [left, across] = draggedSpan({ box.left(), box.right() }, width(), pointer.x(), grip.x(), edges & Qt::LeftEdge, edges & Qt::RightEdge);
    const auto [top, down] = draggedSpan({ box.top(), box.bottom() }, height(), pointer.y(), grip.y(), edges & Qt::TopEdge, edges & Qt::BottomEdge);
    _resizer->move(left, top);
    _resizer->setSize(across, down);
}

void BaseTableView::resizeCompleteHandler()
{
    const Ref<BaseTableView> alive = this;
    if (!_drag)
        return;
    resizeProgressHandler();
    // A side that the drag has left alone keeps its percentage: pixels are cut, and would take one off each time.
    const auto percentOf = [](double pixels, double room, int stored) {
        // In a room of 333 a stored 50 gives 166 pixels; worked back, these would be 49, so the 50
        // stays. A stored -1 is never kept: a table from the middle gets the percentage of where
        // its frame now lies.
        return stored >= 0 && toInteger(room * stored / 100) == pixels ? stored : toInteger(pixels * 100 / room);
    };
    const QRectF frame = _resizer->rectBounds();
    doGridDimensionChangeOperation(percentOf(frame.x(), width(), _cellModel->gridXPercent()),
        percentOf(frame.y(), height(), _cellModel->gridYPercent()), percentOf(frame.width(), width(), sizePercent().width()),
        percentOf(frame.height(), height(), sizePercent().height()));
    _drag.reset();
}

// Once editing is over, nobody would store the step of a release.
void BaseTableView::cancelDrag()
{
    // Emptied before endDrag(), so that a completion event coming from there finds no drag and
    // stores nothing. resize() then puts the frame back onto the table.
    if (!std::exchange(_drag, std::nullopt))
        return;
    _resizer->endDrag();
    resize();
}

void BaseTableView::removeAllItems()
{
    _drag.reset();
    CustomSprite::removeAllItems();
    _resizer = nullptr;
    TableModel::instance().removeDocImages();
}

} // namespace rillex::table
