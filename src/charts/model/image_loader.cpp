#include "charts/model/image_loader.h"

#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "runtime/asset/resource_cache.h"
#include "runtime/xml/author_log.h"

namespace rillex::charts {

namespace {

// Rows that show one picture share its load. It is the model that keeps it, for as long as the document is open.
ResourceCache<QImage>& loadsUnderWay()
{
    static auto* const cache = new ResourceCache<QImage>;
    return *cache;
}

} // namespace

void ImageLoader::loadAsset(const QString& path)
{
    if (path.isEmpty()) {
        dispatch<TavroEvent>(LOAD_COMPLETE);
        return;
    }
    const QString root = ChartModel::instance().STR_APP_URL;
    const QString key = joinedPath(root, path);
    const auto load = [&](const ResourceCache<QImage>::Loaded& loaded) {
        loadPicture(root, path, [loaded, key, path](const Asset& asset) {
            if (asset.isFault())
                logFaultOf(path, u"CHART LOAD ERROR :: MISSING PATH IS "_s + path);
            else
                ChartModel::instance().storeChartImage(path, asset.picture);
            loaded(asset.picture, {});
            loadsUnderWay().remove(key);
        });
    };
    loadsUnderWay().request(key, load, [self = Ref(this)](const QImage& picture) {
        self->dispatch<TavroEvent>(LOAD_COMPLETE, picture.isNull() ? Value() : Value(make<LoadedImage>(picture)));
    });
}

} // namespace rillex::charts
