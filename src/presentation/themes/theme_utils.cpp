#include "presentation/themes/theme_utils.h"

#include "presentation/document/app_controller.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/moods_controller.h"
#include "presentation/themes/vx_core_utils.h"
#include "runtime/display/filter_description.h"
#include "ui/model/vx_elements_model.h"

namespace rillex::presentation {

using namespace Constants;

QString ThemeUtils::getCurrentDocThemeName()
{
    const MoodsController* moods = MoodsController::current();
    if (const DocMoods* mood = moods ? moods->getDocMoodsModel() : nullptr; mood && !mood->theme.isEmpty())
        return mood->theme;
    const AppModel* model = JQModel::instance().main().appModel();
    return model ? model->themeName : QString();
}

Xml ThemeUtils::getListedTheme(const QString& id)
{
    const Xml themes = JQModel::instance().xmlThemeContent();
    const Xml theme = themes.child(STR_ATTRIBUTE_THEME, STR_ATTRIBUTE_ID, id);
    return theme ? theme : themes.child(STR_ATTRIBUTE_THEME, STR_ATTRIBUTE_OLD_ID, id);
}

// "com.orvane.12345"
static bool isCustomTheme(const QString& id)
{
    const QString last = id.section(u'.', -1);
    return !last.isEmpty() && !std::isnan(toNumber(last));
}

Xml ThemeUtils::getCurrentDocThemeData(const QString& id)
{
    const JQModel& engine = JQModel::instance();
    const AppController* controller = engine.main().appController();
    Xml document = controller ? controller->documentXML() : Xml();
    const QString wanted = id.isEmpty() ? getCurrentDocThemeName() : id;

    Xml theme = engine.xmlThemeContent().child(STR_ATTRIBUTE_THEME, STR_ATTRIBUTE_ID, wanted);
    if (!theme && isCustomTheme(wanted) && document.attribute(u"userThemeLoading"_s) != u"success"_s)
        return {};
    for (const QString& candidate : { wanted, engine.strDefaultTheme }) {
        if (!theme && !candidate.isEmpty())
            theme = getListedTheme(candidate);
    }
    if (!theme)
        theme = engine.xmlThemeContent().child(STR_ATTRIBUTE_THEME);
    if (!theme)
        return {};

    document.setAttribute(STR_ATTRIBUTE_THEME, theme.attribute(STR_ATTRIBUTE_ID));
    if (AppModel* model = engine.main().appModel())
        model->themeName = theme.attribute(STR_ATTRIBUTE_ID);
    return theme;
}

int ThemeUtils::getThemeDefaultTextSize(const QString& textKind, const QString& attribute)
{
    const int size = getCurrentDocThemeData().child(STR_NODE_TEXT_PROPERTIES).child(textKind).integer(attribute);
    if (size > 0)
        return size;
    return textKind == STR_NODE_TITLE_TEXT ? DEFAULT_TITLE_FONT_SIZE : DEFAULT_SUBTITLE_FONT_SIZE;
}

Xml ThemeUtils::fontOf(const Xml& text)
{
    const bool isNamed = !text.attribute(STR_ATTRIBUTE_FONT_FAMILY).isEmpty();
    return isNamed ? text : getCurrentDocThemeData().child(STR_NODE_TEXT_PROPERTIES).child(text.localName());
}

QString ThemeUtils::colorOf(const Xml& text, const QString& attribute)
{
    const QString own = text.attribute(attribute);
    return own.isEmpty() ? getColorSet(getCurrentDocThemeData(), text.parent()).attribute(attribute) : own;
}

Xml ThemeUtils::getSlideStyleXML(int index)
{
    return getCurrentDocThemeData().child(STR_NODE_COLORS).elements(STR_ATTRIBUTE_COLOR).value(index);
}

Xml ThemeUtils::getColorSet(const Xml& theme, const Xml& slide)
{
    const XmlList sets = theme.child(STR_NODE_COLORS).elements(STR_ATTRIBUTE_COLOR);
    return sets.value(slide.child(STR_NODE_BACKGROUND).integer(STR_ATTRIBUTE_BG_STYLE_INDEX), sets.value(0));
}

Xml ThemeUtils::getSlideElementFilter(const QString& kind)
{
    const Xml filter = ui::VXElementsModel::instance().xmlCurrentTheme().child(STR_NODE_FILTERS).child(kind);
    return filter ? filter : gtGlobalElementDropShadow();
}

bool ThemeUtils::getGlobalFilter(const Xml& filter)
{
    return isGlobalFilter(filter);
}

QList<Filter> ThemeUtils::getTextFilters(const Xml& text)
{
    const QString color = colorOf(text, text.localName() == STR_NODE_TITLE_TEXT ? STR_ATTRIBUTE_FONT_COLOR : STR_ATTRIBUTE_ALT_FONT_COLOR);
    const Xml filter = getSlideElementFilter(text.localName());
    return toColor(color) == 0xffffff || !isGlobalFilter(filter) ? filtersFrom(filter) : QList<Filter>();
}

Xml ThemeUtils::gtGlobalElementDropShadow()
{
    Xml filter = VXCoreUtils::gtGlobalElementDropShadow();
    filter.setAttribute(u"isGlobalFilter"_s, true);
    return filter;
}

} // namespace rillex::presentation
