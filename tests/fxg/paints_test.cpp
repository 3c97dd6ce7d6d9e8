/*
 * Checks how gradients are spread and placed, first by their numbers alone and then by the pixels
 * they leave on an Artwork stage, along with strokes, fills and filters. The plain tests call
 * gradientStops() and linearGradientMatrix() directly; the others put elements through show() and
 * compare single pixels.
 */
#include "artwork.h"
#include "fxg/paints/strokes.h"

namespace rillex::fxg {
namespace {

// Red to blue.
const QString entries = u"<GradientEntry color=\"#ff0000\"/><GradientEntry color=\"#0000ff\"/>"_s;

TEST(Gradient, SpreadsItsEntries)
{
    struct Case {
        std::vector<double> given;
        std::vector<int> ratios;
    };
    // NaN stands for a ratio left out. Three of them come out as 0, 127 and 255; 127.5 would round
    // to 128, so the middle stop already lies a little below one half. Given ratios stay: 0.2 *
    // 255 is 51.
    const Case cases[]
        = { { { notANumber, notANumber, notANumber }, { 0, 127, 255 } }, { { notANumber }, { 0 } }, { { 0.2, 0.8 }, { 51, 204 } }, {} };
    for (const Case& each : cases) {
        GradientEntries given;
        for (const double ratio : each.given) {
            given.append(make<GradientEntry>());
            given.last()->ratio = ratio;
        }
        std::vector<int> ratios;
        for (const GradientStop& stop : gradientStops(given))
            ratios.push_back(qRound(stop.ratio * 255));
        EXPECT_EQ(ratios, each.ratios);
    }
}

// Where on a shape of 200 by 100 a linear gradient begins, has its middle and ends.
TEST(Gradient, CrossesItsBox)
{
    struct Case {
        GradientPlace place;
        QPointF begin, end;
    };
    // Without x and y the gradient's line runs through the box's middle from edge to edge: at 45
    // degrees from (50, 0) to (150, 100). With x it starts there, and a missing y counts as 0.
    // scaleX sets the length, so 50 leads from 20 to 70, but 1 still yields 2, and a negative one
    // swaps the ends.
    const Case cases[] = {
        { {}, { 0, 50 }, { 200, 50 } },
        { { .rotation = 90 }, { 100, 0 }, { 100, 100 } },
        { { .rotation = 45 }, { 50, 0 }, { 150, 100 } },
        { { .rotation = -45 }, { 50, 100 }, { 150, 0 } },
        { { .rotation = 180 }, { 200, 50 }, { 0, 50 } },
        { { .x = 10 }, { 10, 0 }, { 210, 0 } },
        { { .x = 10, .y = 20, .scaleX = 50, .rotation = 90 }, { 10, 20 }, { 10, 70 } },
        { { .scaleX = 1 }, { 99, 50 }, { 101, 50 } },
        { { .scaleX = -1 }, { 101, 50 }, { 99, 50 } },
    };
    // Before the matrix, a gradient reaches from -half to half on the x axis.
    constexpr double half = GradientPaint::square / 2;
    for (const Case& each : cases) {
        const QTransform matrix = linearGradientMatrix(each.place, { 0, 0, 200, 100 });
        for (const auto& [from, to] : { std::pair(-half, each.begin), std::pair(half, each.end) }) {
            // The gradient's lines run across its direction, so only the way along it counts.
            const QPointF missed = matrix.map(QPointF(from, 0)) - to;
            // A miss of one pixel along a line of 200 gives a product of 200; one across it gives
            // 0.
            const QPointF direction = each.end - each.begin;
            EXPECT_NEAR(QPointF::dotProduct(missed, direction), 0, 1e-6) << &each - cases;
        }
    }
    // Without a size, the square stays around the element's origin.
    const QTransform open = linearGradientMatrix({ .rotation = 90 }, { notANumber, notANumber, notANumber, notANumber });
    EXPECT_EQ(open.map(QPointF(half, 0)).toPoint(), QPoint(0, qRound(half)));
}

TEST_F(Artwork, PaintsGradients)
{
    show(u"<Rect width=\"200\" height=\"100\"><fill><LinearGradient rotation=\"45\">%1</LinearGradient></fill></Rect>"
         "<Ellipse x=\"200\" width=\"100\" height=\"100\"><fill><RadialGradient>%1</RadialGradient></fill></Ellipse>"
         "<Path data=\"M0 150H100\"><stroke><LinearGradientStroke thickness=\"20\">%1</LinearGradientStroke></stroke></Path>"
         "<Path data=\"M0 200H100\"><stroke><RadialGradientStroke thickness=\"20\">%1</RadialGradientStroke></stroke></Path>"_s.arg(entries));
    struct Case {
        QPoint place;
        int red;
    };
    const Case cases[] = {
        { { 50, 0 }, 255 }, { { 100, 50 }, 128 }, { { 149, 99 }, 0 }, // across the corners
        { { 250, 50 }, 253 }, { { 275, 50 }, 127 }, { { 298, 50 }, 5 }, // from the middle outwards
        { { 1, 141 }, 251 }, { { 50, 158 }, 126 }, { { 98, 150 }, 4 }, // as wide as told, and as long as the line
    };
    for (const auto& [place, red] : cases) {
        const quint32 color = headless.pixel(place.x(), place.y());
        EXPECT_NEAR(qRed(color), red, 5) << place.x() << ", " << place.y();
        EXPECT_NEAR(qBlue(color), 255 - red, 5);
    }
    // The stroke of 20 around y 150 begins at 140.
    EXPECT_EQ(headless.pixel(50, 139), 0xffffffu);
}

TEST_F(Artwork, DrawsLinesAboveFills)
{
    // The stroke stands before the fill in the text and still covers it. thickness counts, not
    // weight: 10 around the edge at 20 covers 15 to 25, where 30 would reach the pixels at 14 and
    // 30. Both squares run the same way round, so the hole needs the even-odd rule.
    show(u"<Path data=\"M20 20H80V80H20Z M40 40H60V60H40Z\"><SolidColorStroke weight=\"30\" thickness=\"10\" color=\"#0000ff\"/><SolidColor "
         u"color=\"#ff0000\"/></Path>"
         "<Line xFrom=\"110\" yFrom=\"20\" xTo=\"190\" yTo=\"20\"><SolidColor/><SolidColorStroke thickness=\"4\"/></Line>"
         "<Rect x=\"200\" width=\"100\" height=\"100\" radiusX=\"60\" radiusY=\"60\"><SolidColor/></Rect>"_s);
    struct Case {
        QPoint place;
        quint32 color;
    };
    // Line ends are flat: a cap would reach pixel 108. The radius of 60 acts as 30: (207, 7) lies
    // outside a circle of that size around (230, 30), and (210, 10) inside.
    const Case cases[] = {
        { { 23, 50 }, 0x0000ff }, { { 30, 50 }, 0xff0000 }, { { 14, 50 }, 0xffffff }, // the line's middle is the edge
        { { 50, 50 }, 0xffffff }, // a hole
        { { 111, 19 }, 0 }, { { 108, 19 }, 0xffffff }, { { 188, 21 }, 0 }, { { 150, 25 }, 0xffffff }, { { 207, 7 }, 0xffffff },
        { { 210, 10 }, 0 }, // corners of half the size
    };
    for (const auto& [place, color] : cases)
        EXPECT_EQ(headless.pixel(place.x(), place.y()), color) << place.x() << ", " << place.y();
}

TEST_F(Artwork, FiltersElementsInOrder)
{
    // The matrix takes green from red, so the red square turns green; its shadow, 20 to the right,
    // is blue. The other matrix has one number instead of 20, and that Rect isn't drawn at all.
    show(u"<Group><Rect width=\"40\" height=\"40\"><SolidColor color=\"#ff0000\"/></Rect>"
         "<filters><ColorMatrixFilter matrix=\"0,0,0,0,0, 1,0,0,0,0, 0,0,1,0,0, 0,0,0,1,0\"/>"
         "<DropShadowFilter distance=\"20\" angle=\"0\" blurX=\"0\" blurY=\"0\" color=\"#0000ff\"/></filters></Group>"
         "<Rect x=\"100\" width=\"40\" height=\"40\"><SolidColor/><ColorMatrixFilter matrix=\"1\"/></Rect>"_s);
    EXPECT_EQ(headless.pixel(20, 20), 0x00ff00u);
    EXPECT_EQ(headless.pixel(50, 20), 0x0000ffu);
    EXPECT_EQ(headless.pixel(120, 20), 0xffffffu); // can't be drawn as it is meant
}

} // namespace
} // namespace rillex::fxg
