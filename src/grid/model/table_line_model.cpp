/*
 * Keeps the nodes of a table's rows or columns, which differ here by what _names holds: the start
 * of a name, the attribute for the size and the XML of a new node. Nodes are added, removed and
 * moved through _index, so that it stays in step with the container. setDataProvider() has to come
 * first, as resolveNode() makes nothing without a container.
 */
#include "grid/model/table_line_model.h"

#include "grid/model/modified_cells.h"

namespace rillex::grid {

using namespace GridConstants;

static std::optional<NodeIndex::Place> placeOfLine(const Xml& node)
{
    const int index = node.integer(ATTRIBUTE_INDEX, -1);
    return NodeIndex::isUsable(index) ? std::optional(NodeIndex::Place(index)) : std::nullopt;
}

TableLineModel::TableLineModel(CellModel& table, const Names& names) : BaseTableModel(table), _names(names), _index(placeOfLine) {}

void TableLineModel::setDataProvider(const Xml& container)
{
    _dataProvider = container;
    _index.setContainer(container);
}

QString TableLineModel::defaultName(int index) const
{
    return _names.line + QString::number(index + 1);
}

Xml TableLineModel::resolveNode(int index)
{
    if (!_dataProvider || index < 0)
        return {};
    // Takes any node at that index: node() gives none where two share it, and a further one would
    // be made.
    Xml line = _index.anyAt(NodeIndex::Place(index));
    if (!line) {
        line = newNode(_names.newNode);
        line.setAttribute(ATTRIBUTE_INDEX, QString::number(index));
        // The index is set before this, since placeOfLine() reads it from the node.
        _index.append(line);
    }
    // Stored nodes without a name get theirs here too: a column with index 2 becomes "Column3".
    if (line.attribute(ATTRIBUTE_NAME).isEmpty())
        line.setAttribute(ATTRIBUTE_NAME, defaultName(index));
    return line;
}

Xml TableLineModel::removeNode(int index)
{
    const Xml line = node(index);
    if (line)
        _index.remove(line);
    return line;
}

void TableLineModel::deleteExtraNodes(int count)
{
    for (const Xml& line : _dataProvider.elements()) {
        // A node without an index reads as -1 and stays.
        if (line.integer(ATTRIBUTE_INDEX, -1) >= count)
            _index.remove(line);
    }
}

void TableLineModel::shift(int index, int by, ModifiedCells* modified)
{
    const TouchedAs kind = _dataProvider.localName() == NODE_ROWS ? TouchedAs::Row : TouchedAs::Column;
    // With index 2 and by 1, the column at 3 goes to 4 and "Column4" becomes "Column5", while a
    // name of its own stays. For a negative by, the lines in the gap must be gone already, or two
    // nodes end up with one index.
    _index.move([&](Xml line, NodeIndex::Place place) {
        const int old = int(place);
        if (old < index)
            return place;
        line.setAttribute(ATTRIBUTE_INDEX, QString::number(old + by));
        if (line.attribute(ATTRIBUTE_NAME) == defaultName(old))
            line.setAttribute(ATTRIBUTE_NAME, defaultName(old + by));
        line.removeAttribute(ATTRIBUTE_PERCENT);
        recordIn(modified, line, kind);
        return NodeIndex::Place(old + by);
    });
}

void TableLineModel::setSize(int index, double size)
{
    // Makes the node if needed, whereas size() only looks and falls back to the given number.
    resolveNode(index).setAttribute(_names.size, roundHalfUp(size));
}

int TableLineModel::size(int index, int missing) const
{
    return node(index).integer(_names.size, missing);
}

void TableLineModel::setPercent(int index, double percent)
{
    resolveNode(index).setAttribute(ATTRIBUTE_PERCENT, roundHalfUp(percent));
}

int TableLineModel::percent(int index) const
{
    return node(index).integer(ATTRIBUTE_PERCENT);
}

void TableLineModel::clearPercents()
{
    for (Xml line : _dataProvider.elements())
        line.removeAttribute(ATTRIBUTE_PERCENT);
}

} // namespace rillex::grid
