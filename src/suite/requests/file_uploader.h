#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/host/file_dialog.h"
#include "runtime/net/http.h"
#include "runtime/time/timer.h"

namespace rillex::suite {

// Lets people choose one file, or sends one to the server. Its events are those of JWEventConstants.
class FileUploader : public EventDispatcher {
public:
    enum class Load { Nothing, Picture }; // of a chosen file

    explicit FileUploader(Load load = Load::Picture) : _load(load) {}

    QString fileUpload; // the path of what was chosen, or is on its way

    // Ends in EVENT_FILE_CANCELED, in EVENT_FILE_SELECTED, or for a picture in EVENT_SELECTED_FILE_LOAD_COMPLETE with
    // { file, bmpd } or EVENT_UNSUPPORTED_FILE.
    void openBrowseDialogue(const QList<FileFilter>& filters);

    // Tells EVENT_REQ_UPLOADING with the percentage, then EVENT_REQ_PROCESSING, and ends in one of EVENT_REQ_RESULT,
    // EVENT_REQ_FAULT and EVENT_REQ_TIMEOUT.
    void initUpload(const QString& url, const QString& field, const QString& path);

private:
    void chosen(const QString& path);
    void progressed(const HttpProgress& progress);
    void answered(const HttpReply& reply);
    void end(const QString& type, const Value& data = {}, Bubbles bubbles = Bubbles::No);

    Load _load;
    Timer _patience; // while the server works on the file
};

} // namespace rillex::suite
