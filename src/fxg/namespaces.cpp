/*
 * Keeps the list of prefixes that mean one wanted namespace. around() gathers the declarations of
 * a node's ancestors, within() adds those of one element to a copy, and contains() checks a name's
 * prefix against the list.
 */
#include "fxg/namespaces.h"

namespace rillex::fxg {

Namespaces Namespaces::around(const Xml& node, const QString& wanted)
{
    Namespaces result;
    result._wanted = wanted;
    XmlList ancestors;
    // Outermost first, so that inner declarations override; the node's own are left to the caller.
    for (Xml ancestor = node.parent(); ancestor; ancestor = ancestor.parent())
        ancestors.prepend(ancestor);
    for (const Xml& ancestor : std::as_const(ancestors))
        result = result.within(ancestor);
    return result;
}

bool Namespaces::areDeclaredBy(const Xml& element)
{
    const auto& attributes = element.attributes();
    return std::any_of(attributes.cbegin(), attributes.cend(), [](const XmlAttribute& attribute) { return attribute.name.startsWith("xmlns"_L1); });
}

Namespaces Namespaces::within(const Xml& element) const
{
    Namespaces result = *this;
    for (const XmlAttribute& attribute : element.attributes()) {
        if (!attribute.name.startsWith("xmlns"_L1))
            continue;
        const QString prefix = attribute.name.sliced(5);
        if (!prefix.isEmpty() && !prefix.startsWith(u':'))
            continue;
        // Kept with its colon, "" for xmlns and ":d" for xmlns:d. Removing it first lets an inner
        // declaration give the prefix another meaning.
        result._prefixes.removeAll(prefix);
        if (attribute.value == _wanted || attribute.value.endsWith(u'/' + _wanted))
            result._prefixes.append(prefix);
    }
    return result;
}

bool Namespaces::contains(const QString& name) const
{
    const qsizetype colon = name.indexOf(u':');
    return std::any_of(_prefixes.cbegin(), _prefixes.cend(), [&](const QString& prefix) {
        return colon < 0 ? prefix.isEmpty() : QStringView(prefix).sliced(std::min<qsizetype>(1, prefix.size())) == QStringView(name).first(colon);
    });
}

} // namespace rillex::fxg
