#pragma once

#include <QString>

namespace rillex {
class TextField;
}

namespace rillex::app {

// Lines that may be longer than their place. Each gives the field the height of its text.

// Shows as much of a line as the width allows, with "…" for the rest.
void showFitted(TextField* field, const QString& line, double width);

// Names what belongs to somebody. A long owner ends early, so that the name can be read too.
void showFitted(TextField* field, const QString& owner, const QString& name, double width);

// Makes the whole text smaller where it is wider: part of a number would be another one.
void shrinkToFit(TextField* field, double width);

} // namespace rillex::app
