#pragma once

#include "custom/model/vo/vo_walkthrough.h"
#include "runtime/object/value.h"
#include "runtime/xml/xml.h"

#include <QHash>
#include <QImage>

#include <functional>

namespace rillex::custom {

// What the whole toolkit shares: the scale factor, what kind of program this is, and what the host supplies.
class EditorModel {
public:
    static EditorModel& instance();

    // Every design size is multiplied by it. Views read it when they are made and when they are first shown.
    double appScaleFactor() const { return _appScaleFactor; }
    void setAppScaleFactor(double factor) { _appScaleFactor = factor; }
    int scaled(double designSize) const { return toInteger(designSize * _appScaleFactor); }

    bool isMobile = false;
    bool isDesktop = true;
    bool isMac = false;
    bool isWebVersion = false;

    // Hooks of the host. The toolkit knows no style sheet and no language table of its own.
    std::function<quint32(const QString& colorName)> fnGetColor;
    std::function<Ref<Record>(const QString& styleName, bool variant)> fnGetTextStyle;
    std::function<QString(const QString& node, const QString& component, const QString& field)> fnGetLabel;
    std::function<QString(const QString& node, const QString& component)> fnGetToolTip;

    quint32 getColorValue(const QString& colorName) const; // white without a name or a hook
    // With "fontFamily", "fontSize", "fontWeight" and "color" at least.
    Ref<Record> getTextStyle(const QString& styleName) const;

    const XmlList& xmlColorPalette() const { return _colorPalette; } // "color" elements, their "value" is the colour

    // Resources
    QString appResourceURL; // in front of relative paths
    QString staticServerURL;
    QStringList arrSupportedGraphicNodes;
    QImage bmpdDefaultImage; // in the place of a missing one
    const QString& defaultFxgIconName() const { return _defaultFxgIconName; }
    void setDefaultFxgIconName(const QString& name); // an empty name restores the built-in one
    bool boolContainsGraphic(const XmlList& nodes) const; // one of the supported graphics is in the list
    static Xml getEmbedXml(const QByteArray& file); // throws XmlError; an empty file gives no node

    // Pictures of the open document, by their paths
    void storeDocImage(const QString& path, const QImage& image);
    bool isDocImageStored(const QString& path) const { return !getDocImage(path).isNull(); }
    QImage getDocImage(const QString& path) const { return _docImages.value(path); }
    void removeDocImages() { _docImages.clear(); }

    // Views that a guided tour can point at
    const QList<VOWalkthrough>& arrWalkthrough() const { return _walkthrough; }
    void addWalkthroughItem(Object* source, const QString& nodeName);

    // Only the model itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit EditorModel(const SingletonLock* lock);

private:
    double _appScaleFactor = 1;
    XmlList _colorPalette;
    QString _defaultFxgIconName;
    QHash<QString, QImage> _docImages;
    QList<VOWalkthrough> _walkthrough;
};

} // namespace rillex::custom
