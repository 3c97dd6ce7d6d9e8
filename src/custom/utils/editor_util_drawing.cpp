/*
 * Fits and paints pictures, works out sizes, places a drop-down next to its anchor and colours
 * icons. scaleBitmap paints through drawBitmap into a temporary shape, and drawBitmap takes its
 * two scales from pictureScale. Border thickness and the drop-down's gap come from EditorModel, so
 * they follow its scaling. The button colouring picks the colour of the state shown and hands it
 * to applyColorTransform.
 */
#include "custom/model/editor_model.h"
#include "custom/model/editor_xml_constants.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/renderer.h"
#include "runtime/display/shape.h"
#include "runtime/display/stage.h"
#include "runtime/object/log.h"
#include "runtime/object/properties.h"
#include "runtime/paint/picture_fit.h"
#include "runtime/paint/png.h"

namespace rillex::custom {

// --- Pictures

// "fitting" are the scales that would fill the box's width and its height.
static QSizeF pictureScale(int scaleType, QSizeF fitting)
{
    const auto even = [](double scale) { return QSizeF(scale, scale); };
    // For a 200 x 100 picture in a 100 x 100 box, fitting is 0.5 and 1: fit to screen takes 0.5
    // for both sides, fill takes 1 for both, and stretch keeps the two apart. An unknown type
    // leaves the picture at its own size.
    switch (scaleType) {
    case EditorXMLConstants::valueImageScaleFitToScreen:
        return even(std::min(fitting.width(), fitting.height()));
    case EditorXMLConstants::valueImageScaleStretch:
        return fitting;
    case EditorXMLConstants::valueImageScaleFitToWidth:
        return even(fitting.width());
    case EditorXMLConstants::valueImageScaleFitToHeight:
        return even(fitting.height());
    case EditorXMLConstants::valueImageScaleFillScreen:
        return even(std::max(fitting.width(), fitting.height()));
    default:
        return even(1);
    }
}

// A picture that is larger than the box shows its top left part.
void EditorUtil::drawBitmap(const QImage& bmpdSource, Graphics& g, int intW, int intH, const QString&, int scaleTypeIndex)
{
    if (bmpdSource.isNull() || intW <= 0 || intH <= 0)
        return;
    const QSizeF own = ownSize(bmpdSource);
    const QSizeF scale = pictureScale(scaleTypeIndex, { intW / own.width(), intH / own.height() });
    const int width = toInteger(own.width() * scale.width());
    const int height = toInteger(own.height() * scale.height());
    // A thin picture can shrink to nothing: 1000 x 1 fitted to a box of 100 x 100 has the scale
    // 0.1, and a height of 0.1 comes to 0 whole pixels.
    if (width <= 0 || height <= 0) {
        log(u"Invalid BitmapData Table.... >> the picture would be %1 x %2 pixels"_s.arg(width).arg(height));
        return;
    }
    // Centres what is smaller than the box: a width of 60 in 100 starts at 20. For a larger
    // picture the difference is negative, and the clamp keeps it starting at the box's edge.
    const int x = std::max(0, (intW - width) / 2);
    const int y = std::max(0, (intH - height) / 2);
    g.setNoLine();
    // The matrix carries the same x and y as the rectangle below; the two have to change together,
    // or the picture shifts within its frame.
    g.beginFill(ImagePaint { .image = bmpdSource, .matrix = QTransform(scale.width(), 0, 0, scale.height(), x, y), .repeat = false, .smooth = true });
    g.drawRect(x, y, std::min(intW, width), std::min(intH, height));
    g.endFill();
}

EditorUtil::ScaledBitmap EditorUtil::scaleBitmap(const QImage& picture, double maxWidth, double maxHeight)
{
    if (picture.isNull())
        return { {}, 0 };
    const QSizeF own = ownSize(picture);
    // The smaller ratio keeps both sides within their limits. It may be above 1, so a small
    // picture grows: 50 x 20 into 100 x 100 has the scale 2 and becomes 100 x 40.
    const double scale = std::min(maxWidth / own.width(), maxHeight / own.height());
    QImage scaled(toInteger(own.width() * scale), toInteger(own.height() * scale), QImage::Format_ARGB32_Premultiplied);
    // QImage is null when a side comes to 0 or the memory can't be had. The scale is still
    // returned, so only a missing source picture reports 0 for that reason alone.
    if (scaled.isNull())
        return { {}, scale };
    // A new QImage has uninitialised pixels, which would show through wherever the picture is
    // transparent.
    scaled.fill(Qt::transparent);
    const auto shape = make<Shape>();
    // Stretching fills the whole-pixel size exactly, even where turning the sides into integers
    // has left them with slightly different scales.
    drawBitmap(picture, shape->graphics(), scaled.width(), scaled.height(), {}, EditorXMLConstants::valueImageScaleStretch);
    drawInto(scaled, *shape);
    return { scaled, scale };
}

QByteArray EditorUtil::encodePNGBitmap(const QImage& picture)
{
    if (picture.isNull())
        return {};
    const QByteArray file = encodePng(picture);
    if (file.isEmpty())
        log(u"invalid Bitmap Data encode png === %1 x %2"_s.arg(picture.width()).arg(picture.height()));
    return file;
}

// --- Sizes and places

// Where only the shorter side reaches its limit, the result may be smaller than need be: 100 x 50 into 200 x 40 gives 50 x 25.
VOSize EditorUtil::calculateAspectRatio(double w, double h, double maxWidth, double maxHeight)
{
    if (w < maxWidth && h < maxHeight)
        return { w, h };
    // Also catches NaN, which fails the comparison above; the result is then 0 x 0. The divisions
    // below need limits above zero.
    if (!(maxWidth > 0 && maxHeight > 0) || !std::isfinite(w) || !std::isfinite(h))
        return {};
    double width = w > maxWidth ? maxWidth : w * (w / maxWidth);
    double height = h > maxHeight ? maxHeight : h * (h / maxHeight);
    // The longer side leads and the other follows from the ratio; where that one would reach its
    // limit, the roles swap. 400 x 200 into 100 x 40 starts as 100 x 40; 100 * 0.5 = 50 isn't
    // below 40, so the height stays 40 and the width becomes 80.
    if (w >= h) {
        if (width * (h / w) < maxHeight)
            height = width * (h / w);
        else
            width = height * (w / h);
    } else {
        if (height * (w / h) < maxWidth)
            width = height * (w / h);
        else
            height = width * (h / w);
    }
    return { width, height };
}

void EditorUtil::roundRectangleValues(QRectF& rectangle)
{
    rectangle = QRectF(
        toInteger(rectangle.x()), toInteger(rectangle.y()), std::max(0, toInteger(rectangle.width())), std::max(0, toInteger(rectangle.height())));
}

void EditorUtil::drawListBorders(Graphics& g, quint32 color, const QList<DisplayObject*>& items, double width)
{
    const int thickness = EditorModel::instance().scaled(1);
    if (!(width > 0) || thickness <= 0)
        return;
    g.setNoLine();
    for (qsizetype i = 0; i + 1 < items.size(); ++i) {
        const DisplayObject* item = items.at(i);
        // A hidden item gets no line, but it still counts as the last one if it ends the list.
        if (!item || !item->isVisible())
            continue;
        g.beginFill(color);
        // The item's position is relative to its parent, so g has to draw in that same coordinate
        // space.
        g.drawRect(0, toInteger(item->y() + item->height()), width, thickness);
        g.endFill();
    }
}

bool EditorUtil::positionDropDown(DisplayObject* dropDown, const DisplayObject* anchor, double anchorWidth, double offset, const QString& alignment)
{
    // Nothing is moved in these cases, and the answer is the same as for a drop-down that fits
    // below.
    if (!dropDown || !anchor || !anchor->stage() || !anchor->parent() || !(anchorWidth > 0))
        return true;
    const Stage& stage = *anchor->stage();
    const int width = toInteger(dropDown->width());
    const int height = toInteger(dropDown->height());
    const int gap = EditorModel::instance().scaled(1);
    // Takes offsets from the anchor's position in its parent's coordinates and turns them into
    // stage coordinates, the ones that the comparisons with the stage's size need.
    const auto besideAnchor = [anchor](double x, double y) { return anchor->parent()->toStage({ anchor->x() + x, anchor->y() + y }); };
    const QPointF rightAligned = besideAnchor(anchorWidth - width, offset);

    QPointF below = rightAligned;
    if (alignment == u"L")
        below = anchor->toStage({ 0, offset });
    else if (alignment != u"R")
        below = anchor->toStage({ (anchorWidth - width) * 0.5, offset });
    int x = toInteger(below.x());
    int y = toInteger(below.y() + gap);

    const bool fitsBelow = y + height <= stage.height();
    // Counts from the anchor's top, not from offset: with the anchor at 490 on the stage, a height
    // of 100 and a gap of 1, the drop-down starts at 389 and ends 1 above the anchor.
    if (!fitsBelow)
        y = toInteger(besideAnchor(0, -height).y() - gap);
    // Running over the right edge falls back to right alignment, whatever was asked for. The left
    // edge isn't checked.
    if (x + width > stage.width())
        x = toInteger(rightAligned.x());
    dropDown->setProperty(u"boolArrowPointingUp"_s, fitsBelow); // of those that have an arrow
    dropDown->move(x, y);
    return fitsBelow;
}

// --- Icons

void EditorUtil::scaleIcon(DisplayObject* icon)
{
    if (icon)
        icon->setScale(EditorModel::instance().appScaleFactor());
}

ColorTransform EditorUtil::getTintColor(quint32 color, double amount)
{
    ColorTransform tint = ColorTransform::tint(color, amount);
    for (double* offset : { &tint.redOffset, &tint.greenOffset, &tint.blueOffset })
        *offset = roundHalfUp(*offset);
    return tint;
}

void EditorUtil::applyColorTransform(DisplayObject* object, quint32 color)
{
    if (object)
        object->setColorTransform(ColorTransform::solid(color));
}

void EditorUtil::applyButtonColorTransform(DisplayObject* icon, const VOComponentStyle& style, const VOButtonState& state, bool tintNormal)
{
    if (!icon)
        return;
    const ControlState shown = state.shown();
    // Sets a default transform instead of returning, so that the colour of an earlier state
    // doesn't stay on the icon.
    if (shown == ControlState::Normal && !tintNormal)
        icon->setColorTransform({});
    else
        applyColorTransform(icon, style.fontColorIn(shown));
}

} // namespace rillex::custom
