/*
 * Turns pasted text and tables into the document's XML. createDefaulChart has chartOf build a
 * chart from the table's rows and gives it to the stack editor or to the current slide. The two
 * other methods only convert, an outline into slides and a table into a flat list of cells, and
 * leave the use of the result to their caller.
 */
#include "custom/model/guid.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "presentation/document/data_helper.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/i_slide.h"
#include "presentation/themes/jq_utils.h"

namespace rillex::presentation {

using namespace Constants;

static Xml chartOf(const custom::VOPasteClipboard& paste, const XmlList& highlights)
{
    // Rows after the seventh are dropped.
    constexpr int mostRows = 7;
    // A component type that is not in this table becomes a pie chart.
    static const QHash<QString, QString> chartNames { { u"barChart"_s, u"barHorizontalChart"_s }, { u"columnChart"_s, u"barVerticalChart"_s } };

    Xml chartData = Xml::element(STR_NODE_CHART);
    Xml charts = chartData.append(parseXml(uR"(<charts prefix="" suffix="" format="1,000" showAxisTitle="true" xAxis="" yAxis=""/>)"_s));
    charts.setAttribute(u"chartName"_s, chartNames.value(paste.strSubComponentType, u"pieChart"_s));
    charts.setAttribute(u"chartType"_s, CHART_TYPE_NORMAL);

    // What a row lacks stays as in the row before.
    Xml row = DataHelper::instance().getXmlCharts();
    for (const QStringList& cells : paste.arrTableRowData.mid(0, mostRows)) {
        if (!cells.isEmpty())
            row.setAttribute(u"name"_s, cells.first());
        // Each further cell overwrites the value, so the last one counts: "Sales", "10", "20"
        // gives 20. Prefix and suffix belong to the whole chart, and a cell without them leaves
        // the earlier ones in place.
        for (const QString& cell : cells.mid(1)) {
            const auto [value, prefix, suffix] = JQUtils::getValideChartValue(cell);
            row.setAttribute(u"value"_s, value);
            if (!prefix.isEmpty())
                charts.setAttribute(u"prefix"_s, prefix);
            if (!suffix.isEmpty())
                charts.setAttribute(u"suffix"_s, suffix);
        }
        // Read before the row is appended, the count of children is this row's index, 0 for the
        // first, so highlights are matched to rows by position.
        row.setAttribute(u"highlight"_s, highlights.value(charts.childCount()).attribute(u"highlight"_s));
        // A copy is appended because the same row is changed again in the next round.
        charts.append(row.copy());
    }
    return chartData;
}

void JQUtils::createDefaulChart(const custom::VOPasteClipboard* paste, const Xml& highlights)
{
    if (!paste || !paste->isValidTableData())
        return;
    const Xml chart = chartOf(*paste, highlights.elements());
    const EngineHost& host = JQModel::instance().main();
    if (host.isStackEditorView()) {
        if (HostStackEditor* editor = host.stackEditorInstance())
            editor->insertChart(chart);
        // Leaves even when there is no editor instance, so in this view the chart does not end up
        // on a slide.
        return;
    }
    // If the current view is not a slide, nothing is inserted.
    const ISlide* slide = host.editorInstance() ? as<ISlide>(host.editorInstance()->getCurentSlide()) : nullptr;
    if (slide && host.editorView())
        host.editorView()->insertChart(chart, slide->id());
}

Xml JQUtils::clipBoardToXml(const QString& text)
{
    constexpr int mostPoints = 3;
    Xml slides = DataHelper::instance().getMainDocXml();
    // Empty lines are kept and make slides with an empty title, also after a final line break.
    for (const QString& line : text.split(u'\n')) {
        const QStringList cells = line.split(u'\t');
        Xml slide = slides.append(DataHelper::instance().getSlideXml());
        slide.child(u"title"_s).setText(cells.first());
        // A line with the cells A, b, c, d, e gives the title A and the points b, c and d; the
        // rest is dropped. A line without a tab gets no points node here.
        for (const QString& point : cells.mid(1, mostPoints))
            slide.ensureChild(u"points"_s).append(u"point"_s).setText(point);
        if (cells.size() == 1)
            slides.setAttribute(STR_ATTRIBUTE_ID, custom::GUID::create());
    }
    return slides;
}

QStringList JQUtils::getClipBoardTextData(const custom::VOPasteClipboard& paste)
{
    QStringList cells;
    // The bounds of the rows are lost: a, b and then c become a, b, c.
    for (const QStringList& row : paste.arrTableRowData)
        cells += row;
    return cells;
}

} // namespace rillex::presentation
