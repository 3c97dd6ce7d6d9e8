#include "runtime/xml/xml.h"
#include "runtime/xml/xml_characters.h"

namespace rillex {

// A deep tree would overflow the stack if every node released its own children, so the first one that dies releases them
// all, one after another.
XmlNode::~XmlNode()
{
    static XmlList* orphans = nullptr;

    if (children.isEmpty())
        return;
    for (const Xml& child : std::as_const(children))
        child.node()->parent = nullptr;
    if (orphans) {
        orphans->append(std::move(children));
        return;
    }

    XmlList mine = std::move(children);
    orphans = &mine;
    while (!mine.isEmpty())
        const Xml released = mine.takeLast();
    orphans = nullptr;
}

const XmlAttribute* XmlNode::find(const QString& attribute) const
{
    for (const XmlAttribute& candidate : attributes) {
        if (isSameXmlName(candidate.name, attribute))
            return &candidate;
    }
    for (const XmlAttribute& candidate : attributes) {
        if (isXmlNamed(candidate.name, attribute) && !candidate.name.startsWith("xmlns:"_L1))
            return &candidate;
    }
    return nullptr;
}

// Edits shift children, so a hint may be off. Whoever goes through all children finds the next one beside the last.
int XmlNode::indexOf(const XmlNode* child) const
{
    const int count = static_cast<int>(children.size());
    const auto isAt = [&](int index) { return index >= 0 && index < count && children.at(index).node() == child; };

    int index = child->_indexHint;
    if (!isAt(index)) {
        const int start = std::min(_lastSeen, count - 1);
        int distance = 0;
        while (!isAt(start + distance) && !isAt(start - distance))
            ++distance;
        index = isAt(start + distance) ? start + distance : start - distance;
    }
    child->_indexHint = index;
    _lastSeen = index;
    return index;
}

XmlNode* XmlNode::sibling(int offset) const
{
    if (!parent)
        return nullptr;
    const int index = parent->indexOf(this) + offset;
    return index >= 0 && index < parent->children.size() ? parent->children.at(index).node() : nullptr;
}

} // namespace rillex
