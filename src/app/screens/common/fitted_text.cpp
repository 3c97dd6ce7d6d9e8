#include "app/screens/common/fitted_text.h"

#include "runtime/display/text_field.h"

#include <QTextBoundaryFinder>

namespace rillex::app {

// Texts may run from the right or both ways, so each beginning is tried as it will stand.
void showFitted(TextField* field, const QString& text, double width, int mostLines)
{
    field->setWidth(std::max(0.0, width));
    field->setWraps(mostLines > 1);
    const auto fits = [&](const QString& shown) {
        field->setText(shown);
        return field->textWidth() <= width - 2 * TextField::margin && field->lineCount() <= mostLines;
    };
    if (!fits(text)) {
        const auto beginning = [&text](qsizetype length) { return text.left(length).trimmed() + u'…'; };
        QList<qsizetype> ends { 0 }; // between two characters as people see them
        QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, text);
        while (finder.toNextBoundary() > 0)
            ends.append(finder.position());
        const auto tooLong = std::partition_point(ends.cbegin() + 1, ends.cend(), [&](qsizetype end) { return fits(beginning(end)); });
        field->setText(beginning(*std::prev(tooLong)));
    }
    field->setHeight(field->textHeight() + 2 * TextField::margin);
}

void shrinkToFit(TextField* field, double width)
{
    field->setWidth(field->textWidth() + 2 * TextField::margin);
    field->setHeight(field->textHeight() + 2 * TextField::margin);
    field->setScale(std::clamp(width / field->width(), 0.0, 1.0));
}

} // namespace rillex::app
