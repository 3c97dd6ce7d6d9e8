#pragma once

#include <QImage>

// The first touch of fresh memory costs a page fault for every 4 KB, which takes far longer than painting it: for a large
// picture, a tenth of a second in a virtual machine. So large pictures ask for the system's pages of 2 MB, and take
// over those of pictures that have just gone. Safe in any thread.
namespace rillex {

// In the place of QImage(size, format) wherever the image may be large. Its pixels are not set.
QImage newImage(QSize size, QImage::Format format);

void* allocatePixels(size_t bytes); // aligned to 64 bytes; null when there is no room
void releasePixels(void* pixels);

} // namespace rillex
