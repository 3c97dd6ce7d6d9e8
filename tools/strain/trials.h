#pragma once

#include "trial.h"

namespace rillex::strain {

extern const Trial brokenTrial;

} // namespace rillex::strain
