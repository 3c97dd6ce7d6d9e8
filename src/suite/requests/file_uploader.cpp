#include "suite/requests/file_uploader.h"

#include "runtime/asset/asset_loader.h"
#include "runtime/object/boxed.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/constants/session_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/command.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_response.h"
#include "suite/store/local_file.h"

namespace rillex::suite {

using namespace JWEventConstants;

static int waitSeconds()
{
    constexpr int usual = 120; // until the server has named its own
    constexpr int longest = 24 * 3600;
    const int seconds = ManageModel::instance().intUploadWaitTime;
    return seconds > 0 ? std::min(seconds, longest) : usual;
}

void FileUploader::openBrowseDialogue(const QList<FileFilter>& filters)
{
    fileDialog::ask({ .filters = filters }, { this, &FileUploader::chosen });
}

void FileUploader::chosen(const QString& path)
{
    fileUpload = path;
    if (path.isEmpty() || _load == Load::Nothing) {
        dispatch<UIEvent>(path.isEmpty() ? EVENT_FILE_CANCELED : EVENT_FILE_SELECTED);
        return;
    }
    const LocalFile file(path);
    loadPicture(file.folder().path(), file.name(), { this, [this, path](const Asset& asset) {
                                                        if (asset.isFault())
                                                            dispatch<UIEvent>(EVENT_UNSUPPORTED_FILE);
                                                        else
                                                            dispatch<UIEvent>(EVENT_SELECTED_FILE_LOAD_COMPLETE,
                                                                record({ { u"file"_s, path }, { u"bmpd"_s, boxed(asset.picture) } }));
                                                    } });
}

void FileUploader::initUpload(const QString& url, const QString& field, const QString& path)
{
    fileUpload = path;
    const LocalFile file(path);
    const auto content = file.read();
    if (!content)
        return end(EVENT_REQ_RESULT, Reply::fault(ValidateResponse::STR_LOCAL_FAILURE, u"%1 can't be read"_s.arg(file.name())).record, Bubbles::Yes);
    HttpRequest request { .address = url, .files = { { field, file.name(), *content } }, .cookies = Cookies::Yes };
    request.idleSeconds += waitSeconds(); // the server may work in silence for as long as _patience lets it
    sendRequest(request, { this, &FileUploader::answered }, { this, &FileUploader::progressed });
}

void FileUploader::progressed(const HttpProgress& progress)
{
    if (fileUpload.isEmpty() || _patience.isRunning() || progress.toSend == 0)
        return;
    if (progress.sent < progress.toSend) {
        dispatch<UIEvent>(EVENT_REQ_UPLOADING, 100.0 * double(progress.sent) / double(progress.toSend));
        return;
    }
    _patience.start(waitSeconds() * 1000.0, { this, [this] { end(EVENT_REQ_TIMEOUT); } });
    dispatch<UIEvent>(EVENT_REQ_PROCESSING);
}

void FileUploader::answered(const HttpReply& reply)
{
    if (fileUpload.isEmpty())
        return; // too late
    if (reply.isFault() || reply.status >= 400)
        end(EVENT_REQ_FAULT, SessionConstants::STR_MSG_CHECK_CONNECTION, Bubbles::Yes);
    else
        end(EVENT_REQ_RESULT, ValidateResponse::isFileResponseStatusOK(reply.text()), Bubbles::Yes);
}

void FileUploader::end(const QString& type, const Value& data, Bubbles bubbles)
{
    _patience.stop();
    fileUpload.clear();
    dispatch<UIEvent>(type, data, bubbles);
}

} // namespace rillex::suite
