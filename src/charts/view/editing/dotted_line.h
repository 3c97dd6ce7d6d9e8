#pragma once

#include "runtime/display/sprite.h"

namespace rillex::charts {

// A frame one pixel thick, of dashes on white.
class DottedLine : public Sprite {
public:
    explicit DottedLine(double width = 500, double height = 500, quint32 color = 0, double alpha = 1, int dash = 3, int gap = 3);

    double w, h;
    void drawDottedLine();

private:
    QImage tile(Qt::Orientation orientation) const;

    quint32 _color;
    int _dash;
    int _gap;
};

} // namespace rillex::charts
