#pragma once

#include <QString>

namespace rillex {
class TextField;
}

namespace rillex::app {

// Texts that may be longer than their place. The field becomes as high as its text.

// Shows as much of a text as fits into the lines, with "…" for the rest.
void showInLines(TextField* field, const QString& text, double width, int mostLines = 1);

// Makes the whole text smaller where it is wider: part of a number would be another one.
void shrinkToFit(TextField* field, double width);

} // namespace rillex::app
