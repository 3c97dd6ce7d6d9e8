#pragma once

#include "runtime/xml/xml.h"

namespace rillex {

// The node after this one in document order, within root; null after the last. No recursion: trees may be deep.
// left(node) is told of every node whose content has ended on the way.
template <typename Left>
XmlNode* nextInDocument(XmlNode* node, const XmlNode* root, Left left)
{
    if (!node->children.isEmpty())
        return node->children.constFirst().node();
    for (;; node = node->parent) {
        left(node);
        if (node == root)
            return nullptr;
        if (XmlNode* next = node->sibling(+1))
            return next;
    }
}

inline XmlNode* nextInDocument(XmlNode* node, const XmlNode* root)
{
    return nextInDocument(node, root, [](XmlNode*) {});
}

} // namespace rillex
