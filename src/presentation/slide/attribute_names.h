#pragma once

#include "runtime/xml/xml.h"

namespace rillex::presentation {

// To the author: each attribute that nobody reads, of a document, a slide or a text, or of a picture or graphic with all that it
// holds, and what stands in a cell under a name that cells don't have
void tellOfUnknownAttributes(const Xml& element);

} // namespace rillex::presentation
