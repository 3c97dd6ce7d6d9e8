/*
 * Gives the constant trials external linkage, so that other sources can name them.
 */
#pragma once

#include "trial.h"

namespace rillex::strain {

extern const Trial missingTrial;
extern const Trial brokenTrial;
extern const Trial impatientTrial;
extern const Trial dayTrial;
extern const Trial savingTrial;

} // namespace rillex::strain
