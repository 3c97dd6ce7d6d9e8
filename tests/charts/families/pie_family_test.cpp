/*
 * Tests where a pie puts its slices, values, callouts and connectors, and when its entrance ends.
 * The first tests call identityBoxesOf directly with values, a start angle and sizes, and need no
 * chart. The others draw a Pie, whose single series of Slices holds one Slice per row, drawn as a
 * plain triangle so that expected pixels are easy to work out. Angles run clockwise from the
 * right, since y grows downwards: with four equal values and a start of 0, the slices are lower
 * right, lower left, upper left and upper right.
 */
#include "charts/families/pie/base_pie_series.h"
#include "charts/parts/chart_scene.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

// It draws a triangle from the centre to its two ends.
class Slice : public BasePieSeriesItemTavro {
public:
    void hideItem() override
    {
        BasePieSeriesItemTavro::hideItem();
        // Shrinks the slice into the centre, from where the manager's entrance lets it grow; right
        // after play its scale is 0.
        hideInCenter();
    }
    void playAnimation() override
    {
        BasePieSeriesItemTavro::playAnimation();
        animationManager()->playAnimation();
    }

protected:
    void drawGraphic(Graphics& graphics) const override
    {
        QPainterPath path;
        // A straight edge replaces the arc, so a slice covers less than its true sector and one of
        // 180 degrees has no area. The angles are cut to whole degrees.
        path.addPolygon(QPolygonF({ centerPoint(), getDrawPoint(toInteger(startAngle())), getDrawPoint(toInteger(endAngle())) }));
        graphics.addPath(path);
    }
};

class Slices : public BasePieSeriesTavro {
public:
    void resize() override
    {
        BasePieSeriesTavro::resize();
        // Has to follow the base's resize, so that the slices are placed for the new size.
        placeSlices();
    }

private:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<Slice>(); }
};

class Pie : public BaseChart {
    Ref<BaseSeries> chartItemInstance() const override { return make<Slices>(); }
};

const QByteArray texts = "<label show='true'/><value show='true'/>";

class PieFamily : public ChartScene {
protected:
    // A circle of radius 100 around (100, 100), in a chart of 600 by 400.
    void showPie(const QByteArray& layout, const QByteArray& animation = {}, const QList<QByteArray>& rows = { "1", "1", "1", "1" })
    {
        // The scene's size is that of the circle alone. The size for the callouts is set
        // separately to 600 by 400, which leaves room around the circle; boxes may therefore have
        // negative coordinates.
        show<Pie>({ .rows = rows, .layout = layout, .animation = animation, .size = { 200, 200 } }, [](VOChartData& data) {
            data.voStyles->updatedChartSize(600, 400);
            data.voStyles->voLayout.calloutW = 160;
            data.voStyles->voLayout.calloutH = 60;
        });
    }
    Slice& slice(int row) const { return item<Slice>(0, row); }
    QRectF calloutOf(int row) const { return slice(row).callout()->rectBounds(); }
    const DisplayObject* labelOf(int row) const { return slice(row).callout()->textLabel(); }
};

} // namespace

TEST(IdentityBoxes, FewFollowTheirSlices)
{
    // The chart of 800 is centred on a pie area of 400 and so reaches from -200 to 600. Boxes 180
    // wide touch its edges: 420 + 180 = 600 at the right, -200 at the left.
    const QList<IdentityData> boxes = identityBoxesOf({ 1, 1, 1, 1 }, 0, 150, { 400, 300 }, { 800, 300 });
    const std::tuple<QString, int, double> expected[] { { u"right"_s, 420, 277.28 }, { u"left"_s, -200, 277.28 }, { u"left"_s, -200, -27.28 },
        { u"right"_s, 420, -27.28 } };
    for (int i = 0; const auto& [side, x, y] : expected) {
        const IdentityData& box = boxes[i++];
        EXPECT_EQ(box.position, side);
        EXPECT_EQ(box.rectArea.x(), x);
        EXPECT_NEAR(box.rectArea.y(), y, 0.01);
        EXPECT_EQ(box.rectArea.size(), QSizeF(180, 50));
    }
    // From 270 degrees the first half covers the right side, so the second belongs to the left.
    EXPECT_EQ(identityBoxesOf({ 1, 1 }, 270, 150, { 400, 300 }, { 800, 300 })[1].position, u"left"_s);
    // Values that add up to 0 give no shares, yet the boxes must get usable positions.
    EXPECT_TRUE(std::isfinite(identityBoxesOf({ 0, 0 }, 0, 150, { 400, 300 }, { 800, 300 })[1].rectArea.y()));
}

TEST(IdentityBoxes, ManyAreStackedInTheirHalfInTheOrderOfTheCircle)
{
    // Five slices of 10 degrees each crowd into one quarter. A chart 400 high around an area of
    // 300 reaches from -50 to 350, so boxes of 40 are stacked from -50 in the upper quarters and
    // end at 310 + 40 = 350 in the lower ones. On the left the circle runs upwards, which reverses
    // the order.
    const std::pair<int, QList<double>> cases[] {
        { 270, { -50, -10, 30, 70, 110 } },
        { 0, { 150, 190, 230, 270, 310 } },
        { 90, { 310, 270, 230, 190, 150 } },
        { 180, { 110, 70, 30, -10, -50 } },
    };
    for (const auto& [startAngle, tops] : cases) {
        const QList<IdentityData> boxes = identityBoxesOf({ 1, 1, 1, 1, 1, 31 }, startAngle, 150, { 400, 300 }, { 800, 400 });
        for (int i = 0; i < 5; ++i) {
            EXPECT_EQ(boxes[i].rectArea.y(), tops[i]) << startAngle;
            EXPECT_EQ(boxes[i].rectArea.height(), 40);
        }
    }
}

TEST(IdentityBoxes, ThoseOfSmallNeighboursMoveApart)
{
    // Slices 1 to 3 lie on the left, where later ones stand higher: the bottom of each box must
    // not reach below the top of the one before. Slice 0 is on the right and is left out.
    for (const QList<double>& values : { QList<double> { 80, 14, 3, 3 }, QList<double> { 60, 30, 8, 2 } }) {
        const QList<IdentityData> boxes = identityBoxesOf(values, 270, 150, { 400, 300 }, { 800, 400 });
        for (int i = 1; i < 3; ++i)
            EXPECT_LE(boxes[i + 1].rectArea.bottom(), boxes[i].rectArea.top() + 1e-6) << values[1] << ' ' << i;
        // The chart's upper edge, as 400 around 300 begins at -50.
        EXPECT_GE(boxes[3].rectArea.top(), -50);
    }
}

TEST_F(PieFamily, AnInsetValueStandsHalfwayBetweenHoleAndRim)
{
    showPie("<value show='true' inset='true'/><items drawAngle='-45' nullArea='0.5' sizeDifferent='1'/>");
    // A start of -45 centres slice 0 on the right. The hole has radius 50 and the rim 100, so the
    // middle is 75 from the centre. The third slice has a rim of 100 - 34 = 66 and its middle at
    // 58, hence 100 - 58 = 42.
    EXPECT_EQ(slice(0).chartValue()->rectBounds().center(), QPointF(175, 100));
    EXPECT_EQ(slice(2).chartValue()->rectBounds().center(), QPointF(42, 100)); // two steps of 17 lower
    EXPECT_EQ(slice(0).callout(), nullptr);
}

TEST_F(PieFamily, BoxesPointAtTheRimWithTheFirstTextNearestToIt)
{
    // Three ways to write one angle: 1035 - 720 = 315 and -45 + 360 = 315. The rim is at 0 and
    // 200, and the boxes keep 5 pixels from it.
    for (const QByteArray startAngle : { "315", "-45", "1035" }) {
        showPie(texts + "<callout labelValPosType='3'/><items drawAngle='" + startAngle + "'/>");
        EXPECT_NEAR(calloutOf(0).left(), 205, 1);
        EXPECT_NEAR(calloutOf(0).center().y(), 100, 1);
        EXPECT_NEAR(calloutOf(1).top(), 205, 1);
        EXPECT_NEAR(calloutOf(2).right(), -5, 1);
        EXPECT_NEAR(calloutOf(3).bottom(), -5, 1);
        // On the right the nearest text is the left one, on the left the right one, so the order
        // is mirrored.
        EXPECT_LT(slice(0).chartValue()->x(), labelOf(0)->x());
        EXPECT_GT(slice(2).chartValue()->x(), labelOf(2)->x());
    }
}

TEST_F(PieFamily, EachArrangementKeepsItsTextsInTheBoxAndApart)
{
    for (int type = 1; type <= 6; ++type) {
        showPie(texts + "<callout labelValPosType='" + QByteArray::number(type) + "'/>");
        const BaseSimpleCallout* callout = slice(0).callout();
        EXPECT_EQ(callout->textLabel() != nullptr, type != 2);
        EXPECT_EQ(callout->textValue() != nullptr, type != 1);
        // A missing text gives an empty rectangle, which neither enlarges the union below nor
        // intersects anything; types 1 and 2 can thus share the checks. The 2 pixels taken off are
        // the margin of a text field.
        const auto inkOf = [&](const DisplayObject* text) {
            return text ? as<TextFieldSprite>(text)->textField()->boundsIn(callout).adjusted(2, 2, -2, -2) : QRectF();
        };
        const QRectF label = inkOf(callout->textLabel());
        const QRectF value = inkOf(callout->textValue());
        EXPECT_TRUE(callout->shape()->boundsIn(callout).contains(label | value)) << type;
        EXPECT_FALSE(label.intersects(value)) << type;
        // Only types 5 and 6 are checked for which text is on top: the value in 5, the label in 6.
        if (type >= 5) {
            EXPECT_EQ(value.top() < label.top(), type == 5);
        }
    }
}

TEST_F(PieFamily, AConnectorLeadsToACalloutThatFillsItsBox)
{
    showPie(texts + "<connector labelValPosType='4' thickness='2'/>");
    const QRectF box = slice(0).identityData->rectArea;
    // The callout's shape is hidden but its bounds still fill the box. The connector is looked for
    // at x 200, the circle's right edge, level with the middle of the box.
    EXPECT_EQ(calloutOf(0), box);
    EXPECT_FALSE(slice(0).callout()->shape()->isVisible());
    EXPECT_EQ(headless.pixel(200, qRound(box.center().y())), data->voThemes.gridColor);
}

TEST_F(PieFamily, ConnectorsLeadAroundThePie)
{
    // The five small slices have 8 degrees each, so their boxes are pushed apart and the
    // connectors have to bend.
    showPie(texts + "<connector labelValPosType='4' thickness='2'/><items drawAngle='270'/>", {}, { "40", "1", "1", "1", "1", "1" });
    // Walks a circle of radius 90, just inside the rim. A step of 0.01 is 0.9 pixels long, so a
    // line crossing the rim cannot slip between two samples.
    for (double angle = 0; angle < 2 * M_PI; angle += 0.01) {
        const QPoint inside = (QPointF(100, 100) + 90 * QPointF(std::cos(angle), std::sin(angle))).toPoint();
        ASSERT_NE(headless.pixel(inside.x(), inside.y()), data->voThemes.gridColor) << inside.x() << ' ' << inside.y();
    }
}

TEST_F(PieFamily, TheSliceGrowsThenItsCalloutShowsThenItReportsOnce)
{
    const QByteArray grows = "<item><animation duration='1'/></item><value><animation duration='0.1'/></value>";
    // Growing takes 1 second, a callout adds 0.5 and a connector 1. The value's own 0.1 does not
    // lengthen the entrance. Without an animation the end is reported at once and the slice is
    // never shrunk.
    const struct {
        QByteArray layout, animation;
        double end;
    } cases[] {
        { texts, grows, 1 },
        { texts + "<callout labelValPosType='5'/>", grows, 1.5 },
        { texts + "<connector labelValPosType='5'/>", grows, 2 },
        { texts, {}, 0 },
    };
    for (const auto& [layout, animation, end] : cases) {
        showPie(layout, animation);
        play();
        EXPECT_EQ(slice(1).chartGraphics()->scaleX(), end > 0 ? 0 : 1);
        advanceTo(5);
        ASSERT_EQ(endings.size(), 1) << layout.data();
        EXPECT_NEAR(endings[0], end, 0.06);
        // An exact identity, so no remainder of the scaling stays behind.
        EXPECT_EQ(slice(1).chartGraphics()->matrix(), QTransform());
    }
}

TEST_F(PieFamily, ANewLayoutOrPlayInMidEntranceLeavesEverythingInPlace)
{
    showPie(texts + "<connector labelValPosType='5'/>", "<item><animation duration='1'/></item>");
    // The picture before any play is the measure for every later end.
    const QImage atRest = headless.picture();
    // One moment while the slices grow and two in the second after that, when connectors and
    // callouts appear.
    for (const double moment : { 0.5, 1.2, 1.7 }) {
        play();
        advanceTo(moment);
        chart->resize();
        // A resize must not count as an end; the single report comes later.
        EXPECT_TRUE(endings.isEmpty());
        advanceTo(5);
        EXPECT_EQ(endings.size(), 1) << moment;
        EXPECT_EQ(headless.picture(), atRest) << moment;

        play();
        advanceTo(moment);
        // The second play starts the clock anew, so the end is 2 seconds after it, and the
        // abandoned run adds no report.
        play();
        advanceTo(5);
        ASSERT_EQ(endings.size(), 1) << moment;
        EXPECT_NEAR(endings[0], 2, 0.06) << moment;
        EXPECT_EQ(headless.picture(), atRest) << moment;
    }
}

TEST_F(PieFamily, HighlightsFollowTheSlice)
{
    QImage pattern(2, 2, QImage::Format_ARGB32_Premultiplied);
    pattern.fill(Qt::black);
    showPie({});
    slice(0).chartHighlightGraphics(pattern);
    // Both pixels are 20 from the centre in x and y: (120, 120) lies inside the triangle of slice
    // 0, (80, 120) on the side of slice 1.
    EXPECT_EQ(headless.pixel(120, 120), data->voThemes.voHighlight.highlightItemColor);
    EXPECT_EQ(headless.pixel(80, 120), 0xffffffu);
    // The slice moves 20 along its middle at 135 degrees: 20 * cos(135) = -14.14.
    EXPECT_NEAR(slice(1).highlightMovePoints().x(), -14.14, 0.01);

    const CalloutPlace lowerRight = slice(0).getHighlightCalloutPosition(100, 60);
    // The box's lower right corner is at (49 + 100, 89 + 60) = (149, 149), on the diagonal through
    // the middle of the slice.
    EXPECT_EQ(QPointF(lowerRight.x, lowerRight.y), QPointF(49, 89));
    EXPECT_EQ(lowerRight.pointerSide + lowerRight.calloutVPos, u"topright"_s);
    const CalloutPlace upperLeft = slice(2).getHighlightCalloutPosition(100, 60);
    EXPECT_EQ(upperLeft.pointerSide + upperLeft.calloutVPos, u"bottomleft"_s);

    showPie("<value show='true' inset='true'/>");
    for (int row = 0; row < 4; ++row) {
        const CalloutPlace place = slice(row).getHighlightCalloutPosition(100, 60);
        const TextFieldSprite& value = *slice(row).chartValue();
        // A highlight's callout must leave the inset value of its own slice uncovered, in all four
        // quarters.
        EXPECT_FALSE(QRectF(place.x, place.y, 100, 60).intersects({ value.toStage({}), value.rectBounds().size() })) << row;
    }
}
