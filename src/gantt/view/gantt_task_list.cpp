/*
 * Shows the tasks' names in rows as high as those of the bars. When the model or style changes,
 * one font size is found from the first names, and rows are then made with it as they come into
 * view. A name too long for that size is shrunk alone by its cell. The width that fittingWidth()
 * adds up has to match the paddings in labelIn(), or names meant for one line would wrap.
 */
#include "gantt/view/gantt_task_list.h"

#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/fitted_text.h"
#include "runtime/text/fitting_size.h"

namespace rillex::gantt {

namespace {

constexpr int smallestFontSize = 9;
constexpr int smallestSharedSize = 13; // a name that has no room in it gets smaller alone
constexpr int paddingAfterNames = 4;
constexpr int gapBetweenNames = 4;

custom::VOComponentStyle fontOfNames(const VOGanttStyle& style)
{
    custom::VOComponentStyle font = style.voHeaderFontStyle;
    font.hAlignText = u"left"_s;
    return font;
}

int scaled(double designSize)
{
    return custom::EditorModel::instance().scaled(designSize);
}

// An empty one for a cell of that size
Ref<TextField> labelIn(QSize cell, const custom::VOComponentStyle& font)
{
    const Ref<TextField> label = custom::EditorUtil::createTextField({}, {}, {}, font);
    // Left-aligned names need little room behind them. Other text gets the same padding on both
    // sides, so that centred text stays in the middle of the cell.
    const int rightPadding = font.hAlignText == u"left" ? scaled(paddingAfterNames) : GanttConstants::intTaskListPadding;
    label->setWraps(true);
    label->setWidth(cell.width() - GanttConstants::intTaskListPadding - rightPadding);
    return label;
}

int heightForText(QSize cell)
{
    return cell.height() - scaled(gapBetweenNames);
}

class TaskRows : public ChartContent {
    void forgetItems() override
    {
        _rows.clear();
        // Found here and not in fillWindow(), so that names keep their size while they scroll;
        // rebuild() makes the rows right afterwards.
        _font = sharedFont();
    }

    void fillWindow() override
    {
        _rows.show(rowsInWindow(), [this](int row) { return makeRow(row); });
    }

    Ref<GanttTaskListItem> makeRow(int row) const
    {
        const QString& name = _model->arrDataVO()[row].taskName;
        const auto item = make<GanttTaskListItem>(name.isEmpty() ? QString::number(row + 1) : name, _font, sizeOfRow());
        item->setY(row * _rowHeight);
        // Lies just below the item, on the next row's upper edge, level with the line that the
        // grid draws for this row.
        if (_model->showHorizontalGridLines())
            fillRect(item->graphics(), QRectF(0, _rowHeight, item->width(), scaled(1)), _style.borderColor);
        return item;
    }

    QSize sizeOfRow() const { return { toInteger(width()), _rowHeight }; }

    // The names have one size, in which all that are in sight first fit, but for those that are too long for it. Nobody sees that some are smaller by a point.
    custom::VOComponentStyle sharedFont() const
    {
        const custom::VOComponentStyle usual = fontOfNames(_style);
        custom::VOComponentStyle font = usual;
        const Ref<TextField> label = labelIn(sizeOfRow(), font);
        // As long as there is no window, the names of all tasks count. A window 310 high holds 10
        // whole rows of 30; the task count limits this, as first() must not ask for more.
        const int rowsInSight = _window.isEmpty() ? _model->itemsCount() : std::min(_window.height() / _rowHeight, _model->itemsCount());
        for (const VOGanttItem& task : _model->arrDataVO().first(rowsInSight)) {
            const auto fits = [&](double size) {
                label->setDefaultFormat({ .size = size });
                label->setText(task.taskName);
                return label->textHeight() <= heightForText(sizeOfRow()) && !label->breaksWord();
            };
            // Starts from the size found so far, so the size can only go down. If three names fit
            // at 16, at 14 and not even at 13, it ends at 14, and the third is left to its cell.
            const double shared = fittingSize(font.fontSize(), scaled(smallestSharedSize), fits);
            if (fits(shared))
                font.setFontSize(toInteger(shared));
        }
        // At a scale of 1, 14 + 1 < 16 takes the smaller font, but 15 + 1 < 16 is false and the
        // usual one stays.
        return font.fontSize() + scaled(1) < usual.fontSize() ? font : usual;
    }

    ItemsInView<GanttTaskListItem> _rows { addChild(make<Sprite>()) };
    custom::VOComponentStyle _font;
};

} // namespace

GanttTaskListItem::GanttTaskListItem(const QString& text, const custom::VOComponentStyle& font, QSize size)
{
    setSize(size.width(), size.height());
    TextField* label = addChild(labelIn(size, font));
    showFitted(*label, text, heightForText(size), scaled(smallestFontSize));
    label->setHeight(toInteger(label->textHeight() + scaled(4)));
    label->move(GanttConstants::intTaskListPadding, toInteger((height() - label->textHeight()) / 2 - scaled(1)));
}

void TaskHeaderGantt::draw(const VOGanttStyle& style, int width)
{
    // Lets the header be drawn again, for another style or width, without cells piling up.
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
    // One field with a line for each text, so that a single measurement gives the width of the
    // widest.
    const Ref<TextField> lines = custom::EditorUtil::createTextField({}, {}, {}, fontOfNames(style));
    lines->setText(texts.join(u'\n'));
    return GanttConstants::intTaskListPadding + toInteger(std::ceil(lines->textWidth())) + 2 * TextField::margin + scaled(paddingAfterNames);
}

} // namespace rillex::gantt
