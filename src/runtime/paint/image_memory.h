#pragma once

#include "runtime/object/budget.h"

#include <QImage>

// The first touch of fresh memory costs a page fault for every 4 KB, which takes far longer than painting it: for a large
// picture, a tenth of a second in a virtual machine. So large pictures ask for the system's pages of 2 MB, and take
// over those of pictures that have just gone. Safe in any thread.
namespace rillex {

// In the place of QImage(size, format) wherever the image may be large. Its pixels are not set.
QImage newImage(QSize size, QImage::Format format);

// The picture keeps what it takes of the budget for as long as it lives. Nobody else may hold it yet, or it would be copied.
QImage keeping(Held&& held, QImage&& picture);
QImage newHeldImage(QSize size, QImage::Format format); // null when there is no room, which its caller logs

void* allocatePixels(size_t bytes); // aligned to 64 bytes; null when there is no room
void releasePixels(void* pixels);

} // namespace rillex
