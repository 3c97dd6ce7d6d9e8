/*
 * Turns changes in the display tree into repainted areas of one kept picture. Areas gather in
 * _damage, reported directly or found by collectTouched() from marks on the objects; update()
 * takes them on the frame's paint step, has a TreePainter fill a PaintList and paints that list
 * over the background. drawInto() uses the same painter for an image of the caller's and leaves
 * the stage's picture alone.
 */
#include "runtime/display/renderer.h"

#include "runtime/display/layer.h"
#include "runtime/display/stage.h"
#include "runtime/display/tree_painter.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/pixels.h"
#include "runtime/time/frames.h"
#include "runtime/xml/author_log.h"

namespace rillex {

// More damaged areas than this are joined: each costs a walk through the tree.
static constexpr int mostAreas = 8;

Renderer::Renderer(Stage& stage) : _stage(stage)
{
    Frames::add(FrameStep::Paint, { &stage, [this](double) { update(); } });
}

void Renderer::damageAll()
{
    // One area replaces the whole list, which also keeps it free of overlaps.
    _damage = { QRect(QPoint(), _stage.size()) };
    Frames::request();
}

static qint64 pixels(const QRect& area)
{
    return qint64(area.width()) * area.height();
}

void Renderer::damage(const QRectF& stageArea)
{
    if (stageArea.isNull())
        return;
    QRect area = pixelsOf(stageArea) & QRect(QPoint(), _stage.size());
    if (area.isEmpty())
        return;

    // The areas must not overlap: threads paint them side by side.
    for (qsizetype i = 0; i < _damage.size();) {
        if (_damage.at(i).contains(area))
            return;
        if (_damage.at(i).intersects(area)) {
            // The joined area can reach others that the smaller one missed, so the search starts
            // over.
            area |= _damage.takeAt(i);
            i = 0;
        } else {
            ++i;
        }
    }
    if (_damage.size() < mostAreas) {
        _damage.append(area);
        return;
    }
    // With the list full, the new area joins the one that grows by the fewest pixels. The union
    // contains that entry, so the inner call takes it out before adding the union, and the list
    // gets no longer.
    const auto nearest = std::min_element(_damage.cbegin(), _damage.cend(),
        [&area](const QRect& one, const QRect& other) { return pixels(one | area) - pixels(one) < pixels(other | area) - pixels(other); });
    damage(QRectF(*nearest | area));
}

void Renderer::collectTouched(DisplayObject& object)
{
    // A layer that was beside its place is drawn anew in it, and what has not changed comes along.
    const bool shifts = object._layer && object._layer->isStale && object._layer->isBeside;
    // The exchange stands first so that the mark is cleared even where the layer alone is reason
    // enough.
    if (std::exchange(object._touched, false) || shifts)
        damage(object.shownBounds());
    if (!std::exchange(object._touchedBelow, false))
        return;
    // container() is used unchecked: _touchedBelow may be set only on an object that is a
    // container.
    for (const Ref<DisplayObject>& child : object.container()->children())
        collectTouched(*child);
}

static Budget budgetFor(QSize picture)
{
    constexpr int usualLayers = 60; // slides that people make have a tenth of it
    // A picture of 1000 by 500 gets 30,000,000 pixels. The product is made in 64 bits, since an
    // int would overflow with large pictures.
    return Budget(Charge::FramePixels, usualLayers * qint64(picture.width()) * picture.height());
}

const QList<QRect>& Renderer::update()
{
    _lastPainted.clear();
    if (_picture.size() != _stage.size()) {
        _picture = newImage(_stage.size(), QImage::Format_RGB32);
        damageAll();
    }
    collectTouched(_stage);
    if (_damage.isEmpty() || _picture.isNull())
        return _lastPainted;

    // Taken out before painting, so that damage reported meanwhile waits for the next update.
    _lastPainted = std::exchange(_damage, {});
    QRect area;
    for (const QRect& part : std::as_const(_lastPainted))
        area |= part;
    PaintList list(area);
    Budget budget = budgetFor(_stage.size());
    TreePainter painter(list, _lastPainted, TreePainter::Layers::Keep, budget);
    painter.paint(_stage, {}, {}, _picture.rect());
    painter.finishLayers();
    // Logged when a frame begins to leave something out, not again while the following frames do
    // so too.
    if (!std::exchange(_leavesOut, budget.isExceeded()) && _leavesOut)
        logFaultInSight(u"More is drawn here than can be painted in time: some of it isn't shown"_s);
    paint(list, _picture, _lastPainted, 0xff000000 | _stage.background());
    GlyphCache::instance().trim();
    ++_paintCount;
    _painted(_lastPainted);
    return _lastPainted;
}

void drawInto(QImage& image, DisplayObject& object, const QTransform& matrix, const ColorTransform& colors, const QRect& clip)
{
    // A null clip stands for the whole image.
    const QList<QRect> parts { clip.isNull() ? image.rect() : clip & image.rect() };
    if (parts.first().isEmpty())
        return;
    PaintList list(parts.first());
    Budget budget = budgetFor(image.size());
    TreePainter(list, parts, TreePainter::Layers::Drop, budget).paintContent(object, matrix, colors, parts.first());
    paintOver(list, image, parts);
}

} // namespace rillex
