/*
 * Adapts the look of a line chart in three places: where its tips stand, how its point markers are
 * drawn and what lies behind a tip's text. The marker reads the ChartHit it is given each time it
 * draws, so colour and size follow the state of the point. PopupUsageChart hands the marker and
 * the tip to the chart through factories.
 */
#include "app/screens/usage/custom_line_chart.h"

#include "custom/model/editor_model.h"
#include "runtime/object/properties.h"

namespace rillex::app {

// A tip that would reach beyond the chart moves back into it, and one that would hide the hours stands above its point.
void CustomLineChart::positionAllDataTips()
{
    for (const Ref<ChartTip>& tip : tips()) {
        // The tip must have its final size before its width and height are used below.
        tip->validateNow();
        const QPointF point = tip->hit()->position;
        // With the plot's bottom at 200, a tip 30 high at a point with y 180 would end at 210, so
        // it goes up to 150.
        const double y = point.y() + tip->height() > plot().bottom() ? point.y() - tip->height() : point.y();
        tip->move(std::min(point.x(), width() - tip->width()), std::max(0.0, y));
    }
}

// --- The marker

void CustomCircleRenderer::setData(const Value& data)
{
    if (data == _data)
        return;
    _data = data;
    invalidateDisplayList();
}

const PropertyTable& CustomCircleRenderer::properties() const
{
    static const PropertyTable table(Component::properties(), { accessor<&CustomCircleRenderer::data, &CustomCircleRenderer::setData>(u"data"_s) });
    return table;
}

namespace {

// How a state changes the marker. The colour style wins if it is set; otherwise the series colour
// is tinted by the given amount.
struct StateLook {
    const char16_t* colorStyle; // in the place of the tint
    quint32 tint;
    double amount;
    bool isEnlarged;
};

const StateLook* lookOf(ChartItemState state)
{
    static constexpr StateLook hovered { u"itemRollOverColor", 0x000000, 0.2, true };
    static constexpr StateLook disabled { u"itemDisabledColor", 0xffffff, 0.2, false };
    static constexpr StateLook selected { u"itemSelectionColor", 0x000000, 0.3, true };
    switch (state) {
    case ChartItemState::RollOver:
    case ChartItemState::Focused:
        return &hovered;
    case ChartItemState::Selected:
    case ChartItemState::FocusedSelected:
        return &selected;
    case ChartItemState::Disabled:
        return &disabled;
    case ChartItemState::None:
        break;
    }
    return nullptr;
}

} // namespace

void CustomCircleRenderer::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    const auto* hit = _data.as<ChartHit>();
    const bool hasFill = hit && hit->fill;
    quint32 color = hasFill ? *hit->fill : quint32(style(u"fill"_s).toInteger());
    double enlargement = 0;
    // Without a fill from the hit, the marker keeps its "fill" style and its plain size in every
    // state.
    if (const StateLook* look = hasFill ? lookOf(hit->currentState) : nullptr) {
        const Value own = style(QString::fromUtf16(look->colorStyle));
        color = own.isNone() ? ColorTransform::tint(look->tint, look->amount).apply(color, 1).rgb() & 0xffffff : quint32(own.toInteger());
        if (look->isEnlarged)
            enlargement = toInteger(style(u"adjustedRadius"_s).toNumber());
    }
    const Value stroke = style(u"stroke"_s);
    // A line is drawn half to each side of its path, so the path moves in by half the stroke to
    // keep the rim inside the marker.
    const double inset = stroke.isNone() ? 0 : stroke.toNumber() / 2;
    graphics().redraw([&](Graphics& g) {
        if (!stroke.isNone())
            g.setLine(stroke.toNumber(), 0xffffff);
        g.beginFill(color);
        // With width 10, stroke 2 and enlargement 3 the ellipse starts at -2 and is 14 wide, so
        // its centre stays at 5.
        g.drawEllipse(inset - enlargement, inset - enlargement, width - 2 * inset + 2 * enlargement, height - 2 * inset + 2 * enlargement);
        g.endFill();
    });
}

// --- The tip

CustomDataTip::CustomDataTip()
{
    setStyle(u"textAlign"_s, u"center"_s);
    setStyle(u"color"_s, 0xffffff);
    setStyle(u"fontSize"_s, 12 * custom::EditorModel::instance().appScaleFactor());
}

void CustomDataTip::updateDisplayList(double width, double height)
{
    ChartTip::updateDisplayList(width, height);
    // Removes what the base class has drawn into these graphics, so that only the blue shows
    // behind the text.
    graphics().clear();
    graphics().beginFill(0x1b85b8, 0.8);
    graphics().drawRect(0, 0, width, height - 2 * custom::EditorModel::instance().appScaleFactor());
    graphics().endFill();
}

} // namespace rillex::app
