/*
 * Passes lookups of colours and text styles on to the style model of VXElementsModel. The model is
 * fetched anew for each call, so a replaced one takes effect at once.
 */
#include "presentation/themes/jq_utils.h"

#include "ui/model/vx_elements_model.h"

namespace rillex::presentation {

static const ui::StyleModel& styles()
{
    return *ui::VXElementsModel::instance().styleModel;
}

quint32 JQUtils::getColor(const QString& name)
{
    return styles().getColorFromAppPallette(name);
}

Ref<Record> JQUtils::getTextStyle(const QString& styleName, bool isCFF, const QString& colorName)
{
    return styles().getTextStyle(styleName, isCFF ? ui::FontForm::CFF : ui::FontForm::Plain, colorName);
}

} // namespace rillex::presentation
