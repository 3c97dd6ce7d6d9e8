/*
 * Loads a slide's picture, chart or clip and announces it by an event once it has arrived.
 * loadAsset() chooses the way by kind, and each way ends in noteOutcome(), which sets the status
 * and holds back the event after a fault. Pictures and charts that the working folder lacks are
 * written there, so that rootFor() can find them on the device next time.
 */
#include "suite/store/slide_assets_loader.h"

#include "runtime/asset/trusted_library.h"
#include "runtime/object/attempt.h"
#include "runtime/object/boxed.h"
#include "suite/constants/manage_constants.h"
#include "suite/model/manage_model.h"
#include "suite/panels/jw_display_utils.h"
#include "suite/requests/document_resource.h"
#include "suite/requests/ui_event.h"
#include "suite/store/air_web_controller.h"
#include "suite/store/air_web_utils.h"

namespace rillex::suite {

static const QString chartFile = u"/content.xml"_s;

// Without a network the working folder is given even where it lacks the file, so the server isn't
// asked in vain.
static QString rootFor(const QString& fileName, const QString& documentId)
{
    const ManageModel& model = ManageModel::instance();
    const Folder working = AIRWebUtils::workingFolder();
    if (working.has(fileName) || !model.isNetStatus)
        return working.path();
    return documentResourceRoot(model.appBaseURL, documentId);
}

// The asset is of use also where its copy can't be written.
static void keepCopy(const QString& fileName, const QByteArray& content)
{
    attempt(u"the copy of an asset"_s, [&] { AIRWebUtils::writeFileToDisk(AIRWebUtils::workingFolder(), fileName, content); });
}

void SlideAssetsLoader::loadAsset(const QString& fileName, const QString& documentId, const QString& kind)
{
    // The callbacks copy this reference, which keeps the loader alive until they are done. A kind
    // that is none of the three starts nothing and leaves the status as it was.
    const Ref<SlideAssetsLoader> self = this;
    if (kind == STR_ASSET_TYPE_IMAGE)
        loadPicture(rootFor(fileName, documentId), fileName, [=](const Asset& asset) { self->pictureArrived(fileName, asset); });
    else if (kind == STR_ASSET_TYPE_CHART)
        rillex::loadAsset(rootFor(fileName, documentId), fileName + chartFile, [=](const Asset& asset) { self->chartArrived(fileName, asset); });
    else if (kind == STR_ASSET_TYPE_SWF)
        loadClip(fileName);
}

void SlideAssetsLoader::pictureArrived(const QString& fileName, const Asset& asset)
{
    if (!noteOutcome(fileName, asset.fault))
        return;
    if (!AIRWebUtils::workingFolder().has(fileName))
        keepCopy(fileName, JWDisplayUtils::encodeBitmap(asset.picture, fileName.section(u'.', 1, 1)));
    dispatch<UIEvent>(
        EVENT_ASSET_LOAD_COMPLETE, record({ { u"type"_s, STR_ASSET_TYPE_IMAGE }, { u"data"_s, boxed(asset.picture) }, { u"path"_s, fileName } }));
}

void SlideAssetsLoader::chartArrived(const QString& folder, const Asset& asset)
{
    const Xml chart = tryParseXml(asset.text());
    // A fault of the fetch is reported as it stands. Only text that did arrive but can't be parsed
    // gets the message about XML.
    if (!noteOutcome(folder, asset.isFault() || chart ? asset.fault : u"This is no XML"_s))
        return;
    if (!AIRWebUtils::workingFolder().has(folder))
        keepCopy(folder + chartFile, chart.toString().toUtf8());
    dispatch<UIEvent>(EVENT_ASSET_LOAD_COMPLETE, record({ { u"data"_s, chart }, { u"type"_s, STR_ASSET_TYPE_CHART } }));
}

void SlideAssetsLoader::loadClip(const QString& clipName)
{
    // Clips are read from the application's storage alone, so they need neither rootFor() nor a
    // copy.
    const QString root = AIRWebController::getStoragePath() + u"resources/common/swfbackgrounds/"_s;
    loadTrustedLibrary(root, clipName, [self = Ref(this), clipName](const LoadedLibrary& loaded) {
        const QString name = u"mc_"_s + clipName;
        // A library is refused unless it has the expected clip: "waves" must bring "mc_waves".
        // Where no library came, the loader's own fault is kept.
        if (!self->noteOutcome(clipName, !loaded.library || loaded.library->has(name) ? loaded.fault : u"It has no clip "_s + name))
            return;
        // A name that is already known isn't registered a second time, though the event carries
        // the library just loaded.
        if (!artwork::has(name))
            artwork::addLibrary(loaded.library);
        self->dispatch<UIEvent>(EVENT_ASSET_LOAD_COMPLETE,
            record({ { u"type"_s, STR_ASSET_TYPE_SWF }, { u"data"_s, loaded.library }, { u"name"_s, name }, { u"path"_s, clipName } }));
    });
}

bool SlideAssetsLoader::noteOutcome(const QString& name, const QString& fault)
{
    _status = fault.isEmpty() ? ManageConstants::STR_SUCCESS : ManageConstants::STR_FAULT;
    if (!fault.isEmpty())
        log(u"Can't load %1: %2"_s.arg(name, fault));
    return fault.isEmpty();
}

} // namespace rillex::suite
