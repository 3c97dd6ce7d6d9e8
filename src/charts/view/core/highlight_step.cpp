/*
 * Turns a highlight step into a record for the host and back, leaving out fields without a value
 * so that they come back as none.
 */
#include "charts/view/core/highlight_step.h"

namespace rillex::charts {

Value HighlightStep::toValue() const
{
    const auto fields = make<Record>();
    // Index 0 is written too, since this asks whether there is an index.
    if (sequenceIndex)
        fields->set(u"sequenceIndex"_s, *sequenceIndex);
    if (!highlightData.isNone())
        fields->set(u"highlightData"_s, highlightData);
    return fields;
}

HighlightStep HighlightStep::of(const Value& value)
{
    const Value index = value[u"sequenceIndex"_s];
    return { index.isNone() ? std::nullopt : std::optional(index.toInteger()), value[u"highlightData"_s] };
}

} // namespace rillex::charts
