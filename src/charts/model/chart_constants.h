#pragma once

#include <QString>

// The vocabulary and the design sizes of charts.
namespace rillex::charts::ChartConstants {

// Sizes that follow the application's scale. Most views copy them when they are made.
inline int int1 = 1;
inline int int2 = 2;
inline int int4 = 4;
inline int int5 = 5;
inline int int8 = 8;
inline int int10 = 10;
inline int intButtonSize = 40;
inline int fontSizeButton = 14;
inline int intMaxLegendItemH = 40;
inline int fontSizeChartDefault = 12;
inline int intLineChartThickness = 5;
inline int intSingleSeriesPadding = 5;
inline int intMaxSeriesItemSize = 150;
inline int intDefaultItemValueLabelW = 50;
inline int intDefaultItemValueLabelH = 30;
inline int intDefaultValueLabelTextPad = 2;
inline int intDefaultPlaceHolderSize = 25;
void updateScaleFactor(double factor); // four sizes scale from another base than they start with

// Fixed sizes and shares
inline constexpr int smallestReadable = 12; // font of a value
inline constexpr int intAxisLabelMinWidth = 160;
inline constexpr double percentageLegend = 0.1;
inline constexpr double percentageDoughnut = 0.6;
inline constexpr double percentageAxisLabel = 0.2;
inline constexpr double percentageAxisTitle = 0.1;
inline constexpr double percentageLegendText = 0.6;
inline constexpr double percentageLegendColor = 0.8;
inline constexpr double percentageSeriesItemSize = 1;
inline constexpr double percentagePlaceHolderSize = 0.1;
inline constexpr double numScaleButtonDownState = 0.1;

// Where a value stands to its label: "2" alone, "3" left, "4" right, "5" above, "6" below; else the label is alone
inline const QString STR_TYPE_1 = u"1"_s;
inline const QString STR_TYPE_2 = u"2"_s;
inline const QString STR_TYPE_3 = u"3"_s;
inline const QString STR_TYPE_4 = u"4"_s;
inline const QString STR_TYPE_5 = u"5"_s;
inline const QString STR_TYPE_6 = u"6"_s;

// Defaults
inline const QString defaultThemeName = u"Sandy"_s;
inline const QString defaultNumberFormat = u"1,1,2"_s;
inline const QString pointClipPackage = u"lineAndAreaAssets"_s;
inline const QString defaultLayout = u"defaultLayout"_s;
inline const QString defaultChartTypeTheme = u"barVerticalChart"_s;
inline const QString normalChartType = u"normalChart"_s;
inline const QString fontFamily1 = u"fontFamilyChartDefault"_s;
inline const QString STR_LABEL_DEFULT_TXT = u"Enter Label"_s;
inline const QString STR_XAXIS_DEFULT_TXT = u"Enter X-axis label"_s;
inline const QString STR_YAXIS_DEFULT_TXT = u"Enter Y-axis label"_s;
inline const QString STR_SOURCE_DEFULT_TXT = u"Enter Source"_s;

// What a text or a graphic stands for
inline const QString STR_NAME = u"name"_s;
inline const QString STR_VALUE = u"value"_s;
inline const QString STR_VALUE2 = u"value2"_s;
inline const QString STR_XAXIS = u"xAxis"_s;
inline const QString STR_YAXIS = u"yAxis"_s;
inline const QString STR_SOURCE = u"source"_s;
inline const QString STR_HIGHLIGHT = u"highlight"_s;
inline const QString STR_PLACEHOLDER = u"placeholder"_s;
inline const QString STR_PLACEHOLDER_TXT = u"placeholderText"_s;
inline const QString STR_CHART_TXT_UNIT = u"chartTxtUnit"_s;
inline const QString STR_CHART_GRAPHIC_UNIT = u"chartGraphicUnit"_s;
inline const QString STR_SHOW = u"show"_s;
inline const QString STR_HIDE = u"hide"_s;
inline const QString both = u"both"_s;

// Positions: "middle" is the vertical centre, "center" the horizontal one
inline const QString alignVertical = u"vertical"_s;
inline const QString alignHorizontal = u"horizontal"_s;
inline const QString positionTop = u"top"_s;
inline const QString positionLeft = u"left"_s;
inline const QString positionRight = u"right"_s;
inline const QString positionMiddle = u"middle"_s;
inline const QString positionBottom = u"bottom"_s;
inline const QString positionCenter = u"center"_s;
inline const QString STR_INNER = u"inner"_s;
inline const QString STR_OUTER = u"outer"_s;

// Anchors: "lefttop" and "topleft" are different places of an arrow
inline const QString TOP = u"top"_s;
inline const QString LEFT = u"left"_s;
inline const QString RIGHT = u"right"_s;
inline const QString CENTER = u"center"_s;
inline const QString BOTTOM = u"bottom"_s;
inline const QString TOP_LEFT = u"topleft"_s;
inline const QString LEFT_TOP = u"lefttop"_s;
inline const QString TOP_RIGHT = u"topright"_s;
inline const QString RIGHT_TOP = u"righttop"_s;
inline const QString BOTTOM_LEFT = u"bottomleft"_s;
inline const QString LEFT_BOTTOM = u"leftbottom"_s;
inline const QString BOTTOM_RIGHT = u"bottomright"_s;
inline const QString RIGHT_BOTTOM = u"rightbottom"_s;

// Kinds of movement
inline const QString STR_FADE_IN = u"fadeIn"_s;
inline const QString STR_FADE_OUT = u"fadeOut"_s;
inline const QString STR_MOVE_LEFT_TO_RIGHT = u"moveLtoR"_s;
inline const QString STR_MOVE_RIGHT_TO_LEFT = u"moveRtoL"_s;
inline const QString STR_MOVE_TOP_TO_BOTTOM = u"moveTtoB"_s;
inline const QString STR_MOVE_BOTTOM_TO_TOP = u"moveBtoT"_s;
inline const QString STR_MOVE_ALONG_LEFT_TO_RIGHT = u"moveAlongLtoR"_s;
inline const QString STR_MOVE_ALONG_RIGHT_TO_LEFT = u"moveAlongRtoL"_s;
inline const QString STR_MOVE_ALONG_TOP_TO_BOTTOM = u"moveAlongTtoB"_s;
inline const QString STR_MOVE_ALONG_BOTTOM_TO_TOP = u"moveAlongBtoT"_s;
inline const QString STR_ZOOM_IN = u"zoomIn"_s;
inline const QString STR_ZOOM_OUT = u"zoomOut"_s;

// Words in the names of an asset clip's parts; the first three also say which parts take the row's colour
inline const QString STR_ALL = u"all"_s;
inline const QString STR_COLOR_OBJ = u"colorObj"_s;
inline const QString STR_ITEM_BG = u"itemBg"_s;
inline const QString STR_ITEM_MASK = u"itemMask"_s;
inline const QString STR_ADDITIONAL_OBJ = u"addObj"_s;

// What a placeholder shows
inline const QString STR_TEXT = u"text"_s;
inline const QString STR_IMAGE = u"image"_s;
inline const QString STR_ICON = u"icon"_s;

// Begins the line in the log for a resource that is missing
inline const QString STR_ERROR_CODE = u"CHART ERROR CODE - EC 01  ::  MISSING PATH IS :"_s;

// Views, series and items cover their whole size with a rectangle. Raise an alpha to see where they lie.
inline constexpr quint32 debugFillColorChart = 0xff0000;
inline constexpr quint32 debugFillColorSeries = 0x00ff00;
inline constexpr quint32 debugFillColorSeriesItem = 0x0000ff;
inline constexpr quint32 debugStockColorChart = 0;
inline constexpr quint32 debugStockColorSeries = 0;
inline constexpr quint32 debugStockColorSeriesItem = 0;
inline constexpr double debugFillAlphaChart = 0;
inline constexpr double debugStockAlphaChart = 0;
inline constexpr double debugFillAlphaSeries = 0;
inline constexpr double debugStockAlphaSeries = 0;
inline constexpr double debugFillAlphaSeriesItem = 0;
inline constexpr double debugStockAlphaSeriesItem = 0;
inline constexpr double numDebugBGAlpha = 0;

} // namespace rillex::charts::ChartConstants
