#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/object/value.h"

namespace rillex::infographics {

// Fetches an icon of the library, a picture or a chart of a document on the server, or a clip of the resources. Fetches may overlap,
// and keep their loader alive.
//
// Each asset is announced by a UIEvent with its "type", "data" and "path". The data is XML, a boxed QImage, or the library that
// makes the clip "name". A fetch that fails is logged and sends no event.
class PageAssetsLoader : public EventDispatcher {
public:
    inline static const QString STR_ASSET_TYPE_IMAGE = u"image"_s;
    inline static const QString STR_ASSET_TYPE_CHART = u"chart"_s;
    inline static const QString STR_ASSET_TYPE_SWF = u"swf"_s;
    inline static const QString STR_ASSET_TYPE_ICON = u"icon"_s;
    inline static const QString EVENT_ASSET_LOAD_COMPLETE = u"assetLoadComplete"_s;
    inline static const QString URL_GET_DOC_RESOURCE = u"getDocResource.do"_s;

    void loadAsset(const QString& fileName, const QString& documentId, const QString& kind, const Callback<>& failed = {});
    const QString& assetLoadStatus() const { return _status; }

private:
    void loadIcon(const QString& name, const Callback<>& failed);
    void loadClip(const QString& clipName, const Callback<>& failed);
    void announce(const Ref<Record>& asset);
    void fail(const QString& name, const QString& fault, const Callback<>& failed);

    QString _status;
};

} // namespace rillex::infographics
