/*
 * Places the elements around and inside an upright shape in two passes over the same slots. The
 * first goes through the rows and settles each x, the second goes through the columns and settles
 * each y. Both carry an edge along: the next element beyond the right side or above the column
 * starts where the last one ended. The order of the calls and of the indexes therefore decides
 * which element stands nearest the shape.
 */
#include "charts/placement/vertical_layout_manager.h"

#include "charts/view/core/base_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

// The column's height has the last word on inside and outside, so it comes second.
void VerticalLayoutManager::placeElements()
{
    Run run { .length = _shape.right() };
    for (const Row row : { Top, Middle, Bottom }) {
        // Each row begins anew at the right edge of the shape. What the inset run pushes out comes
        // before the elements that belong outside.
        run.outerEdge = run.length;
        placeInsetRun(row, run);
        placeBeside(row, run);
        placeInCenter(row);
    }
    for (const Column column : { Left, Center, Right }) {
        double upperEdge = _shape.top();
        placeInsetAlong(column, run.reservedRoom, upperEdge);
        placeAbove(column, upperEdge);
        placeBelow(column);
        placeInMiddle(column);
    }
}

// --- Across the column

void VerticalLayoutManager::placeBeside(Row row, Run& run) const
{
    for (const int index : { 0, 1 }) {
        if (const Slot* right = slot(Right, row, Outside, index))
            pushBeyondRun(*right, run, right->hPad);
    }
    // The left side is counted from 0 of the item, not from the shape. With pads of 5, a width of
    // 30 goes to -35, and a width of 20 after it to -60. Index 1 stands nearest the column.
    int leftEdge = 0;
    for (const int index : { 1, 0 }) {
        if (const Slot* left = slot(Left, row, Outside, index)) {
            leftEdge -= left->hPad + left->width;
            setX(*left, leftEdge);
        }
    }
}

void VerticalLayoutManager::placeInCenter(Row row) const
{
    for (const int index : { 0, 1 }) {
        if (const Slot* inset = slot(Center, row, Inset, index)) {
            setX(*inset, centeredX(*inset));
            format(*inset, Ground::Inner);
            alignAcross(*inset, positionCenter);
        }
        if (const Slot* outside = slot(Center, row, Outside, index)) {
            const bool isRotated = outside->element->rotation() != 0;
            setX(*outside, centeredX(*outside));
            format(*outside, Ground::Outer);
            if (row == Middle) // above and below the column the alignment is set with the height
                alignAcross(*outside, isRotated ? positionCenter : positionRight);
            if (!isRotated)
                alignDown(*outside, positionMiddle);
        }
    }
}

// --- Along the column

void VerticalLayoutManager::placeInsetAlong(Column column, int& reservedRoom, double& upperEdge) const
{
    int used = 0;
    const auto place = [&](const Slot& slot, int needed, double inside) {
        // In a shape 50 high, a label of 20 with a pad of 5 at the base needs 25 and goes inside.
        // In one 25 high it doesn't, as the comparison is strict: it goes on top of what already
        // stands above the shape, and is formatted for the outer ground.
        const bool fits = needed < _shape.height();
        if (!fits)
            upperEdge -= slot.vPad + slot.height;
        const double y = fits ? inside : upperEdge;
        setY(slot, y);
        format(slot, fits ? Ground::Inner : Ground::Outer);
        alignDown(slot, positionMiddle);
        used += slot.height;
        return y;
    };

    double innerEdge = _shape.bottom() - _verticalPads.begin;
    if (const Slot* first = slot(column, Bottom, Inset, 0))
        innerEdge = place(*first, _verticalPads.begin + first->height, innerEdge - first->height);
    if (const Slot* second = slot(column, Bottom, Inset, 1))
        place(*second, used + second->vPad + second->height, innerEdge - (second->vPad + second->height));

    const Slot* uppermost = slot(column, Top, Inset, 1);
    if (uppermost)
        reservedRoom = uppermost->height + uppermost->vPad;
    // The lower one goes first, so that the uppermost still lands above it when both are pushed
    // out.
    if (const Slot* below = slot(column, Top, Inset, 0))
        place(*below, used + below->height + reservedRoom + _verticalPads.end, _shape.top() + reservedRoom + _verticalPads.end);
    if (uppermost)
        place(*uppermost, used + uppermost->height + _verticalPads.end, _shape.top() + _verticalPads.end);
}

void VerticalLayoutManager::placeAbove(Column column, double& upperEdge) const
{
    for (const int index : { 0, 1 }) {
        const Slot* above = slot(column, Top, Outside, index);
        if (!above)
            continue;
        const int room = above->vPad + above->height;
        // Such an element is set against 0 of the item instead of the column's top: a pad of 4 and
        // a height of 16 give -20. The upper edge stays where it is for the next one.
        const bool isAbovePlot = index == 0 && above->outerTop;
        if (!isAbovePlot)
            upperEdge -= room;
        setY(*above, isAbovePlot ? -room : upperEdge);
        if (const auto* item = as<BaseSeriesItem>(_frame.baseElement.get()); item && item->chart() && item->chart()->areValuesUpright())
            alignDown(*above, positionBottom);
        format(*above, Ground::Outer);
        alignAcross(*above, positionCenter);
    }
}

void VerticalLayoutManager::placeBelow(Column column) const
{
    double lowerEdge = _shape.bottom();
    for (const int index : { 1, 0 }) {
        const Slot* below = slot(column, Bottom, Outside, index);
        if (!below)
            continue;
        const bool isRotated = below->element->rotation() != 0; // it reads upward from its origin
        // Below a bottom of 100, a pad of 4 and a height of 30 fill 104 to 134. An upright element
        // is set to 104, a rotated one to 134, where its origin lies. The next one follows from
        // 134.
        const double top = lowerEdge + below->vPad;
        lowerEdge = top + below->height;
        setY(*below, isRotated ? lowerEdge : top);
        format(*below, Ground::Outer);
        alignDown(*below, isRotated ? positionMiddle : positionTop);
        alignAcross(*below, isRotated ? positionRight : positionCenter);
    }
}

void VerticalLayoutManager::placeInMiddle(Column column) const
{
    for (const Where where : { Inset, Outside }) {
        if (const Slot* middle = slot(column, Middle, where, 0)) {
            setY(*middle, centeredY(*middle));
            format(*middle, where == Inset ? Ground::Inner : Ground::Outer);
            alignDown(*middle, positionMiddle);
        }
    }
}

} // namespace rillex::charts
