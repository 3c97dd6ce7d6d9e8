#pragma once

#include "runtime/object/budget.h"
#include "runtime/xml/xml.h"

namespace rillex {

// Elements, texts and attributes: each takes a hundred times the letters that make it. All XML of a document shares one budget.
qint64 countParts(const Xml& tree);
Xml parseXml(const QString& text, Budget& parts); // throws XmlError, also when it holds more than is left
Xml parseXml(const QByteArray& bytes, Budget& parts);

} // namespace rillex
