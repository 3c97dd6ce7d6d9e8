#pragma once

#include "runtime/xml/xml.h"

#include <QPoint>

namespace rillex::presentation {

// What a "magnifier" node says.
struct VOMagnify {
    static constexpr int largestSize = 4096;

    void setDataProvider(const Xml& node);
    void checkMaxPositionValues(int maxX, int maxY); // lowers the position, never raises it
    bool isValidComments() const { return !comments.isEmpty(); }
    bool hasCustomImage() const { return !imagePath.isEmpty(); }

    QPoint position; // of the top left corner of the square around the glass
    int size = 200;
    QString shape; // "square", or else a circle
    double zoom = 1;
    QString comments;
    QString imagePath; // of a picture that shows in the place of the slide
    int intMinSize = 100;
};

} // namespace rillex::presentation
