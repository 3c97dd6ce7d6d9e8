/*
 * Stacks cells, lines and selection in one container and lays them out for the model's table.
 * refreshData() takes theme and counts from the model; resize() then splits the area into whole
 * pixels, places the cells, widens columns for tight texts and fits the selection and lines over
 * the result. Later changes of text or style come through textsChanged(), which repeats the layout
 * only where the widths may depend on them.
 */
#include "table/view/grid_table.h"

#include "custom/events/editor_event.h"
#include "runtime/display/shape.h"
#include "runtime/display/stage.h"
#include "runtime/xml/author_log.h"
#include "table/playback/highlight_walk.h"
#include "table/theme/theme_style_model.h"

#include <numeric>

namespace rillex::table {

namespace {

// The last one takes the pixels that rounding has left. Where it would be much larger than the others, each of them takes one.
LineSizes flushSizes(int count, const Xml& lines, int available)
{
    LineSizes sizes = TableUtils::shareLength(count, lines, available);
    // With 5 lines of 20 in 103, 3 are lost and the last line becomes 23. With 5 lines of 4 in 23,
    // a last one of 7 would stand out, so the last three become 5. The test against count comes
    // before last(), which an empty list does not have.
    const int lost = available - std::accumulate(sizes.size.cbegin(), sizes.size.cend(), 0);
    if (lost > 0 && lost < count && 4 * lost > sizes.size.last())
        std::for_each(sizes.size.end() - lost, sizes.size.end(), [](int& size) { ++size; });
    // No line gets more than is left, and the last gets exactly that: 60, 60 and 20 in 100 become
    // 60, 40 and 0.
    int rest = available;
    for (int& size : sizes.size) {
        size = &size == &sizes.size.last() ? rest : std::min(size, rest);
        rest -= size;
    }
    return sizes;
}

} // namespace

// The order of the children is the order of drawing, with the selection on top. The container has
// to be declared before the members that are added to it.
GridTable::GridTable(CellModel& table)
    : CustomSprite(custom::Input::On, custom::Input::On),
      _cellModel(&table),
      _voTheme(&ThemeStyleModel::instance().getThemeVO({})),
      _gridContainer(addChild(make<Sprite>())),
      _cells(_gridContainer->addChild(make<GridCellHolder>(table))),
      _lines(_gridContainer->addChild(make<Shape>())),
      _selector(_gridContainer->addChild(make<GridSelector>(*this))),
      _walk(make<HighlightWalk>(*this))
{
    GridConstants::FONT_FAMILY_CELL = custom::EditorConstants::fontFamilyApp().regular;
    _gridContainer->setAcceptsPointer(false); // the lines let the pointer through to the cells
    _cells->setEditable(true);
    addEventListener(Event::AddedToStage, { this, &GridTable::listenToKeys });
    addEventListener(Event::RemovedFromStage, { this, &GridTable::leaveStage });
    addEventListener(Event::Deactivate, { this, &GridTable::peopleLeft });
    addEventListener(Event::Activate, { this, &GridTable::peopleCameBack });
    addEventListener(FocusEvent::Out, { this, &GridTable::keyboardLeft });
    addEventListener(PointerEvent::Down, { this, &GridTable::mouseDownTableHandler });
    addEventListener(GridCell::CELL_EDIT_COMPLETE, { this, &GridTable::cellEditCompleteHandler });
    addEventListener(GridCell::CELL_TOGGLE_COMPLETE, { this, &GridTable::cellToggleCompleteHandler });
}

// Defined here, where HighlightWalk is a complete type; the header only names it. The conversion
// in walk() needs this too.
GridTable::~GridTable() = default;

StepWalk& GridTable::walk() const
{
    return *_walk;
}

void GridTable::refreshData()
{
    // The press, the edit, the walk and the selection belong to the cells as they were, so they
    // end before the new counts are read.
    endPress();
    completeCellEdit();
    _walk->leave();
    _selector->clearSelector();
    const QString theme = _cellModel->gridTheme();
    _voTheme = &ThemeStyleModel::instance().getThemeVO(theme);
    // An unknown name yields another theme, which shows by its differing ID.
    if (_voTheme->layoutID != theme)
        tellAuthorOfReplacement(_cellModel->xmlGrid(), u"there is no table theme \"%1\""_s.arg(theme), _voTheme->layoutID);
    // Without a grid in the model both counts are 0, and the layout runs with no lines.
    _rowCount = _cellModel->xmlGrid() ? _cellModel->rowCount() : 0;
    _columnCount = _cellModel->xmlGrid() ? _cellModel->columnCount() : 0;
    _cells->setRowColumnCount(_rowCount, _columnCount);
    resize();
    _cells->setThemeStyle(*_voTheme, _voStyle);
    // The looks set just above can change the room that texts need, so the layout from resize()
    // may have to be done again.
    textsChanged();
    dataRefreshed();
}

void GridTable::setVoStyle(const VOGridStyle& style)
{
    // The exchange stores the new style and hands back the old one for the comparison.
    if (std::exchange(_voStyle, style) == style)
        return;
    _cells->setThemeStyle(*_voTheme, style);
    textsChanged();
}

void GridTable::setColorOfLines(quint32 color)
{
    if (std::exchange(_lineLooks.color, color) != color)
        drawBG();
}

void GridTable::setEditInline(bool editInline)
{
    if (editInline == _editInline)
        return;
    endPress();
    clearSelector();
    _walk->leave();
    _editInline = editInline;
    _cells->setEditable(editInline);
}

void GridTable::deactivate()
{
    // Only _isActive is turned off, so activate() brings input back, but not the selection.
    endPress();
    clearSelector();
    _isActive = false;
}

void GridTable::dispatchUpdateViewEvent()
{
    dispatch<custom::EditorEvent>(TableEventConstants::UPDATE_VIEW, Value(), Bubbles::Yes);
}

// --- Places

QRectF GridTable::getCellDimensions(int row, int column) const
{
    const GridCell* cell = getCellInstance(row, column);
    // With lines of 2, a cell at 50 that is 30 wide gives a box from 48 that is 32 wide.
    return cell ? cell->rectBounds().adjusted(-_voTheme->borderThickness, -_voTheme->borderThickness, 0, 0) : QRectF();
}

QRectF GridTable::rectTableViewBoundsGlobal() const
{
    const DisplayObject* view = parent() ? static_cast<const DisplayObject*>(parent()) : this;
    return view->worldMatrix().mapRect(QRectF(0, 0, view->width(), view->height()));
}

void GridTable::resize()
{
    if (!isValidSize())
        return;
    updateColumnRowDimensions();
    // Shared looks are dropped before the cells change size and shared again only once the widths
    // are final.
    _cells->forgetSharedLooks();
    _cells->setRowColumnDimensions(_rowSizes.size, _columnSizes.size);
    widenForTexts();
    _cells->shareLooksOfTexts();
    _selector->move(_cells->x(), _cells->y());
    // Forced, because the cells inside can have moved while the total size stayed the same.
    _selector->setSize(_cells->width(), _cells->height(), custom::Force::Yes);
    drawBG();
    resizeComplete();
}

void GridTable::textsChanged()
{
    // Columns that were widened may be able to shrink again, and tight ones may need to grow;
    // otherwise the sizes stand.
    if (_hasWidened || _cells->isTight())
        resize();
}

// Columns share the width as people have said, or else equally, unless the texts of one need more.
void GridTable::widenForTexts()
{
    const auto isGiven = [](const Xml& column) { return !column.attribute(GridConstants::ATTRIBUTE_PERCENT).isEmpty(); };
    // One column with a given width is enough to rule out widening for the whole table. The result
    // is kept for textsChanged().
    _hasWidened = _cells->isTight() && std::ranges::none_of(_cellModel->xmlColumns().elements(), isGiven);
    if (!_hasWidened)
        return;
    TableUtils::balance(_columnSizes, _cells->widthsForTexts());
    _cells->setRowColumnDimensions(_rowSizes.size, _columnSizes.size);
}

void GridTable::updateColumnRowDimensions()
{
    const int frame = _voTheme->borderGridThickness;
    // A width of 400 with a frame of 3 and a header of 30 leaves 364; an area too small for both
    // ends at 0.
    QSize area = (QSize(toInteger(width()) - 2 * frame, toInteger(height()) - 2 * frame) - _headerRoom).expandedTo({ 0, 0 });
    // Five rows of 20 take 100 of a height of 300. Fixed rows do not pass through flushSizes(), so
    // they are not cut to the area.
    if (_fixedRowSize > 0)
        area.setHeight(std::min(area.height(), _fixedRowSize * _rowCount));
    _columnSizes = flushSizes(_columnCount, _cellModel->xmlColumns(), area.width());
    _rowSizes = _fixedRowSize > 0 ? TableUtils::fixedLength(_rowCount, _fixedRowSize) : flushSizes(_rowCount, _cellModel->xmlRows(), area.height());
    _cells->move(_headerRoom.width() + frame, _headerRoom.height() + frame);
    _cells->setSize(area.width(), area.height());
}

void GridTable::removeAllItems()
{
    // What refers to cells goes before the cells do, and the model is emptied last. The grid takes
    // no input until activate().
    endPress();
    _isActive = false;
    _walk->leave();
    _selector->clearSelector();
    _cells->removeAllItems();
    _rowCount = _columnCount = 0;
    CustomSprite::removeAllItems();
    _cellModel->reset();
}

} // namespace rillex::table
