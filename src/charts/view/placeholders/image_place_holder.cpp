/*
 * Shows a picture that was handed in, is stored in the model or has to be loaded, placed in a box
 * around the slot and masked by a frame. Each of these ways ends in drawElement(), which works out
 * the box, the scale and the area in this order, as each needs those before it, and then reports.
 * While _isAwaited is set it settles the box alone: nothing is drawn or reported. A resize takes
 * the same path and so fits the picture again.
 */
#include "charts/view/placeholders/image_place_holder.h"

#include "charts/model/chart_model.h"
#include "charts/model/image_loader.h"
#include "charts/utils/charts_util.h"
#include "fxg/elements/containers.h"
#include "fxg/fxg_renderer.h"
#include "runtime/paint/picture_fit.h"

namespace rillex::charts {

ImagePlaceHolder::ImagePlaceHolder()
{
    _type = ChartConstants::STR_IMAGE;
    setName(u"ImagePlaceHolder"_s);
    addChild(_view);
    addChild(_frame);
}

void ImagePlaceHolder::updateDisplay(int index, const PlaceholderData& data, const QString& path, std::optional<quint32> color)
{
    // Compared before the base class stores the new path.
    const bool isAskedFor = path == _path; // each layout of an item asks for it again
    BasePlaceHolder::updateDisplay(index, data, path, color);
    if (const auto* handed = std::get_if<QImage>(&data); handed && !handed->isNull()) {
        _picture = *handed;
        _isAwaited = false;
        return drawElement();
    }
    // Nothing has to be loaded for an empty path, for a stored picture, or for a path whose load
    // has already ended.
    if (path.isEmpty() || ChartModel::instance().arrChartAllImage.contains(path) || (isAskedFor && !_isAwaited))
        return takeStoredPicture();
    // The load for this path is still running, and its listener will draw.
    if (isAskedFor)
        return;
    _isAwaited = true;
    const auto loader = make<ImageLoader>();
    loader->addEventListener(ImageLoader::LOAD_COMPLETE, { this, [this, path](Event&) {
                                                              // The path may have changed during the load; a late
                                                              // answer for a former one must not end the wait for
                                                              // the present one.
                                                              if (path == _path)
                                                                  takeStoredPicture();
                                                          } });
    loader->loadAsset(path);
}

void ImagePlaceHolder::takeStoredPicture()
{
    const ChartModel& model = ChartModel::instance();
    // A path without a stored picture, such as an empty one, gets the default picture.
    _picture = model.arrChartAllImage.value(_path, model.bmpdDefaultImage);
    _isAwaited = false;
    drawElement();
}

void ImagePlaceHolder::drawElement()
{
    if (!isValidSize())
        return;
    _box = boxOfSlot();
    _view->move(_box.x(), _box.y());
    _view->setClipRect(QRectF(QPointF(), _box.size()));
    if (_isAwaited)
        return;
    // Without a picture the last scale and area stay, and viewScale() and pictureArea() go on
    // returning them.
    if (!_picture.isNull()) {
        _scale = scaleOfPicture();
        _area = placeOfPicture();
    }
    _view->graphics().redraw([this](Graphics& graphics) {
        if (_picture.isNull() || _area.isEmpty())
            return;
        const QSizeF picture = ownSize(_picture);
        // Maps the picture's own pixels onto the area: one of 200 by 100 in an area of 100 by 50
        // at (10, 5) is scaled by 0.5 and moved by (10, 5).
        const QTransform placed(_area.width() / picture.width(), 0, 0, _area.height() / picture.height(), _area.x(), _area.y());
        graphics.beginFill(ImagePaint { .image = _picture, .matrix = placed, .repeat = false, .smooth = true });
        graphics.drawRect(_area.x(), _area.y(), _area.width(), _area.height());
        graphics.endFill();
    });
    if (_hasFrame)
        drawFrame();
    drawComplete();
}

QRect ImagePlaceHolder::boxOfSlot() const
{
    const int w = toInteger(unscaledWidth), h = toInteger(unscaledHeight);
    // The longer side decides, and the box is never smaller than the slot. A slot of 100 by 50
    // gives a box of 100 by 75, and one of 50 by 60 gives 80 by 60.
    const QSize size = w > h ? QSize(w, std::max(toInteger(w * 0.75), h)) : QSize(std::max(toInteger(h * (4.0 / 3)), w), h);
    // Centred across, so 80 over a slot of 50 starts at -15. Down it starts at the top, and
    // surplus height hangs out below.
    return { QPoint(toInteger((unscaledWidth - size.width()) / 2), 0), size };
}

QPointF ImagePlaceHolder::scaleOfPicture() const
{
    const QSize picture = ownSize(_picture);
    const double w = picture.width(), h = picture.height();
    const auto even = [](double scale) { return QPointF(scale, scale); };
    switch (_imageScaleType) {
    case FitToMax:
    case FitToScreen:
        // The larger ratio covers the box: a picture of 100 by 100 in a box of 80 by 60 gets 0.8,
        // and its height of 80 is cut.
        return even(std::max(_box.width() / w, _box.height() / h));
    case FitToWidth:
        return even(_box.width() / w);
    case FitToHeight:
        return even(_box.height() / h);
    case Stretch:
        if (w / h < 1.33)
            return even(unscaledWidth / w);
        return { (w >= unscaledWidth || h >= unscaledHeight ? unscaledWidth : unscaledHeight) / h, unscaledHeight / h };
    default:
        return _scale;
    }
}

QRectF ImagePlaceHolder::placeOfPicture() const
{
    const QSize picture = ownSize(_picture);
    // A clip with fewer than four parts counts as none. "10,20,0.5,0.5" puts a picture of 200 by
    // 100 at (10, 20) with a size of 100 by 50, whatever _scale says.
    if (const QStringList clip = _imageClip.split(u','); _imageScaleType == FitToMax && clip.size() >= 4) {
        const auto number = [&](int i) { return ChartsUtil::numberOrZero(clip[i]); };
        return { number(0), number(1), picture.width() * number(2), picture.height() * number(3) };
    }
    const QSize size(toInteger(picture.width() * _scale.x()), toInteger(picture.height() * _scale.y()));
    // A picture of 100 in a box of 80 leaves a room of -20. It then starts at -10 and is cut
    // evenly on both sides, but with Actual it starts at 0 and is cut at the far side.
    const auto centered = [this](int room) { return _imageScaleType == Actual ? std::max(room / 2, 0) : room / 2; };
    return { QPointF(centered(_box.width() - size.width()), centered(_box.height() - size.height())), size };
}

void ImagePlaceHolder::drawFrame()
{
    const Xml frame = _voData ? _voData->placeholderFrameData : Xml();
    // The frame is rendered again when its data has changed; a resize just fits the present one.
    if (frame != _renderedFrame) {
        _renderedFrame = frame;
        _frame->removeChildren();
        // For an empty view fit() leaves the matrix alone, so the scale of the former frame has to
        // be taken off here.
        _frame->setMatrix({});
        if (frame)
            make<fxg::FXGRenderer>()->renderElement(frame, _frame);
    }
    _frame->graphics().redraw([&](Graphics& graphics) {
        if (frame)
            return;
        graphics.beginFill(0xe4e4e4);
        graphics.drawCircle(unscaledWidth / 2, unscaledHeight / 2, unscaledHeight / 2);
        graphics.endFill();
    });
    fit(*_frame, { frame.number(u"viewWidth"_s), frame.number(u"viewHeight"_s) });
    _view->setMask(_frame);
}

} // namespace rillex::charts
