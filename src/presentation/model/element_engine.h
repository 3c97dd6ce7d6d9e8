#pragma once

#include "runtime/object/object.h"
#include "runtime/xml/xml.h"

#include <QImage>

#include <optional>

namespace rillex::presentation {

// What slides, layouts and themes ask of the engine behind a kind of element: diagrams, charts, stacks, infographics. The host
// registers one for each kind. This class itself stands in for a missing one: it keeps nothing, and its nodes are plain and nameless.
//
//     ElementEngine::registerFor(Constants::STR_NODE_DIAGRAM, make<DiagramEngine>());
class ElementEngine : public Object {
public:
    static void registerFor(const QString& kind, const Ref<ElementEngine>& engine); // the kind is a node's name; null takes it back
    static ElementEngine& of(const QString& kind);
    static QList<Ref<ElementEngine>> all();

    // Component themes. The diagrams' menu and path serve all engines.
    virtual Xml themesMenu() const { return {}; } // a child for each theme, with "name", "xml" and "group"
    virtual QString themesPath() const { return {}; } // the root of the files that the menu names
    virtual Xml theme(const QString& /*name*/) const { return {}; }
    virtual void storeTheme(const QString& /*name*/, const Xml& /*theme*/) {}

    // The pictures that it keeps, by their paths
    struct Picture {
        QImage bmpd;
        QByteArray byteArrayImage {}; // as it was loaded, where the engine kept that
    };
    virtual std::optional<Picture> picture(const QString& /*path*/) const { return {}; }
    virtual void storePicture(const QString& /*path*/, const QImage&) {} // the first of a path stays
    virtual void releasePictures() {} // the document closes
    virtual void setAssetBase(const QString& /*address*/) {} // where the document's own files lie

    // About an element's node
    virtual bool isUniqueStyle(const Xml&) const { return false; }
    virtual bool isScene(const Xml&) const { return false; } // a picture that fills the slide
    virtual bool hasBareWords(const Xml&) const { return false; } // small ones, without a ground of their own
    virtual bool hasStyleWithOwnThemes(const Xml&) const { return false; } // it keeps its theme then, whatever the slide's colours are
    virtual QString category(const Xml& node) const { return node.attribute(u"diagramCategory"_s); } // diagrams know it of any node
    virtual QString displayName(const Xml&) const { return {}; }
    virtual QString layoutMappingName(const Xml&) const { return {}; } // what layouts that are made for it name in "mappedTo"
};

} // namespace rillex::presentation
