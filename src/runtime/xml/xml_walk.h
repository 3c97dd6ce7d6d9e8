#pragma once

#include "runtime/xml/xml.h"

namespace rillex {

// The node after this one and all that it holds, within root; null after the last.
// left(node) is told of every node whose content has ended on the way.
template <typename Left = void (*)(XmlNode*)>
XmlNode* nextAfter(XmlNode* node, const XmlNode* root, Left left = [](XmlNode*) {})
{
    for (;; node = node->parent) {
        left(node);
        if (node == root)
            return nullptr;
        if (XmlNode* next = node->sibling(+1))
            return next;
    }
}

// The node after this one in document order. No recursion: trees may be deep.
template <typename Left = void (*)(XmlNode*)>
XmlNode* nextInDocument(XmlNode* node, const XmlNode* root, Left left = [](XmlNode*) {})
{
    return node->children.isEmpty() ? nextAfter(node, root, left) : node->children.constFirst().node();
}

} // namespace rillex
