/*
 * Takes item orders apart at their semicolons, commas and underscores, and turns alignments by way
 * of matching positions in two word lists.
 */
#include "diagrams/data/item_order.h"

namespace rillex::diagrams::DiagramUtils {

QString orderOfNode(const QString& orders, int node)
{
    const QStringList both = orders.split(u';');
    return node % 2 == 0 && both.size() > 1 ? both[1] : both[0];
}

QList<QStringList> itemOrderEntries(const QString& order)
{
    QList<QStringList> entries;
    for (const QString& entry : order.split(u','))
        entries.append(entry.split(u'_'));
    return entries;
}

QStringList getItemOrder(const QString& order, const QString& nodeItemId)
{
    // Without a match the loop ends with the last entry still in hand, which is the fallback. The
    // check after the id keeps "bt" from matching "btn_left".
    QStringView entry;
    for (const QStringView candidate : QStringView(order).split(u',')) {
        entry = candidate;
        if (entry.startsWith(nodeItemId) && (entry.size() == nodeItemId.size() || entry[nodeItemId.size()] == u'_'))
            break;
    }
    return entry.toString().split(u'_');
}

TextAlignments getTextAlign(const QString& hAlign, const QString& vAlign)
{
    static const QStringList across { u"left"_s, u"center"_s, u"right"_s };
    static const QStringList down { u"top"_s, u"middle"_s, u"bottom"_s };
    // "left" with "bottom" gives "right" across and "top" down.
    return { .hAlign = across.value(down.indexOf(vAlign)), .vAlign = down.value(across.indexOf(hAlign)) };
}

} // namespace rillex::diagrams::DiagramUtils
