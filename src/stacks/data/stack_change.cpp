/*
 * Moves a user's texts and pictures from one design to another. changeStackData() copies the
 * attributes that the family lists, entry by entry, and makes entries where the target has too
 * few. getMoodsStackData() does so on a copy of the design, after it has matched the number of
 * entries to the node. The remaining functions recognise the older form of image stacks and
 * convert it to the present one.
 */
#include "stacks/data/stack_change.h"

namespace rillex::stacks {

// Xml is a handle to a node, so what is set on "to" reaches the caller's element although it is
// passed by value.
static void carry(const Xml& from, Xml to, const QStringList& attributes)
{
    for (const QString& name : attributes)
        to.setAttribute(name, from.attribute(name));
}

void changeStackData(const Xml& current, const Xml& selected, const StackFamily& family)
{
    for (const auto& [list, attributes] : family.content) {
        // Taken before entries are added. With two targets and three entries, the first two are
        // written over and the third gets a new one.
        const XmlList targets = entriesOf(selected, list);
        for (int i = 0; const Xml& entry : entriesOf(current, list)) {
            carry(entry, i < targets.size() ? targets[i] : addEntry(selected, selected, list), attributes);
            ++i;
        }
    }
    if (!contentOf(selected).child(numberList.name))
        return;
    // Each caption gets a number if the design has a list of numbers: four captions and two
    // numbers add two.
    for (qsizetype i = entriesOf(selected, numberList).size(); i < entriesOf(current, textList).size(); ++i)
        addEntry(selected, selected, numberList);
}

// A design begins with two entries, also for somebody's only picture, or pictures without captions.
static void removeSurplus(const Xml& selected, const Xml& node, const StackFamily& family)
{
    // With two entries in the design and one in the node, mid(1) is the second, which goes. Where
    // the node has as many or more, mid() is empty.
    for (const StackFamily::Content& content : family.content) {
        for (Xml entry : entriesOf(selected, content.list).mid(entriesOf(node, content.list).size()))
            entry.remove();
    }
}

Xml getMoodsStackData(const Xml& node, const Xml& design, const StackFamily& family)
{
    // The design itself serves other nodes too, so the work is done on a copy.
    const Xml selected = design.copy();
    addStandardEntries(selected, design, family);
    // A node without items keeps the standard entries, so the design doesn't appear empty.
    if (!entriesOf(node, family.items).isEmpty())
        removeSurplus(selected, node, family);
    changeStackData(node, selected, family);

    Xml shown = drawingData(node, selected);
    // These two have to come from the new design, as the node still names its old one.
    carry(selected, shown, { PROP_DEFAULT_NODE, family.nameAttribute });
    return shown;
}

bool isLegacyImageStack(const Xml& node)
{
    return node.localName() == StackFamily::images().nodeName && node.attribute(PROP_IMAGESTACK_NAME).isEmpty();
}

QString designNameOf(const Xml& node, const StackFamily& family)
{
    // "stackImage3" gives "3", and so the name "ImageStack3".
    if (isLegacyImageStack(node))
        return u"ImageStack"_s + node.attribute(u"stackImageName"_s).section(u"stackImage"_s, 1, 1);
    return node.attribute(family.nameAttribute);
}

Xml generateCurrentImageStackData(const Xml& legacyNode, const Xml& design)
{
    Xml node = emptyImageStack(design);
    node.setAttribute(PROP_DEFAULT_NODE, legacyNode.attribute(u"stackImageType"_s));
    for (const auto& [list, attributes] : StackFamily::images().content) {
        for (int i = 0; const Xml& entry : entriesOf(legacyNode, list))
            carry(entry, addEntry(node, design, list, i++), attributes);
    }
    return node;
}

} // namespace rillex::stacks
