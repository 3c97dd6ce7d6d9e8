#pragma once

#include "runtime/xml/xml.h"

namespace rillex {

// One after another, as they stand in their parent.
QString writeXml(const QList<const XmlNode*>& siblings);

} // namespace rillex
