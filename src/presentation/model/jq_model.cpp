/*
 * Holds the state that the engine shares in one object, built on first use: host, resource
 * addresses, layouts, pictures, slides and the flag for unsaved changes. The host is reached
 * through main(), which falls back to an empty one, so calls on it need no null check. The
 * document and the layouts' XML lie in the asset thread, a record that can be exchanged, while
 * pictures and slides lie in the model itself. clear() lets go of what belongs to a document.
 */
#include "presentation/model/jq_model.h"

#include "presentation/layouts/layout_utils.h"
#include "presentation/model/constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/slide/i_slide.h"
#include "presentation/slide/slide_element.h"

#include <QUrl>

namespace rillex::presentation {

// Defined only in this source, so code elsewhere can't create one and has nothing but null to pass
// to the public constructor, which then throws.
class JQModel::SingletonLock {};

JQModel& JQModel::instance()
{
    static const SingletonLock lock;
    static auto* const model = new JQModel(&lock); // stays until the very end: slides and timers must not outlive the rest
    return *model;
}

JQModel::JQModel(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use JQModel.instance"_s);
}

EngineHost& JQModel::main() const
{
    static EngineHost nobody;
    auto* host = as<EngineHost>(_main.get());
    return host ? *host : nobody;
}

Value JQModel::getExportAssets(const QString& path, const QString& kind) const
{
    return fnGetExportAssets ? fnGetExportAssets(path, kind) : Value();
}

// Places

static QString withSlash(const QString& address)
{
    return address.endsWith(u'/') ? address : address + u'/';
}

static QString addressOf(const Folder& folder)
{
    const QString path = folder.path();
    return withSlash(path.startsWith(u':') ? u"qrc"_s + path : QUrl::fromLocalFile(path).toString());
}

QString JQModel::getRootPath(Place place) const
{
    return place == Place::Server ? appStaticURL + u"flex/orvane/"_s : addressOf(main().appStorageDirectory());
}

QString JQModel::getProjectResourcePath(Place place) const
{
    if (place == Place::Server)
        return getRootPath(place) + Constants::SERVER_RESOURCES_FOLDER_NAME;
    return withSlash(main().resourcesDirectory()) + Constants::LOCAL_RESOURCES_FOLDER_NAME;
}

QString JQModel::getCorporateAssetPath() const
{
    return withSlash(strS3BaseUrl) + u"companies/"_s + strCorporateId + u"/flex/orvane/"_s;
}

QString JQModel::getAppInstalPath() const
{
    return addressOf(main().appDirectory());
}

// Configuration

void JQModel::setXmlDefaultLayouts(const Xml& layouts)
{
    _xmlDefaultLayouts = layouts ? layouts : parseXml(uR"(<defaults>
        <text name="cmfs"/><diagramData name="ctt"/><chartData name="ctt"/><background name="ctt"/><icon name="IconLayout1"/>
    </defaults>)"_s);
}

void JQModel::setSlideLayouts(const Xml& layouts)
{
    // The table is derived from the XML only here, so layouts that are put straight into the store
    // don't reach arrSlideLayouts.
    _assetThread->set(u"xmlSlideLayouts"_s, layouts);
    arrSlideLayouts = LayoutUtils::processLayouts(layouts);
}

void JQModel::setAssetThread(const Ref<Record>& store)
{
    _assetThread = store ? store : make<Record>();
    arrComponentTheme = make<Record>();
}

void JQModel::addManifestEntry(const XmlList& entries)
{
    Xml manifest = xmlDocManifest();
    for (const Xml& entry : entries)
        manifest.append(entry);
}

// Pictures

void JQModel::storeImage(const QString& path, const QImage& picture, const QString& source, const QByteArray& bytes)
{
    if (path.isEmpty() || picture.isNull() || !cacheImageLocally || getSroredImage(path))
        return;
    const auto stored = make<SyncBmd>();
    stored->path = path;
    stored->bmpd = picture;
    stored->baImage = bytes;
    stored->source = source;
    arrAllImages.insert(path, stored);
}

SyncBmd* JQModel::getSroredImage(const QString& path) const
{
    return arrAllImages.value(path).get();
}

QString JQModel::getImageSource(const QString& path) const
{
    const SyncBmd* stored = getSroredImage(path);
    return stored ? stored->source : QString();
}

void JQModel::storeImageFrameFxg(const QString& path, const Xml& artwork)
{
    // The copy keeps later changes to the caller's tree out of the stored drawing.
    if (!path.isEmpty() && artwork)
        _imageFrames.insert(path, artwork.copy());
}

// The document

void JQModel::clearEditorData()
{
    arrSlideInstances.clear();
}

void JQModel::recreateSlide()
{
    arrSlideInstances.clear();
    intCurrentSlideNumber = 0;
}

Value JQModel::selectedChartsViewData()
{
    const HostEditor* editor = main().editorInstance();
    // The slide is looked at only while nothing is chosen; a chart found there then counts as the
    // choice.
    const ISlide* slide = _selectedChart.isNone() && editor ? as<ISlide>(editor->getCurentSlide()) : nullptr;
    if (const SlideElement* graphic = slide ? slide->graphicsElement() : nullptr)
        _selectedChart = graphic->data();
    return _selectedChart;
}

void JQModel::setHasChanges(bool hasChanges)
{
    constexpr int quarterOfAnHour = 900'000;
    _hasChanges = hasChanges;
    if (hasChanges) {
        // Further edits don't restart the timer: with edits at minutes 0 and 10, the warning comes
        // at minute 15, not 25.
        if (!_warning.isRunning())
            _warning.start(quarterOfAnHour, [this] { warnOfChanges(); });
        return;
    }
    boolShowSaveAlert = false;
    _warning.stop();
    main().hideSaveWarning();
}

void JQModel::warnOfChanges()
{
    boolShowSaveAlert = true;
    main().showUnsavedAlert();
}

void JQModel::clear()
{
    boolShowSaveAlert = false;
    boolSaveStatus = true;
    // Emptying each entry drops its picture even where others still hold the SyncBmd; clearing the
    // map alone wouldn't do that.
    for (const Ref<SyncBmd>& stored : std::as_const(arrAllImages)) {
        if (stored)
            stored->bmpd = {};
    }
    arrAllImages.clear();
    arrPatternBitmaps.clear();
    for (const Ref<ElementEngine>& engine : ElementEngine::all())
        engine->releasePictures();

    recreateSlide();
    intLayoutWidth = intLayoutHeight = intThumbnailWidth = intThumbnailHeight = 0;
    isDocumentRendered = false;
    defaultUnsavedDocument = false;
    setXmlDocContent({});
    moodsController = nullptr;
    // Only these lists go; other entries, such as "appVersion", stay for the next document.
    for (const QString& list : { u"arrLoadAssetsQueue"_s, u"arrLocalClipBoard"_s, u"arrDeletedImages"_s, u"flickrImageArray"_s, u"arrFilterImages"_s,
             u"arrThumbnailCache"_s })
        heldForHost->remove(list);
}

} // namespace rillex::presentation
