/*
 * Connects the two stack models to the rest of the program. An engine answers questions about
 * themes, pictures and captions from the model of its family, and so shares its caches with all
 * stacks of that family. At the start, useResourceSet() registers an engine for each node name and
 * then fills both models with the paths, menus and hooks they need.
 */
#include "stacks/stack_engine.h"

#include "diagrams/loading/corporate_asset_loader.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/asset/resource_picture.h"
#include "runtime/asset/resource_set.h"
#include "stacks/model/stack_data.h"
#include "stacks/model/stack_model.h"

namespace rillex::stacks {

Xml StackEngine::themesMenu() const
{
    return _model.xmlThemesMenu;
}

QString StackEngine::themesPath() const
{
    return _model.STR_THEMES_PATH.get();
}

Xml StackEngine::theme(const QString& name) const
{
    return _model.themes.value(name);
}

void StackEngine::storeTheme(const QString& name, const Xml& theme)
{
    _model.themes.insert(name, theme);
}

std::optional<StackEngine::Picture> StackEngine::picture(const QString& path) const
{
    // Asking has() first keeps an unknown path apart from a stored picture that is null.
    return _model.arrAllImages.has(path) ? std::optional(Picture { _model.arrAllImages.value(path) }) : std::nullopt;
}

void StackEngine::storePicture(const QString& path, const QImage& picture)
{
    _model.storeImage(path, picture);
}

void StackEngine::releasePictures()
{
    // Designs, libraries, themes and the default picture stay loaded.
    _model.arrAllImages.clear();
    _model.placeholderPictures.clear();
}

void StackEngine::setAssetBase(const QString& address)
{
    _model.STR_APP_URL.set(address);
}

// Some designs have bars or cards for their captions.
bool StackEngine::hasBareWords(const Xml& node) const
{
    // The answer lies in the design, not in the node, so the design has to be loaded by then. Its
    // first text template speaks for all captions.
    const Xml design = _model.designs.value(node.attribute(_model.family.nameAttribute));
    return !templateOf(design, textList, 0).flag(u"onHolder"_s);
}

// --- The start

static std::array<StackModel*, 2> models()
{
    return { &ImageStackModel::instance(), &TextStackModel::instance() };
}

void registerEngines()
{
    for (StackModel* model : models()) {
        presentation::ElementEngine::registerFor(model->family.nodeName, make<StackEngine>(*model));
        // The lambda holds a copy of the pointer, which stays valid because the models are never
        // deleted. A menu that arrives later replaces the one read in useResourceSet().
        diagrams::CorporateAssetLoader::addDestination(model->family.menuFile, [model](const Xml& menu) { model->corporateMenu = menu; });
    }
}

void useResourceSet()
{
    registerEngines();
    for (StackModel* model : models()) {
        // For image stacks this gives "imageStackResources/", and the menu is then read from
        // "imageStackResources/imageStackmenu.xml".
        const QString folder = model->family.resources + u'/';
        model->STR_RESOURCES_PATH.set(resourceRoot(folder));
        model->STR_CORPORATE_PATH.set(resourceRoot(folder + u"corporate"_s));
        model->STR_THEMES_PATH.set(resourceRoot(u"componentThemes"_s));
        model->standardMenu = readResourceXml(folder + model->family.menuFile);
        model->corporateMenu = readResourceXml(folder + u"corporate/"_s + model->family.menuFile);
        // Both families use the same themes folder, but each model gets its own reading of the
        // menu.
        model->xmlThemesMenu = readResourceXml(u"componentThemes/menu.xml"_s);
        model->fnGetDropShadow = &presentation::ThemeUtils::getSlideElementFilter;
    }
    ImageStackModel& images = ImageStackModel::instance();
    // A further call reads the menus again but keeps a default picture that is already there.
    if (images.bmpdDefaultImage.isNull())
        images.bmpdDefaultImage = readResourcePicture(joinedPath(images.family.resources, u"pictures/default.png"_s));
}

} // namespace rillex::stacks
