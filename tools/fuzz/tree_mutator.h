#pragma once

#include "runtime/xml/xml.h"

#include <random>

namespace rillex::fuzz {

// Changes XML so that it stays XML: values become extreme, nodes go, double and move, and others come from the seeds.
class TreeMutator {
public:
    void learn(const Xml& seed);
    void change(const Xml& root, unsigned seed);

private:
    template <typename T>
    T anyOf(const QList<T>& list)
    {
        return list.isEmpty() ? T() : list.at(qsizetype(_random() % size_t(list.size())));
    }
    QString changed(const QString& value);

    std::minstd_rand _random;
    QHash<QString, XmlList> _known; // by their names, so that a rare kind comes as often as a common one
    QStringList _names;
};

} // namespace rillex::fuzz
