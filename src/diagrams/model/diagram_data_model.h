#pragma once

#include "diagrams/model/diagram_constants.h"
#include "runtime/asset/resource_cache.h"
#include "runtime/event/event_dispatcher.h"

namespace rillex::diagrams {

// Which faces a font has besides its regular one.
struct FontFaces {
    bool isBold = false;
    bool isItalic = false;
    bool isBoldItalic = false;
};

// A catalogue as the host has set it, and as an organisation has it.
struct Catalogue {
    Xml standard;
    Xml corporate;

    const Xml& of(Assets assets) const { return assets == Assets::Corporate ? corporate : standard; }
    const Xml& current() const; // by the model's hasCorporateAsset
};

// What all diagrams share: the catalogues, everything that was loaded, and the host's answers.
class DiagramDataModel : public EventDispatcher {
public:
    static DiagramDataModel& instance();
    static void reset(); // to a model that nobody has set anything in: for tests

    // Whose catalogues are the current ones. Each diagram sets it before it is built or drawn.
    bool hasCorporateAsset = false;
    Assets currentAssets() const { return hasCorporateAsset ? Assets::Corporate : Assets::Standard; }

    // Read by that switch
    Catalogue xmlDiagramMenu;
    Catalogue xmlQuotesMenu;
    Catalogue xmlListMenu;
    Catalogue xmlNumbersMenu;
    Catalogue xmlHeroImagesMenu;
    Catalogue xmlHeroTextMenu;
    Catalogue xmlCoverPagesMenu;
    Catalogue xmlDiagramLayout;
    Catalogue xmlNodeLayout;
    Catalogue xmlLinearMetaDataList;

    // Read by an item's own "hasCorporateAssets", or by the reader's choice
    Catalogue xmlDefaultproperties;
    Catalogue xmlIconMenu;
    Catalogue xmlDiagramSupportedShapeStyle;
    Catalogue xmlLinearAnimationList;
    const Xml& defaultpropertiesXML(const QString& hasCorporateAssets) const;
    const Xml& iconXML(const QString& hasCorporateAssets) const;

    // The same for everybody
    Xml xmlThemesMenu;
    Xml xmlAnimateElement;
    Xml xmlDiagramTextCharCount;
    const Xml& xmlNumberAnimation() const { return _xmlNumberAnimation; }
    void setXmlNumberAnimation(const Xml& animations); // tells EVENT_LOAD_NUMBER_ANIMATION_XML

    // Clips
    ArtworkLibrary* animateElement() const { return _animateElement; } // connectors and item clips
    void setAnimateElement(const Ref<ArtworkLibrary>& library); // tells EVENT_LOAD_ANIMATE_ELEMENT
    Ref<ArtworkLibrary> numberAssets; // digits

    // Settings
    double animationSpeed = 1;
    double speed() const; // the same, as one that durations can be divided by
    QString strDefaultText; // the rich text of an item that has none yet
    QImage bmpdDefaultImage;
    bool boolSilentOnFontFails = false;
    Xml xmlDiagrmData; // the template, not the data, of the diagram that was worked on last; DiagramNodeChange goes by it

    // What was loaded. All diagrams share these trees: whoever changes one takes a copy.
    ResourceCache<Xml> arrLoadedDiagramData; // templates, by the diagram's name
    ResourceCache<Xml> arrLoadedAnimation; // by path, as are shapes and movies
    ResourceCache<Xml> arrLoadedShape;
    ResourceCache<Ref<ArtworkLibrary>> arrLoadedSWF;
    ResourceCache<Xml> arrDiagramTheme; // by the theme's name
    ResourceCache<Xml> arrDiagramStyle; // by the diagram's name
    ResourceCache<Ref<ArtworkLibrary>> arrAllFonts;
    ResourceCache<QImage> arrAllImages; // by path; emptied when the document is closed
    void storeImage(const QString& path, const QImage& picture); // the first one under a path stays

    // The host's hooks, and what answers without them
    std::function<QString(const QString& path)> fnGetDynamicPath;
    std::function<Value(const QString& key, const QString& kind)> fnGetExportAssets;
    std::function<Object*(const QString& id)> fnGetSlideById;
    std::function<void(const QString& name, DisplayObject* element)> fnAddToOnboradingCache;
    std::function<quint32(const QString& name)> fnGetColor;
    std::function<Value(const QString& style, bool flag, const QString& color)> fnGetTextStyle;
    std::function<FontFaces(const QString& font)> fnGetFont;
    std::function<Xml(const QString& elementKind)> fnGetDropShadow;
    QString getAssetsPath(const QString& path) const; // the path itself
    Value getExportAssets(const QString& key, const QString& kind = u"xml"_s) const; // none
    Object* getSlideById(const QString& id) const; // null
    void addToOnBoardingCache(const QString& name, DisplayObject* element) const;
    quint32 getColorValue(const QString& name) const; // white
    Value getTextStyle(const QString& style, bool flag, const QString& color = {}) const; // none
    std::optional<FontFaces> getFont(const QString& font) const; // nothing
    Xml gtGlobalElementDropShadow(const QString& elementKind) const; // no description, and so no filters
    void stylize(DisplayObject* label, const QString& style, bool flag = true, const QString& color = {}) const;

    // The name under which the default properties hold an item's shape in a style; where they have none, the item's own
    // name counts. The metadata may be empty.
    QString getShapeName(const Xml& item, const Xml& metadata, const QString& style, int nodeCount) const;

    // Only the model itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit DiagramDataModel(const SingletonLock* lock);

private:
    Xml _xmlNumberAnimation;
    Ref<ArtworkLibrary> _animateElement;
};

} // namespace rillex::diagrams
