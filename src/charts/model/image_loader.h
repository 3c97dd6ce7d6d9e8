#pragma once

#include "runtime/event/event_dispatcher.h"

namespace rillex::charts {

// The payload of ImageLoader::LOAD_COMPLETE.
struct LoadedImage : Object {
    explicit LoadedImage(const QImage& picture) : bitmap(picture) {}
    QImage bitmap;
};

// Loads a picture of the open document into the chart model's store, and tells LOAD_COMPLETE once: a TavroEvent whose data is
// a LoadedImage, or none after a failure. The loader keeps itself alive until then.
class ImageLoader : public EventDispatcher {
public:
    inline static const QString LOAD_COMPLETE = u"LoadComplete"_s;

    void loadAsset(const QString& path); // an empty one is answered inside the call
};

} // namespace rillex::charts
