#pragma once

#include "runtime/asset/resource_cache.h"
#include "runtime/object/value.h"
#include "runtime/xml/xml.h"
#include "ui/model/vo/font_vo.h"

namespace rillex::infographics {

class Page;

// What all infographic pages share: the inputs of their host, and what has been loaded.
class ZavadovDataModel {
public:
    static ZavadovDataModel& instance();

    // What the host supplies before the first page is drawn
    double appScaleFactor = 1; // from the pixels of a page's XML to those of the screen
    Xml xmlAnimationList; // a child for each entrance, with "animateId" and "path"; the first is the default
    QImage bmpdDefaultImage; // for slots and cells that name no picture
    bool boolSilentOnFontFails = false;

    struct Font {
        QString label;
        QString displayName;
        QString data;
        QString fontStyle;
        bool loaded = false;
        int index = 0;
    };
    const Xml& xmlFonts() const { return _xmlFonts; }
    void setXmlFonts(const Xml& fonts); // builds arrAllFonts anew
    QHash<QString, Font> arrAllFonts;

    // Catalogues: an element for each type of control, and in it one for each name
    Xml xmlDefaultProperties;
    Xml xmlIconProperties;
    XmlList getDefaultPropertyXML(const QString& controlName, const QString& type) const;
    QString getDefaultProperty(const QString& controlName, const QString& type, const QString& property, const Xml& control = {}) const;

    // Hooks
    std::function<QString(const QString& path)> fnGetDynamicPath;
    std::function<std::optional<ui::FontVO>(const QString& name)> fnGetFont;
    std::function<Value(const QString& path, const QString& kind)> fnGetExportAssets; // XML, its text, or a boxed QImage
    QString getAssetsPath(const QString& path) const { return fnGetDynamicPath ? fnGetDynamicPath(path) : path; }
    std::optional<ui::FontVO> getFont(const QString& name) const { return fnGetFont ? fnGetFont(name) : std::nullopt; }
    Value getExportAssets(const QString& path, const QString& kind = u"xml"_s) const;

    // What has been loaded, by path or name. The first that is stored under a key stays.
    ResourceCache<Xml> arrLoadedAnimation; // one that failed is kept as an empty Xml
    ResourceCache<Asset> arrAllImages { u"Image Loading is failed..."_s };
    QHash<QString, Xml> arrAllIcons;
    QImage image(const QString& path) const { return arrAllImages.value(path).picture; }
    void storeImage(const QString& path, const QImage& picture);
    void storeIcon(const QString& name, const Xml& artwork);
    void releaseUnusedImages(); // those that were loaded, and that no control shows
    void clear() { arrAllImages.clear(); }

    QList<Weak<Page>> acPages;
    int intCurrPageNum = 0;
    static int getPageNumber(const Xml& page) { return page.index(); }
    static bool hasXmlData(const Value& object) { return object[u"xmlData"_s].toFlag(); }

    // Whatever an editor wants to have at hand. The engine reads none of it.
    Xml xmlPages, xmlDeletedPages, xmlDocContent, xmlDocManifest;
    Xml xmlShapesMenu, xmlLayoutMenu, xmlIconMenu, xmlPackages, xmlGrids;
    QList<Value> arrMenuShapesTexture;

    // Templates for new nodes
    static const QString strDefaultManifest, strDefaultControl, strDefaultTextControl, strDefaultText1, strDefaultImage;
    static const QString strDefaultTitleText, strDefaultSubTitleText, strDefaultBodyText;

    // Only the model itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit ZavadovDataModel(const SingletonLock* lock);

private:
    Xml _xmlFonts;
};

} // namespace rillex::infographics
