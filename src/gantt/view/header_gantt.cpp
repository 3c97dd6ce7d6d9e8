/*
 * Fills both rows of the header for the window: the ground, the labels and the lines between them.
 * Labels are kept by their cell's x while it stays in view, so scrolling makes new ones just for
 * cells that come in. As another timeline can have other texts at the same x, the labels are
 * dropped when the model or style changes.
 */
#include "gantt/view/header_gantt.h"

#include "custom/utils/editor_util.h"

namespace rillex::gantt {

void HeaderGantt::forgetItems()
{
    _columnLabels.clear();
    _groupLabels.clear();
}

void HeaderGantt::fillWindow()
{
    graphics().redraw([this](Graphics& ground) { fillRect(ground, _window, _style.headerBGColor); });
    // Cleared before the rows are filled, as fillRow() adds its dividers to the same shape.
    _lines->graphics().clear();
    fillRow(_columnLabels, _model->timeline().columns(_window.x(), windowRight()), _half, _style.voSubHeaderFontStyle);
    fillRow(_groupLabels, _model->timeline().groups(_window.x(), windowRight()), 0, _style.voHeaderFontStyle);
    if (!_model->xmlGantt())
        return;
    for (const int y : { _window.height() - scaled(1), _half })
        fillRect(_lines->graphics(), QRect(_window.x(), y, _window.width(), scaled(1)), _style.headerBorderColor);
}

void HeaderGantt::fillRow(ItemsInView<TextField>& labels, const QList<VOGanttTable>& cells, int top, const custom::VOComponentStyle& font)
{
    QMap<int, VOGanttTable> byPlace;
    for (const VOGanttTable& cell : cells) {
        byPlace.insert(cell.columnX, cell);
        if (cell.columnX > 0)
            fillRect(_lines->graphics(), QRect(cell.columnX, top, scaled(1), _half), _style.headerBorderColor);
    }
    labels.show(byPlace.keys(), [&](int x) {
        const Ref<TextField> label = custom::EditorUtil::createTextField(byPlace[x].displayName, {}, {}, font);
        label->setWidth(byPlace[x].columnWidth);
        label->setHeight(label->textHeight() + 2 * TextField::margin);
        label->move(x, top + toInteger((_half - label->height()) / 2));
        return label;
    });
    // A label at 100 that is 60 wide, with a text of 40, has its text from 110 to 150 and is
    // hidden once the window begins at 111. Kept labels are checked too, since the window may have
    // moved over them.
    for (const Ref<TextField>& label : labels.items()) { // "Mar 2" would be another day than "Mar 24"
        const double beside = (label->width() - label->textWidth()) / 2;
        label->setVisible(label->x() + beside >= _window.x() && label->x() + label->width() - beside <= windowRight());
    }
}

GanttRowHeader::GanttRowHeader()
{
    setEnabled(false);
    setCanScrollVertically(false);
    addContent<HeaderGantt>();
}

} // namespace rillex::gantt
