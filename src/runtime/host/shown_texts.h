#pragma once

#include <QList>
#include <QRectF>
#include <QString>

namespace rillex {

class Stage;

// A text that people see on a stage.
struct ShownText {
    QString text; // as it is shown: prompts, dots for a password
    QRectF box;   // of the text itself, in stage pixels
    QRectF shown; // the part of the box that is not clipped away
    quint32 color = 0;
};

// All of them, from back to front. A text that a solid figure covers is not seen.
QList<ShownText> shownTexts(const Stage& stage);

} // namespace rillex
