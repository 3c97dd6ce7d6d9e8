#pragma once

#include "runtime/asset/asset_loader.h"
#include "runtime/event/event_dispatcher.h"
#include "runtime/object/value.h"

namespace rillex::suite {

// Fetches the assets of slides for a host. Pictures and charts come from the working folder where it has them or the server is out
// of reach, else from the server, and are then copied into that folder. Fetches may overlap, and keep their loader alive.
//
// Each asset is announced by a UIEvent with its "type", "data" and "path". The data is a boxed QImage, the chart's XML, or the
// library that makes the clip "name". A fetch that fails is logged, and shows only in the status.
class SlideAssetsLoader : public EventDispatcher {
public:
    inline static const QString STR_ASSET_TYPE_IMAGE = u"image"_s;
    inline static const QString STR_ASSET_TYPE_CHART = u"chart"_s;
    inline static const QString STR_ASSET_TYPE_SWF = u"swf"_s;
    inline static const QString EVENT_ASSET_LOAD_COMPLETE = u"assetLoadComplete"_s;

    void loadAsset(const QString& fileName, const QString& documentId, const QString& kind);
    const QString& assetLoadStatus() const { return _status; } // of the fetch that ended last

private:
    void pictureArrived(const QString& fileName, const Asset& asset);
    void chartArrived(const QString& folder, const Asset& asset);
    void loadClip(const QString& clipName);
    bool noteOutcome(const QString& name, const QString& fault); // false for a failure

    QString _status;
};

} // namespace rillex::suite
