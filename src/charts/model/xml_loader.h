#pragma once

#include "runtime/event/event_dispatcher.h"

namespace rillex::charts {

// Loads one XML file and tells XML_LOAD_COMPLETE once, as a TavroEvent whose data.toXml() is the caller's own copy. After a
// failure it is empty, and the log has a line. The loader keeps itself alive until then.
//
//     const auto loader = make<XMLLoader>();
//     loader->rootPath = ChartModel::instance().diagramResourcePath();
//     loader->addEventListener(XMLLoader::XML_LOAD_COMPLETE, { this, &Icon::loaded });
//     loader->loadAsset(loader->rootPath + path);
class XMLLoader : public EventDispatcher {
public:
    inline static const QString XML_LOAD_COMPLETE = u"XMLLoadCompleteHandler"_s;

    QString rootPath; // what the address begins with: the rest of it can't leave this root
    QString assetName; // under which the file is listed for export, once; without one it is not listed
    QString identityName; // "style", "theme", "icon_..." or "item_..."

    void loadAsset(const QString& url); // an empty one, or a file that is known already, is answered inside the call

private:
    void listForExport(const QString& url, const QString& path) const;
};

} // namespace rillex::charts
