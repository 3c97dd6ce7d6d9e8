#pragma once

#include "trial.h"

namespace rillex::strain {

extern const Trial brokenTrial;
extern const Trial impatientTrial;

} // namespace rillex::strain
