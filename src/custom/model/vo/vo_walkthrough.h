#pragma once

#include "runtime/object/object.h"

#include <QString>

namespace rillex::custom {

// A view that a guided tour of the application can point at.
struct VOWalkthrough {
    Weak<Object> uiSource;
    QString strNodeName;
};

} // namespace rillex::custom
