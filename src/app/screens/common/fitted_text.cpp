#include "app/screens/common/fitted_text.h"

#include "runtime/display/fitted_text.h"

namespace rillex::app {

// Texts may run from the right or both ways, so each beginning is tried as it will stand.
void showInLines(TextField* field, const QString& text, double width, int mostLines)
{
    field->setWidth(std::max(0.0, width));
    field->setWraps(mostLines > 1);
    const auto fits = [&](const QString& shown) {
        field->setText(shown);
        return field->textWidth() <= width - 2 * TextField::margin && field->lineCount() <= mostLines;
    };
    if (!fits(text))
        field->setText(withDots(text, lengthWithDots(text, fits)));
    field->setHeight(field->textHeight() + 2 * TextField::margin);
}

void shrinkToFit(TextField* field, double width)
{
    field->setWidth(field->textWidth() + 2 * TextField::margin);
    field->setHeight(field->textHeight() + 2 * TextField::margin);
    field->setScale(std::clamp(width / field->width(), 0.0, 1.0));
}

} // namespace rillex::app
