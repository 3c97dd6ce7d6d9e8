/*
 * Tests, searches and prunes lists of XML nodes by local name, with getChildNode doing the
 * matching for hasChildNode and deleteChildNode.
 */
#include "custom/utils/editor_util.h"

namespace rillex::custom {

bool EditorUtil::isValidXML(const Xml& node)
{
    // An element without content still counts as valid.
    return node && !(node.isText() && node.text().isEmpty());
}

bool EditorUtil::isValidXML(const XmlList& nodes)
{
    return std::any_of(nodes.cbegin(), nodes.cend(), [](const Xml& node) { return isValidXML(node); });
}

bool EditorUtil::hasChildNode(const XmlList& nodes, const QString& name)
{
    return !getChildNode(nodes, name).isEmpty();
}

XmlList EditorUtil::getChildNode(const XmlList& nodes, const QString& name)
{
    XmlList found;
    // An empty name matches nothing, so deleteChildNode leaves the list alone for it.
    if (!name.isEmpty())
        std::copy_if(nodes.cbegin(), nodes.cend(), std::back_inserter(found), [&name](const Xml& node) { return node.localName() == name; });
    return found;
}

void EditorUtil::deleteChildNode(XmlList& nodes, const QString& name)
{
    // Walks the separate list of matches, so removing from nodes doesn't disturb the loop.
    for (Xml node : getChildNode(nodes, name)) {
        nodes.removeOne(node);
        node.remove();
    }
}

Xml EditorUtil::getXML(const QByteArray& file)
{
    return parseXml(QString::fromUtf8(file));
}

} // namespace rillex::custom
