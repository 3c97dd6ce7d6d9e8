/*
 * Looks up fonts, labels and tooltips for the editor, asking the shared elements model first and
 * the UI's own helpers after it.
 */
#include "presentation/themes/vx_core_utils.h"

#include "ui/model/vx_elements_model.h"

namespace rillex::presentation {

ui::FontVO VXCoreUtils::getFont(const QString& name)
{
    const auto& known = ui::VXElementsModel::instance().arrFonts();
    const auto font = known.constFind(name);
    return font != known.cend() ? *font : VXStyleUtils::getFont(name);
}

std::optional<QString> VXCoreUtils::gtLbl(const QString& key, const QString& section, const QString& field)
{
    // An empty optional tells the caller that no language is loaded, which an empty text could
    // not.
    return ui::VXElementsModel::instance().language ? std::optional(getLabelText(key, section, field)) : std::nullopt;
}

std::optional<QString> VXCoreUtils::gtTlp(const QString& key, const QString& section)
{
    return ui::VXElementsModel::instance().language ? std::optional(getToolTipText(key, section)) : std::nullopt;
}

} // namespace rillex::presentation
