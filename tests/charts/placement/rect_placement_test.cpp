/*
 * Places a label, a value and a placeholder in and around a bar or column and compares their
 * coordinates. A case is turned into layout nodes and chart data, new elements are put on a common
 * base, and a layout manager gets the frame, the data and finally the shape to align to. Further
 * tests check the text colour that results from a placement, and the same rules in a complete
 * chart.
 */
#include "charts/parts/chart_scene.h"
#include "charts/placement/horizontal_layout_manager.h"
#include "charts/placement/vertical_layout_manager.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

// An item 300 wide with a label of 40 by 18, a value of 30 by 20 and a placeholder of 20 by 20.
class RectPlacement : public ChartScene {
protected:
    // A slot reads: horizontal position, vertical position, in or out, and optionally an index. An
    // empty slot leaves that element out, and its place is then missing from the list, which runs
    // label, value, placeholder.
    struct Case {
        QByteArray label, value, placeholder; // as "center top in 1"
        QRectF shape;
        QList<QPointF> places; // of those that show
        QByteArray more {};    // attributes of all three
    };

    // The first three words are required. The fourth may be missing: value(3) then returns an
    // empty array and posIndex is written empty.
    static QByteArray nodeOf(const QByteArray& name, const QByteArray& slot, const QByteArray& more)
    {
        const QList<QByteArray> words = slot.split(' ');
        return slot.isEmpty() ? ""
                              : "<" + name + " show='true' hPosition='" + words[0] + "' vPosition='" + words[1] + "' inset='"
                + (words[2] == "in" ? "true" : "false") + "' posIndex='" + words.value(3) + "' " + more + "/>";
    }

    // The base keeps the element alive after the local reference is gone, so the plain pointer
    // stays usable. Its coordinates are relative to the base, like those of the shapes.
    template <typename T>
    T* element(double width, double height, const Ref<T>& view = make<T>())
    {
        base->addChild(view)->initiator();
        view->setSize(width, height);
        return view;
    }

    // One manager serves the whole list of cases, so a case would also fail if the manager carried
    // something over from the one before. The elements themselves are made anew for each case.
    void check(LayoutManager& manager, const QList<Case>& cases, bool isInverse = false)
    {
        for (const Case& one : cases) {
            dataOf({ .layout = nodeOf("label", one.label, one.more) + nodeOf("value", one.value, one.more)
                    + nodeOf("graphicPlaceholder", one.placeholder, one.more) });
            const VOLayoutFrameData frame { .unscaleWidth = 300,
                .unscaleHeight = 300,
                .inverse = isInverse,
                .baseElement = base,
                .elementLabel = element<CustomSprite>(40, 18),
                .elementValue = element<CustomSprite>(30, 20),
                .elementPlaceholder = element<PlaceHolder>(20, 20) };
            align(manager, frame, one.shape);
            QList<QPointF> places;
            const std::pair<QByteArray, DisplayObject*> elements[] { { one.label, frame.elementLabel.get() }, { one.value, frame.elementValue.get() },
                { one.placeholder, frame.elementPlaceholder.get() } };
            for (const auto& [slot, shown] : elements) {
                if (!slot.isEmpty())
                    places.append({ shown->x(), shown->y() });
            }
            EXPECT_EQ(places, one.places) << one.label.data() << " / " << one.value.data() << " / " << one.placeholder.data();
        }
    }

    // Frame and data have to be set before updateAlignment, which works from both.
    void align(LayoutManager& manager, const VOLayoutFrameData& frame, const QRectF& shape)
    {
        manager.setVoLayoutFrameData(frame);
        manager.setVoChartData(data);
        manager.updateAlignment(shape);
    }

    Ref<Sprite> base = headless->addChild(make<Sprite>());
};

// Columns end at the foot of the frame, y 300, and bars start at its left edge. The short ones are
// too small to hold a value with its margins.
const QRectF column(0, 100, 40, 200);
const QRectF shortColumn(0, 275, 40, 25);
const QRectF bar(0, 0, 100, 40);
const QRectF shortBar(0, 0, 20, 40);

} // namespace

TEST_F(RectPlacement, AroundAColumn)
{
    // Inside, an element keeps 7 pixels from the edge (100 + 7 = 107); outside, a value keeps 5
    // (100 - 20 - 5 = 75). The short column can't hold 20 pixels plus margin, so its value moves
    // above it: 275 - 20 - 5 = 250. In a stack the higher index stands higher. In the last two
    // cases an element stays at 0, 0: a value with index 2, and a label that shares its slot and
    // index with a value.
    check(*make<VerticalLayoutManager>(),
        {
            { "", "center top in", "", column, { { 5, 107 } } },
            { "", "center top in", "", shortColumn, { { 5, 250 } } },
            { "", "center top out", "", column, { { 5, 75 } } },
            { "", "center top out", "", column, { { 5, -25 } }, "posOuter='true'" },
            { "", "center top out", "center top out 1", column, { { 5, 75 }, { 10, 50 } } },
            { "", "center top in 1", "center top in", column, { { 5, 107 }, { 10, 132 } } },
            { "", "center top in", "center bottom in", shortColumn, { { 5, 225 }, { 10, 250 } } },
            { "", "center bottom in 1", "center bottom in", column, { { 5, 248 }, { 10, 273 } } },
            { "center bottom out", "", "center bottom out 1", column, { { 0, 325 }, { 10, 305 } } },
            { "", "center middle in", "", column, { { 5, 190 } } },
            { "", "right middle out", "left middle out", column, { { 45, 190 }, { -25, 190 } } },
            { "left bottom out", "center top in", "", shortColumn, { { -45, 300 }, { 5, 250 } } },
            { "", "center top out 2", "", column, { { 0, 0 } } },
            { "center top out", "center top out", "", column, { { 0, 0 }, { 5, 75 } } },
        });
}

TEST_F(RectPlacement, AroundABar)
{
    // The margins are the same as for columns, and the higher index stands further right. At a
    // width of 84 the label and value would fit exactly, 7 + 40 + 30 + 7, but without a gap
    // between them, so the value goes out to 84 + 5 = 89. If the bar is too short even for the
    // label, both follow outside: 25, then 25 + 40 + 5 = 70.
    check(*make<HorizontalLayoutManager>(),
        {
            { "", "right middle in", "", bar, { { 63, 10 } } },
            { "", "right middle in", "", shortBar, { { 25, 10 } } },
            { "left middle in", "right middle in", "", bar, { { 7, 11 }, { 63, 10 } } },
            { "left middle in", "right middle in", "", { 0, 0, 84, 40 }, { { 7, 11 }, { 89, 10 } } },
            { "left middle in", "right middle in", "", shortBar, { { 25, 11 }, { 70, 10 } } },
            { "", "right middle in", "right middle in 1", bar, { { 38, 10 }, { 73, 10 } } },
            { "", "right middle out", "right middle out 1", bar, { { 105, 10 }, { 140, 10 } } },
            { "", "right middle out", "", bar, { { 305, 10 } }, "posOuter='true'" },
            { "left middle out", "", "left middle out 1", bar, { { -70, 11 }, { -25, 10 } } },
            { "left top out", "", "", bar, { { 5, -18 } }, "itemBasedHPos='true'" },
            { "", "center bottom out", "", bar, { { 35, 45 } } },
            { "", "center bottom in", "", bar, { { 35, 13 } } },
        });
}

TEST_F(RectPlacement, AroundAnInverseBar)
{
    // Left and right swap: a label "left in" now ends 7 pixels before the right edge, 300 - 40 - 7
    // = 253. The index is not mirrored and still counts to the right, so the placeholder with
    // index 1 stands outermost at 350.
    check(*make<HorizontalLayoutManager>(),
        {
            { "left middle in", "right middle in", "", bar.translated(200, 0), { { 253, 11 }, { 207, 10 } } },
            { "", "right middle in", "", shortBar.translated(280, 0), { { 245, 10 } } },
            { "left middle out", "", "left middle out 1", bar.translated(200, 0), { { 305, 11 }, { 350, 10 } } },
            { "left top out", "", "", bar.translated(200, 0), { { 255, -18 } }, "itemBasedHPos='true'" },
        },
        true);
}

TEST_F(RectPlacement, ATextTakesTheColourOfItsGround)
{
    constexpr quint32 own = 1, inner = 2, outer = 3;
    const struct {
        QRectF shape;
        QString appearance, outerColorPos;
        quint32 color;
    } cases[] {
        { column, {}, {}, inner },
        { shortColumn, {}, {}, outer },
        { column, u"Outline"_s, {}, own },
        { column, {}, u"end"_s, outer },
        { column, {}, u"begin"_s, inner },
    };
    for (const auto& one : cases) {
        dataOf({ .layout = nodeOf("value", "center top in", {}) });
        // Series index 3 lies beyond these lists of two and must still yield the second entry. The
        // 9 would show that the first was taken.
        data->voThemes.innerColorValueLabels = { 9, inner };
        data->voThemes.outerColorValueLabels = { 9, outer };
        data->appearanceType = one.appearance;
        data->voMcAssetsProperties.assetOuterColorPos = one.outerColorPos;
        TextFieldSprite* value = element(30, 20, ChartsUtil::createSpriteTextField(u"12"_s, 12, ChartConstants::fontFamily1, own));
        align(*make<VerticalLayoutManager>(), { .seriesIndex = 3, .baseElement = base, .elementValue = value }, one.shape);
        EXPECT_EQ(value->fontColor(), one.color);
        EXPECT_EQ(value->showBgShape, one.color == inner);
    }
}

TEST_F(RectPlacement, ValuesArePlacedAlsoWithoutRowLabelsAndLabelsInTheirOwnContainer)
{
    show({ .layout = "<items gap='1'/>" + nodeOf("value", "center top out", {}) });
    // A value keeps 5 pixels from its shape, while a label below starts right at the shape's edge.
    EXPECT_EQ(boxOf(item(1).chartValue()).bottom(), shape(1).top() - 5);

    show({ .layout = "<items gap='1'/>" + nodeOf("label", "center bottom out", {}) });
    EXPECT_EQ(boxOf(item(1).chartLabel()).top(), shape(1).bottom());
    EXPECT_NEAR(boxOf(item(1).chartLabel()).center().x(), 150, 1);
}
