#pragma once

#include <QImage>
#include <QString>

namespace rillex {

// The system's clipboard
QString clipboardText();
void setClipboardText(const QString& text);
QImage clipboardPicture(); // null when it holds none

} // namespace rillex
