/*
 * Registers the highlight controller and its modes under the paths by which they are made at run
 * time. HighlightController passes the highlightPath of the chart's data to makeDeclared(), so a
 * mode has to be registered here before data that names it arrives. The names given to pathOf()
 * are therefore part of the data's format and must not follow a renamed class.
 */
#include "charts/view/core/declarations.h"

#include "charts/highlight/area_highlight.h"
#include "charts/highlight/highlight_controller.h"
#include "charts/highlight/line_highlight.h"
#include "charts/highlight/line_special_highlight.h"
#include "charts/highlight/movie_clip_highlight.h"
#include "charts/highlight/pie_highlight.h"
#include "charts/highlight/simple_highlight.h"
#include "charts/highlight/strips_highlight.h"

namespace rillex::charts {

void declareHighlights()
{
    registerClass<HighlightController>(HighlightDeclarations::controllerPath);
    registerClass<SimpleHighlight>(HighlightDeclarations::pathOf(u"SimpleHighlight"_s));
    registerClass<StripsHighlight>(HighlightDeclarations::pathOf(u"StripsHighlight"_s));
    registerClass<MovieClipHighlight>(HighlightDeclarations::pathOf(u"MovieClipHighlight"_s));
    registerClass<PieHighlight>(HighlightDeclarations::pathOf(u"PieHighlight"_s));
    registerClass<AreaHighlight>(HighlightDeclarations::pathOf(u"AreaHighlight"_s));
    registerClass<LineHighlight>(HighlightDeclarations::pathOf(u"LineHighlight"_s));
    registerClass<LineSpecialHighlight>(HighlightDeclarations::pathOf(u"LineSpecialHighlight"_s));
}

} // namespace rillex::charts
