// A quote is designed for a typical text. What stands above and below it keeps the design's gaps to the real one.

#include "diagrams/data/items.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/layouts/diagram_layout.h"
#include "diagrams/layouts/layout_geometry.h"

namespace rillex::diagrams {

// Moves the parts of a quote vertically once the real height of its text is known. The quote is
// placed first, then the author below it, then the shapes around them, and each step reads
// positions that the steps before it have set. Only items with the move flag start a move, and x
// stays as it is. A shape takes its first child along.
static const QString isMove = u"isMove"_s;

static double topOf(const Xml& item)
{
    return measureOf(item, PROP_Y);
}

// Room between the bottom of the upper item and the top of the lower one, as designed. Tops at 10
// and 50 with an upper height of 20 give 20; items that overlap give a negative gap.
static double designedGap(const Xml& upper, const Xml& lower)
{
    return topOf(lower) - topOf(upper) - measureOf(upper, PROP_H);
}

// Only the literal "false" switches a shape off, so an item without the attribute counts as
// enabled.
static bool isEnabled(const Xml& shapeItem)
{
    return shapeItem.attribute(u"enabled"_s) != u"false";
}

static void startTextAtTop(Control* element)
{
    if (const TextHolder* holder = as<TextHolder>(element); holder && holder->textField())
        holder->textField()->setY(0);
}

void DiagramLayout::positionQuotesTextField(const Xml& metadata, const ElementMap& elements)
{
    const Xml quoteItem = metadata.childWith(PROP_SUB_TYPE, u"content"_s);
    TextHolder* quote = as<TextHolder>(elementOf(quoteItem, elements));
    if (!quote || !quote->textField())
        return;
    if (quoteItem.flag(isMove)) {
        quote->setY(topOf(quoteItem) + quote->numTxtFldY());
        startTextAtTop(quote);
    }
    // Measured from the text field, not from the designed height: this is where a longer or
    // shorter text shifts all that follows.
    const double quoteBottom = quote->y() + quote->textField()->height();

    const Xml authorItem = metadata.childWith(PROP_SUB_TYPE, u"author"_s);
    Control* author = elementOf(authorItem, elements);
    if (author && authorItem.flag(isMove))
        author->setY(quoteBottom + designedGap(quoteItem, authorItem));
    startTextAtTop(author);

    for (const Xml& item : metadata.elements(u"fxg"_s)) {
        Control* shape = item.flag(isMove) ? elementOf(item, elements) : nullptr;
        if (!shape)
            continue;
        const double height = shownSize(*shape).height();
        shape->setVisible(isEnabled(item));
        // The designed tops decide on which side a shape stands. A shape level with the quote's
        // top and without an author, or level with the author's top, fits no branch and keeps its
        // y.
        if (topOf(item) < topOf(quoteItem)) {
            shape->setY(quote->y() - designedGap(item, quoteItem) - height);
        } else if (author && topOf(item) > topOf(authorItem)) {
            shape->setY(author->y() + author->height() + designedGap(authorItem, item));
        } else if (author && topOf(item) < topOf(authorItem)) {
            // With the quote ending at 100, a gap of 10, a height of 5 and a gap of 15 to the
            // author, the shape goes to 110 and the author to 130. A disabled shape gives up its
            // place, and the author moves to 110. Shapes below the author read the new y only if
            // they come later in the data.
            const double top = quoteBottom + designedGap(quoteItem, item);
            if (isEnabled(item))
                shape->setY(top);
            author->setY(isEnabled(item) ? top + height + designedGap(item, authorItem) : top);
        }
        // Comes after the shape's own move, because the child's y is counted from the shape's.
        moveChildOfQuoteShape(item, *shape, elements);
    }
}

void DiagramLayout::moveChildOfQuoteShape(const Xml& shapeItem, Control& shape, const ElementMap& elements)
{
    const Xml item = shapeItem.elements().value(0);
    Control* child = elementOf(item, elements);
    Content content = Content::text();
    if (const FXGShape* icon = as<FXGShape>(child)) {
        content = Content::icon({ icon->actualWidth, icon->actualHeight });
        child->setVisible(isEnabled(shapeItem));
    } else if (as<TextHolder>(child)) {
        // A text child needs its shape to be seen, so this overrides the visibility set from the
        // enabled attribute.
        shape.setVisible(true);
    } else {
        return;
    }
    if (const std::optional<ContentBox> bounds = getBounds(shapeItem, shape, item.attribute(PROP_ITEM_ID), content))
        child->setY(shape.y() + bounds->box.y());
}

} // namespace rillex::diagrams
