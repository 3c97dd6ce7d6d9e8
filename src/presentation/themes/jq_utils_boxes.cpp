/*
 * Works out where a graphic stands on a slide and how large it is. getAssetDimensionsForLayout
 * starts from the percentages, alignment and paddings of the layout's record, and has the texts
 * laid out where their places matter. An adaptive layout then fits the box beside the texts, while
 * other graphics that must give way may get most of the slide; both are finally cut to the free
 * room. A position whose alignment is not recognised stays unset throughout.
 */
#include "presentation/layouts/free_room.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/layout_utils.h"
#include "presentation/layouts/placed_text.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/jq_utils.h"
#include "presentation/themes/vx_core_utils.h"

namespace rillex::presentation {

using namespace Constants;

// Here room is the slide's width less the box's, and growth scales only the paddings. With a room
// of 400, paddings of 20 and a growth of 1.5, the left edge is 30, 200 or 370 for left, center and
// right.
static std::optional<int> leftEdge(const LayoutVO& item, double room, double growth)
{
    if (item.hAlign == u"left"_s)
        return toInteger(toInteger(item.paddingLeft) * growth);
    if (item.hAlign == u"center"_s)
        return toInteger(room / 2);
    if (item.hAlign == u"right"_s)
        return toInteger(room - toInteger(item.paddingRight) * growth);
    return {};
}

// The same reckoning downwards, but the word for the centre is "middle" here, not "center".
static std::optional<int> topEdge(const LayoutVO& item, double room, double growth)
{
    if (item.vAlign == u"top"_s)
        return toInteger(toInteger(item.paddingTop) * growth);
    if (item.vAlign == u"middle"_s)
        return toInteger(room / 2);
    if (item.vAlign == u"bottom"_s)
        return toInteger(room - toInteger(item.paddingBottom) * growth);
    return {};
}

// The box takes nine tenths of the slide's height less the texts, and keeps a hundredth away from them. Without texts it stands in the middle.
static void fitBesideTexts(VOElementBox& box, const QString& layoutName, Slide& slide, const LayoutVO& item)
{
    const PlacedText title { slide.getSlideElement(STR_NODE_TITLE_TEXT) };
    const PlacedText subtitle { slide.getSlideElement(STR_NODE_SUB_TITLE_TEXT) };
    const bool isFlipped = LayoutUtils::isFlippedLayout(layoutName);
    const double gap = slide.height() * 0.01;

    box.elementHeight = toInteger(slide.height() - slide.height() * 0.1);
    // On a slide 600 high the box starts at 540 and the gap is 6, so texts of 80 and 40 leave 414.
    // The subtitle counts only beside a visible title. The floor of 0 keeps tall texts from making
    // the height negative.
    if (title.isVisible())
        box.elementHeight = std::max(0, toInteger(box.elementHeight - title.height() - subtitle.visibleHeight() - gap));

    // This value stands when none of the branches below applies, as for a box in the middle beside
    // a visible title.
    box.elementY = topEdge(item, slide.height() - box.elementHeight, slide.growth());
    // At the top the box goes below the lower text, which is the subtitle, or the title in a
    // flipped layout. At the bottom it ends one gap above the title: a title at 480 puts a box 414
    // high at 60.
    if (item.vAlign == u"top"_s && subtitle.isVisible() && !isFlipped)
        box.elementY = toInteger(subtitle.bottom() + gap);
    else if (item.vAlign == u"top"_s && (title.isVisible() || isFlipped))
        box.elementY = toInteger(title.bottom() + gap);
    else if (item.vAlign == u"bottom"_s && title.isVisible())
        box.elementY = toInteger(title.top() - gap - box.elementHeight);
    else if (!title.isVisible())
        box.elementY = toInteger((slide.height() - box.elementHeight) / 2);
}

static bool hasTexts(const Slide& slide)
{
    return slide.getSlideElement(STR_NODE_TITLE_TEXT) || slide.getSlideElement(STR_NODE_SUB_TITLE_TEXT);
}

// For a graphic whose layout's place has nothing to do with the texts.
static VOElementBox wholeOf(const Slide& slide)
{
    constexpr double share = 0.9;
    // A slide of 960 by 540 gives a box of 864 by 486 at 48, 27.
    const QSize size = (share * QSizeF(slide.width(), slide.height())).toSize();
    return { toInteger((slide.width() - size.width()) / 2), toInteger((slide.height() - size.height()) / 2), size.width(), size.height() };
}

// A layout reckons with texts of a usual height on a slide of a usual size.
static VOElementBox giveWay(const VOElementBox& box, const Slide& slide)
{
    // Without both edges there is no rectangle to compare with the texts, so the box passes
    // unchanged.
    if (!box.elementX || !box.elementY)
        return box;
    const QRect room = freeRoom(slide, QRectF(*box.elementX, *box.elementY, box.elementWidth, box.elementHeight)).toRect();
    return { room.x(), room.y(), room.width(), room.height() };
}

VOElementBox JQUtils::getAssetDimensionsForLayout(const QString& layoutName, Slide* slide, const LayoutVO& item)
{
    VOElementBox box;
    if (!slide)
        return box;
    // The size comes first, since the edges are reckoned from the room it leaves.
    box.elementWidth = toInteger(slide->width() * getPercentageAsNumber(item.width));
    box.elementHeight = toInteger(slide->height() * getPercentageAsNumber(item.height));
    box.elementX = leftEdge(item, slide->width() - box.elementWidth, slide->growth());
    box.elementY = topEdge(item, slide->height() - box.elementHeight, slide->growth());
    const bool isAdaptive = LayoutNames::isAdaptive(layoutName);
    // A graphic that lies under the texts by design keeps its place; the others must leave the
    // texts free.
    const bool givesWay = !liesUnderTexts(*slide, item);
    // Has to come before the steps below, which read where the texts stand.
    if (slide->layout() && (isAdaptive || givesWay))
        slide->layout()->layoutTextFields(slide->elements());
    // This changes only the height and the top; width and left edge stay as the record gave them.
    if (isAdaptive)
        fitBesideTexts(box, layoutName, *slide, item);
    else if (givesWay && (fillsSlide(item) || !hasTexts(*slide)))
        box = wholeOf(*slide);
    return givesWay ? giveWay(box, *slide) : box;
}

double JQUtils::getPercentageAsNumber(const QString& percentage)
{
    return VXCoreUtils::cvrtPtV(percentage);
}

bool JQUtils::isSlideSupportsLayout(Slide* slide)
{
    if (!slide)
        return false;
    // A slide without a diagram takes layouts; one with a diagram is judged by whether its display
    // name contains "Quote".
    const SlideElement* diagram = slide->getSlideElement(STR_NODE_DIAGRAM);
    return !diagram || !ElementEngine::of(STR_NODE_DIAGRAM).displayName(diagram->data()).contains(u"Quote"_s);
}

} // namespace rillex::presentation
