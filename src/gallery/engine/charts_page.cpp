/*
 * Puts a column chart into an editor, with buttons that change it the way an editor's panels
 * would. ChartBench opens the document through its base class and hands exhibitOn() a list of
 * captions with actions. Most actions are static and work on the sprite that they are given, so
 * they hold no pointer to a chart that an edit might replace. Steps through styles, themes and
 * sizes start from what the chart's data says at that moment.
 */
#include "charts/view/core/tavro_chart.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "gallery/engine/editing_bench.h"
#include "gallery/exhibit.h"
#include "gallery/pages.h"

namespace rillex::gallery {

using diagrams::ChartSprite;

namespace {

class ChartBench : public EditingBench {
public:
    ChartBench() : EditingBench(u"charts.xml"_s) {}

    void fill(Sheet& sheet)
    {
        exhibitOn(sheet, u"A column chart on a slide that is being edited"_s,
            {
                { u"Play"_s, [](ChartSprite& sprite) { sprite.playAnimation(); } },
                { u"Next style"_s, nextStyle },
                { u"Next theme"_s, nextTheme },
                { u"Mood on or off"_s, [](ChartSprite&) { toggleMood(u"tide"_s); } },
                { u"Size of the values"_s, nextFontSize },
                { u"Change the picked icon"_s, nextIcon },
                { u"Paste two rows"_s, paste },
                { u"Delete the last row"_s, deleteLastRow },
                { u"Undo"_s, [this](ChartSprite&) { _editor->undo(); } },
            });
    }

private:
    // The current style is read back from the data instead of being remembered here, so the step
    // goes on correctly after an undo as well. nextTheme() does the same for the theme.
    static void nextStyle(ChartSprite& sprite) { sprite.applyStyle(after(sprite.chart()->chartStyleList(), stored(sprite, u"style"_s))); }
    static void nextTheme(ChartSprite& sprite) { sprite.applyStyleTheme(after(sprite.chart()->chartThemeList(), stored(sprite, u"theme"_s))); }
    // Rows count from zero: with five rows this passes 4.
    static void deleteLastRow(ChartSprite& sprite) { sprite.tavroChartDeleteControl(sprite.chart()->voChartData()->intSeriesLength - 1); }

    static void nextFontSize(ChartSprite& sprite)
    {
        const QString size = after({ u"16"_s, u"24"_s, u"32"_s }, stored(sprite, u"fontSizeValues"_s));
        // The size is read from fontSizeValues but sent under the general name "value".
        sprite.changeChartFontSize(record({ { u"generalName"_s, u"value"_s }, { u"fontSize"_s, size }, { u"fontFixed"_s, true } }));
    }

    // Of the placeholder that has been picked
    static void nextIcon(ChartSprite& sprite)
    {
        // Does nothing until a placeholder has been picked. The choice is changed first and then
        // handed back whole.
        if (auto choice = sprite.chart()->selectPlaceholder()) {
            choice->graphicType = u"icon"_s;
            choice->name = after({ u"Drop"_s, u"Bath"_s, u"Pool"_s, u"CarWash"_s }, choice->name);
            sprite.chartPlaceholderChange(*choice);
        }
    }

    static void paste(ChartSprite& sprite)
    {
        custom::VOPasteClipboard clipboard;
        // The second column carries its unit with the number, once whole and once with a decimal.
        clipboard.arrTableRowData = { { u"Bath"_s, u"80 L"_s }, { u"Toilet"_s, u"27.5 L"_s } };
        sprite.pasteClipboardData(clipboard);
    }

    static QString stored(const ChartSprite& sprite, const QString& attribute) { return sprite.chart()->dataProvider().attribute(attribute); }
};

} // namespace

void fillChartsPage(Stage& stage)
{
    Sheet* sheet = openExhibit(stage, u"Charts"_s);
    // The bench has no other owner here. fill() passes it on through exhibitOn(), and the sheet
    // keeps it after this statement.
    make<ChartBench>()->fill(*sheet);
}

} // namespace rillex::gallery
