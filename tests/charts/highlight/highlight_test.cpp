/*
 * Drives a chart's highlights from the entrance to the end and back, and checks which rows are
 * lit, what the callout says, which events are told and that nothing remains afterwards. drawRows
 * gives the data, play runs the entrance, and next and previous make single steps, after which lit
 * and caption read the state. Later tests cover linked slides, for which FakeSlide stands in, and
 * the places that callouts may take beside values, icons, marks and the legend. Attributes and
 * class paths have to be set before play, and linkSlides needs a chart that is already drawn.
 */
#include "charts/chart_stage.h"
#include "charts/highlight/highlight_controller.h"
#include "charts/highlight/slide_callout.h"
#include "charts/highlight/text_callout.h"
#include "charts/parts/legend_series_item.h"

namespace rillex::charts {

using namespace ChartEventConstants;

namespace {

// Its graphic has two steps of a tenth of a second each.
struct FakeSlide : LinkedSlide {
    Sprite* view() const override { return sprite; }
    // A width is enough to count as drawn, so the chart's own slide, sized in linkSlides, is drawn
    // from the start, and the other one only after draw.
    bool isDrawn() const override { return sprite->width() > 0; }
    void draw(QSizeF size) override
    {
        sprite->setSize(size.width(), size.height());
        tell(Event::Complete);
    }
    void play(const Playing&) override { tell(EVENT_SLIDE_ANIMATION_COMPLETED); }
    bool isAutoPlaying() const override { return false; }
    void unhideAllElements() override {}
    // The step can go forward below 2 and back above 0; the step itself is handed out as the
    // position.
    Graphic graphic() const override { return { true, true, step < 2, step > 0, step }; }
    void enterGraphicFromBehind() override {}
    void stepGraphic(int direction) override
    {
        step += direction;
        // Only arriving at step 2 ends the graphic. Going back from 2 to 1 is told as an ordinary
        // step, just like going from 0 to 1.
        tell(step == 2 ? EVENT_CHART_ALL_ANIMATION_COMPLETE : EVENT_CHART_SEQUENCE_ANIMATION_COMPLETE);
    }
    void jumpGraphic(const Value&) override {}
    void tell(const QString& type)
    {
        // Told late, as a real animation would, and bubbling, so that the event can reach the
        // sprites around this one. A test that waits for it has to let time run on.
        callLater(100, { this, [this, type] { sprite->dispatch(type, Bubbles::Yes); } });
    }

    Ref<CustomSprite> sprite = make<CustomSprite>();
    int step = 0;
};

} // namespace

// Plain columns under the id of a type whose rows fade.
class Highlights : public ChartStage {
protected:
    Highlights()
    {
        // The class path is taken from barVertical, so the new id is drawn by that type's class.
        addType("silverCoinVerticalChart",
            "chartAlign='vertical' minAllowedSeries='1' maxAllowedSeries='12' baseLine='true' hasGrid='true' classPath='"
                + ChartDeclarations::pathOf(u"barVertical"_s).toUtf8() + "'");
        prepend(
            model.xmlChartDisplayList, "<category><chart name='silverCoinVerticalChart' layoutList='columnPlain,columnValuesInside'/></category>");
    }

    // Five rows; those with a caption are highlighted.
    void drawRows(const QList<QByteArray>& captions, const QByteArray& attributes = {})
    {
        QByteArray rows;
        for (int row = 0; row < 5; ++row) {
            // value() gives an empty caption for rows beyond the list, so drawRows({ "First" })
            // still makes five rows, valued 10 to 50, of which only the first is highlighted.
            rows += "<chart name='Row' value='" + QByteArray::number(10 + 10 * row) + "' highlight='"
                + (captions.value(row).isEmpty() ? "false" : "true") + "' caption='" + captions.value(row) + "'/>";
        }
        draw("chartName='silverCoinVerticalChart' " + attributes, rows);
    }
    QString lit() const
    {
        // There is one series to a row here. Full alpha counts as lit, so a chart without a
        // current highlight reads "#####" and one at its second row ".#...".
        QString rows;
        for (const BaseSeries* series : view().arrItems)
            rows += series->alpha() == 1 ? u'#' : u'.';
        return rows;
    }
    TavroChartCallout* callout() const { return as<HighlightController>(view().highlightController())->highlightModel()->callout(); }
    // Empty both without a callout and with one that shows a slide, so tests of slides look at
    // callout() itself.
    QString caption() const { return as<TextCallout>(callout()) ? as<TextCallout>(callout())->labelText : QString(); }

    void linkSlides()
    {
        // The chart becomes a child of its own slide's sprite, so that what it tells passes
        // through there.
        own->sprite->setSize(1024, 768);
        headless->addChild(own->sprite)->addChild(chart);
        chart->setSlideId(u"own"_s);
        // An id other than these two finds no slide.
        change(model.fnGetSlideById, [this](const QString& id) -> Ref<Object> { return id == u"own" ? own : id == u"other" ? other : nullptr; });
    }
    Ref<FakeSlide> own = make<FakeSlide>(), other = make<FakeSlide>();
};

TEST_F(Highlights, LookTheSameForwardAndBack)
{
    for (const bool animates : { true, false }) {
        animated = animates;
        drawRows({ "First", "", "Second", "", "Third" });
        play();
        EXPECT_FALSE(chart->isAnimationCompleted());
        // Taken after the entrance; each state without a caption must look exactly like this.
        const QImage plain = headless.picture().copy();

        struct Step {
            int direction;
            const char16_t *lit, *caption, *event;
        };
        // Rows 0, 2 and 4 are highlighted. The table also steps once too often at both ends: the
        // state stays as it is, but the closing event is told again.
        const Step steps[] {
            { 1, u"#....", u"First", u"animationSequenceComplete" },
            { 1, u"..#..", u"Second", u"animationSequenceComplete" },
            { -1, u"#....", u"First", u"animationSequenceComplete" },
            { -1, u"#####", u"", u"backwardAnimationComplete" },
            { -1, u"#####", u"", u"backwardAnimationComplete" },
            { 1, u"#....", u"First", u"animationSequenceComplete" },
            { 1, u"..#..", u"Second", u"animationSequenceComplete" },
            { 1, u"....#", u"Third", u"animationSequenceComplete" },
            { 1, u"#####", u"", u"allAnimationComplete" },
            { 1, u"#####", u"", u"allAnimationComplete" },
            { -1, u"....#", u"Third", u"animationSequenceComplete" },
        };
        for (const Step& step : steps) {
            SCOPED_TRACE(&step - steps);
            // Cleared before each step, so that the comparison below proves that a step tells
            // exactly one event.
            events.clear();
            step.direction > 0 ? next() : previous();
            EXPECT_EQ(lit(), step.lit);
            EXPECT_EQ(caption(), step.caption);
            EXPECT_EQ(events, QStringList(QString::fromUtf16(step.event)));
            // The first character of an empty caption is zero, so only the states without a
            // highlight are compared with the plain picture.
            EXPECT_TRUE(*step.caption || headless.picture() == plain) << "nothing is left behind";
            EXPECT_TRUE(!callout() || QRectF(0, 0, 1024, 768).contains(onStage(callout())));
            save(u"step%1"_s.arg(&step - steps));
        }
        EXPECT_TRUE(isAtRest());
    }
}

TEST_F(Highlights, BringTheClosingTitleEachTimeTheyEnd)
{
    drawRows({ "First", "Second" }, "title='true' titleType='end' titleCaption='More each year'");
    play();
    // Two steps show the two rows; the next one, in the loop, is the end that brings the title.
    next();
    next();
    for (int round = 0; round < 2; ++round) {
        next();
        EXPECT_TRUE(chart->isAnimationCompleted());
        EXPECT_EQ(container().introText()->alpha(), 1) << round;
        previous();
        EXPECT_EQ(container().introText()->alpha(), 0) << round;
    }
}

TEST_F(Highlights, AreEnteredFromBehindOrByAJump)
{
    drawRows({ "First", "", "Second", "", "Third" });
    // Has to be set before play, which then goes straight to the last highlight instead of
    // stopping before the first.
    chart->animateFromLast = true;
    play();
    EXPECT_EQ(caption(), u"Third");
    const Value atThird = chart->highlightData();

    drawRows({ "First", "", "Second", "", "Third" });
    // A position saved from one drawing is given to a fresh one before its entrance, which then
    // ends at that highlight.
    chart->gotoHighlight(atThird);
    play();
    EXPECT_EQ(lit() + caption(), u"....#Third");

    chart->gotoHighlight(HighlightStep { 0 }.toValue());
    previous();
    EXPECT_EQ(lit() + caption(), u"#....First");
    // The new callout is alone in its parent, so the one of the third row has been taken away.
    EXPECT_EQ(callout()->parent()->childCount(), 1);
}

TEST_F(Highlights, BeginAnewWhenTheChartIsResizedInMidStep)
{
    drawRows({ "First", "Second" });
    play();
    // Begins the step without waiting for its end, so that the new size arrives while it is still
    // moving.
    chart->gotoAnimateNext();
    headless.advance(400);
    chart->setSize(800, 600);
    finish();
    headless.advance(1000);
    // The interrupted step is dropped: all rows are lit, there is no caption, and the next step is
    // the first one again.
    EXPECT_EQ(lit() + caption(), u"#####");
    next();
    EXPECT_EQ(lit() + caption(), u"#....First");
}

TEST_F(Highlights, FollowTheStepsOfABaseLine)
{
    drawRows({ "", "Second" }, "baseLine='true' baseLineValue='25' baseLineCaption='Aim'");
    play();
    int steps = 0;
    // The limit of 9 keeps a chart that never completes from hanging the test.
    for (; !chart->isAnimationCompleted() && steps < 9; ++steps)
        next();
    // The one highlighted row needs a step to show and one to end, so the first two belong to the
    // base line.
    EXPECT_EQ(steps, 4);
    // The base line finishes its own steps before the highlights begin, and that must not be told
    // as the end of the whole chart.
    EXPECT_EQ(events.count(u"allAnimationComplete"_s), 1);
    previous();
    EXPECT_EQ(caption(), u"Second");
    for (steps = 0; chart->isBackwardAnimation && steps < 9; ++steps)
        previous();
    EXPECT_EQ(steps, 3);

    drawRows({ "", "Second" }, "baseLine='true' baseLineValue='25' baseLineCaption='Aim'");
    chart->animateFromLast = true;
    play();
    EXPECT_EQ(caption(), u"Second");
    for (steps = 0; chart->isBackwardAnimation && steps < 9; ++steps)
        previous();
    // The way back is as long when the chart was entered from behind as when all steps were walked
    // forward first.
    EXPECT_EQ(steps, 3);
}

TEST_F(Highlights, GiveNoGroundToAValueThatIsNotShown)
{
    for (const bool isShown : { true, false }) {
        const QByteArray value = isShown ? "4" : "0";
        draw("chartName='funnelChart'", "<chart name='a' value='" + value + "' highlight='true'/><chart name='b' value='5'/>");
        play();
        const QImage plain = headless.picture().copy();
        next();
        // With the value 0 the highlighted row isn't shown, so its step must leave the picture as
        // it was; with 4 it must change.
        EXPECT_EQ(headless.picture() != plain, isShown);
    }
}

TEST_F(Highlights, StandAllAtOnceInTheStaticView)
{
    drawRows({ "First", "", "Second" }, "defaultHighligh='true'");
    EXPECT_EQ(lit(), u"#.#..");
    chart->setSize(800, 600);
    headless.advance(1000);
    EXPECT_EQ(lit(), u"#.#..");
    // The static view stands without any step being played, so being added is all that is told,
    // even after a resize.
    EXPECT_EQ(events, QStringList(EVENT_CHART_ADD_COMPLETE));

    chart->setSize(1024, 768); // what is still to settle doesn't come back in mid-entrance
    play();
    headless.advance(1000);
    // The entrance takes the static view away, or the first step would begin with rows already
    // dimmed.
    EXPECT_EQ(lit(), u"#####");
    next();
    EXPECT_EQ(lit(), u"#....");
    next();
    next();
    // The third step is the end. It returns to the static view and not to the plain chart, and it
    // leaves no caption.
    EXPECT_EQ(lit() + caption(), u"#.#..");
}

TEST_F(Highlights, LeaveNothingBehindOfStripesOrOfARowThatGrew)
{
    // A mode made only for this test. It uses the growing and the hiding of the base class, so
    // that both are tried without the other effects of a real mode.
    struct Growing : BaseHighlight {
        void show() override { growCurrentRow(); }
        void hide() override { slideHighlightItemHideAniamtion(); }
    };
    registerClass<Growing>(u"test.Growing"_s);
    drawRows({ "", "", "Third" }, "style='insideStyle'");
    // The mode is looked up by this name, so it must be registered, and the path set, before play.
    chart->voChartData()->highlightPath = u"test.Growing"_s;
    const QImage plain = headless.picture().copy();
    // The bounds before growing, from which the expected centre is taken.
    const QRectF place = series(2).rectBounds();

    play();
    next();
    // At 1.15 times its size the row's edges move outward, so only its centre can be compared with
    // the place it had.
    EXPECT_NEAR(onStage(&series(2)).center().x(), view().toStage(place.center()).x(), 0.01);
    EXPECT_DOUBLE_EQ(series(2).scaleX(), 1.15);
    next();
    EXPECT_TRUE(headless.picture() == plain);

    previous();
    chart->setSize(800, 600);
    // Plain columns stand side by side at even distances. A grown row put back to the place it had
    // at the old size would break that distance.
    EXPECT_EQ(series(2).x() - series(1).x(), series(1).width()) << "it stands in the new layout";
    chart->setSize(1024, 768);
    headless.advance(1000);

    // Turns the static view on by hand, to see that play also takes away the stripes and the tint
    // of the value.
    chart->voChartData()->highlightViewMode = true;
    view().highlightViewMode();
    save("striped");
    EXPECT_FALSE(item(2).chartValue()->textField()->colorTransform().isIdentity());
    play();
    EXPECT_TRUE(headless.picture() == plain);
}

TEST_F(Highlights, EndAtOnceWhereTheirModeIsUnknown)
{
    drawRows({ "First" });
    chart->voChartData()->highlightPath = u"no.such.Mode"_s;
    play();
    // No class is registered under this name, so there is nothing to show, and the first step ends
    // the chart although a row is highlighted.
    EXPECT_EQ(next(), 0);
    EXPECT_TRUE(chart->isAnimationCompleted());
}

TEST_F(Highlights, OpenALinkedSlideAndStepThroughIt)
{
    drawRows({ "", "", "", "slideid::other" });
    linkSlides();
    int endsOnOwnSlide = 0;
    // Listens on the sprite around both the chart and the opened slide, so an end told by the
    // inner slide would be counted if it were let through.
    own->sprite->addEventListener(EVENT_CHART_ALL_ANIMATION_COMPLETE, [&](Event&) { ++endsOnOwnSlide; });
    play();
    next();
    ASSERT_TRUE(as<SlideCallout>(callout()));
    EXPECT_TRUE(other->sprite->isWithin(own->sprite));
    EXPECT_EQ(other->sprite->rectBounds(), own->sprite->rectBounds());
    // Just inside two opposite corners of the slide, where the colour of the highlighted row has
    // to show around it.
    for (const QPoint corner : { QPoint(1, 1), QPoint(1022, 766) })
        EXPECT_EQ(headless.pixel(corner.x(), corner.y()), item(3).color());

    // These two steps go to the slide's graphic and not on to the next highlight.
    next();
    next();
    EXPECT_EQ(other->step, 2);
    EXPECT_EQ(chart->highlightData()[u"highlightData"_s].toInteger(), 2);
    // The inner slide has told its end by now, but the chart still has to close it, so this end
    // must not reach the chart's own slide.
    EXPECT_EQ(endsOnOwnSlide, 0);
    next();
    EXPECT_EQ(endsOnOwnSlide, 1);
    EXPECT_FALSE(other->sprite->parent());
    EXPECT_EQ(other->sprite->alpha(), 1);
    // Only the chart is left in the sprite: the slide and all that was put around it are gone.
    EXPECT_EQ(own->sprite->childCount(), 1);

    // The first step back opens the slide again, which still stands at its step 2; the second
    // takes it to 1.
    previous();
    previous();
    EXPECT_EQ(other->step, 1);
    // Stopping in the middle of a linked slide has to detach it as well, as no further step will.
    chart->stopAnimation();
    EXPECT_FALSE(other->sprite->parent());
}

TEST_F(Highlights, GoWithoutASlideThatCannotBeOpened)
{
    // The first caption names the slide that the chart itself stands on, the second one that the
    // lookup doesn't find. Both rows are lit all the same, only without a callout.
    drawRows({ "slideid::own", "slideid::gone" });
    linkSlides();
    play();
    for (const char16_t* expected : { u"#....", u".#..." }) {
        next();
        EXPECT_EQ(lit(), expected);
        EXPECT_FALSE(callout());
    }
}

TEST_F(Highlights, ACalloutCoversNoValueAndStillPointsAtItsItem)
{
    const std::pair<QByteArray, QByteArray> charts[] {
        { "chartName='column3D'",
            "<chart name='Mon' value='66'/><chart name='Tue' value='35' highlight='true' caption='Mostly rain on the fields'/>"
            "<chart name='Wed' value='33'/><chart name='Thu' value='34' highlight='true' caption='A minute less saves nine litres'/>" },
        { "chartName='funnel'",
            "<chart name='Mon' value='687'/><chart name='Tue' value='376' highlight='true' caption='Mostly rain on the fields'/>"
            "<chart name='Wed' value='532'/><chart name='Thu' value='351' highlight='true' caption='A minute less saves nine litres'/>"
            "<chart name='Fri' value='4140'/>" },
        { "chartName='stackedVenn' rangeType='nearby'", // whose small values lie beside each other
            "<chart name='Mon' value='33'/><chart name='Tue' value='50' highlight='true' caption='Mostly rain on the fields'/>"
            "<chart name='Wed' value='612'/><chart name='Thu' value='723' highlight='true' caption='A minute less saves nine litres'/>"
            "<chart name='Fri' value='48'/><chart name='Sat' value='32'/><chart name='Sun' value='248000'/>" },
    };
    for (const auto& [type, rows] : charts) {
        draw(type, rows);
        play();
        for (const int row : { 1, 3 }) {
            next();
            // The body of the bubble without its arrow, whose tip lies outside rectBounds.
            const QRectF bubble(callout()->toStage({}), callout()->rectBounds().size());
            for (int other = 0; other < 4; ++other)
                EXPECT_FALSE(bubble.intersects(onStage(item(other).chartValue()->textField()).adjusted(3, 3, -3, -3)))
                    << type.data() << ' ' << row << ' ' << other;
            const QPointF tip = callout()->toStage(*as<TextCallout>(callout())->arrowTip());
            const QRectF value = onStage(item(row).chartValue());
            // The tip may end beside the value but must stay within 20 of it, so that it is clear
            // which row is meant.
            EXPECT_TRUE(value.adjusted(-20, -20, 20, 20).contains(tip)) << type.data() << ' ' << row;
        }
    }
}

TEST_F(Highlights, ACalloutHidesNoIconAndNoMarkThatTellsAValueByItsPlace)
{
    const std::pair<QByteArray, QList<QByteArray>> charts[] {
        { "chartName='columnFiller' layoutMap='columnIcons' style='basicStyle'", { "3", "12", "25", "50", "12", "50", "64" } },
        { "chartName='columnSlideCircle' layoutMap='columnSliderIcons' style='basicStyle'", { "66", "34", "49", "45", "45", "16" } },
        { "chartName='scatterDots' rangeType='nearby'", { "310", "295", "560", "720", "905", "880" } },
        { "chartName='lineCurved' rangeType='nearby'", { "1990", "330", "2900", "6570", "1380", "7670" } },
    };
    for (const auto& [type, values] : charts) {
        QByteArray rows;
        for (const QByteArray& value : values)
            rows += "<chart name='Row' value='" + value + "' highlight='true' caption='Half as much as last year'/>";
        draw(type, rows, { 720, 375 });
        play();
        for (int row = 0; row < values.size(); ++row) {
            next();
            const QRectF bubble(callout()->toStage({}), callout()->rectBounds().size());
            for (int other = 0; other < values.size(); ++other) {
                const BaseSeriesItem& shown = item(other);
                // mark() is in the item's own coordinates, so both corners are taken to the stage
                // before comparing. An empty mark intersects nothing and passes.
                const QRectF mark(shown.toStage(shown.mark().topLeft()), shown.toStage(shown.mark().bottomRight()));
                EXPECT_FALSE(bubble.intersects(mark)) << type.data() << ' ' << row << ' ' << other;
                EXPECT_FALSE(shown.placeholder() && bubble.intersects(onStage(shown.placeholder()))) << type.data() << ' ' << row << ' ' << other;
            }
        }
    }
}

TEST_F(Highlights, ACalloutReachesAPointWhoseValueStandsBelowIt)
{
    draw("chartName='lineCurved' rangeType='nearby'",
        "<chart name='Mon' value='7670'/><chart name='Tue' value='2900' highlight='true' caption='No rain'/><chart name='Wed' value='7000'/>");
    play();
    // The middle value is the lowest, so its label stands under the point. The test is of no use
    // if the layout ever changes that, hence the ASSERT.
    ASSERT_GT(onStage(item(1).chartValue()).top(), item(1).edgePoint()->y());
    next();
    const QPointF tip = callout()->toStage(*as<TextCallout>(callout())->arrowTip());
    EXPECT_LT(QLineF(tip, *item(1).edgePoint()).length(), 15);
}

TEST_F(Highlights, ACalloutLeavesTheLegendItsColours)
{
    draw("chartName='pie'",
        "<chart name='Kitchen' value='62'/><chart name='Bath' value='70' highlight='true' caption='We now collect the rain of the whole roof'/>"
        "<chart name='Garden' value='55'/><chart name='Laundry' value='66'/><chart name='Pool' value='48'/><chart name='Car' value='90'/>");
    play();
    next();
    const QRectF bubble(callout()->toStage({}), callout()->rectBounds().size());
    // The coloured signs of all entries must stay visible, not only that of the highlighted one; 3
    // on each side may be touched.
    for (const auto& entry : chart->voChartData()->legendSeries)
        EXPECT_FALSE(bubble.intersects(onStage(as<LegendSeriesItem>(entry.get())->itemIdentity()).adjusted(3, 3, -3, -3)));
}

TEST_F(Highlights, ACalloutPointsWhereItsOwnerSays)
{
    // No row is highlighted; the chart is only needed for the data from which the callouts take
    // their looks.
    drawRows({});
    const auto calloutWith = [this](const QString& side, const QString& along, const QString& text = u"Aim"_s) {
        auto* bubble = headless->addChild(make<TextCallout>());
        bubble->labelText = text;
        bubble->metadata = CalloutPlace { .pointerSide = side, .calloutVPos = along };
        // Called after the text and the place are set, because size and arrow are worked out from
        // them.
        bubble->updateProperties(chart->voChartData());
        return bubble;
    };
    const QSizeF size = calloutWith({}, {})->rectBounds().size();
    const double w = size.width(), h = size.height();
    EXPECT_EQ(w, 79);

    struct Case {
        const char16_t *side, *along;
        std::optional<QPointF> tip;
    };
    // The tip lies 10 outside the bubble and, towards a corner, 24 in from it: with a width of 79,
    // top and right give (55, -10). For left and right it lies beyond the opposite edge, so left
    // gives x = 89. A side that doesn't fit its second word gives no tip.
    const Case cases[] { { u"top", u"center", { { w / 2, -10 } } }, { u"top", u"right", { { w - 24, -10 } } },
        { u"bottom", u"left", { { 24, h + 10 } } }, { u"left", u"middle", { { w + 10, h / 2 } } }, { u"right", u"bottom", { { -10, h - 24 } } },
        { u"right", u"left", {} } };
    for (const Case& one : cases)
        EXPECT_EQ(calloutWith(QString::fromUtf16(one.side), QString::fromUtf16(one.along))->arrowTip(), one.tip) << &one - cases;

    TextCallout* wordy = calloutWith({}, {}, u"A long caption, that goes on and on. "_s.repeated(5));
    EXPECT_LE(wordy->width(), 450 + 29);
    EXPECT_LE(wordy->height(), 74 + 29);
    wordy->animationDuration = 1;
    change(model.numChartDelayDuration, 2);
    wordy->showAnimation();
    // Showing waits for the chart's delay of 2, so that delay makes up most of the 2.7; hiding
    // takes 0.4 with the same delay set.
    EXPECT_NEAR(runUntil([&] { return !wordy->isPlaying(); }), 2.7, 0.05);
    wordy->hideAnimation();
    EXPECT_NEAR(runUntil([&] { return !wordy->isPlaying(); }), 0.4, 0.05);
}

} // namespace rillex::charts
