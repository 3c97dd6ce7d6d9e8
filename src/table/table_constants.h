#pragma once

#include "grid/model/grid_constants.h"

namespace rillex::table {

using namespace grid;

// What a table editor offers. The views read only the last one; the others are for the panels around them.
struct VOTableView {
    int maxRows = 5;
    int maxColumns = 5;
    bool hasProperties = true;
    bool propertiesVLayout = true;
    bool hasColumnCount = true;
    bool hasRowCount = true;
    bool hasLayout = true;
    bool hasConditionalFormat = true;
    bool hasResizeableRowColumns = true;
};

namespace TableConstants {

inline constexpr int intMinPercent = 5; // a row or a column keeps that much when a neighbour grows

} // namespace TableConstants

// They all bubble. Rows and columns count from 0.
namespace TableEventConstants {

inline const QString UPDATE_VIEW = u"GridTableViewUpdateEvent"_s; // the table looks different now
inline const QString SELECT_TABLE_IMAGE = u"GridTableSelectImageEvent"_s; // "propIndex", "row", "column"
inline const QString SELECT_TABLE_ICON = u"GridTableSelectIconEvent"_s; // "row", "column", "iconName"
inline const QString SHOW_RESIZERS = u"ShowTablegridResizerEvent"_s; // "show"

// From a panel of the host, with a "value" and one of these as "propIndex"
inline const QString IMAGE_PROPERTY_CHANGE = u"GridCellImagePropertyChangeEvent"_s;
enum ImageProperty { IMAGE_SCALE = 0, IMAGE_FILTER = 1, IMAGE_REPLACE = 3, IMAGE_REFRESH = 4 };

} // namespace TableEventConstants

} // namespace rillex::table
