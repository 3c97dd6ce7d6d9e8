/*
 * Checks a banknote picture that is cut into one strip for each row: the widths of the strips, the
 * places of the texts and pointers, and the timing of the entrance. showNote() draws the rows and
 * then sets the size, after which the cases measure the masks and text boxes. Those about timing
 * start the entrance and compare the seconds until it ends.
 */
#include "charts/types/picture/currency_chart.h"
#include "charts/types/picture/picture_stage.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

class Banknote : public PictureStage {
protected:
    void showNote(const QList<QByteArray>& values, const QByteArray& attributes = {}, QSizeF size = { 1000, 600 })
    {
        show("noteRiver", values, attributes);
        view().setSize(size.width(), size.height());
    }
    // The mask decides what is seen of a row's picture, so its bounds are the strip.
    QRectF strip(int row) { return clip(row).mask()->bounds(); }
};

} // namespace

TEST_F(Banknote, IsCutIntoStripsThatStartTogether)
{
    showNote({ "25", "25", "25", "25" });
    chart->playAnimation();
    headless.advance(100);
    // Four equal strips of 187 start 196 apart, which leaves 9 between them. The offsets draw all
    // of them towards the middle at the start, the outer ones twice as far as the inner.
    const int lefts[] { 99, 295, 491, 687 }, asides[] { 36, 18, -18, -36 };
    for (int row = 0; row < 4; ++row) {
        EXPECT_EQ(strip(row), QRectF(lefts[row], 135, 187, 330));
        EXPECT_EQ(item(row).x(), asides[row]);
        EXPECT_EQ(item(row).chartValue()->alpha(), 0);
    }
    // The 0.1 is the time already spent above. Each row after the first adds 0.15, so four rows
    // take 3.35 + 0.45 = 3.8 seconds.
    EXPECT_NEAR(finish() + 0.1, 3.35 + 0.15 * 3, 0.06);
}

TEST_F(Banknote, IsSharedAsItsValuesSayAndEquallyWhereThereIsNothingToShare)
{
    // Only the proportions count: 0.7, 0.2, 0.1 and 70, 20, 10 give the same widths. Two zeros
    // have no proportion and get equal halves.
    const std::pair<QList<QByteArray>, QList<double>> cases[] {
        { { "0", "0" }, { 392, 392 } },
        { { "0.7", "0.2", "0.1" }, { 536, 153, 77 } },
        { { "70", "20", "10" }, { 536, 153, 77 } },
    };
    for (const auto& [values, widths] : cases) {
        showNote(values);
        for (int row = 0; row < widths.size(); ++row)
            EXPECT_EQ(strip(row).width(), widths[row]) << values.join(' ').data();
    }
}

TEST_F(Banknote, ASmallNoteHasNarrowStrips)
{
    showNote({ "1" }, {}, { 470, 200 });
    EXPECT_EQ(strip(0).width(), 87); // half of its 174
    // The picture is narrowed with its strip; at full width the mask would hide part of it.
    EXPECT_NEAR(clip(0).measuredWidth(), 87, 0.5) << "none of the picture is cut";
    EXPECT_NEAR(clip(0).boundsIn(&item(0)).left(), strip(0).left(), 1);
}

TEST_F(Banknote, TextsStandAboveAndBelowInTurnAsTheLayoutSays)
{
    // All boxes are taken in the coordinates of the series, so texts of different rows can be
    // compared.
    const auto boxOf = [this](const TextFieldSprite* text) { return QRectF(text->mapTo(&series(), {}), text->rectBounds().size()); };
    const auto value = [&](int row) { return boxOf(item(row).chartValue()); };
    const auto label = [&](int row) { return boxOf(item(row).chartLabel()); };

    showNote({ "1", "2", "3" });
    // Even rows have their texts above the note, value first, and odd rows have them below, label
    // first, with 5 between the two.
    EXPECT_EQ(value(0).top(), 0);
    EXPECT_EQ(label(0).top(), value(0).bottom() + 5);
    EXPECT_EQ(label(1).top(), 492);
    EXPECT_EQ(value(1).top(), label(1).bottom() + 5);
    EXPECT_EQ(value(2).center().x(), 750);

    showNote({ "1", "2" }, "layoutMap='noteValueAbove' style='valueAboveStyle'");
    EXPECT_EQ(label(0).bottom(), 87); // where the pointer ends
    showNote({ "1", "2" }, "layoutMap='noteValueRight' style='valueRightStyle'");
    EXPECT_EQ(label(0).right(), value(0).left());
    showNote({ "1", "2" }, "layoutMap='noteCallouts' style='calloutsStyle'");
    EXPECT_EQ(value(1).right(), label(1).left());
    EXPECT_TRUE(as<BaseSimpleCallout>(item(1).chartValue()->parent()));
}

TEST_F(Banknote, ANameHasItsStripsColourWhereThatCanBeRead)
{
    // The same strip colour is tried on white and on a dark ground. The ground is set before the
    // data, so it is already there when the label gets its colour.
    for (const auto& [ground, takesOwn] : { std::pair(0xFFFFFFu, true), { 0x2F6470u, false } }) {
        addChart().setGround({ ground });
        chart->setDataProvider(xmlOf("<charts chartName='noteRiver' layoutMap='noteDivided' style='dividedStyle'>" + rowsOf({ "1" }) + "</charts>"));
        awaitDrawn();
        EXPECT_EQ(item(0).chartLabel()->fontColor() == item(0).color(), takesOwn) << std::hex << ground;
    }
}

TEST_F(Banknote, ThePointersOfSmallStripsRunBesideEachOther)
{
    // Four tiny strips beside a very large one crowd together, so their pointers have to run
    // sideways to reach their texts.
    showNote({ "1", "1", "1", "1", "200" }, {}, { 720, 330 });
    const int left = int(strip(4).center().x()) + 5,
              right = int(item(2).chartLabel()->rectBounds().center().x()) - 5; // the third and the fifth have that way
    // An empty range would find no ink at all, so it has to be ruled out before counting.
    ASSERT_LT(left, right);
    int lines = 0;
    bool wasInked = false;
    // Goes up from just above the large strip to the label's lower edge. A row of pixels is inked
    // if any of them is dark.
    for (int y = int(strip(4).top()) - 3; y > item(2).chartLabel()->rectBounds().bottom(); --y) {
        bool isInked = false;
        for (int x = left; x < right; ++x)
            isInked |= qGray(pixelIn(series(), QPointF(x, y))) < 128;
        // Counts only the change from clear to inked, so a line several pixels thick counts once:
        // clear, inked, inked, clear, inked makes two.
        lines += isInked && !wasInked;
        wasInked = isInked;
    }
    EXPECT_EQ(lines, 2);
}

TEST_F(Banknote, EndsWithItsLastTextsAlsoWhenTheLastRowHasNone)
{
    showNote({ "1", "2" }, "valueShowFormat='F'");
    ASSERT_FALSE(item(1).chartValue());
    // With texts on the second row the end would be 3.35 + 0.15 = 3.5. Without them the first
    // row's texts are the last to appear.
    EXPECT_NEAR(play(), 3.35, 0.06);
}
