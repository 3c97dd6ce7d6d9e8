/*
 * Makes nodes and reads and edits their names, attributes and text through a shared reference.
 * Text and attribute values pass storable() on their way in, names pass internXmlName(), and an
 * edit made on a node itself ends with its change(). Readers check for an empty reference first
 * and answer with a default.
 */
#include "runtime/xml/xml.h"

#include "runtime/xml/xml_characters.h"
#include "runtime/xml/xml_walk.h"

namespace rillex {

static QString storable(QString text)
{
    removeUnstorable(text);
    return text;
}

Xml::Xml(XmlNode* node) : _node(node) {}

Xml Xml::element(const QString& name)
{
    return Xml(make<XmlNode>(XmlNode::Kind::Element, internXmlName(name)));
}

Xml Xml::textNode(const QString& text)
{
    return Xml(make<XmlNode>(XmlNode::Kind::Text, storable(text)));
}

Xml Xml::cdata(const QString& text)
{
    return Xml(make<XmlNode>(XmlNode::Kind::CData, storable(text)));
}

bool Xml::isElement() const
{
    return _node && _node->kind == XmlNode::Kind::Element;
}

bool Xml::isText() const
{
    return _node && _node->kind != XmlNode::Kind::Element;
}

// Returns a reference, so texts and empty references need a lasting empty string to point to.
const QString& Xml::name() const
{
    static const QString none;
    return isElement() ? _node->content : none;
}

QString Xml::localName() const
{
    const QString& full = name();
    const qsizetype colon = full.lastIndexOf(u':');
    return colon < 0 ? full : full.sliced(colon + 1);
}

void Xml::setName(const QString& name)
{
    if (!isElement())
        return;
    _node->content = internXmlName(name);
    _node->change();
}

// Attributes

QString Xml::attribute(const QString& name, const QString& missing) const
{
    const XmlAttribute* found = _node ? _node->find(name) : nullptr;
    return found ? found->value : missing;
}

double Xml::number(const QString& attribute, double missing) const
{
    const XmlAttribute* found = _node ? _node->find(attribute) : nullptr;
    if (!found || isXmlBlank(found->value))
        return missing;
    const double number = toNumber(found->value);
    return std::isfinite(number) ? number : missing;
}

// The NaN default tells a missing or unreadable number from a real one. Fractions are cut towards
// zero, so 2.9 gives 2; 99999999 is held at 16777216.
int Xml::integer(const QString& attribute, int missing) const
{
    constexpr double largest = 1 << 24; // a colour fits, and sums and percentages of what is read stay within an int
    const double read = number(attribute, notANumber);
    return std::isnan(read) ? missing : int(std::clamp(read, -largest, largest));
}

// Only the exact text counts: "TRUE" and "1" are false.
bool Xml::flag(const QString& attribute) const
{
    const XmlAttribute* found = _node ? _node->find(attribute) : nullptr;
    return found && found->value == "true"_L1;
}

bool Xml::hasAttribute(const QString& name) const
{
    return _node && _node->find(name);
}

const QList<XmlAttribute>& Xml::attributes() const
{
    static const QList<XmlAttribute> none;
    return _node ? _node->attributes : none;
}

void Xml::setAttribute(const QString& name, const QString& value)
{
    if (!isElement())
        return;
    // An attribute that exists keeps its place and its written name; only the value changes. It is
    // reached by index, as find() gives read-only access.
    if (const XmlAttribute* found = _node->find(name))
        _node->attributes[found - _node->attributes.constData()].value = storable(value);
    else
        _node->attributes.append({ internXmlName(name), storable(value) });
    _node->change();
}

void Xml::removeAttribute(const QString& name)
{
    const XmlAttribute* found = _node ? _node->find(name) : nullptr;
    if (!found)
        return;
    _node->attributes.removeAt(found - _node->attributes.constData());
    _node->change();
}

// Text

QString Xml::text() const
{
    if (!isElement())
        return _node ? _node->content : QString();
    // The usual case of a single text hands out that node's own string, with nothing to join.
    if (_node->children.size() == 1 && _node->children.constFirst().isText())
        return _node->children.constFirst().node()->content;

    QString all;
    // Joins texts at every depth in document order: x, then an element with y, then z gives "xyz".
    for (XmlNode* node = _node; node; node = nextInDocument(node, _node)) {
        if (node->kind != XmlNode::Kind::Element)
            all += node->content;
    }
    return all;
}

// A text node is changed in place, kind included, and stays even when the text is empty. An
// element reuses its only text child, so references to that child see the new text. Otherwise its
// children make way for one new node, or for none when the text is empty.
static void setContent(XmlNode* node, XmlNode::Kind kind, const QString& text)
{
    Xml holder(node);
    if (holder.isText()) {
        node->kind = kind;
        node->content = storable(text);
        node->change();
        return;
    }
    if (holder.childCount() == 1 && holder.childAt(0).isText() && !text.isEmpty()) {
        setContent(holder.childAt(0).node(), kind, text); // cheaper than another node
        return;
    }
    holder.removeChildren();
    if (!text.isEmpty())
        holder.append(Xml(make<XmlNode>(kind, storable(text))));
}

void Xml::setText(const QString& text)
{
    if (_node)
        setContent(_node, XmlNode::Kind::Text, text);
}

void Xml::setCData(const QString& text)
{
    if (_node)
        setContent(_node, XmlNode::Kind::CData, text);
}

} // namespace rillex
