#pragma once

#include "runtime/xml/xml.h"

namespace rillex {

// One after another, as they stand in their parent.
QByteArray writeXml(const QList<const XmlNode*>& siblings); // in UTF-8

// For people who read it: one element a line, but everything within an element that has a text of its own to the letter.
QString writeXmlInLines(const Xml& root);

} // namespace rillex
