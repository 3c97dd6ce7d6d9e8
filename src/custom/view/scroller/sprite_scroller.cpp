/*
 * Shows a part of a larger content by shifting a viewport against the scroll position, and keeps
 * the scroll bars in step. Each direction has a range with its position, bounds and a flag for
 * whether it may scroll. New positions pass through scrollHTo and scrollVTo, which bound them,
 * move the viewport and inform the bar. The public setters add the SCROLL event, and a changed
 * bound runs through them too, so the current position is fitted again.
 */
#include "custom/view/scroller/sprite_scroller.h"

#include "custom/model/editor_constants.h"
#include "custom/model/editor_style_model.h"
#include "custom/model/guid.h"
#include "custom/utils/editor_util.h"
#include "custom/view/scroller/sprite_scroll_event.h"
#include "custom/view/scroller/throw_effect.h"
#include "custom/view/scroller/touch_scroll_helper.h"
#include "runtime/object/properties.h"

namespace rillex::custom {

SpriteScroller::SpriteScroller()
    : CustomSprite(Input::On, Input::On),
      voStyle(EditorStyleModel::instance().style(EditorStyle::voScroller)),
      intScrollBarW(EditorConstants::intScrollBarW()),
      intMouseWheelScrollOffset(scaled(20)),
      _guid(GUID::create())
{
}

SpriteScroller::~SpriteScroller() = default;

const PropertyTable& SpriteScroller::properties() const
{
    // Built once and shared by all scrollers. A position set by name goes through the setter, so
    // it is bounded and reported like any other.
    static const PropertyTable table(CustomSprite::properties(),
        {
            accessor<&SpriteScroller::horizontalScrollPosition, &SpriteScroller::setHorizontalScrollPosition>(HORIZONTAL_SCROLL_POSITION),
            accessor<&SpriteScroller::verticalScrollPosition, &SpriteScroller::setVerticalScrollPosition>(VERTICAL_SCROLL_POSITION),
        });
    return table;
}

// --- Life

void SpriteScroller::createChildren()
{
    CustomSprite::createChildren();
    viewport = addChild(make<CustomSprite>(Input::Off, Input::On));
    if (boolTouchScroll)
        createTouchScrollHelper();
}

void SpriteScroller::resize()
{
    graphics().redraw([this](Graphics& g) {
        g.beginFill(0xffffff, 0); // between the elements it takes the pointer itself
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
}

void SpriteScroller::removeAllItems()
{
    disableScroll();
    // Needs the viewport, so it comes before the references are dropped.
    removeAllElements();
    CustomSprite::removeAllItems();
    viewport = nullptr;
    uiVerticalScrollBar = nullptr;
    uiHorizontalScrollBar = nullptr;
    touchScrollHelper = nullptr;
    throwEffect = nullptr;
}

Ref<DisplayObject> SpriteScroller::removeElement(const Ref<DisplayObject>& element)
{
    if (viewport)
        viewport->removeChild(element);
    return element;
}

void SpriteScroller::removeAllElements()
{
    EditorUtil::removeAllItems(viewport);
}

// --- Positions

static double zeroOrMore(double value)
{
    return value > 0 ? value : 0; // also for what is no number
}

double SpriteScroller::Range::bounded(double value) const
{
    // The maximum is applied last and wins over a larger minimum: with 50 and 0 the result is 0.
    // In a range from 10 to 200, -5 becomes 10 and 250 becomes 200.
    return std::min(std::max(zeroOrMore(value), minimum), maximum);
}

void SpriteScroller::scrollHTo(double h)
{
    // The exact position is kept and only the viewport moves by whole pixels, so small steps add
    // up.
    _horizontal.position = _horizontal.bounded(h);
    if (viewport)
        viewport->setX(toInteger(-_horizontal.position));
    // The bar just places its thumb and does not call back, so this cannot go round in circles.
    if (uiHorizontalScrollBar)
        uiHorizontalScrollBar->setScrollPosition(_horizontal.position);
}

void SpriteScroller::scrollVTo(double v)
{
    _vertical.position = _vertical.bounded(v);
    if (viewport)
        viewport->setY(toInteger(-_vertical.position));
    if (uiVerticalScrollBar)
        uiVerticalScrollBar->setScrollPosition(_vertical.position);
}

void SpriteScroller::scrollTo(double h, double v)
{
    // Moves both directions without an event; a caller that wants one has to dispatch it.
    scrollHTo(h);
    scrollVTo(v);
}

void SpriteScroller::setHorizontalScrollPosition(double position)
{
    // A locked direction asks for 0, which the bounds can still raise to the minimum.
    scrollHTo(_horizontal.canScroll ? position : 0);
    // Sent even when the position stayed the same.
    dispatchScroll(SpriteScrollerEventConstants::SCROLL);
}

void SpriteScroller::setVerticalScrollPosition(double position)
{
    scrollVTo(_vertical.canScroll ? position : 0);
    dispatchScroll(SpriteScrollerEventConstants::SCROLL);
}

void SpriteScroller::doManualScroll(double h, double v)
{
    // Listeners get SCROLL twice, the first time still with the old vertical position.
    setHorizontalScrollPosition(h);
    setVerticalScrollPosition(v);
    scrollComplete();
    dispatchScroll(SpriteScrollerEventConstants::SCROLL_COMPLETE_MANUAL);
}

void SpriteScroller::doManualHorizontalScroll(double h)
{
    // Stopped first, as a running animation could move the content away from the new position.
    stopAnimations();
    setHorizontalScrollPosition(h);
}

void SpriteScroller::doManualVerticalScroll(double v)
{
    stopAnimations();
    setVerticalScrollPosition(v);
}

void SpriteScroller::dispatchScroll(const QString& type)
{
    // Read back from the scroller, so listeners get the bounded positions and not the requested
    // ones.
    const auto positions = record({ { u"h"_s, horizontalScrollPosition() }, { u"v"_s, verticalScrollPosition() } });
    dispatch<SpriteScrollEvent>(type, positions, boolBubbleEvent ? Bubbles::Yes : Bubbles::No);
}

// --- Ranges

void SpriteScroller::setMinHorizontalScrollPosition(double minimum)
{
    _horizontal.minimum = zeroOrMore(minimum);
    horizontalRangeChanged();
}

void SpriteScroller::setMaxHorizontalScrollPosition(double maximum)
{
    _horizontal.maximum = zeroOrMore(maximum);
    horizontalRangeChanged();
}

void SpriteScroller::setMinVerticalScrollPosition(double minimum)
{
    _vertical.minimum = zeroOrMore(minimum);
    verticalRangeChanged();
}

void SpriteScroller::setMaxVerticalScrollPosition(double maximum)
{
    _vertical.maximum = zeroOrMore(maximum);
    verticalRangeChanged();
}

void SpriteScroller::horizontalRangeChanged()
{
    // Fits the current position to the new bounds: at 300, a maximum cut to 200 moves the content
    // to 200.
    setHorizontalScrollPosition(_horizontal.position);
    resizeScrollBar();
}

void SpriteScroller::verticalRangeChanged()
{
    setVerticalScrollPosition(_vertical.position);
    resizeScrollBar();
}

// --- Bars

void SpriteScroller::createScrollBars()
{
    const auto prepare = [this](SpriteScrollBar& bar) {
        bar.setAlpha(_boolShowScrollOnHover ? 0 : 1);
        // Set before addChild, because the bar hands its style to the thumb only while creating
        // its children.
        bar.setVoStyle(voStyle);
        bar.updateStyles(hasScrollBarBG, scrollBarShapeType);
    };
    // Makes just the bars that are needed and do not exist yet, so a repeated call leaves the
    // present ones as they are.
    if (canScrollVertically() && !uiVerticalScrollBar) {
        uiVerticalScrollBar = make<VerticalSpriteScrollBar>();
        prepare(*uiVerticalScrollBar);
        addChild(uiVerticalScrollBar);
    }
    if (canScrollHorizontally() && !uiHorizontalScrollBar) {
        uiHorizontalScrollBar = make<HorizontalSpriteScrollBar>();
        prepare(*uiHorizontalScrollBar);
        addChild(uiHorizontalScrollBar);
    }
}

// Each lies over the content along the whole of its side.
void SpriteScroller::resizeScrollBar()
{
    // The maximum is the last position, not the content's size: a view 300 high with a maximum of
    // 500 has content of 800. A result of 0 leaves the bar without a thumb.
    const auto contentSize = [this](double maximum, double size) { return isValidSize() && maximum > 0 ? maximum + size : 0; };
    if (uiVerticalScrollBar) {
        if (isValidSize()) {
            uiVerticalScrollBar->move(toInteger(unscaledWidth - intScrollBarW), 0);
            uiVerticalScrollBar->setSize(intScrollBarW, unscaledHeight);
        }
        // Comes after the bar's new size, because the bar compares the content with its own length
        // to decide whether it can scroll.
        uiVerticalScrollBar->setContentHeight(contentSize(_vertical.maximum, unscaledHeight));
    }
    if (uiHorizontalScrollBar) {
        if (isValidSize()) {
            uiHorizontalScrollBar->move(0, toInteger(unscaledHeight - intScrollBarW));
            uiHorizontalScrollBar->setSize(unscaledWidth, intScrollBarW);
        }
        uiHorizontalScrollBar->setContentWidth(contentSize(_horizontal.maximum, unscaledWidth));
    }
}

void SpriteScroller::showVScrollBar(bool show)
{
    // Separate from the alpha, so a bar hidden here stays hidden when setScrollBarAlpha raises it.
    if (uiVerticalScrollBar)
        uiVerticalScrollBar->setVisible(show);
}

void SpriteScroller::showHScrollBar(bool show)
{
    if (uiHorizontalScrollBar)
        uiHorizontalScrollBar->setVisible(show);
}

void SpriteScroller::setScrollBarAlpha(double alpha)
{
    // The casts give both bars one pointer type for the list, and a bar not yet created is skipped
    // as null. Without the hover mode the alpha stays as it is.
    for (SpriteScrollBar* bar : { static_cast<SpriteScrollBar*>(uiVerticalScrollBar), static_cast<SpriteScrollBar*>(uiHorizontalScrollBar) }) {
        if (bar && _boolShowScrollOnHover)
            bar->setAlpha(alpha);
    }
}

} // namespace rillex::custom
