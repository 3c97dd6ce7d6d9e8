#pragma once

#include "runtime/display/text_field.h"

namespace rillex {

enum class Hyphens { AtNeed, Welcome }; // for words that would be broken anyway, or also for much larger letters

// Shows the text in the field's width and in that height. It wraps as far as there is room, then shrinks, and at last ends with "…".
// Words get hyphens before they are broken anywhere. False where some of it is left out.
bool showFitted(TextField& field, const QString& text, double height, double smallestSize, Hyphens hyphens = Hyphens::AtNeed);

// The longest beginning of a text that fits with "…" behind it. It ends between two letters as people see them.
qsizetype lengthWithDots(const QString& text, const std::function<bool(const QString&)>& fits);
QString withDots(const QString& text, qsizetype length);

// The largest size up to this one at which the field breaks no word; this size itself where less than a third of it would be needed.
double sizeOfWholeWords(TextField& field, double size); // leaves the field at some size

} // namespace rillex
