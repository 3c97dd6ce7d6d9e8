#pragma once

#include "runtime/xml/xml.h"

namespace rillex::presentation {

// What a mood sets for one kind of graphic. Lists are separated by ",".
struct MoodsAssetPropertiesVO {
    QString name {}; // the kind: "image", "chart", "heroText" and so on
    QString assetName {}; // a list of designs
    QString layoutName {};
    QString style {};
    QString animationName {}; // these four are lists, for diagrams
    QString numberAnimationType {};
    QString shapeName {};
    QString shapeStyles {};
    XmlList xmlAssetList {}; // for charts: an element for each family, with "assetName", "layout" and "animation"
    QString gridTheme {};
};

} // namespace rillex::presentation
