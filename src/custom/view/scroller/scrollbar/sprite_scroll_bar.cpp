/*
 * Converts between the content's position and the thumb's place, and turns presses on the bar into
 * scroll calls on its parent. resizeThumb works out the two travels, and followPointer uses their
 * ratio the other way round. Dragging does not move the thumb directly: the parent gets the
 * position and hands back the one it accepts through setScrollPosition. _dragStage is set from
 * press to release and marks a drag in progress.
 */
#include "custom/view/scroller/scrollbar/sprite_scroll_bar.h"

#include "custom/model/editor_style_model.h"
#include "custom/utils/editor_util.h"
#include "custom/view/scroller/scrollbar/sprite_scroll_bar_thumb.h"
#include "runtime/display/stage.h"

namespace rillex::custom {

SpriteScrollBar::SpriteScrollBar(Qt::Orientation orientation)
    : CustomSprite(Input::On, Input::On), _orientation(orientation), _voStyle(EditorStyleModel::instance().style(EditorStyle::voScroller))
{
}

void SpriteScrollBar::createChildren()
{
    CustomSprite::createChildren();
    btnThumb = addChild(createThumb());
    btnThumb->setVoStyle(_voStyle);
    btnThumb->updateStyles(scrollBarShapeType);
    resize();
    listenForPress();
}

void SpriteScrollBar::removeAllItems()
{
    // Also takes the listeners off the stage, which would otherwise go on calling a bar that has
    // no thumb.
    removeEvents();
    CustomSprite::removeAllItems();
    btnThumb = nullptr;
}

// --- Looks

void SpriteScrollBar::updateStyles(bool background, int shapeType)
{
    hasScrollBarBG = background;
    scrollBarShapeType = shapeType;
    if (btnThumb)
        btnThumb->updateStyles(shapeType);
    draw();
}

void SpriteScrollBar::setContentSize(double size)
{
    if (size == _contentSize)
        return;
    _contentSize = size;
    resize();
    if (_dragStage && isValidScroll())
        return; // the drag goes on
    // The content now fits, so the drag ends as at a release.
    if (_dragStage)
        letGo();
    removeEvents();
    if (isValidScroll())
        listenForPress();
}

void SpriteScrollBar::setScrollPosition(double position)
{
    if (position == _scrollPosition)
        return;
    _scrollPosition = position;
    resize();
}

void SpriteScrollBar::resize()
{
    resizeThumb();
    draw();
}

void SpriteScrollBar::resizeThumb()
{
    // Stays 0 when no thumb is laid out, which keeps followPointer from dividing by it.
    _thumbTravel = 0;
    if (!btnThumb || !isValidSize())
        return;
    if (!isValidScroll()) {
        btnThumb->setSize(0, 0);
        return;
    }
    _thumbTravel = length();
    _contentTravel = _contentSize;
    // The thumb's share of the bar is the bar's share of the content: 100 long with content of 400
    // gives 25. Position 300, the last one, then puts its begin at 75.
    int thumbLength = toInteger(length() * length() / _contentSize);
    const int shortest = toInteger(std::min(thickness() - 2, length()));
    // A vertical bar 100 long and 12 thick with content of 2000 would get a thumb of 5, so it
    // takes 10. The travels become 90 and 1900, and position 1900 still brings the thumb exactly
    // to the end.
    if (thumbLength < shortest) { // longer than its share of the bar, it has less way to go
        thumbLength = shortest;
        _thumbTravel -= shortest;
        _contentTravel -= length();
    }
    const double begin = std::ceil(_scrollPosition * _thumbTravel / _contentTravel);
    if (_orientation == Qt::Vertical) {
        btnThumb->move(0, begin);
        btnThumb->setSize(toInteger(thickness()), thumbLength);
    } else {
        btnThumb->move(begin, 0);
        btnThumb->setSize(thumbLength, toInteger(thickness()));
    }
}

void SpriteScrollBar::draw()
{
    graphics().redraw([this](Graphics& g) {
        g.beginFill(_voStyle.bgColor, hasScrollBarBG ? 1 : 0); // the whole strip takes the pointer
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
}

// --- The pointer

void SpriteScrollBar::listenForPress()
{
    addEventListener(PointerEvent::Down, { this, &SpriteScrollBar::mouseDownHandler });
}

void SpriteScrollBar::removeEvents()
{
    removeEventListener(PointerEvent::Down, { this, &SpriteScrollBar::mouseDownHandler });
    EditorUtil::removeMouseMoveEvent(_dragStage.get(), { this, &SpriteScrollBar::mouseMoveHandler });
    EditorUtil::removeMouseReleaseEvents(_dragStage.get(), { this, &SpriteScrollBar::mouseUpHandler });
    _dragStage = nullptr;
}

void SpriteScrollBar::mouseDownHandler(Event& event)
{
    EditorUtil::stopEventPropagation(event); // it would begin to drag the content
    // The press listener goes too, so a second press during a drag is not heard; the release puts
    // it back.
    removeEvents();
    auto* content = as<Scrollable>(parent());
    if (!isValidScroll()) {
        if (content)
            content->scrollComplete();
        return;
    }
    _dragStage = stage();
    EditorUtil::addMouseReleaseEvents(stage(), { this, &SpriteScrollBar::mouseUpHandler });
    if (event.target() == btnThumb) {
        btnThumb->setPressed(true);
        _numScrollOffset = along(btnThumb->pointerPosition());
        EditorUtil::addMouseMoveEvent(stage(), { this, &SpriteScrollBar::mouseMoveHandler });
    } else {
        // Without a move listener, the thumb's begin goes to the pointer now and once more at the
        // release.
        _numScrollOffset = 0;
        followPointer();
    }
    if (content)
        content->scrollBegin();
}

void SpriteScrollBar::mouseMoveHandler(PointerEvent& event)
{
    EditorUtil::stopEventPropagation(event);
    followPointer();
    event.requestUpdate();
}

void SpriteScrollBar::mouseUpHandler(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    letGo();
    listenForPress();
}

void SpriteScrollBar::letGo()
{
    // This clears _dragStage first, so a new content size set off by the last scroll cannot end
    // the drag a second time. The parent hears of the end after that last position.
    removeEvents();
    btnThumb->setPressed(false);
    followPointer();
    if (auto* content = as<Scrollable>(parent()))
        content->scrollComplete();
}

void SpriteScrollBar::followPointer()
{
    auto* content = as<Scrollable>(parent());
    // With travels of 90 and 1900, a pointer at 50 that holds the thumb 5 from its begin asks for
    // 45 * 1900 / 90 = 950.
    if (content && _thumbTravel > 0)
        scrollTo(*content, (along(pointerPosition()) - _numScrollOffset) * _contentTravel / _thumbTravel);
}

} // namespace rillex::custom
