/*
 * Steps forward and back through the ways in which a chart can emphasise rows: stripes, tints,
 * pulled slices, raised badges, bands and told points. drawAndPlay builds the rows and lets the
 * entrance run out; next and previous then move by one step, and small readers turn the state into
 * strings with one character a row. The readers describe the current step, so a test must make its
 * step before it reads.
 */
#include "charts/chart_stage.h"
#include "charts/highlight/highlight_controller.h"
#include "charts/highlight/text_callout.h"
#include "charts/parts/base_simple_callout.h"

namespace rillex::charts {

namespace {

// Ends in a space because tests append further attributes directly to it.
const QByteArray badges = "layoutMap='lineCallouts' style='basicStyle' ";
const QByteArray lineWithBadges = "chartName='lineSolid' " + badges;

} // namespace

class HighlightModes : public ChartStage {
protected:
    // Five rows, of which the second and the fourth are highlighted.
    void drawAndPlay(const QByteArray& attributes, const QByteArray& moreValues = {})
    {
        QByteArray rows;
        for (int row = 0; row < 5; ++row) {
            // Values run from 30 to 70. moreValues follows the number without a separator, so it
            // brings its own comma: ",20" turns row 0 into "30,20".
            rows += "<chart name='Row' value='" + QByteArray::number(30 + 10 * row) + moreValues + "' highlight='" + (row % 2 ? "true" : "false")
                + "' caption='Row " + QByteArray::number(row) + "'/>";
        }
        draw(attributes, rows);
        play();
        headless.advance(1500);
    }

    const VOHighlight& colors() const { return chart->voChartData()->voThemes.voHighlight; }
    BaseHighlight& mode() const { return *as<HighlightController>(view().highlightController())->highlightModel(); }
    QString caption() const
    {
        const auto* text = as<TextCallout>(mode().callout());
        // A callout with a value text reads like "60: Late", one without it gives its label alone,
        // and where there is no text callout the result is empty.
        return !text ? QString() : text->valueText ? *text->valueText + u": "_s + text->labelText : text->labelText;
    }
    QString rowsThat(const std::function<bool(BaseSeriesItem&)>& isEmphasised, int index = 0) const
    {
        QString rows;
        for (int row = 0; row < 5; ++row)
            rows += isEmphasised(item(row, index)) ? u'#' : u'.';
        return rows;
    }
    QString striped(int index = 0) const
    {
        return rowsThat([](BaseSeriesItem& item) { return item.chartGraphics()->colorTransform().alphaMultiplier == 0.3; }, index);
    }
    QString expanded() const
    {
        return rowsThat([](BaseSeriesItem& item) { return item.mcPointObject()->currentFrame() == 63; });
    }
};

TEST_F(HighlightModes, EachLooksTheSameHoweverAStepIsReached)
{
    const std::pair<QByteArray, int> modes[] {
        { "chartName='barSimpleRectangle' layoutMap='columnValuesInside' style='basicStyle'", 2 },
        { "chartName='columnRainGauge'", 2 },
        { "chartName='piePizza'", 2 },
        { lineWithBadges, 2 },
        { lineWithBadges + "highlighType='area' areaHighlighItem='1,3' areaCaption='Dry'", 1 },
        { lineWithBadges + "highlighType='lineSpecial' areaHighlighItem='1,3' fstPntFstTxt='One' sndPntFstTxt='Two' areaCaption='So'", 3 },
        { badges + "chartName='lineCurved' highlighType='area' areaHighlighItem='1,3' areaCaption='Dry'", 1 },
        { badges + "chartName='areaAcrossZero' highlighType='singlePoint' areaHighlighItem='1' fstPntFstTxt='One' areaCaption='So'", 2 },
    };
    for (const auto& [attributes, steps] : modes) {
        SCOPED_TRACE(attributes.data());
        drawAndPlay(attributes);
        // seen[0] is the chart after its entrance and seen[n] the picture after step n, so that
        // the way back can be compared by index.
        QList<QImage> seen { headless.picture().copy() };
        for (int step = 1; step <= steps; ++step) {
            next();
            EXPECT_FALSE(chart->isAnimationCompleted());
            EXPECT_FALSE(seen.contains(headless.picture()));
            seen += headless.picture().copy();
        }
        // One step beyond the last ends the run and must take all emphasis away again.
        next();
        EXPECT_TRUE(chart->isAnimationCompleted());
        EXPECT_TRUE(headless.picture() == seen[0]);
        // Sets out from the ended state, so it goes back once more than there are steps: with 2
        // steps it meets seen[2], seen[1] and seen[0].
        for (int step = steps; step >= 0; --step) {
            previous();
            EXPECT_TRUE(headless.picture() == seen[step]) << "back at " << step;
        }
        EXPECT_TRUE(isAtRest());

        // The step is only begun here and is cut short by the new size. The first size is then
        // restored, as otherwise the picture could not be compared with seen[0].
        chart->gotoAnimateNext();
        headless.advance(300);
        chart->setSize(1000, 700);
        finish();
        chart->setSize(1024, 768);
        headless.advance(1500);
        EXPECT_TRUE(headless.picture() == seen[0]) << "after a resize in mid-step";
    }
}

TEST_F(HighlightModes, StripesCoverAllValuesOfARowAndStayInTheStaticView)
{
    drawAndPlay("chartName='barSimpleRectangle'", ",20");
    next();
    // The first five characters are the rows' first values, the other five their second ones; row
    // 1 is striped in both.
    EXPECT_EQ(striped(0) + striped(1), u".#....#...");
    EXPECT_EQ(caption(), u"Row 1");
    next();
    EXPECT_EQ(striped(), u"...#.");

    drawAndPlay("chartName='barSimpleRectangle' defaultHighligh='true'");
    next();
    next();
    // Two steps leave both highlighted rows striped here, where the run above shows only the
    // fourth row.
    EXPECT_EQ(striped(), u".#.#.");
}

TEST_F(HighlightModes, ArtworkIsTintedAndASliceIsPulledOut)
{
    drawAndPlay("chartName='columnRainGauge'");
    next();
    const ColorTransform tint = ColorTransform::solid(colors().highlightItemColor);
    EXPECT_EQ(rowsThat([&](BaseSeriesItem& item) { return item.highlightElement().at(0)->colorTransform() == tint; }), u".#...");

    drawAndPlay("chartName='piePizza'");
    next();
    // Measures the distance from the origin because a slice may be pulled out in any direction.
    EXPECT_EQ(rowsThat([](BaseSeriesItem& item) { return qRound(std::hypot(item.x(), item.y())) == 20; }), u".#...");
}

TEST_F(HighlightModes, ABadgeStandsTenPixelsUpHoweverOftenItIsRaised)
{
    drawAndPlay(lineWithBadges);
    // Also used for the second drawing below, which has the same rows and size and therefore the
    // same resting place.
    const double rest = item(1).spBgTxtValue()->y();
    next();
    EXPECT_EQ(expanded(), u".#...");
    EXPECT_FALSE(onStage(mode().callout()).intersects(onStage(item(1).spBgTxtValue()))) << "its caption does not hide it";
    EXPECT_EQ(as<BaseSimpleCallout>(item(1).spBgTxtValue())->shape()->colorTransform(), ColorTransform::solid(colors().highlightCalloutBgColor));

    drawAndPlay(lineWithBadges + "defaultHighligh='true'");
    // The badge is raised by its own step and stands raised again in the static view after the
    // end; were the two added up, it would be 20 above its rest.
    for (int step = 0; step < 3; ++step)
        next();
    EXPECT_EQ(expanded(), u".#.#.");
    EXPECT_EQ(item(1).spBgTxtValue()->y(), rest - 10);
    chart->setSize(900, 600);
    chart->setSize(1024, 768);
    awaitDrawn();
    EXPECT_EQ(item(1).spBgTxtValue()->y(), rest - 10);
}

TEST_F(HighlightModes, ABadgeBelowZeroLeavesItsPointDownward)
{
    draw(badges + "chartName='lineAcrossZero' highlighType='singlePoint' areaHighlighItem='1'", "<chart value='9'/><chart value='-6'/>");
    play();
    headless.advance(1500);
    const double rest = item(1).spBgTxtValue()->y();
    next();
    // y grows downward, so the badge of the value -6 moves down where those above zero move up.
    EXPECT_EQ(item(1).spBgTxtValue()->y(), rest + 10);
}

TEST_F(HighlightModes, ABandLiesBetweenTwoPointsAndHidesTheirBadges)
{
    // The first two numbers are the ends of the band in either order: 9 lies beyond the data and
    // becomes row 4, and 2 gives the left edge. The third number moves neither edge.
    drawAndPlay(lineWithBadges + "highlighType='area' areaHighlighItem='9,2,3' areaCaption='slideid::Dry'");
    next();
    const QRectF band = onStage(mode().childAt(0));
    EXPECT_NEAR(band.left(), item(2).mcPointObject()->toStage({}).x(), 1);
    EXPECT_NEAR(band.right(), item(4).mcPointObject()->toStage({}).x(), 1) << "a row beyond the data is the last";
    EXPECT_EQ(rowsThat([](BaseSeriesItem& item) { return item.spBgTxtValue()->alpha() == 0; }), u"..###");
    // The prefix that opens a slide from a row's caption is plain text in the caption of a band.
    EXPECT_EQ(caption(), u"slideid::Dry");
    EXPECT_NEAR(onStage(mode().callout()).center().x(), band.center().x(), 2);

    drawAndPlay(badges + "chartName='lineAcrossZero' highlighType='area' areaHighlighItem='1,3'");
    next();
    EXPECT_GE(onStage(mode().childAt(0)).top(), onStage(item(1).chartLabel()).bottom()) << "the names above stay free";
}

TEST_F(HighlightModes, AStoryTellsItsPointsInTheirOrderAndThenItsConclusion)
{
    // The texts go with the order in areaHighlighItem and not with that of the rows: for '3,1' the
    // first point is row 3, "60: Late", and the second is row 1, "Early". The telling still runs
    // by row, so row 1 comes first.
    const QByteArray texts = " fstPntFstTxt='60' fstPntSndTxt='Late' sndPntSndTxt='Early' areaCaption='So'";
    const std::pair<QByteArray, QStringList> stories[] {
        { "highlighType='lineSpecial' areaHighlighItem='3,1'", { u".#... Early"_s, u".#.#. 60: Late"_s, u".#.#. So"_s, u"..... "_s } },
        { "highlighType='singlePoint' areaHighlighItem='3'", { u"...#. 60: Late"_s, u"...#. So"_s, u"..... "_s } },
    };
    for (const auto& [attributes, expected] : stories) {
        drawAndPlay(lineWithBadges + attributes + texts);
        QStringList told;
        // The limit of 6 ends the loop if the chart never completes; the longest story needs 4
        // steps.
        while (!chart->isAnimationCompleted() && told.size() < 6) {
            next();
            told += expanded() + u' ' + caption();
        }
        EXPECT_EQ(told, expected);
    }
}

} // namespace rillex::charts
