#pragma once

#include "charts/animation/choreography.h"

namespace rillex {
class Clip;
class DisplayObject;
}

// Moves that several types share. They end with the place, size and text that their target has when they are made, and do nothing without one.
namespace rillex::charts {

class BaseSeriesItem;
class TextFieldSprite;

using Pose = std::function<void(double)>;

Pose fading(DisplayObject* target);
Pose arriving(DisplayObject* target, QPointF start, double startScale); // the start is a place in its parent
Move playingTo(Clip* clip, int firstFrame, int lastFrame, bool isAnimated); // at the pace of clips, also backward

Pose counting(TextFieldSprite* text, double number); // in whole numbers; at the end it reads as it did before
Pose countingLegend(const BaseSeriesItem& item);     // a percentage, once the item plays
Pose countingLegendIfAsked(const BaseSeriesItem& item); // by the chart's animation
Move slidingLegend(const BaseSeriesItem& item, double delayPerRow); // in the chart's unit of time

} // namespace rillex::charts
