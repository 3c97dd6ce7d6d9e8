#pragma once

#include "presentation/model/element_engine.h"

namespace rillex::stacks {

class StackModel;

// What slides and themes know of one family of stacks.
class StackEngine : public presentation::ElementEngine {
public:
    explicit StackEngine(StackModel& model) : _model(model) {}

    Xml themesMenu() const override;
    QString themesPath() const override;
    Xml theme(const QString& name) const override;
    void storeTheme(const QString& name, const Xml& theme) override;

    std::optional<Picture> picture(const QString& path) const override;
    void storePicture(const QString& path, const QImage& picture) override;
    void releasePictures() override;
    void setAssetBase(const QString& address) override;
    bool hasBareWords(const Xml& node) const override;

private:
    StackModel& _model;
};

// A host's start: both families hear of the themes and pictures that are loaded, and of an organisation's menus.
void registerEngines();
// That, and the paths, menus and hooks of the engine's own resources.
void useResourceSet();

} // namespace rillex::stacks
