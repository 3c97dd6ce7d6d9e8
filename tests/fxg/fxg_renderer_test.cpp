/*
 * Renders small FXG documents and looks at three things: the display tree that mirrors the
 * elements, the pixels on the stage, and how often the end of drawing is reported. render() builds
 * the tree at once, but paths are drawn only when frame() moves the stage on, so a test that needs
 * the state in between calls the two itself, and the others call show(). part() finds an element
 * by child indices. reports counts on through a test, so loops set it back to 0 after each case.
 */
#include "artwork.h"
#include "fxg/elements/shapes.h"
#include "fxg/schema_type_registry.h"

namespace rillex::fxg {
namespace {

const QString square = u"<Path name=\"path1\" data=\"M0 0H20V20H0Z\"><fill><SolidColor color=\"#ad80b9\"/></fill></Path>"_s;

TEST_F(Artwork, MirrorsTheDocument)
{
    const Xml document = parseXml(uR"(<f:fxg xmlns:f="http://example.org/fxg/2008" animate="true">
        <f:Graphic xmlns:d="urn:designer" version="2.0" d:version="1.0.0" viewWidth="400" viewHeight="300">
            <f:Library/>
            <f:Group id="left" w="40" x="10" blendMode="normal"><f:Path name="path1" f:x="5" d:y="7" data="M0,0
                L20 0 20,20 Z"><f:fill><f:SolidColor color="#AD80B9"/></f:fill></f:Path><Rect/></f:Group>
            <f:Private><f:Ellipse visible="False"/></f:Private>
            unread <!-- text -->
        </f:Graphic></f:fxg>)"_s);
    // Only the inner element is handed over, although animate stands on the root around it.
    renderer->renderElement(document.descendant(u"Graphic"_s), host);

    const Graphic* graphic = renderer->graphic();
    ASSERT_EQ(host->childAt(0), graphic);
    EXPECT_EQ(graphic->viewWidth, 400);
    EXPECT_TRUE(graphic->animate);
    // The Group and the Ellipse: Private lends its content to the graphic without a level of its
    // own, while Library, text and comment leave nothing.
    ASSERT_EQ(graphic->childCount(), 2);

    const Group* group = part<Group>({ 0 });
    EXPECT_EQ(group->id, u"left");
    EXPECT_EQ(group->x(), 10);
    // A position the document leaves out reads as NaN on the element, while the base class, asked
    // by its qualified name, holds the 0 that places it.
    EXPECT_TRUE(std::isnan(group->y()));
    EXPECT_EQ(group->DisplayObject::y(), 0);
    EXPECT_EQ(group->w, 40);
    EXPECT_TRUE(std::isnan(group->h));
    ASSERT_EQ(group->childCount(), 1); // Rect belongs to no namespace

    const Path* path = part<Path>({ 0, 0 });
    EXPECT_EQ(path->name(), u"path1");
    EXPECT_TRUE(std::isnan(path->x())); // the elements' own attributes have no prefix
    // d:y belongs to a foreign namespace and is read, unlike f:x with the elements' own prefix.
    EXPECT_EQ(path->y(), 7);
    EXPECT_FALSE(part<Ellipse>({ 1 })->isVisible());

    EXPECT_TRUE(path->bounds().isNull()); // drawn in the next frame only
    frame();
    // The group's x of 10 and the path's y of 7 make this (15, 3) in the triangle, where x exceeds
    // y and the fill lies.
    EXPECT_EQ(headless.pixel(25, 10), 0xad80b9u);
}

// Frames show a picture through a part of them; stretchable shapes place theirs anew.
TEST_F(Artwork, LetsCallersUseSingleParts)
{
    render(uR"(<Graphic xmlns="urn:test/fxg/2008"><Group id="placeholder1_a" x="10" y="10">%1</Group><Group x="100">%1</Group></Graphic>)"_s.arg(
        square));
    auto* window = part<Group>({ 0 });
    const auto picture = make<Sprite>();
    picture->graphics().beginFill(0x00ff00);
    picture->graphics().drawRect(0, 0, 90, 90);
    picture->graphics().endFill();
    // Goes between the groups, so the second one is found at index 2 from here on.
    renderer->graphic()->addChildAt(picture, 1);
    picture->setMask(window);

    auto* moved = part<Group>({ 2 });
    moved->move(100, 50);
    // The square of 20 now covers 100 to 140 by 50 to 90, so the last pixel checked is just inside
    // its far corner.
    moved->setScale(2);
    EXPECT_EQ(moved->x(), 100);
    EXPECT_TRUE(std::isnan(moved->y())); // as the document says
    frame();
    EXPECT_EQ(headless.pixel(9, 9), 0xffffffu);
    EXPECT_EQ(headless.pixel(11, 11), 0x00ff00u);
    EXPECT_EQ(headless.pixel(29, 29), 0x00ff00u);
    EXPECT_EQ(headless.pixel(31, 31), 0xffffffu);
    EXPECT_EQ(headless.pixel(139, 89), 0xad80b9u);
}

TEST_F(Artwork, ReadsColors)
{
    // Of a number, the low 24 bits count: "#80AD80B9" loses its first byte and -1 becomes white.
    // Three digits are not doubled, and text that is no number gives black.
    const std::pair<QString, quint32> cases[] = {
        { u"#AD80B9"_s, 0xad80b9 },
        { u"11370681"_s, 0xad80b9 },
        { u"0xAD80B9"_s, 0xad80b9 },
        { u"#FFF"_s, 0x000fff },
        { u"#80AD80B9"_s, 0xad80b9 },
        { u"#"_s, 0 },
        { u"red"_s, 0 },
        { u"-1"_s, 0xffffff },
    };
    for (const auto& [text, color] : cases) {
        // Earlier graphics go, so the pixel can only come from this case; an undrawn Rect would
        // leave the stage's white.
        host->removeChildren();
        show(u"<Rect width=\"9\" height=\"9\"><fill><SolidColor color=\"%1\"/></fill></Rect>"_s.arg(text));
        EXPECT_EQ(headless.pixel(4, 4), color) << qPrintable(text);
    }
}

// Slides wait for each picture, so nothing may keep an artwork from being reported.
TEST_F(Artwork, IsReportedDrawnOnce)
{
    const QString group = u"<Group>%1</Group>"_s;
    const QString cases[] = {
        group.arg(square),
        group.arg(square + square) + group.arg(square + square + square),
        square + group.arg(square),
        u""_s,
        group.arg(u""_s) + group.arg(square),
        group.arg(u"<Rect width=\"5\" height=\"5\"/><Path data=\"M0 0\"/>"_s),
        group.arg(u"<Path data=\"nonsense\"><SolidColor/><ColorMatrixFilter matrix=\"1,2\"/></Path>"_s) + u"<Nothing/>"_s,
        u"<Graphic><Group>%1</Group></Graphic>"_s.arg(square),
    };
    for (const QString& elements : cases) {
        show(elements);
        EXPECT_EQ(std::exchange(reports, 0), 1) << qPrintable(elements);
        if (auto* path = part<Path>({ 0, 0 }))
            path->setWidth(10); // draws it again
        frame();
        EXPECT_EQ(reports, 0);
    }
    render(u"<other/>"_s);
    frame();
    EXPECT_EQ(reports, 1);
}

TEST_F(Artwork, IsReportedWhenTheFirstGroupsPathsAreDrawn)
{
    // Two signals are enough, so that the last path is not drawn yet.
    render(uR"(<Graphic xmlns="urn:test/fxg/2008"><Group>%1%1</Group><Group>%1</Group></Graphic>)"_s.arg(square));
    std::vector<bool> drawn;
    // Can still be added after render(), since drawing waits for the frame.
    renderer->addEventListener(
        FXGRenderer::EVENT_DRAW_COMPLETE, { host, [&](Event&) {
                                               for (const auto& path : { part<Path>({ 0, 0 }), part<Path>({ 0, 1 }), part<Path>({ 1, 0 }) })
                                                   drawn.push_back(!path->bounds().isNull());
                                           } });
    EXPECT_EQ(reports, 0);
    frame();
    EXPECT_EQ(drawn, (std::vector { true, true, false }));
}

TEST_F(Artwork, IsReportedForEachDocumentOfARenderer)
{
    const QString document = uR"(<Graphic xmlns="urn:test/fxg/2008"><Group>%1%1</Group></Graphic>)"_s.arg(square);
    render(document);
    // Comes before the first document was drawn, and must not swallow its report.
    render(document);
    frame();
    EXPECT_EQ(reports, 2);
}

TEST_F(Artwork, EndsWhereNestingGoesTooFar)
{
    // Far deeper than the tree may get: the rest is dropped, and the end is still reported.
    show(u"<Group>"_s.repeated(900) + u"</Group>"_s.repeated(900));
    int depth = 0;
    for (DisplayObject* inner = renderer->graphic(); inner; inner = as<Sprite>(inner)->childAt(0))
        ++depth;
    EXPECT_LT(depth, 100);
    EXPECT_EQ(reports, 1);
}

// Adds nothing to Rect; its own type alone lets part<Star>() tell that the registered class was
// made.
struct Star : Rect {};

TEST_F(Artwork, HoldsKindsThatOthersRegister)
{
    const QString document
        = uR"(<Graphic xmlns="urn:test/stars"><Group>%1</Group><Star width="9" height="9"><SolidColor color="#ff0000"/></Star></Graphic>)"_s.arg(
            square);
    SchemaTypeRegistry::instance().registerClass<Star>(u"urn:test/stars"_s, u"Star"_s);
    // The fixture's listener stays on the renderer replaced here, so reports can't be used below.
    renderer = make<FXGRenderer>(u"urn:test/stars"_s);
    render(document);
    frame();
    EXPECT_TRUE(part<Star>({ 1 }));
    EXPECT_EQ(headless.pixel(4, 4), 0xff0000u);

    // Takes the class out of the shared registry again; the same document then yields the Group
    // alone.
    SchemaTypeRegistry::instance().unregisterClass(u"urn:test/stars"_s, u"Star"_s);
    render(document);
    EXPECT_EQ(renderer->graphic()->childCount(), 1);
}

// Whatever the numbers are, the picture stays a picture.
TEST_F(Artwork, BearsAnyNumber)
{
    const QString elements = uR"(
        <Group x="%1" scaleX="%1" scaleY="%1" rotation="%1" alpha="%1"><Group scaleX="%1" width="%1">
            <Path data="M0 0 L%1 %1 Q%1 0 5 5 A%1 1 %1 0 1 9 %1Z" width="%1" height="%1">
                <LinearGradient x="%1" scaleX="%1" rotation="%1"><Matrix a="%1" d="%1"/><GradientEntry ratio="%1" alpha="%1"/><GradientEntry/></LinearGradient>
                <SolidColorStroke thickness="%1" miterLimit="%1" alpha="%1"/>
            </Path>
        </Group></Group>
        <Ellipse width="%1" height="%1"><RadialGradient scaleX="%1" focalPointRatio="%1"><GradientEntry ratio="%1"/></RadialGradient><RadialGradientStroke thickness="%1"/></Ellipse>
        <Rect width="30" height="30" radiusX="%1" radiusY="%1"><SolidColor color="%1"/>
            <BlurFilter blurX="%1" blurY="%1" quality="%1"/>
            <DropShadowFilter distance="%1" angle="%1" strength="%1" blurX="%1"/>
            <BevelFilter type="full" distance="%1" angle="%1" strength="%1"/>
            <GradientGlowFilter distance="%1" blurY="%1"><GradientEntry/></GradientGlowFilter>
            <ColorMatrixFilter matrix="%1,1,1,%1,1,1,1,1,1,%1,1,1,1,1,1,1,1,1,%1,1"/>
        </Rect>
        <Rect width="9" height="9"><LinearGradient x="%1" scaleX="-25" spreadMethod="reflect"><GradientEntry/><GradientEntry color="#ffffff"/></LinearGradient></Rect>
        <Line xFrom="%1" yTo="%1"><LinearGradientStroke thickness="%1" x="%1"><GradientEntry/></LinearGradientStroke></Line>
        <TextGraphic fontSize="%1" width="%1"><content>any</content></TextGraphic>)"_s;
    // Too large or too small for a float, negative, zero, the largest unsigned 32-bit value, and
    // texts that give no finite number.
    for (const QString& number : { u"1e300"_s, u"-1e300"_s, u"1e-300"_s, u"-7"_s, u"0"_s, u"4294967295"_s, u"x"_s, u"NaN"_s, u"Infinity"_s, u""_s }) {
        host->removeChildren();
        show(QString(elements).replace(u"%1"_s, number));
        headless.picture();
        EXPECT_EQ(std::exchange(reports, 0), 1);
    }
}

} // namespace
} // namespace rillex::fxg
