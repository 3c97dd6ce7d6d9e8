/*
 * Times a table editor and a gantt editor on a headless stage. The table figures share one grid,
 * built by running operations on a cell model, and a wrapper that puts an editor for that grid on
 * the stage. Each timed step ends by taking a picture, so painting is part of what is measured,
 * while grids and texts are prepared beforehand.
 */
#include "benchmark.h"
#include "runtime/host/headless_stage.h"
#include "table/data_editor/vx_gantt_data_editor.h"
#include "table/element/tavro_inline_table_editor.h"
#include "table/operation/cell_operations.h"
#include "table/operation/conditional_format_operations.h"
#include "table/operation/highlight_operations.h"
#include "table/operation/range_operations.h"

using namespace rillex;
using namespace rillex::table;

namespace {

// The ranges written out in fullTable end at O15, the fifteenth column and row, and have to change
// along with this number.
constexpr int side = 15;

// Filled cells that fit their texts; each of the first column reads the one above it.
Xml fullTable(bool hasColorScale)
{
    const auto table = make<CellModel>();
    table->setGridDataProvider(parseXml(u"<grid rows='%1' columns='%1' theme='theme2'/>"_s.arg(side)));
    const auto run = [&table](const Ref<BaseOperation>& operation) {
        operation->setCellModel(table);
        operation->doOperation();
    };
    // Sheet rows count from one: row 1 gets "=A1+1", which reads row 0. Cell (2, 3) gets 2 * 37 +
    // 3 * 11 = 107.
    for (int row = 0; row < side; ++row) {
        for (int column = 0; column < side; ++column)
            run(make<TextChangeOperation>(row, column, column == 0 && row > 0 ? u"=A%1+1"_s.arg(row) : QString::number(row * 37 + column * 11)));
    }
    run(make<BatchFontPropertyChangeOperation>(u"A1:O15"_s, u"fitText"_s, u"1"_s));
    run(make<AddHighlightOperation>(u"K11:L12"_s));
    if (hasColorScale)
        run(make<ConditionalFormatOperation>(parseXml(u"<cf type='colorScale' range='A1:O15'/>"_s)));
    return table->xmlGrid();
}

struct TableOnStage : HeadlessStage {
    // Each call adds another editor and points view at it, so tableViewOpen has to clear the stage
    // between runs or the editors would pile up.
    void open(const Xml& grid)
    {
        view = stage().addChild(make<TavroInlineTableEditor>());
        view->setSize(1024, 768);
        view->draw(grid);
        picture();
    }

    TavroInlineTableEditor* view = nullptr;
};

} // namespace

double tableViewOpen()
{
    TableOnStage shown;
    const Xml grid = fullTable(true);
    return duration([&] { shown.open(grid); }, 15, [&] { shown->removeChildren(); });
}

double tableViewEdit()
{
    TableOnStage shown;
    shown.open(fullTable(false));
    // Counts up so that every edit brings a new text. The edited cell is A1, on which the formulas
    // in A2 to A15 depend.
    int value = 0;
    return duration([&] {
        shown.view->grid().doTextChangeOperation(0, 0, QString::number(++value));
        shown.picture();
    });
}

double tableViewZoom()
{
    TableOnStage shown;
    shown.open(fullTable(true));
    shown.view->setBoolAnimation(true);
    shown.view->playAnimation();
    shown.view->gotoAnimateNext();
    return duration(
        [&] {
            // One frame at 60 a second, about 16.7 ms.
            shown.advance(1000.0 / 60);
            shown.picture();
        },
        25);
}

double ganttEditorScroll()
{
    HeadlessStage headless({ .size = { 800, 600 } });
    Xml gantt = parseXml(u"<gantt><data/></gantt>"_s);
    for (int task = 1; task <= 30; ++task) {
        gantt.child(u"data"_s).append(
            parseXml(u"<item taskName='Section %1' startDate='01/06/2025' duration='3' endDate='01/09/2025' predecessor='%2' "
                     "predecessorType='SS' predecessorLag='0' completePercentage='50' isMileStone='1' assignedTo='Ines' comments='Mind the cable'/>"_s
                         .arg(task)
                         .arg(task - 1)));
    }
    auto* editor = headless->addChild(make<VXGanttDataEditor>());
    editor->setSize(800, 600);
    editor->setData(gantt);
    // Grows with each run, so that every call asks for a new position.
    int position = 0;
    return duration(
        [&] {
            position += 13;
            editor->scrollTo(position, position);
            headless.picture();
        },
        30);
}
