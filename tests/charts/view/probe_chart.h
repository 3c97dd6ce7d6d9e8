/*
 * Puts a bare chart type named probeChart into the model, so that tests can drive the base chart
 * and series classes and read back what these asked of their items. A test fills in the static
 * script first, then calls drawProbe(); views and series copy the multi-line flag and the play
 * orders in their constructors, so a later change to those reaches only what is built after it.
 * Items append to script.steps, which thus holds the order of hiding and playing as text.
 */
#pragma once

#include "charts/chart_stage.h"
#include "charts/view/series/base_multi_series.h"
#include "charts/view/series/base_single_series.h"

namespace rillex::charts {

struct ProbeScript {
    PlayOrder hideOrder {}, showOrder {};
    bool isSingle = false, isMultiLine = false, isBars = false;
    QStringList steps {}; // "h0.1": the second item of the first row hides; "p": plays
};

// A type with nothing but the bases. Its items write down what they are asked, and take a second to enter.
class ProbeStage : public ChartStage {
protected:
    inline static ProbeScript script;

    struct Item : BaseSeriesItem {
        using BaseSeriesItem::bmpdPattern;
        using BaseSeriesItem::loadPatternImage;
        using BaseSeriesItem::strImageName;
        void hideItem() override
        {
            BaseSeriesItem::hideItem();
            script.steps += u"h%1.%2"_s.arg(_indexSeries).arg(_index);
            // Hiding is over within this call, while playAnimation() reports its end only when its
            // tween completes.
            hideItemComplete();
        }
        void playAnimation() override
        {
            script.steps += u"p%1.%2"_s.arg(_indexSeries).arg(_index);
            tween(this, numMaxTweenDuration(), { { u"numAnimationPosition"_s, 1 } }, { .onComplete = { this, &Item::animationComplete } });
        }
        QRectF inlineEditorBounds() const override { return { toStage({ 0.9, 0.5 }), QSizeF(40.7, 40.2) }; }
    };
    template <typename Base>
    struct Series : Base {
        Series() { this->blnMultiLineAnimation = script.isMultiLine; }
        Ref<BaseSeriesItem> seriesItemInstance() const override { return make<Item>(); }
        void resize() override
        {
            Base::resize();
            // Each item gets the whole area of the series, not a share of it; at an invalid size
            // the list is empty and no item is touched.
            for (BaseSeriesItem* item : this->isValidSize() ? this->arrItems : decltype(this->arrItems)())
                item->setSize(this->width(), this->height(), Force::Yes);
        }
        void inlineDataEditBeginHandler(VODataChange& change) override { change.numValue = dragged; }
    };
    struct View : BaseChart {
        View()
        {
            hideOrder = script.hideOrder;
            showOrder = script.showOrder;
            blnMultiLineAnimation = script.isMultiLine;
        }
        Ref<BaseSeries> chartItemInstance() const override
        {
            // The cast is needed: the two branches make references to different types, and ?:
            // wants a common one.
            return script.isSingle ? Ref<BaseSeries>(make<Series<BaseSingleSeries>>()) : make<Series<BaseMultiSeries>>();
        }
        Arrangement arrangement() const override { return script.isBars ? Arrangement::Bars : Arrangement::Columns; }
    };
    inline static std::optional<double> dragged; // the value that a drag ends with

    ProbeStage()
    {
        // Both are static and outlive the fixture, so without this one test's flags and steps
        // would show up in the next.
        script = {};
        dragged.reset();
        ChartDeclarations::declare<View>(u"probe"_s);
        prepend(model.xmlChartGlusterList, "<map id='probe' layoutName='probe' animation='grow' defaultStyle='basicStyle' stylesList='risingTide'/>");
        prepend(model.xmlChartDisplayList, "<category><chart name='probeChart' layoutList='probe'/></category>");
    }

    void drawProbe(const QByteArray& type, const QByteArray& layout, const QList<QByteArray>& values, const QByteArray& attributes = {})
    {
        // type is pasted into the same attribute list, so it must not repeat an attribute named
        // here, which XML forbids.
        addType("probeChart",
            "minAllowedSeries='1' maxAllowedSeries='12' maxAllowedSeriesItems='4' classPath='" + ChartDeclarations::pathOf(u"probe"_s).toUtf8() + "' "
                + type);
        prepend(model.xmlLayoutList, "<layout name='probe'>" + layout + "</layout>");
        draw("chartName='probeChart' " + attributes, rowsOf(values), { 800, 400 });
    }
};

} // namespace rillex::charts
