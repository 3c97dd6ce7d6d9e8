#pragma once

#include "presentation/layouts/layout_structure.h"
#include "presentation/model/engine_host.h"
#include "presentation/model/sync_bmd.h"
#include "runtime/object/value.h"
#include "runtime/time/timer.h"
#include "runtime/xml/xml.h"

#include <functional>

namespace rillex::presentation {

// What the whole presentation engine shares: its host, the servers, the open document, and what is kept while it is open.
class JQModel {
public:
    static JQModel& instance();

    // The host is only remembered. Without one, a host that has nothing stands in.
    EngineHost& main() const;
    bool hasMain() const { return bool(_main); }
    void setMain(Object* host) { _main = host; }

    // What an embedding editor supplies
    std::function<bool()> getNetStatus;
    std::function<QString(const QString& key, const QString& group)> fnGetLabel;
    std::function<Value(const QString& path, const QString& kind)> fnGetExportAssets;
    Value getExportAssets(const QString& path, const QString& kind = u"xml"_s) const; // none without the hook
    Ref<Object> editorController;
    Ref<Object> moodsController; // of the open document
    // Whatever else an editor wants to have at hand. The engine reads none of it.
    const Ref<Record> heldForHost
        = record({ { u"appVersion"_s, u"1.0"_s }, { u"SO_USER_DATA"_s, u"JQClientOne"_s }, { u"universalFont"_s, u"ArialUnicode"_s } });

    // Servers
    QString strBaseURL; // of the device service, without a "/" at the end
    QString appStaticURL; // of files, with one
    QString strS3BaseUrl; // of what organisations store
    QString strDocId;
    QString strCorporateId; // the organisation

    // Where resources lie; each ends with "/"
    enum class Place { Device, Server };
    QString getRootPath(Place place = Place::Device) const;
    QString getProjectResourcePath(Place place = Place::Device) const;
    QString getCorporateAssetPath() const;
    QString getAppInstalPath() const;

    // Configuration
    Xml xmlUIStyleSheet; // in the place of the built-in one
    Xml xmlSlideElements; // which class shows which element of a slide
    Xml xmlDefaultSlideElementAnimationOrder;
    Xml xmlImageFrames;
    Xml xmlOldMapping; // of layouts that were renamed
    const Xml& xmlDefaultLayouts() const { return _xmlDefaultLayouts; } // by kinds of elements
    void setXmlDefaultLayouts(const Xml& layouts); // an empty one gives the built-in ones
    LayoutTable arrSlideLayouts; // setSlideLayouts() builds it
    QString strDefaultTheme; // for documents whose theme is unknown; without it, the first
    Xml xmlWidgetManifest; // the pictures that were made of slides

    // These lie in a store that the engine's host may share. A new store begins without component themes.
    const Ref<Record>& assetThread() const { return _assetThread; }
    void setAssetThread(const Ref<Record>& store);
    Xml xmlDocContent() const { return shared(u"xmlDocContent"_s); } // the open document
    void setXmlDocContent(const Xml& document) { _assetThread->set(u"xmlDocContent"_s, document); }
    Xml xmlDocManifest() const { return shared(u"xmlDocManifest"_s); }
    void setXmlDocManifest(const Xml& manifest) { _assetThread->set(u"xmlDocManifest"_s, manifest); }
    void addManifestEntry(const XmlList& entries);
    Xml xmlThemeContent() const { return shared(u"xmlThemeContent"_s); }
    void setXmlThemeContent(const Xml& themes) { _assetThread->set(u"xmlThemeContent"_s, themes); }
    Xml slideLayouts() const { return shared(u"xmlSlideLayouts"_s); }
    void setSlideLayouts(const Xml& layouts);
    Xml xmlUserAlerts() const { return shared(u"xmlUserAlerts"_s); } // an element for each key, with a "message"
    void setXmlUserAlerts(const Xml& alerts) { _assetThread->set(u"xmlUserAlerts"_s, alerts); }
    Xml xmlObWords() const { return shared(u"xmlObWords"_s); }
    void setXmlObWords(const Xml& words) { _assetThread->set(u"xmlObWords"_s, words); }

    // Pictures by their paths. The first one that is stored under a path stays; all who ask share it.
    QHash<QString, Ref<SyncBmd>> arrAllImages;
    bool cacheImageLocally = true; // false: nothing is stored
    void storeImage(const QString& path, const QImage& picture, const QString& source = u"local"_s, const QByteArray& bytes = {});
    SyncBmd* getSroredImage(const QString& path) const; // null for an unknown path
    QString getImageSource(const QString& path) const;
    QHash<QString, QImage> arrPatternBitmaps; // of slide backgrounds
    QHash<QString, QImage> arrSharedImages; // that were made of slides, "name.jpg"

    // The drawings of picture frames: the latest one counts, and each reader gets a copy.
    void storeImageFrameFxg(const QString& path, const Xml& artwork);
    Xml getImageFrameFxg(const QString& path) const { return _imageFrames.value(path).copy(); }

    // What was loaded, by name
    Ref<Record> arrAllFonts = make<Record>();
    Ref<Record> arrComponentTheme = make<Record>(); // { themeName, themeLoaded }

    // The document's slides
    QList<Ref<DisplayObject>> arrSlideInstances;
    int intCurrentSlideNumber = 0;
    void clearEditorData();
    void recreateSlide();
    // The chart that is chosen for insertion; where none is, that of the editor's current slide.
    Value selectedChartsViewData();
    void setSelectedChartsViewData(const Value& chart) { _selectedChart = chart; }

    // Unsaved changes: the host warns of them after a quarter of an hour.
    bool hasChanges() const { return _hasChanges; }
    void setHasChanges(bool hasChanges);
    bool boolShowSaveAlert = false; // it has warned
    bool boolSaveStatus = true;

    // How the engine works at the moment
    bool isWebEnabled = false; // resources of a document come from the server, not from the working folder
    bool isPreviewPlaying = false;
    bool isNewSlide = false; // the latest one that was added
    bool isDuplicateSlide = false;
    bool isDocumentRendered = false;
    bool onImageLoad = false;
    bool defaultUnsavedDocument = false;
    double intLayoutWidth = 0;
    double intLayoutHeight = 0;
    double intThumbnailWidth = notANumber;
    double intThumbnailHeight = notANumber;

    quint32 updateID() { return ++_updateId; } // another one each time

    // Closes the document: its pictures are released at once, also those that the engines of its elements keep.
    void clear();

    // Only the model itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit JQModel(const SingletonLock* lock);

private:
    Xml shared(const QString& name) const { return _assetThread->get(name).toXml(); }
    void warnOfChanges();

    Weak<Object> _main;
    Ref<Record> _assetThread = make<Record>();
    Xml _xmlDefaultLayouts;
    QHash<QString, Xml> _imageFrames;
    Value _selectedChart;
    bool _hasChanges = false;
    Timer _warning;
    quint32 _updateId = 0;
};

} // namespace rillex::presentation
