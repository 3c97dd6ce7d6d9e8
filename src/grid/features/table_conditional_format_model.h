#pragma once

#include "grid/features/vo_conditional_format_data.h"
#include "grid/model/base_table_model.h"

namespace rillex::grid {

enum class Shift;

// The conditional formats of a table, and the links by which cells know those that cover them.
class TableConditionalFormatModel : public BaseTableModel {
public:
    explicit TableConditionalFormatModel(CellModel& table) : BaseTableModel(table) {}
    void setDataProvider(const Xml& conditionalFormats); // an empty one unbinds

    XmlList getAllConditionalFormats() const; // as copies
    QList<Ref<VOConditionalFormatData>> voConditionalFormats() const;
    bool hasConFormatDataByID(const QString& id) const { return _formats.contains(id); }
    VOConditionalFormatData* getConditionalFormatVO(const QString& id) const;
    VOConditionalFormatData* getConditionalFormatVOByCellRange(const QString& range) const; // by its exact text
    CellConditionalFormats getCellConFormatVO(const QString& cellID) const;

    // Stores a format, in the place of the one with its identifier, else of the one with its type and range. Without
    // links no cell shows it.
    Xml addConditionalFormatXML(const Xml& format); // the stored node
    Xml resolveConditionalFormatNode(const Xml& format, ModifiedCells* modified = nullptr); // the same, with the links
    Xml deleteConditionalFormatXML(const QString& id); // the removed node
    QString deleteConditionalFormatNode(const QString& id, ModifiedCells* modified = nullptr); // with the links; the removed text
    void deleteConditionalFormatOfCellRange(const QString& range, ModifiedCells* modified = nullptr);

    // After a row or a column was inserted or deleted: the ranges move with their cells, and take in what came between them.
    void shiftRanges(Line line, int index, Shift shift, ModifiedCells* modified = nullptr);

    VOConditionalFormatData* updateConditionalFormatVOData(const QString& id);
    // After these cells changed: works out each format that covers any of them, once.
    void updateConditionalFormatDependencies(const XmlList& cells, ModifiedCells* modified = nullptr);
    void updateAllConditionalFormats(ModifiedCells* modified = nullptr);

private:
    static void link(const Xml& cell, const QString& id, ModifiedCells* modified);
    void workOut(const Xml& format);
    Xml storedLike(const Xml& format) const;

    QHash<QString, Ref<VOConditionalFormatData>> _formats; // by their identifiers
};

} // namespace rillex::grid
