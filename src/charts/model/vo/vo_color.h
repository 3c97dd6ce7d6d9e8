/*
 * Holds one fill as plain values: the solid pair, or three gradient lists in which the same index
 * describes one stop. Reading an element replaces them all.
 */
#pragma once

#include "runtime/xml/xml.h"

namespace rillex::charts {

// The fill behind a chart.
struct VOColor {
    enum FillType { SOLID_FILL, LINEAR_GRADIENT_FILL, RADIAL_GRADIENT_FILL };

    FillType fillType = SOLID_FILL;
    quint32 solidColor = 0xffffff;
    double solidAlpha = 0.1;
    double rotationGradient = 0; // radians
    QList<quint32> colorsGradient {};
    QList<double> alphasGradient {};
    QList<int> ratiosGradient {}; // 0 to 255

    void setDataProvider(const Xml& fill);
    void resetValues();
};

} // namespace rillex::charts
