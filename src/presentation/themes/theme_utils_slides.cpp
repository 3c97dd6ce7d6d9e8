/*
 * Puts a theme on slides in two steps: rewrite() changes the slide's XML node, then refresh()
 * brings its view in line, if there is one. The order matters, because the view takes its colours
 * from the node. A single slide is done directly; for all slides a SlideWalk runs the same two
 * steps slide by slide and can wait for a chart. The walk under way and the callbacks that wait
 * for its end are statics, shared by successive calls.
 */
#include "presentation/document/app_controller.h"
#include "presentation/document/slide_walk.h"
#include "presentation/elements/icons/icon_sprite.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/component_themed.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/display/filter_description.h"
#include "runtime/display/text_field.h"
#include "ui/model/vx_elements_model.h"

namespace rillex::presentation {

using namespace Constants;

namespace {

const QString themeNameAttribute = u"themeName"_s;

// The node

void copyAttributes(const Xml& source, Xml target, std::initializer_list<QString> names)
{
    for (const QString& name : names)
        target.setAttribute(name, source.attribute(name));
}

void replaceFiltersAndBorders(const Xml& theme, Xml slide)
{
    // Read before the loop, which removes the node that holds it.
    const QString show = slide.child(STR_NODE_BORDERS).attribute(u"show"_s);
    for (const QString& name : { STR_NODE_FILTERS, STR_NODE_BORDERS }) {
        slide.removeElements(name);
        if (const Xml node = theme.child(name))
            slide.append(node.copy());
    }
    if (!show.isEmpty())
        slide.child(STR_NODE_BORDERS).setAttribute(u"show"_s, show);
}

void rewriteBackground(const Xml& colors, const Xml& slide)
{
    Xml background = slide.child(STR_NODE_BACKGROUND);
    if (!background)
        return;
    // Asked before anything is written, since a colour written below could itself make this
    // background the one that is seen.
    const bool isSeen = ThemeUtils::backgroundOf(slide) == background;
    if (!background.hasAttribute(STR_ATTRIBUTE_BG_STYLE_INDEX))
        background.setAttribute(STR_ATTRIBUTE_BG_STYLE_INDEX, 0);
    if (isSeen) // else it would cover that of its master from now on
        copyAttributes(
            colors, background, { STR_ATTRIBUTE_BG_COLOR, STR_ATTRIBUTE_RATIO, STR_ATTRIBUTE_BG_GRADIENT_TYPE, STR_ATTRIBUTE_BG_GRADIENT_ROTATION });

    const QString contrast = background.attribute(STR_ATTRIBUTE_TEXT_BG_COLOR_CONTRAST_ON);
    JQModel::instance().main().changeSlideTextProperty(
        contrast.isEmpty() ? u"false"_s : contrast, STR_NODE_BACKGROUND, STR_ATTRIBUTE_TEXT_BG_COLOR_CONTRAST_ON, slide.attribute(STR_ATTRIBUTE_ID));

    // A band that is not transparent keeps its strength, say 0.4. One at 0 takes that of the
    // colour set, and where this is "0" too, the band is switched off.
    if (toNumber(background.attribute(STR_ATTRIBUTE_TEXT_BG_ALPHA)) == 0) {
        copyAttributes(colors, background, { STR_ATTRIBUTE_TEXT_BG_ALPHA });
        if (colors.attribute(STR_ATTRIBUTE_TEXT_BG_ALPHA) == u"0"_s)
            background.setAttribute(STR_ATTRIBUTE_TEXT_BG, STR_NO);
    }
    copyAttributes(colors, background, { STR_ATTRIBUTE_TEXT_BG_RATIO, STR_ATTRIBUTE_TEXT_BG_GRADIENT_TYPE, STR_ATTRIBUTE_TEXT_BG_GRADIENT_ROTATION });
}

void rewriteFont(const Xml& theme, Xml text)
{
    if (!text)
        return;
    const Xml font = theme.child(STR_NODE_TEXT_PROPERTIES).child(text.localName());
    const auto take = [&](const QString& name, const QString& whereBlank) {
        const QString value = font.attribute(name);
        text.setAttribute(name, value.trimmed().isEmpty() ? whereBlank : value);
    };
    // Family and style come first, because the two highlight lines fall back on what has just been
    // written to the text. A theme with the family Roboto and no highlight family gives Roboto for
    // both.
    take(STR_ATTRIBUTE_FONT_FAMILY, {});
    take(STR_ATTRIBUTE_FONT_STYLE, u"normal"_s);
    take(STR_ATTRIBUTE_FONT_HIGHLIGHT_FAMILY, text.attribute(STR_ATTRIBUTE_FONT_FAMILY));
    take(STR_ATTRIBUTE_HIGHLIGHT_FONT_STYLE, text.attribute(STR_ATTRIBUTE_FONT_STYLE));

    // A size that somebody chose survives the document's own theme.
    const int applied = toInteger(font.integer(STR_ATTRIBUTE_FONT_SIZE) * growthOn(INT_SLIDE_DEFAULT_HEIGHT));
    // While the applied theme gives the same size as the document's, a size on the text stays:
    // with 40 and 40, a text of 52 keeps its 52. A text at 0 gets the default.
    const int current = ThemeUtils::getThemeDefaultTextSize(text.localName());
    if ((applied != 0 && applied != current) || text.integer(STR_ATTRIBUTE_FONT_SIZE) == 0)
        text.setAttribute(STR_ATTRIBUTE_FONT_SIZE, current);
}

void rewrite(const Xml& theme, const Xml& slide)
{
    replaceFiltersAndBorders(theme, slide);
    // Without a colour set, the background and the inks stay as they are, while filters, borders
    // and fonts are still handled.
    if (const Xml colors = ThemeUtils::getNamedColorSet(theme, slide)) {
        rewriteBackground(colors, slide);
        // Until now, the old theme's colour looked like one of the slide's own, which would cover the master's ground.
        const Xml inks = ThemeUtils::getNamedColorSet(theme, slide);
        copyAttributes(inks, slide.child(STR_NODE_TITLE_TEXT), { STR_ATTRIBUTE_FONT_HIGHLIGHT_COLOR });
        copyAttributes(inks, slide.child(STR_NODE_SUB_TITLE_TEXT), { STR_ATTRIBUTE_ALT_FONT_COLOR });
    }
    rewriteFont(theme, slide.child(STR_NODE_TITLE_TEXT));
    rewriteFont(theme, slide.child(STR_NODE_SUB_TITLE_TEXT));
}

// The view

// Of several graphics, only this one takes the theme.
SlideElement* themedGraphic(const Slide& view)
{
    // The order of this list is the precedence: where a slide has both a chart and a table, the
    // chart is taken.
    for (const QString& kind : { STR_NODE_DIAGRAM, STR_NODE_CHART, STR_NODE_TABLE, STR_NODE_GANTT, STR_NODE_MAP, STR_NODE_CANVAS, STR_NODE_ZAVADOV,
             STR_NODE_IMAGESTACK, STR_NODE_TEXTSTACK }) {
        SlideElement* host = view.getSlideElement(kind);
        if (host && (kind != STR_NODE_DIAGRAM || host->element()))
            return host;
    }
    return nullptr;
}

// The first four letters of a component theme name its family: the element stays in it where the new group allows.
void applyThemeOfSameFamily(SlideElement& host, const QString& current, const Xml& colors)
{
    QString name = colors.attribute(themeNameAttribute);
    if (auto* view = host.elementAs<ComponentThemed>()) {
        view->setThemeGroup(colors.attribute(u"themeGroup"_s));
        const QStringList offered = view->themeList();
        // From blue_2, an offer of red_1, blue_5 and blue_7 gives blue_5, the first that begins
        // with "blue". An empty current name matches nothing, as empty offers are left out; then
        // the set's own theme stays.
        const auto kin = std::ranges::find_if(offered, [&](const QString& theme) { return !theme.isEmpty() && theme.left(4) == current.left(4); });
        if (kin != offered.cend())
            name = *kin;
    }
    host.applyTheme(name, ElementEngine::of(host.type()).themesMenu().childWith(u"name"_s, name).attribute(u"xml"_s));
}

void refreshDiagram(SlideElement& host, const Xml& colors)
{
    const auto* view = host.elementAs<ComponentThemed>();
    const QString current = view ? view->diagramThemeName() : QString();
    const QString style = host.data().attribute(u"defaultUniqueStyle"_s);
    // A style with themes of its own gets its current theme applied again, instead of one chosen
    // from the colour set.
    if (!style.isEmpty() && style != u"Default"_s && ElementEngine::of(STR_NODE_DIAGRAM).hasStyleWithOwnThemes(host.data()))
        host.applyTheme(current);
    else
        applyThemeOfSameFamily(host, current, colors);
}

void refreshGraphic(SlideElement& host, const Xml& colors)
{
    const QString& kind = host.type();
    if (kind == STR_NODE_DIAGRAM) {
        refreshDiagram(host, colors);
    } else if (kind == STR_NODE_ZAVADOV) {
        host.applyDocTheme();
    } else if (kind == STR_NODE_IMAGESTACK || kind == STR_NODE_TEXTSTACK) {
        // Only the first four letters count later, so the inner names matter where the stack's own
        // is missing or shorter: nothing followed by dark_3 gives the family "dark". A text stack
        // adds none.
        QString current = host.data().attribute(themeNameAttribute);
        for (const Xml& inner : kind == STR_NODE_IMAGESTACK ? host.data().descendants() : XmlList())
            current += inner.attribute(themeNameAttribute);
        applyThemeOfSameFamily(host, current, colors);
    } else if (kind != STR_NODE_CANVAS) {
        host.applyTheme(colors.attribute(themeNameAttribute));
    }
}

void refresh(const Xml& theme, Slide& view)
{
    // This is the set with which the slide's texts can be read, which may differ from the one that
    // the node names.
    const Xml colors = ThemeUtils::getColorSet(theme, view.data());
    if (const Ref<SlideElement> graphic = themedGraphic(view))
        refreshGraphic(*graphic, colors);
    if (view.getSlideElement(STR_NODE_BACKGROUND))
        view.addSlideElement(STR_NODE_BACKGROUND); // in the place of the old one
    for (const QString& kind : { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT }) {
        if (SlideElement* text = view.getSlideElement(kind))
            text->update();
    }

    const SlideElement* iconHost = view.getSlideElement(STR_NODE_ICON);
    if (auto* icon = iconHost ? iconHost->elementAs<IconSprite>() : nullptr) {
        icon->setIconColor(toColor(ThemeUtils::accentOf(view.data())));
        icon->update();
    }
    view.applyTheme();
    if (view.isDrawn())
        view.validateDisplayList();
}

// All slides

void themeOneOfAll(const Xml& theme, SlideWalk& walk, const Xml& slide, Slide* view)
{
    // refresh() reads the node through the view, so the view has to hold this slide's node first.
    if (view)
        view->setData(slide);
    rewrite(theme, slide);
    if (!view || view->elements().isEmpty())
        return;
    const SlideElement* graphic = themedGraphic(*view);
    // The walk has to listen before refresh() touches the chart, or it could miss the event of one
    // that finishes at once.
    if (graphic && graphic->type() == STR_NODE_CHART && graphic->elementAs<ThemedView>())
        walk.waitFor(*graphic->element(), u"chartAddComplete"_s);
    refresh(theme, *view);
}

} // namespace

void ThemeUtils::applyThemeToSlide(const Xml& theme, const Xml& slide)
{
    if (!theme || !slide)
        return;
    rewrite(theme, slide);
    const AppController* controller = JQModel::instance().main().appController();
    const Ref<Slide> view = controller ? controller->getSlideVO(slide) : nullptr;
    if (view && view->data() == slide)
        refresh(theme, *view);
}

void ThemeUtils::applyThemeToAllSlides(const QString& id, const QString& previousId, const Callback<>& done)
{
    static Ref<SlideWalk> underWay;
    static QList<Callback<>> waiting; // those of a walk that was given up hear when the next one ends
    waiting.append(done);

    if (AppModel* model = JQModel::instance().main().appModel())
        model->oldThemeName = previousId;
    const Xml theme = getCurrentDocThemeData(id);
    if (theme)
        ui::VXElementsModel::instance().setXmlCurrentTheme(theme);

    // Without a theme the walk still runs, its steps doing nothing, so that the progress bar is
    // hidden and the callbacks are called all the same.
    const auto step = [theme](SlideWalk& walk, const Xml& slide, Slide* view) {
        if (theme)
            themeOneOfAll(theme, walk, slide, view);
    };
    // A new walk takes the place of the one under way, but the list of callbacks stays. Two calls
    // in quick succession thus have both their callbacks called when the second walk ends.
    underWay = make<SlideWalk>(step, [] {
        underWay = nullptr;
        JQModel::instance().main().hideProgressBar();
        // The list is emptied before the first callback runs, so one that starts another walk adds
        // to a fresh list and not to the one being gone through.
        for (const Callback<>& callback : std::exchange(waiting, {}))
            callback();
    });
    // Started after it is stored: a walk that ended inside start() would otherwise clear the
    // variable first and then be kept in it.
    underWay->start();
}

} // namespace rillex::presentation
