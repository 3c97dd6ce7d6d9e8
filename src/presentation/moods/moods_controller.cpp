/*
 * Takes a mood on or off in a chain of steps that wait for loading: the background clip, the
 * component themes, the fonts, then the theme and a walk over the slides. A removal restores the
 * old theme and joins the chain at the component themes. Whether the model is held decides if the
 * walk gives the mood or takes it off. Each loading step is tied to the current run, so starting
 * another run cuts the older chain short.
 */
#include "presentation/moods/moods_controller.h"

#include "presentation/document/app_controller.h"
#include "presentation/document/slide_walk.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/component_theme_loader.h"
#include "presentation/themes/font_loader.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/object/attempt.h"
#include "ui/model/vx_elements_model.h"

namespace rillex::presentation {

using namespace Constants;

MoodsController* MoodsController::current()
{
    return as<MoodsController>(JQModel::instance().moodsController.get());
}

MoodsController::MoodsController() = default;

MoodsController::~MoodsController() = default;

void MoodsController::applyMoods(const Xml& mood, Retheme retheme)
{
    const AppController* controller = JQModel::instance().main().appController();
    // A refusal sends the event too, so whoever waits for the end of the call gets an answer.
    if (_docMoodsModel || !mood || !controller) {
        dispatch(DocMoods::MoodsChanged);
        return;
    }
    beginRun();
    _retheme = retheme;
    _currentMoodName = mood.attribute(u"name"_s);
    _docMoodsModel = make<DocMoods>(mood);
    // Has to come before any loading, because the later steps read the names of component themes
    // and fonts from the theme it finds.
    switchToMoodTheme(controller->model(), controller->documentXML());
    loadBackground();
}

void MoodsController::removeMoods()
{
    beginRun();
    // The model goes first, since applyTheme() and giveMood() take its absence to mean a removal.
    const bool hadMood = bool(std::exchange(_docMoodsModel, nullptr));
    const AppController* controller = JQModel::instance().main().appController();
    if (!controller)
        return walkSlides();
    Xml document = controller->documentXML();
    if (hadMood && document.hasAttribute(STR_ATTRIBUTE_MOODS_NAME)) // a host may have opened another document meanwhile
        restoreTheme(controller->model(), document);
    document.removeAttribute(STR_ATTRIBUTE_MOODS_NAME);
    loadComponentThemes();
}

// That of the document from before the mood, whatever was chosen under it.
void MoodsController::restoreTheme(AppModel& model, Xml document)
{
    QString name = _oldThemeValue.isEmpty() ? model.themeName : _oldThemeValue;
    // A bare "123" gets the prefix, while an id that does not read as a number stays as it is.
    if (!std::isnan(toNumber(name)))
        name.prepend(u"com.orvane."_s); // a user's own theme, known by its bare number
    model.themeName = name;
    const Xml listed = ThemeUtils::getListedTheme(name);
    // The fallback serves only the elements model; the document and the slides still get the name
    // itself.
    ui::VXElementsModel::instance().setXmlCurrentTheme(listed ? listed : ThemeUtils::getListedTheme(u"com.serevo.turquoise"_s));

    document.setAttribute(STR_ATTRIBUTE_THEME, name);
    _theme = ThemeUtils::getCurrentDocThemeData(name);
    ThemeUtils::applyThemeToAllSlides(name, name);
}

void MoodsController::applyMoodsToSlide(Slide* slide)
{
    if (!slide)
        return;
    slide->validateDisplayList();
    giveMood(slide);
}

void MoodsController::beginRun()
{
    // Replacing the object lets go of the old one, and the callbacks tied to it lapse with it.
    _run = make<Object>();
    _walk = nullptr;
}

Callback<> MoodsController::inThisRun(void (MoodsController::*step)())
{
    // The temporary reference keeps the controller alive until the step returns, even if a
    // listener drops it during the step.
    return { _run.get(), [this, step] { (Ref(this).get()->*step)(); } };
}

void MoodsController::switchToMoodTheme(AppModel& model, Xml document)
{
    // Both old values are read before the lines below overwrite them; restoreTheme() needs the
    // document's one.
    _oldDocThemeName = model.themeName;
    _oldThemeValue = document.attribute(STR_ATTRIBUTE_THEME);
    const QString id = _docMoodsModel->theme;
    _theme = ThemeUtils::getCurrentDocThemeData(id);
    _docMoodsModel->xmlTextProperties = _theme.child(STR_NODE_TEXT_PROPERTIES).elements();
    if (_theme)
        ui::VXElementsModel::instance().setXmlCurrentTheme(_theme);

    document.setAttribute(STR_ATTRIBUTE_MOODS_NAME, _currentMoodName);
    // The theme's own id is preferred, as the mood may name the theme by an old id. The mood's
    // value stands in where the theme has none.
    document.setAttribute(STR_ATTRIBUTE_THEME, _theme.attribute(STR_ATTRIBUTE_ID, id));
    model.themeName = document.attribute(STR_ATTRIBUTE_THEME);
    model.oldThemeName = _oldThemeValue;
}

void MoodsController::loadBackground()
{
    // The callback holds the style itself, so a removal during the load cannot leave it with a
    // dangling one.
    const Ref<MoodsPresentationStyle> style = _docMoodsModel->presentationStyle;
    const QString root = JQModel::instance().getProjectResourcePath() + u"moodsResources/"_s;
    _swfPath = root + style->path;
    loadLibrary(root, style->path, [style, next = inThisRun(&MoodsController::loadComponentThemes)](const LoadedLibrary& loaded) {
        // After a failed load the content stays null and the chain goes on, so the slides still
        // get the mood's theme and colours.
        if (loaded.library)
            attempt(style->path, [&] { style->presentationSWFContent = loaded.library->createRoot(); });
        else
            log(u"Can't load the mood's background %1: %2"_s.arg(style->path, loaded.fault));
        next();
    });
}

static QStringList componentThemesOf(const Xml& theme)
{
    QStringList names;
    for (const Xml& colors : theme.child(STR_NODE_COLORS).elements(STR_ATTRIBUTE_COLOR))
        names.append(colors.attribute(u"themeName"_s));
    return names;
}

void MoodsController::loadComponentThemes()
{
    ComponentThemeLoader::instance().loadThemes(componentThemesOf(_theme), inThisRun(&MoodsController::loadFonts));
}

void MoodsController::loadFonts()
{
    FontLoader::instance().loadFonts(FontLoader::fontsNamedIn(_theme.child(STR_NODE_TEXT_PROPERTIES)), inThisRun(&MoodsController::applyTheme));
}

void MoodsController::applyTheme()
{
    // After a removal there is nothing to do here but walk, since restoreTheme() has already put
    // the old theme on the slides.
    if (_docMoodsModel) {
        // The loader's own item colours would be those of another theme where the mood's had all been loaded before.
        for (const QString& name : componentThemesOf(_theme)) {
            // Later names overwrite earlier ones: of three themes where the third is not loaded,
            // the second one's colours remain.
            if (const Xml loaded = ComponentThemeLoader::instance().theme(name))
                _docMoodsModel->presentationStyle->componentThemeItemColors = ComponentThemeLoader::itemColorsOf(loaded);
        }
        if (_retheme == Retheme::Yes)
            ThemeUtils::applyThemeToAllSlides(_docMoodsModel->theme, _oldThemeValue);
    }
    walkSlides();
}

void MoodsController::walkSlides()
{
    const SlideWalk::Step step(this, [this](SlideWalk& walk, const Xml&, Slide* view) {
        if (!view)
            return;
        // Waiting is set up before the mood is given, as the slide could send the event while
        // giveMood() is still running.
        walk.waitFor(*view, DocMoods::MoodsChanged);
        giveMood(view);
        if (view->isDrawn())
            view->validateDisplayList();
    });
    // The event for the whole document goes out once the walk is through, not after each slide.
    _walk = make<SlideWalk>(step, Callback<>(this, [this] { dispatch(DocMoods::MoodsChanged); }));
    _walk->start();
}

void MoodsController::giveMood(Slide* slide)
{
    if (_docMoodsModel)
        slide->applyMoods(_docMoodsModel);
    else
        slide->removeMoods();
}

} // namespace rillex::presentation
