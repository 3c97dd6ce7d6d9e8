#pragma once

#include "charts/placement/layout_manager.h"

namespace rillex::charts {

// The base of the managers whose shape is a rectangle. Each shown element has a slot, named by its horizontal and vertical
// position, by whether it belongs inside the shape, and by an index, 0 or 1. Of two elements in one slot the later is placed,
// in the order label, value, placeholder. Positions and sizes are whole numbers.
class RectLayoutManager : public LayoutManager {
public:
    void updateAlignment(const QRectF& shape) override;

protected:
    enum Column { Left, Center, Right };
    enum Row { Top, Middle, Bottom };
    enum Where { Outside, Inset };
    struct Key {
        Column column;
        Row row;
        Where where;
        int index;
        bool operator==(const Key&) const = default;
    };
    struct Slot {
        Key key;
        Ref<DisplayObject> element;
        bool hPosItemBased;
        bool vPosItemBased;
        bool outerTop;
        int width; // as it stands: a rotated label has them swapped
        int height;
        int hPad;
        int vPad;
    };
    // What stays free inside the shape at the begin and the end of an axis.
    struct Pads {
        int begin = 0;
        int end = 0;
    };

    // A run of elements from the left to the right, measured from where it begins.
    struct Run {
        double length = 0;    // of the shape
        int innerExtent = 0;  // up to the far edge of the last element
        int reservedRoom = 0; // for the second element inside the far end
        double outerEdge = 0; // where the next element beyond the far end follows
    };

    virtual void prepareElements() {}
    virtual void placeElements() = 0;
    virtual double xAlongRun(int distance, int width) const = 0;

    // Places what a row has inside its two ends, and pushes out what doesn't fit. "firstPushedGap" is left before the very first element.
    void placeInsetRun(Row row, Run& run, std::optional<int> firstPushedGap = {}) const;
    void pushBeyondRun(const Slot& slot, Run& run, int gap) const;

    const Slot* slot(Column column, Row row, Where where, int index) const;
    DisplayObject* element(VOChartLayout::Element kind) const; // null where it doesn't show
    void setX(const Slot& slot, double x) const; // in the item's coordinates, wherever the element lives
    void setY(const Slot& slot, double y) const;
    double centeredX(const Slot& slot) const { return _shape.left() + (_shape.width() - slot.width) / 2; }
    double centeredY(const Slot& slot) const { return _shape.top() + (_shape.height() - slot.height) / 2; }
    void format(const Slot& slot, Ground ground) const;
    static void alignAcross(const Slot& slot, const QString& align);
    static void alignDown(const Slot& slot, const QString& align);
    void setExactTextFieldSize(DisplayObject* element) const;

    QRectF _shape;
    Pads _horizontalPads;
    Pads _verticalPads;

private:
    int gap() const { return toInteger(5 * appScaleFactor); }
    void findPads();
    void fileElements();
    void placeInside(const Slot& slot, Run& run, int distance, const QString& align) const;
    QPointF mapped(const Slot& slot, QPointF point) const;

    QList<Slot> _slots;
};

} // namespace rillex::charts
