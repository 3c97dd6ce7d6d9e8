/*
 * Runs each chart of two display list categories through its entrance, a resize on the way, poor
 * data and lost artwork. The result is compared as a text that lists what is visible, where it
 * stands and on which frame, so picture() is taken once from the resting chart and again after the
 * entrance. Two further cases compare the static view pixel by pixel and keep highlight captions
 * off texts and compared pictures.
 */
#include "charts/highlight/highlight_controller.h"
#include "charts/types/picture/picture_stage.h"
#include "runtime/asset/resource_set.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

// The names come from the resource list, so a chart added to either category is covered without a
// change here.
std::vector<std::string> allNames()
{
    std::vector<std::string> names;
    for (const Xml& category : readResourceXml(u"chartResources/chartDisplayList.xml"_s).elements()) {
        if (!QStringList { u"Icons"_s, u"Pictures and objects"_s }.contains(category.attribute(u"displayName"_s)))
            continue;
        for (const Xml& entry : category.elements())
            names.push_back(entry.attribute(u"name"_s).toStdString());
    }
    return names;
}

// Where everything stands, and on which frame.
void describe(const DisplayObject& object, QStringList& lines)
{
    const auto* clip = as<Clip>(&object);
    const auto* text = as<TextField>(&object);
    // The box is mapped to the stage, so a shift or scale of any parent shows up in the line as
    // well.
    const QRectF box = object.worldMatrix().mapRect(object.bounds());
    // Leaving here also leaves out all children of a hidden or fully transparent object.
    if (!object.isVisible() || object.alpha() <= 0)
        return;
    // Adding 0.1 moves the rounding limit away from the half pixel. Positions of 10.499 and 10.5
    // would round to 10 and 11, but both give 11 this way, so tiny differences do not count.
    lines += u"%1 %2,%3 %4x%5 %6"_s.arg(text ? text->text() : object.name())
                 .arg(qRound(box.x() + 0.1))
                 .arg(qRound(box.y() + 0.1))
                 .arg(qRound(box.width() + 0.1))
                 .arg(qRound(box.height() + 0.1))
                 .arg(object.alpha() < 1 ? u"faded"_s : QString());
    // The frame is noted only for longer clips that stand still; that of a playing clip would
    // depend on the moment of reading.
    if (clip && !clip->isPlaying() && clip->totalFrames() > 40)
        lines.last() += QString::number(clip->currentFrame());
    // Clips are described as a whole, without their children.
    if (const auto* sprite = as<Sprite>(&object); sprite && !clip) {
        for (const DisplayObject* child : sprite->children())
            describe(*child, lines);
    }
}

class EveryPictureChart : public PictureStage {
protected:
    // The lower limit on the number of names keeps a list that was not read from passing as a
    // success. The trace names the chart in each failure.
    void forEach(const std::function<void(const QByteArray&)>& check)
    {
        ASSERT_GE(allNames().size(), 29u);
        for (const std::string& name : allNames()) {
            SCOPED_TRACE(name);
            check(name.c_str());
        }
    }
    // Moves the clock by 1.5 seconds first, so that what is still moving can come to rest. Reading
    // the picture therefore takes time from a running entrance.
    std::string picture()
    {
        headless.advance(1500);
        QStringList lines;
        for (const BaseSeries* each : view().arrItems)
            describe(*each, lines);
        return lines.join(u'\n').toStdString();
    }
    int endings() const { return int(events.count(ChartEventConstants::EVENT_ANIMATION_ONE_AT_TIME_COMPLETE)); }

    static inline const QList<QByteArray> values { "29", "14", "57" };
    static constexpr QSizeF size { 640, 400 };
};

} // namespace

TEST_F(EveryPictureChart, EntersAndEndsAsItWasDrawn)
{
    forEach([this](const QByteArray& name) {
        show(name, values, {}, size);
        const std::string drawn = picture();
        // An ending at once would also give the right picture, so the entrance has to take a
        // noticeable time.
        EXPECT_GT(play(), 0.5);
        EXPECT_EQ(picture(), drawn);
        EXPECT_EQ(endings(), 1);
        EXPECT_TRUE(isAtRest());
    });
    // Compared once after the loop, so it covers the messages of all charts.
    EXPECT_EQ(logged, QStringList());
}

TEST_F(EveryPictureChart, ResizedInItsEntranceEndsInTheNewLayout)
{
    forEach([this](const QByteArray& name) {
        show(name, values, {}, size);
        const std::string drawn = picture();
        // The chart starts at 832 by 520 and gets the reference size 0.6 seconds into its
        // entrance. What it had worked out for the larger layout must not survive to the end.
        show(name, values, {}, size * 1.3);
        chart->playAnimation();
        headless.advance(600);
        chart->setSize(size.width(), size.height());
        finish();
        EXPECT_EQ(picture(), drawn);
    });
}

TEST_F(EveryPictureChart, EndsWithOneRowWithZerosAndWithoutAnimation)
{
    forEach([this](const QByteArray& name) {
        // Has to be set again for each chart, because the pass before it ended with false.
        animated = true;
        show(name, { "0", "0" }, {}, size);
        play();
        animated = false;
        show(name, { "8" }, {}, size);
        EXPECT_LT(play(), 1.5); // some clips play all the same
        // Hardly any room is left at 30 by 20; the chart only has to get through its entrance
        // without a message.
        show(name, values, {}, { 30, 20 });
        play();
    });
    EXPECT_EQ(logged, QStringList());
}

TEST_F(EveryPictureChart, DrawsAndPlaysWithoutItsArtwork)
{
    // Each asset is replaced by one that cannot be found, in the form its first child uses: with a
    // source of its own or with the asset name alone.
    for (const Xml& entry : XmlList(model.xmlMcAssets))
        useAsset(entry.attribute(u"id"_s).toUtf8(),
            entry.elements().first().hasAttribute(u"assetSource"_s) ? "assetSource='lost' assets='lost'" : "assets='lost'");
    forEach([this](const QByteArray& name) {
        // Cleared for each chart, so the limit of one message below holds for that chart and not
        // for the whole list.
        logged.clear();
        draw("chartName='" + name + "' chartPlaceholderType='icon' chartPlaceholder='/lost.xml'",
            "<chart name='a' value='3' icon='/lost.xml'/><chart name='b' value='5' icon='/lost.xml'/>", size);
        chart->setSize(600, 380);
        play();
        EXPECT_LE(logged.size(), 1) << logged.join(u'\n').toStdString();
    });
}

TEST_F(PictureStage, TheStaticViewKeepsInStepWithTheLayout)
{
    const QByteArray rows = "<chart name='a' value='29' highlight='true'/><chart name='b' value='57'/>";
    const QSizeF size(640, 400);
    for (const QByteArray name : { "columnFiller", "comparisonPies", "columnBottle" }) {
        SCOPED_TRACE(name.toStdString());
        draw("chartName='" + name + "' defaultHighligh='true'", rows, size);
        const QImage drawn = headless.picture().copy();
        // Coming from a larger size, the chart must match the reference pixel by pixel at once,
        // and again after a fresh layout, so nothing may depend on the size it had before.
        draw("chartName='" + name + "' defaultHighligh='true'", rows, size * 1.3);
        chart->setSize(size.width(), size.height());
        EXPECT_TRUE(headless.picture() == drawn) << "at once";
        awaitDrawn();
        view().resize(); // as after an edit
        EXPECT_TRUE(headless.picture() == drawn) << "laid out anew";
    }
}

TEST_F(PictureStage, ACaptionCoversNeitherItsOwnTextsNorAComparedPicture)
{
    animated = false;
    // The flag says whether the picture itself must stay free too. Without it only the row's own
    // texts count.
    const std::pair<QByteArray, bool> charts[] { { "comparisonPies", true }, { "objectComparisonCoinINR", true },
        { "objectComparisonMultipleMilk", true }, { "noteRiver", false }, { "singleIconField", false } };
    for (const auto& [name, isCompared] : charts) {
        SCOPED_TRACE(name.toStdString());
        QByteArray rows;
        for (const char* value : { "57", "14", "29" })
            rows += "<chart name='Row' value='" + QByteArray(value) + "' highlight='true' caption='Worth a look'/>";
        draw("chartName='" + name + "'", rows, { 920, 500 });
        play();
        for (int row = 0; row < 3; ++row) {
            // All three rows are highlighted, so each call moves on to the row of the same number.
            next();
            const TavroChartCallout* callout = as<HighlightController>(view().highlightController())->highlightModel()->callout();
            const QRectF bubble(callout->toStage({}), callout->rectBounds().size());
            const TextFieldSprite* value = item(row).chartValue();
            const TextFieldSprite* label = item(row).chartLabel();
            EXPECT_FALSE(bubble.intersects(onStage(value->textField()))) << row;
            // A chart may have no label, which then counts as not covered.
            EXPECT_FALSE(label && bubble.intersects(onStage(label->textField()))) << row;
            EXPECT_FALSE(isCompared && bubble.intersects(onStage(item(row).chartGraphics()))) << row;
        }
    }
}
