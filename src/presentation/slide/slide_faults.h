#pragma once

#include "runtime/xml/xml.h"

namespace rillex::presentation {

bool makesHost(const QString& name); // of a slide's element, which a view shows
bool isTooMuch(const Xml& element); // to be read and laid out in time: a small file can hold millions of anything
void tellOfFaults(const Xml& slide); // to its author: what stands there and isn't shown, or not as it was written

} // namespace rillex::presentation
