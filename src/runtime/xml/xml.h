#pragma once

#include "runtime/object/error.h"
#include "runtime/object/numbers.h"
#include "runtime/xml/xml_node.h"

#include <QList>
#include <QString>

namespace rillex {

class Xml;
using XmlList = QList<Xml>;

struct XmlAttribute {
    QString name;
    QString value;
};

// One node of a live tree, by reference: an element, a text or a CDATA section. Documents and views share the tree and
// edit it in place; a node outlives its document and stays the same node when it moves.
//
// An empty Xml stands for "no such node": everything can be asked of it, and it answers "", 0 or another empty Xml.
// Edits of it do nothing.
//
// Names are compared by their local part, without a prefix, unless the name that is asked for has a prefix itself.
//
// XML has no place for control characters (tab, line feed and carriage return aside), halves of surrogate pairs, U+FFFE
// and U+FFFF: they are left out wherever a text enters the tree, so that every tree can be stored and read back the same.
class Xml {
public:
    Xml() = default;
    Xml(std::nullptr_t) {}
    explicit Xml(XmlNode* node);
    static Xml element(const QString& name);
    static Xml textNode(const QString& text);
    static Xml cdata(const QString& text);

    explicit operator bool() const { return _node.get() != nullptr; }
    bool operator==(const Xml& other) const { return _node.get() == other._node.get(); } // the same node, not an equal one
    XmlNode* node() const { return _node.get(); }

    bool isElement() const;
    bool isText() const; // CDATA counts as text

    const QString& name() const;
    QString localName() const;
    void setName(const QString& name);

    // Attributes
    QString attribute(const QString& name, const QString& missing = {}) const;
    double number(const QString& attribute, double missing = 0) const; // missing also where the text is empty or no number
    int integer(const QString& attribute, int missing = 0) const;
    bool flag(const QString& attribute) const; // reads "true"
    bool hasAttribute(const QString& name) const;
    const QList<XmlAttribute>& attributes() const;
    void setAttribute(const QString& name, const QString& value);
    void setAttribute(const QString& name, double value) { setAttribute(name, toText(value)); }
    template <std::same_as<bool> Flag>
    void setAttribute(const QString& name, Flag value)
    {
        setAttribute(name, value ? u"true"_s : u"false"_s);
    }
    void removeAttribute(const QString& name);

    // Text: of the node itself, or all text below an element. Setting it replaces all children.
    QString text() const;
    void setText(const QString& text);
    void setCData(const QString& text);

    // Neighbours
    Xml parent() const;
    int index() const; // among the parent's children, -1 without a parent
    Xml nextElement() const;
    Xml previousElement() const;
    bool isWithin(const Xml& ancestor) const; // an element lies within itself

    // Children
    int childCount() const; // texts included
    Xml childAt(int index) const;
    XmlList children() const;
    bool hasElements() const;
    XmlList elements() const;
    XmlList elements(const QString& name) const;
    Xml child(const QString& name) const; // the first element of that name
    Xml child(const QString& name, const QString& attribute, const QString& value) const; // an absent attribute has no value
    Xml childWith(const QString& attribute, const QString& value) const; // of any name
    Xml ensureChild(const QString& name); // appended where missing
    XmlList descendants(const QString& name = {}) const; // in document order
    Xml descendant(const QString& name) const;
    Xml descendantWith(const QString& attribute, const QString& value) const;

    // Edits. A node that has a parent leaves it first. A node never becomes its own descendant: such an edit throws an Error.
    Xml append(const Xml& child); // all three return the child
    Xml insert(int index, const Xml& child);
    Xml append(const QString& elementName) { return append(element(elementName)); }
    void insertBefore(const Xml& sibling); // puts this node there
    void insertAfter(const Xml& sibling);
    void replaceWith(const Xml& replacement);
    void remove(); // from its parent; the node lives on as long as it is held
    void removeChildren();
    void removeElements(const QString& name);

    Xml copy() const; // all the way down, without a parent

    // Compact and deterministic: equal trees give equal texts.
    QString toString() const;

private:
    Ref<XmlNode> _node;
};

// Lists move them without a look inside.
} // namespace rillex
Q_DECLARE_TYPEINFO(rillex::Xml, Q_RELOCATABLE_TYPE);
Q_DECLARE_TYPEINFO(rillex::XmlAttribute, Q_RELOCATABLE_TYPE);
namespace rillex {

struct XmlParsing {
    // Texts of nothing but white space; those that toString() wrote are always kept. Trim drops them too, and white space
    // around other texts: for messages that a server may have indented.
    enum class Blanks { Drop, Keep, Trim };
    Blanks blanks = Blanks::Drop;
    int deepest = 1000;
    qsizetype longest = 256 * 1024 * 1024; // characters
};

// The message says what is wrong and where.
class XmlError : public Error {
public:
    using Error::Error;
};

// The root element. Comments, processing instructions and the document type are dropped, so no entity but the five of XML
// itself is known. Line ends stay as they are.
Xml parseXml(const QString& text, const XmlParsing& parsing = {}); // throws XmlError
Xml parseXml(const QByteArray& bytes, const XmlParsing& parsing = {}); // by the text's own encoding

// The same, with an empty Xml for what can't be parsed.
Xml tryParseXml(const QString& text, const XmlParsing& parsing = {});

} // namespace rillex
