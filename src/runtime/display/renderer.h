#pragma once

#include "runtime/display/display_object.h"

#include <QImage>

namespace rillex {

// Keeps the picture of a stage: collects what changed since the last frame and paints just that.
class Renderer {
public:
    explicit Renderer(Stage& stage);

    const QImage& picture() const { return _picture; }

    // Paints what is damaged and answers where; nothing when there was nothing to do.
    const QList<QRect>& update();

    void damage(const QRectF& stageArea);
    void damageAll();

    // The host is told after each update that painted something.
    void setPainted(const Callback<const QList<QRect>&>& painted) { _painted = painted; }

    // Where the last frames painted, for benchmarks and tests.
    int paintCount() const { return _paintCount; }

private:
    void collectTouched(DisplayObject& object);

    Stage& _stage;
    QImage _picture;
    QList<QRect> _damage; // never overlapping
    QList<QRect> _lastPainted;
    Callback<const QList<QRect>&> _painted;
    int _paintCount = 0;
    bool _leavesOut = false; // the last frame did not show all
};

// Draws an object with all its descendants into an image, through a matrix and colours of the caller's choice. The
// object's own place, alpha, filters and visibility do not count.
void drawInto(QImage& image, DisplayObject& object, const QTransform& matrix = {}, const ColorTransform& colors = {}, const QRect& clip = {});

} // namespace rillex
