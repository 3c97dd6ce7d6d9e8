/*
 * Opens small presentations and compares what they log for their authors. A test builds the XML of
 * one slide, linesOf writes it to disk as the second slide of a document, opens that and returns
 * the lines. Lines about a slide begin with its number, and those about the rest begin with
 * "document:". Since whole lists are compared nearly everywhere, a line too many fails as surely
 * as a missing one, and accepted input has to stay silent.
 */
#include "viewer/viewer_fixture.h"

using namespace rillex;
using namespace rillex::viewer;

namespace {

struct AuthorLog : ViewerFixture {
    AuthorLog() { layOverResources({}); } // real elements, in the place of the fakes

    // What the document logs from its opening until its second slide stands
    QStringList linesOf(const QString& second, const QString& documentAttributes = {})
    {
        // The list also holds what earlier calls logged, so it is emptied before each document.
        logged.clear();
        // Only lake.png is a real picture. The other three files exist but can't be shown or
        // played, so they lead to "This is no picture" or "This is no film", while sea.png and
        // sea.mp4 are never written and lead to "There is no such file" or film.
        disk.write(u"talk/lake.png"_s, png(0x336699));
        disk.write(u"talk/lake.webp"_s, "RIFF");
        disk.write(u"talk/lake.svg"_s, "<svg/>");
        disk.write(u"talk/lake.wmv"_s, "0&");
        // The three texts are put in by one call, so a place marker inside one of them would not
        // be filled by the next. The tested slide comes second, after one that gives no lines.
        disk.write(u"talk/content.xml"_s, u"<slides %1>%2%3</slides>"_s.arg(documentAttributes, slide(u"First"_s), second).toUtf8());
        openPath(u"talk"_s);
        // Slides count from 0 here and from 1 in the log, which is why the lines say "slide 2".
        // Showing the slide matters, because some faults come to light only when its elements are
        // built.
        rehearsal->showSlide(1);
        return logged;
    }
};

} // namespace

// Goes through pairs of a slide and the line expected for it. A typical line names the wrong
// value, and then what takes its place, so that the author can find the spot in the source.
TEST_F(AuthorLog, WhatIsShownInAnotherPlaceGivesOneLineWithItsSlide)
{
    struct Case {
        QString slide;
        QString line;
    };
    // The slide has a title and no graphic. So "textTopAdaptive" is silent, as there is nothing to
    // adapt to, while "textInSky" is refused: it exists but isn't made for a slide that begins
    // with a <titletext>.
    const auto laidOut = [](const QString& layout) { return u"<slide id='s' layout='%1'><titletext>A</titletext></slide>"_s.arg(layout); };
    // The default rows are 10 and 20, so a maxValue of 15 is too small and 20 takes its place.
    // Passing other rows tests the values: 20 rows are cut to 12, "n/a" counts as 0, and "1,250"
    // is read as the two values 1 and 250. A -4 becomes 0 in a chart without negative values, but
    // stays silent in "columnAcrossZero". Passing {} leaves the chart without rows.
    const auto chart = [](const QString& attributes, const QString& rows = u"<chart name='a' value='10'/><chart name='b' value='20'/>"_s) {
        return slide(u"A"_s, u"<chartData><charts chartType='normalChart' %1>%2</charts></chartData>"_s.arg(attributes, rows));
    };
    // The element is empty, which is fine: a diagram without <metadata> gives no line about its
    // texts. One with a <text> lying outside <metadata> does, as a case near the end shows. An
    // unknown name and a missing defaultNode have different substitutes, and "40 Nodes" is brought
    // down to "6 Nodes".
    const auto diagram = [](const QString& attributes) { return slide(u"A"_s, u"<diagramData chartType='nonDataChart' %1/>"_s.arg(attributes)); };
    // The plan has the single task "Dig". A predecessor "Dig" therefore names the task itself and
    // is refused. Dates have the month first: "03/04/2024" passes, and "31/12/2024" is told apart
    // from "March", because it would make sense the other way round.
    const auto gantt = [](const QString& task) { return slide(u"A"_s, u"<gantt><data><item taskName='Dig' %1/></data></gantt>"_s.arg(task)); };
    // The content may close its cell and open another, since the template closes whichever is open
    // last; so one call can give A1 a text and B1 a formula. Here r and c count from 0 and the
    // names from 1: r='2' c='0' is A3, which lies outside the two rows. When loc says something
    // else, r and c win.
    const auto cell = [](const QString& place, const QString& content) {
        return slide(u"A"_s, u"<grid rows='2' columns='2'><cells><cell %1>%2</cell></cells></grid>"_s.arg(place, content));
    };
    // The table reaches from A1 to B2. "A2:B2" and the single "B1" lie inside it, "A2:C2" has one
    // column too many, and "row 2" isn't a range at all.
    const auto highlighted = [](const QString& range) {
        return slide(u"A"_s, u"<grid rows='2' columns='2'><highlights><highlight range='%1' desc='B'/></highlights></grid>"_s.arg(range));
    };
    // The title is in order, so a line can come only from the added <text>. Attributes such as
    // allowNumberAnimation or startLeft are accepted silently, "sufix" isn't, and the type is
    // compared with its case: "Body" is unknown although "body" exists.
    const auto figure = [](const QString& text) {
        return slide(u"A"_s,
            u"<diagramData diagramName='Numbers1STModel' chartType='nonDataChart' defaultNode='1 Node'><metadata>"
            "<text type='title' animateId='tt1' text='A'/><text %1/></metadata></diagramData>"_s.arg(text));
    };
    // Two of the three nodes have their text already. A third text fits, and a fourth, "bt4", has
    // no place and joins another. With an icon inside a placeholder only the inner "ic1" is
    // reported, so the pair still gives one line.
    const auto listed = [](const QString& last) {
        return slide(u"A"_s,
            u"<diagramData diagramName='List67THModel' chartType='nonDataChart' defaultNode='3 Nodes'><metadata>"
            "<text type='body' animateId='bt1' text='A'/><text type='body' animateId='bt2' text='B'/>%1</metadata></diagramData>"_s.arg(last));
    };
    // The first argument names both the opening and the closing tag of the list, and the second
    // the attribute of its image. The cases get one of them wrong at a time: "imagepath" differs
    // from "imagePath" by one capital, and "pictures" stands where "images" is expected.
    const auto pile = [](const QString& list, const QString& path) {
        return slide(u"A"_s,
            u"<imagestackData imageStackName='ImageStack2' width='1024' height='768'><metadata><swf path='ImageStack2.swf'>"
            "<%1><image %2='lake.png'/></%1></swf></metadata></imagestackData>"_s.arg(list, path));
    };
    // Both beginnings end in a space, so that further attributes can be added directly.
    const QString flow = u"diagramName='FlowLinear4THModel' "_s;
    const QString columns = u"chartName='barSimpleRectangle' "_s;
    // An empty line means that the slide must log nothing. Such cases stand beside similar ones
    // that do log, and so mark the border: a cell with "31.12.2024" or "24/7" isn't taken for a
    // date with its month first, and =SUM(A1:A2) passes over the text "12 pieces" that =A1*2
    // stumbles on. Limits are traced by their substitutes: the suffix " litres" keeps four
    // characters, " lit", a table of 40 rows gets 15, and a share of 150 becomes 100.
    const Case cases[] {
        { laidOut(u"textTop"_s), {} },
        { laidOut(u"textTopAdaptive"_s), {} }, // only a graphic needs to be adapted to
        { laidOut(u"cbt"_s), {} }, // an old name
        { laidOut(u"textTopp"_s), u"there is no layout \"textTopp\"; \"textTop\" takes its place"_s },
        { laidOut(u"textInSky"_s), u"the layout \"textInSky\" is not made for <titletext>, which comes first; \"textTop\" takes its place"_s },
        { u"<slide layout='textInSky'><titletext>A</titletext><diagramData chartType='nonDataChart' diagramName='CoverValley1STModel'"
          " diagramCategory='Cover Pages' defaultNode='1 Node'/></slide>"_s,
            {} },
        { u"<slide layout='cmfs'><titletext>A</titletext><diagramData chartType='nonDataChart' diagramName='CoverValley1STModel'"
          " defaultNode='1 Node'/></slide>"_s,
            u"the layout \"cmfs\" lays its texts across the picture; \"textInSky\" takes its place"_s },
        { u"<slide layout='textBand'><titletext>A</titletext><diagramData chartType='nonDataChart' diagramName='CoverValley1STModel'"
          " defaultNode='1 Node'/></slide>"_s,
            u"the layout \"textBand\" lays its texts across the picture; \"textInSky\" takes its place"_s },
        { u"<slide><background hasImageBg='yes'><image path='lake.png'/></background><titletext>A</titletext></slide>"_s,
            u"it names no layout, so its texts are not shown"_s },
        { u"<slide><background/><titletext>A</titletext></slide>"_s, {} },
        { slide(u"A"_s, u"<titel>B</titel>"_s), u"there is no element <titel>; nothing takes its place"_s },
        { slide(u"A"_s, u"<chartData/>"_s), u"<chartData> needs one <charts chartType=\"normalChart\">; nothing takes its place"_s },
        { chart(u"chartName='barSimple'"_s), u"there is no chart \"barSimple\"; nothing takes its place"_s },
        { chart(columns + u"layoutMap='columnPlain' style='basicStyle' appearance='Outline' theme='mnoHighlightWhitebgRed'"_s), {} },
        { chart(columns + u"layoutMap='linePlain' style='basicStyle'"_s),
            u"this chart has no layoutMap \"linePlain\"; \"columnPlain\" takes its place"_s },
        { chart(columns + u"layoutMap='columnIcons'"_s),
            u"the layoutMap \"columnIcons\" counts only beside a style; \"columnPlain\" takes its place"_s },
        { chart(columns + u"style='fancy'"_s), u"this chart has no style \"fancy\"; \"basicStyle\" takes its place"_s },
        { chart(columns + u"appearance='Shiny'"_s), u"this chart has no appearance \"Shiny\"; \"Solid\" takes its place"_s },
        { chart(columns + u"theme='pink'"_s), u"there is no chart theme \"pink\"; \"mltHighlightWhitebgRed\" takes its place"_s },
        { chart(columns + u"suffix=' litres'"_s), u"the suffix \" litres\" is cut to \" lit\""_s },
        { chart(columns, u"<chart value='1'/>"_s.repeated(20)), u"this chart shows 12 of its 20 rows"_s },
        { chart(columns + u"sortType='asc'"_s, u"<chart value='1'/><chart value='n/a'/>"_s), u"row 2: \"n/a\" is no number; 0 takes its place"_s },
        { chart(columns, u"<chart value='1'/><chart value='-4'/>"_s), u"row 2: -4 is shown as 0, since this chart has no negative values"_s },
        { chart(u"chartName='columnAcrossZero'"_s, u"<chart value='1'/><chart value='-4'/><chart value=''/>"_s), {} },
        { slide(u"A"_s, u"<diagramData diagramName='FlowLinear4THModel'/>"_s),
            u"<diagramData> needs chartType=\"nonDataChart\"; nothing takes its place"_s },
        { diagram(flow + u"defaultNode='4 Nodes'"_s), {} },
        { diagram(u"diagramName='Team1STModel' defaultNode='4 Nodes'"_s), {} }, // an old name
        { diagram(u"diagramName='FlowLinear4Model' defaultNode='4 Nodes'"_s),
            u"there is no diagram \"FlowLinear4Model\"; \"StackHorizontal1STModel\" takes its place"_s },
        { diagram(flow + u"defaultNode='4 Nodes' diagramCategory='Numbers'"_s),
            u"there is no diagram \"FlowLinear4THModel\" in the diagramCategory \"Numbers\"; \"StackHorizontal1STModel\" takes its place"_s },
        { diagram(flow), u"the diagram \"FlowLinear4THModel\" needs a defaultNode, such as \"4 Nodes\"; \"HeroDevice1STModel\" takes its place"_s },
        { diagram(flow + u"defaultNode='40 Nodes'"_s), u"the diagram has no defaultNode \"40 Nodes\"; \"6 Nodes\" takes its place"_s },
        { listed(u"<text type='body' animateId='bt3' text='C'/>"_s), {} },
        { listed(u"<text type='body' animateId='bt3' text='C'/><text type='body' animateId='bt4' text='D'/>"_s),
            u"the diagram has no place of its own for \"bt4\"; it joins another text"_s },
        { listed(u"<fxg type='IconPlaceholders' animateId='icp1'><fxg type='Icons' animateId='ic1' name='Star'/></fxg>"_s),
            u"the diagram has no place of its own for \"ic1\"; nothing takes its place"_s },
        { listed(u"<fxg type='Icon Placeholders' animateId='icp1'/>"_s),
            u"a diagram has no <fxg> of the type \"Icon Placeholders\"; nothing takes its place"_s },
        { diagram(flow + u"defaultNode='4 Nodes' themeName='pink'"_s),
            u"there is no diagram theme \"pink\"; \"mltHighlightWhitebgRed\" takes its place"_s },
        { slide(u"A"_s, uR"(<diagramData chartType="nonDataChart" diagramName="FlowLinear4THModel" diagramCategory="Diagrams" defaultNode="4 Nodes"
              diagramType="Linear" metadataTypeName="ProcessFromEdgeToEdge"><metadata><fxg type="IconPlaceholders" name="Circle" animateId="icp1">
              <fxg type="Icons" name="Nosuch" animateId="ic1"/></fxg></metadata></diagramData>)"_s),
            u"there is no icon \"Nosuch\"; nothing takes its place"_s },
        { slide(u"A"_s, u"<grid rows='2' columns='2' theme='theme12'/>"_s), {} },
        { slide(u"A"_s, u"<grid rows='2' columns='2' theme='striped'/>"_s), u"there is no table theme \"striped\"; \"theme1\" takes its place"_s },
        { gantt(u"startDate='03/04/2024' duration='3'"_s), {} },
        { gantt(u"startDate='March' duration='3'"_s),
            u"task 1: the startDate \"March\" is no date such as \"03/14/2024\", so the task has no bar"_s },
        { gantt(u"startDate='03/04/2024' duration='3 days'"_s), u"task 1: the duration \"3 days\" is no number of days; 0 takes its place"_s },
        { gantt(u"startDate='31/12/2024' duration='3'"_s),
            u"task 1: the startDate \"31/12/2024\" is no date with its month first, and makes sense only the other way round"_s },
        { cell(u"r='0' c='0' loc='A1'"_s, u"<v>31/12/2024</v>"_s),
            u"the cell A1: dates have the month first here, so \"31/12/2024\" makes sense only the other way round"_s },
        { cell(u"r='0' c='0' loc='A1'"_s, u"<v>31.12.2024</v>"_s), {} },
        { cell(u"r='0' c='0' loc='A1'"_s, u"<v>24/7</v>"_s), {} },
        { cell(u"r='0' c='0' loc='A1'"_s, u"<v>12 pieces</v></cell><cell r='0' c='1' loc='B1'><f>=A1*2</f>"_s),
            u"the cell A1: a formula finds no number in \"12 pieces\"; \"0\" takes its place"_s },
        { cell(u"r='0' c='0' loc='A1'"_s, u"<v>12 pieces</v></cell><cell r='0' c='1' loc='B1'><f>=SUM(A1:A2)</f>"_s), {} },
        { slide(u"A"_s, u"<grid rows='40' columns='4'/>"_s), u"a table can't have the rows \"40\"; \"15\" takes its place"_s },
        { chart(u"chartName='piePercentage'"_s, u"<chart value='150'/>"_s), u"150 is shown as 100, since this chart shows a part of a whole"_s },
        { chart(u"chartName='iconGrid'"_s, u"<chart value='150'/>"_s), u"150 is shown as 100, since this chart shows a part of a whole"_s },
        { chart(columns + u"comparisonChart='other'"_s), u"there is no comparisonChart \"other\"; nothing takes its place"_s },
        { slide(u"A"_s, u"<zavadovData><control type='circle'/></zavadovData>"_s),
            u"there is no control of the type \"circle\"; nothing takes its place"_s },
        { u"<slide layout='textTop'><titletext fontColor='white'>A</titletext></slide>"_s,
            u"the fontColor \"white\" is no colour such as \"0x2263B8\"; \"0x000000\" takes its place"_s },
        { u"<slide layout='textTop'><background bgColor='0xFFFFFF,#DDE6F0'/><titletext fontColor='1'>A</titletext></slide>"_s, {} },
        { u"<slide layout='textTop'><background><image path='lake.png'/></background></slide>"_s,
            u"the background's image is shown only with hasImageBg=\"yes\""_s },
        { u"<slide layout='textTop' masterslideid='m'><titletext>A</titletext></slide>"_s,
            u"there is no <masterslide> with the id \"m\"; nothing takes its place"_s },
        { slide(u"A"_s, u"<index>1</index><filters/><textborders/><annotations/>"_s), {} },
        { slide(u"A"_s, u"<background hasImageBg='yes'><image path='sea.png'/></background>"_s),
            u"Can't load the picture sea.png: There is no such file"_s },
        { slide(u"A"_s, u"<background hasImageBg='yes'><image path='lake.webp'/></background>"_s),
            u"Can't load the picture lake.webp: This is no picture that can be shown"_s },
        { slide(u"A"_s, u"<background hasImageBg='yes'><image path='lake.svg'/></background>"_s),
            u"Can't load the picture lake.svg: This is no picture that can be shown"_s },
        { slide(u"A"_s, u"<background hasImageBg='yes'><image scaleTo='3'/></background>"_s),
            u"the background needs an <image> with a path; nothing takes its place"_s },
        { slide(u"A"_s, u"<background hasImageBg='true'><image path='lake.png'/></background>"_s),
            u"the hasImageBg \"true\" is none of \"yes\", \"no\"; \"no\" takes its place"_s },
        { slide(u"A"_s, u"<pvideo type='mp4' url='sea.mp4'/>"_s), u"Can't play the film sea.mp4: There is no such film"_s },
        { slide(u"A"_s, u"<pvideo type='mp4' url='lake.wmv'/>"_s), u"Can't play the film lake.wmv: This is no film that can be played"_s },
        { slide(u"A"_s, u"<pvideo url='sea.mp4'/>"_s), u"<pvideo> needs type=\"mp4\", or the link of a video on its site"_s },
        { u"<slide layout='textTop'><titletext fontFamily='Nosuch'>A</titletext></slide>"_s, u"Nosuch not loaded!"_s },
        { u"<slide layout='textTop' titel='A'><titletext>A</titletext></slide>"_s, u"<slide> has no titel; nothing takes its place"_s },
        { u"<slide layout='textTop'><titletext>A</titletext><subtitletext fontColor='0xFFFFFF'>B</subtitletext></slide>"_s,
            u"<subtitletext> has no fontColor; nothing takes its place"_s },
        { u"<slide layout='textTop'><titletext>A <b>B</b></titletext></slide>"_s, u"<titletext> shows the words of its <b> like the others"_s },
        { chart(columns + u"sufix='%'"_s), u"<charts> has no sufix; nothing takes its place"_s },
        { gantt(u"startDate='03/04/2024' duration='3' completepercentage='40'"_s), u"<item> has no completepercentage; nothing takes its place"_s },
        { cell(u"r='0' c='0'"_s, u"<v>3</v><format typ='number'/>"_s), u"<format> has no typ; nothing takes its place"_s },
        { cell(u"r='0' c='0'"_s, u"<v>3</v><format type='number' value='%'/>"_s),
            u"the cell A1: numbers have no format \"%\"; \"0,0,0\" takes its place"_s },
        { chart(columns, u"<chart value='1' highlight='yes'/>"_s),
            u"the highlight \"yes\" is none of \"true\", \"false\"; \"false\" takes its place"_s },
        { gantt(u"startDate='03/04/2024' duration='3' completePercentage='400'"_s), u"the completePercentage \"400\" is no number from 0 to 100"_s },
        { gantt(u"startDate='03/04/2024' duration='3' isMileStone='true'"_s),
            u"the isMileStone \"true\" is none of \"1\", \"0\"; \"0\" takes its place"_s },
        { slide(u"A"_s, u"<background textBgAlfa='0.8'/>"_s), u"<background> has no textBgAlfa; nothing takes its place"_s },
        { slide(u"A"_s, u"<background textBgAlpha='.7,.7'/>"_s), {} },
        { slide(u"A"_s, u"<background textBgAlpha='.7,7'/>"_s), u"the textBgAlpha \".7,7\" is no number from 0 to 1"_s },
        { slide(u"A"_s, u"<background hasImageBg='yes'><image path='lake.png' scaleto='3'/></background>"_s),
            u"<image> has no scaleto; nothing takes its place"_s },
        { figure(u"type='number' animateId='nt1' text='3' sufix='%'"_s), u"<text> has no sufix; nothing takes its place"_s },
        { figure(u"type='number' animateId='nt1' text='3' allowNumberAnimation='false' callOutAlign='left' acceptedStyles='Solid'"_s), {} },
        { figure(u"type='number' animateId='nt1' text='3' enabled='true' startLeft='0,0'"_s), {} },
        { figure(u"type='Body' animateId='bt1' text='people'"_s), u"a diagram has no text of the type \"Body\"; nothing takes its place"_s },
        { slide(u"A"_s, u"<icon path='Nosuch' name='Nosuch'/>"_s), u"Can't load the icon resources:/icons/fxg/Nosuch.xml: There is no such file"_s },
        { slide(u"A"_s, u"<icon name='Star'/>"_s), u"<icon> needs a path; nothing takes its place"_s },
        { u"<slide layout='textTop'><titletext fontSize='42px'>A</titletext></slide>"_s, u"the fontSize \"42px\" is no number from 1 to 2000"_s },
        { u"<slide layout='textTop'><titletext fontStyle='Bold' highLightFontStyle='fat'>A</titletext></slide>"_s,
            u"the highLightFontStyle \"fat\" is none of \"regular\", \"normal\", \"bold\", \"italic\", \"bolditalic\"; \"regular\" takes its place"_s },
        { u"<slide layout='textTop'><titletext>A</titletext>B</slide>"_s, u"words need an element, such as <titletext>; nothing takes its place"_s },
        { slide(u"A"_s, u"<titletext>B</titletext>"_s), u"only its first <titletext> is shown"_s },
        { slide(u"A"_s, u"<grid/><gantt/>"_s), u"<grid> and <gantt> lie on one another, since a slide has one place for a graphic"_s },
        { chart(columns, u"<chart value='1,250'/><chart value='900'/>"_s), u"its rows have 1 to 2 values; a comma parts them, so 1,250 are two"_s },
        { chart(columns, u"<chart value='1'/><chart/>"_s), u"row 2: it has no value; 0 takes its place"_s },
        { chart(columns, {}), u"the chart has no rows"_s },
        { pile(u"images"_s, u"imagepath"_s), u"<image> has no imagepath; nothing takes its place"_s },
        { pile(u"pictures"_s, u"imagePath"_s), u"<swf> has no <pictures>; nothing takes its place"_s },
        { chart(columns + u"rangeType='custom' maxValue='15'"_s), u"the maxValue \"15\" is less than the largest value; \"20\" takes its place"_s },
        { slide(u"A"_s, u"<diagramData chartType='nonDataChart' %1 defaultNode='4 Nodes'><text text='B'/></diagramData>"_s.arg(flow)),
            u"its <metadata> has no <text type=\"title\" animateId=\"tt1\" text=\"...\"/> or the like; the design's own words take their place"_s },
        { slide(u"A"_s, u"<grid rows='2' columns='2'><tr/></grid>"_s), u"a table shows no <tr>; its cells stand in <cells>"_s },
        { highlighted(u"row 2"_s), u"the highlight's range \"row 2\" names no cells such as \"A2:D2\"; nothing takes its place"_s },
        { highlighted(u"A2:B2"_s), {} },
        { highlighted(u"B1"_s), {} },
        { highlighted(u"A2:C2"_s), u"the highlight's range \"A2:C2\" goes beyond a table of 2 rows and 2 columns"_s },
        { cell(u"r='2' c='0'"_s, u"<v>1</v>"_s), u"the cell A3 has no place in a table of 2 rows and 2 columns"_s },
        { cell(u"r='2' c='0'"_s, u"<v>1</v></cell><cell r='0' c='2'><v>1</v>"_s),
            u"the cell A3 and 1 more have no place in a table of 2 rows and 2 columns"_s },
        { cell(u"r='1' c='0' loc='B2'"_s, u"<v>1</v>"_s), u"the cell A2 has the loc \"B2\", but its r and c tell its place"_s },
        { cell(u"r='1' c='0'"_s, u"<v>1</v><fnt s='20'/>"_s), u"<cell> has no <fnt>; nothing takes its place"_s },
        { cell(u"r='1' c='0'"_s, u"<v>03/14/2027</v><format type='date' value='dd/mm/yyyy'/>"_s),
            u"the cell A2: dates have no format \"dd/mm/yyyy\", but one such as \"DD/MM/YYYY\""_s },
        { cell(u"r='1' c='0'"_s, u"<v/><f>=SUM(B1:B2))*2</f>"_s),
            u"the cell A2: =SUM(B1:B2))*2 closes a bracket that it hasn't opened; it counts without that"_s },
        { cell(u"r='1' c='0'"_s, u"1"_s), u"the cell A2 has its text in no <v>; nothing takes its place"_s },
        { cell(u"r='1' c='0'"_s, u"<v>1</v><f>=1</f><format type='number' value='.0' taken='.0'/>"_s), {} }, // as a formula leaves it
        { cell(u"r='1' c='0'"_s, u"<v>1</v><format type='money'/>"_s), u"the cell A2: there is no format \"money\"; \"text\" takes its place"_s },
        { cell(u"r='1' c='0'"_s, u"<v/><f>=SUMM(B1)</f>"_s), u"Formula parser failed : There is no such function in =SUMM(B1)"_s },
        { slide(u"A"_s, u"<gantt><item/></gantt>"_s), u"a plan shows no <item>; its tasks stand in <data>"_s },
        { gantt(u"startDate='03/04/2024' duration='3' predecessor='Dig'"_s),
            u"task 1: the predecessor \"Dig\" is no row of another task; it waits for none"_s },
    };
    // Inside the loop the name slide is the XML of the case and hides the function that builds
    // slides.
    for (const auto& [slide, line] : cases) {
        // Names the slide in the message of a failure, as the cases share these few lines of code.
        SCOPED_TRACE(qPrintable(slide));
        // Cases leave out the prefix, which is the same for all of them, and it is added only
        // where a line is expected.
        const QStringList expected = line.isEmpty() ? QStringList() : QStringList { u"slide 2: "_s + line };
        EXPECT_EQ(linesOf(slide), expected);

        // The slide is cleared by force, left and shown again, so that it has to be built anew.
        // The log isn't emptied in between, so a fault told a second time would appear as a second
        // line.
        viewer->show().slide()->forcedClear();
        rehearsal->showSlide(0);
        rehearsal->showSlide(1);
        EXPECT_EQ(logged, expected);
    }
}

// Checks the lines that depend on the room in a table: text too long for its cell, and a column
// too narrow for a word or number.
TEST_F(AuthorLog, ACellThatCutsItsTextGivesALine)
{
    const auto linesOfCell = [this](const QString& text) {
        return linesOf(slide(u"A"_s, u"<grid rows='15' columns='4'><cells><cell r='1' c='0'><v>%1</v></cell></cells></grid>"_s.arg(text)));
    };
    // Once, the sentence fits in the cell; nine times in a row it must not.
    EXPECT_EQ(linesOfCell(u"Water from the hills"_s), QStringList());
    const QStringList lines = linesOfCell(u"Water from the hills "_s.repeated(9));
    // An assertion and not an expectation, because first() below needs a list that isn't empty.
    ASSERT_EQ(lines.size(), 1);
    // Only the beginning is compared, since how much of the text the line quotes is not what this
    // test is about.
    EXPECT_TRUE(lines.first().startsWith(u"slide 2: the cell A2 has no room for its whole text; \"Water from"_s)) << qPrintable(lines.first());

    // The first column gets an equal share in whole percent: 100 / 9 gives 11 and 100 / 15 gives
    // 6. The text is filled in last, after the numbers.
    const auto linesIn = [this](int columns, const QString& text) {
        return linesOf(slide(u"A"_s,
            u"<grid rows='4' columns='%1'><cells><cell r='1' c='0'><v>%3</v></cell></cells>"
            "<columns><column index='0' per='%2'/></columns></grid>"_s.arg(columns)
                .arg(100 / columns)
                .arg(text)));
    };
    // The amount has a space in it and is still named whole in the line, like the single word.
    // Both fit at 11 percent and neither does at 6.
    for (const QString& text : { u"$ 10,822.50"_s, u"Strengths"_s }) {
        EXPECT_EQ(linesIn(9, text), QStringList());
        EXPECT_EQ(linesIn(15, text), QStringList { u"slide 2: the cell A2 is too narrow for \"%1\""_s.arg(text) });
    }
}

// Checks attributes of <slides> and elements beside the slides, which belong to no slide.
TEST_F(AuthorLog, WhatLiesOutsideTheSlidesIsOfTheDocument)
{
    EXPECT_EQ(linesOf(slide(u"A"_s), u"theme='com.serevo.blue'"_s), QStringList()); // an old name
    EXPECT_EQ(linesOf(slide(u"A"_s), u"theme='com.orvane.bleu'"_s),
        QStringList { u"document: there is no theme \"com.orvane.bleu\"; \"com.orvane.red\" takes its place"_s });
    // The first two elements are known here and stay silent. <Slide> with a capital is not taken
    // for a <slide>.
    EXPECT_EQ(linesOf(slide(u"A"_s) + u"<additionalcontent/><masterslides/><Slide/>"_s),
        QStringList { u"document: there is no element <Slide>; nothing takes its place"_s });
    // The attribute is written in small letters, so slideWidth counts as unknown and is not read
    // as a width.
    EXPECT_EQ(linesOf(slide(u"A"_s), u"slideWidth='1280'"_s), QStringList { u"document: <slides> has no slideWidth; nothing takes its place"_s });
    // A unit makes both numbers unreadable, yet there is one line for the pair, because the two
    // sizes are used or replaced together.
    EXPECT_EQ(linesOf(slide(u"A"_s), u"slidewidth='1280px' slideheight='720px'"_s),
        QStringList { u"document: slidewidth and slideheight are needed both, as numbers of pixels; 1024 and 768 take their place"_s });
}

// Checks that a document with a great many faults is cut short, both in its lines and in the fonts
// it asks for.
TEST_F(AuthorLog, EndsBeforeItKeepsPeopleWaiting)
{
    QString elements, fonts;
    // Each turn makes a new name, so that no two elements or fonts are the same and all of them
    // count. 1100 is a little above the limit of 1000 lines.
    for (int i = 0; i < 1100; ++i) {
        elements += u"<a%1/>"_s.arg(i);
        fonts += u"<note fontFamily='None%1'/>"_s.arg(i);
    }
    const QStringList faults = linesOf(slide(u"A"_s, elements));
    // A thousand lines and one more, which says that the rest is left out.
    EXPECT_EQ(faults.size(), 1001);
    EXPECT_EQ(faults.last(), u"The document has more faults than are told here"_s);
    // Looks for the one line about fonts and allows others, as the <note> elements may give lines
    // of their own.
    EXPECT_TRUE(linesOf(slide(u"A"_s, fonts)).contains(u"document: there are more fonts than can be loaded"_s));
}
