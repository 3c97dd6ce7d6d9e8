#pragma once

#include "diagrams/data/content_record.h"

namespace rillex::diagrams {

// What people have put into the items of one node, to be written into those of another. Items answer to each other by their
// type and their kind code, the first two letters of their id; of two alike the later counts.
class NodeContent {
public:
    // Connectors are content only in a plain linear diagram.
    enum class Connectors { Leave, Carry };
    static Connectors connectorsOf(const Xml& diagram);

    NodeContent(const XmlList& items, Connectors connectors);
    void writeInto(const XmlList& items, Connectors connectors) const; // but for those that are not editable

    Xml counterpartOf(const Xml& item) const; // a copy, as it was then

private:
    ContentRecord _items;
    QHash<QString, QString> _allCaps; // by the kind code alone
};

} // namespace rillex::diagrams

namespace rillex::diagrams::DiagramUtils {

// Gives a holder a new child of that kind, unless it holds one already. A picture is no child: it stays on the holder.
void updateDefaultHolderProperties(Xml holder, const QString& holdType);
// What a child of a multiple holder or a grid showed.
void deleteChildAttributes(Xml child);

} // namespace rillex::diagrams::DiagramUtils
