/*
 * Builds a text field's format from styles. A key is looked up in the field's own styles first,
 * then through the nearest enclosing component. The result is applied when the field reaches the
 * stage, when an own style is set, and when applyStyles() is called from outside.
 */
#include "runtime/component/styled_text.h"

#include "runtime/component/component.h"

namespace rillex {

StyledText::StyledText()
{
    setSelectable(false);
    setAcceptsPointer(false);
    addEventListener(Event::AddedToStage, { this, &StyledText::applyStyles });
}

Value StyledText::style(const QString& key) const
{
    if (const auto own = _styles.constFind(key); own != _styles.cend())
        return *own;
    const Component* outer = ancestor<Component>();
    return outer ? outer->style(key) : Value();
}

void StyledText::setStyle(const QString& key, const Value& value)
{
    _styles.insert(key, value);
    applyStyles();
}

// Starts from the current default format, so a style that is not set leaves its part as it was.
void StyledText::applyStyles()
{
    TextFormat format = defaultFormat();
    if (const Value family = style(u"fontFamily"_s); !family.isNone())
        format.family = family.toText();
    if (const Value size = style(u"fontSize"_s); size.toNumber() > 0)
        format.size = size.toNumber();
    // Tested for presence, not for being above zero as the size is, because 0 is a valid colour:
    // black.
    if (const Value color = style(u"color"_s); !color.isNone())
        format.color = static_cast<quint32>(color.toInteger());
    if (const Value weight = style(u"fontWeight"_s); !weight.isNone())
        format.bold = weight.toText() == u"bold"_s;
    if (const Value slant = style(u"fontStyle"_s); !slant.isNone())
        format.italic = slant.toText() == u"italic"_s;
    if (const Value align = style(u"textAlign"_s); !align.isNone())
        format.align = rillex::textAlign(align.toText());
    if (format == defaultFormat())
        return;
    setDefaultFormat(format);
    setFormat(format);
}

QSizeF StyledText::preferredSize() const
{
    return { std::ceil(textWidth()) + 2 * margin, std::ceil(textHeight()) + 2 * margin };
}

} // namespace rillex
