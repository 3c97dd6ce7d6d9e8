/*
 * Keeps pictures by their path for all tables, asking the open document through its two hooks. A
 * lookup tries the store, then the document; when that gives only a root, the caller can pass it
 * on to load the picture.
 */
#include "table/cell/table_model.h"

namespace rillex::table {

TableModel& TableModel::instance()
{
    static TableModel model;
    return model;
}

TableModel::DocImage TableModel::getDocImage(const QString& path)
{
    if (isDocImageStored(path))
        return { _docImages.value(path).picture };
    if (path.isEmpty() || !fnGetDocImages)
        return {};
    const DocImage image = fnGetDocImages(path);
    storeDocImage(path, image.bmpd);
    return image;
}

void TableModel::loadDocImage(const QString& root, const QString& path, const Callback<const QImage&>& loaded)
{
    _docImages.request(path, root, path, [this, path, loaded](const Asset& asset) {
        storeDocImage(path, asset.picture, asset.bytes);
        loaded(asset.picture);
    });
}

void TableModel::storeDocImage(const QString& path, const QImage& picture, const QByteArray& bytes)
{
    // Failed loads arrive here with a null picture and are not kept.
    if (path.isEmpty() || picture.isNull())
        return;
    _docImages.insert(path, { bytes, picture });
    if (fnStoreDocImages)
        fnStoreDocImages(path, picture, bytes);
}

} // namespace rillex::table
