/*
 * Reads and builds the Xml trees behind a stack. Lookups go through contentOf() to the lists of a
 * node, or through templateOf() to the patterns that a design has for their entries; the builders
 * copy such patterns into the lists of a node. An Xml is a handle on a shared tree, so appending
 * changes what the caller holds, and whatever comes from a design is copied first.
 */
#include "stacks/model/stack_data.h"

#include <QHash>

namespace rillex::stacks {

static const QString metadata = u"metadata"_s;

Xml contentOf(const Xml& data)
{
    // The first element counts whatever its name is, so the tag inside the metadata is not
    // checked.
    return data.child(metadata).elements().value(0);
}

XmlList entriesOf(const Xml& data, const EntryList& list)
{
    return contentOf(data).child(list.name).elements();
}

Xml templateOf(const Xml& design, const EntryList& list, int position)
{
    const XmlList templates = design.child(u"movieClipData"_s).child(list.templates).elements();
    return templates.value(position, templates.value(0));
}

Xml sequenceTableOf(const Xml& design)
{
    return design.child(u"AnimationMotion"_s).elements().value(0);
}

bool refusesSingleColors(const Xml& design)
{
    return design.attribute(u"singleColorTheme"_s) == u"Disable";
}

int getFontSize(const Xml& entry)
{
    const QString size = entry.attribute(u"fontSize"_s);
    return size.isEmpty() ? 25 : toInteger(size);
}

QString getTextType(const Xml& entry)
{
    static const QHash<QString, QString> kinds {
        { u"title"_s, u"titletext"_s },
        { u"number"_s, u"titletext"_s },
        { u"subTitle"_s, u"subtitletext"_s },
        { u"highlight"_s, u"subtitletext"_s },
        { u"body"_s, u"graphicsBody"_s },
    };
    return kinds.value(entry.attribute(u"type"_s));
}

Xml drawingData(const Xml& design, const Xml& node)
{
    Xml data = design.copy();
    // The design's own metadata has to go before the node's is added, or the result would hold two
    // and a lookup by name could meet the wrong one.
    data.removeElements(metadata);
    data.append(node.child(metadata).copy());
    return data;
}

Xml emptyImageStack(const Xml& design)
{
    Xml node = Xml::element(StackFamily::images().nodeName);
    for (const QString& name : { PROP_IMAGESTACK_NAME, PROP_IMAGESTACK_SUB_CATEGORY, PROP_DEFAULT_NODE, PROP_W, PROP_H })
        node.setAttribute(name, design.attribute(name));
    node.append(design.child(metadata).copy());
    return node;
}

Xml addEntry(const Xml& node, const Xml& design, const EntryList& list, int position)
{
    return contentOf(node).ensureChild(list.name).append(templateOf(design, list, position).copy());
}

void addStandardEntries(const Xml& node, const Xml& design, const StackFamily& family)
{
    for (const StackFamily::Content& content : family.content) {
        // A design with a single template gives two copies of it, since templateOf() falls back to
        // the first for position 1.
        for (const int position : { 0, 1 })
            addEntry(node, design, content.list, position);
    }
}

} // namespace rillex::stacks
