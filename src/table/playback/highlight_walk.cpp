/*
 * Zooms a table's grid in on one highlighted range per step, greys out the rest and points the
 * callout at the range. StepWalk drives it: prepare() takes the list of highlights, showStep()
 * draws the veil and starts the zoom, leaveStep() zooms back out before the next step, and
 * comeToRest() puts the grid back at once. The veil is a child of the grid container, so it is
 * scaled and shifted along with the cells.
 */
#include "table/playback/highlight_walk.h"

#include "grid/features/table_highlights_model.h"
#include "presentation/slide/slide.h"
#include "runtime/time/tween.h"
#include "table/playback/highlight_callout.h"
#include "table/view/grid_table.h"

namespace rillex::table {

namespace {

constexpr double zoomSeconds = 0.5;
constexpr double zoomBackSeconds = 0.3;
constexpr double zoomBackDelay = 0.2;

TweenEnds zoomTo(QPointF place, double scale)
{
    return { { u"x"_s, place.x() }, { u"y"_s, place.y() }, { u"scaleX"_s, scale }, { u"scaleY"_s, scale } };
}

} // namespace

HighlightWalk::HighlightWalk(GridTable& grid) : StepWalk(grid), _grid(grid) {}

void HighlightWalk::leave()
{
    removeCallout();
    _veil->removeFromParent();
}

int HighlightWalk::prepare()
{
    if (_grid.selector().isValidSelection())
        _grid.clearSelector();
    _highlights = _grid.cellModel().highlights().steps();
    if (!_highlights.isEmpty())
        _grid.gridContainer().addChild(_veil);
    return int(_highlights.size());
}

Ref<CalloutBox> HighlightWalk::createCallout()
{
    return make<HighlightCallout>();
}

void HighlightWalk::showStep(int index, const Callback<>& shown)
{
    const Xml step = _highlights.value(index);
    const VOHighlightCell highlight = step ? _grid.cellModel().highlights().voHighlight(step) : VOHighlightCell();
    const QRectF range = boxOf(highlight);
    as<HighlightCallout>(callout())->setLabel(highlight.description);
    _veil->graphics().clear();
    // Without cells there is nothing to veil or zoom, but the step still has to report, or the
    // walk would stay in it.
    if (range.isEmpty())
        return shown();

    veilAllBut(range);
    _grid.setClipRect(QRectF(0, 0, _grid.width(), _grid.height()));
    const QRectF zoomed(range.topLeft() * numAnimationScale, range.size() * numAnimationScale);
    // A range that would outgrow the grid when enlarged is not zoomed, and the callout points at
    // its unscaled place.
    if (zoomed.width() > _grid.width() || zoomed.height() > _grid.height()) {
        pointAt(range);
        return shown();
    }
    const double frame = numAnimationScale * _grid.voTheme().borderGridThickness;
    // The zoom grows from the origin, so a range can only overshoot on the right or at the bottom.
    // With a room of 600, an end at 660 and a frame of 1.5, the shift is 600 - 660 - 1.5 = -61.5,
    // made whole.
    const auto shiftFor = [frame](double end, double room) { return end > room ? toInteger(room - end - frame) : 0; };
    const QPointF shift(shiftFor(zoomed.right(), _grid.width()), shiftFor(zoomed.bottom(), _grid.height()));
    // The callout is placed where the range will be after the zoom, not where it is now.
    pointAt(zoomed.translated(shift));
    tween(&_grid.gridContainer(), duration(zoomSeconds), zoomTo(shift, numAnimationScale),
        { .ease = ease::named(u"Cubic.easeIn"_s), .onComplete = shown });
}

void HighlightWalk::leaveStep(const Callback<>& left)
{
    Sprite& cells = _grid.gridContainer();
    // Cells that were not zoomed need no way back, so the delay is skipped too.
    if (cells.matrix().isIdentity())
        return left();
    tween(&cells, duration(zoomBackSeconds), zoomTo({}, 1), { .delay = zoomBackDelay, .ease = ease::named(u"Cubic.easeOut"_s), .onComplete = left });
}

void HighlightWalk::stopMoving()
{
    stopTweens(&_grid.gridContainer());
}

void HighlightWalk::comeToRest()
{
    _veil->graphics().clear();
    _grid.gridContainer().move(0, 0);
    _grid.gridContainer().setScale(1);
    _grid.setClipRect(std::nullopt); // the strips lie outside
}

QRectF HighlightWalk::boxOf(const VOHighlightCell& highlight) const
{
    // A null rectangle adds nothing to a union, so the box starts with the first cell and stays
    // empty without cells.
    QRectF box;
    for (const VOCellDetails& cell : highlight.voRange.cells)
        box |= _grid.getCellDimensions(cell.rowIndex, cell.columnIndex);
    return box.translated(_grid.rectGridDimensions().topLeft());
}

void HighlightWalk::veilAllBut(const QRectF& range)
{
    Graphics& g = _veil->graphics();
    g.beginFill(0x999999, 0.5);
    g.drawRect(0, 0, _grid.width(), _grid.height());
    g.drawRect(range.x(), range.y(), range.width(), range.height());
    g.endFill();
}

// The callout is placed in its own measure: it has a fixed size, and grows with the slide.
void HighlightWalk::pointAt(const QRectF& range)
{
    const auto* slide = _grid.ancestor<presentation::Slide>();
    const double growth = slide ? slide->growth() : 1;
    // With a growth of 2, a grid of 800 by 400 gives a room of 400 by 200. The place found there
    // is multiplied by 2 again below, together with the callout's scale.
    const QSizeF room = QSizeF(_grid.width(), _grid.height()) / growth;
    if (!callout()->pointAt({ range.topLeft() / growth, range.size() / growth }, room))
        callout()->moveToCorner(room);
    callout()->setScale(growth);
    callout()->move(callout()->x() * growth, callout()->y() * growth);
}

} // namespace rillex::table
