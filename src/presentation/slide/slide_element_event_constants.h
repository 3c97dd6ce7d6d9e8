#pragma once

#include <QString>

// What the view of an element tells its slide while it plays. They bubble through the element's host.
namespace rillex::presentation::SlideElementEventConstants {

inline const QString EVENT_ALL_ANIMATION_COMPLETE = u"allAnimationComplete"_s;
inline const QString EVENT_INTRO_ANIMATION_COMPLETE = u"introAnimationComplete"_s; // its steps are still to come
inline const QString EVENT_ANIMATION_SEQUENCE_COMPLETE = u"animationSequenceComplete"_s; // one step has ended
inline const QString EVENT_ANIMATION_ONE_AT_TIME_COMPLETE = u"animationOneAtTimeComplete"_s;
inline const QString EVENT_NEXT_ELEMENT_ANIMATION_TRIGGERED = u"nextSlideElementAnimationTriggered"_s; // the next element may start

} // namespace rillex::presentation::SlideElementEventConstants
