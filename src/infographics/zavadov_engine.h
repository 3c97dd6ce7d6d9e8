#pragma once

#include "runtime/object/callback.h"

namespace rillex::infographics {

// What a host calls before it shows pages.

void registerEngine(); // slides share the document's pictures with it
void useResourceSet(const Callback<>& ready = {}); // fills the model's inputs from our own resources

} // namespace rillex::infographics
