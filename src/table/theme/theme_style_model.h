#pragma once

#include "table/theme/vo_grid_theme.h"

namespace rillex::table {

// The themes of tables, from resources/catalogues/table_styles.xml. All tables share the records.
class ThemeStyleModel {
public:
    static ThemeStyleModel& instance();

    XmlList xmlLayouts() const { return _catalogue.child(u"layouts"_s).elements(); }
    const VOGridTheme* getThemeVOByID(const QString& id) const; // null for an unknown one
    const VOGridTheme& getThemeVO(const QString& id) const; // the first theme stands in for an unknown one
    int getThemeIndex(const QString& id) const { return getThemeVO(id).index; }
    void addNewLayout(const Xml& layout); // nothing when its id is taken

private:
    ThemeStyleModel();
    void read(const Xml& layout);

    Xml _catalogue;
    QHash<QString, std::shared_ptr<const VOGridTheme>> _themes;
};

} // namespace rillex::table
