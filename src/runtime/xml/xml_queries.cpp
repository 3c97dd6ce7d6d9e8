/*
 * Finds nodes by place, name or attribute value, without changing the tree. Searches among
 * children look at one list; searches below walk in document order and leave out the node they
 * start from. Names match as isXmlNamed decides, so a name asked without a prefix also finds
 * prefixed ones. An empty Xml answers with nothing, zero or -1, so calls can be chained without
 * tests between them.
 */
#include "runtime/xml/xml_characters.h"
#include "runtime/xml/xml_walk.h"

namespace rillex {

static const XmlList& childrenOf(const XmlNode* node)
{
    // Stands in for the children of no node, so callers can hold a reference either way.
    static const XmlList none;
    return node ? node->children : none;
}

static bool isNamed(const Xml& node, const QString& name)
{
    return node.isElement() && isXmlNamed(node.node()->content, name);
}

static bool hasValue(const Xml& node, const QString& attribute, const QString& value)
{
    // The node must not be empty. The exact name goes before a prefixed one: with `x:id="1"
    // id="2"`, `id` is compared with 2 only.
    const XmlAttribute* found = node.node()->find(attribute);
    return found && found->value == value;
}

template <typename Predicate>
static Xml firstChild(const XmlNode* node, Predicate matches)
{
    const XmlList& children = childrenOf(node);
    const auto found = std::find_if(children.cbegin(), children.cend(), matches);
    return found == children.cend() ? Xml() : *found;
}

template <typename Predicate>
static Xml firstDescendant(XmlNode* root, Predicate matches)
{
    // Steps on before it tests, which leaves out the root, and ends when the walk has come through
    // all below it.
    for (XmlNode* node = root; node && (node = nextInDocument(node, root));) {
        if (const Xml found(node); matches(found))
            return found;
    }
    return {};
}

// Neighbours

Xml Xml::parent() const
{
    return _node ? Xml(_node->parent) : Xml();
}

int Xml::index() const
{
    return _node && _node->parent ? _node->parent->indexOf(_node) : -1;
}

static Xml nearestElement(const XmlNode* node, int step)
{
    // sibling gives null past either end or without a parent, which ends the search; texts between
    // are stepped over.
    while (node && (node = node->sibling(step))) {
        if (node->kind == XmlNode::Kind::Element)
            return Xml(const_cast<XmlNode*>(node));
    }
    return {};
}

Xml Xml::nextElement() const
{
    return nearestElement(_node, +1);
}

Xml Xml::previousElement() const
{
    return nearestElement(_node, -1);
}

bool Xml::isWithin(const Xml& ancestor) const
{
    // The climb begins at the node itself, so a node lies within itself. Insert relies on that to
    // refuse an element as its own child.
    const XmlNode* node = _node;
    while (node && node != ancestor._node)
        node = node->parent;
    return node != nullptr;
}

// Children

int Xml::childCount() const
{
    return static_cast<int>(childrenOf(_node).size());
}

Xml Xml::childAt(int index) const
{
    // An index out of range, a negative one too, gives an empty Xml.
    return childrenOf(_node).value(index);
}

XmlList Xml::children() const
{
    return childrenOf(_node);
}

bool Xml::hasElements() const
{
    return bool(firstChild(_node, [](const Xml& child) { return child.isElement(); }));
}

XmlList Xml::elements() const
{
    // Works on a list of its own; the tree keeps its children, and callers may edit the tree while
    // they go through the result.
    XmlList found = children();
    found.removeIf([](const Xml& child) { return !child.isElement(); });
    return found;
}

XmlList Xml::elements(const QString& name) const
{
    XmlList found = children();
    found.removeIf([&](const Xml& child) { return !isNamed(child, name); });
    return found;
}

Xml Xml::child(const QString& name) const
{
    return firstChild(_node, [&](const Xml& child) { return isNamed(child, name); });
}

Xml Xml::child(const QString& name, const QString& attribute, const QString& value) const
{
    return firstChild(_node, [&](const Xml& child) { return isNamed(child, name) && hasValue(child, attribute, value); });
}

Xml Xml::childWith(const QString& attribute, const QString& value) const
{
    return firstChild(_node, [&](const Xml& child) { return hasValue(child, attribute, value); });
}

XmlList Xml::descendants(const QString& name) const
{
    XmlList found;
    for (XmlNode* node = _node; node && (node = nextInDocument(node, _node));) {
        // An empty name asks for all elements, which isNamed would not find by it.
        if (const Xml next(node); name.isEmpty() ? next.isElement() : isNamed(next, name))
            found.append(next);
    }
    return found;
}

Xml Xml::descendant(const QString& name) const
{
    return firstDescendant(_node, [&](const Xml& node) { return isNamed(node, name); });
}

Xml Xml::descendantWith(const QString& attribute, const QString& value) const
{
    return firstDescendant(_node, [&](const Xml& node) { return hasValue(node, attribute, value); });
}

} // namespace rillex
