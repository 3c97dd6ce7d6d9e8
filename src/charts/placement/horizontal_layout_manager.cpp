/*
 * Places the texts and the placeholder of a bar in two passes: first each row along the bar, which
 * sets x, then each column across it, which sets y. Along the bar, distances count from the base
 * and xAlongRun() turns them into x, so that one calculation serves both directions of growth.
 * Elements of the top and bottom rows are formatted in the second pass as well, so the ground
 * found there is applied last.
 */
#include "charts/placement/horizontal_layout_manager.h"

namespace rillex::charts {

using namespace ChartConstants;

void HorizontalLayoutManager::prepareElements()
{
    setExactTextFieldSize(element(VOChartLayout::Element::Label));
    setExactTextFieldSize(element(VOChartLayout::Element::Value));
}

void HorizontalLayoutManager::placeElements()
{
    Run run { .length = _shape.width() };
    for (const Row row : { Top, Middle, Bottom }) {
        // Each row begins to push its elements out from the tip again, whatever the row before has
        // pushed out.
        run.outerEdge = run.length;
        // On an inverse bar the first element from the base, if it has to leave the bar, keeps the
        // begin pad as its gap instead of its own hPad.
        placeInsetRun(row, run, _frame.inverse ? std::optional(_horizontalPads.begin) : std::nullopt);
        placeBeyondTip(row, run);
        placeBeforeBase(row);
        placeInCenter(row);
    }
    for (const Column column : { Left, Center, Right }) {
        // Both calls share this edge, and their order matters: insets that do not fit move it up
        // first, and the outside elements then stack above them.
        double upperEdge = _shape.top();
        placeInsetAcross(column, upperEdge);
        placeAbove(column, upperEdge);
        placeBelow(column);
        placeInMiddle(column);
    }
}

// --- Along the bar

double HorizontalLayoutManager::xAlongRun(int distance, int width) const
{
    // x is the element's left edge, so an inverse bar takes off the width as well: on a shape from
    // 0 to 200, distance 10 and width 30 give 160, against 10 on a plain bar.
    return _frame.inverse ? _shape.right() - distance - width : _shape.left() + distance;
}

void HorizontalLayoutManager::placeBeyondTip(Row row, Run& run) const
{
    for (const int index : { 0, 1 }) {
        const Slot* outside = slot(Right, row, Outside, index);
        if (!outside)
            continue;
        // Such an element stands outside the run: it leaves the run's outer edge alone, so index 1
        // is placed as if it were not there.
        if (index == 0 && outside->outerTop) {
            setX(*outside, _frame.unscaleWidth + outside->hPad);
            format(*outside, Ground::Outer);
            alignAcross(*outside, positionLeft);
        } else {
            pushBeyondRun(*outside, run, outside->hPad);
        }
    }
}

// An element that is based on the item begins with the bar instead. Next to a plain bar's base stands index 1, next to an inverse one's 0.
void HorizontalLayoutManager::placeBeforeBase(Row row) const
{
    // Alignment names sides of the screen, so base and tip change places when the bar is inverse.
    const QString& towardsBase = _frame.inverse ? positionLeft : positionRight;
    const QString& towardsTip = _frame.inverse ? positionRight : positionLeft;
    int before = 0;
    for (const int index : _frame.inverse ? std::array { 0, 1 } : std::array { 1, 0 }) {
        const Slot* outside = slot(Left, row, Outside, index);
        if (!outside || outside->hPosItemBased)
            continue;
        // The distance is negative, outside the base. With hPad 7 and width 30 the first element
        // gets -37 and an equal second one -74; on an inverse bar -37 leaves a gap of 7 beyond the
        // right edge.
        before -= outside->hPad + outside->width;
        setX(*outside, xAlongRun(before, outside->width));
        alignAcross(*outside, towardsBase);
    }
    int behind = 0;
    for (const int index : { 0, 1 }) {
        const Slot* based = slot(Left, row, Outside, index);
        if (!based || !based->hPosItemBased)
            continue;
        // Based elements follow one another towards the tip: with hPad 7 and width 30 they begin
        // at 7 and 44.
        setX(*based, xAlongRun(behind + based->hPad, based->width));
        alignAcross(*based, towardsTip);
        behind += based->hPad + based->width;
    }
}

void HorizontalLayoutManager::placeInCenter(Row row) const
{
    if (const Slot* inset = slot(Center, row, Inset, 0))
        setX(*inset, centeredX(*inset));
    if (const Slot* outside = slot(Center, row, Outside, 0)) {
        setX(*outside, centeredX(*outside));
        alignAcross(*outside, positionCenter);
    }
}

// --- Across the bar

void HorizontalLayoutManager::placeAcross(const Slot& slot, double y, Ground ground, const QString& align) const
{
    setY(slot, y);
    format(slot, ground);
    alignDown(slot, align);
}

void HorizontalLayoutManager::placeInsetAcross(Column column, double& upperEdge) const
{
    const auto place = [&](const Slot& slot, bool fits, double inside) {
        // What is too high for the bar goes above it and raises the edge, so that the next one
        // lands higher still.
        if (!fits)
            upperEdge -= slot.vPad + slot.height;
        const double y = fits ? inside : upperEdge;
        placeAcross(slot, y, fits ? Ground::Inner : Ground::Outer, positionTop);
        return y;
    };
    int used = 0;
    double innerEdge = _shape.bottom() - _verticalPads.begin;
    // With a bar of height 40 and a pad of 7, a first element of 20 fits and begins 27 above the
    // bottom. A second one of 20 with vPad 4 needs 44 and goes above the bar.
    if (const Slot* first = slot(column, Bottom, Inset, 0)) {
        innerEdge = place(*first, _verticalPads.begin + first->height < _shape.height(), innerEdge - first->height);
        used = first->height;
    }
    if (const Slot* second = slot(column, Bottom, Inset, 1)) {
        place(*second, used + second->vPad + second->height < _shape.height(), innerEdge - (second->vPad + second->height));
        used += second->height;
    }
    double top = _shape.top();
    if (const Slot* uppermost = slot(column, Top, Inset, 1)) {
        const bool fits = used + uppermost->height < _shape.height();
        place(*uppermost, fits, top);
        top += fits ? uppermost->height + uppermost->vPad : 0;
    }
    // This one is not tested: it stays on the bar, under the uppermost one if that has fitted.
    if (const Slot* below = slot(column, Top, Inset, 0))
        place(*below, true, top);
}

void HorizontalLayoutManager::placeAbove(Column column, double& upperEdge) const
{
    for (const int index : { 0, 1 }) {
        const Slot* above = slot(column, Top, Outside, index);
        if (!above)
            continue;
        // The first one leaves the bar only as a row of its own.
        const bool staysOnBar = index == 0 && above->vPosItemBased;
        // Index 1 claims a row of its own: from an edge at 100, vPad 4 and height 16 put it at 80.
        // Index 0 does so only if it is based on the item horizontally but not vertically.
        if (!staysOnBar && (index == 1 || above->hPosItemBased))
            upperEdge -= above->vPad + above->height;
        placeAcross(*above, staysOnBar ? _shape.top() : upperEdge, Ground::Outer, positionBottom);
    }
}

void HorizontalLayoutManager::placeBelow(Column column) const
{
    double lowerEdge = _shape.bottom();
    // Index 1 lies next to the bar and index 0 beneath it, so they are placed in that order.
    for (const int index : { 1, 0 }) {
        const Slot* below = slot(column, Bottom, Outside, index);
        if (!below)
            continue;
        // An element based on the item ends level with the bar's bottom, so the next one still
        // begins from there.
        const double y = below->vPosItemBased ? _shape.bottom() - below->height : lowerEdge + below->vPad;
        placeAcross(*below, y, Ground::Outer, positionTop);
        lowerEdge = y + below->height;
    }
}

void HorizontalLayoutManager::placeInMiddle(Column column) const
{
    for (const Where where : { Inset, Outside }) {
        for (const int index : { 0, 1 }) {
            if (const Slot* middle = slot(column, Middle, where, index)) {
                // No ground is applied here, so a colour chosen in the pass along the bar stays.
                setY(*middle, centeredY(*middle));
                alignDown(*middle, positionMiddle);
            }
        }
    }
}

} // namespace rillex::charts
