/*
 * Keeps large scrolled contents cheap: they have their full size, but fill just the window that
 * the scroller hands them. A scroll event moves that window, and a content fills it anew if it has
 * changed. A new model or style is passed on to the contents, which then drop what they made and
 * start again. As they share one size and one window, they stay aligned with each other.
 */
#include "gantt/view/chart_content.h"

#include "custom/view/scroller/sprite_scroll_event.h"

namespace rillex::gantt {

void ChartContent::setDataModel(const Ref<GanttDataModel>& model)
{
    _model = model;
    rebuild();
}

void ChartContent::setVoGanttStyle(const VOGanttStyle& style)
{
    _style = style;
    rebuild();
}

void ChartContent::setWindow(const QRect& window)
{
    if (std::exchange(_window, window) != window)
        fillWindow();
}

void ChartContent::rebuild()
{
    // Comes first, because items kept from before would otherwise be taken over with their old
    // text or look.
    forgetItems();
    fillWindow();
}

// With the one above, whose line lies on the next one's edge
QList<int> ChartContent::rowsInWindow() const
{
    QList<int> rows;
    // With rows of 30 and a window that begins at 60 and is 60 high, it starts at 59 / 30 = 1 and
    // ends with row 3, as bottom() is 119 and row 4 begins at 120.
    for (int row = std::max(0, _window.top() - 1) / _rowHeight; row < _model->itemsCount() && row * _rowHeight <= _window.bottom(); ++row)
        rows.append(row);
    return rows;
}

// --- The scroller

ContentScroller::ContentScroller()
{
    boolTouchScroll = false;
    addEventListener(custom::SpriteScrollerEventConstants::SCROLL, { this, &ContentScroller::moveWindows });
}

void ContentScroller::createChildren()
{
    SpriteScroller::createChildren();
    for (const Ref<ChartContent>& content : std::as_const(_contents))
        addElement(content);
    resize();
}

void ContentScroller::setContentSize(int width, int height)
{
    _contentSize = { width, height };
    resize();
}

void ContentScroller::setRowHeight(int height)
{
    for (const Ref<ChartContent>& content : std::as_const(_contents))
        content->setRowHeight(height);
}

void ContentScroller::setDataModel(const Ref<GanttDataModel>& model)
{
    for (const Ref<ChartContent>& content : std::as_const(_contents))
        content->setDataModel(model);
}

void ContentScroller::setVoGanttStyle(const VOGanttStyle& style)
{
    for (const Ref<ChartContent>& content : std::as_const(_contents))
        content->setVoGanttStyle(style);
}

void ContentScroller::resize()
{
    SpriteScroller::resize();
    // Contents smaller than the scroller are stretched to it, so the limits below don't get
    // negative: in a width of 800, a content of 500 can scroll by 0 and one of 1200 by 400.
    const QSizeF size = QSizeF(_contentSize).expandedTo({ width(), height() });
    for (const Ref<ChartContent>& content : std::as_const(_contents))
        content->setSize(size.width(), size.height());
    setClipRect(QRectF(0, 0, width(), height()));
    setMaxHorizontalScrollPosition(size.width() - width());
    setMaxVerticalScrollPosition(size.height() - height());
}

void ContentScroller::moveWindows()
{
    const QRect window(toInteger(horizontalScrollPosition()), toInteger(verticalScrollPosition()), toInteger(width()), toInteger(height()));
    for (const Ref<ChartContent>& content : std::as_const(_contents))
        content->setWindow(window);
}

// Adds to what is drawn already; clearing is up to the caller.
void fillRect(Graphics& graphics, const QRectF& rect, quint32 color, double alpha)
{
    graphics.beginFill(color, alpha);
    graphics.drawRect(rect.x(), rect.y(), rect.width(), rect.height());
    graphics.endFill();
}

} // namespace rillex::gantt
