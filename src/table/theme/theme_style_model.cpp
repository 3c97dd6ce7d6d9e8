/*
 * Reads the table styles once, when instance() is first called, and keeps one record per layout
 * id, from which later look-ups are answered. Layouts that are added afterwards join the same
 * catalogue and hash.
 */
#include "table/theme/theme_style_model.h"

#include "runtime/asset/asset_source.h"

namespace rillex::table {

ThemeStyleModel& ThemeStyleModel::instance()
{
    static ThemeStyleModel model;
    return model;
}

ThemeStyleModel::ThemeStyleModel() : _catalogue(parseXml(folderSource(u":/catalogues"_s)(u"table_styles.xml"_s).value()))
{
    for (const Xml& layout : xmlLayouts())
        read(layout);
}

void ThemeStyleModel::read(const Xml& layout)
{
    const auto theme = std::make_shared<const VOGridTheme>(layout, _catalogue.child(u"tableHighlights"_s), _catalogue.child(u"bgHighlights"_s));
    _themes.insert(theme->layoutID, theme);
}

const VOGridTheme* ThemeStyleModel::getThemeVOByID(const QString& id) const
{
    return _themes.value(id).get();
}

const VOGridTheme& ThemeStyleModel::getThemeVO(const QString& id) const
{
    const VOGridTheme* theme = getThemeVOByID(id);
    // The catalogue has to contain "theme1", since the fallback itself is dereferenced without a
    // check.
    return theme ? *theme : *getThemeVOByID(u"theme1"_s);
}

void ThemeStyleModel::addNewLayout(const Xml& layout)
{
    const QString id = layout.attribute(u"id"_s);
    // The record is read from the appended copy, because its index is its place in the catalogue.
    if (!id.isEmpty() && !_themes.contains(id))
        read(_catalogue.child(u"layouts"_s).append(layout.copy()));
}

} // namespace rillex::table
