/*
 * Shows a level by laying a full-colour copy of an icon over a clipped layer, next to a faded
 * copy. show() gives both the same file, colour and area, while setLevel() only moves the clip.
 * create() has to come first, since the other two use the copies unchecked.
 */
#include "charts/types/picture/filled_icon.h"

#include "charts/types/picture/drawing.h"

namespace rillex::charts {

void FilledIcon::create(Sprite& item, Sprite& shapeLayer, const Callback<>& drawn)
{
    const Callback<> levelled(&item, [this, drawn] { // only now its extent is known
        showLevel();
        drawn();
    });
    _fill = shapeLayer.addChild(make<IconCells>(levelled));
    _faded = item.addChildAt(make<IconCells>(drawn), item.childIndex(&shapeLayer) + 1);
    _faded->setAlpha(fadedAlpha);
}

void FilledIcon::show(const ArtworkFile& file, quint32 color, const QRectF& area)
{
    _area = area;
    const int count = area.isEmpty() ? 0 : 1;
    // An empty area takes the cells away instead of leaving some without a size.
    _faded->show({ .file = file, .color = color }, count, area.size());
    _fill->show({ .index = PlaceholderIndex::Outer, .file = file, .color = color }, count, area.size());
    setScale(1);
}

void FilledIcon::setLevel(double part)
{
    _level = std::clamp(part, 0.0, 1.0);
    showLevel();
}

// Most artwork leaves room above and below itself.
void FilledIcon::showLevel() const
{
    Sprite* layer = _fill->parent();
    if (!layer)
        return;
    // The level counts on the drawn artwork, or on the whole area until there is a cell. Artwork
    // 80 high that ends at y = 90 gets, at a level of 0.5, a clip from 50 to 90.
    const QRectF shape = _fill->count() > 0 ? _fill->cell(0).content()->boundsIn(layer).toAlignedRect() : _area;
    const double height = std::trunc(_level * shape.height());
    layer->setClipRect(QRectF(_area.x(), shape.bottom() - height, _area.width(), height));
}

QPainterPath FilledIcon::filledOutline() const
{
    const Sprite* layer = _fill->parent();
    if (!layer || _fill->count() == 0)
        return {};
    QPainterPath band;
    band.addRect(layer->bounds());
    return outlineOf({ _fill->cell(0).content() }, *layer).intersected(band);
}

void FilledIcon::setScale(double scale) const
{
    for (const IconCells* copy : { _faded.get(), _fill.get() }) {
        if (copy->count() > 0)
            copy->setCell(0, _area.topLeft(), 1, scale);
    }
}

} // namespace rillex::charts
