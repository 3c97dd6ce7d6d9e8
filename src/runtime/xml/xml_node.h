#pragma once

#include "runtime/xml/xml.h"

namespace rillex {

// What an Xml refers to. Only the XML sources look inside.
class XmlNode : public Object {
public:
    enum class Kind { Element, Text, CData };

    XmlNode(Kind kind, const QString& content);
    ~XmlNode() override;

    Kind kind;
    QString name; // interned; empty for texts
    qsizetype prefix = 0; // length of the name's prefix with its colon
    QString text;
    QList<XmlAttribute> attributes;
    QList<Ref<XmlNode>> children;
    XmlNode* parent = nullptr;
    mutable int indexHint = 0; // where the parent last saw this child
};

} // namespace rillex
