#pragma once

#include "runtime/component/release.h"

namespace rillex::suite {

class JWDisplayUtils {
public:
    static void removeAllItems(Sprite* container) { releaseChildren(container); }
};

} // namespace rillex::suite
