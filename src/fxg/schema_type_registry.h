#pragma once

#include "fxg/elements/element.h"

#include <QHash>

namespace rillex::fxg {

struct MadeElement {
    Ref<Object> object;
    IFXGElement* element = nullptr;
};

// The kinds of elements that artwork may hold, by their names. Each namespace of documents has the common ones from the
// start; whoever brings another kind registers it:
//
//     SchemaTypeRegistry::instance().registerClass<Star>(renderer->documentNS(), u"Star"_s);
class SchemaTypeRegistry {
public:
    static SchemaTypeRegistry& instance();

    using Maker = MadeElement (*)();
    using Classes = QHash<QString, Maker>;

    const Classes& classes(const QString& documentNS) { return classesOf(documentNS); }

    template <std::derived_from<IFXGElement> T>
    void registerClass(const QString& documentNS, const QString& name) // in place of an earlier one
    {
        classesOf(documentNS).insert(name, maker<T>());
    }
    void unregisterClass(const QString& documentNS, const QString& name) { classesOf(documentNS).remove(name); }

private:
    template <typename T>
    static Maker maker()
    {
        return [] {
            const Ref<T> made = make<T>();
            return MadeElement { made, made.get() };
        };
    }
    static Classes commonClasses();
    Classes& classesOf(const QString& documentNS);

    QHash<QString, Classes> _classes;
};

} // namespace rillex::fxg
