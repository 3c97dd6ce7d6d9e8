/*
 * Passes text and pictures to and from the system clipboard through Qt, which needs a
 * QGuiApplication to exist.
 */
#include "runtime/display/clipboard.h"

#include <QClipboard>
#include <QGuiApplication>

namespace rillex {

QString clipboardText()
{
    return QGuiApplication::clipboard()->text();
}

void setClipboardText(const QString& text)
{
    QGuiApplication::clipboard()->setText(text);
}

QImage clipboardPicture()
{
    // The image is null when the clipboard holds no picture.
    return QGuiApplication::clipboard()->image();
}

} // namespace rillex
