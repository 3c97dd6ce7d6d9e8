/*
 * Highlights the stretch between two rows of a chart with a translucent band and a caption. While
 * the band grows from the left, the value badges of the rows in it fade out; hiding shrinks the
 * band to the right and brings them back. The band is measured anew for each frame, so it follows
 * the rows if they move.
 */
#include "charts/highlight/area_highlight.h"

#include "charts/highlight/text_callout.h"
#include "charts/view/series/base_series.h"

namespace rillex::charts {

namespace {

const QString bandTween = u"band"_s;

Ease strong()
{
    return ease::named(u"Strong.easeInOut"_s);
}

} // namespace

void AreaHighlight::show()
{
    // At index 0 the band lies behind the other children.
    if (!spHighlightArea)
        spHighlightArea = addChildAt(make<Shape>(), 0);
    fadeBadges(0, _duration / 2);
    tweenSteps(spHighlightArea, bandTween, _duration, { this, [this](double part) { drawBand(0, part); } }, awaited({ .ease = strong() }));
}

// It shrinks towards its right end.
void AreaHighlight::hide()
{
    // Everything waits for the first half. With a duration of 1 the band shrinks from 0.5 to 1,
    // and the badges are back at 0.9.
    const double half = _duration / 2;
    fadeBadges(1, 0.4 * _duration, half);
    tweenSteps(spHighlightArea, bandTween, half, { this, [this](double part) { drawBand(part, 1); } }, awaited({ .delay = half, .ease = strong() }));
}

void AreaHighlight::restore()
{
    BaseHighlight::restore();
    if (!spHighlightArea)
        return;
    // The tween draws on the shape, so it has to end before the shape goes.
    stopTweens(spHighlightArea);
    dispose(spHighlightArea);
    fadeBadges(1, 0);
}

// Near the middle of the band, or the end of it that is near the chart's edge.
Ref<TavroChartCallout> AreaHighlight::createCallout()
{
    const Ref<TextCallout> caption = addCaption(_voData->highlightText.value(0));
    const QRectF area = band();
    const QRectF content = _voData->voStyles->backgroundContentArea;
    double x = std::trunc(area.center().x() - caption->width() / 2);
    if (x < content.x())
        x = area.left();
    else if (x + caption->width() > content.width())
        x = area.right() - caption->width();
    caption->setX(x);
    caption->stepAside();
    return caption;
}

// From the first row's point to the last one's.
QRectF AreaHighlight::band() const
{
    // The first row must exist, while a missing last one gives an empty band. Top and height are
    // the last row's.
    const CustomSprite* first = row(rowOfStep(0));
    const auto* last = as<BaseSeries>(row(rowOfStep(1)));
    if (!last)
        return {};
    const double left = first->rectBounds().center().x();
    return { left, last->y() + last->childTop(), last->rectBounds().center().x() - left, double(last->childUsedH()) };
}

// The ends are fractions of the band: on one 200 wide at 50, 0.25 to 1 draws 150 from 100.
void AreaHighlight::drawBand(double begin, double end)
{
    const QRectF area = band();
    spHighlightArea->graphics().redraw([&](Graphics& graphics) {
        graphics.beginFill(_voData->voThemes.voHighlight.highlightItemColor, 0.3);
        graphics.drawRect(toInteger(area.x() + begin * area.width()), area.y(), toInteger((end - begin) * area.width()), area.height());
        graphics.endFill();
    });
}

void AreaHighlight::fadeBadges(double alpha, double seconds, double delay)
{
    for (int index = rowOfStep(0); index <= rowOfStep(1); ++index) {
        const BaseSeriesItem* point = itemsOf(index).value(0);
        if (DisplayObject* badge = point ? point->spBgTxtValue() : nullptr) {
            // A fade that is still running would pull the same alpha the other way.
            stopTweens(badge, u"alpha"_s);
            tween(badge, seconds, { { u"alpha"_s, alpha } }, awaited({ .delay = delay, .ease = strong() }));
        }
    }
}

} // namespace rillex::charts
