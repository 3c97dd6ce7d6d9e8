/*
 * Draws a bar from artwork in three slices, with one template for both axes. updateDrawArea()
 * renews the mask, takes the artwork and measures the ends; shapeArea() uses these measures to
 * make the family's area slimmer and longer, and drawChartItem() lays the slices out in it.
 * Measuring therefore has to come before drawing. Length that is added for the ends also goes to
 * the series, as the grid has to give up that room.
 */
#include "charts/types/picture/fxg_bar_chart.h"

#include "charts/types/picture/artwork_source.h"
#include "charts/types/picture/drawing.h"

namespace rillex::charts {

namespace {

constexpr int overshootRoom = 200;
constexpr double mostAddedShare = 0.15; // of the range, for ends that every value gets

} // namespace

template <Qt::Orientation axis>
void FXGBarItem<axis>::createChildren()
{
    BandItem<axis>::createChildren();
    this->addChildAt(fxgShape, this->childIndex(this->spHighlightGraphics) + 1);
    shadowIfWhite(*fxgShape, this->_color);
    if (isUpright && (this->_voData->isCombinationChart || this->_voData->hasCombinationChart))
        fxgShape->setAlpha(0.5);
    if (isUpright || drawType() == u"mask") {
        this->fxgMask = this->addChild(make<Sprite>());
        fxgShape->setMask(this->fxgMask);
    }
}

template <Qt::Orientation axis>
void FXGBarItem<axis>::updateDrawArea()
{
    BandItem<axis>::updateDrawArea();
    const int room = this->scaled(overshootRoom);
    // The mask grows only at the value's end, so a bar may overshoot there, while at the base it
    // is still cut off.
    if (this->fxgMask)
        fillRectangle(*this->fxgMask, this->rectViewDimensions.adjusted(0, isUpright ? -room : 0, isUpright ? 0 : room, 0));
    takeArtwork();
    // This reads the sizes of the slices from the shape, so the artwork has to be set before.
    measureEnds();
    if (addedLength() > 0)
        this->series()->setResizeGridValue(addedLength());
}

template <Qt::Orientation axis>
void FXGBarItem<axis>::takeArtwork()
{
    // Artwork is taken once and then kept over layouts. An item without a positive value doesn't
    // ask for any.
    if (xmlFXGShape || this->_numValue <= 0 || !this->chart())
        return;
    const auto artwork = ArtworkSource::of(*this->chart()).artwork({ ArtworkFile::Kind::Asset, this->clipNameForRow() }, this->_color);
    // No result means that the file is still to come; an empty one is an answer too and ends the
    // waiting.
    _awaitsFile = !artwork;
    xmlFXGShape = artwork.value_or(Xml());
    if (xmlFXGShape)
        fxgShape->setData(xmlFXGShape);
}

template <Qt::Orientation axis>
void FXGBarItem<axis>::measureEnds()
{
    const auto slice = [this](const QString& id) { // across the bar, and along it
        const FXGShape::Dimension designed = fxgShape->arrItemsDimension().value(id);
        const QSize size(toInteger(designed.w), toInteger(designed.h));
        // Transposed for a lying bar, so below, width() is across the bar and height() along it on
        // both axes.
        return isUpright ? size : size.transposed();
    };
    const QSize first = slice(isUpright ? u"top"_s : u"left"_s), last = slice(isUpright ? u"bottom"_s : u"right"_s);
    // The thickness at which the ends have their designed length: the wider end, but no more than
    // the middle. Ends of 40 and 36 with a middle of 30 give 30.
    const int reference = std::min(std::max(first.width(), last.width()), slice(u"center"_s).width());
    _designedEndsLength = first.height() + last.height();
    _thickness = toInteger(isUpright ? this->width() : this->height());
    const double range = isUpright ? this->height() : this->width();
    // With a range of 400, a reference of 50 and ends designed 100 long, the bar may be 0.15 * 400
    // * 50 / 100 = 30 thick. Its ends then take 100 * 30 / 50 = 60, which is 15% of the range.
    if (drawType().isEmpty() && _designedEndsLength > 0 && reference > 0)
        _thickness = std::min(_thickness, toInteger(mostAddedShare * range * reference / _designedEndsLength));
    // These are whole numbers, so multiplying first keeps the loss below one pixel.
    _endsLength = reference > 0 ? _designedEndsLength * _thickness / reference : 0;
    this->viewWidth = toInteger(fxgShape->artworkSize().width());
    this->viewHeight = toInteger(fxgShape->artworkSize().height());
}

// Ends that take more than a small part of the range would tell more than the value, so the bar gets slimmer.
template <Qt::Orientation axis>
QRectF FXGBarItem<axis>::shapeArea() const
{
    QRectF shape = BandItem<axis>::shapeArea();
    const double margin = std::trunc(((isUpright ? shape.width() : shape.height()) - _thickness) / 2);
    if (isUpright)
        shape = { shape.x() + margin, shape.y(), double(_thickness), shape.height() };
    else
        shape = { shape.x(), shape.y() + margin, shape.width(), double(_thickness) };
    const double range = isUpright ? this->height() : this->width();
    const int added = addedLength();
    if (added == 0 || range <= 0)
        return shape;
    // The value's length shrinks to the range that is left, and the ends come on top. In a range
    // of 400 with 60 added, a top at 200 moves to 200 * 340 / 400 = 170, so a bar of 200 becomes
    // 230 long, and a full one still ends at the top.
    if (isUpright)
        shape.setTop(std::trunc(shape.top() * (range - added) / range));
    else
        shape.setWidth(std::trunc(added + shape.width() * (range - added) / range));
    return shape;
}

template <Qt::Orientation axis>
void FXGBarItem<axis>::drawChartItem()
{
    if (!xmlFXGShape || !this->isValidValue())
        return;
    const QRectF shape = shapeArea();
    const double length = std::max(isUpright ? shape.height() : shape.width(), 0.0);
    // Without added ends, the slices are laid out at least as long as both ends. A value of 30
    // with ends of 60 is laid out at 60, and "scale" then squashes it by 0.5.
    const double laidOut = std::max<double>(length, addedLength() > 0 ? 0 : std::max(_designedEndsLength, _endsLength));
    const double squash = drawType() == u"scale" && laidOut > 0 ? length / laidOut : 1;
    if (isUpright) {
        fxgShape->setScaleY(squash);
        fxgShape->move(shape.left(), shape.top());
        fxgShape->updateDisplayItems(shape.width(), laidOut);
    } else {
        fxgShape->setScaleX(squash);
        // The right end stays at the value, so whatever is longer than the value reaches out to
        // the left, past the base.
        fxgShape->move(shape.right() - laidOut * squash, shape.top());
        fxgShape->updateDisplayItems(laidOut, shape.height());
    }
    showAtOnce(*fxgShape);
}

template <Qt::Orientation axis>
QList<DisplayObject*> FXGBarItem<axis>::colorGraphics() const
{
    return { fxgShape->colorGraphic().cbegin(), fxgShape->colorGraphic().cend() };
}

template <Qt::Orientation axis>
Sprite* FXGBarItem<axis>::chartHighlightGraphics(const QImage& pattern)
{
    QPainterPath box;
    box.addRect(this->rectViewDimensions);
    // outlineOf() knows nothing of masks, so the box cuts off what lies outside the item's view.
    return this->drawStripes(outlineOf(colorGraphics(), *this).intersected(box), pattern, BaseSeriesItem::Stripes::AlsoOnOutline);
}

// The members are defined here and not in the header, so both axes have to be instantiated here
// for other files to link.
template class FXGBarItem<Qt::Vertical>;
template class FXGBarItem<Qt::Horizontal>;

} // namespace rillex::charts
