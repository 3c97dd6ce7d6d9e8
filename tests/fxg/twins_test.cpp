#include "artwork.h"
#include "runtime/storage/folder.h"

namespace rillex::fxg {
namespace {

// The same drawings stand in twins/ as SVG, with the pictures that rsvg-convert --background-color=white makes of them.
// Of the filters it has only the upper row: SVG knows no bevels.
TEST(Twins, LookAlike)
{
    for (const QString& name : { u"tank"_s, u"fills"_s, u"lines"_s, u"filters"_s }) {
        const QImage twin(u":/twins/%1.png"_s.arg(name));
        ASSERT_FALSE(twin.isNull());
        HeadlessStage headless { { .size = twin.size() } };
        const auto renderer = make<FXGRenderer>();
        renderer->setPictureRoot(u":/twins"_s);
        renderer->renderElement(parseXml(Folder(u":/twins"_s).read(name + u".fxg"_s).value()), &headless.stage());
        headless.advance(20);
        ASSERT_TRUE(HeadlessStage::settle());
        headless.advance(20);

        const QImage& picture = headless.picture();
        int different = 0; // beyond what soft edges make
        for (int y = 0; y < twin.height(); ++y) {
            for (int x = 0; x < twin.width(); ++x) {
                const QRgb one = picture.pixel(x, y);
                const QRgb other = twin.pixel(x, y);
                const int difference
                    = std::max({ std::abs(qRed(one) - qRed(other)), std::abs(qGreen(one) - qGreen(other)), std::abs(qBlue(one) - qBlue(other)) });
                different += difference > 24;
            }
        }
        EXPECT_LT(different, twin.width() * twin.height() / 500) << qPrintable(name);
    }
}

} // namespace
} // namespace rillex::fxg
