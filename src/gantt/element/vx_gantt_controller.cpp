#include "gantt/element/vx_gantt_controller.h"

#include "gantt/element/vx_gantt_chart.h"
#include "presentation/model/document_constants.h"
#include "presentation/slide/slide_element.h"
#include "presentation/slide/slide_utils.h"

namespace rillex::gantt {

VXGanttController::VXGanttController()
    : ElementController({ .node = presentation::Constants::STR_NODE_GANTT,
          .updateEvent = GanttEventConstants::UPDATE_VIEW,
          .storeEvent = GanttEventConstants::STORE_OPERATION,
          .complaint = u"Gantt Undo Redo Xml error - "_s,
          .undoRedo = presentation::SlideUtils::undoRedoGanttData })
{
}

// A chart is a white sheet on any slide: of the theme it takes the colour of its bars, and the font.
void VXGanttController::applyLooks(const table::ElementLooks& looks)
{
    VOGanttStyle style;
    style.bgColor = style.headerBGColor = 0xffffff;
    style.gridBorderColor = style.headerBorderColor = style.borderColor = 0xe0e0e0;
    style.colorGanttItem = looks.firstColor(u"items"_s, u"color"_s, looks.componentTheme ? 0xff694a : 0x96ddf3);
    style.colorCompletePercentage = 0x000000;
    style.colorMileStoneDivider = 0xff694a;
    style.colorPredecessor = 0x9e9e9e;
    style.voTaskFontStyle.fontColor = looks.firstColor(u"onHolderText"_s, u"innerColor"_s, looks.componentTheme ? 0x000000 : 0x437433);
    style.voHeaderFontStyle.fontColor = style.voSubHeaderFontStyle.fontColor = 0x000000;
    if (looks.secondaryBodyFont) {
        style.voHeaderFontStyle = style.voSubHeaderFontStyle = VOGanttStyle::centredFont(*looks.secondaryBodyFont, 12, 0x000000);
        style.voTaskFontStyle.setFontFamily(*looks.secondaryBodyFont);
    }
    if (auto* chart = slideElement()->elementAs<VXGanttChart>())
        chart->setVoGanttStyle(style);
}

} // namespace rillex::gantt
