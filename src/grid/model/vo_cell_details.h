#pragma once

#include "grid/model/vo_cell_settings.h"

#include <QDateTime>

namespace rillex::grid {

struct OperandValue;

inline constexpr int formulaCellsOfDetails = 4; // all about a cell takes as much as several that a formula reads

struct VORowColumn {
    VORowColumn() = default;
    explicit VORowColumn(const Xml& cell);

    Xml dataProvider;
    int rowIndex = -1;
    int columnIndex = -1;
    int mergedRowCount = 1;
    int mergedColumnCount = 1;

    bool isValidCell() const { return rowIndex >= 0 && columnIndex >= 0; }
    bool isMerged() const { return mergedRowCount > 1 || mergedColumnCount > 1; }
};

struct VOBaseCell : VORowColumn {
    VOBaseCell() = default;
    explicit VOBaseCell(const Xml& cell);
    VOBaseCell(const Xml& cell, const OperandValue& content); // as it counts among others

    QString guid;
    QString cellValue; // of a formula: its last result
    double numericValue = notANumber;

    bool isValidNumberValue() const { return !std::isnan(numericValue); }
};

// All that a cell, a row or a column says about itself.
struct VOCellDetails : VOBaseCell {
    VOCellDetails() = default;
    explicit VOCellDetails(const Xml& node);

    bool isRow = false;
    bool isColumn = false;
    QString formula;
    QString comments;
    QDateTime dateValue; // of date and time cells; numericValue is then the serial
    VOFormatCell voFormat;
    VOFontCell voFont;
};

struct VORangeDetails {
    QString range; // from the top left corner to the bottom right one
    bool isValidRange = false;
    int rowCount = 0; // also of what lies outside the table
    int columnCount = 0;
    QList<VOCellDetails> cells; // those inside the table, row by row
    QString formulaDataType; // what a formula over the range yields
};

} // namespace rillex::grid
