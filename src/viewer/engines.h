#pragma once

#include "runtime/object/join.h"
#include "runtime/xml/xml.h"

namespace rillex::viewer {

// Gives the slide engine its catalogues, and sets up the engines of the elements that the document has. What has to be loaded
// before the first slide is drawn becomes a part of the join.
void prepareEngines(const Xml& document, Join& ready);

// The engines keep every picture that they have loaded. This drops those that no view shows and none of these slides names.
void releaseEnginePictures(const XmlList& slidesInUse);

} // namespace rillex::viewer
