/*
 * Fills the fields of a look in groups. Three tables of member pointers lead from a ControlState
 * to its colour field; the setters for common and for state colours write through them, and the
 * getters by state read through them. The font setters pass family and size through their own
 * checks. Where groups overlap, the later call wins.
 */
#include "custom/model/vo/vo_component_style.h"

#include "custom/model/editor_constants.h"

namespace rillex::custom {

static constexpr int smallestFontSize = 4;

using Style = VOComponentStyle;

// The order has to be that of ControlState, because the state's number is the index: MouseDown is
// 2 and finds fontColorMouseDown. The same holds for the two tables below.
const Style::StateColors Style::fontColors { &Style::fontColor, &Style::fontColorMouseOver, &Style::fontColorMouseDown, &Style::fontColorSelected,
    &Style::fontColorDisabled };
const Style::StateColors Style::bgColors { &Style::bgColor, &Style::bgColorMouseOver, &Style::bgColorMouseDown, &Style::bgColorSelected,
    &Style::bgColorDisabled };
const Style::StateColors Style::borderColors { &Style::borderColor, &Style::borderColorMouseOver, &Style::borderColorMouseDown,
    &Style::borderColorSelected, &Style::borderColorDisabled };

static void setColors(Style& style, const Style::StateColors& colors, const std::array<quint32, 5>& values)
{
    for (size_t state = 0; state < colors.size(); ++state)
        style.*colors[state] = values[state];
}

VOComponentStyle::VOComponentStyle() : _fontFamily(EditorConstants::fontFamilyApp().regular) {}

void VOComponentStyle::setFontFamily(const QString& family)
{
    _fontFamily = family.isEmpty() ? EditorConstants::fontFamilyApp().regular : family;
}

void VOComponentStyle::setFontSize(int size)
{
    // Zero and negative sizes end up as 4, too.
    _fontSize = std::max(size, smallestFontSize);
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
    // The fifth value is the disabled state, so this replaces its grey default; a different
    // disabled colour has to be set after this call.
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
    // The other states keep their backgrounds, so a control may still turn white under the mouse
    // until setBGColors() or setCommonBGColor() is called.
    bgColor = background;
    borderColor = border;
}

} // namespace rillex::custom
