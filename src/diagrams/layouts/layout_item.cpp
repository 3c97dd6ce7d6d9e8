/*
 * Pairs each data item with the element that draws it and sorts the pairs by node. An item's type
 * decides its role, and the role decides which class its element must have; a mismatch counts as
 * no element. The casts in text() and clip() rest on this check.
 */
#include "diagrams/layouts/layout_item.h"

#include "diagrams/data/items.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/elements/text_element.h"

namespace rillex::diagrams {

using Role = LayoutItem::Role;

// Types outside the table are texts if isTextType says so, and otherwise have no role in the
// layout.
static Role roleOf(const QString& type)
{
    static const QHash<QString, Role> roles = {
        { STR_GRID, Role::Holder },
        { STR_SHAPE, Role::Holder },
        { STR_CUSTOMHOLDER, Role::Holder },
        { STR_ICONHOLDER, Role::Holder },
        { STR_IMAGEHOLDER, Role::Holder },
        { STR_TEXTHOLDER, Role::Holder },
        { STR_MULTIPLEHOLDER, Role::Holder },
        { STR_HIGHLIGHT, Role::Caption },
        { STR_SWF, Role::Connector },
        { STR_ITEM_SWF, Role::ItemClip },
    };
    return roles.value(type, isTextType(type) ? Role::Text : Role::Other);
}

// Gives null when the element's class doesn't fit the role. Whoever adds a role must choose its
// class here, or its items never get an element.
static Control* ifItCanPlay(Role role, Control* element)
{
    switch (role) {
    case Role::Holder:
        return element;
    case Role::Text:
    case Role::Caption:
        return as<TextElement>(element);
    case Role::Connector:
    case Role::ItemClip:
        return as<SWFLoader>(element);
    case Role::Other:
        break;
    }
    return nullptr;
}

// Members are set up in the order of their declaration, and element is worked out from role, which
// comes from type. Their order in the struct must stay so.
LayoutItem::LayoutItem(const Xml& item, const ElementMap& elements)
    : xml(item),
      type(item.attribute(PROP_TYPE)),
      nodeItemId(item.attribute(PROP_NODE_ITEM_ID)),
      node(nodeOf(item) - 1),
      role(roleOf(type)),
      element(isSwitchedOff(item) ? nullptr : ifItCanPlay(role, elementOf(item, elements))),
      isCustomImage(diagrams::isCustomImage(item)),
      isAdditionalHolder(item.flag(PROP_ADDITIONAL_HOLDER))
{
}

// The cast is unchecked, so callers ask isText() first or test the role and the element.
TextElement& LayoutItem::text() const
{
    return static_cast<TextElement&>(*element);
}

SWFLoader& LayoutItem::clip() const
{
    return static_cast<SWFLoader&>(*element);
}

// A loader without a movie counts as having no size.
QSizeF LayoutItem::movieSize() const
{
    const Clip* movie = clip().mcObject();
    return movie ? QSizeF(movie->width(), movie->height()) : QSizeF(0, 0);
}

QList<QList<LayoutItem>> itemsByNode(const Xml& metadata, const ElementMap& elements, int nodeCount)
{
    QList<QList<LayoutItem>> nodes(nodeCount);
    for (const Xml& xml : metadata.elements()) {
        LayoutItem item(xml, elements);
        // Items whose node number lies outside the diagram are dropped. Those without an element
        // stay in, because their place in the list is used as slot index.
        if (item.node >= 0 && item.node < nodeCount)
            nodes[item.node].append(std::move(item));
    }
    return nodes;
}

Control* elementOf(const Xml& item, const ElementMap& elements)
{
    return item ? elements.value(elementKeyOf(item)).get() : nullptr;
}

Control* holderOf(const Xml& child, const ElementMap& elements)
{
    // Only a parent with a type is an item itself; for one without, the child stands on its own.
    const Xml parent = child.parent();
    return parent.hasAttribute(PROP_TYPE) ? elementOf(parent, elements) : nullptr;
}

} // namespace rillex::diagrams
