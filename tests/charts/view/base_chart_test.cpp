/*
 * Drives whole charts on a stage and checks what the shared chart view does for its series:
 * dividing the plot into slots, ordering the entrance, waiting for a style clip, pairing two
 * charts, choosing artwork and editing values by dragging. Many tests use a probe chart whose
 * behaviour is set in a script before it is drawn and whose steps are read back from the same
 * object. Others draw a real chart, and where two charts stand side by side they compare positions
 * on the stage, because each has its own coordinates.
 */
#include "charts/model/chart_asset_manager.h"
#include "charts/view/editing/chart_selector.h"
#include "charts/view/probe_chart.h"

namespace rillex::charts {

using ChartView = ProbeStage;

TEST_F(ChartView, CentresItsSlotsInThePlot)
{
    const auto slotsAt = [this](QSizeF size) {
        view().setSize(size.width(), size.height());
        QList<QRectF> places;
        for (const BaseSeries* series : view().arrItems)
            places += series->rectBounds();
        return places;
    };
    using Slots = QList<QRectF>;

    drawProbe("chartAlign='vertical' hasAxis='true'", "", { "1", "2", "3", "4" });
    // The plot is 770 wide, and 770 / 4 is cut to 192. The four slots take 768, and half of the
    // remaining 2 moves the first from 28 to 29.
    EXPECT_EQ(slotsAt({ 800, 400 }), Slots({ { 29, 0, 192, 370 }, { 221, 0, 192, 370 }, { 413, 0, 192, 370 }, { 605, 0, 192, 370 } }));
    EXPECT_EQ(view().rectVisibleChartAreaView(), QRectF(28, 0, 770, 370));
    // Pixels per unit are the plot's height over the highest value, 4.
    EXPECT_EQ(view().numItemMultiplyFactor(), 370 / 4.0);

    drawProbe("chartAlign='vertical'", "", { "0" });
    EXPECT_EQ(slotsAt({ 1000, 400 }), Slots({ { 350, 0, 300, 400 } })) << "no slot is wider than 300";
    // With no value above zero the factor is 1 instead of a division by zero.
    EXPECT_EQ(view().numItemMultiplyFactor(), 1);

    drawProbe("chartAlign='vertical'", "<items customAlign='true'/>", { "1", "2" });
    EXPECT_EQ(slotsAt({ 400, 100 }), Slots({ { 0, 0, 200, 100 }, { 200, 0, 200, 100 } })) << "the layout has no table for two rows";

    script.isBars = true;
    drawProbe("chartAlign='horizontal'", "", { "1", "2" });
    EXPECT_EQ(slotsAt({ 500, 201 }), Slots({ { 0, 101, 500, 100 }, { 0, 1, 500, 100 } })) << "the first bar is the lowest";

    script = { .isSingle = true };
    drawProbe("chartAlign='vertical' hasAxis='true' hasGrid='true'", "<grid show='true'/>", { "1", "2", "3" });
    EXPECT_EQ(slotsAt({ 800, 400 }), Slots({ { 0, 0, 800, 400 } })) << "a single series has the whole view";
    EXPECT_EQ(series().seriesItemsCount(), 3);
    EXPECT_EQ(series().numTotalSeriesValue(), 6);
}

TEST_F(ChartView, PlaysItsItemsInTheOrderOfItsType)
{
    // The two flags of show mean one after another and backwards. Played at once, a chart lasts
    // the one second of an item; in turn, four items take 4. Lines take turns even without the
    // flag, the first items of both rows before the second ones.
    struct Case {
        PlayOrder show;
        bool isSingle, isMultiLine;
        QList<QByteArray> values;
        const char16_t* played;
        double seconds;
    };
    const Case cases[] {
        { {}, false, false, { "1,2", "3,4" }, u"p0.0 p0.1 p1.0 p1.1", 1 },
        { { true, false }, false, false, { "1,2", "3,4" }, u"p0.0 p0.1 p1.0 p1.1", 4 },
        { { true, true }, false, false, { "1,2", "3,4" }, u"p1.1 p1.0 p0.1 p0.0", 4 },
        { {}, false, true, { "1,2,3", "4,5,6" }, u"p0.0 p1.0 p0.1 p1.1 p0.2 p1.2", 6 },
        { {}, true, false, { "1", "2", "3" }, u"p0.0 p1.0 p2.0", 1 },
        { { true, true }, true, false, { "1", "2", "3" }, u"p2.0 p1.0 p0.0", 3 },
    };
    for (const Case& one : cases) {
        for (const bool animates : { true, false }) {
            SCOPED_TRACE(QString::fromUtf16(one.played).toStdString() + (animates ? "" : ", without animation"));
            animated = animates;
            script = { one.show, one.show, one.isSingle, one.isMultiLine, false, {} };
            drawProbe("", "", one.values);
            EXPECT_NEAR(play(), animates ? one.seconds : 0, 0.15);

            const QStringList played = QString::fromUtf16(one.played).split(u' ');
            // As many steps as there are items precede the first play, and these hide the items;
            // the rest must be the plays and nothing else.
            EXPECT_EQ(script.steps.mid(played.size()), played) << "all are hidden before the first plays";
            headless.advance(2000);
            EXPECT_EQ(events.count(u"allAnimationComplete"_s), 1);
        }
    }
}

TEST_F(ChartView, WaitsForItsStyleClipAlsoOffTheStage)
{
    drawProbe("", "", { "1", "2" }, "style='risingTide'");
    const Clip* clip = container().chartStyle();
    ASSERT_TRUE(clip);
    EXPECT_EQ(view().parent()->name(), u"referenceBg");
    EXPECT_EQ(view().toStage({ 100, 100 }) - view().toStage({}), QPointF(100, 100)) << "only the clip is stretched to the chart";
    // Off the stage the entrance must still run, so the rest of this test plays without a parent.
    chart->removeFromParent();

    // Two runs show that the clip starts over: it holds at frame 20 while the items enter and goes
    // on to 44 when they have finished.
    for (int run = 0; run < 2; ++run) {
        script.steps.clear();
        chart->playAnimation();
        headless.advance(300);
        EXPECT_EQ(view().alpha(), 0);
        EXPECT_EQ(script.steps.size(), 2) << "hidden, and waiting for the show frame";
        headless.advance(800);
        EXPECT_EQ(view().alpha(), 1);
        EXPECT_EQ(clip->currentFrame(), 20) << "the clip waits for the items";
        finish();
        EXPECT_EQ(clip->currentFrame(), 44);
    }
    EXPECT_EQ(events.count(u"allAnimationComplete"_s), 2);

    chart->setAnimationSpeed(2);
    EXPECT_NEAR(play(), 0.5, 0.05) << "at another speed the clip is simply there";
    EXPECT_EQ(clip->currentFrame(), 44);
}

TEST_F(ChartView, AnItemLoadsItsPatternAndDrawsWithoutAMissingOne)
{
    drawProbe("", "", { "1" });
    Item& drawn = *as<Item>(&item(0));
    const QString usual = drawn.strImageName;
    // The missing name goes first, so the usual one also proves that a failed load can be followed
    // by a good one.
    for (const QString& name : { u"missing"_s, usual }) {
        drawn.strImageName = name;
        drawn.loadPatternImage();
        headless.settle();
        EXPECT_EQ(drawn.bmpdPattern.isNull(), name != usual);
    }
}

TEST_F(ChartView, StartsASecondChartOnceWithTheStyle)
{
    drawProbe("hasComparison='true'", "", { "1", "2" }, "style='risingTide' comparisonChart='probeChart'");
    ASSERT_TRUE(container().additionalChart());
    play();
    // Two items in each of two charts make four plays; a second start would add more.
    EXPECT_EQ(script.steps.filter(u"p"_s).size(), 4);
    EXPECT_EQ(container().additionalChart()->alpha(), 1);
}

TEST_F(ChartView, ChartsBackToBackAreBarsOfOneScaleWhateverTheDataNames)
{
    // Both sides get the same values, so bars of equal length mean a common scale.
    const auto ages = [](const QByteArray& values) {
        QByteArray rows;
        for (const char* name : { "0-9", "10-19", "20-29" })
            rows += "<chart name='" + QByteArray(name) + "' value='" + values + "' value2='" + values + "'/>";
        return rows;
    };
    for (const QByteArray second : { "barHorizontalInverseChart", "barVerticalChart", "barHorizontalChart" }) {
        for (const QByteArray values : { "40", "40,20" }) {
            draw("chartName='barSimpleRectangle' comparisonType='type2' comparisonChart='" + second + "'", ages(values));
            BaseChart& left = *container().additionalChart();
            const QRectF own = onStage(item(0).chartGraphics()), twin = onStage(left.arrItems[0]->arrItems[0]->chartGraphics());
            EXPECT_GT(own.width(), 250) << second.data() << values.data();
            EXPECT_NEAR(own.width(), twin.width(), 1) << second.data() << values.data();
            EXPECT_EQ(own.top(), twin.top());
            EXPECT_LT(twin.right(), onStage(item(0).chartLabel()).left());
            EXPECT_TRUE(left.growsLeftward() && !view().growsLeftward());
        }
    }
}

TEST_F(ChartView, NamesStandMidwayBetweenChartsBackToBack)
{
    draw("chartName='barSimpleRectangle' comparisonChart='barHorizontalInverseChart' comparisonType='type2'",
        "<chart name='Orchard Row' value='4' value2='3'/><chart name='Mill' value='2' value2='1'/>");
    const auto plotOf = [](BaseChart& side) { return side.rectVisibleChartAreaView().translated(side.toStage({})); };
    const QRectF longest = onStage(item(0).chartLabel());
    EXPECT_GE(longest.left() - plotOf(*container().additionalChart()).right(), 5);
    EXPECT_NEAR(onStage(item(1).chartLabel()).center().x(), longest.center().x(), 2);
}

TEST_F(ChartView, WritesEachValueWithItsOwnLetter)
{
    draw("chartName='barSimpleRectangle' prefix='$'", rowsOf({ "5000,50", "0.5,1500000" }));
    const auto textOf = [this](int row, int index) { return item(row, index).chartValue()->text(); };
    // The letter is chosen per value, so 5000 and 50 in one row give $5K and $50, while the font
    // size is the same across the rows.
    EXPECT_EQ(QStringList({ textOf(0, 0), textOf(0, 1), textOf(1, 0), textOf(1, 1) }), QStringList({ u"$5K"_s, u"$50"_s, u"$0.5"_s, u"$1.5M"_s }));
    EXPECT_EQ(item(0, 0).chartValue()->fontSize(), item(1, 1).chartValue()->fontSize());

    draw("chartName='barSimpleRectangle' valueShowFormat='F,L'", rowsOf({ "1", "2", "3" }));
    // F and L keep the first and the last row; the middle one gets no value at all.
    EXPECT_TRUE(item(0).chartValue() && !item(1).chartValue() && item(2).chartValue());
}

TEST_F(ChartView, SeesRowsInPerspectiveFromTheirSide)
{
    struct Seen : BaseMultiSeries {
        using BaseMultiSeries::textureValues3D;
    };
    const std::pair<QList<QByteArray>, const char16_t*> cases[] { { { "1" }, u"1" }, { { "1", "1", "1" }, u"147" },
        { { "1", "1", "1", "1" }, u"1267" } };
    // Each digit is the texture of one row. Of several rows the first gets 1 and the last 7; three
    // rows take 4 between them, four take 2 and 6.
    for (const auto& [values, expected] : cases) {
        draw("chartName='barSimpleRectangle'", rowsOf(values));
        QString textures;
        for (int row = 0; row < values.size(); ++row) {
            const auto seen = make<Seen>();
            seen->updateDisplay(chart->voChartData(), row);
            textures += seen->textureValues3D().texture;
        }
        EXPECT_EQ(textures, expected);
    }
}

TEST_F(ChartView, GivesEachRowItsClipFromTheArtwork)
{
    const auto library = make<ArtworkLibrary>([](const QString&) {
        QByteArray clips = "<symbol name='box' path='M0 0H24V24H0Z'/><clip name='inner'/>";
        for (const char* name : { "first", "middle", "last", "middle1", "middle2" })
            clips += QByteArray("<clip name='") + name
                + "'><layer name='colorObj1' symbol='box'/><layer name='colorObj2' clip='inner'/><layer symbol='box'/></clip>";
        return "<library>" + clips + "</library>";
    });
    change(ChartAssetManager::instance().assetStorage, QHash<QString, Ref<ArtworkLibrary>> { { u"package"_s, library } });
    // Draws the given number of plain rows, then switches on one way of choosing clips through the
    // member pointer and has each row fetch its clip. The asset settings come after the drawing
    // because they belong to the data of the chart just drawn.
    const auto clipsOf = [this](int rows, bool VOMcAssetsProperties::* kind) {
        drawProbe("", "", QList<QByteArray>(rows, "1"));
        VOMcAssetsProperties& assets = chart->voChartData()->voMcAssetsProperties;
        assets.assetSource = u"package"_s;
        assets.mcItems = { u"first"_s, u"middle"_s, u"last"_s };
        assets.multiAssetCount = 4; // three rows for each size
        assets.*kind = true;
        QStringList names;
        for (int row = 0; row < rows; ++row) {
            item(row).assetPropertyies({}, u"colorObj"_s, false);
            item(row).addMcChartItem();
            names += item(row).chartMovieClipItem() ? item(row).assetName() : u"none"_s;
        }
        return names.join(u' ');
    };
    // At three rows a size, seven rows need the third size, which the library lacks, and four need
    // the second, middle2.
    EXPECT_EQ(clipsOf(7, &VOMcAssetsProperties::multiSizeAsset).section(u' ', 0, 0), u"none");
    EXPECT_EQ(clipsOf(4, &VOMcAssetsProperties::multiSizeAsset).section(u' ', 0, 0), u"middle2");
    // With triShape a lone row gets middle; otherwise first and last go to the ends with middle
    // between them.
    EXPECT_EQ(clipsOf(1, &VOMcAssetsProperties::triShape), u"middle");
    EXPECT_EQ(clipsOf(2, &VOMcAssetsProperties::triShape), u"first last");
    EXPECT_EQ(clipsOf(4, &VOMcAssetsProperties::triShape), u"first middle middle last");

    const Clip& clip = *item(1).chartMovieClipItem();
    // Layers whose names begin with colorObj take the item's colour, be they a symbol or a nested
    // clip; the unnamed third layer keeps its own.
    EXPECT_EQ(clip.childAt(0)->colorTransform(), ColorTransform::solid(item(1).color()));
    EXPECT_EQ(clip.childAt(1)->colorTransform(), ColorTransform::solid(item(1).color()));
    EXPECT_TRUE(clip.childAt(2)->colorTransform().isIdentity());
}

TEST_F(ChartView, WritesADraggedValueIntoACopyOfTheData)
{
    struct Dragging : BaseChartContainer {
        using BaseChartContainer::createInlineDataEditor;
    };
    animated = false;
    drawProbe("chartAlign='vertical'", "", { "10", "20" });
    // The first chart only supplies the data; hidden, it leaves the stage to the editable host
    // drawn from it.
    chart->setVisible(false);
    const auto host = headless->addChild(make<Dragging>());
    host->setVoProperties(chart->voChartData()->voProperties);
    host->setIsEditable(true);
    host->initiator();
    host->updateDisplay(chart->voChartData());
    host->setSize(800, 400);
    host->createInlineDataEditor();
    XmlList updates;
    // The listener holds the local list by reference, and its cast needs events of this name to be
    // data events.
    host->addEventListener(
        ChartEventConstants::EVENT_CHART_UPDATED, [&](Event& event) { updates += static_cast<DataEvent&>(event).data[u"xmlData"_s].toXml(); });

    // A missing handle comes back as null, hence the check before it is used. The handle stays
    // hidden until its item is selected.
    const Ref<InlineDataEditor> handle = host->chart()->baseInlineDataEditor()->inlineEditorItems().value(1);
    ASSERT_TRUE(handle && !handle->isVisible());
    ChartSelector::instance().setSelectedItem(host->chart()->arrItems[1]->arrItems[0]);
    EXPECT_TRUE(handle->isVisible());
    EXPECT_EQ(handle->rectBounds().size(), QSizeF(40, 40));

    const QPointF middle = handle->toStage({ 20, 20 });
    // One full drag: hovering enlarges the handle to 1.2, pressing puts its glyph at x 1, and the
    // release comes far away from the handle.
    const auto drag = [&] {
        headless.move(middle.x(), middle.y());
        EXPECT_EQ(handle->scaleValue(), 1.2);
        headless.press(middle.x(), middle.y());
        EXPECT_EQ(handle->glyph()->x(), 1);
        headless.move(900, 700);
        headless.release(900, 700);
    };
    drag();
    EXPECT_TRUE(updates.isEmpty()) << "nobody has made a value of it";
    // With dragged set, the same gesture now yields a value, and so exactly one update.
    dragged = 35;
    drag();
    ASSERT_EQ(updates.size(), 1);
    EXPECT_EQ(updates[0].elements()[1].attribute(u"value"_s), u"35");
    EXPECT_EQ(charts.elements()[1].attribute(u"value"_s), u"20");
    host->removeAllItems();
}

} // namespace rillex::charts
