#pragma once

#include "stacks/model/stack_model.h"

namespace rillex::stacks {

enum class Assets { Standard, Corporate };

// Brings the files of a family's designs: from the model, else from the host's export, else from where they lie. Each request
// is answered once, inside the call where nothing has to be fetched, and with nothing where that fails.
class StackAssetsLoader {
public:
    explicit StackAssetsLoader(StackModel& model) : _model(model) {}

    void initLoadStackData(const QString& designName, Assets assets, const Callback<const Xml&>& loaded);
    void initLoadSWF(const QString& fileName, Assets assets, const Callback<const Ref<ArtworkLibrary>&>& loaded);
    void loadTheme(const QString& name, const Callback<const Xml&>& loaded);
    void loadPicture(const Xml& entry, const Callback<const QImage&>& loaded); // its own, its placeholder, or the default one

    // The organisation's menu comes before the first of its designs.
    void prepareDesign(const QString& designName, Assets assets, const Callback<const Xml&>& loaded);

private:
    QString rootOf(Assets assets) const;
    QString exportKey(const QString& path) const;
    void loadXml(ResourceCache<Xml>& cache, const QString& name, const QString& key, const QString& root, const QString& path,
        const Callback<const Xml&>& loaded);

    StackModel& _model;
};

} // namespace rillex::stacks
