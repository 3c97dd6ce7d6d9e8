#include "runtime/object/value.h"
#include "runtime/xml/xml.h"
#include "runtime/xml/xml_node.h"

// The side of Value that knows XML.

namespace rillex {

Value::Value(const Xml& element)
{
    setObject(element.node());
}

Xml Value::toXml() const
{
    return Xml(as<XmlNode>());
}

std::optional<QString> Value::elementText() const
{
    const Xml element = toXml();
    return element ? std::optional(element.text()) : std::nullopt;
}

} // namespace rillex
