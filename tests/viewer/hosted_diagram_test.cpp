/*
 * Tests diagrams that are hosted by a slide, from generating their data and fitting them into
 * their box to editing, moods, themes and the host's panels. The path is the same nearly
 * throughout: a slide with a diagramData node is opened, a ChartSprite stands for that node, and
 * its Diagram draws it. Edits are checked in two places, on the stage and in the slide's own XML,
 * because a mood may draw something other than what is stored. Drawing takes time on the
 * rehearsal's clock, so a change is followed by a wait before the result is read. The diagram
 * model and the engine model are singletons shared by the tests, so several tests put back what
 * they changed in them.
 */
#include "diagrams/catalogue/templates.h"
#include "diagrams/component/diagram.h"
#include "diagrams/data/items.h"
#include "diagrams/elements/draw_shape.h"
#include "diagrams/elements/percentage_micro_chart.h"
#include "diagrams/host/chart_sprite.h"
#include "diagrams/layouts/layout_geometry.h"
#include "diagrams/loading/diagram_loader.h"
#include "diagrams/model/diagram_data_model.h"
#include "local_server.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide_utils.h"
#include "runtime/display/clipboard.h"
#include "runtime/paint/contrast.h"
#include "viewer/editing/editor.h"
#include "viewer/viewer_fixture.h"

using namespace rillex;
using namespace rillex::diagrams;
using namespace rillex::presentation;
using namespace rillex::viewer;

namespace {

// Without a type it is generated afresh.
const QString row = uR"(<diagramData chartType="nonDataChart" diagramName="StackHorizontal1STModel" diagramCategory="Diagrams" defaultNode="3 Nodes">
    <metadata><text type="title" animateId="tt1" text="First"/><text type="title" animateId="tt2" text="Second"/>
    <fxg type="IconPlaceholders" holdType="MicroChart" animateId="icp3"><fxg type="MicroChart" name="Microchart2" data="35"/></fxg></metadata></diagramData>)"_s;

// Opens slides with a diagram and reaches the objects behind them. The accessors look everything
// up again at each call, so they stay right after a slide is opened anew, but they dereference
// what they find and need a slide with a diagram to be shown.
class HostedDiagrams : public ViewerFixture {
protected:
    // The list of slide elements ties the diagramData node to the ChartSprite class. It is written
    // in the constructor because it has to be on the disk before a test opens its first slide.
    HostedDiagrams()
    {
        disk.write(u"resources/slideElements.xml"_s,
            "<all><one name='background'/><one name='diagramData' elementClass='com.tavro.orvane.components.ChartSprite'/></all>");
    }

    void openRow(Viewer::Use use = Viewer::Use::Edit)
    {
        open(slide(u"Alpha"_s, row), use);
        rehearsal->runFor(200);
    }

    Slide& shown() const { return *viewer->show().slide(); }
    ChartSprite& sprite() const { return *as<ChartSprite>(SlideUtils::getDiagramElement(shown())); }
    Diagram& diagram() const { return *sprite().diagram(); }
    // Searches the XML of the slide, not that of the drawn diagram, so it tells what would be
    // saved even while a mood shows another design. What it returns refers to the node itself:
    // setting an attribute on it changes the slide.
    Xml stored(const char* id) const { return shown().data().descendantWith(PROP_ANIMATE_ID, QLatin1String(id)); }

    // The settings are written as the attributes of a single diagram asset, as in
    // name='NetworkRing2NDModel', and the call returns once the drawing has had time to follow.
    void applyMood(const QString& diagramSettings)
    {
        const auto mood = make<DocMoods>();
        mood->addMoodsAssetProperty(parseXml(u"<diagram %1/>"_s.arg(diagramSettings)));
        shown().applyMoods(mood);
        settle();
    }

    void settle() { rehearsal->runFor(300); }

    // Replaces a whole text as a user would: point at it, tap it, select all, type, and end the
    // input so that the change reaches the data. With an empty string nothing is typed, which
    // leaves the text selected and as it was. The text to replace has to be on the stage.
    void retype(const QString& text, const QString& typed)
    {
        const QPointF place = placeOf(text).value_or(QPointF());
        headless.move(place.x(), place.y());
        tap(text);
        strike(u"Ctrl+A"_s);
        headless.type(typed);
        viewer->editor()->finishInput();
    }
};

} // namespace

TEST_F(HostedDiagrams, FreshDataTakesTheStoredNodesPlaceAndIsDrawnForTheBox)
{
    openRow();
    // One node means that the generated data replaced the stored one and was not added beside it.
    // The next check asks that the slide and the diagram share that node, since edits would
    // otherwise miss the saved XML.
    EXPECT_EQ(shown().data().elements(u"diagramData"_s).size(), 1);
    EXPECT_EQ(shown().getSlideElementXML(u"diagramData"_s), diagram().data());
    EXPECT_EQ(QSizeF(diagram().width(), diagram().height()), QSizeF(sprite().width(), sprite().height()));
    EXPECT_TRUE(placeOf(u"Second"_s));
    // Generating data on opening is no edit, so a user who only looks at a talk is not left with
    // changes to save.
    EXPECT_FALSE(viewer->editor()->hasChanges());
    EXPECT_EQ(logged, QStringList());

    // A box that changes while a drawing is under way counts too, and one report follows.
    int reports = 0;
    sprite().addEventListener(u"onDiagramNodeChangeCompleted"_s, [&reports](Event&) { ++reports; });
    // Both widths are set with no time run between them, so the second arrives while the drawing
    // for 700 is not finished. The diagram has to end at 600, and the two requests have to yield
    // one report.
    for (const double width : { 700, 600 }) {
        sprite().setWidth(width);
        sprite().updateElementDimensions();
    }
    settle();
    EXPECT_EQ(diagram().width(), 600);
    EXPECT_EQ(reports, 1);
}

TEST_F(HostedDiagrams, ASlideIsNotDrawnWhileItsLayoutHasTheDiagramDrawnAgain)
{
    // The title is large and long, so the adaptive layout leaves the diagram another height than
    // it had at first, which calls for a second drawing.
    open(
        u"<slide id='a' layout='textTopAdaptive'>%1<titletext fontSize='80'>Two lines that take room from the diagram</titletext></slide>"_s.arg(row),
        Viewer::Use::Edit);
    EXPECT_TRUE(placeOf(u"Second"_s));
    // The test does not settle after opening, so the diagram must already be drawn for the final
    // height of its box when the slide is shown.
    EXPECT_EQ(diagram().height(), sprite().height());
}

TEST_F(HostedDiagrams, ASlideWithFreshDataOpensAgainAsItWas)
{
    open(u"<slide id='a' layout='textTopAdaptive'>%1<titletext>Alpha</titletext></slide>"_s.arg(row), Viewer::Use::Edit);
    // The place is taken from the sprite's parent and the size from the sprite itself.
    const auto box = [this] { return QRectF(sprite().parent()->x(), sprite().parent()->y(), sprite().width(), sprite().height()); };
    const QRectF before = box();
    // The diagram is written before the title in this slide, and the generated node has to keep
    // that first place, or the order of the elements would change with a save.
    EXPECT_EQ(shown().data().elements().value(0), diagram().data());
    // The XML given back now holds the generated data, so this time the diagram is drawn from
    // stored data, and its box must come out the same.
    open(shown().data().toString(), Viewer::Use::Edit);
    EXPECT_EQ(box(), before);
}

TEST_F(HostedDiagrams, ADiagramIsFittedIntoItsBoxAlsoWhenAllIsAtHand)
{
    openRow();
    struct Case {
        QString attributes;
        double scale;
        double x;
    };
    // The box is 1000 by 500. A design of 1024 by 576 is scaled by 500 / 576 = 0.8681, becomes
    // 888.9 wide and is centred at (1000 - 888.9) / 2 = 55.56. Quotes, and designs that give no
    // size, count as 1024 by 768: 500 / 768 = 0.6510, a width of 666.7 and x = 166.67. A linear
    // design is not scaled but laid out in the box itself.
    const Case cases[] {
        { u"diagramType='NonLinear' width='1024' height='576'"_s, 0.8681, 55.56 },
        { u"diagramType='NonLinear' width='1024' height='576' diagramCategory='Quotes'"_s, 0.6510, 166.67 },
        { u"diagramType='NonLinear'"_s, 0.6510, 166.67 },
        { u"diagramType='Linear' metadataTypeName='Items'"_s, 1, 0 },
    };
    DiagramDataModel& model = DiagramDataModel::instance();
    const Xml listed = parseXml(u"<group><sub><item name='Own' path='/own.xml'/></sub></group>"_s);
    // Each menu gets its own copy of the entry. The returned nodes are kept because the menus
    // belong to a singleton and the entries have to be taken out again at the end.
    XmlList entries { model.xmlDiagramMenu.standard.append(listed.copy()), model.xmlQuotesMenu.standard.append(listed.copy()) };
    for (const Case& each : cases) {
        const Xml node = parseXml(
            u"<diagramData chartType='nonDataChart' diagramName='Own' defaultNode='1 Node' %1><metadata/></diagramData>"_s.arg(each.attributes));
        // The diagram's definition is put straight into the model under the name that the node
        // asks for, so nothing has to be loaded before the drawing. Each case replaces the
        // definition of the one before.
        model.arrLoadedDiagramData.insert(
            u"Own"_s, parseXml(u"<diagram %1><nodes node='1 Node'><metadata/></nodes></diagram>"_s.arg(each.attributes)));
        // This sprite stands on no slide, so its size comes from these two calls and from no
        // layout.
        const auto lone = make<ChartSprite>();
        lone->setWidth(1000);
        lone->setHeight(500);
        lone->draw(node);
        lone->resize();
        EXPECT_NEAR(lone->diagram()->scaleX(), each.scale, 0.0001) << qPrintable(each.attributes);
        EXPECT_NEAR(lone->diagram()->x(), each.x, 0.01);
        EXPECT_NEAR(lone->diagram()->y(), 0, 0.01);
    }
    for (Xml& entry : entries)
        entry.remove();
}

TEST_F(HostedDiagrams, ADiagramFitsASlideOfAnySize)
{
    const std::array<QString, 4> designs[] {
        { u"Quotes1STModel"_s, u"Quotes"_s, {}, u"1 Node"_s },
        { u"CoverValley1STModel"_s, u"Cover Pages"_s, {}, u"1 Node"_s },
        { u"StackUnderWater1STModel"_s, u"Diagrams"_s, u"UnderWater"_s, u"4 Nodes"_s },
        { u"StackHorizontal1STModel"_s, u"Diagrams"_s, {}, u"4 Nodes"_s },
    };
    for (const QSize size : { QSize(1024, 768), QSize(1366, 768), QSize(1920, 1080), QSize(800, 600) }) {
        // The smaller ratio decides, so that the design fits both ways. For 1920 by 1080 these are
        // 1.875 and 1.406, so the scale is 1.406; for 800 by 600 both are 0.781.
        const double scale = std::min(size.width() / 1024.0, size.height() / 768.0);
        for (const auto& [name, category, style, nodes] : designs) {
            const QString document = uR"(<slides slidewidth="%1" slideheight="%2"><slide id="a" layout="empty"><diagramData chartType="nonDataChart"
                diagramName="%3" diagramCategory="%4" defaultUniqueStyle="%5" defaultNode="%6"/></slide></slides>)"_s;
            disk.write(u"talk/content.xml"_s,
                document.arg(QString::number(size.width()), QString::number(size.height()), name, category, style, nodes).toUtf8());
            openPath(u"talk"_s);
            // Both boxes are mapped to the stage before they are compared, because the diagram has
            // a scale of its own inside the sprite.
            const QRectF drawn = diagram().worldMatrix().mapRect(QRectF(0, 0, diagram().width(), diagram().height()));
            const QRectF box = sprite().worldMatrix().mapRect(QRectF(0, 0, sprite().width(), sprite().height()));
            EXPECT_NEAR(diagram().scaleX(), scale, 0.01) << qPrintable(name) << size.width();
            EXPECT_LT(QLineF(drawn.center(), box.center()).length(), 0.5) << qPrintable(name) << size.width();
            EXPECT_TRUE(box.adjusted(-1, -1, 1, 1).contains(drawn)) << qPrintable(name) << size.width();
            // Only the design with a style must also fill the width of its box. The others need
            // only be centred and stay inside it, with one pixel allowed for rounding.
            if (!style.isEmpty()) {
                EXPECT_NEAR(drawn.width(), box.width(), 1) << "its row takes the whole scene";
            }
        }
    }
}

TEST_F(HostedDiagrams, ASceneKeepsToThePlaceThatItsTextsLeave)
{
    disk.write(u"talk/content.xml"_s, R"(<slides slidewidth="800" slideheight="600"><slide id="a" layout="sideBySide"><titletext>Party</titletext>
        <diagramData chartType="nonDataChart" diagramName="CoverValley1STModel" diagramCategory="Cover Pages"/></slide></slides>)");
    openPath(u"talk"_s);
    settle();
    const QRect box = sprite().worldMatrix().mapRect(QRectF(0, 0, sprite().width(), sprite().height())).toRect();
    // Two points at half height, five pixels to either side of the left edge: inside the scene
    // must be painted, and outside the slide must still be white.
    EXPECT_NE(headless.pixel(box.left() + 5, box.center().y()), 0xffffffu);
    EXPECT_EQ(headless.pixel(box.left() - 5, box.center().y()), 0xffffffu);
}

TEST_F(HostedDiagrams, TextsInASceneAreAsLargeInASmallPlace)
{
    // Draws the same text in the given layout and returns the height of its box on the stage, or 0
    // when the text is not shown.
    const auto heightIn = [this](const QString& layout) {
        disk.write(u"talk/content.xml"_s,
            uR"(<slides slidewidth="1024" slideheight="768"><slide id="a" layout="%1"><titletext>Party</titletext>
            <diagramData chartType="nonDataChart" diagramName="StackUnderWater1STModel" diagramCategory="Diagrams" defaultUniqueStyle="UnderWater" defaultNode="2 Nodes">
            <metadata><text type="body" animateId="bt1" text="Bake"/></metadata></diagramData></slide></slides>)"_s.arg(layout)
                .toUtf8());
        openPath(u"talk"_s, Viewer::Use::Edit);
        settle();
        for (const ShownText& text : shownTexts(headless.stage())) {
            if (text.text == u"Bake")
                return text.box.height();
        }
        return 0.0;
    };
    const double onWholeSlide = heightIn(u"textInSky"_s);
    // Without this check a text missing from both layouts would pass the next one, as 0 is not
    // less than 0.95 * 0.
    EXPECT_GT(onWholeSlide, 0);
    EXPECT_GE(heightIn(u"sideBySide"_s), 0.95 * onWholeSlide);
}

TEST_F(HostedDiagrams, TextsCanBeReadOnTheSlidesGround)
{
    for (const quint32 ground : { 0xFFFFFFu, 0x00A0A0u, 0xFF8800u, 0x24476Bu }) {
        // The colour goes into the attribute as a decimal number, so 0xFFFFFF is written as
        // 16777215.
        const QString background = u"<background bgColor='%1'/>"_s.arg(ground);
        // The row is copied first because replace changes the string it is called on. The marks
        // around the word are not shown, so the stage is searched for the plain word and its
        // colour is held to the same contrast as the unmarked one.
        open(slide(u"Alpha"_s, background + QString(row).replace(u"First"_s, u"!!First!!"_s)), Viewer::Use::Edit);
        settle();
        // Both texts have to be there, or the loop below would find nothing to compare and pass.
        ASSERT_TRUE(placeOf(u"First"_s) && placeOf(u"Second"_s));
        for (const ShownText& text : shownTexts(headless.stage())) {
            if (text.text == u"First" || text.text == u"Second") {
                EXPECT_GE(contrastOf(text.color, ground), 3) << qPrintable(text.text + background);
            }
        }
    }
}

TEST_F(HostedDiagrams, ATitleCanBeReadInTheSkyOfACoverOnAWhiteSlide)
{
    open(uR"(<slide id="a" layout="textInSky"><titletext>Party</titletext>
        <diagramData chartType="nonDataChart" diagramName="CoverValley1STModel" defaultNode="1 Node"/></slide>)"_s,
        Viewer::Use::Edit);
    settle();
    const QList<ShownText> texts = shownTexts(headless.stage());
    const auto title = std::ranges::find(texts, u"Party"_s, &ShownText::text);
    ASSERT_NE(title, texts.end());
    // The ground behind this title is a drawn scene and no single known colour, so it is read from
    // the stage ten pixels left of the text, at half its height.
    EXPECT_GE(contrastOf(title->color, headless.pixel(title->box.left() - 10, title->box.center().y())), 4.5);
}

TEST_F(HostedDiagrams, TypingAndPastingAreStepsToUndo)
{
    openRow();
    // The reference keeps the first diagram alive, so a new one could not turn up at the same
    // address. The last check can then tell that typing, undoing and saving never replaced the
    // diagram.
    const Ref<Diagram> same = &diagram();
    retype(u"Second"_s, u"Typed"_s);
    EXPECT_EQ(stored("tt2").attribute(PROP_TEXT), u"Typed"_s);
    setClipboardText(u"Pasted"_s);
    strike(u"Ctrl+V"_s);
    EXPECT_TRUE(placeOf(u"Pasted"_s) && placeOf(u"Typed"_s));
    // One step takes back the paste and the other the whole typed word. After both, the editor
    // must again report no changes.
    strike(u"Ctrl+Z Ctrl+Z"_s);
    EXPECT_TRUE(placeOf(u"First"_s) && placeOf(u"Second"_s));
    EXPECT_FALSE(viewer->editor()->hasChanges());
    // A single redo brings back the typing but not the paste, and that state is what the file must
    // hold.
    strike(u"Ctrl+Y Ctrl+S"_s);
    EXPECT_EQ(parseXml(*disk.read(u"talk/content.xml"_s)).descendantWith(PROP_ANIMATE_ID, u"tt2"_s).attribute(PROP_TEXT), u"Typed"_s);
    EXPECT_EQ(&diagram(), same);
}

TEST_F(HostedDiagrams, ALongWordArrangesTextsAnewOnceNothingIsSelected)
{
    QString texts;
    // Every node gets a title and a text on either side, so there is a pair to compare in nodes
    // that are not edited.
    for (const QString& node : { u"1"_s, u"2"_s, u"3"_s, u"4"_s, u"5"_s })
        texts += uR"(<text type="title" animateId="tt%1" text="Head %1"/><text type="secondaryBody" animateId="abt%1" text="Before %1"/>
            <text type="body" animateId="bt%1" text="After %1"/>)"_s.arg(node);
    open(slide(u"Alpha"_s, uR"(<diagramData chartType="nonDataChart" diagramName="RelationshipCompare1STModel" diagramCategory="Diagrams"
        defaultNode="5 Nodes"><metadata>%1</metadata></diagramData>)"_s.arg(texts)),
        Viewer::Use::Edit);
    settle();
    // Texts count as side by side when their tops differ by less than ten pixels; once they are
    // stacked the difference is larger.
    const auto areSideBySide = [this](const QString& one, const QString& other) { return std::abs(placeOf(one)->y() - placeOf(other)->y()) < 10; };
    EXPECT_TRUE(areSideBySide(u"Before 1"_s, u"After 1"_s));

    retype(u"Before 1"_s, u"Responsibilities"_s);
    // This tap moves the selection to another text of the same diagram. Something is still
    // selected, so the arrangement must stay, or texts would jump away under the user's hands.
    tap(u"After 1"_s);
    settle();
    EXPECT_TRUE(areSideBySide(u"Before 2"_s, u"After 2"_s));
    // A click in the corner of the slide hits no text and ends the selection. Node 2 is looked at,
    // though node 1 was edited, because one word that is too long changes the arrangement of all
    // the nodes.
    headless.click(3, 3);
    settle();
    EXPECT_FALSE(areSideBySide(u"Before 2"_s, u"After 2"_s));
    // With the short word back there is room again, so the undo has to restore the arrangement as
    // well as the text.
    viewer->editor()->undo();
    settle();
    EXPECT_TRUE(areSideBySide(u"Before 2"_s, u"After 2"_s));
}

TEST_F(HostedDiagrams, TheTextsBesideAnEmptiedOneMakeRoomForItsPromptAlsoAfterASave)
{
    QString texts;
    for (const QString& node : { u"1"_s, u"2"_s, u"3"_s, u"4"_s, u"5"_s })
        texts += uR"(<text type="title" animateId="tt%1" text="No. %1"/><text type="body" animateId="bt%1" text="After %1"/>)"_s.arg(node);
    open(slide(u"Alpha"_s, uR"(<diagramData chartType="nonDataChart" diagramName="Evolution2NDModel" diagramCategory="Diagrams" defaultNode="5 Nodes">
        <metadata>%1</metadata></diagramData>)"_s.arg(texts)),
        Viewer::Use::Edit);
    settle();
    tap(u"No. 2"_s);
    // The title is emptied and saved while it is still selected, so the prompt has to find its
    // room after the save too.
    strike(u"Ctrl+A Delete Ctrl+S"_s);
    headless.click(3, 3);
    settle();
    const QList<ShownText> shown = shownTexts(headless.stage());
    const QRectF body = std::ranges::find(shown, u"After 2"_s, &ShownText::text)->shown;
    // The first half of the condition passes over the text itself, which would overlap its own
    // box. All others have to keep clear of it, the prompt included.
    for (const ShownText& text : shown)
        EXPECT_TRUE(text.shown == body || !text.shown.intersects(body)) << qPrintable(text.text);
}

TEST_F(HostedDiagrams, ASelectionEndsWithAPressBesideItAndWithItsSlide)
{
    openRow();
    // Typing nothing leaves the text in place and its element selected, so the same helper serves
    // for both ways of ending a selection.
    const auto select = [this] {
        retype(u"Second"_s, {});
        EXPECT_TRUE(diagram().selectedElement());
    };
    select();
    tap(u"Alpha"_s);
    EXPECT_FALSE(diagram().selectedElement());
    select();
    // The slide shown again is the same one, so it is the act of showing that must drop the
    // selection, not a change to other content.
    rehearsal->showSlide(0);
    EXPECT_FALSE(diagram().selectedElement());
}

TEST_F(HostedDiagrams, ContentAndEditsOutlastAMood)
{
    openRow();
    applyMood(u"name='NetworkRing2NDModel'"_s);
    EXPECT_EQ(diagram().diagramType(), STR_CIRCULAR);
    // The mood's design is circular while the sprite's data still says linear: the mood is drawn
    // from data of its own, and the stored node stays free of it.
    EXPECT_EQ(sprite().data().attribute(PROP_DIAGRAM_TYPE), STR_LINEAR);
    // This edit is made on the mood's diagram and has to reach the stored data, or it would be
    // lost when the mood is removed.
    retype(u"Second"_s, u"Typed"_s);
    shown().removeMoods();
    settle();
    EXPECT_EQ(diagram().diagramType(), STR_LINEAR);
    EXPECT_TRUE(placeOf(u"Typed"_s) && placeOf(u"First"_s));
    EXPECT_EQ(stored("icp3").elements().value(0).integer(u"data"_s), 35);
    EXPECT_EQ(logged, QStringList());
}

TEST_F(HostedDiagrams, AMicroChartOutlastsAMoodThatCannotShowIt)
{
    openRow();
    applyMood(u"name='StackPyramid1STModel'"_s);
    // The mood has to be in force here, or the checks after its removal would prove nothing.
    ASSERT_EQ(diagram().diagramName(), u"StackPyramid1STModel"_s);
    retype(u"Second"_s, u"Typed"_s);
    shown().removeMoods();
    settle();
    // The edit made under the mood writes to the stored node, but it must not turn the holder of
    // the chart into something else or drop the value of 35.
    EXPECT_EQ(stored("icp3").attribute(PROP_HOLD_TYPE), STR_MICRO_CHART);
    EXPECT_EQ(stored("icp3").elements().value(0).integer(u"data"_s), 35);
}

TEST_F(HostedDiagrams, AMoodsDesignKeepsItsOwnFormAndLeavesTheStoredOneAsItWas)
{
    const std::pair<const char*, const char*> cases[] {
        { "SegmentWheel1STModel", "NetworkRing2NDModel" },
        { "NetworkSpokes1STModel", "FlowLoop1STModel" },
        { "StackPyramid1STModel", "NetworkRing2NDModel" },
        { "RelationshipCompare1STModel", "NetworkRing2NDModel" },
        { "StackUnderWater1STModel", "NetworkRing2NDModel" },
        { "FlowLinear1STModel", "RelationshipCompare1STModel" },
        { "StackHorizontal1STModel", "EvolutionTimeline1STModel" },
    };
    // The form is the sub type and the animated element, two attributes that the design brings
    // along and that must not be mixed between the stored node and the mood.
    const auto formOf = [](const Xml& data) { return QStringList { data.attribute(PROP_DIAGRAM_SUB_TYPE), data.attribute(PROP_ANIMATE_ELEMENT) }; };
    // Boxes are kept by element name and rounded to whole pixels. A hidden element is entered with
    // an empty box, so one that appears or vanishes also makes two maps differ.
    const auto placesOf = [](const Diagram& drawn) {
        QMap<QString, QRect> places;
        for (const Ref<Control>& element : drawn.elements())
            places.insert(element->name(), element->isVisible() ? shownBox(*element).toRect() : QRect());
        return places;
    };
    for (const auto& [own, ofMood] : cases) {
        SCOPED_TRACE(own);
        open(slide(u"Alpha"_s,
                 uR"(<diagramData chartType="nonDataChart" diagramName="%1" diagramCategory="Diagrams" defaultNode="4 Nodes"/>)"_s.arg(
                     QLatin1String(own))),
            Viewer::Use::Edit);
        const auto places = placesOf(diagram());
        applyMood(u"name='%1'"_s.arg(QLatin1String(ofMood)));
        EXPECT_EQ(diagram().diagramName(), QLatin1String(ofMood));
        // The diagram's data must carry the form of the mood's own template, with nothing taken
        // over from the design that the slide stores.
        EXPECT_EQ(formOf(diagram().data()), formOf(DiagramUtils::templateOf(diagram().data())));
        shown().removeMoods();
        settle();
        EXPECT_TRUE(placesOf(diagram()) == places);
        EXPECT_TRUE(sprite().themeList().contains(sprite().diagramThemeName()));
    }
}

TEST_F(HostedDiagrams, AThemeThatCannotBeHadIsReplacedOnce)
{
    openRow();
    const QString own = sprite().diagramThemeName();
    // Picks a theme that is surely another one: the second of the list when the first is in use,
    // otherwise the first.
    const QString other = sprite().themeList().value(sprite().themeList().first() == own ? 1 : 0);
    sprite().applyTheme(other);
    settle();
    EXPECT_EQ(sprite().data().attribute(PROP_THEME_NAME), other);
    const auto colorsOf = [](const Xml& theme) { return theme.child(u"items"_s).attribute(u"color"_s); };
    // Two missing colours would compare as equal, so it is checked first that the diagram has one.
    EXPECT_FALSE(colorsOf(diagram().xmlDiagramTheme).isEmpty());
    EXPECT_EQ(colorsOf(diagram().xmlDiagramTheme), colorsOf(DiagramDataModel::instance().arrDiagramTheme.value(other)));

    sprite().applyTheme(u"Missing"_s, u"missing.xml"_s);
    settle();
    EXPECT_EQ(sprite().data().attribute(PROP_THEME_NAME), sprite().colorSet().attribute(PROP_THEME_NAME)); // the fallback is of another group
    // One failed theme gives one message, however often it is asked for. The log is emptied at the
    // same time, so the next part counts from zero.
    EXPECT_EQ(std::exchange(logged, {}).size(), 1);

    // The fallback is taken out of the model and its file is spoiled, so it has to be loaded again
    // and that load fails too. The diagram must still end up with a theme that has content.
    DiagramDataModel::instance().arrDiagramTheme.remove(DiagramLoader::fallbackTheme);
    disk.write(u"resources/componentThemes/%1.xml"_s.arg(DiagramLoader::fallbackTheme), "broken");
    sprite().applyTheme(u"Missing"_s, u"missing.xml"_s);
    settle();
    EXPECT_EQ(logged.filter(u"DiagramTheme loading is failed.."_s).size(), 1); // of the fallback: the other one is known by now
    EXPECT_TRUE(diagram().xmlDiagramTheme.hasElements());
}

TEST_F(HostedDiagrams, AnEditorsPanelsHearOfWhatIsPicked)
{
    // Stands in for the host's panels and writes down each call as a word: the name of the picked
    // element, the page that is to open, or the picker with its node. The picture handed to the
    // image editor is kept apart for a closer look.
    struct Panels : Object, HostEditorController {
        void diagramSelectionHandler(DisplayObject* element, DisplayObject*) override { heard.append(element ? element->name() : u"none"_s); }
        void diagramPropertiesOptonSelectHandler(const QString& page) override { heard.append(page); }
        void showImageSelectionView(const QString& node, const QString&) override { heard.append(u"picker:"_s + node); }
        void showPopupImageEditor(const Value& image, DisplayObject*, const QString&) override { picture = image; }
        QStringList heard;
        Value picture;
    };
    openRow();
    const auto panels = make<Panels>();
    JQModel::instance().editorController = panels;
    // Double clicks the middle of the first holder and returns what the panels heard. Two clicks
    // may report the same element twice, so repeated words are dropped, and the list is emptied
    // for the next round.
    const auto doubleClick = [&] {
        const QPointF middle = diagram().elementOf(stored("icp1"))->boundsIn(&headless.stage()).center();
        headless.move(middle.x(), middle.y());
        headless.click(middle.x(), middle.y());
        headless.click(middle.x(), middle.y());
        rehearsal->runFor(1000);
        panels->heard.removeDuplicates();
        return std::exchange(panels->heard, {}).join(u' ');
    };
    EXPECT_EQ(doubleClick(), u"fxg::icp1 Icon"_s);
    // An empty path and picture turn the icon into a holder that waits for a picture, so the
    // double click now asks for the picker instead of the icon page.
    sprite().addImage({}, {}, stored("icp1"));
    settle();
    EXPECT_EQ(doubleClick(), u"fxg::icp1 picker:diagramData"_s);
    sprite().addImage(u"own.png"_s, QImage::fromData(png(0x0000ff)), stored("icp1"));
    settle();
    doubleClick();
    // No scale type was chosen for this picture, which is passed on as -1, along with the outline
    // of the holder as path data that begins with a move.
    EXPECT_EQ(panels->picture[u"scaleTypeIndex"_s].toInteger(), -1);
    EXPECT_TRUE(panels->picture[u"pathdata"_s].toText().startsWith(u'M'));
    // The model outlives the test, so it must not be left pointing at these panels.
    JQModel::instance().editorController = nullptr;
}

TEST_F(HostedDiagrams, AnEditorsPanelsChangeWhatIsShown)
{
    openRow();
    JQModel::instance().setHasChanges(false);
    // Returns a counted reference, so the old controls stay alive. Comparing them with the new
    // ones by address is then sound, as no new control can take the place of an old one in memory.
    const auto elementOf = [this](const char* id) { return Ref<Control>(diagram().elementOf(stored(id))); };
    const Ref<Control> disc = elementOf("icp1");
    const Ref<Control> second = elementOf("icp2");
    sprite().diagramShapeChange(u"Rhombus"_s, *disc);
    // The holder has to be of the icon kind before it is given an icon by name, so the attribute
    // is set first.
    stored("icp2").setAttribute(PROP_HOLD_TYPE, STR_ICON);
    sprite().changeToIconImage(u"Sun"_s, stored("icp2"));
    settle();
    EXPECT_TRUE(elementOf("icp1") != disc && elementOf("icp2") != second);
    EXPECT_EQ(stored("icp2").elements().value(0).attribute(PROP_NAME), u"Sun"_s);
    EXPECT_TRUE(JQModel::instance().hasChanges());

    // Returns how much of the chart is drawn, or 0 when the holder has no such chart, which is why
    // the first value is checked to be above 0.
    const auto drawnShare = [this] {
        const auto* chart = as<PercentageMicroChart>(diagram().elementOf(stored("icp3").elements()[0]));
        return chart ? chart->numberDrawValue() : 0;
    };
    const double half = drawnShare();
    EXPECT_GT(half, 0);
    stored("icp3").elements()[0].setAttribute(u"data"_s, 70);
    sprite().updateMicroChartText(stored("icp3"));
    // The value goes from 35 to 70, so the drawn share must double. No time is run before this
    // check, so the update has to act at once.
    EXPECT_NEAR(drawnShare(), 2 * half, 0.01);

    sprite().addImage(u"own.png"_s, QImage::fromData(png(0x0000ff)), stored("icp1"));
    stored("icp1").setAttribute(PROP_SCALE_TYPE_INDEX, 1); // at its own size
    sprite().updateImageProperties(stored("icp1"));
    settle();
    const QRectF holder = diagram().elementOf(stored("icp1"))->boundsIn(&headless.stage());
    EXPECT_EQ(headless.pixel(holder.center().x(), holder.center().y()), 0x0000ffu);
    // At its own size the picture is smaller than the holder: it covers the middle but not the
    // point a quarter of the way down.
    EXPECT_NE(headless.pixel(holder.center().x(), holder.top() + holder.height() / 4), 0x0000ffu);

    const double first = placeOf(u"First"_s)->x();
    // The temporary refers to the same node as the sprite, so the attribute is set on the
    // diagram's own data. Reversing the row moves the first text to the right.
    Xml(sprite().data()).setAttribute(u"diagramReverse"_s, true);
    sprite().layoutChange();
    settle();
    EXPECT_GT(placeOf(u"First"_s)->x(), first);
}

TEST_F(HostedDiagrams, AnOrganisationsDiagramIsShownPlayedAndEditedBesideAStandardOne)
{
    const AssetSource store = folderSource(resourceRoot(), u"diagrams/corporate"_s);
    QStringList asked;
    // Answers like the organisation's store and notes each request. The path is cut after
    // projectResources and loses one more folder: from diagramResources/shapes/Shield.xml only
    // shapes/Shield.xml is looked up in the local folder. An asset that is not there is answered
    // with an empty body.
    LocalServer server([&](const LocalServer::Request& request) {
        asked.append(QString::fromUtf8(request.target));
        return LocalServer::ok(
            store(asked.last().section(u"/projectResources/"_s, 1).section(u'/', 1, -1, QString::SectionSkipEmpty)).value_or(QByteArray()));
    });
    JQModel& engine = JQModel::instance();
    // The address and the id belong to the shared model. The former values are kept and put back
    // at the end, or later tests would ask a server that is gone.
    const QString formerStore = std::exchange(engine.strS3BaseUrl, server.address());
    const QString formerId = std::exchange(engine.strCorporateId, u"42"_s);
    const QString own = uR"(<diagramData chartType="nonDataChart" diagramName="Waterworks1STModel" diagramCategory="Diagrams" defaultNode="2 Nodes"
        hasCorporateAssets="true"><metadata><text type="title" animateId="tt1" text="Ours"/></metadata></diagramData>)"_s;
    // True only when the second holder has its drawing loaded, is visible and fully opaque, and
    // carries the given shape. A shape that is still fading in does not count.
    const auto shows = [this](const char* shape) {
        const auto* holder = as<DrawShape>(diagram().elementOf(diagram().xmlMetadata().childWith(PROP_ANIMATE_ID, u"icp2"_s)));
        return holder && holder->isVisible() && holder->alpha() == 1 && holder->xmlFXG()
            && holder->data().attribute(PROP_NAME) == QLatin1String(shape);
    };

    open(slide(u"Own"_s, own) + slide(u"Standard"_s, row));
    rehearsal->finishStep();
    EXPECT_TRUE(shows("Shield") && placeOf(u"Ours"_s));
    EXPECT_TRUE(asked.contains(u"/companies/42/flex/orvane/assets/projectResources/initialpresentation/diagramsmenu.xml"_s));
    EXPECT_TRUE(asked.contains(u"/companies/42/flex/orvane/assets/projectResources/diagramResources/shapes/Shield.xml"_s));
    // From here on the assets must come from memory. The count is compared at the end, after going
    // to the standard slide and back and opening the talk twice more.
    const qsizetype requests = asked.size();
    // Both slides have a second holder, with a circle in the standard design and a shield in the
    // organisation's, so a mix-up of their assets would show.
    for (const auto& [key, shape] : { std::pair(u"Right"_s, "Circle"), std::pair(u"Left"_s, "Shield") }) {
        strike(key);
        // The arrival on the slide is awaited first, and then time is given for the diagram to
        // play to its end, since the shape must be fully opaque.
        rehearsal->runUntil([this] { return viewer->show().hasArrived(); }, u"the drawing"_s);
        rehearsal->runFor(3000);
        EXPECT_TRUE(shows(shape)) << shape;
    }

    // What is saved is drawn as it is stored.
    openPath(u"talk"_s, Viewer::Use::Edit);
    retype(u"Ours"_s, u"Typed"_s);
    strike(u"Ctrl+S"_s);
    openPath(u"talk"_s, Viewer::Use::Edit);
    EXPECT_TRUE(shows("Shield") && placeOf(u"Typed"_s));
    EXPECT_EQ(sprite().originalName(), u"Waterworks Shields"_s);
    EXPECT_EQ(asked.size(), requests);
    EXPECT_EQ(logged, QStringList());

    engine.strS3BaseUrl = formerStore;
    engine.strCorporateId = formerId;
}

TEST_F(HostedDiagrams, ADoubleClickOnAFigureAsksForItsEditor)
{
    const std::pair<const char*, QString> cases[] {
        { "Numbers2NDModel", EVENT_NUMBER_EDIT },
        { "Numbers4THModel", EVENT_NUMBER_EDIT },
        { "Numbers6THModel", EVENT_MICROCHART_EDIT },
    };
    for (const auto& [design, request] : cases) {
        // Each design is tried in both uses, because the same double click must do nothing while
        // the talk is presented.
        for (const Viewer::Use use : { Viewer::Use::Edit, Viewer::Use::Present }) {
            const QString node = uR"(<diagramData chartType="nonDataChart" diagramName="%1" diagramCategory="Numbers" defaultNode="3 Nodes"/>)"_s;
            open(slide(u"Alpha"_s, node.arg(QLatin1String(design))), use);
            rehearsal->finishStep();
            rehearsal->runFor(1000);
            int requests = 0;
            diagram().addEventListener(request, [&requests](Event&) { ++requests; });
            // The kind of node to look for follows from the expected event: a number for the
            // number editor, a micro chart for the other.
            const Control* figure
                = diagram().elementOf(diagram().data().descendantWith(PROP_TYPE, request == EVENT_NUMBER_EDIT ? STR_NUMBER : STR_MICRO_CHART));
            ASSERT_TRUE(figure) << design;
            const QRectF box = figure->boundsIn(&headless.stage());
            QPointF middle = box.center();
            for (const ShownText& text : shownTexts(headless.stage())) // its letters may stand at a side of its box
                middle = box.contains(text.box.center()) ? text.box.center() : middle;
            // The pointer is moved there first, as a real one would be, and the two clicks follow
            // with no time between them, so that they count as a double click.
            headless.move(middle.x(), middle.y());
            headless.click(middle.x(), middle.y());
            headless.click(middle.x(), middle.y());
            // Exactly one request is expected when editing, so a request for each of the two
            // clicks would fail as well.
            EXPECT_EQ(requests, use == Viewer::Use::Edit ? 1 : 0) << design;
        }
    }
}
