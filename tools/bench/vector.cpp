/*
 * Draws one scene in two ways: directly with QPainter, and as display objects that the stage's
 * renderer paints. Each shape follows from its index alone, so all figures get the same picture.
 * On the stage, one figure repaints everything and another moves a single shape among the rest.
 */
#include "benchmark.h"

#include "runtime/display/renderer.h"
#include "runtime/display/shape.h"
#include "runtime/display/stage.h"

#include <QPainter>

using namespace rillex;

// 2,000 shapes on white: rounded rectangles, circles and curved outlines, plain or with a gradient, some with a line.
namespace {

constexpr QRect area(0, 0, 1024, 768);
constexpr QRgb lineColor = 0xff1e1e1e;
constexpr double lineWidth = 1.5;

struct SceneShape {
    QPainterPath path;
    bool hasGradient;
    QColor color;
    QColor endColor;
    bool hasLine;
};

SceneShape shapeAt(int i)
{
    // Shape 100 gets x = 3700 % 1000 = 700, y = 5300 % 740 = 120 and w = 20 + 700 % 60 = 60; as
    // 100 % 3 is 1, it is a circle.
    const double x = 37 * i % 1000;
    const double y = 53 * i % 740;
    const double w = 20 + 7 * i % 60;
    QPainterPath path;
    switch (i % 3) {
    case 0:
        path.addRoundedRect(x, y, w, 0.6 * w, 6, 6);
        break;
    case 1:
        path.addEllipse(x, y, w, w);
        break;
    default:
        path.moveTo(x, y);
        path.cubicTo(x + w, y, x, y + w, x + w, y + w);
        path.quadTo(x, y + w, x - 5, y + 10);
        path.closeSubpath();
    }
    if (i % 2)
        return { path, true, QColor(i % 255, 80, 200), QColor(250, i % 200, 20), i % 4 == 0 };
    // Alpha is 199 of 255: plain shapes let those below show through, so the drawing order
    // matters.
    return { path, false, QColor(5 * i % 255, 3 * i % 255, 120, qRound(0.78 * 255)), {}, i % 4 == 0 };
}

std::vector<SceneShape> scene()
{
    std::vector<SceneShape> shapes;
    for (int i = 0; i < 2000; ++i)
        shapes.push_back(shapeAt(i));
    return shapes;
}

Drawing drawingOf(const SceneShape& shape)
{
    // The paint takes the colour without its alpha, which goes in separately as a fraction.
    Paint paint = SolidPaint { shape.color.rgb() & 0xffffff, shape.color.alphaF() };
    if (shape.hasGradient) {
        // From the box's top left to its bottom right.
        const QRectF box = shape.path.boundingRect();
        // A point (u, 0) lands at the box's centre plus u / square of its width and height, so
        // -square / 2 meets the top left and square / 2 the bottom right. The second row is the
        // first one turned by 90 degrees, which keeps the colour bands at right angles to that
        // diagonal, as in vectorPlain.
        const double part = 1 / GradientPaint::square;
        const QTransform matrix(
            box.width() * part, box.height() * part, -box.height() * part, box.width() * part, box.center().x(), box.center().y());
        paint = GradientPaint { .stops = { { shape.color.rgb() & 0xffffff, 1, 0 }, { shape.endColor.rgb() & 0xffffff, 1, 1 } }, .matrix = matrix };
    }
    QList<Figure> figures { Figure::fill(shape.path, paint) };
    if (shape.hasLine)
        figures.append(Figure::stroke(shape.path, { .width = lineWidth, .paint = SolidPaint { lineColor & 0xffffff } }));
    return Drawing::of(figures);
}

Ref<Stage> stageWithScene()
{
    const auto stage = make<Stage>(area.size());
    for (const SceneShape& shape : scene())
        stage->addChild(make<Shape>())->graphics().setDrawing(std::make_shared<const Drawing>(drawingOf(shape)));
    // The first painting happens here, so that the figures don't include it.
    stage->renderer().update();
    return stage;
}

} // namespace

double vectorPlain()
{
    const std::vector<SceneShape> shapes = scene();
    QImage image(area.size(), QImage::Format_RGB32);
    return duration(
        [&] {
            image.fill(Qt::white);
            QPainter painter(&image);
            painter.setRenderHint(QPainter::Antialiasing);
            for (const SceneShape& shape : shapes) {
                const QRectF box = shape.path.boundingRect();
                QLinearGradient gradient(box.topLeft(), box.bottomRight());
                gradient.setStops({ { 0, shape.color }, { 1, shape.endColor } });
                // Without NoPen, QPainter would outline the shape with its default black pen.
                painter.setPen(shape.hasLine ? QPen(QColor(lineColor), lineWidth) : QPen(Qt::NoPen));
                painter.setBrush(shape.hasGradient ? QBrush(gradient) : QBrush(shape.color));
                painter.drawPath(shape.path);
            }
        },
        7);
}

double vectorRepaint()
{
    const Ref<Stage> stage = stageWithScene();
    return duration([&] {
        // Nothing changes between the runs, so the whole stage has to be marked for painting.
        stage->renderer().damageAll();
        stage->renderer().update();
    });
}

double vectorMove()
{
    const Ref<Stage> stage = stageWithScene();
    // A plain circle, 60 wide, with 999 later shapes above it in the order.
    DisplayObject* moved = stage->childAt(1000);
    double step = 5;
    return duration(
        [&] {
            moved->setX(moved->x() + step);
            // Back and forth between two places, so that the shape doesn't wander off however many
            // runs there are.
            step = -step;
            stage->renderer().update();
        },
        101);
}
