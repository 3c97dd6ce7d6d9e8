/*
 * Edits a diagram that is already drawn and checks what the stage shows afterwards. The tests
 * change attributes of an item in the diagram's XML and call the diagram's method for that edit,
 * or type on the stage. They then compare boxes, pixels, stacking order and notices. An edit may
 * end later than its call, so finish() or headless.advance() stands before checks of the result.
 * The notices gather until told() takes them, so it also serves to drop those of an earlier step.
 */
#include "diagrams/component/drawn_diagram.h"
#include "diagrams/data/node_content.h"
#include "diagrams/elements/image_holder.h"
#include "diagrams/elements/percentage_micro_chart.h"
#include "diagrams/elements/swf_loader.h"

namespace rillex::diagrams {
namespace {

class Edits : public DrawnDiagram {
protected:
    Edits() { addEditor(); }

    void drawRow(const QString& items = iconHolder + title, const QString& attributes = {})
    {
        draw(dataOf(2, items, attributes));
        // Drops the notices of the drawing itself, so that the next told() holds those of the
        // edits alone.
        told();
    }

    void changeKind(const char* holder, const QString& kind)
    {
        // The hold type has to be on the item first, as the next call gets no kind of its own.
        // That call is given both an icon name and a picture, so one helper serves each kind.
        DiagramUtils::updateDefaultHolderProperties(item(holder), kind);
        diagram->changeToIconImage(u"Sun"_s, item(holder), u"blue.png"_s, blue());
        finish();
    }

    static QImage blue()
    {
        QImage picture(8, 8, QImage::Format_RGB32);
        picture.fill(0xff0000ff);
        return picture;
    }
};

TEST_F(Edits, AHolderTakesEachKindOfContentWhereItStands)
{
    for (const QString& layout : { u""_s, u"diagramType='Circular' diagramSubType='Ring'"_s }) {
        drawRow(iconHolder + title, layout);
        const QRectF place = boxOf("icp2");
        // The order counts: each kind replaces what the step before it left, and the last one
        // returns to an icon, with which the row began. A picture has no ic2 in the stack because
        // the holder shows it itself, so the blue is looked for in icp2.
        const std::pair<QString, QString> steps[] { { STR_TEXT, u"icp2 ic2"_s }, { STR_MICRO_CHART, u"(icp2) ic2"_s }, { STR_IMAGE, u"icp2"_s },
            { STR_ICON, u"icp2 ic2"_s } };
        for (const auto& [kind, shown] : steps) {
            SCOPED_TRACE(qPrintable(layout + kind));
            changeKind("icp2", kind);
            EXPECT_EQ(stacked(), u"icp1 ic1 tt1 %1 tt2"_s.arg(shown));
            // The holder may not move at all, while its content may lie up to a pixel off the
            // centre.
            EXPECT_EQ(boxOf("icp2"), place);
            if (kind == STR_IMAGE)
                EXPECT_EQ(pixelIn("icp2"), 0x0000ffu);
            else
                EXPECT_LT(QLineF(boxOf("ic2").center(), place.center()).length(), 1);
        }
        // Waits for late notices, so that a second UPDATE for one of the four steps would be seen.
        headless.advance(500);
        EXPECT_EQ(told(), u"UPDATE UPDATE UPDATE UPDATE"_s);
    }
}

// Two edits of different holders are under way at once here, and each has to end on its own item.
TEST_F(Edits, EachEditThatWaitsKeepsItsSubjectAndTheOldElement)
{
    drawRow();
    const QPointF middle = boxOf("icp1").center();
    const Ref<Control> former = element("icp1");
    item("icp1").setAttribute(PROP_NAME, u"Wide"_s);
    diagram->seletedShapeRedesign(u"Wide"_s, *former);
    item("icp2").setAttribute(PROP_HOLD_TYPE, STR_ICON);
    diagram->changeToIconImage(u"Sun"_s, item("icp2"));
    // Until finish() the old element still stands in its place, though its successor has been
    // asked for.
    EXPECT_EQ(element("icp1"), former);
    finish();
    // The wide shape is twice as wide as it is high. It keeps the centre of the old one, and the
    // icon on it is centred anew.
    EXPECT_NEAR(boxOf("icp1").width(), 2 * boxOf("icp1").height(), 0.01);
    EXPECT_NEAR(boxOf("icp1").center().x(), middle.x(), 0.01);
    EXPECT_LT(QLineF(boxOf("ic1").center(), boxOf("icp1").center()).length(), 0.01);
    EXPECT_NEAR(boxOf("ic2").height(), 2 * boxOf("ic2").width(), 0.01);
    // The redesigned shape is the selected element, although the icon of icp2 was asked for after
    // it.
    EXPECT_EQ(diagram->selectedElement(), element("icp1"));

    // Edits that come to nothing must leave the element and the stack as they were, rather than an
    // empty holder.
    const Ref<Control> kept = element("icp2");
    diagram->seletedShapeRedesign(u"Lost"_s, *kept);
    diagram->changeToIconImage(u"Unlisted"_s, item("icp2"));
    finish();
    EXPECT_EQ(element("icp2"), kept);
    EXPECT_EQ(stacked(), u"icp1 ic1 tt1 icp2 ic2 tt2"_s);
}

TEST_F(Edits, ANewPictureKeepsTheCropOnlyOfAFormerOne)
{
    drawRow();
    // Set while the holder still has its icon, so this is no crop of a former picture and the
    // first addImage() puts it back to -1. The same value set over one.png outlasts the change to
    // two.png.
    item("icp1").setAttribute(PROP_SCALE_TYPE_INDEX, 2);
    diagram->addImage(u"one.png"_s, blue(), item("icp1"));
    EXPECT_EQ(item("icp1").integer(PROP_SCALE_TYPE_INDEX), -1);
    EXPECT_EQ(diagram->selectedElement(), element("icp1"));
    item("icp1").setAttribute(PROP_SCALE_TYPE_INDEX, 2);
    diagram->addImage(u"two.png"_s, blue(), item("icp1"));
    EXPECT_EQ(item("icp1").integer(PROP_SCALE_TYPE_INDEX), 2);

    item("icp1").setAttribute(PROP_SCALE_TYPE_INDEX, 1); // at its own size
    diagram->updateImageProperties(item("icp1"));
    finish();
    // The picture is 8 by 8, so at its own size it covers the middle of the holder but not the
    // spot at 0.2, which stays white.
    EXPECT_EQ(pixelIn("icp1"), 0x0000ffu);
    EXPECT_EQ(pixelIn("icp1", 0.2), 0xffffffu);

    // Drops the notices of the edits above, so that "complete" can come from the reset alone.
    told();
    diagram->reset();
    finish();
    EXPECT_TRUE(told().contains(u"complete"_s)); // though the icon's item is still there
    EXPECT_EQ(stacked(), u"icp1 tt1 icp2 ic2 tt2"_s);
}

TEST_F(Edits, APictureBesideTheDiagramFillsEachPlaceAnewUnlessItsCropWasChosen)
{
    // The XML names the picture by its path only, so the picture has to be stored under that path
    // before the first draw.
    DiagramDataModel::instance().storeImage(u"one.png"_s, blue());
    const QString picture = uR"(<fxg type="ImagePlaceholder" name="customImage" animateId="imp9" belongTo="node1" imagePath="one.png"/>)"_s;
    const Xml data = dataOf(2, title, u"imagePlaceHolder='true_Left'"_s, picture);
    // Draws the same Xml at another height. The crop that one draw writes into the item is
    // therefore still there at the next, which has to tell a computed crop from a chosen one.
    const auto cropIn = [&](double height) {
        diagram->setHeight(height);
        draw(data);
        return item("imp9").attribute(PROP_IMAGE_CLIP);
    };
    const QString high = cropIn(400);
    EXPECT_NE(high, u""_s);
    EXPECT_NE(cropIn(200), high);
    // Back at 400 the crop is the first one again, so a computed crop depends on the place and not
    // on the draws between.
    EXPECT_EQ(cropIn(400), high);
    // A crop set from outside counts as chosen and stays as it is at the other height.
    item("imp9").setAttribute(PROP_IMAGE_CLIP, u"-5,-5,99,99"_s);
    EXPECT_EQ(cropIn(200), u"-5,-5,99,99"_s);
}

TEST_F(Edits, AChildOfAMultipleHolderIsReplacedAndPicked)
{
    drawRow(pairHolder);
    const QPointF middle = boxOf("ic1").center();
    for (const auto& [type, name] :
        { std::pair(STR_MICRO_CHART, u"Microchart1"_s), std::pair(STR_IMAGE, QString()), std::pair(STR_ICONS, u"Sun"_s) }) {
        const Ref<Control> former = element("ic1");
        // Type and name go onto the item before the call, which gets the new kind through the
        // item. The picture brings no name, as it comes as an argument.
        item("ic1").setAttribute(PROP_TYPE, type);
        item("ic1").setAttribute(PROP_NAME, name);
        diagram->onChangeMultiHolderChildren(item("mh1"), item("ic1"), u"blue.png"_s, blue());
        finish();
        // The id stays the same while the element behind it is a new one, so elements have to be
        // looked up again after each change.
        EXPECT_NE(element("ic1"), former);
        EXPECT_EQ(element("ic1")->type(), type);
        EXPECT_EQ(stacked(), u"mh1 ic1 bt1 mh2 ic2 bt2"_s);
        EXPECT_LT(QLineF(boxOf("ic1").center(), middle).length(), 0.01);
        EXPECT_EQ(diagram->selectedElement(), element("ic1"));
    }
}

TEST_F(Edits, MicroChartsAndConnectorsChangeWithoutANotice)
{
    drawRow(iconHolder + connector + title, u"animateElement='true'"_s);
    changeKind("icp1", STR_MICRO_CHART);
    // Lets late notices of the change of kind arrive, so that told() can drop them before the
    // silent edits begin.
    headless.advance(500);
    told();
    const double former = as<PercentageMicroChart>(element("ic1"))->numberDrawValue();
    // The new chart starts at 70, so 35 has to halve the drawn value.
    item("ic1").setAttribute(u"data"_s, 35);
    diagram->updateMicroChartText(item("icp1"));
    EXPECT_NEAR(as<PercentageMicroChart>(element("ic1"))->numberDrawValue(), former / 2, 0.01);

    const Ref<Clip> wire = as<SWFLoader>(element("swf2"))->mcObject();
    const double left = boxOf("swf2").left();
    item("swf2").setAttribute(PROP_NAME, u"rope"_s);
    diagram->onChangeAnimateElement(item("swf2"));
    // The clip inside the loader is exchanged, and the connector keeps its left edge.
    EXPECT_NE(as<SWFLoader>(element("swf2"))->mcObject(), wire);
    EXPECT_NEAR(boxOf("swf2").left(), left, 0.01);
    headless.advance(1000);
    EXPECT_EQ(told(), QString());
}

TEST_F(Edits, ATypedTextGoesToTheHostAndComesBackForItsWholeGroup)
{
    drawRow(pairHolder);
    Xml changed;
    diagram->addEventListener(EVENT_UPDATE_DIAGRAM_TEXT, [&](Event& event) { changed = static_cast<DataEvent&>(event).data.toXml(); });
    const QString typed = u"So many words that they have no room in their holder at the size which all had before "_s.repeated(2);
    headless.click(boxOf("bt2").center().x(), boxOf("bt2").center().y());
    headless.key(u"Ctrl+A"_s);
    headless.type(typed);
    // Taking the focus away ends the typing, and the listener above then gets the changed data.
    headless->setFocus(nullptr);
    EXPECT_EQ(valuesOf(thoseWith(changed.descendants(), PROP_TYPE, STR_BODY), PROP_TEXT), u"Held 1 "_s + typed);
    // Typing alone does not change the diagram's own data. The new words arrive there when the
    // host hands the XML back to updateText().
    EXPECT_EQ(item("bt2").attribute(PROP_TEXT), u"Held 2"_s);

    diagram->updateText(changed, Diagram::Typed::Yes);
    EXPECT_EQ(textOf("bt2"), typed);
    EXPECT_EQ(element("mh1")->data(), item("mh1"));
    // The fallback is 28 too, so the next check fails if no fitted size was written. The short
    // text of bt1 must take that size as well, because the texts of a group share one.
    const double fitted = diagram->xmlMetadata().number(PROP_BODY_FONT_SIZE, 28);
    EXPECT_LT(fitted, 28);
    EXPECT_EQ(as<TextHolder>(element("bt1"))->textField()->format().size, fitted);
}

TEST_F(Edits, ShortenedWordsGetBackTheSizeFromBeforeTheyWereTooLong)
{
    drawRow(pairHolder);
    const auto type = [this](const QString& text) {
        // Works on a copy, as a host would, so the diagram's own metadata still has the old words
        // when updateText() is called.
        const Xml typed = diagram->xmlMetadata().copy();
        typed.descendantWith(PROP_ANIMATE_ID, u"bt2"_s).setAttribute(PROP_TEXT, text);
        diagram->updateText(typed, Diagram::Typed::Yes);
    };
    const auto size = [this] { return as<TextHolder>(element("bt1"))->textField()->format().size; };
    const QString tooLong = u"So many words that they have no room in their holder at the size which all had before "_s.repeated(2);
    const auto given = size();
    const Xml first = diagram->xmlMetadata().copy();
    type(tooLong);
    const Xml shrunk = diagram->xmlMetadata().copy();
    EXPECT_LT(size(), given);

    diagram->updateText(first); // undo, redo, and the saved file opened again
    diagram->updateText(shrunk);
    // Goes through a string, so the size from before has to be found in the XML itself and not in
    // some object's memory.
    draw(parseXml(diagram->data().toString()));
    type(u"Few"_s);
    EXPECT_EQ(size(), given);

    // This time a size is set while the text is shrunk. Shorter words must then leave the 16 alone
    // and not bring back the older size.
    type(tooLong);
    diagram->xmlMetadata().setAttribute(PROP_BODY_FONT_SIZE, 16); // somebody's choice
    type(u"Few"_s);
    EXPECT_EQ(size(), 16);
}

TEST_F(Edits, TheOthersMakeRoomForATextWhileItIsTyped)
{
    // The holder gets id 3 so that the order set below, 2 before 3, puts it under the title.
    drawRow(title + QString(iconHolder).replace(u"nodeItemId=\"1\""_s, u"nodeItemId=\"3\""_s));
    model().xmlNodeLayout.standard.descendant(u"order"_s).setAttribute(PROP_NODE_ITEM_ORDER, u"2_center_top,3_center_top"_s);
    diagram->reset();
    finish();
    const auto distance = [this] { return boxOf("icp1").top() - boxOf("tt1").top(); };
    const double before = distance();
    // Clicks near the top of the box, where the first line of the title is, and not at its centre.
    headless.click(boxOf("tt1").center().x(), boxOf("tt1").top() + 15);
    headless.type(u" is now a title that takes a second line"_s);
    // The focus is still in the text here, so the holder has to move down during the typing and
    // not at its end.
    EXPECT_GT(distance(), before + 20);
}

TEST_F(Edits, AThemeRecoloursEverythingAndEndsOnce)
{
    drawRow();
    diagram->xmlDiagramTheme = theme();
    diagram->xmlDiagramTheme.child(u"items"_s).setAttribute(PROP_COLOR, u"0x123456"_s);
    diagram->xmlDiagramTheme.child(STR_TITLE).setAttribute(PROP_COLOR, u"0x654321"_s);
    diagram->applyTheme();
    // The second call comes while the first is still under way, and the two together may end with
    // one "complete" and one UPDATE.
    diagram->applyTheme();
    headless.advance(1000);
    EXPECT_EQ(told(), u"complete UPDATE"_s);
    // Looks near the holder's edge, as the icon covers its middle.
    EXPECT_EQ(pixelIn("icp2", 0.1), 0x123456u);
    EXPECT_EQ(as<TextHolder>(element("tt1"))->textField()->format().color, 0x654321u);
}

TEST_F(Edits, WhatIsEditedUnderAMoodOutlastsIt)
{
    const Xml stored = dataOf(2, iconHolder + title);
    draw(stored);
    // The mood is the same row with another shape. It has to be set before the draw that shows it.
    diagram->moodsData = dataOf(2, QString(iconHolder).replace(u"Square"_s, u"Wide"_s) + title);
    draw(stored);
    const Xml changed = diagram->xmlMetadata().copy();
    changed.descendantWith(PROP_ANIMATE_ID, u"tt2"_s).setAttribute(PROP_TEXT, u"Edited"_s);
    diagram->updateText(changed);
    // The edit reaches the stored data at once, while the mood is still on, so removing the mood
    // cannot lose it.
    EXPECT_EQ(textFormatsOf(stored.descendantWith(PROP_ANIMATE_ID, u"tt2"_s)).value(0).text(), u"Edited"_s);
    diagram->removeMoods();
    finish();
    EXPECT_EQ(diagram->data(), stored);
    // The mood's own shape, in contrast, must not stay behind in the stored data.
    EXPECT_EQ(item("icp1").attribute(PROP_NAME), u"Square"_s);
    EXPECT_EQ(textOf("tt2"), u"Edited"_s);
}

} // namespace
} // namespace rillex::diagrams
