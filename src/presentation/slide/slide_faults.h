#pragma once

#include "runtime/xml/xml.h"

namespace rillex::presentation {

bool makesHost(const QString& name); // of a slide's element, which a view shows
void tellOfFaults(const Xml& slide); // to its author: what stands there and isn't shown, or not as it was written

} // namespace rillex::presentation
