/*
 * Colours a placeholder's icon to suit its surroundings and finds the path of its drawing.
 */
#include "presentation/elements/icons/graphic_place_holder.h"

#include "presentation/elements/text/sprite_text_field.h"

namespace rillex::presentation {

void GraphicPlaceHolder::setPlaceholderColor(quint32 color)
{
    _placeholderColor = color;
    // The colour is kept even when there is no icon yet to recolour.
    if (!data() || iconColor() == colorOfSurroundings())
        return;
    setIconColor(colorOfSurroundings());
    update();
}

quint32 GraphicPlaceHolder::colorOfSurroundings() const
{
    // Inside a text field, the field's own highlight colour goes before the one that was set.
    const auto* box = as<SpriteTextField>(parent());
    return box ? box->hightLightColor() : _placeholderColor;
}

// Layouts name their icon by its whole path, or by its name alone.
QString GraphicPlaceHolder::pathOf(const Xml& node) const
{
    const QString path = node.attribute(u"iconImagePath"_s);
    if (path.isEmpty())
        return IconView::pathOf(node);
    // "chart" becomes "/icons/fxg/chart.xml".
    return path.endsWith(u".xml") ? path : u"/icons/fxg/%1.xml"_s.arg(path);
}

} // namespace rillex::presentation
