/*
 * Turns the looks of a slide into a VOGanttStyle and hands it to the element's chart. The
 * constructor gives the base class the node's name, the two events and the undo function;
 * applyLooks does the rest. Sheet and lines have fixed colours, while bars, text and fonts can
 * follow the looks.
 */
#include "gantt/element/vx_gantt_controller.h"

#include "gantt/element/vx_gantt_chart.h"
#include "presentation/model/document_constants.h"
#include "presentation/slide/slide_element.h"
#include "presentation/slide/slide_utils.h"
#include "runtime/paint/contrast.h"

namespace rillex::gantt {

static constexpr quint32 sheetColor = 0xffffff; // on any slide
static constexpr quint32 lineColor = 0xe0e0e0;

VXGanttController::VXGanttController()
    : ElementController({ .node = presentation::Constants::STR_NODE_GANTT,
          .updateEvent = GanttEventConstants::UPDATE_VIEW,
          .storeEvent = GanttEventConstants::STORE_OPERATION,
          .complaint = u"Gantt Undo Redo Xml error - "_s,
          .undoRedo = presentation::SlideUtils::undoRedoGanttData,
          .ground = sheetColor })
{
}

// The theme's first colour that is not mistaken for the sheet or for its lines.
static quint32 barColor(const table::ElementLooks& looks)
{
    const QStringList colors = looks.componentTheme.child(u"items"_s).attribute(u"color"_s).split(u',', Qt::SkipEmptyParts);
    // Measuring against the lines covers the sheet too: white is lighter still, so a colour dark
    // enough for the first has even more contrast with the second.
    const auto standsOut = [](const QString& color) { return contrastOf(toColor(color), lineColor) >= contrastForShapes; };
    const auto found = std::ranges::find_if(colors, standsOut);
    return found != colors.cend() ? toColor(*found) : 0xff694a;
}

void VXGanttController::applyLooks(const table::ElementLooks& looks)
{
    VOGanttStyle style;
    style.bgColor = style.headerBGColor = sheetColor;
    style.gridBorderColor = style.headerBorderColor = style.borderColor = lineColor;
    style.colorGanttItem = looks.componentTheme ? barColor(looks) : 0x96ddf3;
    style.colorCompletePercentage = 0x000000;
    style.colorMileStoneDivider = 0xff694a;
    style.colorPredecessor = 0x9e9e9e;
    style.voTaskFontStyle.fontColor = looks.firstColor(u"onHolderText"_s, u"innerColor"_s, looks.componentTheme ? 0x000000 : 0x437433);
    style.voHeaderFontStyle.fontColor = style.voSubHeaderFontStyle.fontColor = 0x000000;
    // This comes after the colours because it replaces the header styles whole, which is why black
    // is passed again; the task style gets only another family and keeps the colour set above.
    if (looks.secondaryBodyFont) {
        style.voHeaderFontStyle = style.voSubHeaderFontStyle = VOGanttStyle::centredFont(*looks.secondaryBodyFont, 16, 0x000000);
        style.voTaskFontStyle.setFontFamily(*looks.secondaryBodyFont);
    }
    if (auto* chart = slideElement()->elementAs<VXGanttChart>())
        chart->setVoGanttStyle(style);
}

} // namespace rillex::gantt
