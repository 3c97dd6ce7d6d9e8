/*
 * Checks bars put together from a start, a middle and an end slice, upright and lying. The fixture
 * answers requests for artwork with simple rectangles of known size, so the bounds and colours of
 * a bar can be worked out by hand. Assets are chosen with useAsset() before show(), and barAt()
 * then places the first row's bar in a box and measures it.
 */
#include "charts/parts/fxg_shape.h"
#include "charts/types/picture/picture_stage.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

class SlicedBars : public PictureStage {
protected:
    // The host has all artwork: slices that are 40 thick, with ends of 10.
    SlicedBars()
    {
        // Other keys get an empty value. The name after the last slash is noted for each request
        // and also decides between lying and upright slices.
        change(model.fnGetExportAssets, [this](const QString& key, const QString&) -> Value {
            if (!key.contains(u"xmlFXG"))
                return {};
            asked += key.section(u'/', -1);
            const bool isLying = key.endsWith(u"lying");
            QString slices;
            for (const QString& id :
                isLying ? QStringList { u"left"_s, u"center"_s, u"right"_s } : QStringList { u"top"_s, u"center"_s, u"bottom"_s }) {
                slices
                    += u"<Group id='%1' w='%2' h='%3'><Path name='path1' data='M0 0 L%2 0 L%2 %3 L0 %3 Z'><fill><SolidColor/></fill></Path></Group>"_s
                           .arg(id)
                           .arg(isLying ? 10 : 40)
                           .arg(isLying ? 40 : 10);
            }
            // Three slices of 10 add up to 30 along the bar, with 40 across it.
            return parseXml(
                u"<Graphic xmlns='urn:rillex/fxg/2008' viewWidth='%1' viewHeight='%2'><Group>%3</Group></Graphic>"_s.arg(isLying ? 30 : 40)
                    .arg(isLying ? 40 : 30)
                    .arg(slices));
        });
    }
    // Measured in the item's coordinates, where an upright bar stands on the lower edge of the
    // box.
    QRectF barAt(QSize box, int position) { return placed(0, box, position).chartGraphics()->boundsIn(&item(0)); }

    QStringList asked;
};

} // namespace

TEST_F(SlicedBars, TheDrawTypeSaysWhatBecomesOfTheEnds)
{
    // Slices 40 wide are scaled by 1.5 to fill 60, so an end of 10 becomes 15. At position 100 the
    // end is added on top: from 85 to 200 is 115. With "scale" all slices share the 5 left at 195,
    // while "mask" keeps both ends, 30 together, and lets them run past the foot.
    const struct {
        bool isUpright;
        QByteArray drawType;
        int position;
        QRectF bar;
    } cases[] {
        { true, "", 100, { 0, 85, 60, 115 } },
        { true, "", 195, { 0, 165, 60, 35 } },
        { true, "scale", 195, { 0, 195, 60, 5 } },
        { true, "mask", 195, { 0, 195, 60, 30 } },
        { true, "mask", 100, { 0, 100, 60, 100 } },
        { false, "", 100, { 0, 0, 110, 40 } },
        { false, "scale", 5, { 0, 0, 5, 40 } },
        { false, "mask", 5, { -15, 0, 20, 40 } },
    };
    for (const auto& [isUpright, drawType, position, bar] : cases) {
        useAsset(isUpright ? "barFXGVerticalChart" : "barFXGHorizontalChart",
            "drawType='" + drawType + (isUpright ? "' assets='upright'" : "' assets='lying'"));
        show(isUpright ? "columnPencil" : "barPencil", { "10" });
        EXPECT_EQ(barAt(isUpright ? QSize(60, 200) : QSize(200, 40), position), bar) << drawType.data() << position;
    }
}

TEST_F(SlicedBars, AddedEndsStayASmallPartOfTheRange)
{
    useAsset("barFXGVerticalChart", "assets='upright'");
    show("columnPencil", { "10" });
    // The bar stops at a width of 60 and is centred, (100 - 60) / 2 = 20 and (300 - 60) / 2 = 120.
    // If it filled the box of 300, its end alone would be 75 high.
    EXPECT_EQ(barAt({ 100, 200 }, 100), QRectF(20, 85, 60, 115));
    EXPECT_EQ(barAt({ 300, 200 }, 100), QRectF(120, 85, 60, 115));
}

TEST_F(SlicedBars, EachFileIsFetchedOnceAndTakesItsRowsColour)
{
    useAsset("barFXGVerticalChart", "assets='first,middle,last' triShape='true'");
    show("columnPencil", { "10", "10", "10", "10" });
    // Four rows are drawn from three files, so three requests show that the rows share what was
    // fetched.
    EXPECT_EQ(asked, (QStringList { u"first"_s, u"middle"_s, u"last"_s }));
    for (int row = 0; row < 4; ++row)
        EXPECT_EQ(pixelIn(item(row), { 20, 200 }), data().seriesColors[row]);
    EXPECT_EQ(view().grid()->vBaseGap + view().grid()->hBaseGap, int(item(0).width() / 2));
}

TEST_F(SlicedBars, StripesShowThroughWithinTheColouredParts)
{
    useAsset("barFXGVerticalChart", "assets='upright' drawType='scale'");
    show("columnPencil", { "50" }, outOf100);
    // A pattern that is opaque throughout leaves no holes, so any point within the bar has to show
    // the highlight colour.
    QImage pattern(2, 2, QImage::Format_ARGB32_Premultiplied);
    pattern.fill(Qt::black);
    item(0).chartHighlightGraphics(pattern);
    // The colour parts are made transparent so that only the pattern is left. At 50 out of 100 the
    // bar fills the lower half: 0.7 of the height is inside it and 0.3 above it, where the pattern
    // must not reach.
    for (DisplayObject* part : item(0).colorGraphics())
        part->setAlpha(0);
    EXPECT_EQ(pixelIn(item(0), { 5, item(0).height() * 0.7 }), data().voThemes.voHighlight.highlightItemColor);
    EXPECT_EQ(pixelIn(item(0), { 5, item(0).height() * 0.3 }), 0xffffffu);
}
