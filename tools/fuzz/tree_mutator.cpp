/*
 * Makes one random change to an XML tree in place. learn() fills the pools of known elements that
 * change() borrows from; change() picks the elements and the kind of change, and leaves new values
 * to changed(). Each call to change() reseeds the generator, so its own choices repeat for the
 * same seed, tree and pools.
 */
#include "tree_mutator.h"

#include <QRegularExpression>

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t largest);

namespace rillex::fuzz {

void TreeMutator::learn(const Xml& seed)
{
    for (const Xml& element : seed.descendants()) {
        if (!_known.contains(element.name()))
            _names.append(element.name());
        _known[element.name()].append(element);
    }
}

QString TreeMutator::changed(const QString& value)
{
    static const QStringList extremes
        = u"|0|-1|1e-7|1e-300|0.5|70000|1e6|-1e6|2147483647|-2147483648|1e18|1e308|-1e308|NaN|Infinity|100%|..|../x|/"_s.split(u'|');
    static const QRegularExpression number(uR"(-?[\d.]+)"_s);

    const auto way = _random() % 4;
    if (way == 0)
        return anyOf(extremes);
    if (way == 1 || !value.contains(number)) {
        QByteArray bytes = value.toUtf8();
        const qsizetype size = bytes.size();
        // The spare bytes are room for the value to grow. The size passed is still the old one, so
        // they don't count as content.
        bytes.append(16, ' ');
        return QString::fromUtf8(
            bytes.first(qsizetype(LLVMFuzzerMutate(reinterpret_cast<uint8_t*>(bytes.data()), size_t(size), size_t(bytes.size())))));
    }
    QList<QRegularExpressionMatch> numbers;
    for (const QRegularExpressionMatch& match : number.globalMatch(value))
        numbers.append(match);
    const QRegularExpressionMatch chosen = anyOf(numbers);
    // Swaps just one number and keeps the text around it: "translate(10,20)" may become
    // "translate(10,NaN)".
    return QString(value).replace(chosen.capturedStart(), chosen.capturedLength(), anyOf(extremes));
}

void TreeMutator::change(const Xml& root, unsigned seed)
{
    _random.seed(seed);
    const XmlList elements = root.descendants() + XmlList { root };
    Xml element = anyOf(elements);
    const Xml other = anyOf(elements);
    const XmlAttribute attribute = anyOf(element.attributes());
    const auto set = [&element](const QString& name, const QString& value) {
        if (!name.isEmpty())
            element.setAttribute(name, value);
    };

    // Rolls 8 to 11 reach the default and 5 and 6 share a case, so altering an attribute comes
    // four times as often as removing an element.
    switch (_random() % 12) {
    case 0:
        return element.remove();
    case 1:
        return element.removeAttribute(attribute.name);
    case 2:
        // A copy, because other may be the element itself or one that holds it, and a tree can't
        // contain itself.
        element.append(other.copy());
        return;
    case 3:
        element.append(anyOf(_known.value(anyOf(_names))).copy());
        return;
    case 4: // names that lead in circles
        return set(attribute.name, (attribute.name.endsWith(u"href") ? u"#"_s : QString()) + other.attribute(u"id"_s, other.attribute(u"name"_s)));
    case 5:
    case 6: {
        const XmlAttribute borrowed = anyOf(anyOf(_known.value(element.name())).attributes());
        return set(borrowed.name, borrowed.value);
    }
    case 7:
        if (!element.hasElements())
            element.setText(changed(element.text()));
        return;
    default:
        return set(attribute.name, changed(attribute.value));
    }
}

} // namespace rillex::fuzz
