/*
 * Shows text from artwork as a text field inside the element. Content comes from the XML or a
 * setter, and an update builds a new field from it with the format, the wrap width and the
 * position. The width that was asked for and the width that the lines take are kept apart, because
 * an update overwrites the latter.
 */
#include "fxg/elements/text_graphic.h"

#include "runtime/display/text_field.h"
#include "runtime/object/properties.h"

namespace rillex::fxg {

static constexpr double largestFont = 1000;

void TextGraphic::setContent(const QString& text)
{
    if (text == _content)
        return;
    _content = text;
    invalidateDisplayList();
}

// Paragraphs and line breaks inside the content begin new lines; other markup is left out.
static void addText(QString& text, const Xml& element)
{
    // Paragraphs One and Two give two lines: the first adds no break, since the text is still
    // empty. Blanks before it would cause one, which readText() trims off.
    for (const Xml& child : element.children()) {
        const QString name = child.localName();
        if (child.isText())
            text += child.text();
        else if (name == u"br" || (name == u"p" && !text.isEmpty()))
            text += u'\n';
        addText(text, child);
    }
}

void TextGraphic::readText(const Xml& node)
{
    QString text;
    for (const Xml& element : node.elements(u"content"_s))
        addText(text, element);
    _content = text.trimmed(); // of the document's own line breaks
    invalidateDisplayList();
}

void TextGraphic::setColor(quint32 color)
{
    if (color == _color)
        return;
    _color = color;
    invalidateDisplayList();
}

void TextGraphic::setWidth(double width)
{
    _width = _wrapWidth = width;
    invalidateDisplayList();
}

// A width that was set wins. Otherwise shapes that span 10 to 60 and 40 to 120 in the parent give
// 110, which is kept for later updates; without a parent or neighbours the result isn't above 0
// and nothing wraps.
double TextGraphic::wrapWidth()
{
    if (_wrapWidth > 0 || !parent())
        return _wrapWidth;
    constexpr qsizetype most = 1000; // each text looks at them
    const QList<Ref<DisplayObject>>& neighbours = parent()->children();
    QRectF around;
    for (qsizetype i = 0; i < std::min(neighbours.size(), most); ++i) {
        const DisplayObject* other = neighbours.at(i).get();
        if (!as<TextGraphic>(other)) // texts don't squeeze one another
            around |= other->matrix().mapRect(other->bounds());
    }
    _wrapWidth = around.width();
    return _wrapWidth;
}

void TextGraphic::updateDisplayList()
{
    FXGPlacedElement::updateDisplayList();
    if (_lines)
        _lines->removeFromParent();
    const double width = wrapWidth();

    const auto lines = make<TextField>();
    lines->setSelectable(false);
    lines->setAutoSize(AutoSize::Left);
    // Size 0 becomes 1, 5000 becomes 1000, and a missing one 12.
    lines->setDefaultFormat(TextFormat::standard().with({
        .family = fontFamily,
        .size = std::clamp(valueOr(fontSize, 12), 1.0, largestFont),
        .color = _color & 0xffffff,
        .bold = fontWeight == u"bold",
        .italic = fontStyle == u"italic",
    }));
    if (width > 0) {
        lines->setWraps(true);
        // The field has a margin on both sides, which must not take room from the lines.
        lines->setWidth(width + 2 * TextField::margin);
    }
    lines->setText(_content);
    // Comes after setText(), as it needs the descent of the first line.
    lines->move(-TextField::margin, lines->lineMetrics(0).descent - TextField::margin);
    _lines = addChild(lines);
    _width = _content.isEmpty() ? 0 : lines->textWidth();
    dispatch(Event::Resize);
}

const PropertyTable& TextGraphic::properties() const
{
    static const PropertyTable table(FXGPlacedElement::properties(),
        {
            field<&TextGraphic::fontFamily>(u"fontFamily"_s),
            field<&TextGraphic::fontSize>(u"fontSize"_s),
            field<&TextGraphic::fontWeight>(u"fontWeight"_s),
            field<&TextGraphic::fontStyle>(u"fontStyle"_s),
            accessor<&TextGraphic::color, &TextGraphic::setColor>(u"color"_s),
        });
    return table;
}

} // namespace rillex::fxg
