/*
 * Clicks and moves the pointer over a drawn diagram and checks what is picked, what is rolled over
 * and where the outlines lie. The fixture listens to both kinds of selector event and writes them
 * into one list, from which picked() and rolledOver() read after each movement of the pointer. The
 * outlines are shared instances, so their box, visibility and parent show the state after the
 * latest event.
 */
#include "diagrams/component/drawn_diagram.h"
#include "diagrams/selection/selectors.h"

namespace rillex::diagrams {
namespace {

class Selection : public DrawnDiagram {
protected:
    Selection()
    {
        addEditor();
        for (const auto& [type, mark] : { std::pair(EVENT_SELECTOR_HANDLER, u"pick:"_s), std::pair(EVENT_ROLL_OVER_SELECTOR_HANDLER, u"over:"_s) }) {
            // The mark is captured by value, as the loop variable is gone when an event arrives.
            // An event without a control leaves the mark alone, so "pick:" means that nothing is
            // selected any more.
            diagram->addEventListener(type, [this, mark](Event& event) {
                const auto* about = static_cast<DataEvent&>(event).data.as<Control>();
                _heard.append(mark + (about ? about->data().attribute(PROP_ANIMATE_ID) : QString()));
            });
        }
    }

    // Empties the whole list, whichever kind is asked for. Notices of the other kind are lost with
    // it, and an empty kind lets all of them through.
    QString heard(const QString& kind) { return std::exchange(_heard, {}).filter(kind).join(u' '); }
    QString picked(QPointF point)
    {
        headless.click(point.x(), point.y());
        headless.advance(1000); // or the next would be a double click
        return heard(u"pick"_s);
    }
    QString rolledOver(QPointF point)
    {
        headless.move(point.x(), point.y());
        return heard(u"over"_s);
    }

    const QPointF nowhere { 2, 2 };

private:
    QStringList _heard;
};

TEST_F(Selection, AnIconStandsForItsSingleHolderAndEmptySpaceForNothing)
{
    draw(dataOf(2, iconHolder + title));
    EXPECT_EQ(picked(boxOf("ic2").center()), u"pick:icp2"_s);
    EXPECT_EQ(Selector::instance().box(), boxOf("icp2"));
    EXPECT_TRUE(GroupSelector::instance().isVisible());
    // The group's outline starts 10 above the holder and reaches down past the title, so it takes
    // in the whole node.
    EXPECT_NEAR(GroupSelector::instance().box().top(), boxOf("icp2").top() - 10, 0.01);
    EXPECT_GT(GroupSelector::instance().box().bottom(), boxOf("tt2").top() + 20);
    // A second click on what is selected already sends no event.
    EXPECT_EQ(picked(boxOf("ic2").center()), QString());

    item("ic1").setAttribute(PROP_EDITABLE, false);
    // An icon that may not be edited drops the pick, yet selectedElement() still gives the holder
    // that was picked before.
    EXPECT_EQ(picked(boxOf("ic1").center()), u"pick:"_s);
    EXPECT_EQ(diagram->selectedElement(), element("icp2"));
    EXPECT_EQ(picked(nowhere), u"pick:"_s);
    // The outlines are taken off the stage and not merely hidden.
    EXPECT_FALSE(Selector::instance().parent() || GroupSelector::instance().parent());
}

TEST_F(Selection, InAMultipleHolderAnIconIsPickedItself)
{
    draw(dataOf(2, pairHolder));
    EXPECT_EQ(picked(boxOf("ic1").center()), u"pick:ic1"_s);
    EXPECT_TRUE(GroupSelector::instance().isVisible());
    draw(dataOf(2, iconHolder));
    // Drawing anew drops the selection, which is told once. Reading it here also keeps it out of
    // later checks.
    EXPECT_EQ(heard(u"pick"_s), u"pick:"_s);
    picked(boxOf("ic1").center());
    EXPECT_FALSE(GroupSelector::instance().isVisible()); // it would be the holder's own outline
}

TEST_F(Selection, OfTextsWhoseBoxesOverlapTheLettersArePicked)
{
    const QString text
        = uR"(<text type="body" text="%1" textHAlign="left" animateId="bt%2" belongTo="node1" x="%3" y="50" width="400" height="80"/>)"_s;
    draw(dataOf(1, text.arg(u"Before"_s, u"1"_s, u"100"_s) + text.arg(u"After"_s, u"2"_s, u"250"_s),
        u"diagramType='NonLinear' diagramSubType='' nodeLayoutOptions='' width='800' height='400'"_s));
    // The boxes reach from 100 to 500 and from 250 to 650. At 500 there are no letters, so nothing
    // is picked. At 120 lies the first word, and 270 is inside both boxes but on the letters of
    // the second.
    EXPECT_EQ(picked({ 500, 90 }), u"pick:"_s);
    EXPECT_EQ(picked({ 120, 90 }), u"pick:bt1"_s);
    EXPECT_EQ(picked({ 270, 90 }), u"pick:bt2"_s);
}

TEST_F(Selection, OutlinesFollowThePointerButLeaveTheSelectedElementAlone)
{
    draw(dataOf(2, iconHolder + title));
    // The former outline is dropped first, even if there was none, and then the new one is told.
    // That is why two notices come for one move.
    EXPECT_EQ(rolledOver(boxOf("ic1").center()), u"over: over:icp1"_s);
    // Still the same holder, though the pointer went from the icon to the corner, so nothing is
    // told.
    EXPECT_EQ(rolledOver(boxOf("icp1").topLeft() + QPointF(3, 3)), QString());
    EXPECT_TRUE(diagram->getGroupSelectionPt().contains(boxOf("icp1")));

    EXPECT_EQ(rolledOver({ boxOf("tt2").center().x(), boxOf("tt2").top() + 15 }), u"over: over:tt2"_s);
    const QRectF letters = SelectorTool::instance().box();
    // The outline of a text goes round its letters. The box is far wider than they are, but both
    // have the same centre.
    EXPECT_LT(letters.width(), boxOf("tt2").width() / 2);
    EXPECT_NEAR(letters.center().x(), boxOf("tt2").center().x(), 0.01);

    picked(boxOf("ic1").center());
    // One pixel further is enough for a real move, and the selected element must neither be told
    // nor outlined a second time.
    EXPECT_EQ(rolledOver(boxOf("ic1").center() + QPointF(1, 1)), QString());
    EXPECT_FALSE(SelectorTool::instance().parent());
    EXPECT_TRUE(diagram->getGroupSelectionPt().isNull());
}

TEST_F(Selection, QuotesAndCommonItemsHaveNoOutlineAroundTheirNode)
{
    // Exchanges the attribute's name within the holder's XML, which makes it an item that the
    // nodes share.
    const QString commonHolder = QString(iconHolder).replace(u"onHolder"_s, u"isCommon"_s);
    for (const Xml& data : { dataOf(1, iconHolder + title, u"diagramCategory='Quotes'"_s), dataOf(1, commonHolder + title) }) {
        draw(data);
        // Drops the notices of drawing, such as the one for the selection that the former round
        // left behind.
        heard({});
        EXPECT_EQ(rolledOver(boxOf("ic1").center()), u"over:"_s);
        EXPECT_EQ(picked(boxOf("ic1").center()), u"pick:icp1"_s);
        EXPECT_FALSE(GroupSelector::instance().parent());
    }
}

TEST_F(Selection, AnOutlineIsOnePixelWideAtAnyZoom)
{
    draw(dataOf(2, iconHolder));
    diagram->setScale(1.37);
    picked(boxOf("ic1").center());
    for (const double zoom : { 1.37, 0.61 }) {
        diagram->setScale(zoom);
        // The stage grows with the zoom, so that the row still fits on it and its pixels can be
        // read.
        headless->resize({ 800, int(400 * zoom) + 200 });
        headless.advance(20);
        const QPoint corner = boxOf("icp1").topLeft().toPoint();
        QString dashes;
        // Reads twelve pixels of the top edge, which is two rounds of three black and three white.
        // A line that falls between two pixels would mix the colours and show as a question mark.
        for (int x = 6; x < 18; ++x)
            dashes += headless.pixel(corner.x() + x, corner.y()) == 0 ? u'-' : headless.pixel(corner.x() + x, corner.y()) == 0xffffff ? u' ' : u'?';
        EXPECT_EQ(dashes, u"---   ---   "_s);
        // One row further down there is the holder's red already, so the line is no thicker than a
        // pixel.
        EXPECT_EQ(headless.pixel(corner.x() + 6, corner.y() + 1), 0xff0000u);
    }
}

TEST_F(Selection, ATiltedPictureIsOutlinedByItsCorners)
{
    model().fnGetColor = [](const QString&) { return 0x0000ffu; };
    draw(dataOf(1, uR"(<fxg type="ImagePlaceholder" name="Square" animateId="imp1" belongTo="node1" x="100" y="100" width="100" height="100"
        color="color1" startLeft="120,110" startRight="200,100" endRight="200,200" endLeft="120,190"/>)"_s,
        u"diagramType='NonLinear' diagramSubType='' nodeLayoutOptions='' width='800' height='400'"_s));
    diagram->setSelectedItem(*element("imp1"));
    // The picture's left edge runs from (120,110) to (120,190), so this pixel lies on its outline.
    // The red of the holder has no blue in it, so the blue must come from the outline.
    const QColor onEdge(headless.pixel(119, 150));
    EXPECT_GT(onEdge.blue(), 100); // on the red holder
    // Ten rows are more than the six that a dash and its gap take, so a dashed line at the left of
    // the upright box could not be missed.
    for (int y = 145; y < 155; ++y) // no dash of the upright box
        EXPECT_EQ(headless.pixel(int(boxOf("imp1").left() + 0.5), y), 0xff0000u);
}

TEST_F(Selection, LockingDropsItAndWithoutAnEditorThereIsNone)
{
    draw(dataOf(2, iconHolder + title));
    picked(boxOf("ic1").center());
    diagram->setEditable(false);
    EXPECT_EQ(heard(u"pick"_s), u"pick:"_s);
    EXPECT_EQ(picked(boxOf("ic2").center()), QString());

    // Takes the editor away. Making the diagram editable again must then bring back neither
    // picking nor typing, nor add an outline as a second child.
    presentation::JQModel::instance().setMain(nullptr);
    diagram->setEditable(true);
    EXPECT_EQ(picked({ boxOf("tt2").center().x(), boxOf("tt2").top() + 15 }), QString());
    EXPECT_FALSE(as<TextHolder>(element("tt2"))->isTextEdit);
    EXPECT_EQ(diagram->childCount(), 1);
}

TEST_F(Selection, AClickCountsATurnedShapeAsUpright)
{
    draw(dataOf(1, uR"(<fxg type="Shapes" name="Square" animateId="sh#" belongTo="node#" nodeItemId="1" rotation="30"/>)"_s));
    // The box that encloses a square turned by 30 degrees is about 1.37 times as wide as the
    // square. The bounds for clicks keep the unturned size, and only their centre is compared with
    // that of the turned shape.
    const QRectF box = diagram->getGroupSelectionBounds(u"node1"_s, Diagram::Clickable::Yes);
    EXPECT_EQ(box.size(), boxOf("sh1").size());
    EXPECT_LT(QLineF(box.center(), element("sh1")->boundsIn(diagram).center()).length(), 0.01);
}

} // namespace
} // namespace rillex::diagrams
