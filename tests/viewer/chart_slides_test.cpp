#include "charts/model/chart_model.h"
#include "charts/view/core/tavro_chart.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "diagrams/host/chart_sprite.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/doc_moods.h"
#include "viewer/editing/editor.h"
#include "viewer/viewer_fixture.h"

using namespace rillex;
using namespace rillex::viewer;
using diagrams::ChartSprite;

namespace {

struct ChartSlides : ViewerFixture {
    ChartSlides() { layOverResources({}); } // real charts, in the place of the fakes

    void openChart(const QString& attributes, Viewer::Use use = Viewer::Use::Present, const QString& type = u"normalChart"_s)
    {
        const QString rows = u"<chart name='a' value='10'/><chart name='b' value='20'/><chart name='c' value='30'/>"_s;
        open(slide(u"Title"_s, u"<chartData><charts chartType='%1' %2>%3</charts></chartData>"_s.arg(type, attributes, rows)), use);
        rehearsal->finishStep();
        rehearsal->runFor(1000);
        rehearsal->takeEvents();
    }
    ChartSprite& sprite() const { return *viewer->show().slide()->getSlideElement(u"chartData"_s)->elementAs<ChartSprite>(); }
    Xml stored() const { return viewer->show().document().xml().descendant(u"charts"_s); }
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
    sprite().stopAnimation();
    sprite().playAnimation();
    EXPECT_EQ(sprite().chart()->alpha(), 0);
    EXPECT_FALSE(sprite().isAnimationCompleted());
    rehearsal->finishStep();
    EXPECT_EQ(rehearsal->takeEvents().count(u"allAnimationComplete"_s), 1);
    EXPECT_EQ(sprite().chart()->alpha(), 1);
    EXPECT_EQ(logged, QStringList());
}

TEST_F(ChartSlides, ANodeOfNoKnownKindHoldsNothingUp)
{
    openChart({}, Viewer::Use::Present, u"otherChart"_s);
    rehearsal->play();
    rehearsal->finishStep();
    EXPECT_EQ(sprite().chart(), nullptr);
    EXPECT_EQ(logged.size(), 1);
}

TEST_F(ChartSlides, AUniqueStyleIsScaledIntoTheBoxAndAPlainOneFillsIt)
{
    openChart(u"style='paperCard'"_s);
    const QRectF box(0, 0, sprite().width(), sprite().height());
    const auto shown = [&] { return sprite().chart()->matrix().mapRect(QRectF(0, 0, sprite().chart()->width(), sprite().chart()->height())); };
    EXPECT_NEAR(shown().height(), box.height(), 0.01);
    EXPECT_NEAR(shown().center().x(), box.center().x(), 0.01);
    EXPECT_NEAR(shown().width() / shown().height(), 4.0 / 3, 0.001);

    sprite().applyStyle(u"basicStyle"_s);
    rehearsal->runFor(1000);
    EXPECT_EQ(shown(), box);
    EXPECT_EQ(stored().attribute(u"style"_s), u"basicStyle");
    EXPECT_EQ(rehearsal->takeEvents().count(u"onStyleThemeChange"_s), 1);
}

TEST_F(ChartSlides, ASlideArrivesWithWholeNamesAndStaysAsItIs)
{
    open(u"<slide layout='textTopAdaptive'><chartData><charts chartType='normalChart' title='true' titleCaption='Intro'>"
         "<chart name='Winter' value='1'/><chart name='Summer' value='2'/></charts></chartData><titletext fontSize='44'>Title</titletext></slide>"_s,
        Viewer::Use::Edit);
    const auto arrived = placeOf(u"Intro"_s);
    ASSERT_TRUE(arrived);
    rehearsal->runFor(1000);
    EXPECT_EQ(placeOf(u"Intro"_s), arrived);
    const charts::TextFieldSprite* widest = sprite().chart()->voChartData()->serialLabelTxtFld.value(1).get();
    EXPECT_EQ(widest->textField()->lineCount(), 1);
    EXPECT_GE(widest->width(), widest->textField()->textWidth());
}

TEST_F(ChartSlides, AnOrganisationsCatalogueIsFetchedBeforeItsChart)
{
    openChart({});
    presentation::JQModel& engine = presentation::JQModel::instance();
    const QString server = std::exchange(engine.strS3BaseUrl, disk.pathOf(u"server"_s));
    Folder(engine.getCorporateAssetPath())
        .write(u"assets/projectResources/initialpresentation/chartList.xml"_s, "<charts><chart name='ours' className='barVerticalChart'/></charts>");
    charts::ChartModel::instance().xmlCorporateChartList.clear();

    stored().parent().setAttribute(u"hasCorporateAssets"_s, true);
    stored().setAttribute(u"chartName"_s, u"ours"_s);
    sprite().clear();
    sprite().draw(stored().parent());
    rehearsal->runUntil([this] { return sprite().chart()->isReported(); }, u"the drawing"_s);
    EXPECT_EQ(sprite().chart()->voChartData()->intSeriesLength, 3);
    EXPECT_EQ(logged.size(), 7); // the other files

    engine.strS3BaseUrl = server;
    charts::ChartModel::instance().xmlCorporateChartList.clear();
}

TEST_F(ChartSlides, OnlyAnEditorMakesItEditable)
{
    openChart({});
    headless.move(500, 500);
    EXPECT_FALSE(sprite().editable());
    const auto editor = make<Editor>(viewer->show());
    viewer->show().slide()->activate();
    headless.move(510, 500);
    EXPECT_TRUE(sprite().chart()->edit());
}

TEST_F(ChartSlides, WhatIsBeingTypedIsTakenAtAPressBesideTheChartAndAtASave)
{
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
    headless.click(5, 760);
    rehearsal->runFor(1000);
    EXPECT_EQ(rows(), u"x=10 b=20 c=30");

    retype(u"b"_s, u"y"_s);
    strike(u"Ctrl+S"_s);
    EXPECT_TRUE(disk.read(u"talk/content.xml"_s)->contains(R"(name="y")"));
}

TEST_F(ChartSlides, APasteFillsTheRowsThatAreThereAndCanBeUndone)
{
    openChart(u"suffix='l'"_s, Viewer::Use::Edit);
    custom::VOPasteClipboard clipboard;
    clipboard.arrTableRowData = { { u"x"_s }, { u"y"_s, u"1"_s, u"$1,200.50"_s }, { u"z"_s }, { u"beyond"_s } };
    sprite().pasteClipboardData(clipboard);
    rehearsal->runFor(1000);
    EXPECT_EQ(rows().replace(u".50"_s, u".5"_s), u"x=10 y=1200.5 z=1200.5");
    EXPECT_EQ(stored().attribute(u"prefix"_s) + stored().attribute(u"suffix"_s), u"$l");
    EXPECT_EQ(sprite().chart()->voChartData()->maxValue(), 1200.5);

    viewer->editor()->undo();
    rehearsal->runFor(1000);
    sprite().tavroChartDeleteControl(1);
    rehearsal->runFor(1000);
    EXPECT_EQ(rows(), u"a=10 c=30");
    EXPECT_EQ(sprite().chart()->voChartData()->intSeriesLength, 2);
}

TEST_F(ChartSlides, AMoodIsAnsweredOnceWhetherItSpeaksOfChartsOrNot)
{
    openChart(u"chartName='barSimpleRectangle'"_s);
    const auto mood = make<presentation::DocMoods>();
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
    EXPECT_EQ(sprite().chart()->voChartData()->chartId, u"barVerticalChart");
}

} // namespace
