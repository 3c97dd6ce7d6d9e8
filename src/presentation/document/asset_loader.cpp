/*
 * Looks for a picture in a local place first and on the server second, and reports the outcome as
 * one event. loadImage() picks the local place and chains callbacks: the local attempt ends in
 * triedLocally, which either reports or starts a fetch that reports in turn. All these paths meet
 * in report(), which also keeps the document's manifest up to date.
 */
#include "presentation/document/asset_loader.h"

#include "presentation/document/app_model.h"
#include "presentation/document/data_helper.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/model/ui_event.h"
#include "runtime/time/timer.h"
#include "runtime/xml/author_log.h"
#include "suite/requests/document_resource.h"

namespace rillex::presentation {

using namespace Constants;

static Folder workingFolder()
{
    return JQModel::instance().main().appStorageDirectory().folder(WORKING_FOLDER_NAME);
}

// A file's name belongs behind it; "" where the server can't be asked.
static QString serverRoot(const QString& documentId)
{
    const JQModel& model = JQModel::instance();
    // Without a getNetStatus callback the network counts as available.
    if (documentId.isEmpty() || model.strBaseURL.isEmpty() || (model.getNetStatus && !model.getNetStatus()))
        return {};
    const QString base = model.strBaseURL.endsWith(u'/') ? model.strBaseURL : model.strBaseURL + u'/';
    return suite::documentResourceRoot(base, documentId);
}

void AssetLoader::loadImage(const QString& fileName, const QString& documentId, bool isDocumentImage, const QString& templateName)
{
    // Handed only to the server fetch, so local attempts send no Progress events.
    const Callback<const HttpProgress&> progressed(this, [this](const HttpProgress& progress) {
        dispatch<UIEvent>(Progress, record({ { u"bytesLoaded"_s, progress.received }, { u"bytesTotal"_s, progress.toReceive } }));
    });
    const Callback<const Asset&> triedLocally(this, [=, this](const Asset& local) {
        const QString server = local.isFault() && local.bytes.isEmpty() ? serverRoot(documentId) : QString(); // a broken file is not replaced
        // An empty root means that the local result is final or that the server can't be asked.
        // Either way the local result is reported, with its fault if it has one.
        if (server.isEmpty())
            report(fileName, local);
        else
            loadPicture(server, fileName, { this, [=, this](const Asset& fetched) { report(fileName, fetched); } }, progressed);
    });

    const AppModel* document = JQModel::instance().main().appModel();
    // Even this fault is put off with callLater(), so that no event arrives before loadImage() has
    // returned.
    if (nameBelow(fileName).isEmpty())
        callLater(0, { this, [=, this] { report(fileName, { .fault = u"This is no name of a file"_s }); } });
    else if (!isDocumentImage || (document && document->isTemplate))
        loadPicture(JQModel::instance().getProjectResourcePath() + u"orvanes/templates/"_s, templateName + u"_assets/"_s + fileName, triedLocally);
    else
        loadPicture(workingFolder().path(), fileName, triedLocally);
}

void AssetLoader::report(const QString& fileName, const Asset& asset)
{
    const auto result = make<Result>();
    result->path = fileName;
    if (asset.isFault()) {
        logFaultOf(fileName, u"Can't load the picture %1: %2"_s.arg(fileName, asset.fault));
        dispatch<UIEvent>(JQEventsConstants::EVENT_REQ_FAULT, result, Bubbles::Yes);
        return;
    }
    result->data = asset.picture;
    result->baImage = asset.bytes;
    // The entry is made before the event goes out, so listeners find it in the manifest. Its
    // external mark lets DataHelper::processManifestData() collect the picture later; loading the
    // same name again adds no second entry.
    if (!workingFolder().has(fileName))
        DataHelper::instance().addManifestEntry(STR_MANIFEST_IMAGE, fileName, STR_MANIFEST_TYPE_EXTERNAL);
    dispatch<UIEvent>(JQEventsConstants::EVENT_REQ_RESULT, result);
}

} // namespace rillex::presentation
