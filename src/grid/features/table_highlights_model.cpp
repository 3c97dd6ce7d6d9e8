/*
 * Reads and edits a table's playback steps as child elements of one bound XML node, whose order is
 * the order of the steps. The edits by range find their step through the same lookup as the
 * readers, so both agree on which step a range means. Nothing is cached: a lookup walks the
 * elements again, and a change to the XML shows at the next call.
 */
#include "grid/features/table_highlights_model.h"

#include "grid/model/cell_model.h"
#include "grid/model/sm_guid.h"
#include "runtime/object/budget.h"

namespace rillex::grid {

using namespace GridConstants;

// A step that already has an id keeps it. The others get theirs in the bound XML itself, so that
// getHighlightXMLByID can find them.
void TableHighlightsModel::setDataProvider(const Xml& highlights)
{
    _dataProvider = highlights;
    for (Xml highlight : highlights.elements()) {
        if (highlight.attribute(ATTRIBUTE_ID).isEmpty())
            highlight.setAttribute(ATTRIBUTE_ID, SMGUID::create());
    }
}

// Two elements with the same value count as no match, just like none, and so does an empty value,
// which would otherwise match a step that lacks the attribute.
static Xml onlyOneWith(const Xml& highlights, const QString& attribute, const QString& value)
{
    XmlList matching = highlights.elements();
    matching.removeIf([&](const Xml& highlight) { return highlight.attribute(attribute) != value; });
    return !value.isEmpty() && matching.size() == 1 ? matching.constFirst() : Xml();
}

Xml TableHighlightsModel::getHighlightXML(const QString& range) const
{
    return onlyOneWith(_dataProvider, ATTRIBUTE_FORMAT_CELL_RANGE, range);
}

Xml TableHighlightsModel::getHighlightXMLByID(const QString& id) const
{
    return onlyOneWith(_dataProvider, ATTRIBUTE_ID, id);
}

VOHighlightCell TableHighlightsModel::voHighlight(const Xml& highlight) const
{
    const QString range = highlight.attribute(ATTRIBUTE_FORMAT_CELL_RANGE);
    const QString description = highlight.attribute(u"desc"_s);
    return { highlight.attribute(ATTRIBUTE_ID), range, highlight.index(), description, _table.getCellNameIDRange(range) };
}

std::optional<VOHighlightCell> TableHighlightsModel::getHighlightVO(const QString& range) const
{
    const Xml highlight = getHighlightXML(range);
    return highlight ? std::optional(voHighlight(highlight)) : std::nullopt;
}

XmlList TableHighlightsModel::steps() const
{
    XmlList steps = _dataProvider.elements();
    steps.removeIf([](const Xml& step) { return !getCellRangeIndices(step.attribute(ATTRIBUTE_FORMAT_CELL_RANGE)).isValidRange; });
    return steps;
}

QList<VOHighlightCell> TableHighlightsModel::voHighlights() const
{
    Budget cells(Charge::FormulaCells);
    QList<VOHighlightCell> read;
    for (const Xml& step : steps()) {
        read.append(voHighlight(step));
        // The step is in the list before its cells are charged, so the one whose charge is refused
        // is still returned and only those after it are left out.
        if (!cells.spend(formulaCellsOfDetails * read.constLast().voRange.cells.size()))
            break;
    }
    return read;
}

Xml TableHighlightsModel::resolveHighlightNode(const QString& range)
{
    // The range is tested before the lookup, so a text that is no valid range adds nothing and
    // gives an empty Xml.
    if (!_dataProvider || !getCellRangeIndices(range).isValidRange)
        return {};
    if (const Xml known = getHighlightXML(range))
        return known;
    Xml highlight = newNode(STR_DEFAULT_HIGHLIGHT_XML);
    highlight.setAttribute(ATTRIBUTE_ID, SMGUID::create());
    highlight.setAttribute(ATTRIBUTE_FORMAT_CELL_RANGE, range);
    return _dataProvider.append(highlight);
}

void TableHighlightsModel::deleteHighlightNode(const QString& range)
{
    getHighlightXML(range).remove();
}

void TableHighlightsModel::setHighlightProperty(const QString& range, const QString& attribute, const QString& value)
{
    if (!attribute.isEmpty())
        getHighlightXML(range).setAttribute(attribute, value);
}

void TableHighlightsModel::deleteRowColumnBasedHighlightsAfterIndex(Line line, int index)
{
    if (index < 0)
        return;
    for (Xml highlight : _dataProvider.elements()) {
        const QList<CellPosition> cells = _table.getCellIndicesInRange(highlight.attribute(ATTRIBUTE_FORMAT_CELL_RANGE));
        const CellPosition last = cells.isEmpty() ? CellPosition() : cells.constLast();
        // The last cell decides: with index 3, a highlight over rows 1 to 4 goes although it
        // begins before the index, and one over rows 0 to 2 stays.
        if ((line == Line::Row ? last.row : last.column) >= index)
            highlight.remove();
    }
}

} // namespace rillex::grid
