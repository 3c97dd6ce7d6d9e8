/*
 * Loads styles first, then the theme, then sends the two events: initLoad() goes on to loadTheme()
 * directly or once the styles have answered, and loadTheme() ends in report() on every path. What
 * is loaded lands in the model's shared caches. The public fields must be set before initLoad(),
 * which reads them at once.
 */
#include "diagrams/loading/diagram_loader.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/styles.h"
#include "diagrams/loading/resources.h"
#include "diagrams/model/ui_event.h"
#include "diagrams/model/words.h"

namespace rillex::diagrams {

void loadDiagramStyle(const QString& diagramName, const QString& category, Assets assets, const Callback<const Xml&>& answer)
{
    ResourceCache<Xml>& styles = DiagramDataModel::instance().arrDiagramStyle;
    const QString path = DiagramUtils::getStylesMenuPath(diagramName, category);
    if (path.isEmpty())
        return answer(styles.value(diagramName));
    requestXml(styles, diagramName, { resourcesPath(assets), path, diagramResourcesKey + path }, answer);
}

void DiagramLoader::initLoad()
{
    // The callbacks below are bound to this object, so a new one drops the answers still due to an
    // earlier run.
    _run = make<Object>();
    const bool hasStyleMovies = DiagramDataModel::instance().arrLoadedDiagramData.value(diagramName).flag(u"styleMovies"_s);
    if (!DiagramUtils::namesUniqueStyle(defaultUniqueStyle) && !hasStyleMovies)
        return loadTheme();
    loadDiagramStyle(
        diagramName, diagramCategory, hasCorporateAssets ? Assets::Corporate : Assets::Standard, { _run.get(), [this](const Xml&) { loadTheme(); } });
}

void DiagramLoader::loadTheme()
{
    DiagramDataModel& model = DiagramDataModel::instance();
    // Worked out anew at each call, because themeName may change to the fallback in between.
    const auto path = [&] { return model.xmlThemesMenu.childWith(PROP_NAME, themeName).attribute(u"xml"_s); };
    const auto isKnown = [&] { return model.arrDiagramTheme.has(themeName) || !path().isEmpty(); };
    if (!isKnown())
        themeName = fallbackTheme;
    if (!isKnown()) {
        log(u"DiagramTheme loading is failed.."_s + themeName);
        return report({});
    }
    requestXml(model.arrDiagramTheme, themeName, { STR_THEMES_PATH.get(), path(), u'/' + path() },
        { _run.get(), [this](const Xml& theme) { report(theme); } });
}

void DiagramLoader::report(const Xml& theme)
{
    // A listener may let go of the loader during the first event; this keeps it for the second.
    const Ref<DiagramLoader> alive = this;
    // Made before the first event, whose listeners could set another themeName.
    const Ref<Record> named = record({ { u"themeName"_s, themeName }, { u"themeData"_s, theme } });
    dispatch<UIEvent>(EVENT_LOAD_COMPLETE, theme);
    dispatch<UIEvent>(EVENT_UPDATE_COMPONENT_THEME, named);
}

} // namespace rillex::diagrams
