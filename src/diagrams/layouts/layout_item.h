#pragma once

#include "diagrams/elements/control.h"

namespace rillex::diagrams {

class SWFLoader;
class TextElement;

// An item of a diagram with the element that draws it, for the time of one pass.
struct LayoutItem {
    enum class Role { Other, Holder, Text, Caption, Connector, ItemClip };

    LayoutItem(const Xml& item, const ElementMap& elements);

    bool isHolder() const { return element && role == Role::Holder; } // and has its element
    bool isText() const { return element && (role == Role::Text || role == Role::Caption); }

    TextElement& text() const; // of a text or a caption
    SWFLoader& clip() const; // of a connector or an item's clip
    QSizeF movieSize() const; // what that clip shows just now

    Xml xml;
    QString type;
    QString nodeItemId;
    int node; // from 0
    Role role;
    Control* element; // null while there is none, and for an item that is switched off
    bool isCustomImage;
    bool isAdditionalHolder;
};

// The items of each node, in the order of the data.
QList<QList<LayoutItem>> itemsByNode(const Xml& metadata, const ElementMap& elements, int nodeCount);

Control* elementOf(const Xml& item, const ElementMap& elements);
Control* holderOf(const Xml& child, const ElementMap& elements); // null for an item that stands by itself

} // namespace rillex::diagrams
