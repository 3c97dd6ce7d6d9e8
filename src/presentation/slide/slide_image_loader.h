#pragma once

#include "presentation/document/asset_loader.h"

namespace rillex::presentation {

// JQEventsConstants::EVENT_SLIDE_IMAGE_LOADED
class SlideImageEvent : public Event {
public:
    SlideImageEvent(const QString& path, const QImage& picture, const QByteArray& bytes = {});

    QString path; // of a pattern, its address
    QImage bmd; // null when it could not be loaded
    QByteArray baImage;

    Ref<Event> clone() const override { return make<SlideImageEvent>(path, bmd, baImage); }
};

// Gets one picture for a slide's background. It answers with one SlideImageEvent: inside the call when the picture is in the
// cache. Until then it passes on AssetLoader::Progress.
class SlideImageLoader : public EventDispatcher {
public:
    void loadBGImage(const QString& path, bool isSaved, const QString& slideType, const QString& templateDocId);
    void loadPattenImage(const QString& fileName);

private:
    void pictureLoaded(Event& event);
    void progressed(Event& event);

    Ref<AssetLoader> _loader;
};

} // namespace rillex::presentation
