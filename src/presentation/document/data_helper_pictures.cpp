/*
 * Draws thumbnails of slides, chooses and stores how a picture is scaled, and gathers photo
 * credits and chart tints. A picture's settings are attributes of the image node in its slide's
 * background, which pictureOf() reaches through the view's data. Writing them alters the document
 * itself, so updateImageProportions() also tells the model that there are changes.
 */
#include "presentation/document/data_helper.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "runtime/display/renderer.h"
#include "runtime/paint/picture_fit.h"

namespace rillex::presentation {

using namespace Constants;

static const QString keepingShape = u"fitWithAspectRatio"_s;

// A null view gives an empty Xml, and callers use the result without checking it.
static Xml pictureOf(const Slide* slide)
{
    return slide ? slide->data().child(STR_NODE_BACKGROUND).child(STR_NODE_IMAGE) : Xml();
}

QImage DataHelper::getSlideThumbnailBitmapData(DisplayObject* slide, double width, double height) const
{
    const QSize standard(INT_IMG_WIDTH - INT_PAD_10, INT_IMG_HEIGHT - INT_PAD_10);
    // The standard size is used unless both width and height are given. A negative size makes a
    // null image, which ends in the null result below.
    QImage thumbnail(width != 0 && height != 0 ? QSize(toInteger(width), toInteger(height)) : standard, QImage::Format_ARGB32_Premultiplied);
    if (!slide || thumbnail.isNull())
        return {};
    // A new QImage has undefined pixels, so it has to be cleared before the slide is drawn over
    // it.
    thumbnail.fill(Qt::transparent);
    const QSizeF size = getSlideDimensions();
    // Each direction has its own factor, so the slide fills the thumbnail even if that distorts
    // it: 960 by 720 drawn into 240 by 90 is scaled by 0.25 and 0.125.
    drawInto(thumbnail, *slide, QTransform::fromScale(thumbnail.width() / size.width(), thumbnail.height() / size.height()));
    return thumbnail;
}

QString DataHelper::getImageScaleType(const QImage& picture, double width, double height) const
{
    const QSize own = ownSize(picture);
    // The picture must exceed the box in both directions. For a box of 200 by 100, one of 300 by
    // 150 keeps its shape, but one of 300 by 80 does not.
    return own.width() > width && own.height() > height ? keepingShape : STR_ATTRIBUTE_SCALE_WIDTH_HEIGHT;
}

void DataHelper::updateImageProportions(Slide* slide, const QString& scaleType, double x, double y)
{
    Xml picture = pictureOf(slide);
    picture.setAttribute(STR_ATTRIBUTE_SCALE_OPTIONS, scaleType);
    JQModel::instance().setHasChanges(true);
    const bool isUnscaled = scaleType == u"none"_s;
    if (isUnscaled) {
        picture.setAttribute(STR_ATTRIBUTE_WIDTH, 1);
        picture.setAttribute(STR_ATTRIBUTE_HEIGHT, 1);
    }
    const bool canBeMoved
        = isUnscaled || scaleType == keepingShape || scaleType == STR_ATTRIBUTE_SCALE_WIDTH || scaleType == STR_ATTRIBUTE_SCALE_HEIGHT;
    // Scale types that allow no moving get 0, so an offset from an earlier type doesn't linger.
    picture.setAttribute(STR_ATTRIBUTE_Y, canBeMoved ? y : 0);
    picture.setAttribute(STR_ATTRIBUTE_X, canBeMoved ? x : 0);
}

QList<DataHelper::PhotoCredit> DataHelper::getPptxFlickrDetails() const
{
    static const QHash<QString, QString> licences { { u"4"_s, CC_FLICKR_LICENSE_4_URL }, { u"7"_s, CC_FLICKR_LICENSE_7_URL } };
    QList<PhotoCredit> credits;
    for (int position = 0, count = getSlideCount(); position < count; ++position) {
        // A slide whose view is missing has no owner here and is skipped, but it still counts in
        // the slide numbers.
        const Xml photo = pictureOf(getSlideInstance(position));
        const QString owner = photo.attribute(STR_ATTRIBUTE_FLICKR_OWNER);
        if (owner.isEmpty())
            continue;
        const QString ownerPage = FLICKR_PHOTO_OWNER_ID_URL + photo.attribute(STR_ATTRIBUTE_FLICKR_OWNER_ID);
        // Only an explicit STR_NO selects the photo's id; a missing attribute selects the URL
        // attribute.
        const QString key
            = photo.attribute(photo.attribute(STR_ATTRIBUTE_HAS_FLICKR_IMAGE) == STR_NO ? STR_ATTRIBUTE_FLICKR_ID : STR_ATTRIBUTE_FLICKR_URL);
        credits.append({
            .slideNo = u"Slide # %1"_s.arg(position + 1),
            .ownerName = owner,
            .photoURL = ownerPage + u'/' + key,
            .ownerURL = ownerPage,
            .licenseURL = licences.value(photo.attribute(STR_ATTRIBUTE_FLICKR_LICENSE)),
        });
    }
    return credits;
}

QList<ColorTransform> DataHelper::getPieChartColorTranformValue() const
{
    QList<ColorTransform> tints;
    // Each channel is scaled down and then raised by the same share of 255. At 0.2, a channel of
    // 100 becomes 80 + 51 = 131, while 255 stays 255; alpha is kept.
    for (const double white : { 0.1, 0.2, 0.3, 0.4 })
        tints.append({ 1 - white, 1 - white, 1 - white, 1, 255 * white, 255 * white, 255 * white });
    return tints;
}

void DataHelper::loadImageData(const QString& mode)
{
    if (mode == u"canvasEditor"_s)
        JQModel::instance().main().createCanvasMenu();
}

} // namespace rillex::presentation
