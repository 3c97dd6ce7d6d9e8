/*
 * Fetches a picture or a pattern for a slide's background and answers with a SlideImageEvent. What
 * the model already holds is answered inside the call, so listeners have to be added before a load
 * is started. Other pictures go through an AssetLoader, and patterns through a cache that all
 * loaders share.
 */
#include "presentation/slide/slide_image_loader.h"

#include "presentation/model/constants.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "runtime/asset/resource_cache.h"
#include "runtime/event/data_event.h"

namespace rillex::presentation {

SlideImageEvent::SlideImageEvent(const QString& path, const QImage& picture, const QByteArray& bytes)
    : Event(JQEventsConstants::EVENT_SLIDE_IMAGE_LOADED), path(path), bmd(picture), baImage(bytes)
{
}

void SlideImageLoader::loadBGImage(const QString& path, bool isSaved, const QString& slideType, const QString& templateDocId)
{
    const JQModel& model = JQModel::instance();
    if (const SyncBmd* stored = model.getSroredImage(path)) {
        dispatch<SlideImageEvent>(path, stored->bmpd, stored->baImage);
        return;
    }
    // Kept in a member because the loader has to outlive this call.
    _loader = make<AssetLoader>();
    _loader->addEventListener(JQEventsConstants::EVENT_REQ_RESULT, { this, &SlideImageLoader::pictureLoaded });
    // A fault takes the same way as a result, so both events have to carry an AssetLoader::Result,
    // which pictureLoaded() reads without asking which of them came.
    _loader->addEventListener(JQEventsConstants::EVENT_REQ_FAULT, { this, &SlideImageLoader::pictureLoaded });
    _loader->addEventListener(AssetLoader::Progress, { this, &SlideImageLoader::progressed });
    _loader->loadImage(path, templateDocId.isEmpty() ? model.strDocId : templateDocId, isSaved, slideType);
}

void SlideImageLoader::pictureLoaded(Event& event)
{
    const auto* result = static_cast<DataEvent&>(event).data.as<AssetLoader::Result>();
    dispatch<SlideImageEvent>(result->path, result->data, result->baImage);
}

void SlideImageLoader::progressed(Event& event)
{
    // Sent anew from this object with the same type and data, and bubbling.
    dispatch<DataEvent>(event.type(), static_cast<DataEvent&>(event).data, Bubbles::Yes);
}

// A pattern that the program doesn't bring along is the server's, where there is one.
void SlideImageLoader::loadPattenImage(const QString& fileName)
{
    static auto* const loads = new ResourceCache<QImage>(u"Can't load the pattern"_s);
    JQModel& model = JQModel::instance();
    const QString& folder = Constants::RESOURCE_FOLDER_PATTERNS_NAME;
    QString root = model.getProjectResourcePath() + folder;
    // The server is asked only if there is a base URL and the local folder lacks the file.
    if (!model.strBaseURL.isEmpty() && !folderSource(root, {})(fileName))
        root = joinedPath(model.strBaseURL, u"flex/orvane/assets/images/"_s + folder);

    // Serves as the key in the model, the key of the request and the path in the event.
    const QString address = root + fileName;
    if (model.arrPatternBitmaps.contains(address)) {
        dispatch<SlideImageEvent>(address, model.arrPatternBitmaps.value(address));
        return;
    }
    loads->remove(address); // the model keeps them, for as long as the document is open
    loads->request(address, root, fileName, { this, [this, &model, address](const QImage& tile) {
                                                 // A failed tile isn't put into the model, so a later
                                                 // call asks for it again; listeners get the null
                                                 // image.
                                                 if (tile.isNull())
                                                     model.onImageLoad = false;
                                                 else
                                                     model.arrPatternBitmaps.insert(address, tile);
                                                 dispatch<SlideImageEvent>(address, tile);
                                             } });
}

} // namespace rillex::presentation
