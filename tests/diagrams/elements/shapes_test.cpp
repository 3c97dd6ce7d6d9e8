/*
 * Tests the drawn elements by the pixels they leave: FXGShape with its mirror, slices, highlight
 * and pictures, then PNGShape, Grid and CustomShape. The helpers write small artwork of plain
 * rectangles in a view of 100 by 100, so that each edge falls on a number that can be worked out.
 * An element gets its size, listeners and item first and its artwork last. Drawing mostly waits
 * for a frame and pictures wait for a load, so tests let the stage settle before they read pixels
 * or events.
 */
#include "diagrams/diagram_test.h"
#include "diagrams/elements/custom_shape.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/elements/grid.h"
#include "diagrams/elements/image_holder.h"
#include "diagrams/elements/png_shape.h"
#include "diagrams/theme/theme_styling.h"

namespace rillex::diagrams {
namespace {

constexpr quint32 red = 0xff0000;
constexpr quint32 green = 0x00ff00;
constexpr quint32 blue = 0x0000ff;
constexpr quint32 white = 0xffffff;

class Shapes : public DiagramTest {
protected:
    // One rectangle as a path. The attributes carry the name or id by which a shape finds its main
    // path, its slices or its picture areas.
    static QString part(const QString& attributes, const QRect& box, const QString& color = u"#0000ff"_s)
    {
        return uR"(<Path %1 x="%2" y="%3" w="%4" h="%5" data="M0 0H%4V%5H0Z"><fill><SolidColor color="%6"/></fill></Path>)"_s.arg(attributes)
            .arg(box.x())
            .arg(box.y())
            .arg(box.width())
            .arg(box.height())
            .arg(color);
    }
    static QString artwork(const QString& parts)
    {
        return uR"(<Graphic xmlns="urn:rillex/fxg/2008" viewWidth="100" viewHeight="100"><Group>%1</Group></Graphic>)"_s.arg(parts);
    }
    static QString square() { return part(u"name='path1'"_s, { 0, 0, 100, 100 }); }

    // Red on the left, green on the right.
    static QImage halves(QSize size)
    {
        QImage picture(size, QImage::Format_RGB32);
        for (int y = 0; y < size.height(); ++y) {
            for (int x = 0; x < size.width(); ++x)
                picture.setPixel(x, y, 0xff000000 | (2 * x < size.width() ? red : green));
        }
        return picture;
    }

    // The native size of 100 matches the artwork's view, while `size` is the size shown. Unlike a
    // fixture that clears the stage, this adds on top, so of several shapes the last one is seen.
    // Listeners come before the data, as a shape with empty artwork reports at once.
    template <typename Kind = FXGShape>
    Kind* shape(const char* item, const QString& parts, QSizeF size = { 100, 100 })
    {
        auto* made = headless->addChild(make<Kind>());
        made->actualWidth = made->actualHeight = made->aspectRatioWidth = made->aspectRatioHeight = 100;
        made->setWidth(size.width());
        made->setHeight(size.height());
        record(*made, { EVENT_SHAPE_DRAWN, EVENT_PNG_SHAPE_CREATED, EVENT_END_IMAGE_ANIMATION });
        made->setData(xml(item));
        made->setXmlFXG(parseXml(artwork(parts)));
        return made;
    }

    QList<quint32> pixels(const QList<QPoint>& points)
    {
        QList<quint32> colors;
        for (const QPoint point : points)
            colors.append(headless.pixel(point.x(), point.y()));
        return colors;
    }
};

TEST_F(Shapes, AMirrorSurvivesRedrawsWhichReportOnce)
{
    FXGShape* mirrored = shape(R"(<fxg flipX="true" color="color1"/>)", part(u"name='path1'"_s, { 0, 0, 30, 100 }));
    // Nothing is drawn yet: the shape waits for the next frame.
    EXPECT_EQ(told(), QString());
    settle();
    EXPECT_EQ(told(), EVENT_SHAPE_DRAWN);
    // The path covers 0 to 30 and is mirrored to 70 to 100. Until a theme is applied it keeps the
    // blue of the artwork, whatever colour the item names.
    EXPECT_EQ(pixels({ { 15, 50 }, { 85, 50 } }), (QList { white, blue }));

    applyFXGThemeStyle(mirrored, mirrored->data(), mirrored->xmlFXG(), { .theme = theme() });
    mirrored->reDrawShape();
    // Two requests before a frame make one drawing and one event. A mirror applied on top of the
    // last would bring the path back to the left.
    mirrored->reDrawShape();
    settle();
    EXPECT_EQ(told(), EVENT_SHAPE_DRAWN);
    EXPECT_EQ(pixels({ { 15, 50 }, { 85, 50 } }), (QList { white, red }));
}

TEST_F(Shapes, NineSlicesKeepTheirCorners)
{
    FXGShape* card = shape(R"(<fxg scale9grid="true"/>)",
        part(u"id='topLeft'"_s, { 0, 0, 20, 20 }, u"#ff0000"_s) + part(u"id='top'"_s, { 20, 0, 60, 20 })
            + part(u"id='center'"_s, { 20, 20, 60, 60 }, u"#00ff00"_s) + part(u"id='bottomRight'"_s, { 80, 80, 20, 20 }, u"#ff0000"_s),
        { 300, 200 });
    // With 50 against the native 100, corners of 20 are drawn at 10. The top then runs from 10 to
    // 290 and the center from (10, 10) to (290, 190), whatever the shape's proportions.
    card->aspectRatioWidth = card->aspectRatioHeight = 50;
    headless.advance(17); // its first frame is right already
    // The pairs lie on both sides of each edge. (290, 9) and (289, 190) are white because the
    // artwork has no top right corner and no bottom.
    EXPECT_EQ(pixels({ { 9, 9 }, { 10, 9 }, { 289, 9 }, { 290, 9 }, { 10, 10 }, { 289, 189 }, { 290, 190 }, { 289, 190 } }),
        (QList { red, blue, blue, white, green, green, red, white }));
}

TEST_F(Shapes, AHighlightFadesOverTheMainPathOnly)
{
    FXGShape* lit = shape(
        R"(<fxg animateId="icp2" color="color1"/>)", part(u"name='path1'"_s, { 0, 0, 50, 100 }) + part(u"name='path2'"_s, { 50, 0, 50, 100 }));
    settle();
    // The shape's animateId has to be among the ids in the list for the tint to reach it.
    const auto highlight
        = [&](Tint tint) { applyFXGThemeStyle(lit, lit->data(), lit->xmlFXG(), { .theme = theme() }, { u"icp2,ic2"_s, tint, Animated::Yes }); };
    highlight(Tint::Show);
    headless.advance(410);
    // Halfway through, red has come from 0 in the blue to about half of the 255 in 0xffaa00.
    EXPECT_NEAR(qRed(headless.pixel(25, 50)), 127.5, 1);
    headless.advance(400);
    EXPECT_EQ(pixels({ { 25, 50 }, { 75, 50 } }), (QList { 0xffaa00u, blue }));

    highlight(Tint::Show);
    headless.advance(100);
    // The fade to the highlight has run for 100 ms only. If it went on beside the new one, the
    // path might not end up blue.
    highlight(Tint::Hide); // replaces the fade
    headless.advance(1000);
    EXPECT_EQ(headless.pixel(25, 50), blue);
}

TEST_F(Shapes, APictureCoversItsAreaAndItsCropIsStored)
{
    write(u"photo.png"_s, encodePng(halves({ 300, 150 })));
    FXGShape* holder = shape(R"(<fxg type="ImagePlaceholder" imagePath="photo.png" imagebounds1="10,20,60,60" flipX="true"/>)",
        square() + part(u"id='placeholder1'"_s, { 10, 20, 60, 60 }));
    holder->drawImage();
    settle();
    // The picture of 300 by 150 covers the area of 60 by 60 at a scale of 60 / 150 = 0.4. It is
    // then 120 wide, 60 too many, and is centred by moving it 30 to the left. The crop is stored
    // as x, y and the two scales.
    EXPECT_EQ(holder->data().attribute(PROP_IMAGE_CLIP), u"-30,0,0.4,0.4"_s);
    // Mirroring moves the area from 10 to 70 over to 30 to 90, with the picture's middle at 60.
    // Red must still be on its left: at 35 red, at 85 green.
    const QList<QPoint> row { { 25, 50 }, { 35, 50 }, { 85, 50 }, { 95, 50 } }; // the shape is mirrored, the picture in it isn't
    const QList<quint32> expected { blue, red, green, blue };
    EXPECT_EQ(pixels(row), expected);
    holder->updateImageProperties();
    EXPECT_EQ(pixels(row), expected);
    // A redraw builds the artwork anew, and the picture has to be back in its area with the same
    // crop.
    holder->reDrawShape();
    settle();
    EXPECT_EQ(pixels(row), expected);
}

TEST_F(Shapes, AMissingPictureShowsTheDefaultOneAndLeavesNoCrop)
{
    model().bmpdDefaultImage = halves({ 10, 10 });
    FXGShape* area = shape(R"(<fxg name="customImage" type="ImagePlaceholder" imagePath="lost.png"/>)", {});
    // There is no path to draw, so the event comes without a frame.
    EXPECT_EQ(told(), EVENT_SHAPE_DRAWN);
    record(*area, { EVENT_IMAGE_DRAWN });
    area->drawImage();
    settle();
    EXPECT_EQ(told(), EVENT_IMAGE_DRAWN);
    EXPECT_EQ(headless.pixel(10, 50), red);
    // A crop belongs to the picture the item names; one worked out for the default picture must
    // not be stored with it.
    EXPECT_FALSE(area->data().hasAttribute(PROP_IMAGE_CLIP));
    EXPECT_EQ(logged.size(), 1);
}

TEST_F(Shapes, EachPictureOfAHolderHasItsOwnMaskAlsoAfterARedraw)
{
    model().bmpdDefaultImage = halves({ 10, 10 });
    FXGShape* holder = shape("<fxg/>", square() + part(u"id='placeholder1'"_s, { 0, 0, 30, 30 }) + part(u"id='placeholder2'"_s, { 0, 60, 30, 30 }));
    auto* second = headless->addChild(make<ImageHolder>());
    second->setWidth(100);
    second->setHeight(100);
    // The itemId picks the area "placeholder2", at y 60 to 90. The holder lies over the whole
    // shape, so without its mask it would cover (15, 15) and (15, 45) too.
    second->setData(xml(R"(<fxg itemId="2"/>)"));
    second->maskBy(*holder);
    // The second round follows a redraw of the masking shape, after which the mask must still fit.
    for (int redraws = 0; redraws < 2; ++redraws) {
        settle();
        EXPECT_EQ(pixels({ { 15, 15 }, { 15, 45 }, { 15, 75 } }), (QList { blue, blue, red }));
        holder->reDrawShape();
    }
}

TEST_F(Shapes, ATiltedPictureUnfoldsAndFoldsBack)
{
    model().bmpdDefaultImage = halves({ 200, 200 });
    // The four corners squeeze the picture into the right half of its box, with a right edge that
    // is shorter than the left. So (10, 50) is bare, and so is (95, 5), above the slanting top.
    FXGShape* screen = shape(R"(<fxg name="customImage" type="ImagePlaceholder" x="10" y="10" width="100" height="100"
        startLeft="60,10" startRight="110,30" endRight="110,90" endLeft="60,110"/>)",
        {});
    screen->drawImage();
    const QList<QPoint> points { { 10, 50 }, { 60, 50 }, { 90, 50 }, { 95, 5 } };
    const QList<quint32> tilted { white, red, green, white };
    EXPECT_EQ(pixels(points), tilted);

    told();
    // 100 ms of delay and 200 ms of motion end at 300, between the two checks. Unfolded, the
    // picture fills the box, and its middle moves to 50, so that 60 turns from red to green.
    screen->showImageAnimation(100, 200);
    headless.advance(290);
    EXPECT_EQ(told(), QString());
    headless.advance(20);
    EXPECT_EQ(told(), EVENT_END_IMAGE_ANIMATION);
    EXPECT_EQ(pixels(points), (QList { red, green, green, green }));
    screen->hideImageAnimationAfterDelay();
    // Ends the folding at once, with no time passing, and tells no event: the one told further
    // down belongs to the next run.
    screen->finishImageAnimation();
    EXPECT_EQ(pixels(points), tilted);
    screen->showImageAnimation(0, 3); // less than a tick
    settle();
    EXPECT_EQ(told(), EVENT_END_IMAGE_ANIMATION);
}

TEST_F(Shapes, TiltedArtworkStaysSharpWhenItIsShownLarge)
{
    // These corners are those of the plain square, so the artwork takes the way of tilted ones
    // without changing its outline.
    FXGShape* tilted = shape(R"(<fxg startLeft="0,0" startRight="100,0" endRight="100,100" endLeft="0,100"/>)", part({}, { 0, 0, 10, 100 }));
    tilted->setScale(20);
    settle();
    // Painting at the large scale comes first, so that whatever it sets off has settled before
    // pixels are read. The edge at 10 is shown at 200; a bitmap of the native size, enlarged 20
    // times, would blur far beyond 198 and 201.
    headless.picture();
    settle();
    EXPECT_EQ(pixels({ { 198, 100 }, { 201, 100 } }), (QList { blue, white }));
}

TEST_F(Shapes, ABitmapShapeReportsOnceWithOrWithoutItsBitmap)
{
    write(u"frame.png"_s, encodePng(halves({ 200, 100 })));
    shape<PNGShape>("<fxg/>", uR"(<image path="/frame.png" x="100" width="100" height="100"/>)"_s);
    settle();
    EXPECT_EQ(told(), u"PNGShapeCreated fxgShapeDrawn"_s);
    // The bitmap is 200 wide and lies around the middle of its place at 100 to 200, so it reaches
    // from 50 to 250 and turns green at 150.
    EXPECT_EQ(pixels({ { 45, 50 }, { 55, 50 }, { 245, 50 } }), (QList { white, red, green }));

    // The failed load must tell the same two events in the same order, or whoever counts drawn
    // shapes would wait on.
    shape<PNGShape>("<fxg/>", uR"(<image path="/lost.png"/>)"_s);
    settle();
    EXPECT_EQ(told(), u"PNGShapeCreated fxgShapeDrawn"_s);
    EXPECT_EQ(logged.filter(u"PNG Image Loading failed.../lost.png"_s).size(), 1);
}

TEST_F(Shapes, ADoubleClickAsksTheEditorForWhatIsHeld)
{
    // The stage listens for the plain double click as well. It is told only where no shape takes
    // it, so one expected word shows both that a request was made and that the click went no
    // further.
    record(headless.stage(), { EVENT_ICON_MENU, EVENT_ICON_IMAGE_MENU, EVENT_IMAGE_EDITOR, PointerEvent::DoubleClick });
    const std::pair<const char*, QString> cases[] = {
        { R"(<fxg type="ImagePlaceholder"/>)", EVENT_ICON_IMAGE_MENU },
        { R"(<fxg type="IconPlaceholders" holdType="Image" imagePath="a.png"/>)", EVENT_IMAGE_EDITOR },
        { R"(<fxg type="CustomHolder"/>)", EVENT_ICON_MENU },
        { R"(<fxg type="Icons" editable="false"/>)", PointerEvent::DoubleClick },
        { R"(<fxg type="Shapes"/>)", PointerEvent::DoubleClick },
    };
    for (const auto& [item, request] : cases) {
        // The property is set for all items, so in the "Icons" case it is the item's own
        // editable="false" that holds the request back.
        shape(item, {})->editable = true;
        // Keeps the clicks of one round from pairing up with those of the next.
        headless.advance(1000);
        told();
        headless.click(50, 50);
        headless.click(50, 50);
        EXPECT_EQ(told(), request) << item;
    }
}

TEST_F(Shapes, AGridFillsItsCellsPastAMissingArtwork)
{
    write(u"square.xml"_s, artwork(square()).toUtf8());
    // Three cells: the upper half, whose artwork is missing, a lower left one without artwork, and
    // the lower right one that is drawn.
    model().xmlDefaultproperties.standard = xml(R"(<p><grids><grid name="Three"><rows>
        <item percentHeight="50" fxg="/lost.xml"/>
        <columns percentTop="50" percentHeight="50"><item percentWidth="50"/><item percentLeft="50" percentWidth="50" fxg="/square.xml"/></columns>
    </rows></grid></grids></p>)");
    auto* grid = headless->addChild(make<Grid>());
    record(*grid, { EVENT_SHAPE_DRAWN });
    grid->xmlDiagramTheme = theme();
    grid->setData(xml(R"(<grid name="Three" color="color2"/>)"));
    grid->setWidth(200);
    grid->setHeight(100);
    grid->drawGridLayout();
    settle();
    // The next check reads the third cell, so a shorter list has to stop the test here.
    ASSERT_EQ(grid->arrGridLayout().size(), 3);
    EXPECT_EQ(grid->arrGridLayout()[2].box, QRectF(100, 50, 100, 50));
    // Artwork of 100 by 100 in a cell of 100 by 50 is shown at 50 by 50 in its middle, from x 125
    // to 175.
    EXPECT_EQ(pixels({ { 124, 75 }, { 125, 50 }, { 174, 99 }, { 175, 75 } }), (QList { white, green, green, white }));
    EXPECT_EQ(told(), EVENT_SHAPE_DRAWN);

    // This theme has a single item colour, which must also serve a grid that asks for the second.
    grid->xmlDiagramTheme = xml(R"(<theme><items color="0x0000ff"/></theme>)");
    grid->reDrawShape();
    settle();
    EXPECT_EQ(told(), EVENT_SHAPE_DRAWN);
    EXPECT_EQ(headless.pixel(150, 75), blue);
}

TEST_F(Shapes, ABandRunsThroughTheMiddlesOfItsItems)
{
    // The band joins the items that share its nodeItemId, "a" and "b". The one of node 2 lies at y
    // 0 and would pull the edge up if it were counted.
    const Xml metadata = xml(R"(<metadata><c type="customShape" nodeItemId="1" color="color3"/>
        <fxg nodeItemId="1" animateId="a"/><fxg nodeItemId="2" animateId="other"/><fxg nodeItemId="1" animateId="b"/></metadata>)");
    ElementMap elements;
    // Keys are made of the tag and the animateId. The controls have no size, so their middles are
    // the points they are moved to.
    for (const auto& [key, place] : { std::pair(u"fxg::a"_s, QPointF(100, 100)), { u"fxg::other"_s, { 150, 0 } }, { u"fxg::b"_s, { 200, 150 } } })
        elements.insert(key, make<Control>()).value()->move(place.x(), place.y());
    auto* band = headless->addChild(make<CustomShape>());
    band->setWidth(300);
    band->setHeight(280);
    band->xmlDiagramTheme = theme();
    band->setData(metadata.elements().first());

    band->diagramSubType = STR_HORIZONTAL;
    band->drawCustomShape(metadata, elements, STR_BOTTOM, PictureBand { STR_LEFT, { 30, 280 }, 10 });
    // The edge runs from (100, 100) to (200, 150) and so passes x 150 at y 125: 120 is white, 130
    // is blue. On the left the picture's 30 and a gap of 10 stay free, which leaves 35 white and
    // 45 blue.
    EXPECT_EQ(pixels({ { 150, 120 }, { 150, 130 }, { 45, 275 }, { 35, 275 }, { 295, 115 } }), (QList { white, blue, blue, white, white }));
    band->diagramSubType = STR_DIAGONAL_TOP_TO_BOTTOM;
    band->drawCustomShape(metadata, elements, STR_RIGHT);
    // The same line now bounds the band sideways: at y 125 it lies at x 150, with the band on its
    // right. No picture is given, so no strip is kept free.
    EXPECT_EQ(pixels({ { 160, 125 }, { 140, 125 }, { 295, 5 }, { 5, 275 } }), (QList { blue, white, blue, white }));
}

} // namespace
} // namespace rillex::diagrams
