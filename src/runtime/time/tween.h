#pragma once

#include "runtime/object/callback.h"
#include "runtime/object/value.h"
#include "runtime/time/ease.h"

namespace rillex {

struct TweenOptions {
    double delay = 0; // seconds; a negative one starts part-way
    Ease ease {};     // quad-out when there is none
    Callback<> onStart {};  // after the delay, before the first change
    Callback<> onUpdate {}; // after every change
    Callback<> onComplete {};
    // In place of onComplete, a moment after the tween was stopped, lost its target or lost all its properties to later ones.
    Callback<> onLost {};
};

using TweenEnds = QList<std::pair<QString, double>>;

// Moves named numbers of an object from where they are when the delay is over to the given ends:
//
//     tween(_panel, 0.23, { { u"x"_s, 0 } }, { .onComplete = { this, &SidePanel::opened } });
//
// Once its delay is over, a tween takes the properties that it names from all earlier tweens and leaves them the others.
// Without time and delay it completes inside the call. A tween holds its target weakly.
void tween(Object* target, double seconds, const TweenEnds& ends, const TweenOptions& options = {});

// Anything that goes from one state to another: "step" gets the eased part of the way, 0 to 1. The name tells tweens of
// one target apart, as a property's name does.
void tweenSteps(Object* target, const QString& name, double seconds, const Callback<double>& step, const TweenOptions& options = {});

void stopTweens(const Object* target);
void stopTweens(const Object* target, const QString& property);
void stopAllTweens();
bool isTweening(const Object* target);

} // namespace rillex
