#pragma once

#include <QString>

namespace rillex::presentation {

// One stroke of a text's border.
struct TextBorderVO {
    enum class Side { Top, Bottom, Left, Right };

    bool isHorizontal() const { return position == Side::Top || position == Side::Bottom; }

    Side position = Side::Top;
    QString shape; // the name of a clip; anything else gives a bar
    bool isScale9Shape = false; // the clip is stretched, whatever its own shape is
    quint32 color = 0;
    int xPos = -1;
    int yPos = -1;
    int width = 0;
    int height = 0;

    int aOrder = 0;
    QString animationType;
    QString easer;
    double animationDuration = 1; // seconds
    double animationDelay = 0;
};

} // namespace rillex::presentation
