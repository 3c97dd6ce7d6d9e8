/*
 * Holds elements in one inner sprite and lets a layout place them. Adding or removing an element
 * invalidates size and display; measure then asks the layout for the preferred size, and
 * updateDisplayList has it arrange the elements and keeps the content size it returns. Scrolling
 * moves the inner sprite and is limited by that content size, so it relies on the last
 * arrangement.
 */
#include "runtime/component/group.h"

namespace rillex {

static QSizeF sizeOf(const DisplayObject& element)
{
    if (const auto* component = as<Component>(&element))
        return { component->preferredWidth(), component->preferredHeight() };
    return { element.width(), element.height() };
}

QSizeF FreeLayout::measure(const Group& group) const
{
    QSizeF size;
    for (int i = 0; i < group.elementCount(); ++i) {
        const DisplayObject& element = *group.elementAt(i);
        const QSizeF own = sizeOf(element);
        // The size reaches from the origin to the farthest edges: an element at x 50 that is 30
        // wide needs 80.
        if (element.isVisible())
            size = size.expandedTo({ element.x() + own.width(), element.y() + own.height() });
    }
    return size;
}

QSizeF FreeLayout::arrange(Group& group, double, double) const
{
    return measure(group);
}

QSizeF LineLayout::measure(const Group& group) const
{
    double along = 0;
    double across = 0;
    int count = 0;
    for (int i = 0; i < group.elementCount(); ++i) {
        const DisplayObject& element = *group.elementAt(i);
        if (!element.isVisible())
            continue;
        const QSizeF own = sizeOf(element);
        const bool horizontal = direction == Direction::Horizontal;
        // The gap comes before each visible element but the first: three of 40 with a gap of 6
        // take 132.
        along += (horizontal ? own.width() : own.height()) + (count++ > 0 ? gap : 0);
        across = std::max(across, horizontal ? own.height() : own.width());
    }
    along += 2 * padding;
    across += 2 * padding;
    return direction == Direction::Horizontal ? QSizeF(along, across) : QSizeF(across, along);
}

QSizeF LineLayout::arrange(Group& group, double width, double height) const
{
    const QSizeF size = measure(group);
    // Where a part is shown and scrolled, nothing may begin before the start: it would be out of reach.
    const QSizeF across = group.clipRect() ? size.expandedTo({ width, height }) : QSizeF(width, height);
    const double room = direction == Direction::Horizontal ? width - size.width() : height - size.height();
    // With 100 to spare and alignAlong 0.5, the first element begins 50 after the padding. Without
    // room it begins right at the padding.
    double position = padding + std::floor(std::max(0.0, room) * alignAlong);
    for (int i = 0; i < group.elementCount(); ++i) {
        DisplayObject& element = *group.elementAt(i);
        if (!element.isVisible())
            continue;
        const QSizeF own = sizeOf(element);
        if (direction == Direction::Horizontal) {
            element.move(position, std::floor(padding + (across.height() - 2 * padding - own.height()) * align));
            position += own.width() + gap;
        } else {
            element.move(std::floor(padding + (across.width() - 2 * padding - own.width()) * align), position);
            position += own.height() + gap;
        }
    }
    return size;
}

Group::Group(const Ref<Layout>& layout) : _layout(layout), _content(addChild(make<Sprite>()))
{
    setAcceptsPointer(false);
    _content->setAcceptsPointer(false);
}

void Group::setLayout(const Ref<Layout>& layout)
{
    if (layout == _layout)
        return;
    _layout = layout;
    elementsChanged();
}

void Group::elementsChanged()
{
    invalidateSize();
    invalidateDisplayList();
}

void Group::removeElement(DisplayObject* element)
{
    _content->removeChild(element);
    elementsChanged();
}

void Group::removeAllElements()
{
    _content->removeChildren();
    elementsChanged();
}

void Group::setClips(bool clips)
{
    if (clips == _clips)
        return;
    _clips = clips;
    invalidateDisplayList();
}

void Group::setScrollPosition(QPointF position)
{
    // Content 500 high in a view of 200 scrolls from 0 to 300. The inner max keeps the upper limit
    // from falling below 0, which std::clamp does not allow.
    const QPointF kept(std::clamp(position.x(), 0.0, std::max(0.0, _contentSize.width() - width())),
        std::clamp(position.y(), 0.0, std::max(0.0, _contentSize.height() - height())));
    if (kept == _scroll)
        return;
    _scroll = kept;
    // _scroll keeps its fraction and only the sprite goes to whole pixels, so small steps add up.
    _content->move(-std::floor(kept.x()), -std::floor(kept.y()));
    dispatch(Scrolled);
}

void Group::measure()
{
    const QSizeF size = _layout->measure(*this);
    setMeasuredSize(size.width(), size.height());
}

void Group::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    // Has to come before arrange, because LineLayout reads the clip rectangle.
    setClipRect(_clips ? std::optional(QRectF(0, 0, width, height)) : std::nullopt);
    const QSizeF size = _layout->arrange(*this, width, height);
    _contentSize = size;
    // The content or the view may have shrunk, so the old position is clamped again with the new
    // _contentSize.
    setScrollPosition(_scroll);
    dispatch(ContentChanged);
}

} // namespace rillex
