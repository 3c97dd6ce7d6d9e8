#pragma once

#include <QString>

namespace rillex {
class TextField;
}

namespace rillex::app {

// Shows as much of a line as the width allows, with "…" for the rest. The field becomes as high as its text.
void showFitted(TextField* field, const QString& line, double width);

} // namespace rillex::app
