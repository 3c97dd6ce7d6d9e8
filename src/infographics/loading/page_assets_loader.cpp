/*
 * Loads one asset of a page by its kind: an icon, a clip, a picture or a chart. Icons and clips
 * come from common folders, pictures and charts from the resources of the document. A load that
 * succeeds ends in announce(), which sends EVENT_ASSET_LOAD_COMPLETE with a record of the asset;
 * one that fails is logged and calls failed().
 */
#include "infographics/loading/page_assets_loader.h"

#include "infographics/model/ui_event.h"
#include "infographics/model/zavadov_constants.h"
#include "runtime/asset/resource_cache.h"
#include "runtime/asset/trusted_library.h"
#include "runtime/object/boxed.h"
#include "runtime/xml/author_log.h"
#include "suite/requests/document_resource.h"

namespace rillex::infographics {

using namespace ZavadovConstants;

static QString documentRoot(const QString& documentId)
{
    return suite::documentResourceRoot(STR_APP_URL.get(), documentId);
}

void PageAssetsLoader::loadAsset(const QString& fileName, const QString& documentId, const QString& kind, const Callback<>& failed)
{
    // Copied into the callbacks below, so the loader lives until its answer comes. A kind other
    // than these four starts nothing, and neither the event nor failed() follows.
    const Ref<PageAssetsLoader> self = this;
    if (kind == STR_ASSET_TYPE_ICON) {
        loadIcon(fileName, failed);
    } else if (kind == STR_ASSET_TYPE_SWF) {
        loadClip(fileName, failed);
    } else if (kind == STR_ASSET_TYPE_IMAGE) {
        loadResource<QImage>(documentRoot(documentId), fileName, [=](const QImage& picture, const QString& fault) {
            if (!fault.isEmpty())
                return self->fail(fileName, fault, failed);
            self->announce(record({ { u"type"_s, kind }, { u"data"_s, boxed(picture) }, { u"path"_s, fileName } }));
        });
    } else if (kind == STR_ASSET_TYPE_CHART) {
        // A chart is a folder named by fileName: "sales" is read from "sales/content.xml".
        loadResource<Xml>(documentRoot(documentId), fileName + u"/content.xml"_s, [=](const Xml& chart, const QString& fault) {
            if (!fault.isEmpty())
                return self->fail(fileName, fault, failed);
            self->announce(record({ { u"data"_s, chart }, { u"type"_s, kind } }));
        });
    }
}

void PageAssetsLoader::loadIcon(const QString& name, const Callback<>& failed)
{
    const QString root = joinedPath(STR_ICON_PATH.get(), u"icons/fxg/"_s);
    // The name comes without its extension: "arrow" is read from "icons/fxg/arrow.xml".
    loadResource<Xml>(root, name + u".xml"_s, [=, self = Ref(this)](const Xml& icon, const QString& fault) {
        if (fault.isEmpty())
            return self->announce(record({ { u"type"_s, STR_ASSET_TYPE_ICON }, { u"data"_s, icon }, { u"path"_s, name } }));
        logFaultOf(name, u"Error loading file: %1: %2"_s.arg(name, fault));
        failed();
    });
}

void PageAssetsLoader::loadClip(const QString& clipName, const Callback<>& failed)
{
    loadTrustedLibrary(joinedPath(STR_RESOURCES_PATH.get(), u"clips/"_s), clipName, [=, self = Ref(this)](const LoadedLibrary& loaded) {
        // A clip is listed in its library under a prefix, so "globe" is looked up as "mc_globe".
        const QString name = u"mc_"_s + clipName;
        // A library that loads but lacks the clip is a failure too. It has no fault text of its
        // own, so one is made up here.
        if (!loaded.library || !loaded.library->has(name))
            return self->fail(clipName, loaded.library ? u"It has no clip "_s + name : loaded.fault, failed);
        // The data is the whole library, not the clip; "name" tells the listener which entry to
        // take from it.
        self->announce(record({ { u"type"_s, STR_ASSET_TYPE_SWF }, { u"data"_s, loaded.library }, { u"name"_s, name }, { u"path"_s, clipName } }));
    });
}

void PageAssetsLoader::announce(const Ref<Record>& asset)
{
    // Set before the dispatch, so that a listener already sees the new status. fail() keeps the
    // same order for its callback.
    _status = STR_SUCCESS;
    dispatch<UIEvent>(EVENT_ASSET_LOAD_COMPLETE, asset);
}

void PageAssetsLoader::fail(const QString& name, const QString& fault, const Callback<>& failed)
{
    _status = STR_FAULT;
    logFaultOf(name, u"Can't load %1: %2"_s.arg(name, fault));
    failed();
}

} // namespace rillex::infographics
