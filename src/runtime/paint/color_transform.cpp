/*
 * Multiplies each channel of a colour and adds an offset, for single colours and whole images.
 * Transforms can be nested with within() and blended with between(), which both give a new
 * transform and touch no pixels. An image is mapped through one table per channel, row by row in
 * several threads. The arithmetic holds for colours that are not premultiplied, so pixels are
 * converted before and after the lookup.
 */
#include "runtime/paint/color_transform.h"

#include "runtime/paint/bands.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/pixels.h"

namespace rillex {

static int channel(int value, double multiplier, double offset)
{
    return toByte(value * multiplier + offset);
}

// Blends towards the colour: at amount 0.25, red 200 tinted with red 100 gives 200 * 0.75 + 100 *
// 0.25 = 175. Alpha is not set here and keeps its defaults.
ColorTransform ColorTransform::tint(quint32 color, double amount)
{
    const double own = 1 - amount;
    return {
        .redMultiplier = own,
        .greenMultiplier = own,
        .blueMultiplier = own,
        .redOffset = qRed(color) * amount,
        .greenOffset = qGreen(color) * amount,
        .blueOffset = qBlue(color) * amount,
    };
}

bool ColorTransform::changesColors() const
{
    // With alpha made neutral, whatever still differs from the identity lies in the colours.
    ColorTransform colorsOnly = *this;
    colorsOnly.alphaMultiplier = 1;
    colorsOnly.alphaOffset = 0;
    return !colorsOnly.isIdentity();
}

// This transform comes first, then the outer one: (x * m + o) * M + O = x * mM + (oM + O).
// Multiplier 0.5 and offset 10 within 2 and 5 give 1 and 25. The value between the two steps does
// not pass through toByte(), as it would if they were applied one by one.
ColorTransform ColorTransform::within(const ColorTransform& outer) const
{
    return {
        .redMultiplier = redMultiplier * outer.redMultiplier,
        .greenMultiplier = greenMultiplier * outer.greenMultiplier,
        .blueMultiplier = blueMultiplier * outer.blueMultiplier,
        .alphaMultiplier = alphaMultiplier * outer.alphaMultiplier,
        .redOffset = redOffset * outer.redMultiplier + outer.redOffset,
        .greenOffset = greenOffset * outer.greenMultiplier + outer.greenOffset,
        .blueOffset = blueOffset * outer.blueMultiplier + outer.blueOffset,
        .alphaOffset = alphaOffset * outer.alphaMultiplier + outer.alphaOffset,
    };
}

QColor ColorTransform::apply(const QColor& color) const
{
    const QRgb rgba = color.rgba();
    return QColor(channel(qRed(rgba), redMultiplier, redOffset), channel(qGreen(rgba), greenMultiplier, greenOffset),
        channel(qBlue(rgba), blueMultiplier, blueOffset), channel(qAlpha(rgba), alphaMultiplier, alphaOffset));
}

QColor ColorTransform::apply(quint32 color, double alpha) const
{
    // The top byte of the colour is ignored; alpha comes as a fraction, where 1 means 255.
    return apply(QColor(qRed(color), qGreen(color), qBlue(color), toByte(alpha * 255)));
}

QImage ColorTransform::apply(const QImage& image) const
{
    if (isIdentity() || image.isNull())
        return image;

    struct Channels {
        std::array<uchar, 256> red, green, blue, alpha;
    } table;
    // A channel has just 256 values, so the floating-point work is done once for each and not for
    // every pixel.
    for (int value = 0; value < 256; ++value) {
        table.red[value] = channel(value, redMultiplier, redOffset);
        table.green[value] = channel(value, greenMultiplier, greenOffset);
        table.blue[value] = channel(value, blueMultiplier, blueOffset);
        table.alpha[value] = channel(value, alphaMultiplier, alphaOffset);
    }

    // Without an alpha channel all pixels have alpha 255, so that one entry decides whether the
    // result can do without one too.
    const bool staysOpaque = !image.hasAlphaChannel() && table.alpha[255] == 255;
    const QImage source = inPaintFormat(image);
    QImage result = newImage(image.size(), staysOpaque ? QImage::Format_RGB32 : QImage::Format_ARGB32_Premultiplied);
    const Surface target(result);
    // The threads share the table, which is only read from here on, and each call writes a row of
    // its own.
    forEachRow(result.size(), [&](int y) {
        convertRow(Pixels(source).row(y), target.row(y), source.width(), [&table](QRgb pixel) {
            // Red 200 at alpha 128 is stored as 100. An offset of 50 added to that would give 150,
            // more than its alpha allows; added to 200 it gives 250, which is then scaled down
            // again.
            const QRgb plain = qUnpremultiply(pixel);
            return qPremultiply(qRgba(table.red[qRed(plain)], table.green[qGreen(plain)], table.blue[qBlue(plain)], table.alpha[qAlpha(plain)]));
        });
    });
    return result;
}

// Part 0 gives from and 1 gives to. It is not limited, so a part beyond 1 overshoots: from 1 to
// 0.5, part 1.2 gives 0.4.
ColorTransform ColorTransform::between(const ColorTransform& from, const ColorTransform& to, double part)
{
    const auto mix = [part](double start, double end) { return start + (end - start) * part; };
    return {
        .redMultiplier = mix(from.redMultiplier, to.redMultiplier),
        .greenMultiplier = mix(from.greenMultiplier, to.greenMultiplier),
        .blueMultiplier = mix(from.blueMultiplier, to.blueMultiplier),
        .alphaMultiplier = mix(from.alphaMultiplier, to.alphaMultiplier),
        .redOffset = mix(from.redOffset, to.redOffset),
        .greenOffset = mix(from.greenOffset, to.greenOffset),
        .blueOffset = mix(from.blueOffset, to.blueOffset),
        .alphaOffset = mix(from.alphaOffset, to.alphaOffset),
    };
}

} // namespace rillex
