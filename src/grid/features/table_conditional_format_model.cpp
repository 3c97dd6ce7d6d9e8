/*
 * Keeps a table's conditional formats as stored nodes and, by identifier, as objects worked out
 * from them. A third part is the links in the cell nodes: showing a cell starts from its links,
 * while recalculation asks the objects which cells they cover. Storing a format therefore goes
 * from the node to the object to the links. A stored node may have no object, when the budget ran
 * out while the formats were bound, so a lookup by identifier can give null even for a known
 * format.
 */
#include "grid/features/table_conditional_format_model.h"

#include "grid/formula/formula_manager.h"
#include "grid/model/cell_model.h"
#include "grid/model/sm_guid.h"
#include "runtime/object/budget.h"
#include "runtime/xml/author_log.h"

namespace rillex::grid {

using namespace GridConstants;

void TableConditionalFormatModel::setDataProvider(const Xml& conditionalFormats)
{
    _dataProvider = conditionalFormats;
    _formats.clear();
    Budget cells(Charge::FormulaCells);
    for (Xml format : conditionalFormats.elements()) {
        // Done before the budget is asked, so that formats which are not worked out can still be
        // found and deleted by their identifier.
        if (format.attribute(ATTRIBUTE_ID).isEmpty())
            format.setAttribute(ATTRIBUTE_ID, SMGUID::create());
        if (cells.isExceeded())
            continue;
        workOut(format);
        // The cost grows with the number of covered cells, which is known only once the format is
        // worked out. The one that overdraws the budget thus still has its object.
        if (!cells.spend(formulaCellsOfDetails * getConditionalFormatVO(format.attribute(ATTRIBUTE_ID))->arrCells().size()))
            logFault(format, u"there are more conditional formats than can be shown in time"_s);
    }
}

void TableConditionalFormatModel::workOut(const Xml& format)
{
    // Replaces the object held under the same identifier. Plain pointers taken from
    // getConditionalFormatVO before this call must not be used after it.
    _formats.insert(format.attribute(ATTRIBUTE_ID), make<VOConditionalFormatData>(&_table, format));
}

// What there is

XmlList TableConditionalFormatModel::getAllConditionalFormats() const
{
    return _dataProvider.copy().elements();
}

QList<Ref<VOConditionalFormatData>> TableConditionalFormatModel::voConditionalFormats() const
{
    return _formats.values();
}

VOConditionalFormatData* TableConditionalFormatModel::getConditionalFormatVO(const QString& id) const
{
    return _formats.value(id);
}

VOConditionalFormatData* TableConditionalFormatModel::getConditionalFormatVOByCellRange(const QString& range) const
{
    XmlList formats = _dataProvider.elements();
    formats.removeIf([&](const Xml& format) { return format.attribute(ATTRIBUTE_FORMAT_CELL_RANGE) != range; });
    // Two formats with the same range leave it open which is meant, so that gives null, as an
    // empty range does.
    const bool isClear = !range.isEmpty() && formats.size() == 1;
    return isClear ? getConditionalFormatVO(formats.constFirst().attribute(ATTRIBUTE_ID)) : nullptr;
}

CellConditionalFormats TableConditionalFormatModel::getCellConFormatVO(const QString& cellID) const
{
    CellConditionalFormats shown;
    // Below any order from 0 up, so the first icon set with such an order is taken. After that the
    // highest wins, and of equal ones the first linked: orders 2, 5, 5 show the second.
    int iconOrder = -1;
    for (const Xml& link : _table.cells().getCellXMLByID(cellID).child(NODE_CONDITIONAL_FORMAT_DEPS).elements()) {
        const VOConditionalFormatData* format = getConditionalFormatVO(link.attribute(ATTRIBUTE_ID));
        const VOConditionalFormatCell* result = format ? format->getCellFormatVO(cellID) : nullptr;
        // A link can outlive what it stands for: the format may have no object, or its range may
        // no longer cover the cell.
        if (!result)
            continue;
        if (format->type() != u"iconSet") {
            shown.colors.append({ *result, format->order() });
        } else if (format->order() > iconOrder) {
            shown.iconSetVO = *result;
            iconOrder = format->order();
        }
    }
    // Ascending, and stable so that formats of equal order stay in the order of the cell's links.
    std::stable_sort(shown.colors.begin(), shown.colors.end(), [](const auto& a, const auto& b) { return a.order < b.order; });
    return shown;
}

// Storing

Xml TableConditionalFormatModel::storedLike(const Xml& format) const
{
    const QString id = format.attribute(ATTRIBUTE_ID);
    // The identifier goes before type and range. An empty one is not searched for, since it names
    // no format.
    if (const Xml same = id.isEmpty() ? Xml() : _dataProvider.childWith(ATTRIBUTE_ID, id))
        return same;
    for (const Xml& stored : _dataProvider.elements()) {
        if (stored.attribute(ATTRIBUTE_FORMAT_TYPE) == format.attribute(ATTRIBUTE_FORMAT_TYPE)
            && stored.attribute(ATTRIBUTE_FORMAT_CELL_RANGE) == format.attribute(ATTRIBUTE_FORMAT_CELL_RANGE))
            return stored;
    }
    return {};
}

Xml TableConditionalFormatModel::addConditionalFormatXML(const Xml& format)
{
    if (!format || !_dataProvider)
        return {};
    Xml added = format;
    if (Xml replaced = storedLike(format)) {
        // Found by type and range, not by identifier. The newcomer takes over the old identifier,
        // so the links already in the cells still lead to it, and the old place in the order.
        if (replaced.attribute(ATTRIBUTE_ID) != format.attribute(ATTRIBUTE_ID)) {
            added.setAttribute(ATTRIBUTE_ID, replaced.attribute(ATTRIBUTE_ID));
            added.setAttribute(u"order"_s, replaced.attribute(u"order"_s));
        }
        replaced.replaceWith(added);
    } else {
        if (format.attribute(ATTRIBUTE_ID).isEmpty())
            added.setAttribute(ATTRIBUTE_ID, SMGUID::create());
        // Counted before the node is appended: with three formats stored, the fourth gets 4.
        if (format.attribute(u"order"_s).isEmpty())
            added.setAttribute(u"order"_s, _dataProvider.childCount() + 1);
        _dataProvider.append(added);
    }
    // Comes last, because the object is filed under the identifier settled above.
    workOut(added);
    return added;
}

Xml TableConditionalFormatModel::resolveConditionalFormatNode(const Xml& format, ModifiedCells* modified)
{
    const Xml stored = addConditionalFormatXML(format);
    if (!stored)
        return {};
    const QString id = stored.attribute(ATTRIBUTE_ID);
    // Never null here, since storing has just worked the format out.
    for (const VOBaseCell& cell : getConditionalFormatVO(id)->arrCells())
        link(cell.dataProvider, id, modified);
    return stored;
}

void TableConditionalFormatModel::link(const Xml& cell, const QString& id, ModifiedCells* modified)
{
    Xml links = Xml(cell).ensureChild(NODE_CONDITIONAL_FORMAT_DEPS);
    if (!links.childWith(ATTRIBUTE_ID, id))
        links.append(NODE_CONDITIONAL_FORMAT_TARGET).setAttribute(ATTRIBUTE_ID, id);
    // Recorded even when the link was there before, as the format behind it may be a new one.
    recordIn(modified, cell);
}

// Deleting

Xml TableConditionalFormatModel::deleteConditionalFormatXML(const QString& id)
{
    Xml removed = id.isEmpty() ? Xml() : _dataProvider.childWith(ATTRIBUTE_ID, id);
    removed.remove();
    // The links in the cells stay; deleteConditionalFormatNode removes those.
    _formats.remove(id);
    return removed;
}

QString TableConditionalFormatModel::deleteConditionalFormatNode(const QString& id, ModifiedCells* modified)
{
    const Xml removed = deleteConditionalFormatXML(id);
    if (!removed)
        return {};
    // Goes through all the cells of the table, not just the format's range, since cells that the
    // range has left may still carry a link.
    for (const Xml& cell : _table.xmlCells().elements()) {
        Xml link = cell.child(NODE_CONDITIONAL_FORMAT_DEPS).childWith(ATTRIBUTE_ID, id);
        if (!link)
            continue;
        link.remove();
        recordIn(modified, cell);
    }
    return removed.toString();
}

void TableConditionalFormatModel::deleteConditionalFormatOfCellRange(const QString& range, ModifiedCells* modified)
{
    if (range.isEmpty())
        return;
    for (const CellPosition& position : _table.getCellIndicesInRange(range)) {
        const Xml cell = _table.cells().getCellXML(position.row, position.column);
        Xml links = cell.child(NODE_CONDITIONAL_FORMAT_DEPS);
        if (!links)
            continue;
        links.remove();
        recordIn(modified, cell);
    }
    for (const Xml& format : _dataProvider.elements()) {
        // Compares the text of the range, so a format that merely overlaps stays stored.
        if (format.attribute(ATTRIBUTE_FORMAT_CELL_RANGE) == range)
            deleteConditionalFormatNode(format.attribute(ATTRIBUTE_ID), modified);
    }
}

// Following the cells

void TableConditionalFormatModel::shiftRanges(Line line, int index, Shift shift, ModifiedCells* modified)
{
    for (Xml format : _dataProvider.elements()) {
        const QString id = format.attribute(ATTRIBUTE_ID);
        const QString range = format.attribute(ATTRIBUTE_FORMAT_CELL_RANGE);
        const QString moved = FormulaManager::shiftRange(range, line, index, shift);
        if (moved == range)
            continue;
        // Nothing of the range is left, so its format goes too.
        if (moved.isEmpty()) {
            deleteConditionalFormatNode(id, modified);
            continue;
        }
        // Set before the object is asked for, so that formats without one follow their cells as
        // well.
        format.setAttribute(ATTRIBUTE_FORMAT_CELL_RANGE, moved);
        if (!getConditionalFormatVO(id)) // there were too many
            continue;
        workOut(format);
        for (const VOBaseCell& cell : getConditionalFormatVO(id)->arrCells()) {
            // Cells that moved brought their links along; the new line's have none. A range of
            // four rows that takes in a row inserted at index 2 grows to five, and links are added
            // in row 2 alone.
            if (shift == Shift::Inserted && (line == Line::Row ? cell.rowIndex : cell.columnIndex) == index)
                link(cell.dataProvider, id, modified);
        }
    }
}

VOConditionalFormatData* TableConditionalFormatModel::updateConditionalFormatVOData(const QString& id)
{
    VOConditionalFormatData* format = getConditionalFormatVO(id);
    if (format)
        format->updateData();
    return format;
}

static void update(VOConditionalFormatData& format, ModifiedCells* modified)
{
    format.updateData();
    // Takes in the unedited cells as well, since the format was worked out anew for its whole
    // range.
    for (const VOBaseCell& covered : format.arrCells())
        recordIn(modified, covered.dataProvider);
}

// A format's own cells tell, not the links: cells that came into its range later have none, but count all the same.
void TableConditionalFormatModel::updateConditionalFormatDependencies(const XmlList& cells, ModifiedCells* modified)
{
    // Read as const, or the loop could make Qt copy the shared hash.
    for (const Ref<VOConditionalFormatData>& format : std::as_const(_formats)) {
        const auto isCovered = [&](const Xml& cell) { return format->getCellFormatVO(cell.attribute(ATTRIBUTE_ID)); };
        if (std::any_of(cells.begin(), cells.end(), isCovered))
            update(*format, modified);
    }
}

void TableConditionalFormatModel::updateAllConditionalFormats(ModifiedCells* modified)
{
    for (const Ref<VOConditionalFormatData>& format : std::as_const(_formats))
        update(*format, modified);
}

} // namespace rillex::grid
