#pragma once

#include <QImage>

namespace rillex {

// A picture of the resource set, at once. One that is missing or broken gives a null image and a line in the log.
QImage readResourcePicture(const QString& name);

} // namespace rillex
