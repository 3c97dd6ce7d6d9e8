/*
 * Loads the picture of a shape, fits it into its area and draws it masked, either by the artwork's
 * "placeholder1" or by the plain box. drawImage() removes what was there, creates the sprite and
 * its mask and then calls loadImage(), whose answer arrives in imageFill(). There the picture is
 * placed, drawn, distorted if the item has corners, and mirrored last. _imageLoad ties an answer
 * to its request: replacing it cuts off earlier ones, so a late picture cannot overwrite a newer
 * one.
 */
#include "diagrams/data/items.h"
#include "diagrams/elements/distortion.h"
#include "diagrams/elements/draw_shape.h"
#include "diagrams/loading/resources.h"
#include "fxg/elements/display_element.h"
#include "runtime/display/bitmap.h"
#include "runtime/display/renderer.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/picture_fit.h"

namespace rillex::diagrams {

// Flattens transparency onto white. If no image can be allocated, the picture is used as it is.
static QImage onWhite(const QImage& picture)
{
    if (!picture.hasAlphaChannel())
        return picture;
    QImage flat = newHeldImage(picture.size(), QImage::Format_RGB32);
    if (flat.isNull())
        return picture;
    flat.fill(Qt::white);
    const double ratio = picture.devicePixelRatio();
    drawInto(flat, *make<Bitmap>(picture), QTransform::fromScale(ratio, ratio));
    flat.setDevicePixelRatio(ratio);
    return flat;
}

// White lies only beside the picture, so that none shines through while it fades.
static void drawFrame(Graphics& graphics, const QRectF& frame, const QImage& picture, const QTransform& place)
{
    constexpr double overlap = 0.5; // leaves no gap between the two
    const QRectF covered = place.mapRect(QRectF({}, ownSize(picture)));
    graphics.clear();
    if (!covered.adjusted(-overlap, -overlap, overlap, overlap).contains(frame)) {
        QPainterPath beside;
        beside.addRect(frame);
        // This rectangle lies within the frame, so the path's odd-even rule leaves it open as a
        // hole. The white reaches half a unit under the picture's edge.
        beside.addRect(covered.adjusted(overlap, overlap, -overlap, -overlap) & frame);
        graphics.beginFill(0xFFFFFF);
        graphics.addPath(beside);
        graphics.endFill();
    }
    const QRectF shown = covered & frame;
    graphics.beginFill(ImagePaint { .image = onWhite(picture), .matrix = place, .repeat = false, .smooth = true });
    graphics.drawRect(shown.x(), shown.y(), shown.width(), shown.height());
    graphics.endFill();
}

Sprite* DrawShape::getImagePlaceHolder()
{
    Sprite* group = nullptr;
    for (fxg::FXGPlacedElement* part : artworkParts()) {
        if (!group)
            part->setRotation(0);
        if (!part->id.contains(STR_PLACEHOLDER))
            continue;
        arrMask.insert(part->id, part);
        group = group ? group : part->parent();
    }
    return group;
}

void DrawShape::drawImage()
{
    removeImage();
    getImagePlaceHolder();
    if (isCustomImage(data())) {
        addImageInBox(*mcObject());
        applyGlobalFilters();
    } else if (DisplayObject* placeholder = arrMask.value(STR_PLACEHOLDER + u'1').get()) {
        // The picture goes directly above the placeholder that masks it, and so below the artwork
        // that follows.
        Sprite* group = placeholder->parent();
        _imageSprite = group->addChildAt(make<Sprite>(), group->childIndex(placeholder) + 1);
        _imageSprite->setMask(placeholder);
    } else {
        // loadImage() needs _imageSprite, which has not been created on this path.
        return;
    }
    loadImage();
}

void DrawShape::addImageInBox(Sprite& parent)
{
    _imageSprite = parent.addChild(make<Sprite>());
    _imageBox = parent.addChild(make<Sprite>());
    _imageBox->graphics().beginFill(0);
    _imageBox->graphics().drawRect(0, 0, width(), height());
    _imageBox->graphics().endFill();
    _imageSprite->setMask(_imageBox);
}

void DrawShape::removeImage()
{
    _imageLoad = nullptr;
    distortedBmpd = {};
    for (const Ref<Sprite>& part : { std::exchange(_imageSprite, nullptr), std::exchange(_imageBox, nullptr) }) {
        if (part)
            part->removeFromParent();
    }
}

void DrawShape::refillImage()
{
    if (holdTypeOf(data()) != STR_IMAGE)
        return removeImage();
    holdImage = true;
    drawImage();
}

void DrawShape::loadImage()
{
    // Nine-slice artwork may already fade as a group with this sprite in it, and then the alpha is
    // not applied a second time.
    _imageSprite->setAlpha(mcObject()->alpha() < 1 ? 1 : data().number(PROP_ALPHA, 1));
    _imageLoad = make<Object>();
    const Callback<const QImage&> fill(_imageLoad.get(), [this](const QImage& picture) { imageFill(picture); });
    const QString own = data().attribute(PROP_IMAGE_PATH);
    const QString placeholder = data().attribute(PROP_PLACEHOLDER_IMAGE_PATH);
    // The item's own picture comes first, then its placeholder; a null image makes imageFill()
    // take the default.
    if (!own.isEmpty())
        requestPicture({ STR_APP_URL.get(), own, own }, fill);
    else if (!placeholder.isEmpty())
        requestPicture({ resourcesPath(DiagramDataModel::instance().currentAssets()), placeholder, diagramResourcesKey + u'/' + placeholder }, fill);
    else
        imageFill({});
}

const QString& DrawShape::imageRequest() const
{
    return data().attribute(PROP_IMAGE_PATH).isEmpty() ? EVENT_ICON_IMAGE_MENU : EVENT_IMAGE_EDITOR;
}

void DrawShape::imageFill(const QImage& picture)
{
    const QRectF frame(0, 0, width(), height());
    _bmpData = picture.isNull() ? DiagramDataModel::instance().bmpdDefaultImage : picture;
    if (_imageSprite && !frame.isEmpty() && !_bmpData.isNull()) {
        const QRectF area = rectangleOf(data().attribute(PROP_IMAGE_BOUNDS)).value_or(frame);
        // placeImage() works from the area's own corner, so its result is shifted to where the
        // area lies.
        const QTransform place = placeImage(area.size()) * QTransform::fromTranslate(area.x(), area.y());
        drawFrame(_imageSprite->graphics(), frame, _bmpData, place);
        // With a quarter of a unit per picture pixel, m11 is 0.25 and the snapshot is asked for at
        // 4 pixels per unit. It is taken before the mirroring, which then acts on the distorted
        // result.
        if (isDistorted()) {
            // As fine as the picture itself, so that it is sharp at any size at which the picture would be.
            distortedBmpd = snapshotOf(*_imageSprite, frame.size(), bearableResolution(frame.size(), 1 / std::abs(place.m11())));
            showDistortion();
        }
        mirrorImage(area);
    }
    // Sent even when nothing could be drawn, so that a listener does not wait in vain.
    dispatch(EVENT_IMAGE_DRAWN);
}

// The crop that an item has stored belongs to its own picture, not to the one that stands in for it.
QTransform DrawShape::placeImage(QSizeF area)
{
    Xml item = data();
    const QString code = item.attribute(PROP_SCALE_TYPE_INDEX);
    const ImageScale scale = code.isEmpty() ? ImageScale::Cover : ImageScale(toInteger(code));
    const QTransform fitted = fitPicture(scale, ownSize(_bmpData), area, { width(), height() });
    if (scale != ImageScale::Cover || _bmpData.cacheKey() == DiagramDataModel::instance().bmpdDefaultImage.cacheKey())
        return fitted;
    const QString stored = item.attribute(PROP_IMAGE_CLIP);
    // A stored crop equal to the automatic fit for the former area says nothing about the present
    // one, so it is passed over and computed anew; a different crop is kept.
    const bool isOfFormerArea = formerImageArea && stored == imageClipOf(fitPicture(scale, ownSize(_bmpData), formerImageArea->size()));
    // The rectangle holds scales and an offset, not a size: width 0.5 and x = -10 put a picture
    // 400 wide from -10 to 190.
    if (const std::optional<QRectF> clip = isOfFormerArea ? std::nullopt : rectangleOf(stored))
        return { clip->width(), 0, 0, clip->height(), clip->x(), clip->y() };
    if (!item.attribute(PROP_IMAGE_PATH).isEmpty())
        item.setAttribute(PROP_IMAGE_CLIP, imageClipOf(fitted));
    return fitted;
}

void DrawShape::mirrorImage(const QRectF& area)
{
    resetPlace(*_imageSprite);
    // With an area from x = 10 to 90, a flip in x starts from 10 and setFlip() adds 90, so the
    // sprite stands at 100 with its scale negated: 10 lands on 90, and 90 on 10.
    _imageSprite->move(data().flag(PROP_FLIP_X) ? area.x() : 0, data().flag(PROP_FLIP_Y) ? area.y() : 0);
    setFlip(_imageSprite, area.right(), area.bottom());
}

} // namespace rillex::diagrams
