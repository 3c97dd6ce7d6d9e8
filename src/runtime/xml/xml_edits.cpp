/*
 * Changes the tree: puts nodes in, moves them, takes them out and copies them. Moves and
 * insertions end in insert, which takes the node from its old parent first, so a node has one
 * parent at most. Each edit keeps the list of children and the parent pointers in step and then
 * reports the change upwards. On an empty Xml the edits do nothing.
 */
#include "runtime/xml/xml_walk.h"

namespace rillex {

static void refuseMisplaced(const Xml& parent, const Xml& child)
{
    if (parent.isText())
        throw Error(u"A text can't hold other nodes."_s);
    const bool couldHoldParent = child == parent || child.childCount() > 0; // spares a leaf the climb
    if (couldHoldParent && parent.isWithin(child))
        throw Error(u"An element can't be moved into itself."_s);
}

Xml Xml::append(const Xml& child)
{
    return insert(std::numeric_limits<int>::max(), child);
}

Xml Xml::insert(int index, const Xml& child)
{
    if (!_node || !child)
        return child;
    // Comes before the removal, so a refused move leaves both trees as they were.
    refuseMisplaced(*this, child);

    Xml moved = child; // the reference may be to the very entry that goes
    moved.remove();
    // Clamped only now, as the removal may have shortened this very list. Append relies on it with
    // its huge index.
    _node->children.insert(std::clamp(index, 0, childCount()), moved);
    moved._node->parent = _node;
    _node->change();
    return moved;
}

Xml Xml::ensureChild(const QString& name)
{
    const Xml known = child(name);
    return known || !_node ? known : append(element(name));
}

static void placeBeside(const Xml& sibling, int offset, const Xml& node)
{
    Xml parent = sibling.parent();
    if (!parent || !node || node == sibling)
        return;
    // Insert takes the node out first, which moves later siblings down by one. In A B C, putting A
    // after C gives 2 + 1 - 1 = 2, the end of B C.
    const bool leavesGapBefore = node.parent() == parent && node.index() < sibling.index();
    parent.insert(sibling.index() + offset - (leavesGapBefore ? 1 : 0), node);
}

void Xml::insertBefore(const Xml& sibling)
{
    placeBeside(sibling, 0, *this);
}

void Xml::insertAfter(const Xml& sibling)
{
    placeBeside(sibling, 1, *this);
}

void Xml::replaceWith(const Xml& replacement)
{
    if (!replacement || replacement == *this || !parent())
        return;
    // Placed before the old node goes: if the move is refused, the old node is still there.
    placeBeside(*this, 0, replacement);
    remove();
}

void Xml::remove()
{
    if (!_node || !_node->parent)
        return;
    // The entry in the parent's list may hold the last reference to the node.
    const Ref<XmlNode> alive = _node;
    XmlNode* parent = std::exchange(alive->parent, nullptr);
    parent->children.removeAt(parent->indexOf(alive));
    parent->change();
}

void Xml::removeChildren()
{
    if (!_node)
        return;
    // The nodes live on in this list until their parent pointers are cleared; someone else may
    // still hold them.
    const XmlList removed = std::exchange(_node->children, {});
    for (const Xml& child : removed)
        child._node->parent = nullptr;
    _node->change();
}

void Xml::removeElements(const QString& name)
{
    const XmlList removed = elements(name);
    for (Xml child : removed)
        child.remove();
}

Xml Xml::copy() const
{
    if (!_node)
        return {};
    Xml root;
    Xml open;
    // Leaving a node leads back to its twin's parent. For a(b, c), closing b makes the twin of a
    // open again, so c lands beside b.
    const auto close = [&](XmlNode*) { open = open.parent(); };
    for (XmlNode* node = _node; node; node = nextInDocument(node, _node, close)) {
        const Xml twin(make<XmlNode>(node->kind, node->content));
        twin._node->attributes = node->attributes;
        open.append(twin);
        open = twin;
        // A parent pointer owns nothing, so this reference keeps the new tree alive while `open`
        // moves about.
        if (!root)
            root = twin;
    }
    return root;
}

} // namespace rillex
