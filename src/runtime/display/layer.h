#pragma once

#include "runtime/paint/color_transform.h"

#include <QImage>
#include <QPainterPath>
#include <QTransform>

namespace rillex {

// The picture of an object that has filters or a mask. It is kept until something inside the object changes, or the
// object is shown at another scale; moving the object moves the picture by whole pixels.
struct Layer {
    void forget() { content = QImage(); }

    QTransform toDevice; // of the object, when the picture was made
    ColorTransform colors;
    QRect area;        // of the picture, in device pixels at that time
    bool whole = true; // large content is drawn only as far as it shows: moving it, or showing more, needs a new picture
    QRect clip;        // how far it showed

    QImage content; // with filters
    QPainterPath maskPath; // in the picture's pixels
    QImage masked;
};

} // namespace rillex
