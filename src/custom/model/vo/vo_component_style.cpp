#include "custom/model/vo/vo_component_style.h"

#include "custom/model/editor_constants.h"

namespace rillex::custom {

static constexpr int smallestFontSize = 4;

// A colour for each ControlState, in its order.
using Colors = std::array<quint32 VOComponentStyle::*, 5>;

static constexpr Colors fontColors { &VOComponentStyle::fontColor, &VOComponentStyle::fontColorMouseOver, &VOComponentStyle::fontColorMouseDown,
    &VOComponentStyle::fontColorSelected, &VOComponentStyle::fontColorDisabled };
static constexpr Colors bgColors { &VOComponentStyle::bgColor, &VOComponentStyle::bgColorMouseOver, &VOComponentStyle::bgColorMouseDown,
    &VOComponentStyle::bgColorSelected, &VOComponentStyle::bgColorDisabled };
static constexpr Colors borderColors { &VOComponentStyle::borderColor, &VOComponentStyle::borderColorMouseOver,
    &VOComponentStyle::borderColorMouseDown, &VOComponentStyle::borderColorSelected, &VOComponentStyle::borderColorDisabled };

static void setColors(VOComponentStyle& style, const Colors& colors, const std::array<quint32, 5>& values)
{
    for (size_t state = 0; state < colors.size(); ++state)
        style.*colors[state] = values[state];
}

VOComponentStyle::VOComponentStyle() : _fontFamily(EditorConstants::fontFamilyApp().regular)
{
}

void VOComponentStyle::setFontFamily(const QString& family)
{
    _fontFamily = family.isEmpty() ? EditorConstants::fontFamilyApp().regular : family;
}

void VOComponentStyle::setFontSize(int size)
{
    _fontSize = std::max(size, smallestFontSize);
}

quint32 VOComponentStyle::fontColorIn(ControlState state) const
{
    return this->*fontColors[size_t(state)];
}

quint32 VOComponentStyle::bgColorIn(ControlState state) const
{
    return this->*bgColors[size_t(state)];
}

quint32 VOComponentStyle::borderColorIn(ControlState state) const
{
    return this->*borderColors[size_t(state)];
}

void VOComponentStyle::setCommonFontColor(quint32 color)
{
    setColors(*this, fontColors, { color, color, color, color, color });
}

void VOComponentStyle::setCommonBGColor(quint32 color)
{
    setColors(*this, bgColors, { color, color, color, color, color });
}

void VOComponentStyle::setCommonBorderColor(quint32 color)
{
    setColors(*this, borderColors, { color, color, color, color, color });
}

void VOComponentStyle::setFontColors(quint32 normal, quint32 over, quint32 down, quint32 selected)
{
    setColors(*this, fontColors, { normal, over, down, selected, normal });
}

void VOComponentStyle::setBGColors(quint32 normal, quint32 over, quint32 down, quint32 selected)
{
    setColors(*this, bgColors, { normal, over, down, selected, normal });
}

void VOComponentStyle::setBorderColors(quint32 normal, quint32 over, quint32 down, quint32 selected)
{
    setColors(*this, borderColors, { normal, over, down, selected, normal });
}

void VOComponentStyle::setFontStyles(const QString& family, int size, quint32 color, const QString& alignment, bool isBold)
{
    setFontFamily(family);
    setFontSize(size);
    fontColor = color;
    hAlignText = alignment;
    bold = isBold;
}

void VOComponentStyle::setBasicComponentStyles(quint32 background, const QString& family, int size, quint32 color, quint32 border)
{
    setFontFamily(family);
    setFontSize(size);
    fontColor = color;
    bgColor = background;
    borderColor = border;
}

} // namespace rillex::custom
