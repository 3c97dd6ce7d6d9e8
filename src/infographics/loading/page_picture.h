#pragma once

#include "runtime/asset/asset_loader.h"
#include "runtime/object/value.h"

namespace rillex::infographics {

// The picture of a slot or a cell.
struct PagePicture {
    QString path;
    Asset asset {}; // empty where there is none
    QString sourceURL {}; // only where it had to be fetched

    bool wasFetched() const { return !sourceURL.isEmpty() && !asset.picture.isNull(); }
    Ref<Record> report() const; // the data of EVENT_IMAGE_LOAD_COMPLETE
};

QImage pictureAtHand(const QString& path); // of the model's cache; for no path, its default picture

// Answers once: inside the call with a picture that is at hand or packaged, else when the document has been asked for it. True then.
bool requestPicture(const QString& path, const Callback<const PagePicture&>& answer);

} // namespace rillex::infographics
