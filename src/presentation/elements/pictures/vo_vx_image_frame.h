#pragma once

#include "runtime/object/value.h"
#include "runtime/xml/xml.h"

namespace rillex::presentation {

// How a picture is framed. Lengths are percentages.
struct VOVXImageFrame : Object {
    static Ref<VOVXImageFrame> read(const Xml& image);
    static Ref<VOVXImageFrame> read(const Record& details); // under the names of the attributes
    void write(Record& details) const;

    bool isValidFrame() const { return !frameID.isEmpty() && frameID != u"none"; }

    QString frameID; // in the catalogue

    // The simple border
    int cornerRadius = 0; // of half the smaller side
    int innerBorderThickness = 50; // of a tenth of the smaller side
    int outerBorderThickness = 50;
    bool showInnerBorder = true;
    bool showOuterBorder = true;
    quint32 colorInnerBorder = 0xffffff;
    quint32 colorOuterBorder = 0x000000;

    // Artwork
    bool flipFxgHorizontal = false;
    bool flipFxgVertical = false;
    int rotateFxg = 0; // degrees
    int scaleFxg = 50; // 50 fits the frame
    int xPosFxg = -1; // from just outside one edge to just outside the other; -1 centres
    int yPosFxg = -1;
    double fxgWidth = 0; // its own size, once it is shown
    double fxgHeight = 0;
};

} // namespace rillex::presentation
