#include "charts/model/image_loader.h"

#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "runtime/asset/asset_loader.h"
#include "runtime/object/log.h"

namespace rillex::charts {

void ImageLoader::loadAsset(const QString& path)
{
    if (path.isEmpty()) {
        dispatch<TavroEvent>(LOAD_COMPLETE);
        return;
    }
    loadPicture(ChartModel::instance().STR_APP_URL, path, [self = Ref(this), path](const Asset& asset) {
        if (asset.isFault()) {
            log(u"CHART LOAD ERROR :: MISSING PATH IS "_s + path);
            self->dispatch<TavroEvent>(LOAD_COMPLETE);
            return;
        }
        ChartModel::instance().storeChartImage(path, asset.picture);
        self->dispatch<TavroEvent>(LOAD_COMPLETE, make<LoadedImage>(asset.picture));
    });
}

} // namespace rillex::charts
