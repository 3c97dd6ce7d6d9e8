/*
 * Checks the lookups behind a slide: which layout it gets, how text sizes follow from layout and
 * theme, which element is its graphic, which pictures it uses and how they are scaled. Most cases
 * are tables of slide XML and expected names or numbers; some are read from the controller without
 * drawing, others need a drawn slide. A small engine registered for diagramData supplies diagram
 * names and pictures. Tests that change process-wide values, such as the slide height or the
 * effects' mode, put them back themselves.
 */
#include "presentation/layouts/layout_structure.h"
#include "presentation/model/constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/slide/effect_manager.h"
#include "presentation/slide/slide_faults.h"
#include "presentation/slide/slide_fixture.h"
#include "presentation/themes/theme_utils.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

// Its diagrams are called what their nodes say, and it keeps the pictures that it is given.
struct NamingEngine : ElementEngine {
    QString displayName(const Xml& node) const override { return node.attribute(u"diagramName"_s); }
    std::optional<Picture> picture(const QString& path) const override
    {
        // An unknown path gives nullopt rather than an empty picture.
        return kept.contains(path) ? std::optional(Picture { kept[path] }) : std::nullopt;
    }
    void storePicture(const QString& path, const QImage& picture) override { kept.insert(path, picture); }

    QHash<QString, QImage> kept;
};

class SlideLookups : public SlideFixture {
protected:
    // The engine is created by its member initializer before this body runs. The registry outlives
    // the test, so the destructor has to unregister it.
    SlideLookups() { ElementEngine::registerFor(u"diagramData"_s, diagrams); }
    ~SlideLookups() override { ElementEngine::registerFor(u"diagramData"_s, nullptr); }

    Ref<NamingEngine> diagrams = make<NamingEngine>();
};

} // namespace

// A plain background is passed over when the first element is looked for, so a chart behind it
// still leads to an Adaptive layout. A name that is unknown or does not suit falls back to textTop
// or textTopAdaptive, and a "::" suffix survives the change: ctt:: becomes textTopAdaptive:: for a
// chart. The diagram named Big Quote forces empty even though texts come first.
TEST_F(SlideLookups, ChoosesALayoutThatSuitsTheFirstElement)
{
    const QString chart = u"<chartData/>"_s;
    const struct {
        QString elements;
        QString stored;
        QString chosen;
    } cases[] {
        { texts, u"ctt"_s, u"ctt"_s },
        { texts, u"unknown"_s, u"textTop"_s },
        { texts, u"ctt::"_s, u"ctt::"_s },
        { texts, u"empty"_s, u"empty"_s },
        { texts, u"ctt_flipped"_s, u"textTop"_s },
        { texts + chart, u"cttAdaptive"_s, u"textTop"_s },
        { chart + texts, u"cttAdaptive"_s, u"cttAdaptive"_s },
        { chart + texts, u"ctt::"_s, u"textTopAdaptive::"_s },
        { u"<background/>"_s + chart, u"ctt"_s, u"textTopAdaptive"_s },
        { u"<background hasImageBg='yes'><image path='a.png'/></background>"_s + texts, u"ctt_flipped"_s, u"ctt_flipped"_s },
        { texts + u"<diagramData diagramName='Big Quote'/>"_s, u"ctt"_s, u"empty"_s },
    };
    for (const auto& [elements, stored, chosen] : cases) {
        open(u"<slide layout='%1'>%2</slide>"_s.arg(stored, elements));
        EXPECT_EQ(host->controller->getSlideAt(0)->layout()->name(), chosen) << qPrintable(stored + elements);
    }
    // A zavadovData that holds a control is passed over and the texts come before the chart, yet
    // the result is an Adaptive layout, unlike the case of texts and chart above.
    EXPECT_EQ(drawn(u"<zavadovData><control/></zavadovData>"_s + texts + chart, u"ctt_flipped"_s).layout()->name(), u"textTopAdaptive"_s);
    // The title stays an element of the slide under the empty layout, but it is hidden.
    EXPECT_FALSE(drawn(texts + chart, u"empty"_s).getSlideElement(u"titletext"_s)->isVisible());
}

TEST_F(SlideLookups, FindsTheDefaultLayoutNearTheFormerOne)
{
    const Xml chart = Xml::element(u"chartData"_s);
    EXPECT_EQ(SlideUtils::getDefaultLayout(u"icon"_s, chart), u"IconLayout1"_s);
    // The former name is matched without regard to case, and its Adaptive counterpart is taken.
    // Where that does not work out, as with inTheMiddle, textTopAdaptive is the answer; without a
    // node it is empty.
    EXPECT_EQ(SlideUtils::getDefaultLayout(u"Column"_s, chart, u"CTT"_s), u"cttAdaptive"_s);
    EXPECT_EQ(SlideUtils::getDefaultLayout(u"Column"_s, chart, u"inTheMiddle"_s), u"textTopAdaptive"_s);
    EXPECT_EQ(SlideUtils::getDefaultLayout(u"Column"_s, {}), u"empty"_s);

    // The slide's present layout carries over into the new name: its "::" is appended to ctt, and
    // an empty layout turns cttAdaptive into emptyAdaptive.
    EXPECT_EQ(SlideUtils::updateLayoutNameBasedOnUserSetting(drawn(texts, u"textTop::"_s), u"ctt"_s), u"ctt::"_s);
    EXPECT_EQ(SlideUtils::updateLayoutNameBasedOnUserSetting(drawn(texts, u"empty"_s), u"cttAdaptive"_s), u"emptyAdaptive"_s);
}

// A size up to 8 above the theme's default counts as not chosen by the user and gives way to the
// layout's 30; at 9 above, both sizes stay as they are. The highlight keeps its distance: 12
// against 8 above the default is 4 more, hence 34. A highlight of 0 ends up at 30 as well.
TEST_F(SlideLookups, ALayoutsTextSizeGivesWayToTheUsers)
{
    open({});
    ui::VXElementsModel::instance().setXmlCurrentTheme(ThemeUtils::getCurrentDocThemeData());
    const int usual = ThemeUtils::getThemeDefaultTextSize(u"titletext"_s);
    const auto item = make<LayoutVO>();
    item->name = u"titletext"_s;
    item->fontSize = u"30"_s;
    const struct {
        int size;
        int highlight;
        int sizeAfter;
        int highlightAfter;
    } cases[] { { usual + 8, usual + 12, 30, 34 }, { usual, 0, 30, 30 }, { usual + 9, 7, usual + 9, 7 } };
    for (const auto& [size, highlight, sizeAfter, highlightAfter] : cases) {
        const Xml slide = parseXml(u"<slide><titletext fontSize='%1' highLightFontSize='%2'/><background/></slide>"_s.arg(size).arg(highlight));
        // The call gets just the text node but also sets textBgAlpha on the background beside it,
        // so the node has to sit inside a slide.
        SlideUtils::upTextPropertiesFromLayout(*item, slide.childAt(0));
        EXPECT_EQ(slide.childAt(0).integer(u"fontSize"_s), sizeAfter);
        EXPECT_EQ(slide.childAt(0).integer(u"highLightFontSize"_s), highlightAfter);
        EXPECT_EQ(slide.childAt(1).attribute(u"textBgAlpha"_s), u"0.8"_s);
    }
}

TEST_F(SlideLookups, ALayoutsTextSizeGrowsWithTheSlide)
{
    open({});
    const auto item = make<LayoutVO>();
    item->name = u"titletext"_s;
    item->fontSize = u"44"_s;
    // The height is shared by the whole process and has to be put back. The theme's size is read
    // while it is enlarged, so both sizes belong to the same slide height.
    const int usualHeight = std::exchange(Constants::INT_SLIDE_DEFAULT_HEIGHT, 1536);
    const int ofTheme = ThemeUtils::getThemeDefaultTextSize(u"titletext"_s);
    // A distance of 12 still counts as near the default here, though 9 was too far at the usual
    // height. The layout's 44 doubles to 88.
    const Xml slide = parseXml(u"<slide><titletext fontSize='%1'/><background/></slide>"_s.arg(ofTheme - 12));
    SlideUtils::upTextPropertiesFromLayout(*item, slide.childAt(0));
    Constants::INT_SLIDE_DEFAULT_HEIGHT = usualHeight;
    EXPECT_EQ(slide.childAt(0).integer(u"fontSize"_s), 88);
}

// A background counts as the graphic when it has a picture, and then document order decides
// between it and the chart. A plain background, a zavadovData with a control and a canvas do not
// count, which leaves null.
TEST_F(SlideLookups, TheGraphicIsTheFirstRegisteredElement)
{
    putPicture(u"a.png"_s, 0);
    const QString picture = u"<background hasImageBg='yes'><image path='a.png'/></background>"_s;
    const std::pair<QString, QString> cases[] {
        { texts + picture + u"<chartData/>"_s, u"background"_s },
        { u"<chartData/>"_s + picture, u"chartData"_s },
        { u"<background/><zavadovData><control/></zavadovData><canvasData/>"_s, {} },
    };
    for (const auto& [elements, kind] : cases) {
        const SlideElement* graphic = drawn(elements).graphicsElement();
        EXPECT_EQ(graphic ? graphic->type() : QString(), kind);
    }
}

TEST_F(SlideLookups, ListsThePicturesOfASlide)
{
    const QImage picture(2, 2, QImage::Format_RGB32);
    const Slide& slide = drawn(uR"(<zavadovData><c iconImageName1="page.png"/><c iconImageName1="page.png"/>
            <c type="grid"><row><item imagePath="cell.png"/><item imagePath="unknown.png"/></row></c></zavadovData>
        <diagramData><metadata><fxg imagePath="own.png"/><fxg imagePath="own.png"/></metadata></diagramData>
        <chartData><charts chartPlaceholder="middle.png" chartPlaceholderType="image" outerPlaceholder="beside.png" outerPlaceholderType="image"
            identityPlaceholder="hole.png" identityPlaceholderType="image"/></chartData>)"_s);
    // unknown.png is left out of these calls on purpose: a picture that was not stored must not
    // turn up in the list.
    for (const QString& name : { u"middle.png"_s, u"beside.png"_s, u"hole.png"_s })
        SlideUtils::storeImage(name, picture);
    SlideUtils::storeImage(u"page.png"_s, picture);
    SlideUtils::storeImage(u"cell.png"_s, picture);
    // Storing a picture also hands it to the registered engine and enters it in the document's
    // manifest.
    EXPECT_TRUE(diagrams->kept.contains(u"cell.png"_s));
    EXPECT_EQ(host->controller->xmlManiFest.childWith(u"path"_s, u"cell.png"_s).attribute(u"mediatype"_s), u"external"_s);
    // This one goes to the engine alone, so the list can find it just by asking there.
    diagrams->storePicture(u"own.png"_s, picture);

    QStringList names;
    for (const ImageRecord& image : SlideUtils::getSlideImages(slide))
        names.append(image.fileName);
    // The list goes by source and not by document order: diagram, chart, then zavadovData,
    // although that comes first in the XML. page.png is named twice and listed once, while own.png
    // appears for each mention.
    EXPECT_EQ(names.join(u' '), u"own.png own.png middle.png beside.png hole.png page.png cell.png"_s);
}

TEST(SlideFaults, RowsThatATableHasNoPlaceForLeaveItsOthersInSight)
{
    const auto isTooMuch = [](int row, int cells) {
        const QString cell = u"<cell r='%1' c='1'><v>%2</v><format type='number' bgcol='0xFFFFFF'/></cell>"_s.arg(row).arg(u"7"_s.repeated(1000));
        // The qualified name is needed because the lambda has the same name, which would otherwise
        // be found first.
        return presentation::isTooMuch(parseXml(u"<slide><grid><cells>%1</cells></grid></slide>"_s.arg(cell.repeated(cells))).child(u"grid"_s));
    };
    // Both grids carry 2000 cells of 1000 characters. In row 15 they do not count towards the
    // limit, in row 14 they do.
    EXPECT_FALSE(isTooMuch(15, 2000));
    EXPECT_TRUE(isTooMuch(14, 2000));
}

TEST_F(SlideLookups, ScalesPicturesByTheirSize)
{
    // The first entry spells out std::pair so that the braced ones after it can take its type.
    for (const auto& [size, scale] : { std::pair(QSize(640, 480), 2), { { 1200, 600 }, 4 }, { { 900, 1000 }, 3 }, { { 1000, 1250 }, 4 } })
        EXPECT_EQ(SlideUtils::getOptimalBGScaleType(QImage(size, QImage::Format_Mono)), scale);
    for (const auto& [size, scale] : { std::pair(QSize(2048, 1536), 4), { { 1024, 1024 }, 3 }, { { 800, 600 }, 2 } })
        EXPECT_EQ(SlideUtils::getDefaultOptimalImageScale(size.width(), size.height()), scale);
    // A type that is already a number is taken as the index itself, so "7" gives 7.
    for (const auto& [type, scale] : { std::pair(u"fitHeight"_s, 4), { u"7"_s, 7 }, { u"stretch"_s, 2 }, { u""_s, 0 } })
        EXPECT_EQ(SlideUtils::getImageScaleTypeAsIndex(type), scale);
}

TEST_F(SlideLookups, EffectsPlayAtOnceOrInTurn)
{
    EffectManager& effects = EffectManager::instance();
    int ends = 0;
    effects.addEventListener(EffectManager::EFFECT_END, { host.get(), [&ends](Event&) { ++ends; } });
    Sprite* square = headless->addChild(make<Sprite>());
    square->graphics().beginFill(0);
    square->graphics().drawRect(0, 0, 100, 100);
    effects.zoom(square);
    headless.advance(120);
    // The square has doubled about its centre: 100 wide from 0 becomes 200 wide from -50.
    EXPECT_EQ(square->boundsIn(&headless.stage()), QRectF(-50, -50, 200, 200));
    EXPECT_EQ(ends, 1);

    // From here on effects queue up until playSequence is called.
    effects.playParallel = false;
    effects.moveElement(square, u"x"_s, 0, 10);
    // Nothing else holds this sprite, so the sequence has to step over it and still reach the
    // third move.
    effects.moveElement(make<Sprite>(), u"x"_s, 0, 10); // gone before its turn
    effects.moveElement(square, u"y"_s, 0, 20);
    effects.playSequence();
    headless.advance(90);
    // The y left by the zoom shows that the third move has not begun while the first one runs.
    EXPECT_EQ(square->y(), -50);
    headless.advance(200);
    EXPECT_EQ(QPointF(square->x(), square->y()), QPointF(10, 20));
    // A whole sequence reports one end, not one for each effect in it.
    EXPECT_EQ(ends, 2);
    effects.playParallel = true;
}
