/*
 * Sets the bounds between the commands that every such grid offers and what a kind of grid may
 * decide. Callers use the public commands, which build their operations themselves. A derived
 * class says through showsHeaders() when the strips are seen, and through _structureUndoable how
 * structural changes are run. Its overrides of updateProperties() and resizeComplete() must call
 * the ones here, or the strips fall out of step with selection and size.
 */
#pragma once

#include "table/header/header_strip.h"
#include "table/operation/column_operations.h"
#include "table/view/grid_table.h"

namespace rillex::table {

// A grid with header strips, which select and widen whole rows and columns, and with the commands that change its structure.
class BaseGridTableEditor : public GridTable {
public:
    // True while there is a valid selection; nobody needs to be typing in a cell.
    bool isEditing() const { return selector().isValidSelection(); }
    const HeaderStrip& header(Line line) const { return line == Line::Row ? *_rowHeader : *_columnHeader; }

    void doColumnDataUpdateOperation(int column, const ColumnData& data);
    void doLayoutChangeOperation(const QString& theme);
    void doRowColumnCountChangeOperation(Line line, int count);
    void doInsertRowColumnOperation(Line line, int index);
    void doDeleteRowColumnOperation(Line line, int index);
    void doResizeRowColumnChangeOperation(Line line, const QList<double>& percents);
    void doConFormatOperation(const QString& conditionalFormatXml); // only while something is selected
    void doConFormatDeleteOperation(const QString& range);
    void doAddHighlightOperation(const QString& range);
    void doDeleteHighlightOperation(const QString& range);
    void doHighlightPropertyChangeOperation(const QString& range, const QString& description);

protected:
    BaseGridTableEditor(CellModel& table, const HeaderSetup& rows, const HeaderSetup& columns);

    // The answer may change over time: updateProperties() compares it with what is visible and
    // lays the strips out when they differ.
    virtual bool showsHeaders() const { return true; }
    void updateProperties() override;
    void resizeComplete() override;

    void changeColumn(const Ref<BaseOperation>& operation); // runs one that changes a column's settings
    std::optional<ColumnData> getColumnOpData(int column) const;

    // Also decides whether changeStructure() announces an updated view once the operation is done.
    Undoable _structureUndoable = Undoable::Yes; // a setting of a kind

private:
    using Refresh = std::function<void(ModifiedCells& modified, int column)>;
    void changeStructure(const Ref<BaseOperation>& operation, const Refresh& refresh);
    void rebuildAfter(const Ref<BaseOperation>& operation);
    void changeFormats(const Ref<BaseOperation>& operation);
    void changeHighlights(const Ref<BaseOperation>& operation);

    void layOutHeaders();
    void lineSelected(DataEvent& event);
    void lineResized(DataEvent& event);
    void imagePropertyChangeHandler(DataEvent& event);

    const Ref<HeaderStrip> _rowHeader;
    const Ref<HeaderStrip> _columnHeader;
};

} // namespace rillex::table
