// Stands in until the table's features land, which replace this file.
#include "runtime/xml/xml_node.h"

#include "grid/features/table_conditional_format_model.h"
#include "grid/features/table_gantt_model.h"
#include "grid/features/table_highlights_model.h"

namespace rillex::grid {
// Keeps the node but works nothing out from it, so the lookups below answer the same whatever was
// bound.
void TableConditionalFormatModel::setDataProvider(const Xml& formats) { _dataProvider = formats; }
XmlList TableConditionalFormatModel::getAllConditionalFormats() const { return {}; }
QList<Ref<VOConditionalFormatData>> TableConditionalFormatModel::voConditionalFormats() const { return {}; }
// Null for any range, which callers have to expect in any case when no single format fits.
VOConditionalFormatData* TableConditionalFormatModel::getConditionalFormatVOByCellRange(const QString&) const { return nullptr; }
CellConditionalFormats TableConditionalFormatModel::getCellConFormatVO(const QString&) const { return {}; }
// The record of modified cells is left as it came.
void TableConditionalFormatModel::updateConditionalFormatDependencies(const XmlList&, ModifiedCells*) {}
void TableHighlightsModel::setDataProvider(const Xml& highlights) { _dataProvider = highlights; }
Xml TableHighlightsModel::getHighlightXML(const QString&) const { return {}; }
// An empty optional, which means no highlight rather than a highlight without values.
std::optional<VOHighlightCell> TableHighlightsModel::getHighlightVO(const QString&) const { return {}; }
QList<VOHighlightCell> TableHighlightsModel::voHighlights() const { return {}; }
// The bound node keeps its content when rows or columns go.
void TableHighlightsModel::deleteRowColumnBasedHighlightsAfterIndex(Line, int) {}
}
