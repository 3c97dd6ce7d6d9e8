#pragma once

#include "runtime/paint/color_transform.h"

#include <QImage>
#include <QTransform>

namespace rillex {

// The picture of an object that has filters or a mask, or fades as one. It is kept until something inside the object changes, or the
// object is shown at another scale; moving the object moves the picture by whole pixels. Of an object that changes again
// and again in its place, only the parts that change are drawn anew.
struct Layer {
    QTransform toDevice; // of the object, when the picture was made
    ColorTransform colors;
    QRect extent;      // of the object with its filters, in device pixels at that time
    QRect area;        // of the picture; large content is drawn only as far as it shows
    bool whole = true; // else moving it, or showing more, needs a new picture
    QRect clip;        // how far it showed
    bool isStale = false;  // something inside has changed since
    bool isBeside = false; // moved by whole pixels, it is shown by less than one beside its place

    QImage plain;   // without filters, once the object has changed in its place
    QImage content; // with filters
};

} // namespace rillex
