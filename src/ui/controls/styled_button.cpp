#include "ui/controls/styled_button.h"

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
    if (this->style(key) != color)
        this->setStyle(key, color);
}

template class StyledButton<Button>;
template class StyledButton<ToggleButton>;

} // namespace rillex::ui
