#pragma once

#include "grid/features/vo_conditional_format.h"
#include "grid/model/vo_cell_settings.h"

#include <QDateTime>

namespace rillex::grid {

// A cell as a view shows it. A column is shown by one too, without a row and without values.
struct VOGridCell {
    QString guid;
    int rowIndex = -1;
    int columnIndex = -1;
    bool enabled = true;
    Xml dataProvider; // a copy of the node

    QString originalValue; // as stored
    QString typedValue; // as people go on typing in it
    QString displayValue;
    QString formula;
    double numericValue = notANumber;
    QDateTime date; // of date and time cells
    QString dataType = u"text"_s;
    QString dataFormat;
    bool boolToggled = false;

    VOFontCell voFont;
    VOGraphicCell voGraphic;
    VOToggleIconCell voToggleIcon;
    QString hAlign = GridConstants::DEFAULT_CELL_TEXT_HALIGN;
    QString vAlign = GridConstants::DEFAULT_CELL_TEXT_VALIGN;
    int paddingLeft = GridConstants::DEFAULT_CELL_PAD_LEFT;
    quint32 colorBG = 0xFFFFFF;
    bool isBGColorSet = false;
    QString toggleSlideID;
    QString toggleDescription;

    QList<CellConditionalFormats::Entry> arrConFormats; // from the lowest order up
    std::optional<VOConditionalFormatCell> voConFormatIconSet;

    bool isValidNumberValue() const { return !std::isnan(numericValue); }
};

} // namespace rillex::grid
