/*
 * Exercises callouts, connectors and stretched artwork one at a time on a headless stage. A part
 * is added with listeners that write its completion events into one shared list, then it gets its
 * properties and size, and the clock is moved by hand. Results are read as bounds, hit tests,
 * pixels or the order of events in that list. Tests that care only about later events clear the
 * list first.
 */
#include "charts/parts/chart_scene.h"
#include "charts/parts/fxg_shape.h"
#include "charts/parts/point_callout.h"
#include "fxg/elements/display_element.h"

using namespace rillex;
using namespace rillex::charts;
using namespace ChartEventConstants;

namespace {

class SmallParts : public ChartScene {
protected:
    // Listeners go on before initiator runs, so events sent during start-up are recorded too.
    // Parts not derived from CustomSprite skip initiator at compile time. The stage holds the
    // part; the caller gets a plain pointer.
    template <typename T>
    T* add()
    {
        T* part = headless->addChild(make<T>());
        for (const QString& event : { EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE, EVENT_CALLOUT_HIDE_ANIMATION_COMPLETE,
                 EVENT_CONNECTOR_SHOW_ANIMATION_COMPLETE, EVENT_CONNECTOR_HIDE_ANIMATION_COMPLETE, EVENT_CHART_FXGRENDER_COMPLETED })
            part->addEventListener(event, [this, event](Event&) { told += event; });
        if constexpr (std::derived_from<T, CustomSprite>)
            part->initiator();
        return part;
    }
    BaseSimpleCallout* callout(const QString& pointerSide, const QString& calloutVPos)
    {
        auto* box = add<BaseSimpleCallout>();
        box->arrow(true);
        box->updateProperties({ .pointerSide = pointerSide, .calloutVPos = calloutVPos });
        box->setSize(100, 50);
        return box;
    }
    // The mask flag is set before the artwork is read. Advancing the clock lets the shape finish a
    // layout of its own, so the call with a size is the second layout, not the first.
    FXGShape* stretched(const QString& artwork, QSizeF size, bool isMask = false)
    {
        auto* shape = add<FXGShape>();
        shape->setIsMask(isMask);
        shape->setData(readResourceXml(u"chartResources/shapes/%1.xml"_s.arg(artwork)));
        headless.advance(100);
        shape->updateDisplayItems(size.width(), size.height());
        return shape;
    }
    // Maps the slice's own box through its matrix, which gives its place after stretching. The id
    // must name a slice of the artwork, as the result of the lookup is used directly.
    static QRectF sliceOf(const FXGShape* shape, const char* id)
    {
        const fxg::FXGPlacedElement* slice = shape->arrGraphicsItems().value(QString::fromLatin1(id));
        return slice->matrix().mapRect(QRectF(0, 0, slice->w, slice->h));
    }

    QStringList told;
};

} // namespace

TEST_F(SmallParts, ACalloutsArrowHasTwelvePlaces)
{
    // Points just inside the arrow's tip, around a box of 100 by 50. Left and right name the
    // arrow's own side, but "bottom" puts the arrow above the box and "top" puts it below.
    const struct {
        const char *side, *along;
        QPointF nearTip;
    } places[] {
        { "left", "top", { -8, 0 } },
        { "left", "middle", { -8, 25 } },
        { "left", "bottom", { -8, 50 } },
        { "right", "top", { 108, 0 } },
        { "right", "middle", { 108, 25 } },
        { "right", "bottom", { 108, 50 } },
        { "bottom", "left", { 1, 3 } },
        { "bottom", "center", { 50, 3 } },
        { "bottom", "right", { 99, 3 } },
        { "top", "left", { 1, 58 } },
        { "top", "center", { 50, 58 } },
        { "top", "right", { 99, 58 } },
    };
    for (const auto& place : places) {
        const BaseSimpleCallout* box = callout(QString::fromLatin1(place.side), QString::fromLatin1(place.along));
        const bool isOnTop = place.nearTip.y() == 3;
        for (const auto& other : places) {
            // With the arrow on top the box spans y 10 to 60 instead of 0 to 50. A point at y 58
            // would then lie in the box itself, and one at y 3 would lie in a box that hasn't
            // moved, so only places of the same kind are compared.
            if (isOnTop == (other.nearTip.y() == 3)) { // an arrow on top moves the box down
                EXPECT_EQ(box->covers(other.nearTip), &other == &place) << place.side << place.along << ' ' << other.side << other.along;
            }
        }
        EXPECT_EQ(box->contentArea()->top(), isOnTop ? 10 : 0);
    }
}

TEST_F(SmallParts, ACalloutsSquareCornerAndItsOffsetGoWithTheArrow)
{
    BaseSimpleCallout* box = callout(u"bottom"_s, u"left"_s);
    box->updateProperties({ .pointerSide = u"top"_s, .calloutVPos = u"center"_s });
    box->resize();
    EXPECT_EQ(box->shape()->y(), 0);
    // With its arrow at the top left that corner was square. Now that the arrow hangs from the
    // middle below, the corner must be round again and leave this point out.
    EXPECT_FALSE(box->covers({ 0.5, 0.5 }));

    box->pointTo(QPointF(50, 90));
    box->resize();
    EXPECT_TRUE(box->covers({ 50, 85 })) << "it reaches what lies further away";
}

TEST_F(SmallParts, BoxAndTextsSlideApartAndComeBackFromAnyOrderOfHidesAndShows)
{
    BaseSimpleCallout* box = callout(u"left"_s, u"middle"_s);
    const auto label = make<Sprite>();
    box->setTextLabel(label);
    box->hideAnimation(0);
    box->hideAnimation(0);
    // A second hide must not add to the first: the offsets stay at 10 and -10, not 20 and -20.
    EXPECT_EQ(label->x(), 10);
    EXPECT_EQ(box->shape()->x(), -10);

    told.clear();
    box->showAnimation(1);
    headless.advance(300);
    // The box fades in ahead of its text, so after 300 ms only the box can be seen.
    EXPECT_EQ(label->alpha(), 0);
    EXPECT_GT(box->shape()->alpha(), 0.4);
    box->hideAnimation(1);
    headless.advance(300);
    box->showAnimation(1);
    headless.advance(2000);
    EXPECT_NEAR(label->x(), 0, 1e-9);
    EXPECT_NEAR(box->shape()->x(), 0, 1e-9);
    EXPECT_EQ(label->alpha(), 1);
    // The first show and the hide were both cut short, yet each reports its completion, in the
    // order they were started.
    EXPECT_EQ(
        told, QStringList({ EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE, EVENT_CALLOUT_HIDE_ANIMATION_COMPLETE, EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE }));
}

TEST_F(SmallParts, APointCalloutHasItsDotTowardsThePieAndFollowsItsConnector)
{
    auto* connector = add<Connector>();
    connector->setData({ .points = { { 0, 0 }, { 0, 30 }, { 70, 30 } } });
    auto* point = add<PointCallout>();
    point->setConnector(connector);
    point->setPadHorizantal(2);
    point->updateProperties({ .vAlignSide = u"left"_s, .pointerSide = u"right"_s });
    point->setSize(100, 15);
    // The dot is 7 across and ends half a pixel inside the right edge: 92.5 + 7 = 99.5.
    EXPECT_EQ(point->shape()->boundsIn(point), QRectF(92.5, 3.5, 7, 7));
    point->updateProperties({ .vAlignSide = u"right"_s, .pointerSide = u"left"_s });
    point->setSize(100, 30);
    EXPECT_EQ(point->contentArea(), QRectF(14, 0, 86, 30));

    point->hideAnimation(0);
    told.clear();
    point->showAnimation(1);
    headless.advance(1900);
    // The connector is drawn first and the callout follows. At 1900 ms only the connector is done;
    // 200 ms later the callout is too.
    EXPECT_EQ(told, QStringList(EVENT_CONNECTOR_SHOW_ANIMATION_COMPLETE));
    headless.advance(200);
    EXPECT_EQ(told.last(), EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE);
}

TEST_F(SmallParts, AConnectorGrowsSegmentBySegmentAlsoWhenItIsStraight)
{
    auto* connector = add<Connector>();
    const auto isInked = [this](int x, int y) { return headless.pixel(x, y) != 0xffffff; };
    connector->setData({ .style = {}, .points = { { 10, 10 }, { 10, 50 }, { 130, 50 }, { 130, 90 } } });
    connector->hideAnimation(0);
    EXPECT_FALSE(isInked(10, 10));
    connector->showAnimation(1);
    headless.advance(500);
    // At half time the tip is near x 100, three quarters along the middle segment: 10 + 0.75 *
    // 120. This fits segments that share the time equally and slow down towards their ends.
    EXPECT_TRUE(isInked(10, 45) && isInked(95, 50));
    EXPECT_FALSE(isInked(105, 50) || isInked(130, 60));

    // The first two points coincide, so that segment has no length and must not use up any time.
    // The tip is then near 10 + 0.75 * 100 = 85 at half time, between the two pixels tested.
    connector->setData({ .style = {}, .points = { { 10, 10 }, { 10, 10 }, { 110, 10 } } });
    connector->hideAnimation(0);
    told.clear();
    connector->showAnimation(1);
    headless.advance(500);
    EXPECT_TRUE(isInked(80, 10));
    EXPECT_FALSE(isInked(90, 10));
    headless.advance(600);
    EXPECT_EQ(told, QStringList(EVENT_CONNECTOR_SHOW_ANIMATION_COMPLETE));
}

TEST_F(SmallParts, AConnectorsDashesEndWithItsSegment)
{
    // The ends come in pairs, start and stop of one dash. A dash of thickness 2 is 5 on and 5 off:
    // at length 23 the last one is cut to 20..23, and at length 20 none starts at the very end.
    // Dots of thickness 3 are 3 on and 6 off. Thickness 0 leaves one unbroken line.
    const struct {
        QString style;
        int thickness;
        double length;
        QList<double> ends;
    } cases[] { { u"dash"_s, 2, 23, { 0, 5, 10, 15, 20, 23 } }, { u"dash"_s, 2, 20, { 0, 5, 10, 15 } }, { u"dot"_s, 3, 20, { 0, 3, 9, 12, 18, 20 } },
        { u"dot"_s, 0, 20, { 0, 20 } } };
    for (const auto& [style, thickness, length, ends] : cases) {
        auto* connector = add<Connector>();
        connector->setData({ .style = style, .thickness = thickness, .points = { { 0, 0 }, { length, 0 } } });
        const QPainterPath path = connector->graphics().drawing()->figures.first().path;
        ASSERT_EQ(path.elementCount(), ends.size());
        for (int i = 0; i < ends.size(); ++i)
            EXPECT_NEAR(path.elementAt(i).x, ends[i], 1e-9);
    }
}

TEST_F(SmallParts, StretchedArtworkKeepsItsEnds)
{
    const FXGShape* pipe = stretched(u"pipeAcross"_s, { 300, 40 });
    // The ends of the pipe stay as wide as it is high, so the centre takes 300 - 2 * 40 = 220.
    EXPECT_EQ(sliceOf(pipe, "left"), QRectF(0, 0, 40, 40));
    EXPECT_EQ(sliceOf(pipe, "center"), QRectF(40, 0, 220, 40));
    EXPECT_EQ(sliceOf(pipe, "right"), QRectF(260, 0, 40, 40));

    const FXGShape* bottle = stretched(u"bottleDown"_s, { 80, 400 });
    EXPECT_EQ(sliceOf(bottle, "center"), QRectF(0, 80, 80, 300));
    EXPECT_EQ(sliceOf(bottle, "bottom"), QRectF(0, 380, 80, 20));

    const FXGShape* card = stretched(u"cardFrame"_s, { 300, 200 });
    // Corners keep 16 pixels in both directions; the edges between them take the rest, 300 - 32 =
    // 268 and 200 - 32 = 168.
    EXPECT_EQ(sliceOf(card, "bottomRight"), QRectF(284, 184, 16, 16));
    EXPECT_EQ(sliceOf(card, "right"), QRectF(284, 16, 16, 168));
    EXPECT_EQ(sliceOf(card, "bottom"), QRectF(16, 184, 268, 16));
    EXPECT_EQ(sliceOf(card, "center"), QRectF(16, 16, 268, 168));
}

TEST_F(SmallParts, ArtworkReportsEachLayoutOnceAndAsAMaskKeepsOnlyItsColour)
{
    const FXGShape* mask = stretched(u"pipeAcross"_s, { 300, 40 }, true);
    EXPECT_EQ(told, QStringList(2, EVENT_CHART_FXGRENDER_COMPLETED)); // by itself, and for the size
    EXPECT_TRUE(mask->isVisible());
    // One entry for each of the three slices of the pipe.
    EXPECT_EQ(mask->colorGraphic().size(), 3);
    EXPECT_EQ(mask->arrGraphicsItems().value(u"left"_s)->childCount(), 1);
}
