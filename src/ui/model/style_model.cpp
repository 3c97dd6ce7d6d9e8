/*
 * Answers every request alike: a new empty record for a text style, unknownColor for a colour.
 */
#include "ui/model/style_model.h"

namespace rillex::ui {

Ref<Record> StyleModel::getTextStyle(const QString&, FontForm, const QString&) const
{
    return make<Record>();
}

quint32 StyleModel::getColorFromAppPallette(const QString&) const
{
    return unknownColor;
}

} // namespace rillex::ui
