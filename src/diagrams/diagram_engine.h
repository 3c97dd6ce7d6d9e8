#pragma once

#include "presentation/model/element_engine.h"

namespace rillex::diagrams {

// What slides, layouts and themes know of diagrams.
class DiagramEngine : public presentation::ElementEngine {
public:
    Xml themesMenu() const override;
    QString themesPath() const override;
    Xml theme(const QString& name) const override;
    void storeTheme(const QString& name, const Xml& theme) override;

    std::optional<Picture> picture(const QString& path) const override;
    void storePicture(const QString& path, const QImage& picture) override;
    void releasePictures() override;
    void setAssetBase(const QString& address) override;

    bool isUniqueStyle(const Xml& node) const override;
    bool isScene(const Xml& node) const override;
    bool hasBareWords(const Xml& node) const override { return !isScene(node); }
    bool hasStyleWithOwnThemes(const Xml& node) const override;
    QString category(const Xml& node) const override;
    QString displayName(const Xml& node) const override;
    QString layoutMappingName(const Xml& node) const override;
};

// A host's start, with the engine's own resources. All is there when they return, and another call does nothing.
// The first is for every document: all kinds of elements find their colour themes through this engine.
void registerEngine();
// That, and the catalogues, clips and paths that diagrams need.
void useResourceSet();

} // namespace rillex::diagrams
