#pragma once

#include "runtime/xml/xml.h"

namespace rillex::diagrams::MicroChartConstants {

inline constexpr int DEFAULT_MICRO_CHART_WIDTH = 150;
inline constexpr int DEFAULT_MICRO_CHART_HEIGHT = 150;

// The item of a new micro chart; a fresh one each time. Stored diagrams spell its names like this.
inline Xml DEFAULT_MICRO_CHART_DATA()
{
    return parseXml(uR"xml(<mircochart type="percentage" data="70" suffix="%" style="circle" theme="th1" icontype="none" desctexttype="none"
        iconplaceholer="default" icon="none" desctext="Micro Chart Description(Max 40 chars)"/>)xml"_s);
}

} // namespace rillex::diagrams::MicroChartConstants
