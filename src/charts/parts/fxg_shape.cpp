/*
 * Has a renderer draw the artwork into a child sprite, records each slice with its designed box,
 * and places the slices anew for every size. The end of the drawing and a new size both lead to
 * scaleArtwork(). Its first run puts the layout off by a timer, later ones go straight to
 * updateCenterDimensions(), which chooses one of three layouts and dispatches the event. Within a
 * layout the center comes last, because its place is read from the left and top slices as they
 * stand by then.
 */
#include "charts/parts/fxg_shape.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "fxg/elements/containers.h"
#include "fxg/fxg_renderer.h"
#include "runtime/time/timer.h"

namespace rillex::charts {

namespace {

constexpr double firstLayoutDelay = 20; // milliseconds

const QString topLeft = u"topLeft"_s;
const QString top = u"top"_s;
const QString topRight = u"topRight"_s;
const QString left = u"left"_s;
const QString center = u"center"_s;
const QString right = u"right"_s;
const QString bottomLeft = u"bottomLeft"_s;
const QString bottom = u"bottom"_s;
const QString bottomRight = u"bottomRight"_s;

// The result is a list of its own, so collect() can remove children from the slice while it walks
// through them.
template <typename T>
QList<T*> childrenOf(const Sprite& parent)
{
    QList<T*> found;
    for (const Ref<DisplayObject>& child : parent.children()) {
        if (T* wanted = as<T>(child.get()))
            found.append(wanted);
    }
    return found;
}

// A slice that was designed without a size can't be stretched.
double stretch(double room, double designed)
{
    return designed > 0 ? room / designed : 1;
}

} // namespace

FXGShape::FXGShape() : _fxgSprite(make<Sprite>()), _renderer(make<fxg::FXGRenderer>())
{
    addChild(_fxgSprite);
}

// The header only forward-declares the renderer and the slice type, so the destructor stands here,
// where both are complete.
FXGShape::~FXGShape() = default;

// Drops everything that belongs to the former artwork but keeps _size, so the new one is fitted to
// the size that was asked for last.
void FXGShape::setData(const Xml& artwork)
{
    _fxgSprite->removeChildren();
    _fxgSprite->graphics().clear();
    _slices.clear();
    _dimensions.clear();
    _colorGraphic.clear();
    _artworkSize = { fxg::valueOr(artwork.number(u"viewWidth"_s), 0), fxg::valueOr(artwork.number(u"viewHeight"_s), 0) };

    // The listener is added before the rendering starts, so an event sent during renderElement()
    // is heard too.
    _renderer->addEventListener(fxg::FXGRenderer::EVENT_DRAW_COMPLETE, { this, &FXGShape::artworkDrawn });
    _renderer->renderElement(artwork, _fxgSprite);
    for (const Sprite* root : childrenOf<Sprite>(*_fxgSprite)) {
        for (const Sprite* group : childrenOf<Sprite>(*root)) {
            for (fxg::FXGPlacedElement* slice : childrenOf<fxg::FXGPlacedElement>(*group))
                collect(*slice);
        }
    }
}

// Slices are found by their id, so of two with the same id only the later one is placed. Colour
// paths are gathered from both.
void FXGShape::collect(fxg::FXGPlacedElement& slice)
{
    for (DisplayObject* path : childrenOf<DisplayObject>(slice)) {
        if (path->name() == STR_PATH_1)
            _colorGraphic.append(path);
        else if (_isMask)
            slice.removeChild(path);
    }
    slice.w = fxg::valueOr(slice.w, 0);
    slice.h = fxg::valueOr(slice.h, 0);
    const QRectF box(fxg::valueOr(slice.x(), 0), fxg::valueOr(slice.y(), 0), slice.w, slice.h);
    _slices.insert(slice.id, &slice);
    // The last two are distances from the far edges: in an artwork 100 wide, a slice at x 10 with
    // a width of 30 has 60 to its right.
    _dimensions.insert(slice.id, { box.x(), box.y(), slice.w, slice.h, _artworkSize.width() - box.right(), _artworkSize.height() - box.bottom() });
}

void FXGShape::artworkDrawn()
{
    // Listening ends with the first event; setData() starts it again for the next artwork.
    _renderer->removeEventListenersOf(this);
    scaleArtwork();
}

void FXGShape::updateDisplayItems(double width, double height)
{
    _size = QSizeF(fxg::valueOr(width, 0), fxg::valueOr(height, 0));
    scaleArtwork();
}

void FXGShape::scaleArtwork()
{
    // Both sides must be above 0, since they are divisors here and in the layouts.
    if (_artworkSize.isEmpty())
        return;
    // This plain stretch is final for a slice that the chosen layout doesn't place, such as one
    // with another id. The others get their own scale in place().
    if (_size) {
        for (const auto& slice : std::as_const(_slices)) {
            slice->setScaleX(_size->width() / _artworkSize.width());
            slice->setScaleY(_size->height() / _artworkSize.height());
        }
    }
    // Only the first run hides the shape and waits. updateCenterDimensions() makes it visible
    // again, whichever call reaches it first.
    if (!std::exchange(_awaitsFirstScaling, false))
        return updateCenterDimensions();
    setVisible(false);
    callLater(firstLayoutDelay, { this, &FXGShape::updateCenterDimensions });
}

void FXGShape::updateCenterDimensions()
{
    setVisible(true);
    if (_size && !_artworkSize.isEmpty()) {
        placeCorners(*_size);
        // Four corners make a frame, and one missing corner rules it out. Then left or right wins
        // over top or bottom, and artwork with none of these keeps its plain stretch. The event
        // below goes out even if there is no size yet and nothing was placed.
        if (has(topLeft) && has(topRight) && has(bottomLeft) && has(bottomRight))
            placeFrame(*_size);
        else if (has(left) || has(right))
            placeAcross(*_size);
        else if (has(top) || has(bottom))
            placeDown(*_size);
    }
    dispatch<TavroEvent>(ChartEventConstants::EVENT_CHART_FXGRENDER_COMPLETED);
}

void FXGShape::placeCorners(QSizeF size)
{
    // Corners keep their designed size and only move: at a width of 200, a right corner 12 wide
    // stands at 188. An absent one is skipped by place().
    place(topLeft, { 0, 0 }, 1, 1);
    place(topRight, { size.width() - designedWidth(topRight), 0 }, 1, 1);
    place(bottomLeft, { 0, size.height() - designedHeight(bottomLeft) }, 1, 1);
    place(bottomRight, { size.width() - designedWidth(bottomRight), size.height() - designedHeight(bottomRight) }, 1, 1);
}

void FXGShape::placeFrame(QSizeF size)
{
    const double width = size.width();
    const double height = size.height();
    place(left, { 0, designedHeight(topLeft) }, 1, stretchDown(left, topLeft, bottomLeft, height, 1));
    // An edge fills what its two corners leave: at a width of 200 with corners of 10, a top slice
    // designed 80 wide is scaled by 180 / 80 = 2.25.
    place(top, { designedWidth(topLeft), 0 }, stretchAcross(top, topLeft, topRight, width, 1), 1);
    place(right, { width - designedWidth(right), designedHeight(top) }, 1, stretchDown(right, topRight, bottomRight, height, 1));
    place(bottom, { designedWidth(bottomLeft), height - designedHeight(bottom) }, stretchAcross(bottom, bottomLeft, bottomRight, width, 1), 1);
    place(center, centerOrigin(), stretchAcross(center, left, right, width, 1), stretchDown(center, top, bottom, height, 1));
}

void FXGShape::placeAcross(QSizeF size)
{
    // The ends grow evenly with the height, so they keep their proportions. Artwork 50 high shown
    // at 100 gives a scale of 2: ends of 10 take 20 each, and at a width of 280 a center designed
    // 60 wide is stretched by 240 / 60 = 4.
    const double scale = size.height() / _artworkSize.height();
    place(left, { 0, 0 }, scale, scale);
    place(right, { size.width() - designedWidth(right) * scale, 0 }, scale, scale);
    place(center, centerOrigin(), stretchAcross(center, left, right, size.width(), scale), scale);
}

void FXGShape::placeDown(QSizeF size)
{
    // The same as placeAcross() turned a quarter: the width sets the scale, and the center takes
    // up the rest of the height.
    const double scale = size.width() / _artworkSize.width();
    place(top, { 0, 0 }, scale, scale);
    place(bottom, { 0, size.height() - designedHeight(bottom) * scale }, scale, scale);
    place(center, centerOrigin(), scale, stretchDown(center, top, bottom, size.height(), scale));
}

double FXGShape::stretchAcross(const QString& id, const QString& before, const QString& after, double room, double endScale) const
{
    // This matters for the center of a frame: without a left and a right slice it keeps its
    // designed width. In the other calls at least one neighbour exists.
    if (!has(before) && !has(after))
        return 1;
    return stretch(room - (designedWidth(before) + designedWidth(after)) * endScale, designedWidth(id));
}

double FXGShape::stretchDown(const QString& id, const QString& before, const QString& after, double room, double endScale) const
{
    if (!has(before) && !has(after))
        return 1;
    return stretch(room - (designedHeight(before) + designedHeight(after)) * endScale, designedHeight(id));
}

// Where the left and the top slice end now: as display objects they answer their place, not the artwork's.
QPointF FXGShape::centerOrigin() const
{
    // The designed size times the present scale gives the end: a left slice at 0, designed 10 wide
    // and scaled by 2, puts the center at 20. An absent slice counts as 0.
    const DisplayObject* leftSlice = _slices.value(left);
    const DisplayObject* topSlice = _slices.value(top);
    return {
        leftSlice ? leftSlice->x() + designedWidth(left) * leftSlice->scaleX() : 0,
        topSlice ? topSlice->y() + designedHeight(top) * topSlice->scaleY() : 0,
    };
}

void FXGShape::place(const QString& id, QPointF position, double scaleX, double scaleY)
{
    // An unknown id gives a null reference, so the layouts can name slices that the artwork
    // doesn't have.
    const Ref<DisplayObject> slice = _slices.value(id);
    if (!slice)
        return;
    slice->move(position.x(), position.y());
    slice->setScaleX(scaleX);
    slice->setScaleY(scaleY);
}

} // namespace rillex::charts
