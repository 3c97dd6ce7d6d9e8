#pragma once

#include "runtime/object/object.h"

namespace rillex::charts {

struct PlaceholderFrame {
    QString data; // its name
    QString displayName;
};

struct PlaceholderFrames {
    QList<PlaceholderFrame> data {};
    int index = 0; // of the chart's own
};

// A placeholder that was picked, as the host's editor gets it; and that editor's choice, as it comes back.
struct PlaceholderDescription {
    inline static const QString generalName = u"placeholder"_s;
    QString name {};        // of the icon or the picture, or the text
    QString graphicType {}; // "icon", "image" or "text"
    QString type {};        // of a chosen picture
    int seriesIndex = 0;    // see PlaceholderIndex
    QRectF rect {};         // on the stage; its width and height hold the far corner
    QPointF globelCoordination {};
    QStringList allowItems {};
    int shapeSize = 0; // of the outer placeholder
    PlaceholderFrames frames {};

    // Of a picture
    QImage bmpd {};
    QString bounds {};
    double scaleX = 1, scaleY = 1;
    QString imageClip {};
    int scaleTypeIndex = -1;
};

// The same as the payload of an event.
struct SelectedPlaceholder : Object, PlaceholderDescription {
    explicit SelectedPlaceholder(const PlaceholderDescription& description) : PlaceholderDescription(description) {}
};

} // namespace rillex::charts
