#pragma once

#include "runtime/xml/xml.h"

#include <QRandomGenerator>

namespace rillex::faults {

// Puts faults into what a node holds, so that it stays XML. The same seed gives the same faults; RILLEX_TRACE shows them.
class Mutator {
public:
    Mutator(const Xml& document, const Xml& sample, quint32 seed) : _document(document), _sample(sample), _random(seed) {}

    void mutate(int mostFaults = 24); // at least once

private:
    template <typename T>
    T anyOf(const QList<T>& choices)
    {
        return choices.isEmpty() ? T() : choices[_random.bounded(int(choices.size()))];
    }
    bool onceIn(int times) { return _random.bounded(times) == 0; }
    Xml anyNode();
    XmlAttribute anyAttribute(const Xml& node);
    QString badValue();

    QString spoilAttribute(Xml node);
    QString removeAttribute(Xml node);
    QString borrowAttribute(Xml node);
    QString spoilText(Xml node);
    QString drop(Xml node);
    QString repeat(Xml node);
    QString swap(Xml node);
    QString nest(Xml node);
    QString linkInCircle(Xml node);

    Xml _document;
    Xml _sample; // unharmed and whole: it lends attributes
    QRandomGenerator _random;
};

} // namespace rillex::faults
