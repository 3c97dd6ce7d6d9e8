#include "runtime/xml/xml_node.h"
namespace rillex {
XmlNode::~XmlNode() = default;
Xml::Xml(XmlNode* node) : _node(node) {}
QString Xml::text() const { return _node ? _node->text : QString(); }
}
