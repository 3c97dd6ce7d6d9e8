/*
 * Lays a dotted frame over an item of a stack and hides it again. select() maps three corners of
 * the item's box into the parent's coordinates and takes place, size and rotation from them, so
 * the selector needs a parent before the call. clear() leaves that parent as it is, and the last
 * item stays known after it.
 */
#include "stacks/view/stack_selector.h"

#include "charts/view/editing/dotted_line.h"

#include <QLineF>

namespace rillex::stacks {

StackSelector::StackSelector() : _frame(addChild(make<charts::DottedLine>()))
{
    setAcceptsPointer(false);
    setChildrenAcceptPointer(false);
    _frame->setVisible(false);
}

void StackSelector::select(DisplayObject& item, QSizeF zoom)
{
    const QRectF box = item.bounds();
    const QLineF top(item.mapTo(parent(), box.topLeft()), item.mapTo(parent(), box.topRight()));
    const QLineF left(top.p1(), item.mapTo(parent(), box.bottomLeft()));
    _item = _lastItem = &item;
    _size = { top.length(), left.length() };

    move(top.x1(), top.y1());
    // QLineF counts angles counter-clockwise, hence the minus.
    setRotation(-top.angle());
    // The scale cancels the zoom and the frame grows to match: a box 100 wide at zoom 2 gets a
    // frame of 200 at scale 0.5. The zoom must not be 0.
    setScaleX(1 / zoom.width());
    setScaleY(1 / zoom.height());
    _frame->w = _size.width() * zoom.width();
    _frame->h = _size.height() * zoom.height();
    _frame->drawDottedLine();
    _frame->setVisible(true);
}

void StackSelector::clear()
{
    _item = nullptr;
    _size = { 0, 0 };
    move(0, 0);
    _frame->setVisible(false);
}

ImageStackSelector& ImageStackSelector::instance()
{
    static ImageStackSelector* const selector = make<ImageStackSelector>().leak();
    return *selector;
}

TextStackSelector& TextStackSelector::instance()
{
    static TextStackSelector* const selector = make<TextStackSelector>().leak();
    return *selector;
}

} // namespace rillex::stacks
