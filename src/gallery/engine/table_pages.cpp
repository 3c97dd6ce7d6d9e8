/*
 * Fills three pages with table editors: a small table for each theme layout, the data of a chart
 * and the tasks of a gantt. The two data pages load a fixed piece of XML into their editor, then
 * addReadBack() adds a card that asks the editor for its data after each UPDATE_VIEW and prints
 * chosen attributes. The data must be set before addReadBack() is called, since it reads once
 * right away.
 */
#include "gallery/exhibit.h"
#include "gallery/pages.h"
#include "table/data_editor/vx_chart_editor.h"
#include "table/data_editor/vx_gantt_data_editor.h"
#include "table/element/tavro_inline_table_editor.h"
#include "table/theme/theme_style_model.h"

namespace rillex::gallery {

using namespace table;

namespace {

const VOGridStyle slideStyle { .bgColor = 0x1F2933, .highlightColor = 0x2263B8, .fontColorHighlight = 0xFFFFFF, .fontColorNormal = 0x1F2933 };
const VOGridStyle panelStyle { .bgColor = 0x394551, .fontColorNormal = 0x1F2933 }; // the strips' light letters need a dark ground

// Builds the same small table for any theme, with one cell element for each text: row 1, column 2
// becomes r='1' c='2' with the value 72. The rows and columns in the grid tag are written by hand
// and have to match the texts. So do the sums in the last row, such as 80 + 33 + 9 = 122.
Xml tableIn(const QString& theme)
{
    const QList<QStringList> texts { { u"Litres"_s, u"May"_s, u"June"_s, u"July"_s }, { u"Bath"_s, u"80"_s, u"72"_s, u"65"_s },
        { u"Toilet"_s, u"33"_s, u"31"_s, u"34"_s }, { u"Garden"_s, u"9"_s, u"24"_s, u"41"_s }, { u"All"_s, u"122"_s, u"127"_s, u"140"_s } };
    Xml grid = parseXml(u"<grid rows='5' columns='4' theme='%1'><cells/></grid>"_s.arg(theme));
    for (int row = 0; row < texts.size(); ++row) {
        for (int column = 0; column < texts[row].size(); ++column)
            grid.child(u"cells"_s)
                .append(parseXml(u"<cell r='%1' c='%2'><v>%3</v><font s='11'/></cell>"_s.arg(row).arg(column).arg(texts[row][column])));
    }
    return grid;
}

// A card with what the editor gives back, renewed after each edit.
void addReadBack(Sheet& sheet, DisplayObject& editor, const std::function<XmlList()>& read, const QStringList& attributes)
{
    TextField* text = sheet.addCard(u"What it gives back"_s, 4, 130)->addChild(label({}));
    // Captures by value, because the listener keeps this after the function has returned and its
    // arguments are gone.
    const auto renew = [=] {
        QStringList lines;
        for (const Xml& node : read()) {
            lines.append(QString());
            for (const QString& attribute : attributes)
                lines.last() += u"%1=\"%2\"   "_s.arg(attribute, node.attribute(attribute));
        }
        // Only the first eight nodes are shown, to stay within the card's height.
        text->setText(lines.mid(0, 8).join(u'\n'));
    };
    editor.addEventListener(TableEventConstants::UPDATE_VIEW, { text, [renew](Event&) { renew(); } });
    // The first reading is done by hand, so the card isn't empty before the first edit.
    renew();
}

} // namespace

void fillTableThemesPage(Stage& stage)
{
    constexpr double height = 125;
    Sheet* sheet = openExhibit(stage, u"Table themes"_s);
    // A card for each layout that the model knows, so a new layout appears here without a change.
    // The numbers and the style are the same on each, which leaves the theme as the difference to
    // look at.
    for (const Xml& layout : ThemeStyleModel::instance().xmlLayouts()) {
        auto* view = sheet->addCard(layout.attribute(u"displayName"_s), 1, height)->addChild(make<TavroInlineTableEditor>());
        view->setSize(Sheet::column, height);
        view->setEditInline(false);
        view->setVoStyle(slideStyle);
        view->draw(tableIn(layout.attribute(u"id"_s)));
    }
}

void fillChartDataPage(Stage& stage)
{
    constexpr double height = 330;
    Sheet* sheet = openExhibit(stage, u"A chart's data"_s);
    auto* editor = exhibit(*sheet->addPixelCard(u"Type into a cell, or drag the corner of a selection"_s, 4, height), make<VXChartEditor>(), 0, 0,
        Sheet::widthOf(4), height);
    editor->setVoStyle(panelStyle);
    // A chart element is one named row, and its value holds the row's four numbers with commas
    // between them.
    const QString rows = u"<charts><chart name='Mill Lane' value='310,365,480,340'/><chart name='Orchard Row' value='270,330,445,300'/>"
                         "<chart name='Quay Street' value='220,245,310,230'/></charts>"_s;
    editor->setChartData(parseXml(rows).elements());
    addReadBack(*sheet, *editor, [editor] { return editor->dataProviderChart(); }, { u"index"_s, u"name"_s, u"value"_s });
}

void fillGanttDataPage(Stage& stage)
{
    constexpr double height = 400;
    Sheet* sheet = openExhibit(stage, u"A gantt's tasks"_s);
    Sprite& card = *sheet->addPixelCard(u"Change a duration, and the tasks behind it move"_s, 4, height);
    auto* editor = exhibit(card, make<VXGanttDataEditor>(), 0, 0, Sheet::widthOf(4), height);
    editor->setVoGridStyle(panelStyle);
    // A predecessor is given by its place in the list, counted from one: "Lay the pipe" has 2 and
    // so follows "Dig the trench". The dates agree with the durations, as 01/10 plus 5 days is
    // 01/15, and the next task starts on the day after.
    editor->setData(parseXml(uR"(<gantt><data>
        <item taskName="Survey the main" startDate="01/06/2025" duration="3" endDate="01/09/2025" completePercentage="100" assignedTo="Ines"/>
        <item taskName="Dig the trench" startDate="01/10/2025" duration="5" endDate="01/15/2025" predecessor="1" predecessorType="FS" completePercentage="40"/>
        <item taskName="Lay the pipe" startDate="01/16/2025" duration="4" endDate="01/20/2025" predecessor="2" predecessorType="FS" assignedTo="Omar"/>
        <item taskName="Water is back" startDate="01/21/2025" duration="1" endDate="01/22/2025" predecessor="3" predecessorType="FS" isMileStone="1"/>
    </data></gantt>)"_s));
    addReadBack(*sheet, *editor, [editor] { return editor->dataProviderGantt().child(u"data"_s).elements(); },
        { u"taskName"_s, u"startDate"_s, u"duration"_s, u"endDate"_s, u"predecessor"_s });
}

} // namespace rillex::gallery
