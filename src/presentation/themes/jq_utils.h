#pragma once

#include "presentation/layouts/layout_structure.h"
#include "presentation/layouts/vo_element_box.h"
#include "runtime/object/value.h"
#include "runtime/paint/filter.h"
#include "runtime/xml/xml.h"

#include <QImage>
#include <QStringList>

namespace rillex {
class DisplayObject;
class TextField;
} // namespace rillex

namespace rillex::custom {
struct VOPasteClipboard;
}

namespace rillex::presentation {

class Slide;
class SlideElement;

// The engine's helpers. Each group has a source of its own, jq_utils_boxes.cpp and so on.
class JQUtils {
public:
    // Boxes: the room that a record of its layout gives an element of the slide. An adaptive layout stacks the texts first.
    static VOElementBox getAssetDimensionsForLayout(const QString& layoutName, Slide* slide, const LayoutVO& item);
    static double getPercentageAsNumber(const QString& percentage); // "80%" is 0.8
    static bool isSlideSupportsLayout(Slide* slide); // a quotation takes none

    // Layouts: lists without the copies that hide the subtitle
    static LayoutList getAsArray(const LayoutTable& layouts);
    static LayoutList getAsLayoutArray(const LayoutTable& layouts, const QString& group, bool isAdaptive); // without the empty ones
    static LayoutList filterLayoutForShape(const LayoutList& layouts, const QString& shapeName);

    // Sizes
    enum class Animate { No, Yes };
    static void resizeAssetsToRefrenceBG(
        DisplayObject* object, QSizeF reference, QSizeF box, double bottom = 0, Animate animate = Animate::Yes, const QString& chartKind = {});
    static double fitWithAspectRatio(QSizeF size, QSizeF box); // the scale: wide things by their height, others by their width
    static QSizeF calculateAspectRatio(QSizeF size, QSizeF box);
    static int getOptimizedSizedImage(const QList<QSize>& offered); // which of a photo's sizes to take; -1 of none
    struct EditorDimensions {
        QSizeF size; // of the slide, unscaled
        double scale;
        QPointF position;
    };
    static EditorDimensions calculateEditorDimensions();
    static void alignCenterV(DisplayObject* object, const DisplayObject* container);
    static void alignCenterH(DisplayObject* object, const DisplayObject* container);

    // Pictures
    static QImage scaleBitmap(const QImage& picture, QSize box); // on white, unless it fits as it is
    static QList<quint32> getColorSample(const QImage& picture); // four squares of 10 by 10 pixels
    static QImage getImageBitMap(const Xml& image, int highlight = -1, const Xml& theme = {}); // turned, cut and framed; null when not cached

    // Numbers
    static const QStringList arrNumberFormat; // the first is the default
    struct ChartValue {
        QString value;
        QString prefix;
        QString suffix;
        bool operator==(const ChartValue&) const = default;
    };
    static ChartValue getValideChartValue(const QString& cell); // "$1,200.50 net"
    static QString createNumberFormat(int value, const QString& prefix, const QString& suffix, const QString& format);
    static double findTheHighestValue(const Xml& rows); // at least 0
    static double findTheMinValue(const Xml& rows, double highest);
    static QString getWebFormatDate(const QString& date); // of "2017-3-5"

    // The clipboard
    static void createDefaulChart(const custom::VOPasteClipboard* paste, const Xml& highlights = {}); // and has the editor insert it
    static Xml clipBoardToXml(const QString& text); // an outline: a slide for each line
    static QStringList getClipBoardTextData(const custom::VOPasteClipboard& paste);

    // The hooks through which the toolkit reaches the application's style sheet
    static quint32 getColor(const QString& name);
    static Ref<Record> getTextStyle(const QString& styleName, bool isCFF, const QString& colorName = {});

    // Colours
    static QList<quint32> getChartColorValue();
    static QString fnGetRandomColour(double leastLuminance, double mostLuminance); // "0x12ab34"; luminance runs to 255
    static DisplayObject* getColoredIcon(DisplayObject* icon, quint32 color);

    // Texts; their kind is "titletext" or "subtitletext"
    static int getUpdatedTextSize(int size, const QString& kind, bool increase); // by a tenth of the theme's size
    static int gtCurrentFontSizePercent(int size, const QString& kind);
    static void truncate(const QString& text, TextField* field, int longest);
    static QString getCamelCase(const QString& text);

    // Names for people; "" where there is none
    struct Help {
        QString title;
        QString strBody;
    };
    static std::optional<Help> getHelp(const QString& component, const QString& screen);
    static QString getAssetName(const QString& kind, const SlideElement* element = nullptr);
    static QString getDiagramShapesDisplayName(const QString& shape);

    // Styles
    static QList<Filter> getSlideFilters(const Xml& filters);
    static bool isThemePreview();
    static void applyThemePreviewToChart(const Xml& theme);
    static void removeThemePreviewToChart(const Xml& theme);
    static Xml getStyleXml(); // the previewed theme, else the document's, else the template
    static Xml getStyleDefaultXML(); // the template
    static Xml getStyleTableXML() { return getStyleDefaultXML(); }
    static XmlList getEmptyTableXmlList();
};

} // namespace rillex::presentation
