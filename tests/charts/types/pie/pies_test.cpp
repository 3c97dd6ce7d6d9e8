/*
 * Draws pies, rings, gauges, swatches and their half-circle kin, then judges them by what stands
 * on the stage: sampled pixels, bounds of texts and callouts, angles and stacking order. A test
 * that needs a layout of its own prepends it to the model first, then calls show() or draw(), and
 * reads the items through the fixture. Angles are degrees that grow clockwise, and pixelAt() takes
 * its distance as a share of the item's radius. What is compared across two drawings is kept as a
 * rectangle or a copied picture, because the stage is drawn over in between.
 */
#include "charts/types/pie/doughnut_chart.h"
#include "charts/types/pie/object_pie_chart.h"
#include "charts/types/pie/swatch_chart.h"
#include "charts/types/single_series_stage.h"
#include "runtime/paint/contrast.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

class Pies : public SingleSeriesStage {
protected:
    // Leaves the value texts out, so that a sampled pixel shows the slice and not a digit.
    const QByteArray bare = "valueShowFormat='none' ";
};

} // namespace

TEST_F(Pies, SlicesFollowClockwiseAndCloseTheTurn)
{
    // The figures add up to 28. Over a full turn from 270 the slices end at about 424, 527 and 630
    // degrees, over a half turn from 180 at about 257, 309 and 360. So the middle of the sweep
    // falls in the second slice, and half a degree before its end the last one must still be
    // there: a gap left by rounding would show the ground.
    for (const auto& [name, start, sweep] : { std::tuple("pieChart", 270, 360), { "halfPieChart", 180, 180 }, { "gaugeChart", 180, 180 } }) {
        SCOPED_TRACE(name);
        show(name, { "12", "8", "8" }, bare);
        EXPECT_EQ(pixelAt(0, 0.9, start + 2), color(0));
        EXPECT_EQ(pixelAt(0, 0.9, start + 0.5 * sweep), color(1));
        EXPECT_EQ(pixelAt(0, 0.9, start + sweep - 0.5), color(2));
    }
}

TEST_F(Pies, StepDownSharesOutWhatMayGo)
{
    // These must be in the model before show(), which draws from it. Only what the radii depend on
    // is set here, so the expected numbers don't hang on the catalogue's own layouts.
    prepend(model.xmlLayoutList,
        "<layout name='pieLegend'><legend pos='right'/><items sizeDifferent='1'/></layout>"
        "<layout name='pieSimple'><legend pos='right'/><items sizeDifferent='1'/></layout>"
        "<layout name='ringLegend'><legend pos='right'/><items sizeDifferent='1' nullArea='0.5'/></layout>");
    // The outer radius expected of the fourth slice, in pixels of a 400 by 400 view.
    const struct {
        QByteArray name, attributes;
        int lastRadius;
    } cases[] { { "pieChart", "", 95 }, { "pieComparisonChart", "", 200 }, { "doughnutChart", "", 125 },
        { "doughnutChart", "animationPack='animationBPack'", 170 } };
    for (const auto& [name, attributes, lastRadius] : cases) {
        SCOPED_TRACE((name + attributes).data());
        show(name, { "1", "1", "1", "1" }, attributes);
        view().setSize(400, 400);
        // Dividing by 200, half the view's side, turns pixels into the share that pixelAt() wants.
        // For 95 the samples lie at 93 and 97 pixels, just inside and just outside the rim. Angle
        // 315 is the middle of the quarter from 270 to 360, as far as possible from the
        // neighbours' edges.
        EXPECT_EQ(pixelAt(3, (lastRadius - 2) / 200.0, 315), color(3));
        EXPECT_EQ(pixelAt(3, (lastRadius + 2) / 200.0, 315), ground());
    }
}

TEST_F(Pies, AnOutlineIsHollow)
{
    // The rim itself has the slice's color, while halfway to the centre the ground shows through.
    show("pieChart", { "1", "1" }, bare + "appearance='Outline'");
    EXPECT_EQ(pixelAt(0, 1, 0), color(0));
    EXPECT_EQ(pixelAt(0, 0.5, 0), ground());
}

TEST_F(Pies, StripesStayOnTheirOwnShape)
{
    // A pattern without gaps, so that the whole of the highlighted shape must change color and can
    // be counted pixel by pixel.
    QImage solid(4, 4, QImage::Format_ARGB32_Premultiplied);
    solid.fill(Qt::black);
    for (const char* name :
        { "pieChart", "halfPieChart", "doughnutChart", "swatchChart", "semiSwatchChart", "gaugeChart", "funnelChart", "pyramidChart" }) {
        SCOPED_TRACE(name);
        show(name, { "30", "20", "40" }, bare);
        // Copied, since the highlight is drawn into the same stage and both states are needed side
        // by side.
        const QImage before = headless.picture().copy();
        item(1).chartHighlightGraphics(solid);
        const QImage after = headless.picture().copy();
        const quint32 highlight = view().voData()->voThemes.voHighlight.highlightItemColor;
        int own = 0, missed = 0, foreign = 0;
        // Cut to the picture, so that no pixel outside it is read. Every third pixel in both
        // directions is enough for the counts below.
        const QRect area = onStage(&view()).toRect() & before.rect();
        for (int y = area.top(); y < area.bottom(); y += 3) {
            for (int x = area.left(); x < area.right(); x += 3) {
                // The alpha byte is masked off because only the color counts. A pixel is missed if
                // it was the item's and didn't change, and foreign if it wasn't the item's but got
                // the highlight.
                const bool wasOwn = (before.pixel(x, y) & 0xffffff) == color(1), isStriped = (after.pixel(x, y) & 0xffffff) == highlight;
                own += wasOwn;
                missed += wasOwn && !isStriped;
                foreign += !wasOwn && isStriped;
            }
        }
        EXPECT_GT(own, 100);
        // Blended pixels along the edges may differ, but less than a fiftieth of the shape: with
        // 1000 own pixels up to 19 may be wrong. The division is a whole-number one, which is why
        // enough own pixels are asked for first.
        EXPECT_LT(missed + foreign, own / 50);
    }
}

// Thin slices have theirs outside, in the order of the slices.
TEST_F(Pies, AValueLiesOnNoOtherSlice)
{
    // Falling figures, thin slices between wide ones, and a tail of thin slices at the end. The
    // second list adds up to 100, so its 2 gets 7.2 degrees of a full pie and only 3.6 of a half
    // one, too little for a text inside.
    const QList<QByteArray> ranked { "63940.5", "41200", "12500", "6318.8" }, around { "2", "3", "50", "3", "40", "2" },
        tail { "4700", "2200", "310", "250", "130", "90" };
    for (const QByteArray name : { "pieChart", "doughnutChart", "halfPieChart", "gaugeChart" }) {
        for (const QList<QByteArray>& values : { ranked, around, tail }) {
            SCOPED_TRACE((name + " " + values.join(' ')).data());
            show(name, values, "prefix='$'");
            save(QString::fromUtf8(name + "-" + values.last()));
            for (const BaseSeriesItem* each : series().arrItems) {
                const QRectF digits = digitsIn(onStage(each->chartValue()->textField()));
                for (int row = 0; row < values.size(); ++row) {
                    const Sprite& slice = dynamic_cast<Sprite&>(drawing(row));
                    // The slice's real outline is mapped to the stage and tested, not its bounding
                    // box, since the boxes of slices around one centre overlap. A value may touch
                    // its own slice, so only hits on another row count.
                    const bool isCovered = slice.worldMatrix().map(slice.graphics().drawing()->outline()).intersects(digits);
                    EXPECT_FALSE(isCovered && row != each->indexSeries()) << each->indexSeries() << " on " << row;
                }
            }
        }
    }
}

TEST_F(Pies, ValuesOfThinSlicesUseTheRoomAwayFromTheLegend)
{
    // The third and fourth values are under one degree each: 9000 of 5293500 gives about 0.6.
    // Their digits must be centred farther out than the radius of their own slice, at several
    // widths, because the room beside the legend changes with the width.
    for (const double width : { 440, 480, 520 }) {
        show("pie", { "1220400", "2391600", "9000", "11000", "1661500" }, "layoutMap='pieStepDown' style='basicStyle' suffix=' kg'", { width, 500 });
        save(u"stepDown"_s + QString::number(width));
        const QPointF center = item(0).toStage(item(0).centerPoint());
        for (const int row : { 2, 3 }) {
            const QRectF digits = digitsIn(onStage(item(row).chartValue()->textField()));
            EXPECT_GT(QLineF(center, digits.center()).length(), itemAs<BasePieSeriesItemTavro>(row).radius()) << row << " at " << width;
        }
    }
}

TEST_F(Pies, LongNamesStandAroundItInOrderClearOfEachOtherAndOfTheSlices)
{
    const QByteArrayList names
        = QByteArray("North,Customer support,Online shop,Human resources,Sales,Research and development,Logistics,United Kingdom,"
                     "Public relations,Head office,Northern Territory,Repairs and maintenance")
              .split(',');
    // From few names in a wide chart to twelve in a narrow one. The values rise by 170000 a row
    // from 295100, so no slice is so thin that its place would be in doubt.
    for (const auto& [count, size] : { std::pair(5, QSizeF(900, 400)), { 12, { 900, 480 } }, { 9, { 424, 480 } }, { 12, { 543, 614 } } }) {
        QByteArray rows;
        for (qsizetype row = 0; row < count; ++row)
            rows += "<chart name='" + names[row] + "' value='" + QByteArray::number(295100 + 170000 * row) + "'/>";
        draw("chartName='pieChart' layoutMap='pieSimple' style='basicStyle'", rows, size);
        const QPointF center = item(0).toStage(item(0).centerPoint());
        const double radius = itemAs<BasePieSeriesItemTavro>(0).radius();
        QList<QRectF> spots;
        QList<double> angles;
        for (int row = 0; row < count; ++row) {
            const BaseSimpleCallout& callout = *itemAs<BasePieSeriesItemTavro>(row).callout();
            // Name and value together count as one spot. It is shrunk by 6 pixels on each side, so
            // that the empty margins of the text fields may overlap without failing.
            const QRectF spot = (onStage(callout.textLabel()) | onStage(callout.textValue())).adjusted(6, 6, -6, -6);
            // Clamping the centre into the rectangle gives the rectangle's point closest to it. If
            // that one is at least the radius away, less a pixel for rounding, then no part of the
            // text reaches into the pie.
            const QPointF nearest(std::clamp(center.x(), spot.left(), spot.right()), std::clamp(center.y(), spot.top(), spot.bottom()));
            EXPECT_GE(QLineF(center, nearest).length(), radius - 1) << row << " of " << count;
            for (const QRectF& other : std::as_const(spots))
                EXPECT_FALSE(other.intersects(spot)) << row << " of " << count;
            spots.append(spot);
            // QLineF counts angles counterclockwise, so the minus makes them grow clockwise.
            angles.append(-QLineF(center, onStage(callout.shape()).center()).angle());
        }
        // Going round once in order, the angle falls back a single time, where the turn begins
        // again. For -90, -10, -300, -200 that is the step from -10 to -300. Two callouts that
        // changed places would add another fall.
        int turns = 0;
        for (qsizetype row = 0; row < count; ++row)
            turns += angles[(row + 1) % count] < angles[row] ? 1 : 0;
        EXPECT_EQ(turns, 1) << "they follow each other clockwise";
    }
}

TEST_F(Pies, CalloutsHoldTheirTextsAlsoInALowChart)
{
    const std::pair<QByteArray, QByteArray> cases[] { { "pieCake", "pieCallout" }, { "doughnut", "ringCallout" }, { "halfPie", "halfPieCallout" } };
    for (const auto& [type, layout] : cases) {
        // The chart is much wider than high, which leaves the callouts little height for a name
        // and a value. The value's digits must lie wholly in the callout's shape and off the
        // name's digits.
        show(type, { "7.5", "4.5", "8.5", "4.5", "2.5" }, "style='basicStyle' layoutMap='" + layout + "'", { 864, 324 });
        save(layout.data());
        for (int row = 0; row < 5; ++row) {
            const BaseSimpleCallout& callout = *itemAs<BasePieSeriesItemTavro>(row).callout();
            const QRectF value = onStage(item(row).chartValue()->textField()), name = onStage(callout.textLabel());
            EXPECT_TRUE(onStage(callout.shape()).contains(digitsIn(value))) << layout.data() << row;
            EXPECT_FALSE(digitsIn(value).intersects(digitsIn(name))) << layout.data() << row;
        }
    }
}

TEST_F(Pies, TheirTextsFollowAlsoWhereOnlyTheChartsHeightChanges)
{
    const QByteArray rows = rowsOf({ "50", "30", "1", "1", "1", "12", "1", "1" });
    // Both drawings have the width 500 and differ only in height. The second starts at 640, is
    // brought down to 470 and must then equal the first pixel for pixel, so nothing laid out for
    // the old height may remain.
    const QSizeF size(500, 470);
    for (const auto& [type, layout] : { std::pair("pie", "pieConnector"), { "halfPie", "halfPieConnector" } }) {
        const QByteArray attributes = QByteArray("style='basicStyle' chartName='") + type + "' layoutMap='" + layout + "'";
        draw(attributes, rows, size);
        const QImage drawnSo = headless.picture().copy();
        draw(attributes, rows, { size.width(), 640 });
        chart->setSize(size.width(), size.height());
        awaitDrawn();
        EXPECT_TRUE(headless.picture() == drawnSo) << layout;
    }
}

TEST_F(Pies, NoCalloutOfACrowdHidesAnothersValue)
{
    const QByteArrayList names
        = QByteArray("North,Customer support,Online shop,Human resources,Sales,Research and development,Logistics,United Kingdom,"
                     "Public relations,Head office,Northern Territory,Repairs and maintenance")
              .split(',');
    const std::pair<QByteArray, QSize> cases[] {
        { "669,761,638,395,666,309,234,670,259,525,815,814", { 542, 616 } },
        { "15,14.5,11.5,11,10,10,9.5,9,3,2,1.5,1", { 576, 270 } }, // all find room only from a little aside
    };
    for (const auto& [values, size] : cases) {
        QByteArray rows;
        for (int row = 0; row < 12; ++row)
            rows += "<chart name='" + names[row] + "' value='" + values.split(',')[row] + "'/>";
        draw("chartName='pie' layoutMap='pieCallout' style='basicStyle'", rows, size);
        for (int row = 0; row < 12; ++row) {
            for (int other = 0; other < 12; ++other) {
                const BaseSimpleCallout& callout = *itemAs<BasePieSeriesItemTavro>(other).callout();
                // Only the corner is mapped to the stage and the size is taken as it is, so this
                // box fits as long as the callout stands unscaled.
                const QRectF box(callout.toStage(callout.contentArea()->topLeft()), callout.contentArea()->size());
                // Asks for two things at once: a value must meet its own callout's box, and must
                // not meet any of the other eleven.
                EXPECT_EQ(box.intersects(digitsIn(onStage(item(row).chartValue()->textField()))), row == other) << row << " and " << other;
            }
        }
    }
}

TEST_F(Pies, NamesBreakOnlyBetweenTheirWords)
{
    const QByteArray rows = "<chart name='Kitchen' value='25'/><chart name='Pool and terrace' value='12'/><chart name='Bathroom' value='25'/>"
                            "<chart name='Subscriptions and donations' value='30'/><chart name='Workshop' value='40'/>";
    for (const QSizeF size : { QSizeF(400, 430), QSizeF(360, 500) }) {
        draw("chartName='doughnut' style='basicStyle' layoutMap='ringConnector'", rows, size);
        save("ringConnector");
        for (int row = 0; row < 5; ++row) {
            const TextField& name = *as<TextFieldSprite>(itemAs<BasePieSeriesItemTavro>(row).callout()->textLabel())->textField();
            // A word wider than its field could only be shown by breaking it. So each word is
            // measured alone, in the format the name ended up with.
            for (const QString& word : name.text().split(u' '))
                EXPECT_LE(measureText(word, name.format()).width(), name.width()) << size.width() << ' ' << word.toStdString();
        }
    }
}

TEST_F(Pies, AHalfCircleTakesMoreWidthWhereTheChartIsLow)
{
    const std::pair<QByteArray, QByteArray> cases[] { { "halfPie", "halfPieConnector" }, { "halfPie", "halfPieLegend" }, { "gauge", "gaugeSimple" } };
    for (const auto& [type, layout] : cases) {
        show(type, { "3", "2", "4" }, "style='basicStyle' layoutMap='" + layout + "'", { 1150, 440 });
        save(layout.data());
        const BaseSeriesItem& slice = item(0);
        const QPointF center = slice.toStage(slice.centerPoint());
        // The diameter must be more than 402.5 of the 1150 pixels, while the top of the arc stays
        // on the stage.
        EXPECT_GT(2 * slice.radius(), 0.35 * 1150) << layout.data();
        EXPECT_GE(center.y() - slice.radius(), 0) << layout.data();
        // The last value is 4 of 9, which is 80 of the 180 degrees, from 280 to 360. So 350 lies
        // well inside it.
        EXPECT_EQ(pixelAt(2, 0.9, 350), color(2)) << layout.data();
    }
}

TEST_F(Pies, AHighlightedValueInACalloutStaysInFrontOfItsGround)
{
    show("pieChart", { "1", "2" }, "style='basicStyle' layoutMap='pieCallout'");
    const Sprite* valueGround = item(1).valueBG();
    const TextFieldSprite* value = item(1).chartValue();
    // Child indexes can be compared only under one parent, so the test ends here if the two have
    // different ones. The lower index is drawn first and lies behind.
    ASSERT_EQ(valueGround->parent(), value->parent());
    EXPECT_LT(value->parent()->childIndex(valueGround), value->parent()->childIndex(value));
    EXPECT_TRUE(onStage(valueGround).contains(onStage(value->textField()).center()));
}

TEST_F(Pies, CalloutsKeepTheirSizeWhenAnEntranceIsStopped)
{
    show("pieChart", { "1", "3" }, "layoutMap='pieCallout' style='basicStyle'");
    // The value's parent is measured at rest. Stopping half a second into the entrance must bring
    // back exactly this rectangle, with no scale left over from the movement.
    const QRectF before = onStage(item(0).chartValue()->parent());
    chart->playAnimation();
    headless.advance(500);
    chart->stopAnimation();
    awaitDrawn();
    EXPECT_EQ(onStage(item(0).chartValue()->parent()), before);
}

TEST_F(Pies, TheDoughnutsCentreFillsItsHoleAndTakesNewContent)
{
    show("doughnutChart", { "1", "2" }, "offset='0.5' hasIdentityPlaceholder='true'");
    view().setSize(800, 400);
    const PlaceHolder& center = *dynamic_cast<RingChart&>(view()).centerPlaceholder();
    // The box is centred on (400, 200), the middle of the 800 by 400 view.
    EXPECT_EQ(center.rectBounds(), QRectF(330, 130, 140, 140));
    EXPECT_EQ(center.type(), u"icon");

    PlaceholderDescription text;
    text.seriesIndex = PlaceholderIndex::Identity;
    text.name = u"135 L"_s;
    // The reference taken before is read again after this, so the update has to change the same
    // placeholder and not put another in its place.
    view().updatePlaceholderText(text);
    EXPECT_EQ(center.type(), u"text");
    EXPECT_EQ(center.path(), u"135 L");

    show("doughnutChart", { "1", "2" }, "hasChartPlaceholder='true'");
    EXPECT_FALSE(dynamic_cast<RingChart&>(view()).centerPlaceholder()->isVisible());
    show("doughnutChart", { "1", "2" }, "hasChartPlaceholder='true' animationPack='animationAPack'");
    EXPECT_TRUE(dynamic_cast<RingChart&>(view()).centerPlaceholder()->isVisible());
}

TEST_F(Pies, SwatchesTurnByTheMaximum)
{
    show("swatchChart", { "10", "20", "40" }, bare);
    // The largest value, 40, makes the full turn, so 10 ends at 90 degrees and 20 at 180. Samples
    // lie shortly before and after these ends. They go by the third item's centre and radius,
    // whose shares 0.2, 0.5 and 0.9 hit the first, second and third swatch.
    EXPECT_EQ(pixelAt(2, 0.2, 85), color(0));
    EXPECT_EQ(pixelAt(2, 0.2, 100), ground());
    EXPECT_EQ(pixelAt(2, 0.5, 175), color(1));
    EXPECT_EQ(pixelAt(2, 0.5, 185), ground());
    EXPECT_EQ(pixelAt(2, 0.9, 355), color(2));
}

TEST_F(Pies, AHalfSwatchGrowsClockwiseAlsoPastTheFullTurn)
{
    prepend(
        model.xmlLayoutList, "<layout name='halfSwatchLegend'><simple labelValPosType='6'/><label show='true'/><items drawAngle='270'/></layout>");
    show("semiSwatchChart", { "40", "30" });
    begin();
    // The end angle may not fall from one tenth of a second to the next. std::exchange hands back
    // the previous angle while it stores the new one. An angle that started again from 0 after 360
    // would fail here.
    for (double last = 270, seconds = 0.1; seconds < 1.5; seconds += 0.1) {
        advanceTo(seconds);
        EXPECT_GE(item(1).endAngle(), std::exchange(last, item(1).endAngle()));
    }
    playToEnd();
    // 30 of 40 makes 135 of the 180 degrees, so the swatch runs from 270 to 405, which is 45 past
    // the full turn. It is there at 40 and gone at 50.
    EXPECT_EQ(pixelAt(1, 0.8, 40), color(1));
    EXPECT_EQ(pixelAt(1, 0.8, 50), ground());
    EXPECT_EQ(itemAs<Slice>(1).callout()->textLabel()->alpha(), 1);
}

TEST_F(Pies, ValuesOfOutlinedOnesCanBeReadInCalloutsAndOnTheGround)
{
    // A text format without a color counts as black. In a callout the text is measured against the
    // slice's color, in the half swatch against the ground.
    const auto contrast = [this](int row, quint32 behind) { return contrastOf(item(row).chartValue()->textFormats().color.value_or(0), behind); };
    show("pie", { "30", "22", "41", "12" }, "appearance='Outline' layoutMap='pieCallout' style='basicStyle'");
    for (int row = 0; row < 4; ++row)
        EXPECT_GE(contrast(row, color(row)), 3) << row;
    show("semiSwatch", { "30", "22", "41", "12" }, "appearance='Outline' layoutMap='halfSwatchLegend' style='basicStyle'");
    for (int row = 0; row < 4; ++row)
        EXPECT_GE(contrast(row, ground()), 3) << row;
}

TEST_F(Pies, AHalfSwatchStaysInItsChartWhicheverWayItOpens)
{
    for (const QByteArray angle : { "0", "90", "180", "270" }) {
        // Each pass prepends one more layout of the same name, and the test relies on the latest
        // being the one in use.
        prepend(model.xmlLayoutList,
            "<layout name='halfSwatchLegend'><legend pos='right' labelValPosType='1'/><items drawAngle='" + angle + "'/></layout>");
        show("semiSwatchChart", { "40", "30", "20" }, {}, { 800, 400 });
        const auto& band = itemAs<SwatchBand>(2);
        // Keeps the next check from being met by a swatch that has merely shrunk. That check walks
        // the whole half turn in steps of 10 degrees, 19 points on the rim.
        EXPECT_GT(band.radius(), 100);
        for (double along = band.startAngle(); along <= band.startAngle() + 180; along += 10)
            EXPECT_TRUE(QRectF(0, 0, 800, 400).contains(band.toStage(pointOnCircle(band.centerPoint(), band.radius(), along))))
                << angle.data() << ' ' << along;
    }
}

TEST_F(Pies, ValuesThatAHalfSwatchCantHoldStandBelowIt)
{
    show("semiSwatch", { "1340000", "2200000", "1330000", "415900", "1190000", "945500", "2290000" }, "layoutMap='halfSwatchLegend' suffix=' hrs'",
        { 420, 460 });
    // The height of the centre is the straight edge of the half circle. Since y grows downwards, a
    // text below it has a top at least this large.
    const double edge = item(0).toStage(item(0).centerPoint()).y();
    for (const BaseSeriesItem* each : series().arrItems)
        EXPECT_GE(digitsIn(onStage(each->chartValue()->textField())).top(), edge) << each->indexSeries();
}

TEST_F(Pies, PicturesArePlacedAnewButNotRebuilt)
{
    show("realObjectPieChart", { "1", "3" });
    // The pointer is kept across the resize: the same clip must come back, only scaled and moved
    // to the middle of the new view.
    const Clip* picture = item(1).chartMovieClipItem();
    view().setSize(400, 400);
    EXPECT_EQ(item(1).chartMovieClipItem(), picture);
    EXPECT_NEAR(picture->scaleX() * 528, 375, 0.01); // the width of the artwork
    EXPECT_EQ(QPointF(picture->x(), picture->y()), QPointF(200, 200));

    show("overlayChickenPizza", { "1", "3" });
    view().setSize(800, 400);
    const Clip& object = *dynamic_cast<OverlayChart&>(view()).mcRealWorldObj();
    // A square as high as the view, centred in its width: (800 - 400) / 2 = 200.
    EXPECT_EQ(object.boundsIn(&view()), QRectF(200, 0, 400, 400));
    begin();
    EXPECT_EQ(object.alpha(), 0);
    advanceTo(0.48); // the slices wait for the picture
    EXPECT_GT(object.alpha(), 0.9);
    EXPECT_EQ(drawing(0).scaleX(), 0);

    animated = false; // then nothing waits
    show("overlayChickenPizza", { "1", "3" });
    begin();
    EXPECT_LT(playToEnd(), 0.1);
}

TEST_F(Pies, WithoutAnyValueAnOutlineIsLeft)
{
    for (const QByteArray name : { "pieChart", "doughnutChart", "halfPieChart" }) {
        SCOPED_TRACE(name.data());
        show(name, { "0", "0" });
        // Taken as a rectangle, since the next show() draws a new series. The outline left for
        // zeros must be as high as the slice that has the whole sum, give or take 3 pixels.
        const QRectF empty = onStage(series().childAt(0));
        show(name, { "0", "5" });
        EXPECT_NEAR(empty.height(), onStage(&drawing(1)).height(), 3);
    }
}
