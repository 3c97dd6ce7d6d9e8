/*
 * Walks a display tree and turns it into items of a paint list, leaving out what misses the parts
 * to be painted or costs too much. paint() decides whether paintContent() writes an object
 * straight into the list or paintLayer() makes a picture of it first, for filters, for masks that
 * are not upright rectangles and for groups that fade as one. A layer's own list is written at
 * once by an inner painter on the same budget, but its pixels are made later, in finishLayers(),
 * inner layers before outer ones.
 */
#include "runtime/display/tree_painter.h"

#include "runtime/display/fade_group.h"
#include "runtime/paint/bands.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/pixels.h"

#include <numeric>

namespace rillex {

// The list of parts is kept by reference and must outlive the painter.
TreePainter::TreePainter(PaintList& list, const QList<QRect>& parts, Layers layers, Budget& budget)
    : _list(list), _parts(parts), _layers(layers), _budget(budget)
{
    for (const QRect& part : parts)
        _allParts |= part;
}

// Nothing takes all that is left, so that a title still shows on top of endless artwork.
bool TreePainter::affords(qint64 pixels) const
{
    // With 4000 left, a cost of 1000 passes and 1001 does not.
    return pixels <= _budget.left() / 4;
}

bool TreePainter::spend(qint64 pixels)
{
    return _budget.spend(affords(pixels) ? pixels : Budget::tooMuch);
}

// Tells quickly of most objects that they have nothing to do with what is painted.
bool TreePainter::isNear(const QRectF& area, double reach) const
{
    const double margin = reach + 2; // pixels are counted whole
    // Compares with the one box around all parts, so an object in a gap between two parts passes
    // here and is only turned away by touches().
    return area.left() - margin < _allParts.right() && area.right() + margin > _allParts.left() && area.top() - margin < _allParts.bottom()
        && area.bottom() + margin > _allParts.top();
}

bool TreePainter::touches(const QRect& area) const
{
    return std::any_of(_parts.cbegin(), _parts.cend(), [&area](const QRect& part) { return part.intersects(area); });
}

static QRect pixelsOf(const QRectF& area, int reach)
{
    return pixelsOf(area).adjusted(-reach - 1, -reach - 1, reach + 1, reach + 1);
}

// Clips nothing: the area must lie inside the source and fit into the target at that place.
static void copyPixels(const QImage& from, const QRect& area, QImage& to, QPoint place)
{
    const Surface surface(to);
    const Pixels pixels(from);
    forEachRow(area.size(), [&](int y) { std::copy_n(pixels.row(area.y() + y) + area.x(), area.width(), surface.row(place.y() + y) + place.x()); });
}

static QImage copyOf(const QImage& image, const QRect& area)
{
    QImage copy = newImage(area.size(), image.format());
    if (!copy.isNull())
        copyPixels(image, area, copy, {});
    return copy;
}

// Writes into the image's own memory even after a paint list has come to share it.
static QImage viewOf(QImage& image)
{
    // bits() detaches a shared image, so the view must be taken before the list gets the picture.
    // It owns nothing and lasts only as long as that memory.
    return QImage(image.bits(), image.width(), image.height(), image.bytesPerLine(), image.format());
}

// Uniting outlines costs far more than comparing them, and a mask is asked for its outline whenever it is painted.
static QPainterPath united(const QList<QPainterPath>& pieces)
{
    constexpr int mostRemembered = 64;
    static thread_local QList<std::pair<QList<QPainterPath>, QPainterPath>> latest;
    if (pieces.size() < 2)
        return pieces.value(0);
    // A hit keeps its place in the list, so what drops out at 64 entries is the union that was
    // made longest ago.
    const auto known = std::ranges::find_if(latest, [&](const auto& entry) { return entry.first == pieces; });
    if (known != latest.end())
        return known->second;
    QPainterPath whole;
    for (const QPainterPath& piece : pieces)
        whole |= piece;
    if (latest.size() == mostRemembered)
        latest.removeLast();
    latest.prepend({ pieces, whole });
    return whole;
}

// Everything that the object and its descendants fill and show, in the object's own coordinates.
QPainterPath TreePainter::outline(const DisplayObject& object)
{
    QList<QPainterPath> pieces { object.ownOutline() };
    if (const Sprite* parent = object.container()) {
        for (const Ref<DisplayObject>& child : parent->children()) {
            // Only children are tested for being masks: the walk starts at a mask, which must give
            // its outline all the same.
            if (child->_visible && !child->_maskedObject)
                pieces.append(child->matrix().map(TreePainter::outline(*child)));
        }
    }
    // With the empty ones gone, a single piece that is left needs no uniting.
    pieces.removeIf([](const QPainterPath& piece) { return piece.isEmpty(); });
    QPainterPath outline = united(pieces);
    if (object._clipRect) {
        QPainterPath clip;
        clip.addRect(*object._clipRect);
        outline = outline.intersected(clip);
    }
    // The identity in place of a device matrix gives the mask in the object's own coordinates.
    return object.mask() ? outline.intersected(maskPath(object, {})) : outline;
}

// What the object's mask lets through, in device pixels.
QPainterPath TreePainter::maskPath(const DisplayObject& object, const QTransform& toDevice)
{
    const DisplayObject* mask = object.mask();
    static_cast<void>(mask->worldMatrix()); // both are known from now on, so that their next move is noticed
    static_cast<void>(object.worldMatrix());
    // The search starts at the object itself, so that a mask among its own descendants is found
    // too.
    const DisplayObject* common = &object;
    while (common && !mask->isWithin(common))
        common = common->parent();
    // Goes up from the mask to the common ancestor and down into the object: with the mask at x 30
    // and the object at x 10 of one parent, the mask's origin lies at 20 in the object.
    return (mask->matrixTo(common) * object.matrixTo(common).inverted() * toDevice).map(outline(*mask));
}

static bool fadesAsOne(const DisplayObject& object, const ColorTransform& looks)
{
    // Overlapping children would show through one another if each were faded alone. At full alpha
    // that cannot happen, and the layer is saved.
    const auto* group = looks.alphaMultiplier < 1 ? as<FadeGroup>(&object) : nullptr;
    return group && group->fadesAsOne();
}

void TreePainter::paint(DisplayObject& object, const QTransform& parentToDevice, const ColorTransform& colors, const QRect& outerClip)
{
    if (!object._visible || object._alpha <= 0 || object._maskedObject)
        return;
    const QRectF area = object.paintedArea(); // measures, which the filters' reach needs too
    const QTransform toDevice = object.matrix() * parentToDevice;
    const QRectF shown = toDevice.mapRect(area);
    QRect clip = outerClip;
    // The cheap test comes first. An object wholly outside the clip leaves an empty rectangle,
    // which touches no part.
    if (shown.isNull() || !isNear(shown, object._filterReach) || !touches(pixelsOf(shown, object._filterReach) & clip))
        return;

    QPainterPath mask;
    if (object.mask()) {
        mask = maskPath(object, toDevice);
        if (mask.boundingRect().isEmpty())
            return;
        // An upright rectangle can do its work as a clip, without a layer. Clearing the path is
        // what keeps it from asking for one below.
        if (isUprightRectangle(mask)) {
            clip &= nearestPixels(mask.boundingRect());
            mask.clear();
        }
    }
    // The object's own colour transform is not in here: a layer has it in its pixels, while these
    // looks are applied as the picture is added. So a fade does not redraw the layer.
    const ColorTransform looks = ColorTransform::fade(object._alpha).within(colors);
    if (!mask.isEmpty() || !object._filters.isEmpty() || fadesAsOne(object, looks))
        return paintLayer(object, toDevice, mask, looks, clip);
    // The object needs no layer any more. A single drawing leaves alone what the stage has kept.
    if (_layers == Layers::Keep)
        object._layer.reset();
    paintContent(object, toDevice, object._colorTransform.within(looks), clip);
}

// Large trees don't fit into the processor's cache: the next child is fetched while this one is painted.
static void fetch(const DisplayObject* object)
{
    constexpr size_t cacheLine = 64;
    // A prefetch faults on no address, so it may run past the end of an object that is smaller
    // than a Sprite.
    for (size_t offset = 0; offset < sizeof(Sprite); offset += cacheLine)
        __builtin_prefetch(reinterpret_cast<const char*>(object) + offset);
}

void TreePainter::paintItself(DisplayObject& object, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip)
{
    const std::vector<PaintItem>& items = _list.items();
    const size_t before = items.size();
    object.paintItself(_list, toDevice, colors, clip);
    // The cost is known only once the items are written, so they go in first and are cut off again
    // if they are too dear. The children still get their turn afterwards.
    const qint64 cost
        = std::accumulate(items.begin() + before, items.end(), qint64(0), [](qint64 sum, const PaintItem& item) { return sum + costOf(item); });
    if (!spend(cost))
        _list.keepFirst(before);
}

void TreePainter::paintContent(DisplayObject& object, const QTransform& toDevice, const ColorTransform& colors, const QRect& outerClip)
{
    QRect clip = outerClip;
    // For a turned object this is the upright box around its clip rectangle.
    if (object._clipRect)
        clip &= nearestPixels(toDevice.mapRect(*object._clipRect));
    if (clip.isEmpty())
        return;
    paintItself(object, toDevice, colors, clip);
    if (const Sprite* parent = object.container()) {
        const QList<Ref<DisplayObject>>& children = parent->children();
        for (qsizetype i = 0; i < children.size(); ++i) {
            if (i + 1 < children.size())
                fetch(children.at(i + 1));
            paint(*children.at(i), toDevice, colors, clip);
        }
    }
}

void TreePainter::paintLayer(
    DisplayObject& object, const QTransform& toDevice, const QPainterPath& mask, const ColorTransform& colors, const QRect& clip)
{
    // Dies at the end of this call, which is why dropped layers must get their pixels before it
    // returns: the postponed work refers to the layer.
    std::unique_ptr<Layer> dropped;
    std::unique_ptr<Layer>& layer = _layers == Layers::Keep ? object._layer : dropped;
    if (!layer)
        layer = std::make_unique<Layer>();

    const QTransform& former = layer->toDevice;
    const bool sameScale
        = former.m11() == toDevice.m11() && former.m12() == toDevice.m12() && former.m21() == toDevice.m21() && former.m22() == toDevice.m22();
    const bool inPlace = former == toDevice && (layer->whole || layer->clip.contains(clip));
    const bool usable = !layer->content.isNull() && layer->colors == object._colorTransform && (inPlace || (sameScale && layer->whole));
    // A whole layer that has only moved serves as it is. A stale one can be refreshed only in
    // place, because the parts are matched with its old position.
    if (!usable || (layer->isStale && !(inPlace && refreshLayer(*layer, object, clip))))
        drawLayer(*layer, object, toDevice, clip);
    // Without a mask the object still shows, though unfiltered. With one it is left out, since
    // what the mask hides would appear.
    if (layer->content.isNull()) // there is no room for it
        return mask.isEmpty() ? paintContent(object, toDevice, object._colorTransform.within(colors), clip) : void();
    if (_layers == Layers::Drop || colors.changesColors() || colors.alphaOffset != 0) // the list tints a picture as it takes it
        finishLayers();

    // Pictures move by whole pixels: from 10.25 to 13.5 is 3.25, so it moves by 3, stands for
    // 13.25 and counts as beside its place. The layer keeps its old matrix, so roundings don't add
    // up.
    const QPoint moved(qRound(toDevice.dx() - layer->toDevice.dx()), qRound(toDevice.dy() - layer->toDevice.dy()));
    const QPoint position = layer->area.topLeft() + moved;
    layer->isBeside = layer->toDevice * QTransform::fromTranslate(moved.x(), moved.y()) != toDevice;
    if (mask.isEmpty())
        _list.add(layer->content, QTransform::fromTranslate(position.x(), position.y()), colors, clip);
    else
        _list.addCutOut(layer->content, position, mask, colors, clip);
}

static qint64 pixelCount(QSize size)
{
    // Widened before multiplying, as 65536 by 65536 would overflow an int.
    return qint64(size.width()) * size.height();
}

// A layer that is whole still serves after it has moved, but takes more memory and time than the part that shows.
static bool isWorthWhole(QSize whole, QSize visible)
{
    constexpr qint64 mostPixels = 16 << 20;
    // Where 500 by 400 pixels are visible, a layer of 1000 by 800 is still made whole, and one
    // 1001 wide is not.
    return whole.width() <= 2 * visible.width() && whole.height() <= 2 * visible.height() && pixelCount(whole) <= mostPixels;
}

void TreePainter::drawLayer(Layer& layer, DisplayObject& object, const QTransform& toDevice, const QRect& clip)
{
    const int reach = object._filterReach;
    // Filters draw on pixels up to their reach outside the clip.
    const QRect visible = clip.adjusted(-reach, -reach, reach, reach);
    // Must be worked out before the fields below are overwritten.
    const bool changesInPlace = layer.isStale && layer.toDevice == toDevice;
    layer.extent = pixelsOf(toDevice.mapRect(object.paintedArea()), reach);
    layer.whole = isWorthWhole(layer.extent.size(), visible.size()) && affords(pixelCount(layer.extent.size()) * filterPasses(object._filters));
    layer.area = layer.whole ? layer.extent : layer.extent & visible;
    layer.clip = clip;
    layer.toDevice = toDevice;
    layer.colors = object._colorTransform;
    layer.isStale = false;
    layer.plain = layer.content = QImage(); // their memory serves again
    const QList<Filter>& filters = object._filters;
    // The unfiltered copy doubles the memory, so only an object that changes in place gets one.
    // Its first change therefore draws the layer anew, and later ones can be refreshed.
    const bool keepsPlain = changesInPlace && !filters.isEmpty();
    const qint64 pixels = pixelCount(layer.area.size());
    Held held(Charge::HeldBytes, pixels * sizeof(QRgb) * (keepsPlain ? 2 : 1));
    // On this return the content is null, which makes paintLayer() do without the layer and try
    // again next time.
    if (!spend(held ? pixels * filterPasses(filters) : Budget::tooMuch))
        return;
    layer.content = newImage(layer.area.size(), QImage::Format_ARGB32_Premultiplied);
    if (layer.content.isNull())
        return;
    layer.content = keeping(std::move(held), std::move(layer.content));
    postpone(layer, object, layer.content.rect(), [&layer, content = viewOf(layer.content), filters, keepsPlain](const PaintList& list) mutable {
        rillex::paint(list, content, { list.area() }, 0);
        // Must come before the filters, which overwrite the content.
        if (keepsPlain)
            layer.plain = copyOf(content, content.rect());
        applyFilters(content, filters);
    });
}

// Writes a list of what a part of the layer shows before it is filtered.
void TreePainter::postpone(const Layer& layer, DisplayObject& object, const QRect& part, std::function<void(const PaintList&)> makePixels)
{
    const QList<QRect> parts { part };
    auto list = std::make_unique<PaintList>(part);
    // Puts the area's corner at the image's origin: with the area at (40, 25), the device point
    // (45, 30) falls on pixel (5, 5).
    const QTransform toImage = layer.toDevice * QTransform::fromTranslate(-layer.area.x(), -layer.area.y());
    TreePainter inner(*list, parts, _layers, _budget);
    // The clip is the whole image and not just the part, because nested layers remember it and may
    // have to serve another part next time.
    inner.paintContent(object, toImage, layer.colors, layer.content.rect());
    _unfinished.push_back({ std::move(list), std::move(inner._unfinished), std::move(makePixels) });
}

void TreePainter::finish(std::vector<Unfinished>& layers)
{
    inParallel(int(layers.size()), [&layers](int i) {
        // The layer's list shows the inner pictures, so these must be ready first. Layers side by
        // side don't show each other.
        finish(layers[i].inner);
        layers[i].makePixels(*layers[i].list);
    });
}

void TreePainter::finishLayers()
{
    finish(_unfinished);
    _unfinished.clear();
}

// Whatever has changed lies in the parts that are being painted.
bool TreePainter::refreshLayer(Layer& layer, DisplayObject& object, const QRect& clip)
{
    // What is painted anew must be unfiltered. Without filters that is the content itself.
    QImage& plain = object._filters.isEmpty() ? layer.content : layer.plain;
    const int reach = object._filterReach;
    // An object whose painted area has changed no longer fits the image.
    if (plain.isNull() || layer.extent != pixelsOf(layer.toDevice.mapRect(object.paintedArea()), reach))
        return false;

    const auto around = [reach, whole = plain.rect()](const QRect& part) { return part.adjusted(-reach, -reach, reach, reach) & whole; };
    QList<QRect> changed;
    QRect drawn; // filters look around a pixel
    for (const QRect& part : _parts) {
        const QRect inside = part.translated(-layer.area.topLeft()) & plain.rect();
        if (inside.isEmpty())
            continue;
        changed.append(inside);
        drawn |= around(inside);
    }
    // Nothing is painted here, so the layer stays stale.
    if (changed.isEmpty())
        return true;
    postpone(
        layer, object, drawn, [&plain, content = viewOf(layer.content), filters = object._filters, changed, around](const PaintList& list) mutable {
            if (filters.isEmpty())
                return rillex::paint(list, content, { list.area() }, 0);
            rillex::paint(list, plain, { list.area() }, 0);
            for (const QRect& part : std::as_const(changed)) {
                // With a reach of 4, a part of 10 by 10 at (20, 20) is filtered as a piece of 18
                // by 18 from (16, 16). Only its middle, at (4, 4), goes back, as the rim lacks its
                // neighbours.
                QImage piece = copyOf(plain, around(part));
                applyFilters(piece, filters);
                copyPixels(piece, part.translated(-around(part).topLeft()), content, part.topLeft());
            }
        });
    layer.isStale = false;
    layer.whole = false; // what does not show may have changed too
    // From now on the layer serves only in place and for clips within this one, until drawLayer()
    // makes it anew.
    layer.clip = clip;
    return true;
}

} // namespace rillex
