/*
 * Finds the picture for a path in three steps: the model's cache, then the host's packaged assets,
 * then a request under the document's root.
 */
#include "infographics/loading/page_picture.h"

#include "infographics/model/zavadov_constants.h"
#include "infographics/model/zavadov_data_model.h"
#include "runtime/object/boxed.h"

namespace rillex::infographics {

Ref<Record> PagePicture::report() const
{
    return record({ { u"fileName"_s, path }, { u"bd"_s, boxed(asset.picture) }, { u"bytes"_s, boxed(asset.bytes) }, { u"sourceURL"_s, sourceURL } });
}

QImage pictureAtHand(const QString& path)
{
    const ZavadovDataModel& model = ZavadovDataModel::instance();
    return path.isEmpty() ? model.bmpdDefaultImage : model.image(path);
}

bool requestPicture(const QString& path, const Callback<const PagePicture&>& answer)
{
    ZavadovDataModel& model = ZavadovDataModel::instance();
    // The kind given to the hook is the text between the first and second dot, so "a/b.png" asks
    // for "png". A null picture isn't stored, so has() stays false and the request below goes
    // ahead.
    if (!path.isEmpty() && !model.arrAllImages.has(path))
        model.storeImage(path, unboxed<QImage>(model.getExportAssets(path, path.section(u'.', 1, 1))));
    if (path.isEmpty() || model.arrAllImages.has(path)) {
        answer({ path, { .picture = pictureAtHand(path) } });
        return false;
    }
    const QString root = ZavadovConstants::STR_APP_URL.get();
    model.arrAllImages.request(path, root, path, [=](const Asset& asset) { answer({ path, asset, root + path }); });
    return true;
}

} // namespace rillex::infographics
