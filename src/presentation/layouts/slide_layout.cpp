/*
 * Places a slide's elements by the layout whose name was set. layoutItems fetches the records,
 * lets LayoutUtils compute the boxes, and keeps them as the placement. Then layoutTextFields sets
 * the band behind the first text and gives both texts to a TextStack, which computes their
 * vertical positions. A timer reports the end later, and only if there is an editor. The slide and
 * the name must be set before, as without a slide nothing is placed.
 */
#include "presentation/layouts/slide_layout.h"

#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/layouts/free_room.h"
#include "presentation/layouts/placed_text.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/jq_utils.h"
#include "runtime/object/log.h"

namespace rillex::presentation {

using namespace Constants;

namespace {

// The keys are node names such as "titletext", the same words that name the layout's records, so a
// record's name finds its element.
ElementMap byKind(const QList<Ref<SlideElement>>& elements)
{
    ElementMap map;
    for (const Ref<SlideElement>& element : elements)
        map.insert(element->type(), element);
    return map;
}

// Copies the record's band to the text's own data: "yes" gives an alpha of 1, and everything else
// 0.
void applyTextBackground(const LayoutVO& item, SlideElement& text)
{
    const bool hasBand = item.textBackground == STR_YES;
    Xml node = text.data();
    node.setAttribute(STR_ATTRIBUTE_TEXT_BG, item.textBackground);
    node.setAttribute(STR_ATTRIBUTE_TEXT_BG_ALPHA, hasBand ? 1 : 0);

    Xml background = text.xmlSlide().child(STR_NODE_BACKGROUND);
    // The background can switch the title's band off with an attribute named like the title's
    // node. A layout that wants a band removes it, and the text is updated only then, so a second
    // run doesn't repeat the update.
    if (hasBand && background.attribute(STR_NODE_TITLE_TEXT) == u"false"_s) {
        background.removeAttribute(STR_NODE_TITLE_TEXT);
        text.update();
    }
    if (item.textBgContrast == u"true"_s)
        JQModel::instance().main().changeSlideTextProperty(u"false"_s, STR_NODE_BACKGROUND, STR_ATTRIBUTE_TEXT_BG_COLOR_CONTRAST_ON, text.slideID());
}

// Sets the two texts one below the other, or at opposite edges.
struct TextStack {
    void arrange() const;
    void stackTogether() const;
    void moveTo(PlacedText text, double y) const;
    void moveToTop(PlacedText text, const LayoutVO& item) const { moveTo(text, paddingOn(slide, item.paddingTop)); }
    // With a slide 768 high, a text 100 high and 40 kept free below, y is 768 - 100 - 40 = 628.
    void moveToBottom(PlacedText text, const QString& padding) const { moveTo(text, slide.height() - text.height() - aboveFooter(padding)); }
    double aboveFooter(const QString& padding) const;

    // The order of the members counts. The caller fills the first six by position, and the rest
    // are computed from them: paddings needs isFlipped, which needs layoutName. The references tie
    // the object to the call that makes it.
    const Slide& slide;
    QString layoutName;
    const LayoutVO& firstItem;
    const LayoutVO& secondItem;
    PlacedText first;
    PlacedText second;
    bool isFlipped = LayoutUtils::isFlippedLayout(layoutName);
    bool isUpsideDown = LayoutUtils::isVerticalFlipped(layoutName);
    const LayoutVO& paddings = isFlipped ? secondItem : firstItem; // a plain flip swaps the texts, not their places
};

// Chooses by the records' vertical alignments. Equal ones make a stack, opposite ones send the
// texts to opposite edges. Pairs such as "middle" and "bottom" match no branch and leave both
// texts where they are.
void TextStack::arrange() const
{
    // The texts that stand in the place of the first and of the second record
    const PlacedText one = isFlipped ? second : first;
    const PlacedText other = isFlipped ? first : second;

    if (firstItem.vAlign == secondItem.vAlign) {
        stackTogether();
    } else if (firstItem.vAlign == u"top"_s && isUpsideDown) {
        // Must be asked before the plain top and bottom case, which would also match. The padding
        // meant for the top is now measured from the bottom edge, and only the first text moves.
        moveToBottom(first, paddings.paddingTop);
    } else if (firstItem.vAlign == u"top"_s && secondItem.vAlign == u"bottom"_s) {
        moveToTop(one, firstItem);
        moveToBottom(other, secondItem.paddingBottom);
    } else if (firstItem.vAlign == u"bottom"_s && secondItem.vAlign == u"top"_s) {
        moveToBottom(one, firstItem.paddingBottom);
        moveToTop(other, secondItem);
    }
}

void TextStack::stackTogether() const
{
    // What the two texts leave free. A hidden second text takes no room, while the first counts
    // with its height even when hidden. With 768, 150 and 68 this is 550: in the middle the first
    // stands at 275 and the second at 275 + 150 = 425.
    const double room = slide.height() - first.height() - second.visibleHeight();
    const SpriteTextField* title = SlideUtils::getTextBox(slide, STR_NODE_TITLE_TEXT);
    const bool hasPadding = title && !title->graphicPlaceHolder(); // above it, as neither a subtitle nor an icon has
    // Stays empty for an unknown alignment and for "top" in an upside-down layout. The first text
    // then keeps its place, and the second still follows it.
    std::optional<double> top;
    if (firstItem.vAlign == u"middle"_s)
        top = !makeRoomAtTop(slide) ? room / 2 : hasPadding ? 0 : paddingOfTexts;
    else if (firstItem.vAlign == u"bottom"_s)
        top = isUpsideDown ? paddingOn(slide, paddings.paddingBottom) : room - aboveFooter(paddings.paddingBottom);
    else if (firstItem.vAlign == u"top"_s && !isUpsideDown)
        top = paddingOn(slide, paddings.paddingTop);

    if (top)
        moveTo(first, *top);
    // Has to come after the first text's move, since bottom() reads the element's current
    // position. Without a first text the second takes the top itself.
    moveTo(second, first.host ? first.bottom() : top.value_or(0));
}

// The larger of the record's padding and what the footer needs. With a padding of 10 and a footer
// reaching 60, a second text without a band gives max(10, 60 - 20) = 40, and with a visible band
// max(10, 60) = 60.
double TextStack::aboveFooter(const QString& padding) const
{
    // A title keeps none towards its subtitle, also where that is missing. Where a band fills the boxes, it must not cover the footer.
    const double paddingInBox = second.host && !(SlideUtils::bandOfTexts(slide).alpha > 0) ? paddingOfTexts : 0;
    return std::max(paddingOn(slide, padding), footerReach(slide) - paddingInBox);
}

// Where texts stand at their own places, one that names none goes with the first.
void TextStack::moveTo(PlacedText text, double y) const
{
    if (!text.host)
        return;
    const Xml node = text.host->data();
    const bool isFreeflow = layoutName.contains(LayoutNames::Freeflow);
    // One of the two attributes is enough to make the text stand at its own place, and the
    // computed y is then ignored.
    if (isFreeflow && (node.hasAttribute(STR_ATTRIBUTE_X) || node.hasAttribute(STR_ATTRIBUTE_Y)))
        text.host->move(node.number(STR_ATTRIBUTE_X), node.number(STR_ATTRIBUTE_Y));
    else
        text.host->move(isFreeflow && first.host ? first.host->x() : text.host->x(), y);
}

} // namespace

Slide* SlideLayout::viewPort() const
{
    return _viewPort.get();
}

void SlideLayout::setViewPort(Slide* slide)
{
    _viewPort = slide;
}

// Asks anew at each call and replaces the kept structure, including one that came through
// setStructure.
Ref<LayoutStructure> SlideLayout::structure()
{
    _structure = LayoutUtils::getLayoutStructure(_name);
    return _structure;
}

// Null as long as no structure was fetched or set, so callers have to check.
LayoutVO* SlideLayout::getTextElementLayoutObjtect(const QString& itemName) const
{
    LayoutUtils::getLayoutStructure(_name); // another slide may have changed the records since: they say again what holds for this one
    return _structure ? _structure->getItemByName(itemName) : nullptr;
}

void SlideLayout::layoutItems(const QList<Ref<SlideElement>>& elements)
{
    constexpr int settlingTime = 600;
    if (!_viewPort)
        return;
    trace(u"Slide Layout Layout items called.."_s);
    const Ref<SlideLayout> alive = this; // an element may give its slide another layout
    const Ref<LayoutStructure> layout = structure(); // an element that asks for it may get a new one
    // Kept for layoutAsObject() until the next run replaces it.
    _placement = LayoutUtils::layoutItems(*layout, byKind(elements), viewPort());
    layoutTextFields(elements);
    _completion.start(settlingTime, { this, &SlideLayout::announceCompletion });
}

void SlideLayout::layoutTextFields(const QList<Ref<SlideElement>>& elements)
{
    const Ref<SlideLayout> alive = this;
    const Ref<LayoutStructure> layout = structure();
    const Ref<LayoutVO> firstItem = layout->getItemAt(0);
    const Ref<LayoutVO> secondItem = layout->getItemAt(1);
    // The first text has to be the very first record. If a graphic comes before it, neither band
    // nor positions are touched.
    if (!firstItem || !firstItem->isText())
        return;

    const ElementMap hosts = byKind(elements);
    SlideElement* first = hosts.value(firstItem->name);
    // A partial record still holds the default "yes" for its band, which would switch one on that
    // the layout never asked for.
    if (first && !firstItem->isPartial)
        applyTextBackground(*firstItem, *first);
    // The slide is checked here as well, since this method can be called without layoutItems. If
    // the second record is no text, the first isn't moved either.
    if (_viewPort && secondItem && secondItem->isText())
        TextStack { *viewPort(), _name, *firstItem, *secondItem, { first }, { hosts.value(secondItem->name) } }.arrange();
}

void SlideLayout::layoutGraphicPlaceHolder(DisplayObject* placeholder)
{
    const Ref<LayoutVO> item = getTextElementLayoutObjtect(STR_NODE_PLACEHOLDER);
    if (!placeholder || !item || !_viewPort)
        return;
    const VOElementBox box = JQUtils::getAssetDimensionsForLayout(_name, viewPort(), *item);
    // An alignment that gives no edge puts the placeholder at 0.
    placeholder->move(box.elementX.value_or(0), box.elementY.value_or(0));
    placeholder->setWidth(box.elementWidth);
    placeholder->setHeight(box.elementHeight);
}

void SlideLayout::announceCompletion()
{
    if (JQModel::instance().main().editorInstance())
        dispatch(Event::Complete);
}

} // namespace rillex::presentation
