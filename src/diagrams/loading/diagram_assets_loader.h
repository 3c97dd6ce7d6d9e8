#pragma once

#include "diagrams/model/diagram_constants.h"
#include "runtime/event/event_dispatcher.h"

namespace rillex::diagrams {

// Brings the files of diagrams into the model's caches, each with one load for all who ask. The end of a load is told by a
// UIEvent whose type is its key, and to each caller's callback: inside the call where the file is there already, and also
// where it fails. The cache lacks it then, and the next request tries again.
class DiagramAssetsLoader : public EventDispatcher {
public:
    static DiagramAssetsLoader& instance();

    // The event has { path, mode }.
    void initLoadAnimation(const QString& path, const QString& mode, Assets assets, const Callback<>& done = {});
    // The event has the key.
    void initLoadShapes(const QString& basePath, const QString& path, const QString& itemType, const Callback<>& done = {});
    void initLoadSWF(const QString& path, Assets assets, const Callback<>& done = {});
    void initLoadDiagramData(const QString& diagramName, const QString& path, Assets assets, const Callback<>& done = {});
    // The event has { name, arrData }.
    void initLoadDefaultDiagramData(const QString& diagramName, const QString& path, const QStringList& texts, const Callback<>& done = {});
    // Nothing is told of a preview that is there already: its diagram has been drawn before, and draws at once.
    void initLoadPreviewImage(const QString& path, const Callback<>& done = {});

    // Only the loader itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit DiagramAssetsLoader(const SingletonLock* lock);

private:
    template <typename Resource>
    Callback<const Resource&> reporter(const QString& key, const Value& data, const Callback<>& done);

    QSet<QString> _awaited;
};

} // namespace rillex::diagrams
