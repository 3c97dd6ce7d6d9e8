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

static std::optional<int> leftEdge(const LayoutVO& item, double room)
{
    if (item.hAlign == u"left"_s)
        return toInteger(item.paddingLeft);
    if (item.hAlign == u"center"_s)
        return toInteger(room / 2);
    if (item.hAlign == u"right"_s)
        return toInteger(room - toInteger(item.paddingRight));
    return {};
}

static std::optional<int> topEdge(const LayoutVO& item, double room)
{
    if (item.vAlign == u"top"_s)
        return toInteger(item.paddingTop);
    if (item.vAlign == u"middle"_s)
        return toInteger(room / 2);
    if (item.vAlign == u"bottom"_s)
        return toInteger(room - toInteger(item.paddingBottom));
    return {};
}

// The box takes nine tenths of the slide's height less the texts, and keeps a hundredth away from them.
static void fitBesideTexts(VOElementBox& box, const QString& layoutName, Slide& slide, const LayoutVO& item)
{
    if (slide.layout())
        slide.layout()->layoutTextFields(slide.elements());
    const PlacedText title { slide.getSlideElement(STR_NODE_TITLE_TEXT) };
    const PlacedText subtitle { slide.getSlideElement(STR_NODE_SUB_TITLE_TEXT) };
    const bool isFlipped = LayoutUtils::isFlippedLayout(layoutName);
    const double gap = slide.height() * 0.01;

    box.elementHeight = toInteger(slide.height() - slide.height() * 0.1);
    if (title.isVisible())
        box.elementHeight = std::max(0, toInteger(box.elementHeight - title.height() - subtitle.visibleHeight() - gap));

    box.elementY = topEdge(item, slide.height() - box.elementHeight);
    if (item.vAlign == u"top"_s && subtitle.isVisible() && !isFlipped)
        box.elementY = toInteger(subtitle.bottom() + gap);
    else if (item.vAlign == u"top"_s && (title.isVisible() || isFlipped))
        box.elementY = toInteger(title.bottom() + gap);
    else if (item.vAlign == u"bottom"_s && title.isVisible())
        box.elementY = toInteger(title.top() - gap - box.elementHeight);
}

// A layout reckons with texts of a usual height. What it puts below them gives way to higher ones.
static void keepBelowTexts(VOElementBox& box, const QString& layoutName, Slide& slide, const LayoutVO& item)
{
    const LayoutVO* titleItem = slide.layout() ? slide.layout()->getTextElementLayoutObjtect(STR_NODE_TITLE_TEXT) : nullptr;
    const bool isBelow = item.vAlign == u"bottom"_s && titleItem && titleItem->vAlign == u"top"_s && !LayoutUtils::isFlippedLayout(layoutName);
    if (!isBelow || box.elementY.value_or(0) <= 0)
        return;
    slide.layout()->layoutTextFields(slide.elements());
    const PlacedText title { slide.getSlideElement(STR_NODE_TITLE_TEXT) };
    const PlacedText subtitle { slide.getSlideElement(STR_NODE_SUB_TITLE_TEXT) };
    const double texts = std::max(title.isVisible() ? title.bottom() : 0, subtitle.isVisible() ? subtitle.bottom() : 0);
    const int hidden = std::min(std::max(toInteger(texts) - *box.elementY, 0), box.elementHeight / 2);
    *box.elementY += hidden;
    box.elementHeight -= hidden;
}

VOElementBox JQUtils::getAssetDimensionsForLayout(const QString& layoutName, Slide* slide, const LayoutVO& item)
{
    VOElementBox box;
    box.elementWidth = toInteger(slide->width() * getPercentageAsNumber(item.width));
    box.elementHeight = toInteger(slide->height() * getPercentageAsNumber(item.height));
    box.elementX = leftEdge(item, slide->width() - box.elementWidth);
    box.elementY = topEdge(item, slide->height() - box.elementHeight);
    if (LayoutNames::isAdaptive(layoutName))
        fitBesideTexts(box, layoutName, *slide, item);
    else
        keepBelowTexts(box, layoutName, *slide, item);
    return box;
}

double JQUtils::getPercentageAsNumber(const QString& percentage)
{
    return VXCoreUtils::cvrtPtV(percentage);
}

bool JQUtils::isSlideSupportsLayout(Slide* slide)
{
    const SlideElement* diagram = slide->getSlideElement(STR_NODE_DIAGRAM);
    return !diagram || !ElementEngine::of(STR_NODE_DIAGRAM).displayName(diagram->data()).contains(u"Quote"_s);
}

} // namespace rillex::presentation
