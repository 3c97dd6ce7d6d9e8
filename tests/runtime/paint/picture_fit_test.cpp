/*
 * Checks the transforms that place a 400 by 200 picture for each scale code, and the text form of
 * such a placement.
 */
#include "runtime/paint/picture_fit.h"

#include <gtest/gtest.h>

using namespace rillex;

TEST(PictureFit, PicturesAreScaledByTheirCode)
{
    // Code 0 scales by 0.25 to 100 by 50 and centres it, leaving 25 above; code 5 keeps the size
    // and centres it, from -150,-50.
    const std::pair<int, QRectF> cases[] = { { -1, { -50, 0, 200, 100 } }, { 0, { 0, 25, 100, 50 } }, { 1, { 0, 0, 400, 200 } },
        { 2, { -50, 25, 200, 50 } }, { 3, { 0, 25, 100, 50 } }, { 4, { -50, 0, 200, 100 } }, { 5, { -150, -50, 400, 200 } } };
    for (const auto& [code, shown] : cases)
        EXPECT_EQ(fitPicture(ImageScale(code), { 400, 200 }, { 100, 100 }, { 100, 50 }).mapRect(QRectF(0, 0, 400, 200)), shown) << code;
}

TEST(PictureFit, OnlyFourUsableNumbersAreAClip)
{
    const QTransform place(0.5, 0, 0, 2, -10, 20);
    EXPECT_EQ(imageClipOf(place), u"-10,20,0.5,2"_s);
    EXPECT_EQ(placeOfImageClip(u"-10,20,0.5,2"_s), place);
    for (const QString& text : { u""_s, u"1,2,3"_s, u"1,2,x,4"_s, u"0,0,1e308,1"_s })
        EXPECT_FALSE(placeOfImageClip(text)) << qPrintable(text);
}
