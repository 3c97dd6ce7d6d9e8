#pragma once

#include "runtime/paint/filter.h"
#include "runtime/xml/xml.h"

namespace rillex {

// The effects that a theme describes for a kind of element, in their order. Without a description there are none.
//
//     <shapes isGlobalFilter="true">
//         <dropShadow distance="4" angle="90" color="0x000000" alpha="0.2" blurX="12" blurY="12" strength="1" quality="2"/>
//     </shapes>
//
// The others are innerShadow, glow, bevel, gradientBevel and gradientGlow. A number that is left out is 0.
QList<Filter> filtersFrom(const Xml& description);

// Whether it is the theme's general effect, not one for this kind of element.
bool isGlobalFilter(const Xml& description);

} // namespace rillex
