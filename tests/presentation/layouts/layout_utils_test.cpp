/*
 * Checks how layout tables are read, how a layout is looked up by name, how one is chosen for a
 * picture or a graphic, and what calls do when they are given null. The fixture feeds XML into the
 * engine through read(), and the tests then ask LayoutUtils, LayoutManager and JQUtils, which
 * answer from the table the engine holds. Tests that skip read() work with the layouts that are
 * loaded beforehand. A suffix on the asked name, such as _flipped or ::, is no part of the table;
 * it changes the structure that is handed back.
 */
#include "presentation/layouts/layout_utils.h"

#include "presentation/hosted_document.h"
#include "presentation/layouts/layout_manager.h"
#include "presentation/moods/moods_controller.h"
#include "presentation/themes/jq_utils.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

struct LayoutTableTest : HostedDocument {
    // Pass just the records, since the root element is put round them here. A call replaces the
    // table: the first test finds no keys but its own two.
    void read(const QString& layouts) { engine.setSlideLayouts(parseXml(u"<layouts>%1</layouts>"_s.arg(layouts))); }

    // Keeps the order of the list, so comparing the joined names checks order and completeness at
    // once.
    static QString namesOf(const LayoutList& layouts)
    {
        QStringList names;
        for (const Ref<LayoutStructure>& layout : layouts)
            names.append(layout->name);
        return names.join(u' ');
    }
};

} // namespace

TEST_F(LayoutTableTest, ReadsRecordsWithTheirDefaults)
{
    // Spoilt values stand beside absent ones to show which count as given: fontSize -1 and a blank
    // textAlign give way to the defaults 55 and center, while textBackground keeps its no.
    read(uR"(<layout name="a" id="7"><i name="titletext" visible="True" fontSize="-1" textAlign="  " textBackground="no"/>
            <i name="subtitletext"/><i name="graphic" width="5%"/><i name="placeholder" shape="Circle"/><i name="unknown"/></layout>
        <layout name="aAdaptive"><i name="titletext" paddingTop="9" fontSize="0"/></layout><layout name="bare"/>)"_s);
    // The record named bare has no items and therefore gets no entry.
    EXPECT_EQ(engine.arrSlideLayouts.keys().join(u' '), u"a aAdaptive"_s);
    const LayoutStructure& layout = *engine.arrSlideLayouts[u"a"_s];
    const LayoutVO& title = *layout.getItemAt(0);
    EXPECT_EQ(QStringList({ title.fontSize, title.textAlign, title.textBackground, title.paddingTop, title.paddingLeft, title.maxHeight }).join(u'|'),
        u"55|center|no|0||"_s);
    // The flag depends on its spelling: True reads as false here, while the next test shows its
    // texts with true.
    EXPECT_FALSE(title.visible);
    EXPECT_EQ(layout.getItemAt(1)->fontSize, u"40"_s);
    // The one graphic item becomes ten entries, chartData among them at 6: title 0, subtitle 1,
    // graphics 2 to 11, placeholder 12. The unknown item adds nothing, which leaves 13.
    EXPECT_EQ(layout.length(), 13);
    EXPECT_EQ(layout.getItemByName(u"chartData"_s), layout.getItemAt(6));
    EXPECT_EQ(layout.getItemAt(12)->shape, u"Circle"_s);
    // In an adaptive layout the title's paddingTop of 9 is dropped and reads as empty, not as the
    // 0 that the plain layout reports. A fontSize of 0 is kept, unlike -1.
    const LayoutVO& adaptive = *engine.arrSlideLayouts[u"aAdaptive"_s]->getItemAt(0);
    EXPECT_EQ(adaptive.paddingTop + u'|' + adaptive.fontSize, u"|0"_s);
    EXPECT_EQ(engine.xmlDefaultLayouts().child(u"icon"_s).attribute(u"name"_s), u"IconLayout1"_s);
    EXPECT_NO_THROW(LayoutUtils::getLayoutStructure(u"aAdaptive_flipped::"_s)); // it has no subtitle
}

TEST_F(LayoutTableTest, ANameSaysTheOrderOfTheTextsAndWhetherTheSubtitleShows)
{
    read(uR"(<layout name="top"><i name="titletext" visible="true"/><i name="subtitletext" visible="true"/></layout>
        <oldNameMapping><m oldName="old" newName="top"/><m oldName="lost" newName="lostAdaptive"/></oldNameMapping>)"_s);
    // The fallback depends on the mapping: otherAdaptive is not mapped and ends at empty, while
    // lost is mapped to lostAdaptive, has no record under that name and ends at emptyAdaptive. The
    // plain top comes after its suffixed forms, so a lookup that altered the stored record would
    // show up in that row.
    const struct {
        QString asked, named, first;
        bool showsSubtitle, isFlippable;
    } cases[] = {
        { u"top_flipped"_s, u"top_flipped"_s, u"subtitletext"_s, true, true },
        { u"top::"_s, u"top::"_s, u"titletext"_s, false, false },
        { u"top_flippedVertical"_s, u"top_flippedVertical"_s, u"subtitletext"_s, true, true },
        { u"top_flipped::"_s, u"top_flipped::"_s, u"subtitletext"_s, false, false },
        { u"top"_s, u"top"_s, u"titletext"_s, true, true },
        { u"old"_s, u"top"_s, u"titletext"_s, true, true },
        { u"otherAdaptive"_s, u"empty"_s, u"titletext"_s, false, false },
        { u"lost"_s, u"emptyAdaptive"_s, u"titletext"_s, true, false },
    };
    for (const auto& [asked, named, first, showsSubtitle, isFlippable] : cases) {
        SCOPED_TRACE(asked.toStdString());
        EXPECT_EQ(LayoutManager::getLayout(asked)->name(), named);
        const Ref<LayoutStructure> layout = LayoutUtils::getLayoutStructure(asked);
        EXPECT_EQ(layout->getItemAt(0)->name, first);
        EXPECT_EQ(layout->getItemByName(u"subtitletext"_s)->visible, showsSubtitle);
        EXPECT_EQ(layout->isFlippable(), isFlippable);
    }
}

TEST_F(LayoutTableTest, ListsAndTestsLayoutsByWhatTheyServe)
{
    QString layouts;
    for (const QString& head : { uR"(name="a" appliesto="text,image,chart")"_s, uR"(name="aAdaptive" appliesto="chart")"_s,
             uR"(name="b" appliesto="uniqueChart" mappedTo="Funnel,Ladder")"_s, uR"(name="emptyAdaptive" appliesto="chart")"_s })
        layouts += uR"(<layout %1><i name="titletext"/></layout>)"_s.arg(head);
    read(layouts);
    // Asked for first to show that a lookup adds no a:: to the table, because the lists below
    // would name it.
    LayoutUtils::getLayoutStructure(u"a::"_s);
    // The layout b serves uniqueChart, which must not pass for chart, and emptyAdaptive stays out
    // of both lists although it applies to chart.
    EXPECT_EQ(namesOf(JQUtils::getAsLayoutArray(engine.arrSlideLayouts, u"chart"_s, false)), u"a"_s);
    EXPECT_EQ(namesOf(JQUtils::getAsLayoutArray(engine.arrSlideLayouts, u"chart"_s, true)), u"aAdaptive"_s);
    EXPECT_EQ(namesOf(JQUtils::filterLayoutForShape(JQUtils::getAsArray(engine.arrSlideLayouts), u"Ladder"_s)), u"b"_s);
    // A suffix does not matter here, and a shape from mappedTo counts as well as a kind of
    // content.
    EXPECT_TRUE(LayoutUtils::isLayoutSupported(u"a_flipped"_s, u"background"_s) && LayoutUtils::isLayoutSupported(u"b"_s, u"Funnel"_s));
    EXPECT_FALSE(LayoutUtils::isLayoutSupported(u"b"_s, u"chartData"_s));
}

TEST_F(LayoutTableTest, EachSizeOfPictureHasALayoutInTheResourceSet)
{
    // Several rows sit on the edges between cases: 100 by 100 still counts as small, while 101 by
    // 100 does not; 801 by 1100 has a layout of its own, while 800 by 1000 ends at textMiddle.
    const struct {
        QSize size;
        QString layout;
        int scale;
    } cases[] = {
        { { 100, 100 }, u"ImageLayout104"_s, 1 },
        { { 101, 100 }, u"textMiddle"_s, 3 },
        { { 200, 150 }, u"ImageLayout101"_s, 0 },
        { { 400, 201 }, u"ImageLayout103"_s, 0 },
        { { 800, 800 }, u"ImageLayout11"_s, 0 },
        { { 801, 1100 }, u"ImageLayout3"_s, 4 },
        { { 1000, 1000 }, u"ImageLayout13"_s, 0 },
        { { 1200, 1000 }, u"textMiddle"_s, 3 },
        { { 800, 1000 }, u"textMiddle"_s, 3 },
    };
    for (const auto& [size, layout, scale] : cases) {
        const auto chosen = LayoutUtils::getOptimalImageSlideLayout(size);
        EXPECT_EQ(chosen.layout, layout);
        EXPECT_EQ(chosen.scale, scale);
        // A name without a record would turn into an empty layout at its lookup, so the chosen one
        // has to be in the loaded table.
        EXPECT_TRUE(engine.arrSlideLayouts.contains(layout));
    }
}

TEST_F(LayoutTableTest, AGraphicsDefaultLayoutKeepsTheFlipAndLeavesQuotationsAlone)
{
    open(slideXml(u"A"_s, uR"(<diagramData diagramName="Steps"/>)"_s, uR"(layout="textTopAdaptive")"_s)
        + slideXml(u"B"_s, uR"(<diagramData diagramName="Big Quote"/>)"_s));
    // The graphic decides the layout, ctt for Steps, and just the flip is taken from the name
    // passed in: textTop_flipped gives ctt_flipped.
    EXPECT_EQ(LayoutUtils::getSlideLayoutForAsset(&draw(0), u"diagramData"_s, u"textTop_flipped"_s), u"ctt_flipped"_s);
    EXPECT_EQ(LayoutUtils::getSlideLayoutForAsset(&draw(1), u"diagramData"_s, u"textTop"_s), u"empty"_s);
    EXPECT_TRUE(JQUtils::isSlideSupportsLayout(controller().getSlideAt(0)));
    EXPECT_FALSE(JQUtils::isSlideSupportsLayout(controller().getSlideAt(1)));
}

TEST_F(LayoutTableTest, CallsWithoutAnObjectAreRefused)
{
    const Ref<LayoutStructure> layout = LayoutUtils::getLayoutStructure(u"ctt"_s);
    EXPECT_TRUE(LayoutUtils::layoutItems(*layout, {}, nullptr).isEmpty());
    EXPECT_EQ(JQUtils::getAssetDimensionsForLayout(u"ctt"_s, nullptr, *layout->getItemAt(0)).elementWidth, 0);
    EXPECT_FALSE(JQUtils::isSlideSupportsLayout(nullptr));
    // This call, the loop and the two calls at the end give nothing to compare; getting past them
    // without a crash is the check.
    LayoutUtils::updateTextPropertiesFromLayout(*layout, nullptr);
    for (const auto& align : { &JQUtils::alignCenterV, &JQUtils::alignCenterH }) {
        align(nullptr, &headless.stage());
        align(&headless.stage(), nullptr);
    }
    JQUtils::truncate(u"long"_s, nullptr, 2);
    make<MoodsController>()->applyMoodsToSlide(nullptr);
}
