#pragma once

#include "diagrams/model/diagram_constants.h"
#include "diagrams/model/diagram_event_constants.h"
#include "diagrams/model/diagram_property_constants.h"

// Inside the area the words of diagrams need no prefix: item.attribute(PROP_TYPE) == STR_SHAPE.
namespace rillex::diagrams {

using namespace DiagramConstants;
using namespace DiagramEventConstants;
using namespace DiagramPropertyConstants;

} // namespace rillex::diagrams
