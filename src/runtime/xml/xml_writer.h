#pragma once

#include "runtime/xml/xml.h"

namespace rillex {

// One after another, as they stand in their parent.
QByteArray writeXml(const QList<const XmlNode*>& siblings); // in UTF-8

} // namespace rillex
