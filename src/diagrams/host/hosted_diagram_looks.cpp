// Themes and moods.
#include "custom/events/editor_event.h"
#include "diagrams/carry/moods_diagram_data.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/items.h"
#include "diagrams/host/chart_sprite.h"
#include "diagrams/host/hosted_diagram.h"
#include "diagrams/loading/diagram_loader.h"
#include "diagrams/loading/resources.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/xml/author_log.h"

namespace rillex::diagrams {

using namespace presentation;

// --- Themes

void HostedDiagram::takeSlideLook()
{
    const Xml theme = ThemeUtils::getCurrentDocThemeData();
    const Xml colors = host()->colorSet();
    _diagram->themeGroup = colors.attribute(u"themeGroup"_s);
    const Xml slide = host()->ownerSlide() ? host()->ownerSlide()->data() : Xml();
    // The function holds the slide's data and not the sprite, so the diagram can call it later
    // without needing the host. For a sprite without a slide the data is empty.
    _diagram->adaptTheme = [slide](const Xml& componentTheme) { return ThemeUtils::componentThemeOn(slide, componentTheme); };
    _diagram->xmlFontStyle = theme.child(u"textProperties"_s);
    _diagram->xmlTextFilters = theme.child(u"filters"_s);
}

// An empty list sets no limit, so each name is valid then. Hence a name that fails here means that
// the list has at least one entry, and callers may take its first.
bool HostedDiagram::checkValideTheme(const QString& themeName) const
{
    const QStringList allowed = _diagram->diagramThemeList();
    return allowed.isEmpty() || allowed.contains(themeName);
}

// Written to both places because createNonDataChart() takes the name from the node when the
// diagram is built anew.
void HostedDiagram::setThemeName(const QString& themeName)
{
    _diagram->themeName = themeName;
    Xml(host()->data()).setAttribute(PROP_THEME_NAME, themeName);
}

void HostedDiagram::takeAllowedTheme()
{
    if (checkValideTheme(_diagram->themeName))
        return;
    const QString allowed = _diagram->diagramThemeList().first();
    // The author is told only if the themes menu does not know the name at all. A known theme that
    // this diagram does not allow is replaced without a message.
    if (!DiagramDataModel::instance().xmlThemesMenu.childWith(PROP_NAME, _diagram->themeName))
        tellAuthorOfReplacement(host()->data(), u"there is no diagram theme \"%1\""_s.arg(_diagram->themeName), allowed);
    setThemeName(allowed);
}

void HostedDiagram::applyTheme(const QString& themeName, const QString& path)
{
    takeSlideLook();
    // A theme off the list is refused at once only if the template also disables single color
    // themes. Otherwise it is loaded, and applyDiagramTheme() decides. On a refusal the given path
    // is dropped, as it belongs to the refused theme.
    const bool isRefused = DiagramUtils::templateOf(_diagram->data()).attribute(u"singleColorTheme"_s) == u"Disable" && !checkValideTheme(themeName);
    setThemeName(isRefused ? _diagram->diagramThemeList().first() : themeName);
    if (_diagram->data()) // else it finds the name in the node
        loadThemes(isRefused ? QString() : path, Fallback::Yes);
}

// Without a path, that of the menu.
void HostedDiagram::loadThemes(const QString& path, Fallback fallback)
{
    DiagramDataModel& model = DiagramDataModel::instance();
    // Kept by value for the answer, so that the theme is shared under the name it was requested by
    // even if the diagram's name has changed since.
    const QString name = _diagram->themeName;
    const QString file = path.isEmpty() ? model.xmlThemesMenu.childWith(PROP_NAME, name).attribute(u"xml"_s) : path;
    // The answer is tied to the life of this object. The next load puts another in its place and
    // clear() drops it, so a late answer cannot apply an outdated theme.
    const Ref<Object> load = _themeLoad = make<Object>();
    requestXml(model.arrDiagramTheme, name, { STR_THEMES_PATH.get(), file }, { load.get(), [=, this](const Xml& theme) {
                                                                                  const Ref<HostedDiagram> alive = this;
                                                                                  if (!host())
                                                                                      return;
                                                                                  if (theme) {
                                                                                      shareComponentTheme(name, theme);
                                                                                      applyDiagramTheme();
                                                                                  } else if (fallback == Fallback::Yes) {
                                                                                      // A theme that can't be loaded is replaced by the
                                                                                      // fallback, whose file comes from the menu.
                                                                                      // Fallback::No ends the chain there: if this load
                                                                                      // fails too, the diagram keeps its present look.
                                                                                      _diagram->themeName = DiagramLoader::fallbackTheme;
                                                                                      loadThemes({}, Fallback::No);
                                                                                  }
                                                                              } });
}

void HostedDiagram::applyDiagramTheme()
{
    const Ref<ChartSprite> sprite = host();
    DiagramDataModel& model = DiagramDataModel::instance();
    model.xmlDiagrmData = DiagramUtils::templateOf(sprite->data());
    // A theme the diagram does not allow gives way to that of the slide's colors, which is loaded
    // and leads back here. On that second pass the two names are equal, so the theme is taken even
    // if the list lacks it, and the loading does not go round again.
    if (const QString ofSlide = sprite->colorSet().attribute(PROP_THEME_NAME);
        !checkValideTheme(_diagram->themeName) && _diagram->themeName != ofSlide) {
        _diagram->themeName = ofSlide;
        return loadThemes({}, Fallback::No);
    }
    // The fallback and the slide's theme were set on the diagram alone. Now that the choice is
    // settled, the node gets the name too.
    setThemeName(_diagram->themeName);
    const Xml chosen = model.arrDiagramTheme.value(_diagram->themeName);
    _diagram->xmlDiagramTheme = chosen ? _diagram->adaptTheme(chosen) : chosen;
    _diagram->applyTheme();
    // Sent after the theme is applied, so that listeners who look at the diagram find the new one.
    sprite->dispatch<custom::EditorEvent>(ChartSprite::UPDATE_SIDE_PANEL, Value(), Bubbles::Yes);
    sprite->dispatch(JQEventsConstants::EVENT_STYLE_THEME_CHANGE, Bubbles::Yes, Cancelable::Yes);
    sprite->dispatch(EVENT_UPDATE_COMPONENT_THEME);
}

// --- Moods

bool HostedDiagram::applyMood(const DocMoods& mood)
{
    const MoodsAssetPropertiesVO* settings = mood.getMoodsAssetProperty(SlideUtils::getDiagramCategoryName(host()->data()));
    // False tells the caller that nothing was started: the mood has no settings for this category,
    // or the diagram has no data yet.
    if (!settings || !_diagram->data())
        return false;
    applyMoodsToDiagram(mood.currentSlideIndex, *settings);
    return true;
}

void HostedDiagram::applyMoodsToDiagram(int slideIndex, const MoodsAssetPropertiesVO& settings)
{
    const Ref<MoodsDiagramData> builder = _moodsDiagramData = make<MoodsDiagramData>();
    builder->addEventListener(EVENT_GET_DIAGRAM_DATA, { this, [this](Event& event) {
                                                           // Cleared before the drawing, as isRedrawing()
                                                           // counts a builder as work under way. The local
                                                           // reference below still holds the builder if it
                                                           // answers during the call.
                                                           _moodsDiagramData = nullptr;
                                                           // Has to be in place before createDiagram(), so that
                                                           // the drawing is made with the mood.
                                                           _diagram->moodsData = static_cast<DataEvent&>(event).data.toXml();
                                                           if (host())
                                                               createDiagram();
                                                       } });
    builder->currentSlideIndex = slideIndex;
    // The builder gets a copy, so the stored design stays as it was and removeMoods() can go back
    // to it.
    builder->currentDiagramData = host()->data().copy();
    builder->data = settings;
    builder->hasCorporateAssets = hasCorporateAssets();
    builder->getMoodsDiagramData();
}

// The stored design may need another theme, size and fit than the mood's.
void HostedDiagram::removeMoods()
{
    // A mood still being built is given up, so that it does not appear after the removal.
    _moodsDiagramData = nullptr;
    // Takes the mood's data away and tells whether there was some. Only then do the stored node
    // and an allowed theme have to be put back.
    if (std::exchange(_diagram->moodsData, {})) {
        _diagram->setData(host()->data());
        takeAllowedTheme();
    }
    takeDrawnSize();
    _diagram->removeMoods();
    resize();
}

} // namespace rillex::diagrams
