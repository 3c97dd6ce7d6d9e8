#pragma once

#include <QString>

namespace rillex {
class SkinnableComponent;
class Stage;
} // namespace rillex

namespace rillex::gallery {

// Reads the UI style sheet with the colours that an editor adds to its palette, and shows the UI's tooltips.
void useUiStyles(Stage& stage);

// Shows a control as in that state, until the pointer or the program changes it.
void pretendState(SkinnableComponent& control, const QString& state);

} // namespace rillex::gallery
