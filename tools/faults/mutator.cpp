#include "faults/mutator.h"

#include "runtime/object/log.h"

#include <QRegularExpression>

namespace rillex::faults {

void Mutator::mutate(int mostFaults)
{
    using Fault = QString (Mutator::*)(Xml);
    static const QList<Fault> faults = QList<Fault>(16, &Mutator::spoilAttribute) + QList<Fault>(3, &Mutator::removeAttribute)
        + QList<Fault>(3, &Mutator::borrowAttribute)
        + QList<Fault> { &Mutator::spoilText, &Mutator::drop, &Mutator::repeat, &Mutator::swap, &Mutator::nest, &Mutator::linkInCircle };
    for (int left = 1 + _random.bounded(mostFaults); left > 0; --left) {
        const Xml node = anyNode();
        const QString done = (this->*anyOf(faults))(node);
        if (!done.isEmpty())
            trace(u"<%1> %2"_s.arg(node.name(), done));
    }
}

// A kind of node first, by how much it has to say: else the cells of a table would take all faults.
Xml Mutator::anyNode()
{
    QMap<QString, qsizetype> weights;
    for (const Xml& node : _document.descendants())
        weights[node.name()] = std::max(weights[node.name()], 1 + node.attributes().size());
    QStringList names;
    for (const auto& [name, weight] : weights.asKeyValueRange())
        names += QStringList(weight, name);
    const QString name = anyOf(names);
    return anyOf(_document.descendants(name.endsWith(u"titletext") ? anyOf(names) : name)); // every slide has those
}

// Its own, or that of its like on another slide. Mostly one with a number: a spoilt name tends to leave nothing to draw.
XmlAttribute Mutator::anyAttribute(const Xml& node)
{
    static const QRegularExpression numbers(u"^-?[0-9]"_s);
    QList<XmlAttribute> attributes = (onceIn(4) ? anyOf(_sample.descendants(node.name())) : node).attributes();
    if (!onceIn(5))
        attributes.removeIf([](const XmlAttribute& attribute) { return !attribute.value.contains(numbers); });
    return anyOf(attributes);
}

QString Mutator::badValue()
{
    static const QStringList values = u",0,0,-1,-7,-100000,0.000001,1e-320,999,100000,2147483647,-2147483648,99999999999,1e308,-1e308,"
                                      "Infinity,-Infinity,NaN,seven"_s.split(u',');
    return anyOf(values);
}

// In a list of values, often just one of them; at times in all nodes of the kind.
QString Mutator::spoilAttribute(Xml node)
{
    const XmlAttribute attribute = anyAttribute(node);
    if (attribute.name.isEmpty())
        return {};
    QStringList parts = attribute.value.split(u',');
    if (onceIn(3))
        parts = QStringList(1);
    const int place = _random.bounded(int(parts.size()));
    parts[place] = badValue();
    const bool isEverywhere = onceIn(4);
    for (Xml each : isEverywhere ? _document.descendants(node.name()) : XmlList { node })
        each.setAttribute(attribute.name, parts.join(u','));
    return u"%1=\"%2\"%3"_s.arg(attribute.name, parts.join(u','), isEverywhere ? u" everywhere"_s : QString());
}

QString Mutator::removeAttribute(Xml node)
{
    const QString name = anyOf(node.attributes()).name;
    node.removeAttribute(name);
    return u"without "_s + name;
}

// Ids come twice this way, and what belongs to one thing belongs to another.
QString Mutator::borrowAttribute(Xml node)
{
    const XmlAttribute attribute = anyOf(anyOf((onceIn(2) ? _document : _sample).descendants(node.name())).attributes());
    if (attribute.name.isEmpty())
        return {};
    node.setAttribute(attribute.name, attribute.value);
    return u"%1=\"%2\""_s.arg(attribute.name, attribute.value);
}

QString Mutator::spoilText(Xml node)
{
    if (node.hasElements())
        return {};
    node.setText(onceIn(4) ? node.text().repeated(50) : badValue());
    return u"reads "_s + node.text().left(40);
}

QString Mutator::drop(Xml node)
{
    if (onceIn(3) || node.parent() == _document) {
        node.removeChildren();
        return u"emptied"_s;
    }
    node.remove();
    return u"dropped"_s;
}

QString Mutator::repeat(Xml node)
{
    const int times = !node.hasElements() && onceIn(4) ? 12 : 1;
    for (int time = 0; time < times; ++time)
        node.copy().insertAfter(node);
    return u"%1 times more"_s.arg(times);
}

QString Mutator::swap(Xml node)
{
    Xml other = onceIn(2) ? anyNode() : anyOf(node.parent().elements());
    if (other.isWithin(node) || node.isWithin(other) || node.parent() == _document || other.parent() == _document)
        return {};
    node.replaceWith(other.copy());
    other.replaceWith(node.copy());
    return u"swapped with <%1>"_s.arg(other.name());
}

QString Mutator::nest(Xml node)
{
    node.append(node.copy());
    return u"inside itself"_s;
}

// What names another node names its own, or one around it: a highlight shows its own slide, a master follows itself, a formula
// reads its own cell, tasks wait for each other.
QString Mutator::linkInCircle(Xml)
{
    QStringList done;
    for (Xml node : _document.descendants()) {
        Xml slide = node;
        while (slide.parent() && !slide.name().endsWith(u"slide"))
            slide = slide.parent();
        const QString shownSlide = u"slideid::"_s + (onceIn(2) ? slide : anyOf(_document.descendants(u"slide"_s))).attribute(u"id"_s);
        const auto link = [&](const QString& attribute, const QString& value) {
            node.setAttribute(attribute, value);
            done.append(u"%1=\"%2\""_s.arg(attribute, value));
        };
        if (node.attribute(u"type"_s) == u"highlight" && onceIn(2)) {
            link(u"text"_s, shownSlide);
            link(u"highlighted"_s, u"true"_s);
        } else if (node.name() == u"chart" && onceIn(3)) {
            link(u"caption"_s, shownSlide);
            link(u"highlight"_s, u"true"_s);
        } else if (node.name() == u"masterslide") {
            link(u"masterslideid"_s, node.attribute(u"id"_s));
        } else if (node.name() == u"cell" && onceIn(8)) {
            node.ensureChild(u"f"_s).setText(onceIn(2) ? u'=' + node.attribute(u"loc"_s) : u"=SUM(A1:F9)"_s);
            done.append(node.toString());
        } else if (node.hasAttribute(u"taskName"_s) && onceIn(2)) {
            link(u"predecessor"_s, QString::number(1 + _random.bounded(node.parent().childCount())));
        }
    }
    return done.join(u' ');
}

} // namespace rillex::faults
