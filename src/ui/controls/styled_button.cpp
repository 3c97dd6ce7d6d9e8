/*
 * Gives push buttons and toggle buttons one shared layer of colours, looks and properties by name.
 * A colour setter keeps the palette name for its getter and hands it to setColorStyle(), which
 * writes the resolved colour as a style. properties() puts these setters and plain fields of
 * ButtonLooks into one table on top of the base's.
 */
#include "ui/controls/styled_button.h"

#include "runtime/object/properties.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

template <typename Base>
StyledButton<Base>::StyledButton(const QString& textColor) : _textColor(textColor)
{
    this->setHandCursor(true);
    this->setStyle(u"iconColor"_s, u"ffffff"_s);
}

template <typename Base>
void StyledButton<Base>::setBackgroundColor(const QString& name)
{
    _backgroundColor = name;
    setColorStyle(u"normalColor"_s, name);
}

template <typename Base>
void StyledButton<Base>::setTextColor(const QString& name)
{
    _textColor = name;
    setColorStyle(u"color"_s, name);
}

template <typename Base>
void StyledButton<Base>::setToolTip(const QString& text)
{
    explicitToolTip = true;
    Base::setToolTip(text);
}

template <typename Base>
void StyledButton<Base>::setColorStyle(const QString& key, const QString& colorName)
{
    const Value color = VXStyleUtils::getColor(colorName);
    // A style that already holds this colour is left alone, so setStyle() runs just for a change.
    if (this->style(key) != color)
        this->setStyle(key, color);
}

// The looks are a second base, which is no Object.
template <typename Base, auto member>
static Property look(const QString& name)
{
    using Type = std::remove_cvref_t<decltype(std::declval<ButtonLooks>().*member)>;
    // The cast goes to the whole button first, from which the member of ButtonLooks can be
    // reached. It is unchecked, so the object must really be of this button kind.
    return { name, [](const Object& button) { return Value(static_cast<const StyledButton<Base>&>(button).*member); },
        [](Object& button, const Value& value) { static_cast<StyledButton<Base>&>(button).*member = value.to<Type>(); } };
}

template <typename Base>
const PropertyTable& StyledButton<Base>::properties() const
{
    static const PropertyTable table(Base::properties(),
        {
            accessor<&StyledButton::backgroundColor, &StyledButton::setBackgroundColor>(u"backgroundColor"_s),
            accessor<&StyledButton::textColor, &StyledButton::setTextColor>(u"textColor"_s),
            accessor<&StyledButton::labelOpacity, &StyledButton::setLabelOpacity>(u"labelOpacity"_s),
            look<Base, &ButtonLooks::theme>(u"theme"_s),
            look<Base, &ButtonLooks::iconOpacity>(u"iconOpacity"_s),
            look<Base, &ButtonLooks::autoSize>(u"autoSize"_s),
            look<Base, &ButtonLooks::retainIconDefaultColor>(u"retainIconDefaultColor"_s),
        });
    return table;
}

// The bodies live in this source file, so a further base needs its own line here and in the
// header.
template class StyledButton<Button>;
template class StyledButton<ToggleButton>;

} // namespace rillex::ui
