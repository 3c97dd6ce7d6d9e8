/*
 * Scales the header sizes, and makes new nodes by parsing each template text once and handing out
 * copies.
 */
#include "grid/model/grid_constants.h"

namespace rillex::grid::GridConstants {

void updateScaleFactor(double scale)
{
    // Counted from 32, not from the present value, so repeated calls don't add up.
    intRowHeaderWidth = toInteger(32 * scale);
    intColumnHeaderHeight = toInteger(32 * scale);
}

Xml newNode(const QString& templateText)
{
    static QHash<QString, Xml> templates;
    Xml& node = templates[templateText];
    if (!node)
        node = parseXml(templateText);
    return node.copy();
}

} // namespace rillex::grid::GridConstants
