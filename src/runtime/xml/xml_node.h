#pragma once

#include "runtime/object/object.h"

#include <QList>
#include <QString>

namespace rillex {

class Xml;
struct XmlAttribute;

// What an Xml refers to. Only the XML sources look inside.
class XmlNode : public Object {
public:
    enum class Kind { Element, Text, CData };

    XmlNode(Kind kind, const QString& content) : kind(kind), content(content) {}
    ~XmlNode() override;

    // The attribute of this very name, or else one that bears it behind a prefix. Declarations of namespaces are found by
    // their full name only.
    const XmlAttribute* find(const QString& attribute) const;

    int indexOf(const XmlNode* child) const;
    XmlNode* sibling(int offset) const; // null beyond both ends

    // Every edit tells it to the node and all above it. Snapshots end one moment and begin the next.
    void change()
    {
        for (XmlNode* node = this; node && node->changedAt != moment; node = node->parent)
            node->changedAt = moment;
    }
    static inline quint32 moment = 1;

    Kind kind;
    QString content; // an element's name, interned, or the text
    QList<XmlAttribute> attributes;
    QList<Xml> children;
    XmlNode* parent = nullptr;
    quint32 changedAt = moment; // the last change of the node or of anything below it

private:
    mutable int _indexHint = 0; // where the parent last saw this child
    mutable int _lastSeen = 0; // which child this parent last looked for
};

} // namespace rillex
