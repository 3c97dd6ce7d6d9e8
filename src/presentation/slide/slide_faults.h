#pragma once

#include "runtime/xml/xml.h"

namespace rillex::presentation {

bool makesHost(const QString& name); // of a slide's element, which a view shows
// Whether a slide's element is more than can be shown in time, with those before it: a small file can hold millions of anything.
bool isTooMuch(const Xml& element);
void tellOfFaults(const Xml& slide); // to its author: what stands there and isn't shown, or not as it was written

} // namespace rillex::presentation
