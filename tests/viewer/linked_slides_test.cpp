/*
 * Walks step by step through a talk whose chart captions name other slides, and checks which
 * slides lie over the chart after each step. LinkedSlides first changes the chart lists of the
 * shared ChartModel, so that the chart uses a type with another id, and puts them back at the end.
 * A walk goes on until no step is left and joins the titles visible at each stop into one string.
 */
#include "charts/model/chart_model.h"
#include "charts/model/resource_setup.h"
#include "viewer/viewer_fixture.h"

using namespace rillex;
using namespace rillex::viewer;

namespace {

// Real charts: plain columns, under the id of a type whose rows fade.
struct LinkedSlides : ViewerFixture {
    LinkedSlides()
    {
        layOverResources({});
        charts::useResourceSet();
        // Saved after useResourceSet, so the destructor returns to the lists of the resource set,
        // without the two entries put in front below.
        types = model.xmlChartTypes;
        list = model.xmlChartList;
        Xml type = model.chartType(u"barVerticalChart"_s).copy();
        type.setAttribute(u"id"_s, u"silverCoinVerticalChart"_s);
        model.xmlChartTypes.prepend(type);
        model.xmlChartList.prepend(parseXml(u"<chart name='barSimpleRectangle' className='silverCoinVerticalChart'/>"_s));
    }
    ~LinkedSlides() override
    {
        model.xmlChartTypes = types;
        model.xmlChartList = list;
    }

    static QString chartSaying(const QString& first, const QString& second)
    {
        return uR"(<chartData><charts chartType="normalChart" chartName="barSimpleRectangle"><chart name="a" value="1" highlight="true" caption="%1"/>
            <chart name="b" value="2" highlight="true" caption="%2"/></charts></chartData>)"_s.arg(first, second);
    }
    static QString linked(const QString& title, const QString& more = {})
    {
        return slide(title, more).replace(u"<slide "_s, u"<slide mode='highlight' "_s);
    }
    QString shown()
    {
        QStringList texts;
        for (const QString& text : { u"Main"_s, u"Words"_s, u"Detail"_s, u"Inner"_s }) {
            if (placeOf(text))
                texts += text;
        }
        return texts.join(u' ');
    }

    charts::ChartModel& model = charts::ChartModel::instance();
    XmlList types, list;
};

TEST_F(LinkedSlides, OpenOverTheChartAndTakeItsSteps)
{
    open(slide(u"Main"_s, chartSaying(u"slideid::Words"_s, u"slideid::Detail"_s)) + u"<additionalcontent><highlightslides>"_s + linked(u"Words"_s)
        + linked(u"Detail"_s, chartSaying(u"Inner"_s, u"slideid::Main"_s)) + u"</highlightslides></additionalcontent>"_s);
    rehearsal->finishStep();
    const auto walk = [this](Direction direction) {
        QStringList seen;
        // Twelve stops are twice the six expected, so a walk that went round in circles would
        // still end, and fail.
        while (seen.size() < 12 && rehearsal->step(direction)) {
            rehearsal->finishStep();
            // "Main Words" becomes "Words", while "Main" alone has no space after it and stays.
            seen += shown().remove(u"Main "_s);
        }
        return seen.join(u',');
    };
    EXPECT_EQ(walk(Direction::On), u"Words,Detail,Detail Inner,Detail,Detail,Main");
    EXPECT_EQ(walk(Direction::Back), u"Detail,Detail,Detail Inner,Detail,Words,Main");
    EXPECT_EQ(logged, QStringList());
}

} // namespace
