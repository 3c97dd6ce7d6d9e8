/*
 * Answers what the presentation side asks about diagrams, and loads the resources that the answers
 * and the drawing rely on. The engine has no fields: its methods pass on to the one
 * DiagramDataModel, to DiagramUtils or to the shared paths. registerEngine() does the small part
 * that every document needs, and useResourceSet() calls it before loading the rest. In both,
 * something that the model already has shows that the work is done, so the order of loading
 * matters.
 */
#include "diagrams/diagram_engine.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/styles.h"
#include "diagrams/model/words.h"
#include "presentation/model/document_constants.h"
#include "runtime/asset/resource_picture.h"
#include "runtime/asset/resource_set.h"
#include "runtime/text/fonts.h"

namespace rillex::diagrams {

static DiagramDataModel& model()
{
    return DiagramDataModel::instance();
}

// --- Themes

Xml DiagramEngine::themesMenu() const
{
    return model().xmlThemesMenu;
}

QString DiagramEngine::themesPath() const
{
    return STR_THEMES_PATH.get();
}

Xml DiagramEngine::theme(const QString& name) const
{
    return model().arrDiagramTheme.value(name);
}

void DiagramEngine::storeTheme(const QString& name, const Xml& theme)
{
    model().arrDiagramTheme.insert(name, theme);
}

// --- Pictures

std::optional<DiagramEngine::Picture> DiagramEngine::picture(const QString& path) const
{
    // Asking has() first tells a path that was never stored apart from one that was stored with an
    // empty image.
    return model().arrAllImages.has(path) ? std::optional(Picture { model().arrAllImages.value(path) }) : std::nullopt;
}

void DiagramEngine::storePicture(const QString& path, const QImage& picture)
{
    model().storeImage(path, picture);
}

void DiagramEngine::releasePictures()
{
    model().arrAllImages.clear();
}

void DiagramEngine::setAssetBase(const QString& address)
{
    STR_APP_URL.set(address);
}

// --- A diagram's node

bool DiagramEngine::isUniqueStyle(const Xml& node) const
{
    return DiagramUtils::isUniqueStyle(node);
}

bool DiagramEngine::isScene(const Xml& node) const
{
    return DiagramUtils::isScene(node);
}

// Until its styles are loaded, a unique style is taken to have themes.
bool DiagramEngine::hasStyleWithOwnThemes(const Xml& node) const
{
    const QString style = node.attribute(PROP_DEFAULT_UNIQUE_STYLE);
    const Xml styles = model().arrDiagramStyle.value(node.attribute(PROP_DIAGRAM_NAME));
    return DiagramUtils::namesUniqueStyle(style) && (!styles || !styles.childWith(PROP_NAME, style).attribute(u"themeList"_s).isEmpty());
}

QString DiagramEngine::category(const Xml& node) const
{
    const QString stored = node.attribute(PROP_DIAGRAM_CATEGORY);
    return stored.isEmpty() ? DiagramUtils::categoryOf(node.attribute(PROP_DIAGRAM_NAME)) : stored;
}

QString DiagramEngine::displayName(const Xml& node) const
{
    return DiagramUtils::getDiagramDisplayName(node.attribute(PROP_DIAGRAM_NAME), node.attribute(PROP_DIAGRAM_CATEGORY));
}

QString DiagramEngine::layoutMappingName(const Xml& node) const
{
    return DiagramUtils::getLayoutMappingName(node);
}

// --- The start

// One that is missing or broken is logged, and empty: diagrams wait until they have one.
static Ref<ArtworkLibrary> readLibrary(const QString& folder)
{
    Ref<ArtworkLibrary> library;
    if (attempt(folder, [&] { library = make<ArtworkLibrary>(folderSource(resourceRoot(), folder)); }))
        return library;
    // This library reads as empty whatever file is asked for. As the answer is not null even after
    // a failure, useResourceSet() still completes, and its next call sees that it has run.
    return make<ArtworkLibrary>([](const QString&) { return "<library/>"_ba; });
}

static void readCatalogues(const QString& folder)
{
    // Each entry of the two tables names the member of the model that it fills, so another menu or
    // catalogue needs an entry there and no change here.
    for (const Category& category : categories())
        (model().*category.menu).standard = readResourceXml(folder + u"menus/"_s + category.menuFile);
    for (const CatalogueFile& file : catalogueFiles())
        (model().*file.catalogue).standard = readResourceXml(folder + file.name);
    model().xmlIconMenu.standard = readResourceXml(u"icons/menu.xml"_s);
    model().xmlAnimateElement = readResourceXml(folder + u"animateElement.xml"_s);
    model().xmlDiagramTextCharCount = readResourceXml(folder + u"textCharCount.xml"_s);
}

void registerEngine()
{
    // This runs on each call, ahead of the check. As an engine has no state, it makes no
    // difference which instance is registered.
    presentation::ElementEngine::registerFor(presentation::Constants::STR_NODE_DIAGRAM, make<DiagramEngine>());
    if (model().xmlThemesMenu)
        return;
    model().xmlThemesMenu = readResourceXml(u"componentThemes/menu.xml"_s);
    STR_THEMES_PATH.set(resourceRoot(u"componentThemes"_s));
}

void useResourceSet()
{
    const QString folder = u"diagrams/"_s;
    registerEngine();
    // The animate element library is the last thing to be set below, so finding it means that all
    // the rest is there too.
    if (model().animateElement())
        return;

    STR_RESOURCES_PATH.set(resourceRoot(folder));
    STR_ICON_PATH.set(resourceRoot());
    STR_FONT_PATH.set(resourceRoot(u"fonts"_s));
    readCatalogues(folder);
    model().bmpdDefaultImage = readResourcePicture(u"chartResources/pattern/defaultPicture.png"_s).convertToFormat(QImage::Format_RGB32);
    // The font is loaded only where none of that name is registered yet, and the library that is
    // returned is not kept.
    if (!fonts::isRegistered(u"PT Sans"_s))
        readLibrary(u"fonts/PTSans"_s);

    // These come last: diagrams that wait for them begin to draw.
    model().numberAssets = readLibrary(folder + u"numberAssets"_s);
    const Xml numberAnimations = readResourceXml(folder + u"numberAnimation.xml"_s);
    // An empty element takes the place of missing animations, so that the model does not get a
    // null one.
    model().setXmlNumberAnimation(numberAnimations ? numberAnimations : Xml::element(u"numberAnimations"_s));
    // This must remain the last step: it also marks the whole start as done for the check at the
    // top.
    model().setAnimateElement(readLibrary(folder + u"animateElement"_s));
}

} // namespace rillex::diagrams
