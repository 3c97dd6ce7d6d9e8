#pragma once

#include "grid/features/vo_highlight_cell.h"
#include "grid/model/base_table_model.h"

namespace rillex::grid {

// The steps of a table's playback, in their order. Each is known by the exact text of its range.
class TableHighlightsModel : public BaseTableModel {
public:
    explicit TableHighlightsModel(CellModel& table) : BaseTableModel(table) {}
    void setDataProvider(const Xml& highlights); // an empty one unbinds

    int highlightCount() const { return _dataProvider.childCount(); }
    bool hasHighlight(const QString& range) const { return bool(getHighlightXML(range)); }
    Xml getHighlightXML(const QString& range) const;
    Xml getHighlightXMLByID(const QString& id) const;
    std::optional<VOHighlightCell> getHighlightVO(const QString& range) const;
    XmlList steps() const; // those with a valid range
    VOHighlightCell voHighlight(const Xml& step) const; // with all about each of its cells
    QList<VOHighlightCell> voHighlights() const; // as many as there is room for

    Xml resolveHighlightNode(const QString& range); // made where it is missing
    void deleteHighlightNode(const QString& range);
    void setHighlightProperty(const QString& range, const QString& attribute, const QString& value);

    // Rows or columns from `index` on have moved.
    void deleteRowColumnBasedHighlightsAfterIndex(Line line, int index);
};

} // namespace rillex::grid
