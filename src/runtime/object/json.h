#pragma once

#include "runtime/object/value.h"

#include <optional>

namespace rillex {

// The value that a JSON text holds, or nothing when it is no JSON. Records keep the text's order.
std::optional<Value> parseJson(const QString& text);

// Compact JSON of flags, numbers, texts, lists and records; anything else, and numbers that are not finite, become null.
QString toJson(const Value& value);

} // namespace rillex
