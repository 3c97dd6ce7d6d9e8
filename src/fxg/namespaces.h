#pragma once

#include "runtime/xml/xml.h"

namespace rillex::fxg {

// Which names belong to one namespace, by the declarations around an element.
class Namespaces {
public:
    static Namespaces around(const Xml& node, const QString& wanted);
    static bool areDeclaredBy(const Xml& element);
    Namespaces within(const Xml& element) const; // with the declarations of that element

    bool contains(const QString& name) const;

private:
    QString _wanted; // an address, or how it ends
    QStringList _prefixes; // that mean it; "" for names without one
};

} // namespace rillex::fxg
