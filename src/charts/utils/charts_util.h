#pragma once

#include "charts/model/chart_constants.h"
#include "charts/model/font_style.h"
#include "charts/model/vo/chart_metadata.h"
#include "charts/model/vo/vo_animation.h"
#include "runtime/display/sprite.h"
#include "runtime/display/text_field.h"
#include "runtime/xml/xml.h"

namespace rillex::charts {

class TextFieldSprite;

// A text at the size that fits its box.
struct FittedText {
    int size = 0;
    double w = 0;
    double h = 0;
    TextFormat textFormatSource {}; // nothing is set for an empty text
    bool multiline = false;
    int rotation = 0; // -90: it would do better upright
};

struct IconGrid {
    int row = 0;
    int column = 0;
    int size = 0;
    bool operator==(const IconGrid&) const = default;
};

// Which way a callout lies and points between two angles of a pie.
struct CalloutAngle {
    int minAng = 0;
    int maxAng = 0;
    QString alignSide {};
    QString pointerSide {};
    QString calloutVPos {};
};

struct CalloutPlace {
    double x = 0; // the top left corner of its box
    double y = 0;
    QString vAlignSide {}; // on which side of the pie it stands
    // "left", "right": its edge with the arrow. "top", "bottom": the side on which it stands, with the arrow on the opposite edge.
    QString pointerSide {};
    QString calloutVPos {}; // where the arrow is along that edge
};

struct ValueParts {
    QString prefix {};
    QString value {};
    QString suffix {};
};

namespace ChartsUtil {

// Names and menus: charts_util_lists.cpp

inline const QStringList arrAssets { u"chartAssetsMenu.xml"_s, u"chartStyleThemeMenu.xml"_s, u"componentThemesMenu.xml"_s,
    u"chartLayoutMapping.xml"_s, u"chartAnimation.xml"_s, u"chartLayout.xml"_s, u"chartList.xml"_s, u"chartDisplayList.xml"_s };
bool corporateAssetLoaded();
// Resolves the name in a <charts> element, and mends the element. A mood's list holds an element for each family of charts.
ChartMetadata getChartMetadata(Xml charts, bool corporate, const XmlList& moodAssetList = {});
XmlList getMultiSeriesChartList(const XmlList& entries, bool corporate); // those that draw four values a row
bool isUniqueStyleChart(const Xml& chartData, bool corporate);
bool isOfferedTo(const ChartMetadata& chart, const Xml& layoutMap, bool corporate);
Xml formatChartData(Xml charts); // pads all rows to one number of values
bool isValideChartChange(const QString& currentLayout, const QString& newLayout);

// The first of a menu's entries whose attribute has the value; with "descendant", also at any depth below them.
Xml findEntry(const XmlList& menu, const QString& attribute, const QString& value, Qt::CaseSensitivity sensitivity = Qt::CaseSensitive);
Xml findDescendant(const XmlList& menu, const QString& attribute, const QString& value);
Xml findElement(const XmlList& menu, const QString& elementName);
QStringList listIn(const Xml& element, const QString& attribute); // split at commas; an empty attribute gives none
QList<double> numbersIn(const Xml& element, const QString& attribute); // the same; what is no number is 0
double numberOrZero(const QString& text);
bool isValidXML(const Xml& node);
bool isValidXML(const XmlList& nodes);

// Texts: charts_util_text.cpp. Bounds of sizes are multiplied by the application's scale; a limit of 0 is no limit.

TextFormat getTextDisplayFormat(const QString& fontFamily, quint32 color, int size, bool bold = false);
Ref<TextField> createTextField(const QString& text, int size, const QString& fontFamily = ChartConstants::fontFamily1, quint32 color = 0,
    const QString& align = ChartConstants::positionLeft, bool bold = false, bool wordWrap = false);
Ref<TextFieldSprite> createSpriteTextField(const QString& text, int size, const QString& fontFamily = ChartConstants::fontFamily1, quint32 color = 0,
    const QString& align = ChartConstants::positionLeft);
QRectF getTextSize(const TextField* field, double extraWidth = 0, double extraHeight = 0);
bool doubleLineFinder(const QString& text, int width, int height, const QString& fontFamily, int size); // whether it fits
FittedText adjustFontSizeToFit(const QString& text, int width, int height, const QString& fontFamily, FontStyle style, int minimum = 8,
    int maximum = 26,
    bool multiline = false); // it never wraps
FittedText getFixedTextFontSizeToFit(
    const QString& text, int width, int height, const QString& fontFamily, FontStyle style, int minimum = 8, int maximum = 26, int maxLines = 4);

ValueParts getParaValue(const QString& text); // every digit goes into the value
QString formatNumber(double number); // rounded to a whole number, with commas
QString removeCharacters(const QString& text, const QString& character); // of ".", all from the second one on

// Times: charts_util_animation.cpp. They change the entry in place.

void changeAnimationDuration(const Xml& entry, double factor); // a <grid> keeps its times
void changeElementAnimationDuration(const Xml& element, double factor);
double findTotalAnimationDuration(const Xml& entry, const VOAnimation& parts);

// Geometry: charts_util_geometry.cpp. Angles are degrees, clockwise from the right.

inline constexpr double piMath = 3.141592653589793;
QSizeF calculateAspectRatio(double width, double height, double maxWidth, double maxHeight);
IconGrid findFixedRowAndColumn(const QRectF& area, int count = 100); // it may have more cells than that
void roundRectangleValues(QRectF& rectangle); // cuts them
double getStepdownPercentage(int size, int count, double fraction, double factor); // in pixels: what a radius loses with each row
double distanceTwoPoints(double x1, double x2, double y1, double y2);
double getAngleFromTwoPoints(QPointF from, QPointF to); // 0 is upward
int getPerfectAngel(int angle); // takes one full turn off, at most
QPointF getDrawCirclePoint(int step, QPointF center, int angle, int radius, int stepDown);
CalloutPlace getCalloutMesurement(const QList<CalloutAngle>& rows, int angle, int x, int y, int width, int height);
CalloutPlace getPointCalloutMesurement(const QList<CalloutAngle>& rows, int angle, int x, int y, int width, int height);

// Display: charts_util_display.cpp

QList<Filter> getFilter(const Xml& group);
void drawDashedLine(Graphics& target, int x1, int y1, int x2, int y2, int dash = 0, int gap = 0); // solid without a period
void scaleIcon(DisplayObject* icon, double scale = 1); // times the application's scale
void removeAllItems(Sprite* container); // from the lowest child up; what is Releasable lets go of its own first
void stopEventPropagation(Event& event);

// Lists

int getFactorIndex(int index, int length); // round and round; below 0 it is 0
template <typename T>
T cyclic(const QList<T>& list, int index, const T& ofEmpty = {})
{
    return list.value(getFactorIndex(index, int(list.size())), ofEmpty);
}

int getRandom(int lowest, int highest);

// Equal entries keep their order when ascending, and come out reversed when descending.
enum SortOrder { ASCENDING, DESCENDING };
template <typename T, typename Key = std::identity>
void arraySort(QList<T>& list, SortOrder order = ASCENDING, Key key = {})
{
    std::stable_sort(list.begin(), list.end(), [&](const T& one, const T& other) { return std::invoke(key, one) < std::invoke(key, other); });
    if (order == DESCENDING)
        std::reverse(list.begin(), list.end());
}

} // namespace ChartsUtil

} // namespace rillex::charts
