/*
 * Groups plain colours and alphas for highlighted items, value labels, callouts and texts. They
 * start at 0, and one call replaces them all from a theme, so that views need not read its
 * elements.
 */
#pragma once

#include "runtime/xml/xml.h"

namespace rillex::charts {

// The colours of what is highlighted.
struct VOHighlight {
    quint32 highlightItemColor = 0;
    double highlightItemAlpha = 0;
    quint32 highlightValueInnerColor = 0;
    quint32 highlightValueOuterColor = 0;
    quint32 highlightTextColor = 0;
    quint32 highlightTextBgColor = 0;
    double highlightTextBgAlpha = 0;
    quint32 highlightCalloutTextColor = 0;
    quint32 highlightCalloutBgColor = 0;
    quint32 highlightCalloutStrokeColor = 0;
    double highlightCalloutAlpha = 0;

    void setDataProvider(const Xml& theme);
};

} // namespace rillex::charts
