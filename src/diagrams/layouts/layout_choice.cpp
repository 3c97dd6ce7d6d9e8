/*
 * Picks the layout class for a diagram from its settings; the order of the tests settles which one
 * wins when several would fit.
 */
#include "diagrams/layouts/layout_choice.h"

#include "diagrams/layouts/circular/diagram_circular_layout.h"
#include "diagrams/layouts/grid/diagram_grid_layout.h"
#include "diagrams/layouts/linear/default_diagram_layout.h"
#include "diagrams/layouts/linear/diagram_alternative_layout.h"
#include "diagrams/layouts/linear/diagram_distribute_layout.h"
#include "diagrams/model/words.h"

namespace rillex::diagrams {

Ref<DiagramLayout> createLayout(const LayoutSettings& settings)
{
    // Must come before the grid test, because circular diagrams can carry a diagram layout name
    // too.
    if (settings.diagramType == STR_CIRCULAR)
        return make<DiagramCircularLayout>(settings);
    if (!settings.diagramLayout.isEmpty())
        return make<DiagramGridLayout>(settings);
    // An order can hold both words, for instance after a narrow row was turned into a column; the
    // alternative layout then wins.
    if (settings.diagramNodeOrder.contains(STR_ITEM_ALTERNATIVE))
        return make<DiagramAlternativeLayout>(settings);
    if (settings.diagramNodeOrder.contains(STR_DISTRIBUTE))
        return make<DiagramDistributeLayout>(settings);
    return make<DefaultDiagramLayout>(settings);
}

} // namespace rillex::diagrams
