/*
 * Holds one conditional format: its settings, read once from the XML at construction, and the
 * cells and results that updateData replaces as a whole. A change to the settings therefore needs
 * a new object, while a change to cell values needs only updateData.
 */
#pragma once

#include "grid/features/vo_conditional_format.h"
#include "grid/model/vo_cell_details.h"

namespace rillex::grid {

class CellModel;

// A conditional format, worked out over its range.
class VOConditionalFormatData : public Object {
public:
    VOConditionalFormatData(CellModel* table, const Xml& format);
    // References and pointers into the earlier cells and results must not be used after this call.
    void updateData(); // works it out again

    const Xml& dataProvider() const { return _format; }
    bool isValidFormat() const { return _valid; }
    const QString& guid() const { return _guid; }
    const QString& type() const { return _type; }
    int order() const { return _order; }
    const QString& cellRange() const { return _range; }
    quint32 colorScaleMin() const { return _colorScaleMin; }
    quint32 colorScaleMax() const { return _colorScaleMax; }
    quint32 colorDataBar() const { return _colorDataBar; }
    bool gradientDataBar() const { return _gradientDataBar; }
    const QString& iconSetID() const { return _iconSetID; }
    const QString& textAlign() const { return _textAlign; }

    const QList<VOBaseCell>& arrCells() const { return _cells; } // of the range, as far as it lies in the table
    // Null for a cell without a result, which is the case for all cells of an invalid format.
    const VOConditionalFormatCell* getCellFormatVO(const QString& cellID) const;

private:
    VOConditionalFormatCell resultFor(const VOBaseCell& cell, double lowest, double highest) const;

    // Does not keep the table alive; updateData locks it for the time of its work.
    Weak<CellModel> _table;
    Xml _format; // a copy
    bool _valid = false;
    QString _guid;
    QString _type;
    int _order = -1;
    QString _range;
    // The colours here apply where the XML names none.
    quint32 _colorScaleMin = 0xF50057;
    quint32 _colorScaleMax = 0x18FFFF;
    quint32 _colorDataBar = 0x628FC8;
    bool _gradientDataBar = false;
    QString _iconSetID;
    QStringList _icons; // from the lowest values up
    QString _textAlign = GridConstants::DEFAULT_CON_FORMAT_TEXT_ALIGN;

    QList<VOBaseCell> _cells;
    // By the guid of the cell, with an entry for each guid in _cells.
    QHash<QString, VOConditionalFormatCell> _results;
};

} // namespace rillex::grid
