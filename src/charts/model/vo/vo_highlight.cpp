/*
 * Fills the highlight colours from three children of a theme: its items, its value labels and its
 * highlight text. Each call assigns every field, so values of an earlier theme do not linger.
 */
#include "charts/model/vo/vo_highlight.h"

#include "charts/model/xml_constants.h"

namespace rillex::charts {

using namespace XMLConstants;

void VOHighlight::setDataProvider(const Xml& theme)
{
    // The children are used without a test for their presence, so a theme that lacks one goes
    // through the same assignments.
    const Xml items = theme.child(nodeItems);
    highlightItemColor = toColor(items.attribute(attrHighlightItemColor));
    highlightItemAlpha = items.number(attrHighlightItemAlpha);

    const Xml values = theme.child(nodeThemeValueLabel);
    highlightValueInnerColor = toColor(values.attribute(attrValueInnerHighlightColor));
    highlightValueOuterColor = toColor(values.attribute(attrValueOuterHighlightColor));
    highlightCalloutTextColor = toColor(values.attribute(attrCalloutHighlightTextColor));
    highlightCalloutBgColor = toColor(values.attribute(attrCalloutHighlightFillColor));
    highlightCalloutStrokeColor = toColor(values.attribute(attrCalloutHighlightStrokeColor));
    highlightCalloutAlpha = values.number(attrCalloutHighlightAlpha);

    // This child holds the colours of the highlight's text; those of highlighted value labels come
    // from the element before.
    const Xml text = theme.child(nodeHighlight);
    highlightTextColor = toColor(text.attribute(attrTextColor));
    highlightTextBgColor = toColor(text.attribute(attrHighlightBgColor));
    highlightTextBgAlpha = text.number(attrHighlightBgAlpha);
}

} // namespace rillex::charts
