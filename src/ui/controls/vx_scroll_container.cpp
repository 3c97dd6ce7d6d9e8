/*
 * Builds a scroller over a group with a single content component, and puts both items and lines
 * into that content. Adding or removing an item invalidates the display list; the update then
 * measures the content from its items and fits the scroller to the component. The inner parts
 * exist only after createChildren(): the scroll policy is stored until then, while the item
 * methods use _content directly and need it to be there.
 */
#include "ui/controls/vx_scroll_container.h"

#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

void VXScrollContainer::createChildren()
{
    VXComponent::createChildren();
    const auto group = make<Group>();
    _group = group;
    _group->setName(u"VXCGroup"_s);
    _group->setOwner(this);
    _scroller = addChild(make<CustomScroller>());
    _scroller->setStyle(u"horizontalScrollPolicy"_s, u"off"_s);
    _scroller->setStyle(u"verticalScrollPolicy"_s, _verticalScrollPolicy);
    if (!scrollerColor.isEmpty())
        _scroller->setStyle(u"color"_s, VXStyleUtils::getColor(scrollerColor));
    _scroller->setViewport(group);
    _content = _group->addElement(make<VXComponent>());
    _content->drawBackgroundFuncion = [] {}; // it holds the lines between the items
}

void VXScrollContainer::setVerticalScrollPolicy(const QString& policy)
{
    _verticalScrollPolicy = policy;
    if (_scroller)
        _scroller->setStyle(u"verticalScrollPolicy"_s, policy);
}

void VXScrollContainer::setVerticalScrollBarPosition(double position)
{
    if (_group)
        _group->setScrollPosition({ 0, position });
}

void VXScrollContainer::removeChildItem(DisplayObject* item)
{
    // Only direct children of the content pass; null or an item from elsewhere throws before
    // anything is changed.
    if (!item || item->parent() != _content)
        throw Error(u"The item is not in this container"_s);
    _content->removeChild(item);
    invalidateDisplayList();
}

void VXScrollContainer::removeAllElements()
{
    static constexpr double empty = 10;
    _content->removeAllItems();
    // Lines are drawn into the content's graphics and are no children, so removing the items does
    // not remove them.
    _content->graphics().clear();
    _group->setHeight(empty);
    _content->setHeight(empty);
    _scroller->setHeight(empty);
}

int VXScrollContainer::calcultateHeight()
{
    static constexpr double margin = 20;
    const auto& items = _content->children();
    // The last visible child counts, not the lowest one, so items have to be added from top to
    // bottom for the height to fit.
    const auto last = std::find_if(items.crbegin(), items.crend(), [](const Ref<DisplayObject>& item) { return item->isVisible(); });
    if (last == items.crend())
        return 0;
    // An item at y 100 that is 30 high gives 150. Without a visible item the method returns 0
    // above and the content keeps its height.
    _content->setHeight((*last)->y() + (*last)->height() + margin);
    return toInteger(_content->height());
}

void VXScrollContainer::updateDisplayList(double width, double height)
{
    VXComponent::updateDisplayList(width, height);
    calcultateHeight();
    _content->setWidth(width);
    _scroller->setWidth(width);
    _scroller->setHeight(height);
}

void VXScrollContainer::repaint()
{
    graphics().clear();
    VXStyleUtils::fill(graphics(), backgroundColor, backgroundAlpha, toInteger(width()), toInteger(height()));
}

void VXScrollContainer::drawLine(QPointF from, QPointF to, const QString& colorName, double alpha)
{
    _content->drawLine(from, to, colorName, alpha);
}

} // namespace rillex::ui
