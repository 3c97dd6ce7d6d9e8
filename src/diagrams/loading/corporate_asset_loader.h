#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/xml/xml.h"

namespace rillex::diagrams {

// Loads an organisation's own catalogues, one after another, and hands each to the model that it belongs to. A file that
// fails is logged and passed over. It lives on until it has told Event::Complete, once; for an empty list inside the call.
class CorporateAssetLoader : public EventDispatcher {
public:
    void initLoading(const QStringList& fileNames);

    // Those of diagrams and charts are known; other engines enter theirs.
    using Destination = std::function<void(const Xml& catalogue)>;
    static void addDestination(const QString& fileName, const Destination& destination);

private:
    void loadNext();

    QStringList _fileNames; // still to load
};

} // namespace rillex::diagrams
