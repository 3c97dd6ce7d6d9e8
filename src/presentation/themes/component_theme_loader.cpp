/*
 * Finds component themes by name and hands them to the element engines. loadThemes queues the
 * names, and load looks for each theme in turn among those already loaded, in the exported assets
 * and in the resources of the diagram engine. A newly found theme goes through store, which keeps
 * it, shares it and marks it as loaded. That mark lives in a table of JQModel and not in the
 * loader, so an engine can set it too.
 */
#include "presentation/themes/component_theme_loader.h"

#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "runtime/asset/resource_cache.h"

namespace rillex::presentation {

static const QString complaint = u"DiagramTheme loading is failed.."_s;

// Defined in this source alone: elsewhere the type is incomplete, so no other source can create a
// lock.
class ComponentThemeLoader::SingletonLock {};

ComponentThemeLoader& ComponentThemeLoader::instance()
{
    static const SingletonLock lock;
    static ComponentThemeLoader* const loader = make<ComponentThemeLoader>(&lock).leak();
    return *loader;
}

ComponentThemeLoader::ComponentThemeLoader(const SingletonLock* lock) : RequestQueue(JQEventsConstants::EVENT_COMPONENT_THEME_LOAD_COMPLETE)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use ComponentThemeLoader._instance"_s);
}

void ComponentThemeLoader::loadThemes(const QStringList& names, const Callback<>& done)
{
    request(names, done);
}

Xml ComponentThemeLoader::theme(const QString& name) const
{
    // The engines are asked before the mark, and the first that has the theme wins. The loader's
    // own copy is the fallback, for names marked as loaded.
    for (const Ref<ElementEngine>& engine : ElementEngine::all()) {
        if (const Xml theme = engine->theme(name))
            return theme;
    }
    return isLoaded(name) ? _themes.value(name) : Xml();
}

QStringList ComponentThemeLoader::itemColorsOf(const Xml& theme)
{
    // Empty parts are kept, so "a,,b" gives three entries and a theme without colours gives one
    // empty entry, not an empty list.
    return theme.child(u"items"_s).attribute(Constants::STR_ATTRIBUTE_COLOR).split(u',');
}

bool ComponentThemeLoader::isLoaded(const QString& name)
{
    return JQModel::instance().arrComponentTheme->get(name)[u"themeLoaded"_s].toFlag();
}

void ComponentThemeLoader::markLoaded(const QString& name)
{
    JQModel::instance().arrComponentTheme->set(name, record({ { u"themeName"_s, name }, { u"themeLoaded"_s, true } }));
}

// Also to engines that came after the theme, or that only have what they fetched themselves.
static void share(const QString& name, const Xml& theme)
{
    for (const Ref<ElementEngine>& engine : ElementEngine::all())
        engine->storeTheme(name, theme);
}

void ComponentThemeLoader::load(const QString& name, const Callback<>& handled)
{
    // The mark alone is not enough: a name that is marked but yields no theme here is fetched
    // again.
    if (const Xml known = isLoaded(name) ? theme(name) : Xml()) {
        share(name, known);
        return handled();
    }
    const ElementEngine& diagrams = ElementEngine::of(Constants::STR_NODE_DIAGRAM);
    const QString path = diagrams.themesMenu().childWith(u"name"_s, name).attribute(u"xml"_s);
    // The exported assets are looked up by the menu's path with a slash in front. An export
    // without elements counts as absent, and the resource is loaded instead.
    if (const Xml exported = JQModel::instance().getExportAssets(u'/' + path).toXml(); exported.hasElements()) {
        store(name, exported);
        return handled();
    }
    loadResource<Xml>(diagrams.themesPath(), path, { this, [=, this](const Xml& theme, const QString& fault) {
                                                        if (fault.isEmpty())
                                                            store(name, theme);
                                                        else
                                                            log(complaint + name);
                                                        // Called after a failure as well, so that the
                                                        // request can go on. The failed name stays unmarked,
                                                        // so a later request tries it again.
                                                        handled();
                                                    } });
}

void ComponentThemeLoader::store(const QString& name, const Xml& theme)
{
    _themes.insert(name, theme);
    // Replaced with each theme stored. A request that finds its theme already loaded does not come
    // here and leaves the colours as they are.
    _itemColors = itemColorsOf(theme);
    share(name, theme);
    // Comes last, so that whoever sees the mark also finds the theme in the loader and the
    // engines.
    markLoaded(name);
}

} // namespace rillex::presentation
