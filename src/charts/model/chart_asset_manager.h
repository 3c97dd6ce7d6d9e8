#pragma once

#include "runtime/asset/artwork_library.h"

namespace rillex::charts {

// Loads the packages of clips that some types of charts are drawn with, each once.
class ChartAssetManager : public EventDispatcher {
public:
    static ChartAssetManager& instance();

    // Tells an event of the package's own name when the package is there or has failed, possibly inside the call.
    void getAssetFamily(const QString& name, bool corporate = false);

    // By name; a package that still loads is null, one that failed has no entry. Their clips are also found by artwork::create().
    QHash<QString, Ref<ArtworkLibrary>> assetStorage;
    QHash<QString, QImage> imageStorage; // "highlightStripesPattern"

    std::optional<QString> chartResourcePath; // an empty text forbids loading
    QString corporateResourcePath;

    // Only the manager itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit ChartAssetManager(const SingletonLock* lock);

private:
    void takePackage(const QString& name, const Ref<ArtworkLibrary>& package);
};

} // namespace rillex::charts
