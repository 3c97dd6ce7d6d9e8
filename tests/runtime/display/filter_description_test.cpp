/*
 * Checks that an XML list of effects becomes a list of filters in the same order, with unknown
 * elements left out.
 */
#include "runtime/display/filter_description.h"

#include <gtest/gtest.h>

namespace rillex {
namespace {

TEST(FilterDescriptions, GiveAFilterForEachEffectThatTheyKnow)
{
    const QList<Filter> filters = filtersFrom(parseXml(uR"(<shapes>
        <innerShadow distance="3" angle="90" color="0x102030" alpha="0.5" blurX="8" blurY="6" strength="1" quality="2" knockout="true"/>
        <sparkle/>
        <glow/>
        <bevel color="0xff0000" highlightcolor="0xeeeeee" shadowalpha="1" type="full"/>
        <gradientGlow color="0x000001,0x000002" alpha="0,1" ratio="0,255"/>
    </shapes>)"_s));
    // Missing attributes become 0, not a filter's usual defaults, as the bare glow shows. Gradient
    // lists are joined by position, and ratios of 0 to 255 become 0 to 1.
    const QList<Filter> expected {
        ShadowFilter { 3, 90, 0x102030, 0.5, 8, 6, 1, 2, true },
        GlowFilter { 0, 0, 0, 0, 0, 0 },
        BevelFilter { 0, 0, 0xeeeeee, 0, 0, 1, 0, 0, 0, 0, FilterSide::Full },
        GradientGlowFilter { 0, 0, { { 1, 0, 0 }, { 2, 1, 1 } }, 0, 0, 0, 0 },
    };
    EXPECT_TRUE(filters == expected);
    EXPECT_TRUE(filtersFrom({}).isEmpty());
}

} // namespace
} // namespace rillex
