#include "gantt/view/gantt_task_list.h"

#include "custom/utils/editor_util.h"
#include "runtime/display/fitted_text.h"

namespace rillex::gantt {

namespace {

constexpr int smallestFontSize = 9;

class TaskRows : public ChartContent {
    void forgetItems() override { _rows.clear(); }
    void fillWindow() override
    {
        _rows.show(rowsInWindow(), [this](int row) { return makeRow(row); });
    }

    Ref<GanttTaskListItem> makeRow(int row) const
    {
        custom::VOComponentStyle font = _style.voHeaderFontStyle;
        font.hAlignText = u"left"_s;
        const QString& name = _model->arrDataVO()[row].taskName;
        const auto item = make<GanttTaskListItem>(name.isEmpty() ? QString::number(row + 1) : name, font, _rowHeight);
        item->setY(row * _rowHeight);
        if (_model->showHorizontalGridLines())
            fillRect(item->graphics(), QRectF(0, _rowHeight, item->width(), scaled(1)), _style.borderColor);
        return item;
    }

    ItemsInView<GanttTaskListItem> _rows { addChild(make<Sprite>()) };
};

} // namespace

GanttTaskListItem::GanttTaskListItem(const QString& text, const custom::VOComponentStyle& font, int height)
{
    setSize(GanttConstants::intTasksListW, height);
    TextField* label = addChild(custom::EditorUtil::createTextField({}, {}, {}, font));
    label->setWraps(true);
    const int rightPadding = font.hAlignText == u"left" ? scaled(4) : GanttConstants::intTaskListPadding;
    label->setWidth(width() - GanttConstants::intTaskListPadding - rightPadding);
    showFitted(*label, text, height - scaled(2), scaled(smallestFontSize));
    label->setHeight(toInteger(label->textHeight() + scaled(4)));
    label->move(GanttConstants::intTaskListPadding, toInteger((height - label->textHeight()) / 2 - scaled(1)));
}

void TaskHeaderGantt::setVoGanttStyle(const VOGanttStyle& style)
{
    removeChildren();
    auto* cell = addChild(make<GanttTaskListItem>(u"Tasks"_s, style.voHeaderFontStyle, GanttConstants::intHeaderH));
    setSize(cell->width(), cell->height());
    fillRect(cell->graphics(), cell->rectBounds(), style.headerBGColor);
    fillRect(cell->graphics(), QRectF(0, height() - scaled(1), width(), scaled(1)), style.headerBorderColor);
}

GanttTaskList::GanttTaskList()
{
    setEnabled(false);
    setCanScrollHorizontally(false);
    addContent<TaskRows>();
}

} // namespace rillex::gantt
