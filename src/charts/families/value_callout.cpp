/*
 * Creates the coloured badge behind a value, enters it with the chart's data under the item's
 * series, and sizes text and badge as one.
 */
#include "charts/families/value_callout.h"

#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

Ref<BaseSimpleCallout> makeValueCallout(const BaseSeriesItem& item, Sprite& parent, const QString& pointerSide)
{
    const auto callout = make<BaseSimpleCallout>();
    parent.addChild(callout)->initiator();
    item.voData()->addSerialCallout(callout, item.indexSeries());
    callout->setPadVertical(20);
    callout->setPadHorizantal(10);
    callout->setColor(item.color());
    callout->updateProperties({ .pointerSide = pointerSide, .calloutVPos = ChartConstants::positionCenter });
    return callout;
}

QSize fitValueToCallout(TextFieldSprite& value, BaseSimpleCallout* callout, QSize room)
{
    // A text of 40 by 20 with a room of 40 by 4 gets a box of 80 by 24 and a corner radius of 18.
    // The box is returned even without a badge.
    const QSize box = QSize(value.textWidth(), value.textHeight()) + room;
    value.setSize(box.width(), box.height());
    if (callout) {
        callout->setTextValue(&value);
        callout->setCornerRadius(box.height() * 0.75);
        callout->setSize(box.width(), box.height());
    }
    return box;
}

} // namespace rillex::charts
