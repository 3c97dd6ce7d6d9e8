/*
 * Tries out the building blocks of charts: callouts, connectors, stretching artwork, and the
 * smallest item that the line, picture and pie families can draw. Point, Cell and Slice each
 * supply hiding, playing and drawing for one item. SeriesOf and ChartOf plug them into their
 * families by overriding the factory methods, so a chart makes its series and a series makes its
 * items. addChart() feeds such a chart with the data from waterUse() and lets a click play it.
 * fillChartPartsPage() prepares the resources and declarations before it adds the cards.
 */
#include "charts/animation/animation_manager.h"
#include "charts/families/line/base_line_chart.h"
#include "charts/families/pie/base_pie_series.h"
#include "charts/families/real_object/base_real_object_column_chart.h"
#include "charts/model/resource_setup.h"
#include "charts/parts/fxg_shape.h"
#include "charts/view/core/declarations.h"
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "runtime/asset/resource_set.h"
#include "runtime/event/input_events.h"

namespace rillex::gallery {

using namespace charts;

namespace {

// --- The least that a type of each family draws

class Point : public BaseLineSeriesItemTavro {
    void hideItem() override
    {
        // The base goes first, then the parts that this item adds. With the interpolation value at
        // 0, drawChartItem() leaves the point empty, which is the state that playAnimation()
        // starts from.
        BaseLineSeriesItemTavro::hideItem();
        setNumPointInterpolateValue(0);
        _chartCallout->hideAnimation(0);
        hideItemComplete();
    }
    void playAnimation() override
    {
        BaseLineSeriesItemTavro::playAnimation();
        showValueCallout(0.3);
        // The tween finds the property by its name, so the text has to match the property exactly.
        // It runs evenly from the current value to 1, and animationComplete() is called at its
        // end.
        tween(this, 0.35, { { u"numPointInterpolateValue"_s, 1 } }, { .ease = ease::linear, .onComplete = { this, &Point::animationComplete } });
    }
    void drawChartItem() override
    {
        Graphics& graphics = spChartItem->graphics();
        graphics.clear();
        // The graphics have been cleared by now, so a value of 0 leaves nothing on show, neither
        // dot nor line.
        if (numPointInterpolateValue() == 0)
            return;
        // The line grows from this point along its segment as the value rises to 1. Points of the
        // last series have nothing to lead to, so the line ends where it begins and only the dot
        // shows.
        const QPointF end = isLastSeries ? point() : segment().pointAt(numPointInterpolateValue());
        graphics.setLine(2, colors::faint);
        graphics.moveTo(point().x(), point().y());
        graphics.lineTo(end.x(), end.y());
        graphics.setNoLine();
        // The dot comes after the line and so covers its beginning.
        graphics.beginFill(color());
        graphics.drawCircle(point().x(), point().y(), 4);
    }
};

class Cell : public BaseRealObjectColumnSeriesItemTavro {
    void hideItem() override
    {
        // The callout is hidden apart from the item, because AnimationManager::hide() is given the
        // item alone. playAnimation() leaves the way back to the item's own animation manager.
        BaseRealObjectColumnSeriesItemTavro::hideItem();
        _chartCallout->hideAnimation(0);
        AnimationManager::hide(*this);
    }
    void playAnimation() override { animationManager()->playAnimation(); }
    void drawChartItem() override
    {
        // The square root makes the area, not the radius, follow the value. In a cell 100 wide the
        // largest value gets a radius of 50, and a quarter of it gets 50 * 0.5 = 25, a circle with
        // a quarter of the area.
        const double radius = width() / 2 * std::sqrt(numValue() / _numMaxSeriesValue);
        spChartItem->graphics().redraw([&](Graphics& graphics) {
            graphics.beginFill(colors::ground);
            graphics.drawRect(0, 0, width(), height());
            graphics.beginFill(color());
            // The centre is one radius above the bottom edge, so circles of different sizes rest
            // on the same line.
            graphics.drawCircle(width() / 2, height() - radius, radius);
        });
    }
};

class Slice : public BasePieSeriesItemTavro {
    void hideItem() override
    {
        BasePieSeriesItemTavro::hideItem();
        hideInCenter();
    }
    void playAnimation() override { animationManager()->playAnimation(); }
    void drawGraphic(Graphics& graphics) const override
    {
        // The path starts at the centre, so arcTo() first draws a straight edge out to the arc.
        // The fill closes the other edge.
        QPainterPath sector(centerPoint());
        // The empty rectangle at the centre grows by the radius on each side into the square
        // around the circle. Qt counts angles counterclockwise, and the minus signs turn that
        // round: a start of 0 and an angle of 90 sweep from three o'clock down to six.
        sector.arcTo(QRectF(centerPoint(), centerPoint()).adjusted(-radius(), -radius(), radius(), radius()), -startAngle(), -angle());
        graphics.addPath(sector);
    }
    void drawChartItem() override
    {
        spChartItem->graphics().redraw([this](Graphics& graphics) {
            // drawGraphic() adds the path alone, so the fill has to be chosen before it is called.
            graphics.beginFill(color());
            drawGraphic(graphics);
        });
    }
};

// Gives a series family the item type that it is to create; everything else stays with the family.
template <typename Family, typename Item>
class SeriesOf : public Family {
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<Item>(); }
};

class Slices : public SeriesOf<BasePieSeriesTavro, Slice> {
    void resize() override
    {
        BasePieSeriesTavro::resize();
        // The slices are placed after the base has resized, so that they follow the new size.
        placeSlices();
    }
};

// The same step one level up: the chart family learns which series to create.
template <typename Family, typename Series>
class ChartOf : public Family {
    Ref<BaseSeries> chartItemInstance() const override { return make<Series>(); }
};

using Line = ChartOf<BaseLineChartTavro, SeriesOf<BaseLineSeriesTavro, Point>>;
using Pictures = ChartOf<BaseRealObjectColumnChartTavro, SeriesOf<BaseRealObjectColumnSeriesTavro, Cell>>;
using Pie = ChartOf<BaseChart, Slices>;

// --- Cards

Ref<VOChartData> waterUse(const QString& layout, const QString& animation, QSize size, bool isSingleSeries)
{
    // The names and values sit in the XML itself, so every chart on the page shows the same five
    // rows and differs only in type, layout, animation and size.
    const Xml rows = parseXml(uR"(<charts chartName="barSimpleRectangle" rangeType="nearby">
        <chart name="Shower" value="46"/><chart name="Toilet" value="33"/><chart name="Laundry" value="18"/>
        <chart name="Kitchen" value="12"/><chart name="Garden" value="26"/></charts>)"_s);
    const auto data = make<VOChartData>();
    data->chartSwitchData = ChartsUtil::getChartMetadata(rows, false);
    data->xmlChartTheme = readResourceXml(u"componentThemes/mnoHighlightWhitebgBlue.xml"_s);
    data->setDataProvider(rows);
    data->setAnimation(animation);
    data->voProperties.hasAxis = false;

    const auto style = make<VOChartStyle>();
    style->isSingleSeriesChart = isSingleSeries;
    style->areaPercentage = 90;
    style->setLayoutName(layout);
    style->setOverWriteShowValue(true);
    style->updatedChartSize(size.width(), size.height());
    style->setStyle({});
    // The style is stored when its layout, size and flags are complete. addChart() later places
    // the chart by the area found in data->voStyles.
    data->storeStylesData(style);
    return data;
}

template <typename Chart>
void addChart(Sheet& sheet, const QString& caption, const QString& layout, const QString& animation)
{
    // Pies get a taller card, 480 instead of 300, and are the only charts marked as a single
    // series.
    const bool isPie = std::same_as<Chart, Pie>;
    const int columns = 3;
    const QSize size(toInteger(Sheet::widthOf(columns)), isPie ? 480 : 300);
    const Ref<VOChartData> data = waterUse(layout, animation, size, isPie);
    BaseChart* chart = sheet.addCard(caption + u"; a click plays it"_s, columns, size.height())->addChild(make<Chart>());
    // The order matters: the chart is set up, then given its data, and only then placed in the
    // content area that belongs to that data.
    chart->initiator();
    chart->updateDisplay(data);
    chart->place(data->voStyles->backgroundContentArea);
    // The chart listens to itself, so a click anywhere on it plays its own animation again.
    chart->addEventListener(PointerEvent::Click, { chart, &BaseChart::playAnimation });
}

void addCallouts(Sprite& card)
{
    const QStringList along { u"top"_s, u"middle"_s, u"bottom"_s };
    const QStringList across { u"left"_s, u"center"_s, u"right"_s };
    // A pointer on the left or right side can sit at the top, middle or bottom of it; one on the
    // top or bottom side can sit left, centre or right. That makes four columns of three callouts.
    const std::pair<QString, QStringList> sides[] { { u"left"_s, along }, { u"right"_s, along }, { u"top"_s, across }, { u"bottom"_s, across } };
    for (int column = 0; const auto& [side, places] : sides) {
        for (int row = 0; const QString& place : places) {
            auto* callout = card.addChild(make<BaseSimpleCallout>());
            callout->initiator();
            callout->setColor(colors::deepWater);
            callout->setCornerRadius(8);
            callout->setPadHorizantal(4);
            callout->setPadVertical(10);
            callout->arrow(true);
            callout->updateProperties({ .pointerSide = side, .calloutVPos = place });
            // The row moves on inside this expression, so it may be used only once per callout.
            // Column 2 and row 1 give x = 10 + 232 = 242 and y = 12 + 68 = 80.
            callout->place(QRectF(10 + 116 * column, 12 + 68 * row++, 88, 40));
            const auto text = label(side + u' ' + place, 12, 0xffffff);
            callout->setTextLabel(text);
            // The content area is read after place(), when the callout has its size. The text is
            // centred across it and starts at its top.
            text->move(callout->contentArea()->center().x() - text->width() / 2, callout->contentArea()->top());
        }
        ++column;
    }
}

void addConnectors(Sprite& card)
{
    for (double y = 8; const QString& style : { u"solid"_s, u"dash"_s, u"dot"_s }) {
        // The lines have one corner, two corners and none. The last begins with the same point
        // twice, which tries a stretch of zero length.
        const QList<QPointF> lines[] { { { 4, y + 48 }, { 4, y }, { 120, y } }, { { 170, y }, { 170, y + 24 }, { 280, y + 24 }, { 280, y + 48 } },
            { { 330, y + 24 }, { 330, y + 24 }, { 440, y + 24 } } };
        for (const QList<QPointF>& points : lines) {
            auto* connector = card.addChild(make<Connector>());
            connector->setData({ .color = colors::ink, .style = style, .points = points });
            // Hidden at once, so that showAnimation() starts from nothing.
            connector->hideAnimation(0);
            connector->showAnimation(1);
        }
        y += 70;
    }
}

void addShapes(Sprite& card)
{
    // Each piece of artwork appears in two sizes with different proportions, which shows which
    // parts stretch and which keep their shape. The lowest ones end at 210, the height of the
    // card.
    const std::pair<QString, QRectF> shapes[] {
        { u"pipeAcross"_s, { 0, 0, 100, 20 } },
        { u"pipeAcross"_s, { 0, 32, 300, 40 } },
        { u"cardFrame"_s, { 0, 90, 60, 60 } },
        { u"cardFrame"_s, { 76, 90, 224, 120 } },
        { u"bottleDown"_s, { 330, 120, 40, 90 } },
        { u"bottleDown"_s, { 390, 0, 56, 210 } },
    };
    for (const auto& [name, place] : shapes) {
        auto* shape = card.addChild(make<FXGShape>());
        shape->setData(readResourceXml(u"chartResources/shapes/%1.xml"_s.arg(name)));
        shape->move(place.x(), place.y());
        shape->updateDisplayItems(place.width(), place.height());
    }
}

} // namespace

void fillChartPartsPage(Stage& stage)
{
    // Both calls come before any card: the shapes and the chart theme are read from the resources,
    // and the charts rely on their declarations.
    useResourceSet();
    declareCharts();
    Sheet* sheet = Sheet::open(stage, u"Parts of charts"_s);
    addCallouts(*sheet->addCard(u"Callouts, by their pointer's side and place"_s, 2, 210));
    addConnectors(*sheet->addCard(u"Connectors: solid, dashed and dotted"_s, 2, 210));
    addShapes(*sheet->addCard(u"Artwork that stretches across, both ways and down"_s, 2, 210));

    addChart<Line>(*sheet, u"The points of a line"_s, u"lineCallouts"_s, u"drawLine"_s);
    addChart<Pictures>(*sheet, u"The cells of pictures"_s, u"objectCallouts"_s, u"grow"_s);
    addChart<Pie>(*sheet, u"Slices with callouts"_s, u"pieCallout"_s, u"slices"_s);
    addChart<Pie>(*sheet, u"Slices with connectors"_s, u"pieConnector"_s, u"slices"_s);
    addChart<Pie>(*sheet, u"Slices with dots"_s, u"pieSimple"_s, u"slices"_s);
}

} // namespace rillex::gallery
