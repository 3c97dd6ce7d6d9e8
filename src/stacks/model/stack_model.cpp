/*
 * Keeps what the stacks of a family share and builds image nodes from it. Each family has one
 * model that lives as long as the program; loaders fill its caches and menus, and lookups answer
 * from them. A new image node is made from a design and then goes through the same update as an
 * existing one, which finds the design by name in the cache.
 */
#include "stacks/model/stack_model.h"

#include "stacks/model/stack_data.h"

namespace rillex::stacks {

QString StackModel::themePath(const QString& name) const
{
    return xmlThemesMenu.childWith(u"name"_s, name).attribute(u"xml"_s);
}

// Names come in the order of the groups, and within a group in that of the menu. Groups are
// compared exactly, so a blank after a comma would count as part of the name.
QStringList StackModel::themeList(const QString& groups, const QString& designName) const
{
    const bool needsManyColors = refusesSingleColors(designs.value(designName));
    QStringList names;
    for (const QString& group : groups.split(u',')) {
        for (const Xml& theme : xmlThemesMenu.elements()) {
            const QString name = theme.attribute(u"name"_s);
            if (theme.attribute(u"group"_s) == group && !(needsManyColors && name.startsWith(u"sng")))
                names.append(name);
        }
    }
    return names;
}

void StackModel::storeImage(const QString& path, const QImage& picture)
{
    // To replace a picture, the cache has to be cleared first; a second one under a known path is
    // dropped.
    if (!arrAllImages.has(path))
        arrAllImages.insert(path, picture);
}

QString StackModel::getAssetsPath(const QString& path) const
{
    // Calling an empty std::function throws, so each hook is tested before use.
    return fnGetDynamicPath ? fnGetDynamicPath(path) : path;
}

Value StackModel::getExportAssets(const QString& key, const QString& kind) const
{
    return fnGetExportAssets ? fnGetExportAssets(key, kind) : Value();
}

Xml StackModel::gtGlobalElementDropShadow(const QString& elementKind) const
{
    return fnGetDropShadow ? fnGetDropShadow(elementKind) : Xml();
}

void StackModel::forgetLoaded()
{
    designs.clear();
    arrLoadedSWF.clear();
    themes.clear();
    arrAllImages.clear();
    placeholderPictures.clear();
}

// --- The two of them

ImageStackModel::ImageStackModel() : StackModel(StackFamily::images())
{
    // This binds three more roots to the host's hook; the corporate one is bound in the class
    // already. A later set() changes only the path, so the binding lasts.
    STR_APP_URL = STR_RESOURCES_PATH = STR_THEMES_PATH = Path(this);
}

ImageStackModel& ImageStackModel::instance()
{
    static ImageStackModel* const model = new ImageStackModel;
    return *model;
}

Xml ImageStackModel::getDefaultImageStackData(const Xml& design, const QStringList& paths) const
{
    Xml node = emptyImageStack(design);
    // The two standard entries come first, so a single path still leaves a node with two pictures.
    addStandardEntries(node, design, family);
    return getUpdatedImageStackData(node, paths);
}

Xml ImageStackModel::getUpdatedImageStackData(Xml node, const QStringList& paths) const
{
    const Xml design = designs.value(node.attribute(PROP_IMAGESTACK_NAME));
    // Entries beyond the given paths stay as they are. With two entries and four paths, the rounds
    // for 2 and 3 each add a picture and a text, so that both lists grow together.
    for (int i = 0; i < std::min<qsizetype>(paths.size(), INT_MAX_IMAGES); ++i) {
        Xml entry = entriesOf(node, pictureList).value(i);
        if (!entry) {
            entry = addEntry(node, design, pictureList);
            addEntry(node, design, textList);
        }
        // The comparison must come before the path is overwritten; the same path again keeps its
        // clip.
        if (entry.attribute(PROP_IMAGE_PATH) != paths[i])
            entry.removeAttribute(u"imageClip"_s); // it was made for the former picture
        entry.setAttribute(PROP_IMAGE_PATH, paths[i]);
    }
    return node;
}

TextStackModel& TextStackModel::instance()
{
    static TextStackModel* const model = new TextStackModel;
    return *model;
}

} // namespace rillex::stacks
