/*
 * Passes colour and text style lookups on to VXStyleUtils, turning the CFF flag into the font form
 * that it takes.
 */
#include "presentation/themes/jq_utils.h"

#include "ui/utils/vx_style_utils.h"

namespace rillex::presentation {

quint32 JQUtils::getColor(const QString& name)
{
    return ui::VXStyleUtils::getColor(name);
}

Ref<Record> JQUtils::getTextStyle(const QString& styleName, bool isCFF, const QString& colorName)
{
    return ui::VXStyleUtils::getTextStyle(styleName, isCFF ? ui::FontForm::CFF : ui::FontForm::Plain, colorName);
}

} // namespace rillex::presentation
