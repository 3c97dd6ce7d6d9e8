#pragma once

#include "runtime/host/headless_stage.h"
#include "runtime/object/value.h"
#include "viewer/rehearsal.h"

// What commands act on.
struct Session {
    rillex::HeadlessStage& headless;
    rillex::Ref<rillex::viewer::Rehearsal> rehearsal {}; // only with a document
};

// Carries out one command on a stage, "press 20 30", and answers { ok: true, ... } or { ok: false, error: "..." }.
rillex::Ref<rillex::Record> carryOut(Session& session, const QString& line);
