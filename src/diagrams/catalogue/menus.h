#pragma once

#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams {

// A category has a menu of groups; a group has sub categories, and these have the diagrams' items.
struct Category {
    QString name;
    Catalogue DiagramDataModel::* menu;
    QString menuFile;
    QString styleFolder;
};
const QList<Category>& categories();

// Any other catalogue that an organisation may have a copy of.
struct CatalogueFile {
    QString name;
    Catalogue DiagramDataModel::* catalogue;
    bool servesFreeDiagrams = false;
};
const QList<CatalogueFile>& catalogueFiles();

Xml catalogueItem(const Xml& catalogue, const QString& name); // the "item" of a shape or an icon, at any depth

inline const QString STR_CATEGORY_DIAGRAMS = u"Diagrams"_s;
inline const QString STR_CATEGORY_QUOTES = u"Quotes"_s;
inline const QString STR_CATEGORY_HERO_IMAGES = u"Hero Images"_s;
inline const QString STR_CATEGORY_HERO_TEXT = u"Hero Text"_s;
inline const QString STR_CATEGORY_COVER_PAGES = u"Cover Pages"_s;

} // namespace rillex::diagrams

// An unknown category has all menus searched. What is found is a part of its menu, not a copy; what isn't is empty.
namespace rillex::diagrams::DiagramUtils {

Xml getDiagramItemXml(const QString& diagramName, const QString& category);
QString categoryOf(const QString& diagramName);
QString getDiagramDisplayName(const QString& diagramName, const QString& category);
QString getDiagramPath(const QString& diagramName, const QString& category);
Xml getDiagramCategoryXml(const QString& subCategory, const QString& category);
QString getDiagramAssetName(const QString& subCategory, const QString& category); // of its group

QString getStylesMenuPath(const QString& diagramName, const QString& category);
QStringList getCorporateAssetsToLoad(const QString& diagramType, const QString& category); // the files that are still missing

} // namespace rillex::diagrams::DiagramUtils
