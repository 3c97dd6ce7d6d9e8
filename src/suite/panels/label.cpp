/*
 * Shows text in a StyledText child that is as high as its text needs, but no higher than the
 * label. New text or a changed style only asks for a layout; measuring and placing happen there.
 */
#include "suite/panels/label.h"

#include "runtime/component/styled_text.h"
#include "suite/panels/jw_style_factory.h"

namespace rillex::suite {

Label::Label(Lines lines) : _text(addChild(make<StyledText>()))
{
    JWStyleFactory::declareTextStyles();
    setAcceptsPointer(false);
    _text->setWraps(lines == Lines::Many);
}

const QString& Label::text() const
{
    return _text->text();
}

void Label::setText(const QString& text)
{
    _text->setText(text);
    invalidateDisplayList();
}

double Label::neededHeight()
{
    // Styles and width come before measuring, since wrapped text grows or shrinks with both.
    _text->applyStyles();
    _text->setWidth(width());
    return _text->preferredSize().height();
}

void Label::styleChanged(const QString& key)
{
    Component::styleChanged(key);
    invalidateDisplayList();
}

void Label::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    _text->setHeight(std::min(height, neededHeight()));
    // Wrapping text starts at the top. A single line is centred on a whole pixel: 17 high in 30
    // gives 6.5, so 7.
    _text->setY(_text->wraps() ? 0 : roundHalfUp((height - _text->height()) / 2));
}

} // namespace rillex::suite
