#pragma once

#include "runtime/host/headless_stage.h"
#include "runtime/object/value.h"

// Carries out one command on a stage, "press 20 30", and answers { ok: true, ... } or { ok: false, error: "..." }.
rillex::Ref<rillex::Record> carryOut(rillex::HeadlessStage& headless, const QString& line);
