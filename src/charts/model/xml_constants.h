/*
 * Gives the names that charts' XML is read by one shared spelling, grouped by the kind of document
 * they occur in. Being inline, each constant is one object for the whole program, and its literal
 * needs no heap copy of the characters. XML names are case-sensitive, so a string has to match a
 * document letter by letter, while the constant's own name has no effect on it. Several strings
 * occur twice, as an element and as an attribute or in two groups, so a value alone doesn't tell
 * which constant was meant, and a table keyed by these values would meet duplicates.
 */
#pragma once

#include <QString>

// The names of elements (node...) and attributes (attr...) in the files of charts. Stored documents rely on their spelling.
namespace rillex::charts::XMLConstants {

// Entries of the catalogue
inline const QString attrChartAlign = u"chartAlign"_s;
// The number of series has an upper and a lower limit, the number of items in a series just an
// upper one.
inline const QString attrMaxAllowedSeries = u"maxAllowedSeries"_s;
inline const QString attrMinAllowedSeries = u"minAllowedSeries"_s;
inline const QString attrMaxAllowedSeriesItems = u"maxAllowedSeriesItems"_s;
inline const QString attrType = u"type"_s;
inline const QString attrBaseLine = u"baseLine"_s;
inline const QString attrNegativeChart = u"negativeChart"_s;
inline const QString attrAreaFillChart = u"areaFillChart"_s;
inline const QString attrIsPercentageChart = u"isPercentageChart"_s;
inline const QString attrClassPath = u"classPath"_s;
inline const QString attrHas3DObjectType = u"has3DObjectType"_s;
inline const QString attrInsideLegend = u"insideLegend"_s;
// The string begins with "is" although the constant's name doesn't; attrIsPercentageChart has it
// in both.
inline const QString attrSingleSeriesChart = u"isSingleSeries"_s;
inline const QString attrHasPlaceholders = u"hasPlaceholders"_s;
inline const QString attrHasAxisLines = u"hasAxisLines"_s;
inline const QString attrHasGrid = u"hasGrid"_s;
inline const QString attrHasLegend = u"hasLegend"_s;
inline const QString attrDefaultLegend = u"defaultLegend"_s;
inline const QString attrHasAxis = u"hasAxis"_s;
inline const QString attrInnerValue = u"innerValue"_s;
inline const QString attrReverse = u"reverse"_s;

// Entries of the menus
inline const QString attrName = u"name"_s;
inline const QString attrAsset = u"asset"_s;
inline const QString attrClassName = u"className"_s;

// A chart's data and its rows
inline const QString attrShowGridValue = u"gridValue"_s;
// The string is "gridLine", without "show", and nodeGridLine has the same one as an element. The
// pair attrShowGridValue and nodeGridValue, and the pair attrAxisLine and nodeAxisLine, share
// their strings in this way too.
inline const QString attrShowGridLine = u"gridLine"_s;
inline const QString attrGraphicType = u"graphicType"_s;
inline const QString attrIcon = u"icon"_s;
inline const QString attrValue = u"value"_s;
// The second value of a row is "value2"; the first has no number.
inline const QString attrAdditionalValue = u"value2"_s;
inline const QString attrChartName = u"chartName"_s;
inline const QString attrAxisLine = u"axisLine"_s;
// The two titles are stored under the bare axis names, which nodeYAxis and nodeXAxis use for
// elements. The string "axisTitle" belongs to nodeAxisTitle.
inline const QString attrYAxisTitle = u"yAxis"_s;
inline const QString attrXAxisTitle = u"xAxis"_s;
inline const QString attrLabelValuePrefix = u"prefix"_s;
inline const QString attrLabelValueSuffix = u"suffix"_s;
// The string has one "t" fewer than the constant's name. Documents are matched by the string, so
// changing it would make the attribute of stored ones unreadable.
inline const QString attrHighlightType = u"highlighType"_s;
inline const QString attrAreaHighlighItem = u"areaHighlighItem"_s;
inline const QString attrCaption = u"caption"_s;
inline const QString attrHighlightAsset = u"highlightAsset"_s;
inline const QString attrAssetType = u"assetType"_s;
inline const QString attrAreaCaption = u"areaCaption"_s;
// The string is just "area". Like "lineSpecial" and "singlePoint" it leaves out the word
// highlight; "areaSpecial" and "unique", further below, are of the same family.
inline const QString attrAreaHighlight = u"area"_s;
inline const QString attrLineSpecialHighlight = u"lineSpecial"_s;
inline const QString attrSinglePointHighlight = u"singlePoint"_s;
inline const QString attrHighlight = u"highlight"_s;
inline const QString attrIndex = u"index"_s;
// Here "show" is part of the string, unlike in attrShowGridLine and attrShowGridValue.
inline const QString attrShowGrid = u"showGrid"_s;
inline const QString attrShowSource = u"showSource"_s;
inline const QString attrShowAxisTitle = u"showAxisTitle"_s;

// Layouts
inline const QString attrShow = u"show"_s;
inline const QString attrVPosition = u"vPosition"_s;
inline const QString attrHPosition = u"hPosition"_s;
inline const QString attrInset = u"inset"_s;
inline const QString attrPosOuter = u"posOuter"_s;
inline const QString attrGridThickness = u"gridThickness"_s;
inline const QString attrAxisThickness = u"axisThickness"_s;
inline const QString attrGridDashSize = u"gridDashSize"_s;
inline const QString attrAxisDashSize = u"axisDashSize"_s;
inline const QString attrAxisSide = u"axisSide"_s;
inline const QString attrAxisAlpha = u"axisAlpha"_s;
// Not the same attribute as attrGridType, whose string is "gridType".
inline const QString attrGridVisualType = u"gridVisualType"_s;
inline const QString attrAxisVisualType = u"axisVisualType"_s;
inline const QString attrDrawAngle = u"drawAngle"_s;
inline const QString attrSizeDifferent = u"sizeDifferent"_s;
inline const QString attrNullArea = u"nullArea"_s;
inline const QString attrGap = u"gap"_s;
inline const QString attrCustomAlign = u"customAlign"_s;
inline const QString attrMaxW = u"maxW"_s;
inline const QString attrMaxH = u"maxH"_s;
inline const QString attrX = u"x"_s;
inline const QString attrY = u"y"_s;
inline const QString attrTotalItems = u"totalItems"_s;
inline const QString attrVLineCount = u"vLineCount"_s;
inline const QString attrHLineCount = u"hLineCount"_s;
inline const QString attrPosIndex = u"posIndex"_s;
inline const QString attrAbsoluteMiddle = u"absoluteMiddle"_s;
inline const QString attrItemBasedVPos = u"itemBasedVPos"_s;
inline const QString attrItemBasedHPos = u"itemBasedHPos"_s;
inline const QString attrLabelValPosType = u"labelValPosType"_s;
// The short "pos" and the "position" of attrPosition are two attributes, and neither stands in for
// the other.
inline const QString attrPos = u"pos"_s;
inline const QString nodeLabel = u"label"_s;
inline const QString nodeAxisTitle = u"axisTitle"_s;
// The string has a small "h" where the constant has a capital one. "placeHolder", "placeholder"
// and "iconPlaceHolder" are further names here, and they differ from each other by case or by
// prefix.
inline const QString nodeGraphicPlaceHolder = u"graphicPlaceholder"_s;
inline const QString nodeGrid = u"grid"_s;
inline const QString nodeSimple = u"simple"_s;
inline const QString nodeConnector = u"connector"_s;
inline const QString nodeItems = u"items"_s;
// One string for an attribute and for an element: whether a layout's "callout" is looked up among
// the attributes or the children decides which of the two is found.
inline const QString attrCallout = u"callout"_s;
inline const QString nodeCallout = u"callout"_s;
// Equal to attrValue, so the same holds for "value".
inline const QString nodeValue = u"value"_s;
inline const QString nodeLegend = u"legend"_s;

// Styles
inline const QString attrLayout = u"layout"_s;
// All in small letters, whereas nodeBackGround is "backGround". Swapping the two constants
// compiles but finds nothing in a document that has the other.
inline const QString nodeBackground = u"background"_s;
// nodelegendsArea, with a small "l", has the same string, so either constant finds the same
// element.
inline const QString nodeLegendsArea = u"legendsArea"_s;
inline const QString nodeChartMeta = u"chartMeta"_s;
inline const QString nodeHighlight = u"highlight"_s;

// Fills
inline const QString attrFillType = u"fillType"_s;
inline const QString attrSolidColor = u"solidColor"_s;
inline const QString attrSolidAlpha = u"solidAlpha"_s;
inline const QString attrGradientRotation = u"gradientRotation"_s;
// The letters "ai" in the string are how the format spells it, and the constant's name differs.
// The rotation, alphas and ratios have "gradient".
inline const QString attrGradientColors = u"graidentColors"_s;
// The string is a plural, the constant's name is not.
inline const QString attrGradientAlpha = u"gradientAlphas"_s;
inline const QString attrGradientRatios = u"gradientRatios"_s;

// Themes and text properties
inline const QString attrFontFamily = u"fontFamily"_s;
inline const QString nodePlaceHolder = u"placeHolder"_s;
inline const QString attrValueInnerColor = u"innerColor"_s;
inline const QString attrValueOuterColor = u"outerColor"_s;
inline const QString attrValueInnerHighlightColor = u"innerHighlightColor"_s;
inline const QString attrValueOuterHighlightColor = u"outerHighlightColor"_s;
inline const QString attrHighlightItemColor = u"highlightColor"_s;
// attrCalloutHighlightAlpha has this string too, so the element that carries it tells the two
// apart.
inline const QString attrHighlightItemAlpha = u"highlightAlpha"_s;
inline const QString attrHighlightBgColor = u"bgColor"_s;
inline const QString attrHighlightBgAlpha = u"bgAlpha"_s;
inline const QString attrCalloutStrokeColor = u"strokeColor"_s;
inline const QString attrCalloutFillColor = u"fillColor"_s;
inline const QString attrCalloutHighlightTextColor = u"highlightTextColor"_s;
inline const QString attrCalloutHighlightFillColor = u"highlightFillColor"_s;
inline const QString attrCalloutHighlightStrokeColor = u"highlightStrokeColor"_s;
inline const QString attrCalloutHighlightAlpha = u"highlightAlpha"_s;
inline const QString attrColor = u"color"_s;
inline const QString attrTextColor = u"textColor"_s;
inline const QString nodeBackGround = u"backGround"_s;
// Six constants from here on share three strings: axis titles and the source text use "body", the
// grid and the legends "secondaryBody", value labels and callouts "onHolderText". An edit to one
// such element of a theme therefore reaches both of its users.
inline const QString nodeThemeAxisTitle = u"body"_s;
inline const QString nodeThemeGrid = u"secondaryBody"_s;
inline const QString nodeThemeSourceText = u"body"_s;
inline const QString nodeThemeLegends = u"secondaryBody"_s;
inline const QString nodeThemeValueLabel = u"onHolderText"_s;
inline const QString nodeThemeCallout = u"onHolderText"_s;

// Animations
inline const QString nodeAxisLine = u"axisLine"_s;
inline const QString nodeGridLine = u"gridLine"_s;
inline const QString nodeGridValue = u"gridValue"_s;
inline const QString nodeAnimation = u"animation"_s;
inline const QString attrAlpha = u"alpha"_s;
inline const QString nodePreAnimation = u"preAnimation"_s;
inline const QString nodeItem = u"item"_s;
inline const QString nodeXAxis = u"xAxis"_s;
inline const QString nodeYAxis = u"yAxis"_s;
inline const QString nodeLegendLabel = u"legendLabel"_s;
inline const QString nodeLegendValue = u"legendValue"_s;
inline const QString nodeLegendIdentity = u"legendIdentity"_s;
inline const QString nodePlaceholder = u"placeholder"_s;
inline const QString nodeItemBg = u"itemBg"_s;
inline const QString attrEase = u"ease"_s;
inline const QString attrDuration = u"duration"_s;
inline const QString attrDelay = u"delay"_s;
// The constant and the string agree in their spelling, and the string is what a file has to
// contain.
inline const QString attrIndivitualDelay = u"indivitualDelay"_s;
inline const QString attrAnimationType = u"animationType"_s;
inline const QString attrMovePix = u"movePix"_s;
inline const QString attrItemBaseType = u"itemBaseType"_s;
inline const QString attrScale = u"scale"_s;

// Further names of these formats
inline const QString attrFonts = u"fonts"_s;
inline const QString attrFormat = u"format"_s;
inline const QString attrIcons = u"icons"_s;
inline const QString attrIconHolder = u"iconPlaceHolder"_s;
inline const QString attrGroup = u"group"_s;
inline const QString attrTexture = u"texture"_s;
inline const QString attrId = u"id"_s;
inline const QString attrTheme = u"theme"_s;
inline const QString attrPosition = u"position"_s;
inline const QString attrShapeType = u"shapeType"_s;
inline const QString attrDrawOffset = u"drawOffset"_s;
// The string is "size", without the "index" of the constant's name.
inline const QString attrSizeIndex = u"size"_s;
inline const QString attrHideTitle = u"hideTitle"_s;
inline const QString attrLegendNames = u"legendNames"_s;
inline const QString attrChartSource = u"source"_s;
inline const QString attrHasAxisLabels = u"hasAxisLabels"_s;
inline const QString attrSortType = u"sortType"_s;
inline const QString attrAreaSpecialHighlight = u"areaSpecial"_s;
inline const QString attrUniqueHighlight = u"unique"_s;
// A third name for a text's colour beside "color" and "textColor"; they are not interchangeable.
inline const QString attrHighLightLabelColor = u"txtColor"_s;
inline const QString attrLocalPath = u"localPath"_s;
// Spelled "Angel" in the string as well, so a file with any other spelling isn't matched.
inline const QString attrStartAngel = u"startAngel"_s;
inline const QString attrGridType = u"gridType"_s;
inline const QString attrShowItems = u"showItems"_s;
// The element of the same name as the attribute attrLayout.
inline const QString nodeLayout = u"layout"_s;
inline const QString nodeTitle = u"title"_s;
inline const QString nodelegendsArea = u"legendsArea"_s;
inline const QString nodeCommonLabel = u"commonLabel"_s;
inline const QString nodeBodyText = u"bodytext"_s;
inline const QString nodeTitleText = u"titletext"_s;
inline const QString nodeSubtitleText = u"subtitletext"_s;
inline const QString nodeContentArea = u"contentArea"_s;
// Shares "source" with the attribute attrChartSource; "sourceText" is a separate element.
inline const QString nodeSource = u"source"_s;
inline const QString nodeShapes = u"shapes"_s;
inline const QString nodeSourceText = u"sourceText"_s;
inline const QString nodeLegends = u"legends"_s;
inline const QString nodeValueLabel = u"valueLabel"_s;
inline const QString nodeCounterAnimation = u"counterAnimation"_s;
inline const QString attrCounter = u"counter"_s;

} // namespace rillex::charts::XMLConstants
