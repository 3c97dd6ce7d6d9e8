#include "gantt/view/gantt_task_list.h"

#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/text_field.h"
#include "runtime/text/text_layout.h"

#include <ranges>

namespace rillex::gantt {

namespace {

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

// No word is broken while there is another way.
static void fitText(TextField& label, const QString& text, int height)
{
    constexpr int smallestSize = 9;
    const double smallest = custom::EditorModel::instance().scaled(smallestSize);
    const TextFormat format = label.defaultFormat();
    const auto show = [&](const QString& shown, double size) {
        label.setDefaultFormat(format.with({ .size = size }));
        label.setText(shown);
        return label.textHeight() <= height;
    };
    const QString words = QString(text).replace(u' ', u'\n');
    double size = fitFontSize(words, format, label.width() - 2 * TextField::margin, format.size.value_or(smallest), smallest);
    while (!show(text, size) && size > smallest)
        --size;
    if (label.textHeight() <= height || !text.contains(u' '))
        return;
    const auto showFirst = [&](int wordCount) { return show(text.section(u' ', 0, wordCount - 1) + u'…', size); };
    const auto counts = std::views::iota(1, int(text.count(u' ')) + 1);
    const auto tooMany = std::ranges::partition_point(counts, showFirst);
    showFirst(std::max(1, int(tooMany - counts.begin())));
}

GanttTaskListItem::GanttTaskListItem(const QString& text, const custom::VOComponentStyle& font, int height)
{
    setSize(GanttConstants::intTasksListW, height);
    TextField* label = addChild(custom::EditorUtil::createTextField({}, {}, {}, font));
    label->setWraps(true);
    const int rightPadding = font.hAlignText == u"left" ? scaled(4) : GanttConstants::intTaskListPadding;
    label->setWidth(width() - GanttConstants::intTaskListPadding - rightPadding);
    fitText(*label, text, height - scaled(2));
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
