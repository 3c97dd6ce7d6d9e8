#include "gantt/view/gantt_task_list.h"

#include "custom/utils/editor_util.h"
#include "runtime/display/fitted_text.h"

namespace rillex::gantt {

namespace {

constexpr int smallestFontSize = 9;
constexpr int paddingAfterNames = 4;
constexpr int gapBetweenNames = 6;

custom::VOComponentStyle fontOfNames(const VOGanttStyle& style)
{
    custom::VOComponentStyle font = style.voHeaderFontStyle;
    font.hAlignText = u"left"_s;
    return font;
}

class TaskRows : public ChartContent {
    void forgetItems() override { _rows.clear(); }
    void fillWindow() override
    {
        _rows.show(rowsInWindow(), [this](int row) { return makeRow(row); });
    }

    Ref<GanttTaskListItem> makeRow(int row) const
    {
        const QString& name = _model->arrDataVO()[row].taskName;
        const QSize size(toInteger(width()), _rowHeight);
        const auto item = make<GanttTaskListItem>(name.isEmpty() ? QString::number(row + 1) : name, fontOfNames(_style), size);
        item->setY(row * _rowHeight);
        if (_model->showHorizontalGridLines())
            fillRect(item->graphics(), QRectF(0, _rowHeight, item->width(), scaled(1)), _style.borderColor);
        return item;
    }

    ItemsInView<GanttTaskListItem> _rows { addChild(make<Sprite>()) };
};

} // namespace

GanttTaskListItem::GanttTaskListItem(const QString& text, const custom::VOComponentStyle& font, QSize size)
{
    setSize(size.width(), size.height());
    TextField* label = addChild(custom::EditorUtil::createTextField({}, {}, {}, font));
    label->setWraps(true);
    const int rightPadding = font.hAlignText == u"left" ? scaled(paddingAfterNames) : GanttConstants::intTaskListPadding;
    label->setWidth(width() - GanttConstants::intTaskListPadding - rightPadding);
    showFitted(*label, text, height() - scaled(gapBetweenNames), scaled(smallestFontSize));
    label->setHeight(toInteger(label->textHeight() + scaled(4)));
    label->move(GanttConstants::intTaskListPadding, toInteger((height() - label->textHeight()) / 2 - scaled(1)));
}

void TaskHeaderGantt::draw(const VOGanttStyle& style, int width)
{
    removeChildren();
    setSize(width, GanttConstants::intHeaderH);
    auto* cell = addChild(make<GanttTaskListItem>(u"Tasks"_s, style.voHeaderFontStyle, QSize(width, GanttConstants::intHeaderH)));
    fillRect(cell->graphics(), cell->rectBounds(), style.headerBGColor);
    fillRect(cell->graphics(), QRectF(0, height() - scaled(1), width, scaled(1)), style.headerBorderColor);
}

GanttTaskList::GanttTaskList()
{
    setEnabled(false);
    setCanScrollHorizontally(false);
    addContent<TaskRows>();
}

int GanttTaskList::fittingWidth(QStringList texts, const VOGanttStyle& style) const
{
    constexpr int longest = 40;
    for (QString& text : texts)
        text.truncate(longest);
    const Ref<TextField> lines = custom::EditorUtil::createTextField({}, {}, {}, fontOfNames(style));
    lines->setText(texts.join(u'\n'));
    return GanttConstants::intTaskListPadding + toInteger(std::ceil(lines->textWidth())) + 2 * TextField::margin + scaled(paddingAfterNames);
}

} // namespace rillex::gantt
