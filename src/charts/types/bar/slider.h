#pragma once

#include "runtime/display/graphics.h"

#include <QPainterPath>

namespace rillex::charts {

// Values that can't be read on their knobs stand beside them.
inline constexpr int smallestOnKnob = 14, sizeBesideKnob = 18; // of their font
inline constexpr int gapBesideKnob = 4;

// A knob on a narrow slot, as on a mixing desk. The slot is filled from its base up to the knob.
struct Slider {
    Qt::Orientation axis;
    QPointF base; // on the slot's middle line
    int slotThickness;
    int knobRadius;
    double innerRadius; // a round knob is a disc in a faint ring
    bool hasRoundKnob;

    QPointF pointAt(double length) const;
    QPainterPath slotTo(double length) const;
    QPainterPath knobAt(double length, double roundRadius) const;

    void drawTrack(Graphics& graphics, double length, quint32 color) const;
    void drawValue(Graphics& graphics, double length, quint32 color, quint32 trackColor) const;
};

} // namespace rillex::charts
