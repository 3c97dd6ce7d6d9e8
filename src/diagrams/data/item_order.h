#pragma once

#include <QStringList>

// An item order tells where the items of a node stand: "tt_left_top,bt_center_middle". One for nodes that alternate holds
// two of them, with a semicolon in between.
namespace rillex::diagrams::DiagramUtils {

struct TextAlignments {
    QString hAlign {};
    QString vAlign {};
};

// The order of odd nodes, or of even ones; the first where there is no second.
QString orderOfNode(const QString& orders, int node);
// The fields of each entry.
QList<QStringList> itemOrderEntries(const QString& order);
// The fields of the item's entry; where it has none, those of the last entry.
QStringList getItemOrder(const QString& order, const QString& nodeItemId);

// The alignments after a quarter turn: "left" becomes "top", and "top" becomes "left". Unknown words give "".
TextAlignments getTextAlign(const QString& hAlign, const QString& vAlign);

} // namespace rillex::diagrams::DiagramUtils
