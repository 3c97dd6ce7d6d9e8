/*
 * Keeps one engine per kind in a map that lasts for the whole run, with a do-nothing engine for
 * unknown kinds.
 */
#include "presentation/model/element_engine.h"

#include <QMap>

namespace rillex::presentation {

static QMap<QString, Ref<ElementEngine>>& engines()
{
    static auto* const byKind = new QMap<QString, Ref<ElementEngine>>; // stays as long as the engine's model
    return *byKind;
}

void ElementEngine::registerFor(const QString& kind, const Ref<ElementEngine>& engine)
{
    if (engine)
        engines().insert(kind, engine);
    else
        engines().remove(kind);
}

ElementEngine& ElementEngine::of(const QString& kind)
{
    static const Ref<ElementEngine> none = make<ElementEngine>();
    // The reference doesn't keep its engine: replacing or removing the kind may end it.
    return *engines().value(kind, none);
}

QList<Ref<ElementEngine>> ElementEngine::all()
{
    return engines().values();
}

} // namespace rillex::presentation
