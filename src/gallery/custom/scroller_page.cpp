/*
 * Shows two scrollers whose content is larger than their view: a list that moves only up and down,
 * and a map that moves both ways. Both build their content in createChildren(), then add the bars,
 * switch scrolling on and call resize(). In resize() each clips itself to its view and works out
 * how far it may scroll, so a change of content size has to reach the limits there.
 */
#include "custom/view/scroller/sprite_scroller.h"
#include "gallery/exhibit.h"
#include "gallery/pages.h"

namespace rillex::gallery {

using namespace custom;

namespace {

// A list of many tanks with their levels.
class TankList : public SpriteScroller {
public:
    TankList() { setCanScrollHorizontally(false); }

    void resize() override
    {
        SpriteScroller::resize();
        setClipRect(QRectF(0, 0, unscaledWidth, unscaledHeight));
        // The limit is what remains of the content below the view. At a scale of 1, 500 rows of 40
        // in a view 420 high give 20000 - 420 = 19580.
        setMaxVerticalScrollPosition(count * rowHeight() - unscaledHeight);
    }

protected:
    void createChildren() override
    {
        SpriteScroller::createChildren();
        for (int tank = 0; tank < count; ++tank)
            addElement(row(tank))->setY(tank * rowHeight());
        createScrollBars();
        enableScroll();
        // Called by hand at the end, so that the clip and the scroll limit are set as soon as the
        // rows and bars exist.
        resize();
    }

private:
    static constexpr int count = 500;
    // A whole number, so that rows placed at multiples of it and drawn with this height meet
    // without a gap.
    int rowHeight() const { return scaled(40); }

    Ref<Sprite> row(int tank) const
    {
        // The sine keeps the level between 0.05 and 0.95, so no bar is quite empty or full. The
        // first tank gets 0.5: a bar half as long as its track, and the text "50 %".
        const double level = 0.5 + 0.45 * std::sin(tank * 0.7);
        auto row = make<Sprite>();
        Graphics& g = row->graphics();
        g.beginFill(tank % 2 ? 0xffffff : 0xf7fafc);
        g.drawRect(0, 0, unscaledWidth, rowHeight());
        g.beginFill(colors::line);
        g.drawRoundRect(scaled(150), scaled(17), scaled(200), scaled(6), scaled(3));
        g.beginFill(colors::water);
        g.drawRoundRect(scaled(150), scaled(17), scaled(200) * level, scaled(6), scaled(3));
        g.endFill();
        row->addChild(label(u"Tank %1"_s.arg(tank + 1), scaled(14)))->move(scaled(12), scaled(9));
        row->addChild(label(u"%1 %"_s.arg(toInteger(level * 100)), scaled(14), colors::faint))->move(scaled(364), scaled(9));
        return row;
    }
};

// A year of water, larger than its view in both directions: a row for each tank, a column for each day.
class UsageMap : public SpriteScroller {
public:
    UsageMap() { _boolShowScrollOnHover = true; }

    void resize() override
    {
        SpriteScroller::resize();
        setClipRect(QRectF(0, 0, unscaledWidth, unscaledHeight));
        // At a scale of 1 and a view of 440 by 420, 365 columns of 20 leave 6860 to scroll across,
        // and 40 rows leave 380 to scroll down.
        setMaxHorizontalScrollPosition(days * cell() - unscaledWidth);
        setMaxVerticalScrollPosition(tanks * cell() - unscaledHeight);
    }

protected:
    void createChildren() override
    {
        SpriteScroller::createChildren();
        // All 14600 cells are drawn into one sprite, which spares a display object for each.
        Graphics& g = addElement(make<Sprite>())->graphics();
        for (int tank = 0; tank < tanks; ++tank) {
            for (int day = 0; day < days; ++day) {
                // The two waves add at most 0.49 to either side of 0.5, so the opacity stays
                // between 0.01 and 0.99.
                g.beginFill(colors::water, 0.5 + 0.25 * std::sin(day * 0.9) + 0.24 * std::sin(tank * 0.6 + day * 0.05));
                // One less than the cell's size leaves a thin gap between neighbours.
                g.drawRect(day * cell(), tank * cell(), cell() - 1, cell() - 1);
            }
        }
        g.endFill();
        createScrollBars();
        enableScroll();
        resize();
    }

private:
    static constexpr int tanks = 40;
    static constexpr int days = 365;
    int cell() const { return scaled(20); }
};

} // namespace

void fillScrollerPage(Stage& stage)
{
    Sheet* sheet = openExhibit(stage, u"Scroller"_s);
    constexpr double height = 420;
    exhibit(
        *sheet->addPixelCard(u"A long list: drag it, throw it, turn the wheel, or take its bar"_s, 2, height), make<TankList>(), 0, 0, 440, height);
    exhibit(*sheet->addPixelCard(u"Both ways, with bars while the pointer is there"_s, 2, height), make<UsageMap>(), 0, 0, 440, height);
}

} // namespace rillex::gallery
