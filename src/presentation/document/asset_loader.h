#pragma once

#include "runtime/asset/asset_loader.h"
#include "runtime/event/event_dispatcher.h"

namespace rillex::presentation {

// Loads a picture of a slide: from a template's assets, the working folder or the server. One that is not in the working folder
// is entered in the document's manifest. Several loads may run at once; none reports once the loader is gone.
class AssetLoader : public EventDispatcher {
public:
    // The data of its events, JQEventsConstants::EVENT_REQ_RESULT or EVENT_REQ_FAULT: one of them for each load, after the call.
    struct Result : Object {
        QString type = u"image"_s;
        QString path; // the name that was asked for
        QImage data; // null after a fault
        QByteArray baImage; // as it was loaded
    };
    inline static const QString Progress = u"progress"_s; // { bytesLoaded, bytesTotal }

    // Pictures of templates, and those that are not the document's, lie with the assets of the template of that name.
    void loadImage(const QString& fileName, const QString& documentId, bool isDocumentImage, const QString& templateName);

private:
    void report(const QString& fileName, const Asset& asset);
};

} // namespace rillex::presentation
