/*
 * Keeps one table of style declarations by selector for the whole process, and tells which style
 * keys pass from a component to its contents.
 */
#include "runtime/component/style_manager.h"

namespace rillex {

StyleManager& StyleManager::instance()
{
    static StyleManager manager;
    return manager;
}

StyleDeclaration* StyleManager::declaration(const QString& selector) const
{
    // The table keeps ownership; the bare pointer doesn't keep the declaration alive once it is
    // replaced or cleared.
    return _declarations.value(selector).get();
}

void StyleManager::setDeclaration(const QString& selector, const Ref<StyleDeclaration>& declaration)
{
    // Replaces a former declaration whole; the two are not merged.
    _declarations.insert(selector, declaration);
}

void StyleManager::clear(const QString& selector)
{
    _declarations.remove(selector);
}

bool StyleManager::isInherited(const QString& key)
{
    static const QSet<QString> inherited {
        u"accentColor"_s,
        u"color"_s,
        u"fontFamily"_s,
        u"fontSize"_s,
        u"fontStyle"_s,
        u"fontWeight"_s,
        u"leading"_s,
        u"letterSpacing"_s,
        u"textAlign"_s,
        u"textDecoration"_s,
    };
    return inherited.contains(key);
}

} // namespace rillex
