#include "viewer/controls/looks.h"

namespace rillex::viewer::looks {

Ref<TextField> label(const QString& text, double size)
{
    const auto field = make<TextField>();
    field->setDefaultFormat({ .family = u"Roberto_Regular"_s, .size = size, .color = ink });
    field->setAutoSize(AutoSize::Left);
    field->setSelectable(false);
    field->setAcceptsPointer(false);
    field->setText(text);
    return field;
}

double scaleFor(QSizeF room)
{
    constexpr QSizeF plain(460, 1000); // the widest control; the highest screen that needs no larger ones
    return std::min(room.width() / plain.width(), std::max(1.0, room.height() / plain.height()));
}

} // namespace rillex::viewer::looks
