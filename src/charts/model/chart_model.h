#pragma once

#include "charts/model/font_style.h"
#include "runtime/event/event_dispatcher.h"
#include "runtime/paint/filter.h"
#include "runtime/xml/xml.h"

namespace rillex {
struct LoadedLibrary;
}

namespace rillex::charts {

enum class AssetSet { Standard, Corporate };

// A resource that a chart has used, for a host that packs a document.
struct ExportPath {
    QString name;
    QString type; // "Font" or "ChartAsset"
    QString location {};
    QString path {};
};

// Which faces the package of a font has beside the regular one.
struct FontFaces {
    bool isBold = false;
    bool isItalic = false;
    bool isBoldItalic = false;
};

struct ScreenCapabilities {
    QString os;
    double screenResolutionX = 0;
    double screenResolutionY = 0;
    double screenDPI = 0;
};

// What all charts share: the catalogue of their types, the menus, where their resources lie, and what they ask of their host.
// It tells EVENT_FONT_LOAD_COMPLETE and EVENT_CHART_ASSET_LOAD_COMPLTE.
class ChartModel : public EventDispatcher {
public:
    static ChartModel& instance();

    // The catalogue
    void initCharts(double scaleFactor = 1); // reads it, and forgets the themes and what has been used
    static Xml getXML(const QString& path); // a file of the engine's resource set; empty, with a line in the log, when it is broken
    XmlList xmlChartTypes;
    Xml chartType(const QString& id) const; // in any letter case

    // Scale and limits
    double appScaleFactor() const { return _appScaleFactor; }
    void setAppScaleFactor(double factor);
    void updateScreenResolution(const ScreenCapabilities& screen, double dpi);
    bool isIOS = false;
    bool isDesktop = false;
    int maxAllowedSeries = 7;
    int numChartDelayDuration = 0; // seconds that a highlight's callout waits before it reports

    // Roots, for loadAsset() and its like. Reading one passes it through fnGetDynamicPath.
    const QString& chartResourcePath() { return resolved(_chartResourcePath); } // styles, packages, artwork of items
    const QString& corporatePath() { return resolved(_corporatePath); }
    const QString& chartThemesPath() { return resolved(_chartThemesPath); }
    const QString& diagramResourcePath() { return resolved(_diagramResourcePath); } // icons
    const QString& fontPath() { return resolved(_fontPath); }
    void setChartResourcePath(const QString& root) { _chartResourcePath = root; }
    void setCorporatePath(const QString& root) { _corporatePath = root; }
    void setChartThemesPath(const QString& root) { _chartThemesPath = root; }
    void setDiagramResourcePath(const QString& root) { _diagramResourcePath = root; }
    void setFontPath(const QString& root) { _fontPath = root; }
    QString STR_APP_URL; // the root of the open document's pictures

    // What a host supplies. Without a hook the answer is none, and white for a colour.
    std::function<Value(const QString& key, const QString& kind)> fnGetExportAssets; // "xml": an Xml; "swf": an ArtworkLibrary
    std::function<QString(const QString& root)> fnGetDynamicPath;
    std::function<std::optional<FontFaces>(const QString& name)> fnGetFont;
    std::function<quint32(const QString& name)> fnGetColor;
    std::function<Ref<Object>(const QString& slideId)> fnGetSlideById;
    std::function<void(const QString& key, const Value& object)> fnAddToOnboradingCache;
    Value getExportAssets(const QString& key, const QString& kind = u"xml"_s) const;
    std::optional<FontFaces> getFont(const QString& name) const;
    quint32 getColorValue(const QString& name) const;
    Ref<Object> getSlideById(const QString& slideId) const;
    void addToOnBoardingCache(const QString& key, const Value& object) const;

    // Editing. There is no editorInstance while slides are only shown.
    Weak<Object> editorInstance;
    Weak<Object> slideElement; // around the chart that is edited
    std::function<double()> slideNavigatorScale; // at which the editor shows the slide; set with editorInstance
    Ref<Object> selectedObject; // describes the text or element that is selected

    // Menus: the children of each file's root
    XmlList xmlChartList, xmlCorporateChartList;
    XmlList xmlChartDisplayList, xmlCorporateChartDisplayList;
    XmlList xmlChartGlusterList, xmlCorporateChartGlusterList; // layout maps
    XmlList xmlMcAssets, xmlCorporateMcAssets;
    XmlList xmlStyleThemesMenu, xmlCorporateStyleThemesMenu;
    XmlList xmlChartThemesMenu, xmlCorporateChartThemesMenu;
    XmlList xmlChartAnimationList, xmlCorporateChartAnimationList;
    XmlList xmlLayoutList, xmlCorporateLayoutList;
    XmlList xmlAnimationsPackList;
    XmlList xmlChartPlaceholderFrames; // the first is the default
    void storeMenu(const QString& fileName, AssetSet set, const Xml& root); // for each of ChartsUtil::arrAssets

    // Texts
    Xml xmlFontProperty; // the document's <textProperties>
    Xml xmlFontFilter;
    Xml xmlDefaultFontProperty() const;
    QList<Filter> chartFilter; // for what is drawn in white

    // Fonts are loaded one after another. Each call ends with the event, possibly inside it, once no font is left to wait for.
    struct FontDescription {
        QString fFileName;
        QString data; // the family without white space: the name of its package
        FontStyle fStyle {};
    };
    QHash<QString, FontDescription> arrAllFonts; // by family
    void loadFonts(const QList<ChartFont>& fonts);
    void loadChartAssets();

    // What has been loaded
    QHash<QString, Xml> arrChartThemes;
    QHash<QString, QImage> arrChartAllImage; // by path
    void storeChartImage(const QString& path, const QImage& picture); // the first one stays, also a null one
    QImage bmpdDefaultImage;
    QList<ExportPath> arrExportPathList;
    QSet<QString> arrLoadedAssetList;

    // Only the model itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit ChartModel(const SingletonLock* lock);

private:
    const QString& resolved(QString& root);
    void loadNextFont();
    void fontLoaded(const LoadedLibrary& package);

    double _appScaleFactor = 1;
    QString _chartResourcePath;
    QString _corporatePath;
    QString _chartThemesPath;
    QString _diagramResourcePath;
    QString _fontPath;
    QStringList _awaitedFamilies; // the first is under way
    int _fontRequests = 0;
};

} // namespace rillex::charts
