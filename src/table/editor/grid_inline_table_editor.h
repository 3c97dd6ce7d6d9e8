#pragma once

#include "custom/model/vo/vo_floater_property.h"
#include "table/editor/base_grid_table_editor.h"

namespace rillex::table {

// The grid of a table on a slide. Its strips lie outside it, and show while something is selected. It tells the host's panels
// of the selection, and turns what they ask for into commands.
class GridInlineTableEditor : public BaseGridTableEditor {
public:
    GridInlineTableEditor(CellModel& table, const VOTableView& options);

    void doPropertyChangeOperation(const custom::VOFloaterProperty& change);

protected:
    bool showsHeaders() const override { return isEditing() && editInline(); }
    void updateProperties() override;
    void resizeComplete() override;

private:
    // In grid_inline_table_editor_properties.cpp. A change goes to the selected column, else to the range, else to the cell.
    enum class OfColumn { No, Yes };
    template <typename ForColumn, typename ForRange, typename ForCell>
    void changeSetting(const QString& attribute, const QString& value, OfColumn ofColumn);
    template <typename ForRange, typename ForCell, typename... Arguments>
    void changeSelectedCells(const Arguments&... arguments);
    void changeFormat(const QString& attribute, const QString& value, OfColumn ofColumn = OfColumn::Yes);
    void changeFont(const QString& attribute, const QString& value, OfColumn ofColumn = OfColumn::Yes);
    void changeGraphic(const QString& attribute, const QString& value);
    bool changeSelectedColumn(const std::function<void(ColumnData& data)>& change); // false when none is selected
    void changeDataType(const QString& type);
    void changeDataFormat(const QString& format);
    void changeFormula(const QString& formula);
    void requestGraphic(const QString& kind);
    void changeTableSize(const QString& attribute, int percent);
    void centerTable();

    std::optional<QPointF> floaterPosition() const; // on the stage
};

} // namespace rillex::table
