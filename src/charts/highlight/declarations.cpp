#include "charts/view/core/declarations.h"

#include "charts/highlight/highlight_controller.h"
#include "charts/highlight/simple_highlight.h"

namespace rillex::charts {

void declareHighlights()
{
    registerClass<HighlightController>(HighlightDeclarations::controllerPath);
    registerClass<SimpleHighlight>(HighlightDeclarations::pathOf(u"SimpleHighlight"_s));
}

} // namespace rillex::charts
