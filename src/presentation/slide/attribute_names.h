#pragma once

#include "runtime/xml/xml.h"

namespace rillex::presentation {

// To the author: each attribute that nobody reads, of a slide or a text, or of a chart, plan or table with all that it holds
void tellOfUnknownAttributes(const Xml& element);

} // namespace rillex::presentation
