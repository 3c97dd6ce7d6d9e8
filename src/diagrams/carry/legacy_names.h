#pragma once

#include <QString>

// What the names in old documents are called today.
namespace rillex::diagrams::LegacyNames {

QString diagramOf(const QString& diagramName); // "" where it is no old name
QString nodeLayoutOf(const QString& nodeLayout); // the same
QString groupOf(const QString& subCategory); // of the menus
QString designOf(const QString& subCategory); // where the first one of the group has no place for its pictures; or ""

} // namespace rillex::diagrams::LegacyNames
