#include "app/screens/common/fitted_text.h"

#include "runtime/display/text_field.h"

#include <QTextBoundaryFinder>

namespace rillex::app {

static constexpr QChar rest = u'…';

static bool fits(TextField* field, const QString& text, double width)
{
    field->setText(text);
    return field->textWidth() <= width - 2 * TextField::margin;
}

// The longest beginning that fits with the end behind it. Lines may run from the right or both ways, so each is tried as it will stand.
static QString shortened(TextField* field, const QString& line, const QString& end, double width)
{
    QList<qsizetype> places; // between two characters as people see them
    QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, line);
    while (finder.toNextBoundary() > 0)
        places.append(finder.position());
    const auto beginning = [&line](qsizetype length) { return line.left(length).trimmed() + rest; };
    const auto firstTooLong
        = std::partition_point(places.cbegin(), places.cend(), [&](qsizetype length) { return fits(field, beginning(length) + end, width); });
    return beginning(firstTooLong == places.cbegin() ? 0 : *std::prev(firstTooLong));
}

void showFitted(TextField* field, const QString& line, double width)
{
    field->setWidth(std::max(0.0, width));
    if (!fits(field, line, width))
        field->setText(shortened(field, line, {}, width));
    field->setHeight(field->textHeight() + 2 * TextField::margin);
}

void showFitted(TextField* field, const QString& owner, const QString& name, double width)
{
    constexpr qsizetype leastOfOwner = 8; // characters
    const QString end = u" - "_s + name;
    field->setWidth(std::max(0.0, width));
    QString known = owner;
    if (!fits(field, owner + end, width) && owner.size() > leastOfOwner) {
        known = shortened(field, owner, end, width);
        if (known.size() < leastOfOwner)
            known = owner.left(leastOfOwner).trimmed() + rest;
    }
    showFitted(field, known + end, width);
}

void shrinkToFit(TextField* field, double width)
{
    field->setWidth(field->textWidth() + 2 * TextField::margin);
    field->setHeight(field->textHeight() + 2 * TextField::margin);
    field->setScale(std::clamp(width / field->width(), 0.0, 1.0));
}

} // namespace rillex::app
