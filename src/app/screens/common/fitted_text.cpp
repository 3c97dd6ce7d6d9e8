#include "app/screens/common/fitted_text.h"

#include "runtime/display/text_field.h"

namespace rillex::app {

void showFitted(TextField* field, const QString& line, double width)
{
    constexpr QChar rest = u'…';
    field->setWidth(std::max(0.0, width));
    field->setText(line);
    field->setHeight(field->textHeight() + 2 * TextField::margin);
    const double end = width - TextField::margin;
    if (field->textWidth() <= end - TextField::margin)
        return;
    field->setText(line + rest);
    const double restWidth = field->characterBox(line.size()).width();
    qsizetype kept = 0;
    while (kept < line.size() && field->characterBox(kept).right() + restWidth <= end)
        ++kept;
    field->setText(line.left(kept).trimmed() + rest);
}

} // namespace rillex::app
