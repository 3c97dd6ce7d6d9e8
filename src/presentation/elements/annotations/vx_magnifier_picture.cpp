/*
 * Fills the glass with a custom picture or an enlarged capture of the slide. drawPicture draws
 * what there is and, if the capture is missing, stale or of another area, books capture for the
 * next layout step; capture renders the source and calls drawPicture again. _isCaptureDue marks a
 * booking, so that several changes in one frame share a capture.
 */
#include "custom/model/editor_model.h"
#include "presentation/elements/annotations/vx_magnifier.h"
#include "presentation/model/jq_model.h"
#include "runtime/asset/resource_cache.h"
#include "runtime/display/renderer.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/picture_fit.h"
#include "runtime/time/frames.h"
#include "runtime/xml/author_log.h"

namespace rillex::presentation {

static constexpr double longestCapture = 3072; // pixels of a side

QList<ImageRecord> VXMagnifier::getImageAssets() const
{
    if (!isCustomImage() || _picture.isNull())
        return {};
    return { { .fileName = _voMagnify.imagePath, .data = _picture } };
}

void VXMagnifier::takeCustomPicture()
{
    const QString path = _voMagnify.imagePath;
    // A new path drops the old picture. Going back to an empty path does too, and the null picture
    // then makes drawPicture ask for a capture.
    if (std::exchange(_picturePath, path) != path)
        _picture = {};
    if (path.isEmpty() || !_picture.isNull())
        return;
    if (const SyncBmd* known = JQModel::instance().getSroredImage(path); known && !known->bmpd.isNull()) {
        _picture = known->bmpd;
        return;
    }
    loadResource<QImage>(custom::EditorModel::instance().appResourceURL, path,
        { this, [this, path](const QImage& picture, const QString& fault) {
             if (!fault.isEmpty())
                 logFaultOf(path, u"Can't load the magnifier's picture %1: %2"_s.arg(path, fault));
             // The path may have changed during loading; a late picture must not replace a newer
             // one.
             if (path != _picturePath)
                 return;
             _picture = picture;
             drawPicture();
         } });
}

void VXMagnifier::captureAgain()
{
    _isCaptureStale = true;
    drawPicture();
}

bool VXMagnifier::shows() const
{
    for (const DisplayObject* object = this; object; object = object->parent()) {
        if (!object->isVisible())
            return false;
    }
    return !_glass.isEmpty();
}

// Only a glass that can be dragged needs the whole slide.
QRect VXMagnifier::areaToCapture() const
{
    const QRect slide = QRectF({}, rectBounds().size()).toAlignedRect();
    return _editable ? slide : slide & QRect(_voMagnify.position, QSize(_voMagnify.size, _voMagnify.size));
}

// On a stage the slide is captured as large as the glass shows it, so that it stays sharp.
void VXMagnifier::capture()
{
    // Takes itself off the step, so that one booking gives one run.
    Frames::remove(FrameStep::Layout, { this, &VXMagnifier::capture });
    _isCaptureDue = false;
    // Giving up here leaves the capture stale but no longer due, so a later drawPicture can book
    // it again.
    if (!_source || isCustomImage() || !isValidSize() || !shows())
        return;
    const double wanted = stage() ? _voMagnify.zoom * std::hypot(worldMatrix().m11(), worldMatrix().m12()) : 1;
    _captured = areaToCapture();
    const QSizeF size = _captured.size().expandedTo({ 1, 1 });
    // With a zoom of 2 on a stage scaled by 1.5, 3 is wanted: a glass of 200 takes 600 pixels. A
    // whole slide of 1280 by 720 is held to 2.4, or 3072 by 1728.
    const double scale = std::min(std::max(1.0, wanted), longestCapture / std::max(size.width(), size.height()));
    // Cleared before the drawPicture below, which would otherwise book another capture.
    _isCaptureStale = false;
    const QSize pixels = (size * scale).toSize().expandedTo({ 1, 1 });
    _picture = {}; // its room serves again
    _picture = newHeldImage(pixels, QImage::Format_RGB32);
    if (_picture.isNull())
        return logFaultInSight(u"There is no room for one more magnifier"_s);
    _picture.fill(Qt::white);
    // Taken from the rounded pixel size, so the slide fills the picture to its edges.
    const QTransform enlarged = QTransform::fromScale(_picture.width() / size.width(), _picture.height() / size.height());
    drawInto(_picture, *_source.get(), QTransform::fromTranslate(-_captured.x(), -_captured.y()) * enlarged);
    drawPicture();
}

void VXMagnifier::drawPicture()
{
    const bool needsCapture = _source && !isCustomImage() && (_isCaptureStale || _picture.isNull() || _captured != areaToCapture());
    // The exchange stands last, so the flag is set only when a capture is really booked.
    if (needsCapture && !_glass.isEmpty() && !std::exchange(_isCaptureDue, true)) {
        Frames::add(FrameStep::Layout, { this, &VXMagnifier::capture });
        Frames::request();
    }

    // Where the whole slide lies, seen from the glass: the slide is enlarged about the glass's middle.
    const double zoom = _voMagnify.zoom;
    // With a zoom of 2, a radius of 100 and the glass at x 300, the corner is 350. The slide's
    // point 400, under the glass's middle, is then drawn at (400 - 350) * 2 = 100, the middle
    // again.
    const double shift = (zoom - 1) * radius() / zoom;
    const QPointF corner(std::trunc(_glass.x() + shift), std::trunc(_glass.y() + shift));
    const QRectF area = isCustomImage() ? QRectF({}, _glass.size()) : QRectF(-corner * zoom, rectBounds().size() * zoom);
    // Ends the drawing at the slide's edge where the glass hangs over it.
    _lens->setClipRect(area);
    _lens->graphics().redraw([&](Graphics& g) {
        if (_picture.isNull() || _glass.isEmpty())
            return;
        // Placed by the area that was captured, so an older capture still lines up until the next
        // one.
        const QRectF place = isCustomImage() ? area : QRectF((_captured.topLeft() - corner) * zoom, QSizeF(_captured.size()) * zoom);
        const QSizeF picture = ownSize(_picture);
        const QTransform matrix(place.width() / picture.width(), 0, 0, place.height() / picture.height(), place.x(), place.y());
        g.beginFill(ImagePaint { _picture, matrix, false, true });
        drawOutline(g, 0);
        g.endFill();
    });
}

} // namespace rillex::presentation
