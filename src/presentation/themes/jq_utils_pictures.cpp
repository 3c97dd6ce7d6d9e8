/*
 * Makes new pictures from given or cached ones: scaled to a box, sampled for colours, or turned,
 * clipped and framed with a highlight. Scaling and framing both draw through one helper onto a
 * fresh canvas, so the source picture keeps its pixels. A picture that is absent from the cache,
 * or a clip without an area, gives a null image.
 */
#include "custom/utils/editor_util.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/themes/jq_utils.h"
#include "runtime/display/bitmap.h"
#include "runtime/display/renderer.h"
#include "runtime/paint/picture_fit.h"

namespace rillex::presentation {

static QImage drawnOn(QColor ground, QSize size, const QImage& picture, const QTransform& matrix)
{
    QImage result(size, QImage::Format_ARGB32_Premultiplied);
    result.fill(ground);
    // An image of an empty size is null and can't be drawn on; it is returned as it is.
    if (!result.isNull())
        drawInto(result, *make<Bitmap>(picture), matrix);
    return result;
}

QImage JQUtils::scaleBitmap(const QImage& picture, QSize box)
{
    const QSizeF own = ownSize(picture);
    const QSizeF size = calculateAspectRatio(own, box);
    // calculateAspectRatio() hands an empty size back unchanged, so this return also keeps the
    // divisions below from dividing by zero.
    if (size == own)
        return picture;
    const QTransform scale = QTransform::fromScale(size.width() / own.width(), size.height() / own.height());
    // A picture of 2000 by 1000 in a box of 500 by 500 becomes 500 by 250, at a scale of 0.25.
    return drawnOn(Qt::white, { toInteger(size.width()), toInteger(size.height()) }, picture, scale);
}

QList<quint32> JQUtils::getColorSample(const QImage& picture)
{
    constexpr int squares = 4;
    constexpr int side = 10;
    QList<quint32> colors;
    for (int square = 0; square < squares && !picture.isNull(); ++square) {
        // In a picture narrower than a square, left is 0 and the remainder below wraps around: at
        // a width of 6, columns 0 to 3 are read twice. A picture that isn't null thus gives 400
        // colours.
        const int left = custom::EditorUtil::getRandom(0, std::max(0, picture.width() - side));
        const int top = custom::EditorUtil::getRandom(0, std::max(0, picture.height() - side));
        for (int x = left; x < left + side; ++x) {
            for (int y = top; y < top + side; ++y)
                colors.append(picture.pixelColor(x % picture.width(), y % picture.height()).rgb() & 0xffffff);
        }
    }
    return colors;
}

static QRect clipOf(const Xml& image, const QRect& whole)
{
    const QStringList parts = image.attribute(u"clip"_s).split(u',');
    if (parts.size() < 4)
        return whole;
    return { toInteger(parts[0]), toInteger(parts[1]), toInteger(parts[2]), toInteger(parts[3]) };
}

QImage JQUtils::getImageBitMap(const Xml& image, int highlight, const Xml& theme)
{
    const SyncBmd* cached = JQModel::instance().getSroredImage(image.child(Constants::STR_ATTRIBUTE_PATH).text());
    if (!cached || cached->bmpd.isNull())
        return {};
    const QImage& source = cached->bmpd;
    const QRect whole({}, ownSize(source));
    const QPointF centre = QRectF(whole).center();
    // The last step applies first: the centre moves to the origin, the picture turns, and the
    // centre moves back. The canvas keeps its size, so corners that turn out of it are cut off.
    const QTransform turn = QTransform().translate(centre.x(), centre.y()).rotate(image.integer(u"rotation"_s)).translate(-centre.x(), -centre.y());
    const QRect clip = clipOf(image, whole);
    if (clip.isEmpty())
        return {};

    // The highlight counts from 1, the sequences from 0.
    const Xml colors = theme.child(u"sequences"_s).elements().value(highlight - 1);
    const QList<Filter> frame { GlowFilter {
        .color = toColor(colors.attribute(u"highLightColor"_s)), .blurX = 10, .blurY = 10, .strength = 100, .inner = true } };
    const int reach = filterReach(frame);
    const QRect inner(QPoint(reach, reach), clip.size());
    // The second copy starts outside the picture, which adds a transparent margin as wide as the
    // glow reaches. The inner glow thereby finds an edge on all sides of the clip.
    QImage framed
        = drawnOn(Qt::transparent, whole.size(), source, turn).copy(clip).copy(-reach, -reach, inner.width() + 2 * reach, inner.height() + 2 * reach);
    applyFilters(framed, frame);
    // Takes the margin off again, so the result has the size of the clip.
    return framed.copy(inner);
}

} // namespace rillex::presentation
