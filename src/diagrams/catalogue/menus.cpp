/*
 * Keeps the tables of menus and other catalogues and finds diagrams and sub categories in the
 * menus. The lookups share search(), which chooses the menus by category and stops at the first
 * hit, so the order of the category table decides where several menus would match. The same tables
 * tell which corporate files still have to be loaded and in which folder a diagram's styles are.
 */
#include "diagrams/catalogue/menus.h"

#include "diagrams/model/words.h"

namespace rillex::diagrams {

using Model = DiagramDataModel;

const QList<Category>& categories()
{
    // The menus are given as pointers to members, so the table can be built once and still lead to
    // what the model holds at the time of a lookup.
    static const QList<Category> all {
        { STR_CATEGORY_DIAGRAMS, &Model::xmlDiagramMenu, u"diagramsmenu.xml"_s, u"diagrams"_s },
        { STR_CATEGORY_QUOTES, &Model::xmlQuotesMenu, u"quotesmenu.xml"_s, u"quotes"_s },
        { u"List"_s, &Model::xmlListMenu, u"listmenu.xml"_s, u"list"_s },
        { STR_NUMBERS, &Model::xmlNumbersMenu, u"numbersmenu.xml"_s, u"numbers"_s },
        { STR_CATEGORY_HERO_IMAGES, &Model::xmlHeroImagesMenu, u"heroimagesmenu.xml"_s, u"heroImages"_s },
        { STR_CATEGORY_HERO_TEXT, &Model::xmlHeroTextMenu, u"herotextmenu.xml"_s, u"heroText"_s },
        { STR_CATEGORY_COVER_PAGES, &Model::xmlCoverPagesMenu, u"coverpagesmenu.xml"_s, u"coverpages"_s },
    };
    return all;
}

const QList<CatalogueFile>& catalogueFiles()
{
    static const QList<CatalogueFile> all {
        { u"diagramLinearMetadata.xml"_s, &Model::xmlLinearMetaDataList },
        { u"diagramLinearAnimationList.xml"_s, &Model::xmlLinearAnimationList },
        { u"diagramlayout.xml"_s, &Model::xmlDiagramLayout },
        { u"nodelayout.xml"_s, &Model::xmlNodeLayout },
        { u"diagrams_SupportedShapesStyles.xml"_s, &Model::xmlDiagramSupportedShapeStyle, true },
        { u"diagrams_defaultproperties.xml"_s, &Model::xmlDefaultproperties, true },
    };
    return all;
}

Xml catalogueItem(const Xml& catalogue, const QString& name)
{
    const QString item = u"item"_s;
    // An item directly in this element wins over one of the same name further down; after that the
    // groups are searched in depth, in their order.
    if (const Xml found = catalogue.child(item, PROP_NAME, name))
        return found;
    for (const Xml& group : catalogue.elements()) {
        if (const Xml found = group.hasElements() ? catalogueItem(group, name) : Xml())
            return found;
    }
    return {};
}

namespace {

// Some diagrams have moved from "Diagrams" to "Cover Pages" since they were stored.
enum class Moved { Ignore, Follow };

const Category* categoryNamed(const QString& name)
{
    const auto found = std::find_if(categories().cbegin(), categories().cend(), [&](const Category& category) { return category.name == name; });
    // Points into the static table, so it stays valid.
    return found == categories().cend() ? nullptr : &*found;
}

// The first thing that is found in the sub categories of the category's menus.
Xml search(const QString& category, Moved moved, const std::function<Xml(const Xml& subCategory)>& find)
{
    const bool isKnown = categoryNamed(category);
    for (const Category& searched : categories()) {
        // "Diagrams" searches its own menu and then, if moves are followed, "Cover Pages";
        // "Quotes" searches only its own. A category that isn't in the table skips no menu.
        const bool isNewHome = moved == Moved::Follow && category == STR_CATEGORY_DIAGRAMS && searched.name == STR_CATEGORY_COVER_PAGES;
        if (isKnown && searched.name != category && !isNewHome)
            continue;
        for (const Xml& group : (Model::instance().*searched.menu).current().elements()) {
            for (const Xml& subCategory : group.elements()) {
                if (const Xml found = find(subCategory))
                    return found;
            }
        }
    }
    return {};
}

Xml listedItem(const QString& diagramName, const QString& category)
{
    return search(category, Moved::Follow, [&](const Xml& subCategory) { return subCategory.childWith(PROP_NAME, diagramName); });
}

} // namespace

Xml DiagramUtils::getDiagramItemXml(const QString& diagramName, const QString& category)
{
    // Moves are ignored because categoryOf() asks category by category: otherwise "Diagrams", the
    // first in the table, would claim the diagrams that are now in "Cover Pages".
    return search(category, Moved::Ignore, [&](const Xml& subCategory) {
        for (const Xml& item : subCategory.descendants(u"item"_s)) {
            if (item.attribute(PROP_NAME) == diagramName)
                return item;
        }
        return Xml();
    });
}

QString DiagramUtils::categoryOf(const QString& diagramName)
{
    const auto lists = [&](const Category& category) { return bool(getDiagramItemXml(diagramName, category.name)); };
    const auto found = std::ranges::find_if(categories(), lists);
    return found == categories().end() ? QString() : found->name;
}

QString DiagramUtils::getDiagramDisplayName(const QString& diagramName, const QString& category)
{
    return listedItem(diagramName, category).attribute(u"displayName"_s);
}

QString DiagramUtils::getDiagramPath(const QString& diagramName, const QString& category)
{
    return listedItem(diagramName, category).attribute(PROP_PATH);
}

Xml DiagramUtils::getDiagramCategoryXml(const QString& subCategory, const QString& category)
{
    // A sub category without elements doesn't count as found, so the search goes on and may still
    // reach one of the same name in "Cover Pages".
    return search(category, Moved::Follow,
        [&](const Xml& candidate) { return candidate.attribute(PROP_NAME) == subCategory && candidate.hasElements() ? candidate : Xml(); });
}

QString DiagramUtils::getDiagramAssetName(const QString& subCategory, const QString& category)
{
    // This works because the sub category is still in its menu, where its parent is the group.
    return getDiagramCategoryXml(subCategory, category).parent().attribute(PROP_NAME);
}

QString DiagramUtils::getStylesMenuPath(const QString& diagramName, const QString& category)
{
    // Only an empty category is worked out from the diagram's name; one that is given but unknown
    // leads to no path. A diagram "x" in "Quotes" has "/styles/quotes/x.xml".
    const Category* known = categoryNamed(category.isEmpty() ? categoryOf(diagramName) : category);
    return known ? u"/styles/%1/%2.xml"_s.arg(known->styleFolder, diagramName) : QString();
}

QStringList DiagramUtils::getCorporateAssetsToLoad(const QString& diagramType, const QString& category)
{
    const Model& model = Model::instance();
    QStringList files;
    // An unknown category adds no menu, but the other catalogues are still listed.
    if (const Category* known = categoryNamed(category); known && !(model.*known->menu).corporate)
        files.append(known->menuFile);
    for (const CatalogueFile& file : catalogueFiles()) {
        // With nothing loaded and a known category, a non-linear diagram needs 3 files, the menu
        // and the two that serve free diagrams; other types need all 7.
        if ((file.servesFreeDiagrams || diagramType != STR_NON_LINEAR) && !(model.*file.catalogue).corporate)
            files.append(file.name);
    }
    return files;
}

} // namespace rillex::diagrams
