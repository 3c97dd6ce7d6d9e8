#pragma once

#include <QString>

// The types that a cell's content can have, as they stand in the tables' XML, and their formats.
namespace rillex::grid::DataTypeConstants {

inline const QString TYPE_TEXT = u"text"_s;
inline const QString TYPE_NUMBER = u"number"_s;
inline const QString TYPE_CURRENCY = u"currency"_s;
inline const QString TYPE_DATE = u"date"_s;
inline const QString TYPE_IMAGE = u"image"_s;
inline const QString TYPE_ICON = u"icon"_s;
inline const QString TYPE_CHECK_BOX = u"checkbox"_s;

// Not offered to people: formulas, the chart editor and stored tables use them.
inline const QString TYPE_TIME = u"time"_s;
inline const QString TYPE_TOGGLE_VX_CHART_EDITOR = u"vxcharteditor"_s;
inline const QString TYPE_BOOLEAN = u"boolean"_s;
inline const QString TYPE_URL = u"hlink"_s;
inline const QString TYPE_CHART = u"chart"_s;
inline const QString TYPE_AUTOSUM = u"autoSum"_s;

inline const QString FORMAT_CHART_PIE = u"pie"_s;
inline const QString FORMAT_CHART_BAR = u"bar"_s;
inline const QString FORMAT_CHART_LINE = u"line"_s;
inline const QString FORMAT_CHART_COLUMN = u"column"_s;

inline const QString DEFAULT_TEXT_FORMAT;
inline const QString DEFAULT_NUMBER_FORMAT = u"0,0,0"_s;
inline const QString DEFAULT_CURRENCY_FORMAT = u"$"_s;
inline const QString DEFAULT_DATE_FORMAT = u"MM/DD/YYYY"_s;
inline const QString DOTTED_DATE_FORMAT = u"DD.MM.YYYY"_s; // of dates that were written so
inline const QString DEFAULT_TIME_FORMAT = u"L:NN:SS A"_s;
inline const QString DEFAULT_CHART_FORMAT = FORMAT_CHART_COLUMN;

} // namespace rillex::grid::DataTypeConstants
