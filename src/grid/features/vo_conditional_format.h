#pragma once

#include "runtime/object/numbers.h"

#include <QString>

#include <optional>

namespace rillex::grid {

// What one conditional format gives one cell.
struct VOConditionalFormatCell {
    QString cellID;
    QString type; // colorScale, dataBar, iconSet
    quint32 color = 0xFFFFFF;
    double percentageValue = notANumber; // where the value lies between the smallest and the largest of the range
    bool isGradient = false;
    QString iconInstanceName;
    bool isValidValue = false; // only numbers are shown
    QString textAlign = u"right"_s;

    bool isValidConFormat() const { return !type.isEmpty(); }
};

// What all conditional formats together give one cell.
struct CellConditionalFormats {
    struct Entry {
        VOConditionalFormatCell vo;
        int order = -1;
    };
    QList<Entry> colors; // colour scales and data bars, from the lowest order up
    std::optional<VOConditionalFormatCell> iconSetVO; // the icon set of the highest order
};

} // namespace rillex::grid
