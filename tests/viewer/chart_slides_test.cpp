/*
 * Opens small slide documents with charts in a viewer on a simulated stage and checks what is
 * drawn, what is written back to the document and what is reported in the log. A typical test
 * opens a slide, lets simulated time run until the chart has settled, acts through the sprite, the
 * slide element or the pointer and keyboard, lets time run again and then compares. The first
 * fixture supplies the opening and the lookups. The second adds a round trip in which the edited
 * slide is opened anew and has to look the same. Events and log entries pile up until they are
 * taken, so a count covers what came after the last taking.
 */
#include "charts/model/chart_event_constants.h"
#include "charts/model/chart_model.h"
#include "charts/view/core/tavro_chart.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "diagrams/host/chart_sprite.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide_utils.h"
#include "runtime/paint/contrast.h"
#include "viewer/editing/editor.h"
#include "viewer/viewer_fixture.h"

using namespace rillex;
using namespace rillex::viewer;
using diagrams::ChartSprite;

namespace {

struct ChartSlides : ViewerFixture {
    ChartSlides() { layOverResources({}); } // real charts, in the place of the fakes

    // Opens a slide whose chart has the rows a=10, b=20 and c=30, which the expectations further
    // down rely on. The events of the opening are thrown away at the end, so a test that counts
    // events starts from zero. The attributes go into the charts node as they are, so they must be
    // well-formed XML attributes in single or double quotes.
    void openChart(const QString& attributes, Viewer::Use use = Viewer::Use::Present, const QString& type = u"normalChart"_s)
    {
        const QString rows = u"<chart name='a' value='10'/><chart name='b' value='20'/><chart name='c' value='30'/>"_s;
        open(slide(u"Title"_s, u"<chartData><charts chartType='%1' %2>%3</charts></chartData>"_s.arg(type, attributes, rows)), use);
        rehearsal->finishStep();
        rehearsal->runFor(1000);
        rehearsal->takeEvents();
    }
    // Looks the sprite up at each call, so it follows a slide that has been opened anew. The slide
    // must have a chartData element, as the result is dereferenced unchecked.
    ChartSprite& sprite() const { return *viewer->show().slide()->getSlideElement(u"chartData"_s)->elementAs<ChartSprite>(); }
    // Gives the node in the viewer's own document, not a copy for reading: tests below change the
    // chart's data by setting attributes on it.
    Xml stored() const { return viewer->show().document().xml().descendant(u"charts"_s); }
    // Sums up the stored rows, not the drawn ones, as in "a=10 b=20 c=30". A row with several
    // values keeps its commas, as in "a=10,15".
    QString rows() const
    {
        QStringList rows;
        for (const Xml& row : stored().elements())
            rows += row.attribute(u"name"_s) + u'=' + row.attribute(u"value"_s);
        return rows.join(u' ');
    }
};

TEST_F(ChartSlides, ASlideThatIsRestartedInMidEntrancePlaysToItsEnd)
{
    openChart({});
    rehearsal->play();
    rehearsal->runUntil([&] { return sprite().chart()->isAnimationPlaying(); }, u"the entrance"_s);
    // Stopping and playing in the middle of the entrance must lead back to its start: the chart is
    // invisible again and not yet completed.
    sprite().stopAnimation();
    sprite().playAnimation();
    EXPECT_EQ(sprite().chart()->alpha(), 0);
    EXPECT_FALSE(sprite().isAnimationCompleted());
    rehearsal->finishStep();
    // The count spans both runs, since no events were taken in between. The interrupted run must
    // therefore not report a completion of its own.
    EXPECT_EQ(rehearsal->takeEvents().count(u"allAnimationComplete"_s), 1);
    EXPECT_EQ(sprite().chart()->alpha(), 1);
    EXPECT_EQ(logged, QStringList());
}

TEST_F(ChartSlides, ANodeOfNoKnownKindHoldsNothingUp)
{
    openChart({}, Viewer::Use::Present, u"otherChart"_s);
    rehearsal->play();
    // This returns although no chart was made for the unknown type. What remains is a null chart
    // and a single log entry.
    rehearsal->finishStep();
    EXPECT_EQ(sprite().chart(), nullptr);
    EXPECT_EQ(logged.size(), 1);
}

TEST_F(ChartSlides, AUniqueStyleFillsTheBoxLikeAPlainOne)
{
    openChart(u"style='paperCard'"_s);
    const QRectF box(0, 0, sprite().width(), sprite().height());
    // Maps the chart's own rectangle through its matrix into the coordinates of the sprite, so any
    // scaling of the chart is included when it is compared with the box.
    const auto shown = [&] { return sprite().chart()->matrix().mapRect(QRectF(0, 0, sprite().chart()->width(), sprite().chart()->height())); };
    EXPECT_EQ(shown(), box);

    sprite().applyStyle(u"basicStyle"_s);
    rehearsal->runFor(1000);
    EXPECT_EQ(shown(), box);
    EXPECT_EQ(stored().attribute(u"style"_s), u"basicStyle");
    // Nothing has been taken since the opening, so this proves that one change of style is
    // announced once.
    EXPECT_EQ(rehearsal->takeEvents().count(u"onStyleThemeChange"_s), 1);
}

TEST_F(ChartSlides, TheTextsOfAUniqueStyleCanBeReadAtTheSizeAtWhichItIsShown)
{
    QString rows;
    // Eight rows with two values each crowd the chart, and some of the names are long.
    for (const QString& name : u"North,Customer support,Online shop,Human resources,Sales,Logistics,Repairs,Head office"_s.split(u','))
        rows += u"<chart name='%1' value='12.5,7'/>"_s.arg(name);
    open(u"<slide layout='sideBySide'><titletext>Title</titletext><chartData><charts chartType='normalChart' chartName='barSimpleRectangle' "
         "layoutMap='columnPlain' style='paperCard'>%1</charts></chartData></slide>"_s.arg(rows));
    rehearsal->runFor(1000);
    for (const ShownText& text : shownTexts(headless.stage())) {
        if (text.text.size() > 2) { // a single digit is narrower than it is high
            // The smaller side of the box is the height of the letters whether the text lies flat
            // or stands upright, so turned labels are measured correctly too.
            EXPECT_GT(std::min(text.box.width(), text.box.height()), 9) << qPrintable(text.text);
        }
    }
}

TEST_F(ChartSlides, NamesBelowNarrowColumnsCanBeReadWithWholeWords)
{
    // One long name can wrap between its words, the other is a single word with no such place.
    // Both must come through unbroken.
    for (const QString& third : { u"Research and development"_s, u"Development"_s }) {
        QString rows;
        for (const QString& name : { u"Customer support"_s, u"Online shop"_s, third, u"Sales"_s, u"Logistics"_s })
            rows += u"<chart name='%1' value='12'/>"_s.arg(name);
        const QString chart
            = u"<charts chartType='normalChart' chartName='barSimpleRectangle' layoutMap='columnPlain' style='paperCard'>%1</charts>"_s;
        const QString slide = u"<slide layout='sideBySide'><titletext>Title</titletext><subtitletext>Five teams</subtitletext>%1</slide>"_s;
        const QString chartData = u"<chartData>%1</chartData>"_s.arg(chart.arg(rows));
        // The slide size belongs to the root node, so the whole document is written to disk and
        // opened by its path. The templates are filled from the inside out: rows into chart, chart
        // into chartData, chartData into slide.
        disk.write(u"talk/content.xml"_s, u"<slides slidewidth='800' slideheight='600'>%1</slides>"_s.arg(slide.arg(chartData)).toUtf8());
        openPath(u"talk"_s, Viewer::Use::Present);
        rehearsal->runFor(1000);
        const charts::VOChartData& data = *sprite().chart()->voChartData();
        // Labels count from 0, so 2 is the name that changes between the two rounds.
        EXPECT_FALSE(data.serialLabelTxtFld.value(2)->textField()->breaksWord()) << qPrintable(third);
        for (const ShownText& text : shownTexts(headless.stage())) {
            if (text.text == u"Sales") {
                EXPECT_GT(std::min(text.box.width(), text.box.height()), 10) << qPrintable(third);
            }
        }
    }
}

// The panel is only the legend's: the rest stands on the slide.
TEST_F(ChartSlides, AboveALegendsPanelAChartHasTheColoursOfItsSlide)
{
    // The background colour given here is the one the contrast is measured against below. The two
    // must be changed together.
    open(u"<slide layout='textTop'><background bgColor='0x1B222B' bgStyleIndex='4'/><chartData><charts chartType='normalChart' "
         "chartName='barSimpleRectangle' layoutMap='legendBottomValueName' style='legendBelow'><chart name='a' value='100'/><chart name='b' "
         "value='50'/></charts></chartData></slide>"_s);
    rehearsal->runFor(1000);
    for (const ShownText& text : shownTexts(headless.stage()))
        EXPECT_GT(contrastOf(text.color, 0x1b222b), 4.5) << qPrintable(text.text);
}

TEST_F(ChartSlides, AChartStandsBelowTheTextsAlsoWhereAPictureWouldLieUnderThem)
{
    open(u"<slide layout='textTopOver'><chartData><charts chartType='normalChart' chartName='barSimpleRectangle' layoutMap='legendTopNames' "
         "style='legendAbove'><chart name='Winter' value='100'/><chart name='Summer' value='50'/></charts></chartData>"
         "<titletext>Title</titletext><subtitletext>Subtitle</subtitletext></slide>"_s,
        Viewer::Use::Edit);
    rehearsal->runFor(1000);
    const auto subtitle = placeOf(u"Subtitle"_s), legend = placeOf(u"Winter"_s);
    // An assertion that ends the test is needed here, because both places are dereferenced in the
    // next line.
    ASSERT_TRUE(subtitle && legend);
    // y grows downwards, so the legend has to begin clearly below the subtitle, although the chart
    // comes before the texts in the slide's XML.
    EXPECT_GT(legend->y(), subtitle->y() + 20);
}

TEST_F(ChartSlides, ASlideArrivesWithWholeNamesAndStaysAsItIs)
{
    open(u"<slide layout='textTopAdaptive'><chartData><charts chartType='normalChart' title='true' titleCaption='Intro'>"
         "<chart name='Winter' value='1'/><chart name='Summer' value='2'/></charts></chartData><titletext fontSize='44'>Title</titletext></slide>"_s,
        Viewer::Use::Edit);
    // The place is taken before any time has run. Comparing it with the place after the wait shows
    // that the title doesn't jump once the slide is on view.
    const auto arrived = placeOf(u"Intro"_s);
    ASSERT_TRUE(arrived);
    rehearsal->runFor(1000);
    EXPECT_EQ(placeOf(u"Intro"_s), arrived);
    // Index 1 is "Summer". It has to fit on one line, in a field at least as wide as its text.
    const charts::TextFieldSprite* widest = sprite().chart()->voChartData()->serialLabelTxtFld.value(1).get();
    EXPECT_EQ(widest->textField()->lineCount(), 1);
    EXPECT_GE(widest->width(), widest->textField()->textWidth());
}

TEST_F(ChartSlides, AnOrganisationsCatalogueIsFetchedBeforeItsChart)
{
    openChart({});
    presentation::JQModel& engine = presentation::JQModel::instance();
    // The engine is shared by the whole process, so the old address is kept and put back at the
    // end. Until then the organisation's files are looked for in a folder of the test's own disk.
    const QString server = std::exchange(engine.strS3BaseUrl, disk.pathOf(u"server"_s));
    Folder(engine.getCorporateAssetPath())
        .write(u"assets/projectResources/initialpresentation/chartList.xml"_s, "<charts><chart name='ours' className='barVerticalChart'/></charts>");
    // The catalogue is emptied so that the chart can't be drawn from one loaded earlier, and
    // emptied again at the end so that "ours" doesn't reach later tests.
    charts::ChartModel::instance().xmlCorporateChartList.clear();

    stored().parent().setAttribute(u"hasCorporateAssets"_s, true);
    stored().setAttribute(u"chartName"_s, u"ours"_s);
    sprite().clear();
    sprite().draw(stored().parent());
    // The chart need not be ready when draw returns, so its report is awaited before its data is
    // read.
    rehearsal->runUntil([this] { return sprite().chart()->isReported(); }, u"the drawing"_s);
    EXPECT_EQ(sprite().chart()->voChartData()->intSeriesLength, 3);
    // The test writes only the chart list, and the remaining files of the organisation each leave
    // a log entry. A check that fails here still lets the shared state be restored below, which an
    // ASSERT would skip.
    EXPECT_EQ(logged.filter(u"the organisation's"_s).size(), 7); // the other files

    engine.strS3BaseUrl = server;
    charts::ChartModel::instance().xmlCorporateChartList.clear();
}

TEST_F(ChartSlides, OnlyAnEditorMakesItEditable)
{
    openChart({});
    headless.move(500, 500);
    EXPECT_FALSE(sprite().editable());
    // The handle is not read again, but it keeps the editor for the rest of the test.
    const auto editor = make<Editor>(viewer->show());
    viewer->show().slide()->activate();
    // The pointer goes to a new point, so that there is a real movement after the editor has
    // arrived.
    headless.move(510, 500);
    EXPECT_TRUE(sprite().chart()->edit());
}

TEST_F(ChartSlides, WhatIsBeingTypedIsTakenAtAPressBesideTheChartAndAtASave)
{
    // Types over a text of the chart. The pointer first comes to rest just beside the spot and
    // then moves onto it, and Ctrl+A selects the old text so that the typing replaces it.
    const auto retype = [this](const QString& name, const QString& typed) {
        const QPointF place = placeOf(name).value();
        headless.move(place.x() - 1, place.y());
        headless.move(place.x(), place.y());
        tap(name);
        strike(u"Ctrl+A"_s);
        headless.type(typed);
    };
    openChart({}, Viewer::Use::Edit);
    retype(u"a"_s, u"x"_s);
    // The press lands away from the chart, and no key confirms the input. That alone must store
    // "x".
    headless.click(5, 760);
    rehearsal->runFor(1000);
    EXPECT_EQ(rows(), u"x=10 b=20 c=30");

    retype(u"b"_s, u"y"_s);
    // Here the input is still open when the save is asked for, so the save has to take it in
    // before the file is written.
    strike(u"Ctrl+S"_s);
    EXPECT_TRUE(disk.read(u"talk/content.xml"_s)->contains(R"(name="y")"));
}

TEST_F(ChartSlides, APasteFillsTheRowsThatAreThereAndCanBeUndone)
{
    openChart(u"suffix='l'"_s, Viewer::Use::Edit);
    custom::VOPasteClipboard clipboard;
    // There are three rows to fill. "beyond" finds no place and causes the message, while the row
    // with one empty cell is not counted as left over.
    clipboard.arrTableRowData = { { u"x"_s }, { u"y"_s, u"1"_s, u"$1,200.50"_s }, { u"z"_s }, { u"beyond"_s }, { QString() } };
    sprite().pasteClipboardData(clipboard);
    rehearsal->runFor(1000);
    EXPECT_TRUE(placeOf(u"The chart has no room for the last row of what was pasted."_s));
    tap(u"OK"_s);
    // The row with only a name and none before it keeps its 10, and "z" takes over the value of
    // the row above. Of the two cells of "y" the last one counts, as the chart has one value a
    // row. The replacement accepts both 1200.50 and 1200.5.
    EXPECT_EQ(rows().replace(u".50"_s, u".5"_s), u"x=10 y=1200.5 z=1200.5");
    // The dollar sign comes from the pasted cell, and the suffix the chart already had stays.
    EXPECT_EQ(stored().attribute(u"prefix"_s) + stored().attribute(u"suffix"_s), u"$l");
    EXPECT_EQ(sprite().chart()->voChartData()->maxValue(), 1200.5);

    viewer->editor()->undo();
    rehearsal->runFor(1000);
    // A list in one row makes this a chart with several values a row, so the next paste may keep
    // all its columns. The chart must be given the data again, since the attribute was changed
    // behind its back.
    stored().childAt(0).setAttribute(u"value"_s, u"10,15"_s);
    sprite().chart()->setDataProvider(stored());
    clipboard.arrTableRowData = { { u"North"_s, u"11"_s, u"1.234.567"_s, u"3,5"_s }, { u"South"_s, u"7"_s, QString(), QString() }, { u"West"_s } };
    sprite().pasteClipboardData(clipboard);
    rehearsal->runFor(1000);
    // Two dots in 1.234.567 can only group digits, and the comma in 3,5 is a decimal one. Empty
    // cells add no value, so "South" has just 7, which "West" then takes over.
    EXPECT_EQ(rows(), u"North=11,1234567,3.5 South=7 West=7");
    clipboard.arrTableRowData = { { u"Walls"_s, u"$3,400"_s, u"1,2"_s }, { u"Roof"_s, u"$2,800"_s, u"1,250"_s }, { u"Door"_s, u"$1.250"_s, u"3"_s } };
    sprite().pasteClipboardData(clipboard); // "1,2" may be a list
    rehearsal->runFor(1000);
    // The cells of a column are read alike. In the second one "1,2" makes the comma a decimal
    // sign, so "1,250" becomes 1.250 and not 1250. In the first, $3,400 and $1.250 are both
    // thousands.
    EXPECT_EQ(rows(), u"Walls=3400,1.2 Roof=2800,1.250 Door=1250,3");
    viewer->editor()->undo();
    rehearsal->runFor(1000);

    clipboard.arrTableRowData = { { u"North"_s, u"3.760"_s }, { u"South"_s, u"48,5"_s }, { u"West"_s, u"-1.125 kg"_s } };
    sprite().pasteClipboardData(clipboard);
    rehearsal->runFor(1000);
    // The comma in 48,5 settles the dots in the other rows: 3.760 is 3760, and -1.125 kg is -1125
    // without its unit.
    EXPECT_EQ(rows(), u"North=3760 South=48.5 West=-1125");
    viewer->editor()->undo();
    rehearsal->runFor(1000);

    // The last two pastes have each been undone already, so this step takes back the one with
    // "North=11" and leaves a=10,15, b=20 and c=30 for the deletion.
    viewer->editor()->undo();
    rehearsal->runFor(1000);
    sprite().tavroChartDeleteControl(1);
    rehearsal->runFor(1000);
    EXPECT_EQ(rows(), u"a=10,15 c=30");
    EXPECT_EQ(sprite().chart()->voChartData()->intSeriesLength, 2);
}

TEST_F(ChartSlides, AMoodIsAnsweredOnceWhetherItSpeaksOfChartsOrNot)
{
    openChart(u"chartName='barSimpleRectangle'"_s);
    const auto mood = make<presentation::DocMoods>();
    // Taking the events empties the list, so each call counts only the answer to its own
    // application of the mood.
    const auto answers = [&] {
        sprite().applyMood(*mood);
        rehearsal->runFor(1000);
        return rehearsal->takeEvents().count(presentation::DocMoods::MoodsChanged);
    };
    EXPECT_EQ(answers(), 1);
    mood->addMoodsAssetProperty(parseXml("<chart><column assetName='barHorizontalChart'/></chart>"_ba));
    EXPECT_EQ(answers(), 1);
    EXPECT_EQ(sprite().chart()->voChartData()->chartId, u"barHorizontalChart");
    sprite().removeMoods();
    // No time is run before this check: the chart of the document must be back as soon as the
    // moods are removed.
    EXPECT_EQ(sprite().chart()->voChartData()->chartId, u"barVerticalChart");
}

TEST_F(ChartSlides, UnderAMoodTheNextValueCanBeTypedAsSoonAsTheFirst)
{
    // The first round has a mood that says nothing of charts, the second one that swaps the chart
    // for another.
    for (const QByteArray charts : { "", "<column assetName='barHorizontalChart'/>" }) {
        openChart(u"chartName='barSimpleRectangle'"_s, Viewer::Use::Edit);
        const auto mood = make<presentation::DocMoods>();
        mood->addMoodsAssetProperty(parseXml("<chart>" + charts + "</chart>"));
        viewer->show().slide()->applyMoods(mood);
        rehearsal->runFor(1000);
        for (const QString& value : { u"10"_s, u"20"_s }) {
            const QPointF place = placeOf(value).value_or(QPointF());
            headless.move(place.x(), place.y());
            tap(value);
            strike(u"Ctrl+A"_s, 0);
            headless.type(u"4"_s);
        }
        rehearsal->runFor(1000);
        // This key comes after a wait and without a new tap, so it must still reach the field of
        // the second value: 4 becomes 42. The first value has been taken as 4 by then.
        headless.type(u"2"_s);
        headless.click(5, 760);
        EXPECT_EQ(rows(), u"a=4 b=42 c=30") << charts.data();
    }
}

struct EditedCharts : ChartSlides {
    presentation::SlideElement& element() const { return *sprite().slideElement(); }
    charts::TavroChart& chart() const { return *sprite().chart(); }

    QStringList texts()
    {
        // Time has to run before the stage is read. Some callers drop the result and call this
        // only to let the chart settle before a picture is taken.
        rehearsal->runFor(600);
        QStringList all;
        for (const ShownText& each : shownTexts(headless.stage()))
            all += u"%1 at %2,%3"_s.arg(each.text).arg(qRound(each.shown.center().x())).arg(qRound(each.shown.center().y()));
        // Sorting makes the lists comparable when the texts come in another order. The positions
        // are rounded to whole pixels, so tiny differences don't count.
        all.sort();
        return all;
    }

    // Answers the texts, which stand as they do when the document is opened anew.
    QStringList expectStored()
    {
        const QStringList edited = texts();
        // This replaces the open document by one made from the slide's current data. Whatever an
        // edit changed only on the stage is lost here and shows up as a difference.
        open(viewer->show().slide()->data().toString(), Viewer::Use::Edit);
        EXPECT_EQ(edited, texts());
        EXPECT_EQ(std::exchange(logged, {}), QStringList());
        return edited;
    }
};

TEST_F(EditedCharts, EachChangeOfDesignIsShownAndStored)
{
    openChart(u"chartName='barSimpleRectangle'"_s, Viewer::Use::Edit);
    const auto change = [this](const QString& name, const QString& second = u"none"_s) {
        // The names are captured by value because the edit runs long after this call has returned.
        // Without a second argument the other pair sits under the key "none", so no combination is
        // asked for.
        return [=, this] { element().changeChart(record({ { u"chartName"_s, name }, { second, u"barVerticalChart"_s } })); };
    };
    struct Case {
        QString attribute, value;
        std::function<void()> edit;
    };
    // The cases build on each other, each starting from the chart the one before left behind.
    // Their order matters, as each has to change the picture: the last one, for example, goes back
    // from barRectangle to barSimpleRectangle and adds a second chart.
    const Case cases[] {
        { u"layoutMap"_s, u"legendLeftNameValue"_s, [this] { element().applyChartLayoutMap(u"legendLeftNameValue"_s); } },
        { u"layoutMap"_s, u"columnPlain"_s, [this] { element().applyChartLayoutMap(u"columnPlain"_s); } },
        { u"style"_s, u"paperCard"_s, [this] { element().applyChartStyle(u"paperCard"_s); } },
        { u"chartName"_s, u"barRectangle"_s, change(u"barRectangle"_s) },
        { u"appearance"_s, u"Outline"_s, [this] { element().applyChartAppearance(u"Outline"_s); } },
        { u"combinationChart"_s, u"barVerticalChart"_s, change(u"barSimpleRectangle"_s, u"combinationChart"_s) },
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(qPrintable(each.value));
        texts();
        const QImage before = headless.picture();
        each.edit();
        texts();
        EXPECT_FALSE(headless.picture() == before);
        // The document is opened anew before the attribute is read, so the check below sees what
        // survived the round trip.
        expectStored();
        EXPECT_EQ(stored().attribute(each.attribute), each.value);
    }
}

TEST_F(EditedCharts, AChosenThemeIsShownAndStored)
{
    openChart(u"chartName='barSimpleRectangle'"_s, Viewer::Use::Edit);
    const QImage before = headless.picture();
    const QString theme = chart().chartThemeList().constLast();
    element().applyStyleTheme(theme, {});
    texts();
    const QImage themed = headless.picture();
    EXPECT_FALSE(themed == before);
    expectStored();
    // The picture is now that of the reopened slide, and it has to match the themed one exactly.
    EXPECT_TRUE(headless.picture() == themed);
}

TEST_F(EditedCharts, AFixedFontSizeIsShownAndStored)
{
    for (const QString& kind : { u"name"_s, u"value"_s, u"xAxis"_s, u"yAxis"_s }) {
        SCOPED_TRACE(qPrintable(kind));
        // Opened anew for each kind, so that a size set in one round can't hide a missing change
        // in the next.
        openChart(u"chartName='barSimpleRectangle' layoutMap='columnBothWays' style='basicStyle' xAxis='Rooms' yAxis='Litres'"_s, Viewer::Use::Edit);
        const QImage before = headless.picture();
        element().changeChartFontSize(record({ { u"generalName"_s, kind }, { u"fontSize"_s, 48 }, { u"fontFixed"_s, true } }));
        texts();
        EXPECT_FALSE(headless.picture() == before);
        if (!kind.endsWith(u"Axis")) // their strip widens only with the next layout
            expectStored();
    }
}

TEST_F(EditedCharts, EveryChartTakesAPictureATextAndAnIconInEachPlace)
{
    openChart(u"chartName='barSimpleRectangle'"_s, Viewer::Use::Edit);
    QStringList names;
    for (const Xml& entry : charts::ChartModel::instance().xmlChartList)
        names += entry.attribute(u"name"_s);
    // Without a lower bound an empty catalogue would let the loop below pass without testing a
    // chart.
    ASSERT_GT(names.size(), 50);
    const QImage blue = QImage::fromData(png(0x0000ff));
    for (const QString& name : std::as_const(names)) {
        SCOPED_TRACE(qPrintable(name));
        element().changeChart(record({ { u"chartName"_s, name } }));
        rehearsal->runUntil([this] { return chart().isReported(); }, name);
        for (const int place : { 0, charts::PlaceholderIndex::Chart, charts::PlaceholderIndex::Identity }) {
            for (const auto& [kind, content] : { std::pair("image", "blue.png"), { "text", "Hi" }, { "icon", "Apple" } }) {
                // The place is not part of the change itself, so it must be set on the chart
                // before the change is made.
                chart().placeholderIndex = place;
                sprite().chartPlaceholderChange({ .name = QLatin1String(content), .graphicType = QLatin1String(kind) }, blue);
                element().changeChartFontSize(record({ { u"generalName"_s, u"placeholder"_s }, { u"fontSize"_s, 20 }, { u"chartIndex"_s, place } }));
            }
        }
        // The kinds are put in one after another and the icon comes last, so the first row must
        // end with the icon's path and no trace of the picture or the text.
        EXPECT_EQ(stored().elements().value(0).attribute(u"icon"_s), u"/icons/fxg/Apple.xml");
        // The log is emptied in each round, so an entry is blamed on the chart that caused it.
        EXPECT_EQ(std::exchange(logged, {}), QStringList());
    }
}

TEST_F(EditedCharts, WhatIsPutIntoAPlaceholderIsShownAndHandedOut)
{
    openChart(u"chartName='barSimpleRectangle' layoutMap='columnIcons' style='basicStyle'"_s, Viewer::Use::Edit);
    const auto put = [this](int place, const QString& kind, const QString& name) {
        chart().placeholderIndex = place;
        sprite().chartPlaceholderChange({ .name = name, .graphicType = kind }, QImage::fromData(png(0x0000ff)));
    };
    put(0, u"text"_s, u"Hi"_s);
    put(1, u"image"_s, u"row.png"_s);
    put(charts::PlaceholderIndex::Outer, u"image"_s, u"beside.png"_s); // this chart has none yet
    texts();
    const QPointF name = placeOf(u"b"_s).value_or(QPointF());
    // The picture of the second row stands above its name, so a point 50 pixels higher must be
    // pure blue.
    EXPECT_EQ(headless.pixel(int(name.x()), int(name.y()) - 50), 0x0000ffu);
    EXPECT_EQ(stored().elements().value(0).attribute(u"icon"_s), u"Hi");

    QStringList paths;
    for (const auto& picture : presentation::SlideUtils::getChartImages(stored()))
        paths += picture.fileName;
    // The text in the first row uses the same attribute as a picture would, but must not be handed
    // out as one. The row's picture comes before the outer one.
    EXPECT_EQ(paths, QStringList({ u"row.png"_s, u"beside.png"_s }));
}

TEST_F(EditedCharts, APanelHighlightsThePickedRow)
{
    openChart(u"chartName='barSimpleRectangle'"_s, Viewer::Use::Edit);
    Ref<charts::TextMetadata> picked;
    const auto listener = make<Sprite>();
    // The handler casts without a check, so this event must carry a DataEvent. The listener sprite
    // is held by the test for as long as the handler may be called.
    chart().addEventListener(charts::ChartEventConstants::EVENT_CHART_NIVRAEDITOR_CALL,
        { listener.get(), [&](Event& event) { picked = static_cast<DataEvent&>(event).data.as<charts::TextMetadata>(); } });
    const QPointF name = placeOf(u"b"_s).value_or(QPointF());
    headless.move(name.x(), name.y());
    tap(u"b"_s);
    // A handle of its own keeps the metadata of this pick, even if the update below should raise
    // the event again and replace the other one.
    const Ref<charts::TextMetadata> text = picked;
    ASSERT_TRUE(text);
    text->highlightState = u"true"_s;
    text->highlightText = u"Most"_s;
    sprite().tavroChartNivraEditorUpdate(text);
    texts();
    // The highlight belongs to the row that was tapped, at index 1, and is stored as its caption.
    // Names and values stay as they were.
    EXPECT_EQ(stored().elements().value(1).attribute(u"caption"_s), u"Most");
    EXPECT_TRUE(sprite().hasSequenceAnimation());
    EXPECT_EQ(rows(), u"a=10 b=20 c=30");
}

} // namespace
