#pragma once

#include "runtime/paint/drawing.h"

#include <functional>

namespace rillex {

class DisplayObject;

struct CornerRadii {
    double topLeft = 0;
    double topRight = 0;
    double bottomLeft = 0;
    double bottomRight = 0;

    static CornerRadii all(double radius) { return { radius, radius, radius, radius }; }
};

// The drawing surface of a shape or a sprite. It records what is drawn and keeps it until clear().
//
// All contours between beginFill() and endFill() make one fill that counts even-odd: a ring is two circles in one fill.
// An open contour is closed by the fill, not by the line. The pen's position and the line style persist.
class Graphics {
public:
    explicit Graphics(DisplayObject* owner);
    ~Graphics();

    void clear(); // the drawing, the line style and the pen
    // Draws anew in the place of all that is there. What comes out as it was is not painted again.
    void redraw(const std::function<void(Graphics&)>& draw);

    void beginFill(quint32 color, double alpha = 1) { beginFill(SolidPaint { color, alpha }); }
    void beginFill(const Paint& paint);
    void endFill();

    void setLine(double width, quint32 color = 0, double alpha = 1);
    void setLine(const LineStyle& style);
    void setNoLine();

    void moveTo(double x, double y);
    void lineTo(double x, double y);
    void curveTo(double controlX, double controlY, double x, double y);
    void cubicCurveTo(double control1X, double control1Y, double control2X, double control2Y, double x, double y);
    void addPath(const QPainterPath& path);

    void drawRect(double x, double y, double width, double height);
    void drawRoundRect(double x, double y, double width, double height, double radius);
    void drawRoundRect(double x, double y, double width, double height, const CornerRadii& radii);
    void drawRoundRectByDiameters(double x, double y, double width, double height, double ellipseWidth, double ellipseHeight);
    // Along the inside of a round rectangle's edge, also of a circle's; it needs a fill of its own.
    void drawFrame(double x, double y, double width, double height, double thickness, const CornerRadii& radii = {});
    void drawCircle(double x, double y, double radius);
    void drawEllipse(double x, double y, double width, double height);

    // Everything recorded so far. Instances of the same artwork share one drawing.
    std::shared_ptr<const Drawing> drawing() const;
    void setDrawing(const std::shared_ptr<const Drawing>& drawing);

private:
    struct Recorder;
    Recorder& change();

    DisplayObject* _owner;
    mutable std::shared_ptr<const Drawing> _drawing; // null from a change on until somebody asks
    std::unique_ptr<Recorder> _recorder;
};

} // namespace rillex
