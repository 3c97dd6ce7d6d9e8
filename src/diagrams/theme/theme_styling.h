#pragma once

#include "diagrams/elements/control.h"

namespace rillex::diagrams {

class PercentageMicroChart;

// All that decides the colours of a diagram's items. Without a theme nothing is coloured.
struct DiagramLook {
    Xml theme {};
    Xml fontStyles {}; // the document theme's "textProperties"
    QString defaultStyle {};
    QString selectedShape {};

    // With a custom shape behind the nodes, the item order tells which texts lie on it.
    struct Band {
        QString alignment;
        QString diagramSubType;
        QString nodeItemOrder;
    };
    std::optional<Band> band {};
};

// The items of a step of playback. These are tinted, or lose their tint, in the place of being coloured.
struct Highlight {
    QString animateIds {};
    Tint tint = Tint::Show;
    Animated animated = Animated::No;
};

// They write into the artwork and into the item's rich text, which the element draws afterwards. The element may be null.
void applyFXGThemeStyle(Control* element, const Xml& item, const Xml& artwork, const DiagramLook& look, const Highlight& highlight = {});
void applyTextThemeStyle(Control* element, Xml item, const DiagramLook& look, const Highlight& highlight = {});

QString getFontHighlightColor(const Xml& item, const DiagramLook& look); // of what stands between "!!"
void applyMicroChartThemeStyle(PercentageMicroChart& chart, const Xml& item, const DiagramLook& look);

} // namespace rillex::diagrams
