#pragma once

#include "runtime/display/sprite.h"

namespace rillex::charts {
class DottedLine;
}

namespace rillex::diagrams {

// A dotted outline on top of a diagram. Its units are the stage's pixels, however the slide is zoomed.
class Overlay : public Sprite {
public:
    static constexpr double lightAlpha = 0.6; // of those that follow the pointer

    explicit Overlay(double alpha = 1);
    ~Overlay() override;

    // The box lies in the diagram's coordinates, and is turned about its corner.
    void show(Sprite& diagram, const QRectF& box, double rotation = 0);
    virtual void clear(); // it leaves its diagram
    const QRectF& box() const { return _box; } // null while it is cleared

protected:
    virtual void drawBg();

    charts::DottedLine* _line;

private:
    void fitToPixels();
    void stageResized();

    QRectF _box;
};

} // namespace rillex::diagrams
