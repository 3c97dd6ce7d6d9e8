#pragma once

#include "runtime/display/layer.h"
#include "runtime/object/budget.h"
#include "runtime/paint/paint_list.h"

namespace rillex {

class DisplayObject;

// Writes what a tree of display objects shows into a paint list.
class TreePainter {
public:
    // Whether pictures of filtered and masked objects are kept for the next time: on the stage, not for a single drawing.
    enum class Layers { Keep, Drop };

    // Only what touches one of the parts is written, and nothing that is over the budget.
    TreePainter(PaintList& list, const QList<QRect>& parts, Layers layers, Budget& budget);

    void paint(DisplayObject& object, const QTransform& parentToDevice, const ColorTransform& colors, const QRect& clip);
    // Without the object's own place, looks, filters and mask.
    void paintContent(DisplayObject& object, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip);
    // Layers that are kept get their pixels only here, side by side: it must be called before the list is painted.
    void finishLayers();

private:
    // A layer whose picture may be in a list already, although its pixels are still to be made.
    struct Unfinished {
        std::unique_ptr<PaintList> list;
        std::vector<Unfinished> inner;
        std::function<void(const PaintList&)> makePixels; // runs in any thread
    };

    bool affords(qint64 pixels) const;
    bool spend(qint64 pixels); // false when it must be left out
    void paintItself(DisplayObject& object, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip);
    static void finish(std::vector<Unfinished>& layers);
    bool isNear(const QRectF& area, double reach) const;
    bool touches(const QRect& area) const;
    static QPainterPath outline(const DisplayObject& object);
    static QPainterPath maskPath(const DisplayObject& object, const QTransform& toDevice);
    void paintLayer(DisplayObject& object, const QTransform& toDevice, const QPainterPath& mask, const ColorTransform& colors, const QRect& clip);
    void drawLayer(Layer& layer, DisplayObject& object, const QTransform& toDevice, const QRect& clip);
    bool refreshLayer(Layer& layer, DisplayObject& object, const QRect& clip); // false where it must be drawn as a whole
    void postpone(const Layer& layer, DisplayObject& object, const QRect& part, std::function<void(const PaintList&)> makePixels);

    PaintList& _list;
    const QList<QRect>& _parts;
    QRectF _allParts; // the box around them
    Layers _layers;
    Budget& _budget;
    std::vector<Unfinished> _unfinished;
};

} // namespace rillex
