#pragma once

#include "runtime/time/ease.h"

namespace rillex::app {

// How panels move.
struct TweenHelper {
    inline static const Ease HEIGHT_INCREASE_EASE = ease::named(u"Expo.easeOut"_s); // as they open
    inline static const Ease HEIGHT_DECREASE_EASE = ease::named(u"Expo.easeIn"_s);
    static constexpr double GENERIC_DURATION = 1.2; // seconds
};

} // namespace rillex::app
