#pragma once

#include "diagrams/model/diagram_constants.h"
#include "diagrams/theme/theme_styling.h"

namespace rillex::diagrams {

// What a diagram hands to the object that plays it.
struct PlaybackSettings {
    Xml data {}; // the working data: its type, its options and its items
    QSizeF size {}; // of the component
    DiagramLook look {};
    std::function<Control*(const Xml& item)> elementOf {}; // null where the item has none
    Weak<Sprite> uiDiagramLayout {}; // holds the elements
    QString slideId {};
    QString currentView {}; // of the host
    Assets assets = Assets::Standard; // of the motion files
    bool isAnimateElement = false; // it has connectors

    bool boolAutoPlay = false;
    bool boolAnimation = true;
    bool boolAnimateFromLast = false;
};

} // namespace rillex::diagrams
